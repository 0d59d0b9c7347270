/*
 * Decides whether a download has to count as metered. A setting that names one of the three
 * answers wins; otherwise the desktop's network service is asked over D-Bus in a call that blocks.
 * Every failure on that path, from a missing bus to an answer of another type, ends as not metered
 * and so as free.
 */
#include "core/Network.h"

#include <dbus/dbus.h>

#include <memory>

#include "base/Log.h"
#include "core/Config.h"

namespace shanhe {
namespace {

using Message = std::unique_ptr<DBusMessage, decltype(&dbus_message_unref)>;

// A private connection has to be closed before its last reference goes. libdbus forbids this for
// shared connections, so isMetered must keep asking for a private one.
void close(DBusConnection* bus) {
    dbus_connection_close(bus);
    dbus_connection_unref(bus);
}

/// Asks the service that manages the desktop's networks. The frame waits for it, so not for long.
bool isMetered() {
    constexpr char kManager[] = "org.freedesktop.NetworkManager";
    constexpr int kMostMilliseconds = 200;
    const std::unique_ptr<DBusConnection, decltype(&close)> bus(dbus_bus_get_private(DBUS_BUS_SYSTEM, nullptr), close);
    if (!bus) return false;
    // By default libdbus ends the whole process when a connection to the bus is lost.
    dbus_connection_set_exit_on_disconnect(bus.get(), false);

    const Message question(
        dbus_message_new_method_call(kManager, "/org/freedesktop/NetworkManager", DBUS_INTERFACE_PROPERTIES, "Get"),
        dbus_message_unref);
    // libdbus takes the address of a pointer for each string, so the array needs a pointer
    // variable of its own.
    const char* manager = kManager;
    const char* property = "Metered";
    if (!question || !dbus_message_append_args(question.get(), DBUS_TYPE_STRING, &manager, DBUS_TYPE_STRING, &property,
                                               DBUS_TYPE_INVALID)) {
        return false;
    }
    // Without this the bus would try to start a service that isn't running, while the frame waits.
    dbus_message_set_auto_start(question.get(), false);
    const Message answer(
        dbus_connection_send_with_reply_and_block(bus.get(), question.get(), kMostMilliseconds, nullptr),
        dbus_message_unref);

    // Properties.Get wraps its value in a variant: `outer` stands on the wrapper, `inner` on the
    // number within.
    DBusMessageIter outer, inner;
    if (!answer || !dbus_message_iter_init(answer.get(), &outer) ||
        dbus_message_iter_get_arg_type(&outer) != DBUS_TYPE_VARIANT)
        return false;
    dbus_message_iter_recurse(&outer, &inner);
    if (dbus_message_iter_get_arg_type(&inner) != DBUS_TYPE_UINT32) return false;
    dbus_uint32_t metered = 0;
    dbus_message_iter_get_basic(&inner, &metered);
    constexpr dbus_uint32_t kYes = 1, kProbably = 3;
    return metered == kYes || metered == kProbably;
}

}  // namespace

Network currentNetwork(const Config& config) {
    const std::string forced = config.text("host.network");
    if (forced == "none") return Network::none;
    if (forced == "metered") return Network::metered;
    if (forced == "free") return Network::free;
    if (!forced.empty()) ink::log::warning("host.network is none, metered or free, not ", forced);
    return isMetered() ? Network::metered : Network::free;
}

}  // namespace shanhe

/*
 * Adds to outgoing requests the fields that describe the device, the account and the channel.
 * `ServerLink::send` calls `addPlatform` for each request and `addDevice` for all but heartbeats.
 * Both read their sources anew on each call, so a change of account or language shows in the next
 * request.
 */
#include "net/Envelope.h"

#include <ctime>

#include "base/Clock.h"
#include "core/Channel.h"
#include "core/Device.h"
#include "core/Host.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "net/ScreenDesk.h"
#include "player/Accounts.h"

namespace shanhe {

using ink::Value;

namespace {

// Shifts the zero-based fields of `tm` to count from one. For Sunday, 1 January 2023, `tm` holds
// year 123 and month, weekday and day of the year 0; the result is 2023, 1, 1 and 1. An unknown
// daylight saving state, which is negative, becomes false.
Value calendar(std::time_t now) {
    std::tm date{};
    localtime_r(&now, &date);
    return Value::map({{"year", date.tm_year + 1900},
                       {"month", date.tm_mon + 1},
                       {"day", date.tm_mday},
                       {"hour", date.tm_hour},
                       {"min", date.tm_min},
                       {"sec", date.tm_sec},
                       {"wday", date.tm_wday + 1},
                       {"yday", date.tm_yday + 1},
                       {"isdst", date.tm_isdst > 0}});
}

}  // namespace

void Envelope::addDevice(Value& request) const {
    // An empty text leaves its field out altogether, so the server sees a missing field and not an
    // empty one.
    const auto add = [&request](const char* field, const std::string& text) {
        if (!text.empty()) request.set(field, text);
    };
    const std::string& account = accounts_.userInfoLast().id;
    // Desktops have no id that lasts, so the account stands for the machine.
    const bool phone = host_.isPhone();
    add("deviceid", phone ? getdeviceid(settings_) : account);
    add("adudid", phone ? host_.adudid : account);
    add("openudid", phone ? host_.imei : account);
    add("model", host_.model);
    add("macaddr", host_.macaddr);
    add("ip", host_.ip);
    add("token", account);
    add("language", desk_.texts().language());
    add("version", desk_.version());
    const ink::Size screen = desk_.screen();
    request.set("display", Value::map({{"width", double{screen.width}}, {"height", double{screen.height}}}));
    request.set("localtime", Value::map({{"dt", calendar(static_cast<std::time_t>(clock_.unixSeconds()))},
                                         {"timezone", get_tzoffset(get_timezone())}}));
}

void Envelope::addPlatform(Value& request) const {
    request.set("ext_os", host_.platform);
    request.set("qudao", desk_.channel().id());
}

}  // namespace shanhe

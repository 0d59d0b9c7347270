/*
 * Keeps an id for this installation in the user settings, and hands web addresses to the desktop's
 * opener program. openLink() starts that program only after isWebAddress() has accepted the
 * address.
 */
#include "core/Device.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <random>
#include <thread>

#include "base/Log.h"
#include "core/Numbers.h"
#include "core/Words.h"
#include "files/UserSettings.h"

namespace shanhe {
namespace {

constexpr char kOpener[] =
#ifdef __APPLE__
    "open";
#else
    "xdg-open";
#endif

}  // namespace

bool isWebAddress(const std::string& address) {
    const std::string scheme = lower(address.substr(0, address.find("://")));
    return (scheme == "http" || scheme == "https") && address.size() > scheme.size() + 3 &&
           std::ranges::all_of(address, [](unsigned char c) { return c > ' ' && c != 127; });
}

std::string getdeviceid(ink::UserSettings& settings) {
    constexpr char kSetting[] = "device-id";
    std::string id = settings.text(kSetting);
    if (!id.empty()) return id;
    std::random_device chance;
    for (int i = 0; i < 16; ++i) id += static_cast<char>(chance());
    id = HexDumpString(id);
    settings.set(kSetting, id);
    return id;
}

bool openLink(const std::string& address) {
    if (!isWebAddress(address)) return ink::log::warning("refused to open an address that isn't http(s)"), false;
    // posix_spawnp wants writable character pointers, hence the copies. The address goes to the
    // program as one argument, with no shell in between.
    std::string opener = kOpener;
    std::string argument = address;
    char* const arguments[] = {opener.data(), argument.data(), nullptr};
    pid_t child = 0;
    // The error comes back as the result, not through errno.
    if (const int error = posix_spawnp(&child, kOpener, nullptr, nullptr, arguments, environ)) {
        return ink::log::warning("can't open a browser: ", std::generic_category().message(error)), false;
    }
    // Some openers stay as long as the browser does.
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
    // True means that the opener was started; its exit status isn't looked at.
    return true;
}

}  // namespace shanhe

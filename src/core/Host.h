#pragma once

#include <string>

#include "base/Value.h"

namespace shanhe {

class Config;

/// What the program that carries the game knows of the device and of how it was started. The game reads it and, but for
/// what a server reports back, never assigns it; an absent value is nil or empty.
class Host {
 public:
    /// Takes the values from the settings under "host".
    explicit Host(const Config& config);

    /// "windows", "mac", "android" or "ios", as sent to servers. Every other desktop counts as Windows.
    std::string platform;
    bool isPhone() const { return platform == "android" || platform == "ios"; }

    /// The channel that the host was built for; text or number.
    ink::Value channel;
    /// A channel that replaces it after a sign-in with an own account.
    ink::Value extraChannel;
    std::string packageType;
    /// The version.json that came with the installed game, whatever updates brought since.
    std::string installedManifest;
    /// The prefix of the Android host classes.
    std::string androidPackage;
    /// `uid`, `sid`, `auth_key` or `id`, `key`, `pfkey`, `port`, by channel; the start panel adds `realsid`.
    ink::Value launchArgs = ink::Value::map();
    std::string steamId;
    std::string steamLanguage;

    std::string adudid;
    std::string model;
    std::string macaddr;
    std::string imei;

    /// The device's address as the web API sees it, and whether it knows the device as a tester's.
    std::string ip;
    bool isTestDevice = false;
};

}  // namespace shanhe

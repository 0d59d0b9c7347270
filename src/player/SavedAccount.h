#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "base/Value.h"
#include "core/LoginType.h"

namespace shanhe {

class Credentials;

/// The account last used to sign in, with the server last chosen. What is empty was never told.
struct SavedAccount {
    std::string id;
    /// A typed password or an account token. Never for the log.
    std::string password;
    std::string nickname;
    std::string avatar;
    std::string email;
    /// How it signed in; nothing when only the device is known.
    std::optional<LoginType> platform;
    std::string serverId;
    std::string serverName;

    /// A credential in plain form is read as well; one that can't be opened counts as absent.
    static SavedAccount from(const ink::Value& record, const Credentials& credentials);
    ink::Value value(const Credentials& credentials, const std::string& device) const;
};

/// What this device remembers of each account that was used on it. The maps are by server id.
struct LocalAccount {
    std::string id;
    std::int64_t timeRegister = 0;
    std::map<std::string, int> speeds;
    std::map<std::string, int> unlockSpeeds;
    /// What the account hasn't done yet for the first time.
    std::set<std::string> firsts;

    static LocalAccount made(std::string id, std::int64_t now);
    static LocalAccount from(const ink::Value& record);
    ink::Value value() const;
};

}  // namespace shanhe

#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace shanhe {

/// What a player signs in with at the login server.
struct LoginToken {
    std::string server;
    std::string user;
    /// The password, or what a channel's sign-in gave in its place.
    std::string pass;
    std::string qudao;
    /// The player's home server, for a guest on another one.
    std::string from;

    bool operator==(const LoginToken&) const = default;
};

std::string encodeToken(const LoginToken& token);
std::optional<LoginToken> decodeToken(std::string_view text);

}  // namespace shanhe

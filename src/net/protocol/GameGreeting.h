#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace shanhe {

/// What a client says first on the game connection, signed with the secret of its login.
struct GameGreeting {
    std::string user;
    std::string server;
    std::string qudao;
    std::string subid;

    bool operator==(const GameGreeting&) const = default;

    /// The body of the first frame.
    std::string signedWith(std::string_view secret) const;
};

/// Whose greeting it claims to be; the secret to check it with belongs to that login.
std::optional<GameGreeting> readGreeting(std::string_view body);
bool isSignedWith(std::string_view body, std::string_view secret);

}  // namespace shanhe

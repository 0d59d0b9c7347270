#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "net/protocol/Framing.h"

namespace shanhe {

/// A message on the game connection: the number of its request or push, a separator, the payload.
struct GameBody {
    /// The digits as they came; pushes count in their own way.
    std::string session;
    std::string payload;
};
std::string packBody(std::string_view session, std::string_view payload);
GameBody readBody(std::string_view body);

/// What a game connection says, to the client: first the answer to its greeting, then messages without end.
class GameChannel {
 public:
    struct Shake {
        int code;
    };
    using Event = std::variant<Shake, GameBody>;

    void receive(std::string_view bytes);
    /// What the received bytes tell next. After a refusal nothing more.
    std::optional<Event> next();
    /// Reads nothing from now on.
    void shut();

    /// The frame of a request. Throws std::length_error for one that the server wouldn't take; its number is used up.
    std::string request(std::string_view payload);
    /// The number of the latest request; the first is 1.
    int session() const { return session_; }

 private:
    ReceiveBuffer received_;
    bool accepted_ = false;
    bool shut_ = false;
    int session_ = 0;
};

}  // namespace shanhe

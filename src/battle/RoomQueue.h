#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>

#include "base/Value.h"

namespace shanhe {

/// "deal" of "pvprankroom#deal" for a message of that room; empty for any other.
std::string commandOf(const ink::Value& message, std::string_view room);

/// What a battle room has told and the player hasn't seen yet, oldest first.
class RoomQueue {
 public:
    struct Waiting {
        std::string command;
        ink::Value message;
    };

    /// Whether a battle plays such a command, each in its turn.
    static bool isfightcmd(std::string_view command);
    /// Whether such a command shows something even when the room refused what was asked: a card goes back to its place,
    /// a battle ends.
    static bool playsRefusal(std::string_view command);
    /// Whether a message answers a player who has ended his turn.
    static bool endsTurn(std::string_view command, const ink::Value& data);
    /// A side that gives up cuts off what still waits; from then on nothing but the result counts.
    void pushMsg(Waiting message);
    std::optional<Waiting> popMsg();
    /// The result is being shown: nothing comes any more.
    void close();

 private:
    std::deque<Waiting> waiting_;
    bool isgameover_ = false;
    bool closed_ = false;
};

}  // namespace shanhe

#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "server/world/Action.h"

namespace shanhe::server {

/// A player's request under way.
struct Call {
    Action& action;
    World& world;
    Player& player;
    /// "fubenroom#start"
    const std::string& name;
    const Value& data;
    /// The channel that the client runs on.
    Value qudao = {};
    /// Replies that go before the one that the feature gives.
    std::vector<Value> earlier = {};

    /// Another player, or what a feature keeps for all, to change it: after refused() or an exception nothing has
    /// changed there either.
    Player& edit(const Player& other) { return action.edit(other); }
    Value& edit(const std::string& feature) { return action.edit(feature); }
    /// Sends {name, data} to anybody who is in the game. The player himself gets it after the reply.
    void tell(const Player& other, Value message) { action.tell(other, std::move(message)); }
};

/// Changes the player and gives the reply's `data`, or nil for a request that messages answer. What changed is told
/// by itself; after refused() or an exception nothing has changed.
using Feature = Value (*)(Call&);
/// What a feature does by itself, on the server's clock: it runs several times a second and looks whether something is
/// due. The clock may have jumped by days, also over what should have happened meanwhile.
using Clockwork = void (*)(Action&);

struct Features {
    Feature& operator[](const std::string& request) { return requests[request]; }

    std::map<std::string, Feature, std::less<>> requests;
    std::map<std::string, Clockwork> clockworks;
    /// Goes before every request of a player.
    void (*prepare)(const World& world, Player& player) = nullptr;
    /// Brings up to date what follows from a change: red dots, tasks, lessons.
    void (*refresh)(const World& world, const Player& before, Player& player) = nullptr;
};

/// The reply of a request that can't be granted; the client shows the text "E" and the code.
inline Value refused(int code) {
    return Value::map({{"err", code}});
}

/// What a request names. A client never names what the player lacks.
template <typename Record>
const Record& owned(const Record* record) {
    if (!record) throw std::runtime_error("the player has no such thing");
    return *record;
}

}  // namespace shanhe::server

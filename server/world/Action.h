#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "server/kept/Player.h"
#include "server/world/Places.h"

namespace shanhe::server {

struct World;

/// Something that happens on the server: it is kept with all that it changed, or nothing of it has happened.
class Action {
 public:
    explicit Action(World& world) : world(world) {}
    Action(const Action&) = delete;
    Action& operator=(const Action&) = delete;

    std::int64_t now() const;

    /// A player, to change him. He hears of it by himself.
    Player& edit(const Player& player);
    /// What a feature keeps for all players, under a name of its own. To look at it alone, `world.shared` does.
    Value& edit(const std::string& feature);
    /// Who fights, waits and looks where, to change it.
    Places& places();
    /// A battle, to change it. Whoever sits there finds it as it was when this can't be kept.
    Room& edit(std::shared_ptr<Room> room);
    /// Sends {name, data} to a player, if he is in the game, once all is kept.
    void tell(const Player& player, Value message);

    /// Stores a file of somebody else's with all the rest: its name and content.
    void store(std::pair<std::string, std::string> file) { files_.insert(std::move(file)); }

    /// Stores what changed. When that can't be done it is undone, and the result is false.
    bool keep();
    void undo();
    /// What a player must be told of his own changes, nil for nothing. Only once: what is left goes out with send().
    Value takeNews(const Player& player);
    /// The messages to a player that are to follow the reply to his own request.
    std::vector<Value> takeMessages(const Player& player);
    void send();

    World& world;

 private:
    struct Edited {
        Player before;
        Value news = {};
    };
    std::map<Player*, Edited> players_;
    std::map<std::string, Value> shared_;  // as it was before
    std::optional<Places> places_;         // the same
    std::vector<std::pair<const Player*, Value>> messages_;
    std::map<std::string, std::string> files_;
};

}  // namespace shanhe::server

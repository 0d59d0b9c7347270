#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "base/Random.h"
#include "net/protocol/LoginToken.h"
#include "server/kept/Accounts.h"
#include "server/kept/Players.h"
#include "server/kept/ReplayFiles.h"
#include "server/kept/Shared.h"
#include "server/kept/Storage.h"
#include "server/world/Places.h"
#include "server/world/ServerControl.h"

namespace shanhe::server {

/// One entry of the server list. All are served by this program.
struct GameServer {
    const char* id;
    int zone;
    const char* name;
    /// "x" new, "b" crowded, "w" closed for maintenance.
    char state;
};
inline constexpr GameServer kServers[] = {{"3", 3, "赤壁", 'x'}, {"2", 2, "官渡", 'b'}, {"1", 1, "夷陵", 'w'}};

class Peer;
struct Features;

/// What all connections share.
struct World {
    World(const ink::Files& files, const Rules& rules, const Features& features, ServerControl& control, bool rich,
          bool teaches)
        : rules(rules),
          features(features),
          control(control),
          storage(files),
          shared(storage),
          accounts(storage),
          players(storage, rules),
          replays(files),
          rich(rich),
          teaches(teaches) {}

    /// A login's result: 200 or why not.
    int judge(const LoginToken& token);

    /// Does what a player's message asks for, and gives the messages that answer it.
    std::vector<Value> handle(Player& player, const Value& message);
    /// Changes a player while he asks for nothing; who is in the game hears of it. False when
    /// that can't be stored, and so didn't happen.
    bool change(Player& player, const std::function<void(Player&)>& edit);
    /// His connection; none for who isn't in the game.
    std::shared_ptr<Peer> connectionOf(const Player& player) const;
    /// Goes on with what waits for its time and not for a player.
    void tick();

    const Rules& rules;
    const Features& features;
    ServerControl& control;
    Storage storage;
    Shared shared;
    Accounts accounts;
    /// Players without a password here, whose next login is good.
    std::set<std::string> vouched;
    Players players;
    ReplayFiles replays;
    ink::Random random;
    const bool rich;
    const bool teaches;
    /// The connection of every player who is in the game.
    std::map<const Player*, std::weak_ptr<Peer>> online;

    struct Login {
        LoginToken token;
        std::string secret;
    };
    /// By the id that the client got for its login.
    std::map<std::string, Login> logins;
    Places places;

 private:
    std::vector<Value> perform(Player& player, const std::string& name, const Value& message);
};

}  // namespace shanhe::server

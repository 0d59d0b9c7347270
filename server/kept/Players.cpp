/*
 * Holds the players in memory under server and account, and searches them. The constructor loads
 * the stored files; at() adds a player who isn't there yet. Players without a role stay in the
 * map, but all() leaves them out, and the other searches build on it.
 */
#include "server/kept/Players.h"

#include <algorithm>
#include <stdexcept>

#include "base/Log.h"
#include "net/HttpClient.h"
#include "server/kept/Storage.h"

namespace shanhe::server {

Players::Players(const Storage& storage, const Rules& rules) : rules_(rules) {
    const auto take = [&](const Value& stored) {
        if (!stored["userinfo"].isMap()) throw std::runtime_error("no player");
        auto player = Player::from(stored, rules);
        // The key is copied before the player is moved. If two files name the same player, the one
        // read first stays.
        players_.try_emplace({player.server, player.account}, std::move(player));
    };
    for (const auto& name : storage.list("players")) {
        // One bad file doesn't keep the other players from loading.
        if (!storage.read(name, take)) storage.setAside(name);
    }
}

Player& Players::at(const std::string& server, const std::string& account) {
    const auto [entry, fresh] = players_.try_emplace({server, account}, rules_);
    if (fresh) {
        // file() builds the name of his file from these two, so they have to be set before he is
        // stored.
        entry->second.server = server;
        entry->second.account = account;
    }
    return entry->second;
}

std::pair<std::string, std::string> Players::file(const Player& player) const {
    // An account's name may hold any sign.
    return {ink::join("players/", ink::urlEncode(player.server), '/', ink::urlEncode(player.account), ".json"),
            ink::toJson(player.value(rules_), 1)};
}

std::vector<const Player*> Players::all() const {
    std::vector<const Player*> found;
    for (const auto& [key, player] : players_) {
        if (player.hasRole()) found.push_back(&player);
    }
    return found;
}

const Player* Players::byId(const std::string& userid) const {
    const auto found = all();
    // The ids are compared as texts, so "0100001" doesn't find 100001.
    const auto player =
        std::ranges::find_if(found, [&](const Player* player) { return player->userinfo["userid"].text() == userid; });
    return player == found.end() ? nullptr : *player;
}

std::vector<const Player*> Players::rolesOf(const std::string& account) const {
    auto found = all();
    std::erase_if(found, [&](const Player* player) { return player->account != account; });
    return found;
}

bool Players::isNameTaken(const std::string& server, const std::string& nickname) const {
    return std::ranges::any_of(
        all(), [&](const Player* player) { return player->server == server && player->nickname() == nickname; });
}

std::int64_t Players::highestUserid() const {
    // This is the floor: without any role, the result is 100000.
    std::int64_t highest = 100000;
    for (const auto* player : all()) highest = std::max(highest, player->amount("userid"));
    return highest;
}

}  // namespace shanhe::server

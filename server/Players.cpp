/*
 * Keeps the players in memory, by server and account, and turns each into the path and text of its
 * file. The constructor loads what earlier runs stored; file() only prepares the content and
 * leaves the writing to its caller. The searches build on all(), which passes over entries without
 * a role, and go through the players one by one.
 */
#include "server/Players.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>
#include <stdexcept>

#include "base/Log.h"
#include "files/Files.h"
#include "net/HttpClient.h"

namespace shanhe::server {
namespace fs = std::filesystem;

namespace {

/// Nothing for a damaged file. It is set aside, or the player's next visit would write over what can still be mended.
std::optional<Player> load(const fs::path& path, const Rules& rules) {
    std::optional<Player> player;
    const bool sound = ink::guarded(path.string(), [&] {
        std::ifstream file(path, std::ios::binary);
        const auto stored = ink::parseJson(std::string(std::istreambuf_iterator(file), {}));
        // Valid JSON that holds no userinfo counts as damaged too, and is set aside like a file
        // that can't be parsed.
        if (!stored["userinfo"].isMap()) throw std::runtime_error("no player");
        player = Player::from(stored, rules);
    });
    std::error_code none;
    // The new name ends in ".damaged", so the constructor's test for ".json" skips the file from
    // then on. A failed rename is ignored, and the player isn't loaded either way.
    if (!sound) fs::rename(path, path.string() + ".damaged", none);
    return player;
}

}  // namespace

Players::Players(const ink::Files& files, const Rules& rules) : rules_(rules) {
    std::error_code none;
    // With the error code a missing folder gives an empty range instead of an exception, so a
    // first start has no players. The walk is recursive because file() puts each server's players
    // into a folder of their own.
    for (const auto& entry : fs::recursive_directory_iterator(files.writable() / "players", none)) {
        if (entry.path().extension() != ".json") continue;
        // The key comes from the stored server and account, not from the path. If two files name
        // the same pair, the one read first stays.
        if (auto player = load(entry.path(), rules))
            players_.try_emplace({player->server, player->account}, std::move(*player));
    }
}

Player& Players::at(const std::string& server, const std::string& account) {
    // A player not known yet is created on the spot, still without a role; those who only want to
    // look should use the searches below.
    const auto [entry, fresh] = players_.try_emplace({server, account}, rules_);
    if (fresh) {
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
    // The pointers lead into players_, not to copies, so they show later changes.
    std::vector<const Player*> found;
    for (const auto& [key, player] : players_) {
        if (player.hasRole()) found.push_back(&player);
    }
    return found;
}

const Player* Players::byId(const std::string& userid) const {
    const auto found = all();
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
    // Names are unique within one server; another server may have the same nickname.
    return std::ranges::any_of(
        all(), [&](const Player* player) { return player->server == server && player->nickname() == nickname; });
}

std::int64_t Players::nextUserid() const {
    // The first role gets 100001. Entries without a role don't count towards the highest.
    std::int64_t highest = 100000;
    for (const auto* player : all()) highest = std::max(highest, player->amount("userid"));
    return highest + 1;
}

}  // namespace shanhe::server

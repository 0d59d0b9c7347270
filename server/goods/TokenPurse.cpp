/*
 * Keeps a player's tokens, each a record with a cid, a level and a mark of whether it may be used.
 * Taking and locking pick tokens through `choose`, and locked ones stay in the player's possession
 * until `unlockToken`. `placesOf` notes where a token stands in the teams, in the form that
 * `putBack` takes to restore it.
 */
#include "server/goods/TokenPurse.h"

#include <algorithm>
#include <stdexcept>

#include "rules/TokenRules.h"
#include "server/battle/Lineup.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

/// As many as asked for, or none.
std::vector<int> choose(const Player& player, int lvl, int count) {
    const Force& force = player.force;
    std::vector<int> cids;
    for (const auto& [cid, token] : force.getalltokens()) {
        if (token.canuse && token.lvl == lvl) cids.push_back(cid);
    }
    if (count < 1 || static_cast<int>(cids.size()) < count) return {};
    // Tokens that stand in no team come first, so those in use are touched only when the others
    // don't suffice.
    std::ranges::stable_partition(cids, [&](int cid) { return placesOf(force, cid).empty(); });
    cids.resize(static_cast<std::size_t>(count));
    return cids;
}

void setUsable(Player& player, int cid, bool usable) {
    TokenRecord token = owned(player.force.get_my_token_by_cid(cid));
    token.canuse = usable;
    player.force.addtoken(token);
}

}  // namespace

int usableTokens(const Player& player, int lvl) {
    return static_cast<int>(std::ranges::count_if(player.force.getalltokens(), [lvl](const auto& entry) {
        return entry.second.canuse && entry.second.lvl == lvl;
    }));
}

std::vector<int> giveTokens(Player& player, int lvl, int count) {
    if (lvl < 1 || lvl > TokenRules::kMaxLvl) throw std::out_of_range("no token of level " + std::to_string(lvl));
    const auto& tokens = player.force.getalltokens();
    // The records are ordered by cid, so the last one has the highest.
    const int highest = tokens.empty() ? 0 : tokens.rbegin()->first;
    // The last cid given is remembered, so that a token's number isn't used again after it is
    // gone: if 7 was the last and only 5 is left, the next is 8. The highest owned counts too, in
    // case nothing has been remembered yet.
    int last = std::max(highest, player.records["tokens"]["last"].toInt());
    std::vector<int> cids;
    for (int i = 0; i < count; ++i) {
        cids.push_back(++last);
        player.force.addtoken({.cid = last, .lvl = lvl, .canuse = true});
    }
    player.records.child("tokens").set("last", last);
    return cids;
}

bool takeTokens(Player& player, int lvl, int count) {
    const auto cids = choose(player, lvl, count);
    for (const int cid : cids) player.force.deltoken(cid);
    // An empty choice means too few tokens, or a count below 1; nothing has been taken then.
    return !cids.empty();
}

std::vector<int> lockTokens(Player& player, int lvl, int count) {
    auto cids = choose(player, lvl, count);
    for (const int cid : cids) setUsable(player, cid, false);
    return cids;
}

void unlockToken(Player& player, int cid) {
    setUsable(player, cid, true);
}

Value placesOf(const Force& force, int cid) {
    auto places = Value::map();
    for (int teamno = 1; teamno <= kTeams; ++teamno) {
        const auto& cids = force.getTeamToken(teamno);
        const auto place = std::ranges::find(cids, cid);
        // Team number to the place in it, counted from 0. A team without the token gets no entry,
        // so an empty map means that it stands nowhere.
        if (place != cids.end()) places.set(teamno, place - cids.begin());
    }
    return places;
}

void putBack(Force& force, int cid, const Value& places) {
    places.each([&](const Value::Key& team, const Value& place) {
        const int teamno = static_cast<int>(team.number());
        auto cids = force.getTeamToken(teamno);
        const auto index = static_cast<std::size_t>(place.integer());
        // A place that was filled in the meantime, or no longer exists, is left as it is; 0 marks
        // a free one. The return skips this team only, and the others still get their turn.
        if (index >= cids.size() || cids[index] != 0) return;
        cids[index] = cid;
        force.setteamtokens(teamno, std::move(cids));
    });
}

}  // namespace shanhe::server

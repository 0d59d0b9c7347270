/*
 * Makes up the computer's lords from their number, and describes them and real players in one
 * shape. The number seeds the draws in neighbour and neighbourForce, so a lord can be built anew
 * on each call and is the same person with the same team while the rules and word lists stay as
 * they are. A userid leads back to the number through neighbourNumber, which is how personOf tells
 * a lord from a player.
 */
#include "server/company/Neighbours.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Random.h"
#include "rules/Rules.h"
#include "server/battle/Lineup.h"
#include "server/world/Words.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr std::int64_t kFirstUid = 900000;
constexpr int kHighestLvl = 80, kLowestLvl = 8;

// Purpose 1 draws the person and 2 his force, so a further draw for one doesn't shift the other.
ink::Random lotsOf(int number, int purpose) {
    return ink::Random(static_cast<std::uint64_t>(number) * 7919 + static_cast<std::uint64_t>(purpose));
}

// 37 and kNeighbours share no factor, so the numbers 1 to 200 reach 200 different places; another
// kNeighbours must keep that. With ten titles, number 1 comes to place 37: name 3 and title 7,
// counted from 0.
std::string nameOf(int number) {
    const auto &names = words("lordNames").items(), &titles = words("lordTitles").items();
    // Every pair once.
    const auto at = static_cast<std::size_t>(number * 37 % kNeighbours);
    return names[at / titles.size()].text() + titles[at % titles.size()].text();
}

Value personValue(const Value& hero, const Force& force, const Rules& rules) {
    auto collection = fightingForce(force, rules);
    return Value::map({{"force", Value::map({{"hero", hero}, {"force", std::move(collection)}})}});
}

}  // namespace

Neighbour neighbour(int number, const Rules& rules) {
    auto lots = lotsOf(number, 1);
    auto ids = rules.card.ids();
    // Beyond kFullGrown the level falls in whole steps: 107 gets 80 - 72 * 93 / 186 = 44, and 200
    // gets 8. Draws below 0 count as vip 0. The vip is drawn before the avatar; turning that round
    // would change the lords.
    Neighbour one{
        .number = number,
        .uid = kFirstUid + number,
        .nickname = nameOf(number),
        .lvl = kHighestLvl - (kHighestLvl - kLowestLvl) * std::max(number - kFullGrown, 0) / (kNeighbours - kFullGrown),
        .vip = std::max(0, lots.between(-4, 9))};
    one.avatar = lots.oneOf(ids);
    return one;
}

// 900001 gives 1 and 900200 gives 200; 900000 and 900201 give 0, which callers test as false.
int neighbourNumber(std::string_view uid) {
    const auto number = Value(std::string(uid)).integer() - kFirstUid;
    return number >= 1 && number <= kNeighbours ? static_cast<int>(number) : 0;
}

Force neighbourForce(const Neighbour& neighbour, const Rules& rules) {
    auto lots = lotsOf(neighbour.number, 2);
    auto force = lordForce(neighbour.lvl, neighbour.avatar, lots, rules);
    force.setdef(force.getAttackTeamNO());
    return force;
}

Value personOf(const World& world, const std::string& uid) {
    if (const int number = neighbourNumber(uid)) {
        const Neighbour one = neighbour(number, world.rules);
        return personValue(Value::map({{"id", one.avatar},
                                       {"lvl", one.lvl},
                                       {"vip", one.vip},
                                       {"nickname", one.nickname},
                                       {"uid", one.uid},
                                       {"serverid", kServers[0].id}}),
                           neighbourForce(one, world.rules), world.rules);
    }
    // Players' userids must stay out of 900001 to 900200, since those are taken for lords before
    // this search.
    const Player* player = world.players.byId(uid);
    if (!player) return {};
    const Value& info = player->userinfo;
    return personValue(Value::map({{"id", info["avatar"]},
                                   {"lvl", info["lvl"]},
                                   {"vip", player->shownVip()},
                                   {"hidevip", info["hidevip"].integer() == 1},
                                   {"nickname", player->nickname()},
                                   {"uid", info["userid"]},
                                   {"serverid", player->server},
                                   {"bpname", info["bpname"]}}),
                       player->force, world.rules);
}

Value lineOf(const Neighbour& neighbour, const std::string& text) {
    return Value::map({{"uid", neighbour.uid},
                       {"serverid", kServers[0].id},
                       {"nickname", neighbour.nickname},
                       {"avatar", neighbour.avatar},
                       {"lvl", neighbour.lvl},
                       {"vip", neighbour.vip},
                       {"text", text},
                       {"cn", text},
                       {"tw", inScript(text, "tw")}});
}

Value namedIn(const Neighbour& neighbour) {
    return Value::map({{"nickname", neighbour.nickname}, {"uid", neighbour.uid}, {"serverid", kServers[0].id}});
}

}  // namespace shanhe::server

#include <algorithm>
#include <set>

#include "rules/Rules.h"
#include "server/Deeds.h"
#include "server/Purse.h"
#include "server/WordSites.h"
#include "server/World.h"
#include "server/features/Rooms.h"

namespace shanhe::server {
namespace {

constexpr char kRoom[] = "pvptraining";

/// As strong as the player's own team, of other heroes.
Force partner(const Force& own, World& world) {
    Force force(world.rules);
    auto ids = world.rules.card.ids();
    std::vector<int> cids;
    for (const int cid : own.getTeamCard(own.getAttackTeamNO())) {
        const auto drawn = ids.begin() + world.random.between(0, static_cast<int>(ids.size()) - 1);
        auto card = world.rules.card.base(*drawn);
        ids.erase(drawn);
        card.cid = cid;
        card.lvl = own.get_my_card_by_cid(cid)->lvl;
        card.star = own.get_my_card_by_cid(cid)->star;
        force.addcard(card);
        cids.push_back(cid);
    }
    force.setteamcards(force.getAttackTeamNO(), std::move(cids));
    return force;
}

/// There is nobody else on this machine, so the computer is found at once. The chairs take turns.
Value findPartner(Call& call) {
    auto& world = call.world;
    auto& player = call.player;
    const auto& rules = world.rules;
    const auto now = world.control.now();
    if (resumeRoom(call, kRoom)) return Value::map();
    if (player.force.getTeamCard(player.force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    const int price = rules.constant.integer("PVPTRAIN_TILI");
    if (stamina(player, now, rules) < price) return refused(kNoStamina);
    spendStamina(player, price, now, rules);

    struct Sparrer {
        int avatar;
        std::string nickname;
        Force force;
    };
    const int lvl = static_cast<int>(player.amount("lvl"));
    const int chair = 1 + world.sparrings++ % 2;
    auto other = partner(player.force, world);
    std::array sparrers{Sparrer{static_cast<int>(player.amount("avatar")), player.nickname(), player.force},
                        Sparrer{other.getallcards().begin()->second.id, suggestNickname(world), std::move(other)}};
    if (chair == 2) std::ranges::reverse(sparrers);

    Room::Setup setup{.header = kRoom,
                      .chair = chair,
                      .teams = {},
                      .forces = {},
                      .stage = {},
                      .playerheros = Value::list(),
                      .isLive = true};
    for (std::size_t i = 0; i < sparrers.size(); ++i) {
        const auto& [avatar, nickname, force] = sparrers[i];
        setup.teams[i] = makeTeam(force, avatar, lvl, rules);
        setup.forces[i] = fightingForce(force, rules);
        setup.playerheros.add(Value::map({{"avatar", avatar}, {"nickname", nickname}, {"lvl", lvl}}));
    }
    // Moving second has its price.
    auto& second = setup.teams[1].lord;
    second.hp = second.hpMax += second.hpMax * rules.constant.integer("PVP_BLOOD_ADD") / 100;
    openRoom(call, std::move(setup));
    return Value::map();
}

Value finish(Call& call, const Room& room, int chair) {
    auto& player = call.player;
    const auto lvl = player.amount("lvl");
    RewardList bonus;
    did(call, "qiecuo");
    if (room.battle().winner() == chair) {
        call.world.rules.table("pvptrainconf")["bonus"].each([&](const Value::Key&, const Value& row) {
            const auto range = RangeRow::from(row);
            if (range.holds(static_cast<int>(lvl))) bonus = range.bonus;
        });
        give(player, bonus, call.world.rules);
        did(call, kTrainingVictory);
    }
    return Value::map({{"lvl0", lvl}, {"lvl1", player.amount("lvl")}, {"bonus", rewardsValue(bonus)}});
}

/// Each card that goes back costs stamina. Whoever is refused keeps his hand when the time is up.
Value exchange(Call& call) {
    const auto seat = call.world.rooms.find(&call.player);
    if (seat != call.world.rooms.end() && seat->second.room->mayExchange(seat->second.chair)) {
        const auto& rules = call.world.rules;
        const auto now = call.world.control.now();
        std::set<int> kept;
        call.data["seqs"].each([&](const Value::Key&, const Value& seq) { kept.insert(seq.toInt()); });
        const auto returned = std::ranges::count_if(seat->second.room->battle().side(seat->second.chair).hand,
                                                    [&](const Fighter* card) { return !kept.contains(card->seq); });
        const int price = static_cast<int>(returned) * rules.constant.integer("PVPRANK_TILI_CHANGECARD");
        if (stamina(call.player, now, rules) < price) return refused(kNoStamina);
        spendStamina(call.player, price, now, rules);
    }
    return play(call, finish);
}

}  // namespace

void addSparring(Features& features) {
    features["pvptrainingroom#readyfight"] = findPartner;
    features["pvptrainingroom#cancelfight"] = [](Call&) { return Value::map(); };
    addRoom(features, kRoom, [](Call& call) { return play(call, finish); });
    features["pvptraining#reset"] = exchange;
}

}  // namespace shanhe::server

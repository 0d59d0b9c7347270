/*
 * Takes prices from a player and hands out rewards, item by item, and keeps the accounts of
 * stamina. `pay` sends each item to the shards it names or to one of the player's amounts, and
 * turns what is short into an error code; `give` turns a reward into shards where that applies and
 * then books it. Stamina lies in two places that have to be read together: `tiliend`, the time at
 * which regrowth is complete, and `fujiatili`, granted points that don't depend on the clock.
 */
#include "server/goods/Purse.h"

#include <algorithm>

#include "player/Doubles.h"
#include "rules/Rules.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Calendar.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

/// What a refusal says is missing. Everything else is some kind of shard.
constexpr std::pair<std::string_view, int> kMissing[] = {{"yuanbao", kNoYuanbao},
                                                         {"coin", kNoCoin},
                                                         {"jianghun", kNoJianghun},
                                                         {"kaquan", kNoCardTickets},
                                                         {"jinengquan", kNoSkillTickets}};

int payPot(Player& player, const RewardItem& price) {
    if (player.amount(price.kind) < price.count) {
        const auto* missing =
            std::ranges::find(kMissing, std::string_view(price.kind), [](auto& row) { return row.first; });
        return missing == std::end(kMissing) ? kNoMaterial : missing->second;
    }
    player.add(price.kind, -price.count);
    // Yuanbao spent is also added up in an amount of its own, apart from the balance.
    if (price.kind == "yuanbao") player.add("xiaohaoyuanbao", price.count);
    return 0;
}

// Covers missing shards at `rate` universal ones apiece: with 20 of 30 shards owned and a rate of
// 2, the other 10 cost 20. When nothing is missing, the universal pot isn't touched.
int payUniversal(Player& player, const char* universal, int rate, std::int64_t missing) {
    return missing <= 0 ? 0 : payPot(player, {.kind = universal, .count = missing * rate, .op = {}});
}

// The player's own shards go first and universal ones only make up the rest. There is no universal
// kind for `em`, so those must suffice by themselves. Any other kind is a plain amount.
int payOne(Player& player, const RewardItem& price, const Rules& rules) {
    auto& force = player.force;
    const int count = static_cast<int>(price.count);
    if (price.kind == "hun") {
        const int own = std::min(count, force.gethun(price.id));
        force.delhun(price.id, own);
        return payUniversal(player, "kawanneng", rules.card.hechengduihuan(price.id), count - own);
    }
    if (price.kind == "sm") {
        const int own = std::min(count, force.getsm(price.id));
        force.delsm(price.id, own);
        return payUniversal(player, "jiwanneng", rules.skill.hechengduihuan(price.id), count - own);
    }
    if (price.kind == "em") {
        if (force.getem(price.id) < count) return kNoMaterial;
        force.delem(price.id, count);
        return 0;
    }
    return payPot(player, price);
}

template <typename ItemRules, typename Items, typename Record>
void addNew(Force& force, int id, const ItemRules& rules, const Items& owned, void (Force::*add)(const Record&)) {
    Record item = rules.base(id);
    // One past the number owned, so the cids of a kind stay unique only as long as its records run
    // from 1 without gaps.
    item.cid = static_cast<int>(owned.size()) + 1;
    (force.*add)(item);
}

// `exp` counts within the current level: if level 1 needs 100 and level 2 needs 150, 260 points
// from nothing lead to level 3 with 10 left. A need of 0 ends the climb, and the points then stay
// where they are.
void gainExp(Player& player, std::int64_t gained, const Rules& rules) {
    player.add("exp", gained);
    for (int lvl = static_cast<int>(player.amount("lvl"));; ++lvl) {
        const int needed = rules.constant.userExp(lvl);
        if (needed == 0 || player.amount("exp") < needed) return;
        player.add("exp", -needed);
        player.add("lvl", 1);
        rules.constant["UNLOCK_HERO_SKILL"].each([&](const Value::Key&, const Value& row) {
            const int skill = row["skill"]["id"].toInt();
            // `lvl` is still the level before this raise, hence the `+ 1`. The loop passes through
            // each level, so several raises at once skip no skill.
            if (row["lvl"].toInt() == lvl + 1 && !player.force.get_my_skill_by_id(skill))
                addNew(player.force, skill, rules.skill, player.force.getallskills(), &Force::addskill);
        });
    }
}

void gainVipPoints(Player& player, std::int64_t gained, const Rules& rules) {
    // Asked anew each time, as it depends on the VIP level. That is why points are taken off
    // before the level goes up: the other way round, the need of the following level would be
    // charged.
    const auto needed = [&] { return rules.constant.vipExp(static_cast<int>(player.amount("vip")) + 1); };
    player.add("vipexp", gained);
    while (needed() > 0 && player.amount("vipexp") >= needed()) {
        player.add("vipexp", -needed());
        player.add("vip", 1);
    }
    // At the highest level there is nothing left to collect them for.
    if (needed() == 0) player.userinfo.set("vipexp", 0);
}

constexpr std::int64_t kSecondsOfStamina = 300;

/// What the player has of the stamina that comes back by itself.
int regrowing(const Player& player, std::int64_t now, const Rules& rules) {
    // A time that has passed counts as 0 seconds to go. With 30000 seconds for a whole regrowth
    // and 450 to go, 29550 / 300 gives 98 points; one that has only half grown isn't there yet.
    const auto until = std::max<std::int64_t>(0, player.amount("tiliend") - now);
    return static_cast<int>((wholeRegrowth(player, rules) - until) / kSecondsOfStamina);
}

// Kinds with rules of their own are caught first; whatever is left is added to the amount of that
// name. A card, skill or `equp` reward makes one record whatever its count, and a token's id is
// its level.
void giveOne(Player& player, const RewardItem& reward, const Rules& rules) {
    auto& force = player.force;
    const int count = static_cast<int>(reward.count);
    if (reward.kind == "exp") return gainExp(player, reward.count, rules);
    if (reward.kind == "vipexp") return gainVipPoints(player, reward.count, rules);
    // Leaves `tiliend` alone; `refreshStamina` is what turns granted points into regrown ones.
    if (reward.kind == "tili") return player.add("fujiatili", reward.count);
    if (reward.kind == "hun") return force.addhun(reward.id, count);
    if (reward.kind == "sm") return force.addsm(reward.id, count);
    if (reward.kind == "em") return force.addem(reward.id, count);
    if (reward.kind == "card") return addNew(force, reward.id, rules.card, force.getallcards(), &Force::addcard);
    if (reward.kind == "skill") return addNew(force, reward.id, rules.skill, force.getallskills(), &Force::addskill);
    if (reward.kind == "equp") return addNew(force, reward.id, rules.equp, force.getallequps(), &Force::addequp);
    if (reward.kind == "token") {
        giveTokens(player, reward.id, count);
        return;
    }
    player.add(reward.kind, reward.count);
}

}  // namespace

// Stops at the first item that can't be paid. What was taken for the items before it stays taken.
int pay(Player& player, const CostList& price, const Rules& rules) {
    for (const auto& item : price) {
        if (const int code = payOne(player, item, rules)) return code;
    }
    return 0;
}

RewardList give(Player& player, RewardList rewards, const Rules& rules) {
    for (auto& reward : rewards) {
        // Done just before each reward is booked, not for the list in advance, so that a card that
        // comes twice is a card first and shards the second time.
        reward = asShards(reward, player.force, rules);
        giveOne(player, reward, rules);
    }
    return rewards;
}

std::int64_t wholeRegrowth(const Player& player, const Rules& rules) {
    const int most =
        rules.constant.integer("BASE_TILI") + rules.constant.tiliTequan(static_cast<int>(player.amount("vip")));
    return most * kSecondsOfStamina;
}

int stamina(const Player& player, std::int64_t now, const Rules& rules) {
    return regrowing(player, now, rules) + static_cast<int>(player.amount("fujiatili"));
}

void spendStamina(Player& player, int count, std::int64_t now, const Rules& rules) {
    // For a price of 10 with 6 points regrown and 3 granted, `tiliend` moves on by 1800 seconds,
    // the 3 are taken, and the last point is let go.
    const int regrown = std::clamp(regrowing(player, now, rules), 0, count);
    // A full player's `tiliend` may lie far back. Counted from there instead of from now, the
    // spent points would be back at once.
    player.userinfo.set("tiliend", std::max(now, player.amount("tiliend")) + regrown * kSecondsOfStamina);
    player.add("fujiatili", -std::min<std::int64_t>(count - regrown, player.amount("fujiatili")));
}

void refreshStamina(Player& player, std::int64_t now, const Rules& rules) {
    const std::int64_t until = player.amount("tiliend");
    if (!isAhead(until, wholeRegrowth(player, rules), now)) return;
    // Rounded up, since a point that is still growing is missing too: 450 seconds to go are 2
    // points. Filling both would lead to a time before now, so the new `tiliend` stops at now.
    const std::int64_t missing = (until - now + kSecondsOfStamina - 1) / kSecondsOfStamina;
    const std::int64_t filled = std::min(missing, player.amount("fujiatili"));
    if (filled <= 0) return;
    player.userinfo.set("tiliend", std::max(now, until - filled * kSecondsOfStamina));
    player.add("fujiatili", -filled);
}

}  // namespace shanhe::server

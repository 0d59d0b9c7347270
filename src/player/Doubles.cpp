/*
 * Turns a reward that the player already owns into half the shards that make one. Cards at the
 * star limit and skills that can't be upgraded give universal shards instead, at the exchange rate
 * of the rules; equipment has no such form. The reward's own count plays no part in that.
 */
#include "player/Doubles.h"

#include "player/Force.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

/// Half of what a whole one is made of.
RewardItem half(CostList shards) {
    // Only the first entry counts, so the list mustn't be empty. An odd count is rounded down: 15
    // gives 7.
    shards.front().count /= 2;
    return shards.front();
}

// Keeps the id of the shards it replaces. 10 shards at rate 3 make 30 universal ones.
RewardItem universal(const char* kind, const RewardItem& shards, int rate) {
    return {.kind = kind, .id = shards.id, .count = shards.count * rate, .op = {}};
}

}  // namespace

RewardItem asShards(const RewardItem& reward, const Force& force, const Rules& rules) {
    const int id = reward.id;
    if (reward.kind == "card") {
        const CardRecord* card = force.get_my_card_by_id(id);
        if (!card) return reward;
        const RewardItem shards = half(rules.card.calhecheng(id));
        if (card->star < CardRules::getlimitstar()) return shards;
        return universal("kawanneng", shards, rules.card.hechengduihuan(id));
    }
    if (reward.kind == "skill") {
        const SkillRecord* skill = force.get_my_skill_by_id(id);
        if (!skill) return reward;
        const RewardItem shards = half(rules.skill.calhecheng(id));
        if (rules.skill.canshengji(id, skill->lvl)) return shards;
        return universal("jiwanneng", shards, rules.skill.hechengduihuan(id));
    }
    return reward.kind == "equp" && force.get_my_equp_by_id(id) ? half(rules.equp.calhecheng(id)) : reward;
}

}  // namespace shanhe

/*
 * Keeps the flags in `player.tips` in step with what the player owns. `possible` works out afresh
 * which signs hold now, and `refreshRedDots` compares them with the flags left from earlier calls,
 * so that only a sign that wasn't there counts as new. Flags that begin with `H` stand for what
 * can be done and those with `X` for what was gained since `before`; an `L` flag goes when a new
 * sign comes up for the same area and id.
 */
#include "server/goods/RedDots.h"

#include <algorithm>

#include "rules/Rules.h"

namespace shanhe::server {
namespace {

// Pads the id to two digits: "X:CARD:07" for 7, "X:CARD:12" for 12. `lockOf` and the prefixes in
// `refreshRedDots` rely on this form.
std::string flag(const char* kind, const std::string& area, int id) {
    return std::string(kind) + ":" + area + (id < 10 ? ":0" : ":") + std::to_string(id);
}

/// Universal shards don't count: whether to spend them is up to the player.
bool holds(const Player& player, const CostList& price) {
    // Each item is compared by itself, so two items of the same kind aren't added up. An empty
    // price is always held, which the VIP gifts make use of.
    return std::ranges::all_of(price, [&](const RewardItem& item) {
        const std::int64_t held = item.kind == "hun"  ? player.force.gethun(item.id)
                                  : item.kind == "sm" ? player.force.getsm(item.id)
                                  : item.kind == "em" ? player.force.getem(item.id)
                                                      : player.amount(item.kind);
        return held >= item.count;
    });
}

std::set<std::string> possible(const Player& player, const Rules& rules) {
    std::set<std::string> flags;
    // Callers work out the price before `may` is looked at, so the price rules are also asked
    // about things that the player doesn't own or can't raise.
    const auto add = [&](const std::string& area, int id, bool may, const CostList& price) {
        if (may && holds(player, price)) flags.insert(flag("H", area, id));
    };
    const int lvl = static_cast<int>(player.amount("lvl")), cap = rules.card.maxlvl(lvl);
    // Nothing calls to a door that is still locked.
    const bool hasSkills = player.isReadyFor("store_skill", rules),
               hasEquipment = player.isReadyFor("equp_open", rules);
    // The collection also lists cards that the player hasn't got; a cid above 0 tells the owned
    // ones. Making is flagged for the former, raising for the latter.
    for (const CardInfo& card : player.force.get_collec_card_info()) {
        const bool owned = card.cid > 0;
        add("CARD:HECHENG", card.id, !owned, rules.card.calhecheng(card.id));
        add("CARD:SHENGJI", card.id, owned && card.lvl < cap, rules.card.calshengji(card.id, card.lvl));
        add("CARD:SHENGXING", card.id, owned && card.star < kFeiShengStar, rules.card.calstar(card.id, card.star));
    }
    for (const SkillInfo& skill : player.force.get_collec_skill_info()) {
        if (rules.skill.isheroskill(skill.id)) continue;
        const bool owned = skill.cid > 0;
        add("SKILL:HECHENG", skill.id, hasSkills && !owned, rules.skill.calhecheng(skill.id));
        add("SKILL:SHENGJI", skill.id, hasSkills && owned && rules.skill.canshengji(skill.id, skill.lvl),
            rules.skill.calshengji(skill.id, skill.lvl));
    }
    for (const EqupInfo& equp : player.force.get_collec_equp_info()) {
        const bool owned = equp.cid > 0;
        add("EQUP:HECHENG", equp.id, hasEquipment && !owned, rules.equp.calhecheng(equp.id));
        add("EQUP:SHENGXING", equp.id, hasEquipment && owned && equp.star < EqupRules::kHighestStar,
            rules.equp.calstar(equp.id, equp.star));
    }
    // A gift costs nothing, so the only question is whether its claim is on record.
    for (int vip = 1; vip <= player.amount("vip"); ++vip) add("VIP", vip, !player.claimed.contains(vipGift(vip)), {});
    return flags;
}

/// "L:CARD:05" for "H:CARD:SHENGJI:05".
std::string lockOf(const std::string& sign) {
    // The search starts at 2 to pass the colon after the "H". In "H:CARD:SHENGJI:05" it finds the
    // one at 6, which leaves ":CARD", and the last colon gives ":05". For "H:VIP:03" both searches
    // find the same colon.
    const auto area = sign.find(':', 2);
    return "L" + sign.substr(1, area - 1) + sign.substr(sign.rfind(':'));
}

template <typename Records, typename AreaOf>
void flagNew(std::set<std::string>& tips, const Records& before, const Records& now, AreaOf areaOf) {
    for (const auto& [cid, record] : now) {
        // Compared by cid, so a record that was merely raised isn't new.
        if (!before.contains(cid)) tips.insert(flag("X", areaOf(record), record.id));
    }
}

}  // namespace

std::string vipGift(int vip) {
    return "vip:" + std::to_string(vip);
}

void refreshRedDots(const Player& before, Player& player, const Rules& rules) {
    auto& tips = player.tips;
    const auto signs = possible(player, rules);
    // Signs that no longer hold go first; other flags in the set are left alone. A sign that goes
    // and comes back in a later call therefore counts as new again.
    std::erase_if(tips, [&](const std::string& tip) {
        const bool ours = tip.starts_with("H:CARD:") || tip.starts_with("H:SKILL:") || tip.starts_with("H:EQUP:") ||
                          tip.starts_with("H:VIP:");
        return ours && !signs.contains(tip);
    });
    for (const std::string& sign : signs) {
        // Only a sign that was really inserted lifts the lock. One that was there already changes
        // nothing, or the lock would be gone after every refresh.
        if (tips.insert(sign).second) tips.erase(lockOf(sign));
    }
    // What a new player begins with isn't news.
    if (!before.hasRole()) return;
    flagNew(tips, before.force.getallcards(), player.force.getallcards(), [](const CardRecord&) { return "CARD"; });
    flagNew(tips, before.force.getallequps(), player.force.getallequps(), [](const EqupRecord&) { return "EQUP"; });
    flagNew(tips, before.force.getallskills(), player.force.getallskills(),
            [&](const SkillRecord& skill) { return rules.skill.isheroskill(skill.id) ? "HEROSKILL" : "SKILL"; });
    for (const auto& [cid, medal] : player.force.getallmedals()) {
        // Medals are news when their level rises, so each is looked up in `before` by its cid, and
        // must be there.
        if (medal.lvl > before.force.getallmedals().at(cid).lvl) tips.insert(flag("X", "MEDAL:UPDATE", medal.id));
    }
}

}  // namespace shanhe::server

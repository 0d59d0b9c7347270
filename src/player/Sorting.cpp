/*
 * Orders cards and skills by several criteria and tells which items deserve a mark. The sorting
 * functions take their list by value, build a tuple for each item and leave the rest to sortedBy,
 * where the first element that differs decides. HotSigns combines flags from the tips with feature
 * locks; a flag under "L:" silences an item whatever other flags it has.
 */
#include "player/Sorting.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "player/FeatureLock.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

/// Puts those with the highest key first; equal ones stay as they stood.
template <typename Item, typename Key>
std::vector<Item> sortedBy(std::vector<Item> items, Key key) {
    // The key is computed anew for each comparison, so it has to be cheap and give the same result
    // every time.
    std::ranges::stable_sort(items, std::ranges::greater(), key);
    return items;
}

/// Price lists name the shards last.
bool covers(int shards, const CostList& price) {
    // An empty price counts as not covered, however many shards there are.
    return !price.empty() && shards >= price.back().count;
}

// 0 means not ready. A ready card with cid above 0 gives its star plus 1, so star 3 gives 4; a
// ready one without gives 9 and leads as long as the others are below star 8.
int readiness(const CardInfo& card, const Rules& rules) {
    constexpr int kNew = 9;
    if (card.cid <= 0) return covers(card.huncount, rules.card.calhecheng(card.id)) ? kNew : 0;
    return covers(card.huncount, rules.card.calstar(card.id, card.star)) ? card.star + 1 : 0;
}

int readiness(const SkillInfo& skill, const Rules& rules) {
    constexpr int kNew = 11;
    // The same scheme by level: 11 stays ahead of ready skills up to level 9, which give 10.
    if (skill.cid <= 0) return covers(skill.smcount, rules.skill.calhecheng(skill.id)) ? kNew : 0;
    return covers(skill.smcount, rules.skill.calshengji(skill.id, skill.lvl)) ? skill.lvl + 1 : 0;
}

}  // namespace

std::vector<CardInfo> globalSortCards(std::vector<CardInfo> cards, const Rules& rules) {
    return sortedBy(std::move(cards), [&](const CardInfo& card) {
        // Readiness outweighs the star: a ready card at star 1 gives 2 and goes before one at star
        // 5 that isn't ready and gives 0.
        return std::tuple(readiness(card, rules), card.cid > 0, card.xiyoudu, card.star, card.id);
    });
}

std::vector<SkillInfo> globalSortSkills(std::vector<SkillInfo> skills, const Rules& rules) {
    return sortedBy(std::move(skills), [&](const SkillInfo& skill) {
        return std::tuple(readiness(skill, rules), skill.cid > 0, skill.xiyoudu, skill.id);
    });
}

std::vector<CardInfo> globalRankCardsForce(std::vector<CardInfo> cards) {
    return sortedBy(std::move(cards),
                    [](const CardInfo& card) { return std::tuple(card.xiyoudu, card.star, card.lvl, card.zhanli); });
}

std::vector<SkillInfo> globalRankSkillsForce(std::vector<SkillInfo> skills) {
    return sortedBy(std::move(skills),
                    [](const SkillInfo& skill) { return std::tuple(skill.xiyoudu, skill.lvl, skill.id); });
}

std::vector<CardInfo> globalSortCardsYunYou(std::vector<CardInfo> cards, const std::vector<int>& wanted) {
    return sortedBy(std::move(cards), [&](const CardInfo& card) {
        const bool asked = std::ranges::find(wanted, card.id) != wanted.end();
        return std::tuple(asked, card.star, card.lvl, card.xiyoudu, card.id);
    });
}

bool HotSigns::isOpen(const char* feature) const {
    return lockOf(feature, user_, rules_, switches_).open;
}

/// Asks for the whole key: as a beginning, card 10 would also be card 103.
bool HotSigns::holds(const std::string& key, int id) const {
    // Id 7 under "H:CARD:HECHENG" asks for "H:CARD:HECHENG:07".
    return tips_.haskey(key + (id < 10 ? ":0" : ":") + std::to_string(id));
}

bool HotSigns::isHotCard(int id, bool mayLevelUp) const {
    if (holds("L:CARD", id)) return false;
    // mayLevelUp and the lock bear on the SHENGJI flag alone; either of the other two is enough
    // without them.
    return (mayLevelUp && holds("H:CARD:SHENGJI", id) && isOpen("card_shengji")) || holds("H:CARD:SHENGXING", id) ||
           holds("H:CARD:HECHENG", id);
}

bool HotSigns::isHotSkill(int id) const {
    if (holds("L:SKILL", id)) return false;
    return (holds("H:SKILL:SHENGJI", id) && isOpen("store_skill")) || holds("H:SKILL:HECHENG", id);
}

bool HotSigns::isHotEquipment(int id) const {
    // Here the lock covers both flags, unlike in isHotSkill, where it gates only SHENGJI.
    if (holds("L:EQUP", id) || !isOpen("equp_open")) return false;
    return holds("H:EQUP:SHENGXING", id) || holds("H:EQUP:HECHENG", id);
}

}  // namespace shanhe

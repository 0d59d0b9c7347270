/*
 * Moves the tutorial's steps along by what the player has done. In tutinfo a negative flag is a
 * closed step, 0 an open one and a positive one a passed step. After a request, refreshLessons
 * first opens the steps of kOpened whose condition holds, then passes at most one of kPassed.
 * mayPass and mayOpen check a client's own wishes against the same tables, so a condition changed
 * there changes both ways.
 */
#include "server/goods/Lessons.h"

#include <algorithm>

#include "rules/Campaign.h"
#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

struct Lesson {
    const char* step;
    bool (*isDue)(const Player& player, const Rules& rules);
};

template <DungeonLine Campaign::*kLine, int kDg, int kXg>
bool isWon(const Player& player, const Rules&) {
    // A new player's stages are filled with -1 stars, so the test asks for more than 0.
    return (player.campaign.*kLine).get_xg_star_count(kDg, kXg) > 0;
}
template <int kLvl>
bool hasLevel(const Player& player, const Rules&) {
    return player.amount("lvl") >= kLvl;
}
template <int kDg>
bool isCleared(const Player& player, const Rules&) {
    return player.campaign.fuben.istongguan(kDg);
}
template <int kBox>
bool canClaim(const Player& player, const Rules&) {
    // Both chest tests look at the first chapter; kBox chooses the chest in it.
    return player.campaign.fuben.can_req_star_bonus_lvl(1, kBox);
}
template <int kBox>
bool hasClaimed(const Player& player, const Rules&) {
    return player.campaign.fuben.is_star_bonus_req(1, kBox);
}
template <const char* kStep>
bool isPassed(const Player& player, const Rules&) {
    const auto step = player.tutinfo.find(kStep);
    return step != player.tutinfo.end() && step->second > 0;
}

template <const char* kFamily>
bool hasReward(const Player& player, const Rules&) {
    const auto claimed = player.claimed.find(kFamily);
    return claimed != player.claimed.end() && claimed->second > 0;
}

/// Whether some card could be raised now.
bool canRaise(const Player& player, const Rules& rules, auto price) {
    // The price is tried on a copy, which pay may charge while the player keeps what he has. An
    // empty cost list means that the card can't be raised, and must not pass for a free one.
    return std::ranges::any_of(player.force.getallcards(), [&](const auto& entry) {
        const CostList costs = price(entry.second);
        Player payer = player;
        return !costs.empty() && pay(payer, costs, rules) == 0;
    });
}

// These names are arrays because a string literal can't be a template argument of isPassed or
// hasReward.
constexpr char kStages[] = "main:fuben", kStars[] = "main:cardshengxing";
constexpr char kFirstReward[] = "maintaskreqfuben", kFirstStar[] = "cardshengxing";

bool canRaiseStar(const Player& player, const Rules& rules) {
    return isPassed<kFirstReward>(player, rules) &&
           canRaise(player, rules, [&](const CardRecord& card) { return rules.card.calstar(card.id, card.star); });
}
bool canRaiseLevel(const Player& player, const Rules& rules) {
    // The player's level limits that of his cards. A card at the limit gets an empty list, which
    // canRaise turns down.
    const int highest = rules.card.maxlvl(static_cast<int>(player.amount("lvl")));
    return canRaise(player, rules, [&](const CardRecord& card) {
        return card.lvl < highest ? rules.card.calshengji(card.id, card.lvl) : CostList();
    });
}
bool canEnterSecond(const Player& player, const Rules& rules) {
    return isCleared<1>(player, rules) && player.amount("lvl") >= rules.constant.fubenLvlLock(2);
}
/// The second chest keeps cards from rising. Whoever lacks its stars has to grow without it.
bool needsNoChest(const Player& player, const Rules& rules) {
    // Due when the chest is claimed, or when the chapter is cleared with too few stars for it. A
    // chest that could be claimed but wasn't keeps the step waiting.
    return hasClaimed<2>(player, rules) || (!canClaim<2>(player, rules) && isCleared<1>(player, rules));
}

// The order matters where nobody teaches: the first reward is marked as passed before the first
// star asks for it, and that before maintask1, so the whole chain can go through in one call.
constexpr Lesson kOpened[] = {
    {"fuben_1_1", isWon<&Campaign::tutfuben, 1, 3>},
    {kFirstReward, isWon<&Campaign::fuben, 1, 1>},
    {kFirstStar, canRaiseStar},
    {"maintask1", isPassed<kFirstStar>},
    {"fuben_1_2", isWon<&Campaign::fuben, 1, 1>},
    {"fuben_1_baoxiang_1", canClaim<1>},
    {"fuben_1_baoxiang_2", canClaim<2>},
    {"fight_2_1", canEnterSecond},
    {"fuben_2_2", isCleared<2>},
    {"fuben_3_2", isCleared<3>},
    {"lvlup_3", canRaiseLevel},
    {"lvlup_4", hasLevel<4>},
    {"lvlup_5", hasLevel<5>},
    {"lvlup_6", hasLevel<6>},
    {"lvlup_7", hasLevel<7>},
    {"lvlup_8", hasLevel<8>},
    {"lvlup_9", hasLevel<9>},
    {"lvlup_15", hasLevel<15>},
};
constexpr Lesson kTransformation{"bianshen", isWon<&Campaign::tutfuben, 1, 4>};
// A step can stand in both tables with different conditions: fuben_1_1 opens after the third
// tutorial stage and passes after the first real one.
constexpr Lesson kPassed[] = {
    {"tut_1_1", isWon<&Campaign::tutfuben, 1, 1>},
    {"tut_1_2", isWon<&Campaign::tutfuben, 1, 2>},
    {"tut_1_3", isWon<&Campaign::tutfuben, 1, 3>},
    {"fuben_1_1", isWon<&Campaign::fuben, 1, 1>},
    {kFirstReward, hasReward<kStages>},
    {"maintask1", hasReward<kStars>},
    {"fuben_1_2", isWon<&Campaign::fuben, 1, 2>},
    {"fuben_1_baoxiang_1", hasClaimed<1>},
    {"fuben_1_baoxiang_2", needsNoChest},
    {"fight_2_1", isWon<&Campaign::fuben, 2, 1>},
    kTransformation,
};

/// What comes with a lesson, whoever takes it.
void giveGift(Player& player, std::string_view step, const Rules& rules) {
    constexpr int kSkill = 20;
    // The gift comes when the step opens, taught or not. Whoever has the skill already gets no
    // second one.
    if (step == "lvlup_5" && !player.force.get_my_skill_by_id(kSkill))
        give(player, {{.kind = "skill", .id = kSkill, .count = 1}}, rules);
}

}  // namespace

bool mayPass(const Player& player, std::string_view step, const Rules& rules) {
    // The transformation is the one step held back here; a client may pass any other at will.
    return step != kTransformation.step || kTransformation.isDue(player, rules);
}

bool mayOpen(const Player& player, std::string_view step, const Rules& rules) {
    const auto* lesson = std::ranges::find(kOpened, step, &Lesson::step);
    // Steps that aren't in the table have no condition and may open.
    return lesson == std::end(kOpened) || lesson->isDue(player, rules);
}

void refreshLessons(const Player& before, Player& player, bool teaches, const Rules& rules) {
    for (const Lesson& lesson : kOpened) {
        int& flag = player.tutinfo[lesson.step];
        // A flag of 0 or more was opened before. Skipping it keeps passed steps from being
        // reopened and gifts from being given twice.
        if (flag >= 0 || !lesson.isDue(player, rules)) continue;
        flag = teaches ? 0 : 1;
        giveGift(player, lesson.step, rules);
    }
    // A client takes one at a time; the next reply brings the next.
    const bool hasPassed = std::ranges::any_of(player.tutinfo, [&](const auto& step) {
        // Compares with the state before the request to see whether a step was passed in it. Steps
        // just opened don't count, since their flag is 0.
        const auto old = before.tutinfo.find(step.first);
        return step.second > 0 && old != before.tutinfo.end() && old->second <= 0;
    });
    if (!teaches || hasPassed) return;
    for (const Lesson& lesson : kPassed) {
        int& flag = player.tutinfo[lesson.step];
        if (flag > 0 || !lesson.isDue(player, rules)) continue;
        flag = 1;
        // Stops after one step; others that are due wait for a later call.
        return;
    }
}

}  // namespace shanhe::server

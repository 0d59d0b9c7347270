/*
 * Counts what players do and turns the counts into medals and red dots. did() adds to a lifetime
 * count and to the day's: medals grow from the first, daily chests from the second. refreshDeeds
 * then brings the medals up to date and sets the flags for tasks, chests and stores.
 */
#include "server/goods/Deeds.h"

#include <algorithm>
#include <array>

#include "rules/Rules.h"
#include "server/battle/Lineup.h"
#include "server/goods/Chests.h"
#include "server/goods/TaskLists.h"
#include "server/goods/Tiers.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

int starsOfLine(const DungeonLine& line) {
    int stars = 0;
    for (int dg = 1; dg <= line.get_dg_count(); ++dg) stars += line.get_dg_star_count(dg);
    return stars;
}

/// The most stars that ten cards of a kingdom have.
int starsOfTen(const Player& player, int kingdom, const Rules& rules) {
    constexpr std::size_t kCards = 10;
    std::vector<int> stars;
    for (const auto& [cid, card] : player.force.getallcards()) {
        if (rules.card.getprofession(card.id) == kingdom) stars.push_back(card.star);
    }
    if (stars.size() < kCards) return 0;
    std::ranges::sort(stars, std::greater());
    // Sorted from the highest, so this is the tenth best card. Nine cards of 5 stars and one of 3
    // give 3, and fewer than ten cards give 0.
    return stars[kCards - 1];
}

int progress(const Player& player, int medal, const Rules& rules) {
    const auto times = [&](const char* deed) {
        const auto found = player.deeds.find(deed);
        return found == player.deeds.end() ? 0 : found->second;
    };
    // Each medal has its own source: dungeon stars, cards, spending, deeds or cups. The kingdoms
    // of medals 3 to 6 are not in order, and an unknown medal has no progress.
    switch (medal) {
        case 1: return starsOfLine(player.campaign.fuben);
        case 2: return times(kVictory);
        case 3: return starsOfTen(player, 4, rules);
        case 4: return starsOfTen(player, 1, rules);
        case 5: return starsOfTen(player, 2, rules);
        case 6: return starsOfTen(player, 3, rules);
        case 7: return static_cast<int>(player.amount("xiaohaoyuanbao"));
        case 8: return times("huarong");
        case 9: return times(kLadderVictory);
        case 10: return times(kRankedVictory);
        case 11: return times("jyfuben");
        case 12: return starsOfLine(player.campaign.zwfuben);
        case 13: return times(kFinalVictory);
        case 14: return times(kTrainingVictory);
        // Without cups the level is 0; with some it is one more than the tiers climbed, so two
        // climbed give 3.
        case kCupMedal: return cupsOf(player) > 0 ? tiersClimbed(cupsOf(player), rules) + 1 : 0;
        default: return 0;
    }
}

}  // namespace

void did(Call& call, const std::string& deed, int times) {
    call.player.deeds[deed] += times;
    call.player.today(call.action.now())[deed] += times;
}

void refreshDeeds(Player& player, const Rules& rules, std::int64_t now) {
    const auto medals = player.force.getallmedals();
    // Works on copies, which addmedal writes back, so the list being walked doesn't change
    // underneath.
    for (auto [cid, medal] : medals) {
        const int count = progress(player, medal.id, rules);
        // The cup's level is the tier itself, counted from below, and falls with it.
        const bool isCup = medal.id == kCupMedal;
        // Other medals only go up: a lower count, say after cards are gone, leaves them as they
        // are.
        if (isCup ? count == medal.count : count <= medal.count) continue;
        medal.count = count;
        medal.lvl = isCup ? count : std::max(medal.lvl, rules.medal.callvl(medal.id, count));
        player.force.addmedal(medal);
    }
    keepCupFirst(player.force);
    player.flag("H:MAINTASK", hasReward(mainTasks(player, rules)["task"]));
    player.flag("H:TASK:DIALYTASK", hasRewardToday(player, rules, now));
    player.flag("H:TASK:MEDALTASK", hasReward(medalTasks(player, rules)["tasks"]));
    flagChests(player, rules, now);
    // Lit once the time in "until" is reached.
    for (const StoreKind& store : kStoreKinds) player.flag(store.sign, player.exchange[store.module].until <= now);
}

}  // namespace shanhe::server

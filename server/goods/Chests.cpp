/*
 * Keeps the chests a player earns by repeating a deed within a day. A deed's name selects its
 * table of rows, and the day's counters hold both the number of times it was done and a mark for
 * each claimed chest. Claims and red dots go through states(), so they agree on what is due.
 */
#include "server/goods/Chests.h"

#include <algorithm>
#include <string_view>

#include "base/Log.h"
#include "rules/Rules.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// Ties a deed to the place of its rows in the rules and to its red dot.
struct Kind {
    const char *deed, *table, *rows, *tip;
};
constexpr Kind kKinds[] = {{kRankedVictory, "pvprankbonus", "leijibonus", "H:PVP:PVPRANK"},
                           {kTrainingVictory, "pvptrainconf", "leijibonus", "H:PVP:PVPTRAIN"},
                           {kScoreVictory, "pvpfinalbonus", "liansheng", "H:PVP:PVPSCORE"},
                           {kLadderChallenge, "ttbonus", "liansheng", "H:QIYU:TT:LIANSHENG"}};

const Value& rowsOf(const Rules& rules, std::string_view deed) {
    // The deed must be one of kKinds, as the result is used directly. Names are compared by their
    // text, not by pointer.
    const auto* kind = std::ranges::find(kKinds, deed, &Kind::deed);
    return rules.table(kind->table)[kind->rows];
}

std::string claimed(const char* deed, const Value::Key& chest) {
    // Stands in the same map as the count of the deed itself, and "-req-" keeps the two apart.
    return ink::join(deed, "-req-", chest.text());
}

}  // namespace

// Holds a reference into the rules, which must outlive it.
DailyChests::DailyChests(const Rules& rules, const char* deed) : deed(deed), rows(rowsOf(rules, deed)) {}

int DailyChests::count(Player& player, std::int64_t now) const {
    return player.today(now)[deed];
}

Value DailyChests::states(Player& player, std::int64_t now) const {
    auto states = Value::list();
    auto& today = player.today(now);
    rows.each([&](const Value::Key& chest, const Value& row) {
        const bool isClaimed = today[claimed(deed, chest)] != 0;
        states.add(Value::map({{"canreq", today[deed] >= row["count"].toInt()}, {"isreq", isClaimed}}));
    });
    return states;
}

int DailyChests::claim(Call& call, int index, RewardList& bonus, const RewardList& more) const {
    // One index picks the state here and the row below, so states() has to keep the order of the
    // rows.
    const auto state = states(call.player, call.action.now())[index];
    if (!state["canreq"]) return kClosed;
    if (state["isreq"]) return kAlreadyTaken;
    call.player.today(call.action.now())[claimed(deed, index)] = 1;
    bonus = CountBonusRow::from(rows[index]).bonus;
    bonus.insert(bonus.end(), more.begin(), more.end());
    bonus = give(call.player, bonus, call.world.rules);
    return 0;
}

void flagChests(Player& player, const Rules& rules, std::int64_t now) {
    for (const auto& kind : kKinds) {
        const auto states = DailyChests(rules, kind.deed).states(player, now);
        player.flag(kind.tip, std::ranges::any_of(states.items(), [](const Value& state) {
                        return state["canreq"] && !state["isreq"];
                    }));
    }
}

RewardList rewardFor(const Value& rows, int number) {
    RewardList bonus;
    rows.each([&](const Value::Key&, const Value& row) {
        const auto range = RangeRow::from(row);
        // Should ranges overlap, the last one that holds the number wins.
        if (range.holds(number)) bonus = range.bonus;
    });
    return bonus;
}

}  // namespace shanhe::server

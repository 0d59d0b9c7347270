/*
 * Tells which of a day's chests are due and hands them out. The tally of the deed and the marks of
 * claimed chests both lie in player.today(). claim() takes its checks from states(), then writes
 * the mark that states() reads next time.
 */
#include "server/Chests.h"

#include "base/Log.h"
#include "server/Purse.h"
#include "server/World.h"

namespace shanhe::server {
namespace {

std::string claimed(const char* deed, const Value::Key& chest) {
    return ink::join(deed, "-req-", chest.text());
}

}  // namespace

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
    const auto state = states(call.player, call.action.now())[index];
    if (!state["canreq"]) return kClosed;
    if (state["isreq"]) return kAlreadyTaken;
    // The mark is written under the index but read in states() under the row's key, so the keys of
    // `rows` must be the positions 0, 1, 2 and so on.
    call.player.today(call.action.now())[claimed(deed, index)] = 1;
    bonus = CountBonusRow::from(rows[index]).bonus;
    bonus.insert(bonus.end(), more.begin(), more.end());
    give(call.player, bonus, call.world.rules);
    return 0;
}

RewardList rewardFor(const Value& rows, int number) {
    RewardList bonus;
    rows.each([&](const Value::Key&, const Value& row) {
        // Where ranges overlap the last matching row wins; rewards aren't added up.
        const auto range = RangeRow::from(row);
        if (range.holds(number)) bonus = range.bonus;
    });
    return bonus;
}

}  // namespace shanhe::server

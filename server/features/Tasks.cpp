/*
 * Shows the main, daily and medal tasks and pays out their rewards. A claim rebuilds the list that
 * the player would see, finds the task in it and lets checkReward decide, so the client's numbers
 * merely choose a task. It then records the claim and calls paid, which gives the reward and
 * builds the list again for the reply.
 */
#include "rules/Tasks.h"
#include "base/Log.h"
#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/goods/TaskLists.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

Value today(Call& call) {
    settleToday(call.world, call.player);
    return dailyTaskList(call.player, call.world.rules, call.action.now());
}

/// 0 when a task's reward can be had, else why not.
int checkReward(const Value& task) {
    // Taken is tested before claimable, so a task that was already paid gives kAlreadyTaken
    // whatever canreq says.
    return task["isreq"] ? kAlreadyTaken : task["canreq"] ? 0 : kClosed;
}

// The list comes as a function because it must be built after the claim is recorded and the reward
// given.
Value paid(Call& call, const RewardList& reward, Value (*list)(Call&)) {
    const auto bonus = give(call.player, reward, call.world.rules);
    return list(call).set("bonus", rewardsValue(bonus));
}

Value showMain(Call& call) {
    return mainTasks(call.player, call.world.rules);
}

Value claimMain(Call& call) {
    const std::string family = call.data["key"].text();
    const int index = call.data["index"].toInt();
    const Value task = showMain(call)["task"][family];
    // Each family offers one task at a time; an index that isn't the offered one is refused, be it
    // behind or ahead.
    if (task["index"].toInt() != index) return refused(kClosed);
    if (const int code = checkReward(task)) return refused(code);
    call.player.claimed["main:" + family] = index;
    call.player.endLesson("maintaskreq" + family);
    return paid(call, rewardsFrom(call.world.rules.table("maintaskconf")[family][index]["bonus"]), showMain);
}

Value claimDaily(Call& call) {
    const int index = call.data["index"].toInt();
    Value task;
    today(call)["tasks"].each([&](const Value::Key&, const Value& offered) {
        if (offered["index"].toInt() == index) task = offered;
    });
    if (const int code = checkReward(task)) return refused(code);
    // For task 3 the mark is "task:3" in today's counters; chests use "box:", so equal indexes
    // don't clash.
    call.player.today(call.action.now())[ink::join("task:", index)] = 1;
    return paid(call, rewardsFrom(call.world.rules.table("dialytaskconf")["task"][index]["bonus"]), today);
}

Value openChest(Call& call) {
    const int index = call.data["index"].toInt();
    if (const int code = checkReward(today(call)["box"][index])) return refused(code);
    call.player.today(call.action.now())[ink::join("box:", index)] = 1;
    return paid(call, rewardsFrom(call.world.rules.table("dialytaskconf")["box"][index]["bonus"]), today);
}

Value showMedals(Call& call) {
    return medalTasks(call.player, call.world.rules);
}

Value claimMedal(Call& call) {
    const int id = call.data["index"].toInt(), lvl = call.data["lvl"].toInt();
    const Value task = showMedals(call)["tasks"][id];
    // If level 3 is offered, a claim for 2 counts as taken earlier, one for 4 is too soon, and
    // only 3 goes on to checkReward.
    if (lvl < task["lvl"].toInt()) return refused(kAlreadyTaken);
    if (lvl > task["lvl"].toInt()) return refused(kClosed);
    if (const int code = checkReward(task)) return refused(code);
    call.player.claimed[ink::join("medal:", id)] = lvl;
    return paid(call, medalTaskBonus(call.world.rules, id, lvl), showMedals);
}

}  // namespace

void addTasks(Features& features) {
    features["maintask#enter"] = showMain;
    features["maintask#req"] = claimMain;
    features["dialytask#enter"] = today;
    features["dialytask#req"] = claimDaily;
    features["dialytask#boxreq"] = openChest;
    features["medaltask#enter"] = showMedals;
    features["medaltask#req"] = claimMedal;
}

}  // namespace shanhe::server

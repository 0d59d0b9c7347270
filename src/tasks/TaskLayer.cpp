/*
 * Shows the daily tasks and the medal tasks on two tabs. Later lists from the server come in
 * through takeDay() and takeMedals(), which store them and redraw; claims send their request and
 * feed the reply into the same two methods. The activity bar reads `daily_` by reference, so that
 * value has to be replaced before the bar is refreshed. Medals are asked for on each tap of their
 * tab, and the tab opens only when they have come and the player still wants it.
 */
#include "tasks/TaskLayer.h"

#include <algorithm>

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "rules/Tasks.h"
#include "tasks/ActivityBar.h"
#include "tasks/TaskRow.h"
#include "tasks/TaskWays.h"
#include "ui/NewDay.h"
#include "ui/Ui.h"
#include "widgets/MainHotNode.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

// The daily list ends at 468 - 352 = 116, which leaves room for the activity bar at 62. The medal
// list has no bar below it and reaches down to 468 - 440 = 28.
constexpr float kListTop = 468, kBarY = 62;
constexpr float kDailyHeight = 352, kMedalHeight = 440;
constexpr int kMedalCount = 14;

/// The medals that ten heroes of one kingdom earn, from the third on.
constexpr int kFirstKingdom = 3;
// The `profession` that medals 3 to 6 ask for, in that order: medal 3 counts heroes of 4, medal 6
// those of 3.
constexpr int kKingdoms[] = {4, 1, 2, 3};
constexpr int kHeroes = 10;

}  // namespace

TaskLayer::TaskLayer(Game& game, const LayerArgs& args)
    : TaskPopup(game, args),
      daily_(args.data),
      dailyList_(box.add<TableView>(Size{TaskRow::kSize.width, kDailyHeight})),
      medalList_(box.add<TableView>(Size{TaskRow::kSize.width, kMedalHeight})),
      activity_(box.add<ActivityBar>(*this, daily_,
                                     [this](const Value& today) {
                                         // The reply to a chest holds both its bonus and the new
                                         // day. The bar does not redraw itself on success;
                                         // takeDay() does that.
                                         getRewardBigEffect(this->game, rewardsFrom(today["bonus"]));
                                         takeDay(today);
                                     })),
      allDone_(box.add<Label>(text("gongxishaozhuwcjr"), 24)) {
    named("tasks");
    dailyList_.at(kBoard.width / 2, kListTop - kDailyHeight / 2).cellSize(TaskRow::kSize);
    dailyList_.cellCount([this] { return static_cast<int>(open_.size()); });
    // Rows count from 1, `open_` from 0.
    dailyList_.onCell<TaskRow>(
        [this](TaskRow& cell, int row) { showDaily(cell, open_[static_cast<std::size_t>(row - 1)]); }, game);
    medalList_.at(kBoard.width / 2, kListTop - kMedalHeight / 2).cellSize(TaskRow::kSize);
    // No cells before the first reply, as showMedal() would have no tasks to read.
    medalList_.cellCount([this] { return medals_.isNil() ? 0 : kMedalCount; });
    medalList_.onCell<TaskRow>([this](TaskRow& cell, int id) { showMedal(cell, id); }, game);

    activity_.at(kBoard.width / 2, kBarY);
    // It shares the list's place, and loadDaily() leaves its text empty as long as a task is open.
    allDone_.tinted(kFontColor).at(dailyList_.position());
    addTabs();
    choose(kDaily);
    loadDaily();
    // The daily tab is set up before this, so it stays in view until the medals arrive.
    if (args.index == kMedals) askForMedals();
    // Other tasks are offered, and what was done counts no more.
    onNewDay(game, *this, [this] {
        askOnce("dialytask#enter", {}, [this](const Reply& reply) {
            if (reply) takeDay(reply.data());
        });
    });
}

void TaskLayer::addTabs() {
    for (const Tab tab : {kDaily, kMedals}) {
        auto& button = tabs_.add(box.add<Button>(game, tabLook({176, 50})));
        button.captioned(wordPicture(join("rw_wenzi", static_cast<int>(tab))), 1);
        button.at(kBoard.width / 2 + (tab == kDaily ? -96.0f : 96.0f), kBoard.height - 38)
            .named(join("tab", static_cast<int>(tab)));
    }
    const Ref<Node> daily(tabs_[kDaily]), medals(tabs_[kMedals]);
    box.add<MainHotNode>(game,
                         std::vector<HotPointEntry>{{"dialytask", BadgePlace::plateCorner, daily},
                                                    {"medaltask", BadgePlace::plateCorner, medals}},
                         std::vector<HotPointEntry>{{"dialytask_xin", BadgePlace::plateCorner, daily}});
}

// Only switches what is seen. Whoever calls it loads the lists.
void TaskLayer::choose(Tab tab) {
    wanted_ = tab;
    tabs_.light(tab);
    dailyList_.hidden(tab != kDaily);
    activity_.hidden(tab != kDaily);
    allDone_.hidden(tab != kDaily);
    medalList_.hidden(tab != kMedals);
}

void TaskLayer::askForMedals() {
    wanted_ = kMedals;
    // Their tab is lit when they are there.
    tabs_.light(kDaily);
    claimReward(*this, "medaltask#enter", {}, [this](const Value& medals) {
        takeMedals(medals);
        // A tap on the daily tab during the request sets `wanted_` back. The late reply then fills
        // the medal list but does not pull the player over to it.
        if (wanted_ == kMedals) choose(kMedals);
    });
}

void TaskLayer::takeDay(const Value& today) {
    // A reply without a task list keeps the one on show.
    if (!today["tasks"].isTable()) return;
    daily_ = today;
    loadDaily();
    activity_.refresh();
}

void TaskLayer::takeMedals(const Value& medals) {
    if (!medals["tasks"].isTable()) return;
    medals_ = medals["tasks"];
    medalList_.reloadData();
    scrollToReward();
}

void TaskLayer::loadDaily() {
    open_.clear();
    daily_["tasks"].each([this](const Value::Key&, const Value& task) {
        if (!task["isreq"]) open_.push_back(task);
    });
    // Stable, so that both groups keep the server's order: open A, done B, open C becomes B, A, C.
    std::ranges::stable_partition(open_, [](const Value& task) { return static_cast<bool>(task["canreq"]); });
    allDone_.setText(open_.empty() ? text("gongxishaozhuwcjr") : "");
    dailyList_.reloadData();
}

void TaskLayer::showDaily(TaskRow& cell, const Value& task) {
    // The task's own index leads to its rules and texts. The row number will not do, since claimed
    // tasks are left out and the rest are sorted.
    const int index = task["index"].toInt();
    const Value& conf = game.rules.table("dialytaskconf")["task"][index];
    const auto state = TaskView::stateOf(task);
    cell.named(conf["code"].text());
    // `task` lies in `open_`, which the next loadDaily() clears, so the handler keeps copies of
    // what it needs.
    cell.show({.state = state,
               .title = text(join("task_tt_", index), {{"count", conf["count"]}}),
               .points = conf["score"].toInt(),
               .description = text(join("task_desc_", index), {{"count", conf["count"]}}),
               .progress = join(text("renwujindu"), "：", task["count"].toInt(), "/", conf["count"].toInt()),
               .bonus = rewardsFrom(conf["bonus"])},
              [this, index, state, code = conf["code"].text()] {
                  if (state != TaskView::State::done) return goToTask(*this, code);
                  claimReward(*this, "dialytask#req", Value::map({{"index", index}}),
                              [this](const Value& today) { takeDay(today); });
              });
}

void TaskLayer::showMedal(TaskRow& cell, int id) {
    // Medals are not sorted: the row number is the medal's id.
    const Value& task = medals_[id];
    const int lvl = task["lvl"].toInt(), total = task["total"].toInt();
    const auto state = TaskView::stateOf(task);
    std::string progress = resetNumber(task["count"].integer(), game.texts) + "/" + resetNumber(total, game.texts);
    // For these medals `total` is the stars a hero needs, and the progress is counted from the
    // player's own heroes. With id 5 and a total of 4, kKingdoms[2] = 2, so heroes of profession 2
    // with at least 4 stars count; seven of them show as "7/10".
    if (id >= kFirstKingdom && id < kFirstKingdom + static_cast<int>(std::size(kKingdoms))) {
        const auto heroes = std::ranges::count_if(game.force.get_collec_card_info(), [&](const CardInfo& card) {
            return card.profession == kKingdoms[id - kFirstKingdom] && card.star >= total;
        });
        progress = join(heroes, "/", kHeroes);
    }
    cell.named(join("medal", id));
    // The medal is drawn at `curlvl`, while the bonus and the claim go by `lvl`.
    cell.show({.state = state,
               .title = text(join("xunzhang", id)),
               .description = text(join("medal_task_desc_", id), {{"count", total}}),
               .progress = text("renwujindu") + "：" + progress,
               .bonus = medalTaskBonus(game.rules, id, lvl),
               .medal = MedalRecord{.cid = 0, .id = id, .lvl = task["curlvl"].toInt(), .count = task["count"].toInt()}},
              [this, id, lvl, state] {
                  if (state == TaskView::State::done) return claimMedal(id, lvl);
                  // A medal without a scene of its own is left to whoever opened the popup.
                  if (!goToMedal(*this, id)) report("activity");
              });
}

void TaskLayer::claimMedal(int id, int lvl) {
    claimReward(*this, "medaltask#req", Value::map({{"index", id}, {"lvl", lvl}}),
                [this, id, lvl](const Value& medals) {
                    const std::string achievement = join(text(join("xunzhang", id)), "-", lvl);
                    // The event is reported only when the reply really holds a bonus.
                    if (!medals["bonus"].empty())
                        game.services.reportEvent("勋章成就", Value::map({{"achievement", achievement}}));
                    takeMedals(medals);
                });
}

void TaskLayer::scrollToReward() {
    int first = 1;
    while (first <= kMedalCount && TaskView::stateOf(medals_[first]) != TaskView::State::done) ++first;
    // Nothing to scroll if the first row is the one, or if none waits and the search ran on to 15.
    if (first == 1 || first > kMedalCount) return;
    // A reload meanwhile waits anew.
    if (waiting_) waiting_->remove();
    waiting_ = &add<Group>().sized(size()).anchored(0, 0).touched({});
    // The delay hangs on the cover that takes the touches, so each wait has its own. Fourteen rows
    // of 110 make 1540, of which the view shows 440, or four rows.
    waiting_->after(1s, [this, first] {
        waiting_->remove();
        medalList_.scrollToPercentVertical(
            getListPercentByIndex(kMedalHeight, TaskRow::kSize.height * kMedalCount, first, kMedalCount), 0.3s);
    });
}

}  // namespace shanhe

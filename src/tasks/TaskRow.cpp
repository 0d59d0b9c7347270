/*
 * Draws one task from a TaskView: plate, medal, words, rewards and a single button chosen by the
 * state. show() rebuilds the row on each call, so the lists can use a cell again for another task.
 * It settles where the rewards begin before it writes the words, which get the width that is left.
 */
#include "tasks/TaskRow.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"
#include "widgets/MedalItem.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr Color kTitle{255, 214, 120}, kProgress{150, 214, 140};
constexpr float kButton = 640, kRewardScale = 0.58f;

/// Where the rewards begin. Many of them take room from the words, not from the button.
float rewardsBegin(std::size_t count) {
    // Rewards have to end by 640 - 62 = 578. If a step were 60 wide, three would still begin at
    // 374, as 578 - 180 = 398 lies further right, but four would begin at 578 - 240 = 338.
    constexpr float kUsual = 374, kEnd = kButton - 62;
    return std::min(kUsual, kEnd - static_cast<float>(count) * rewardStep(kRewardScale));
}

struct ButtonOf {
    const char* name;
    const char* picture;
};
/// By the task's state.
constexpr ButtonOf kButtons[] = {{"go", "qianwangzi"}, {"claim", "lingqu_wenzi1kase"}, {"claimed", "lingqu_wenzi0"}};

}  // namespace

TaskView::State TaskView::stateOf(const Value& task) {
    // `isreq` is asked first, so a claimed task counts as claimed even if `canreq` is still set.
    return task["isreq"] ? State::claimed : task["canreq"] ? State::done : State::open;
}

TaskRow::TaskRow(Game& game) : Fluent(game.engine), game_(game) {}

void TaskRow::show(const TaskView& task, std::function<void()> tapped) {
    removeChildren();
    sized(kSize);
    const float middle = kSize.height / 2;
    add<NineSlice>("panel_plate.png", Size{kSize.width - 8, kSize.height - 8}).at(box().center());
    if (task.medal) add<MedalItem>(game_, *task.medal).scaled(0.62f).at(58, middle);
    const float rewards = rewardsBegin(task.bonus.size()), left = task.medal ? 112 : 26;
    // With rewards at 374 the words get 374 - 26 - 8 = 340, or 374 - 112 - 8 = 254 beside a medal.
    addWords(task, left, rewards - left - 8);
    addRewardRow(game_, *this, task.bonus, {.place = {rewards, middle}, .scale = kRewardScale, .rise = 6});

    // Only an open task is held back by the level; a reward already earned can still be claimed.
    // `tapped` is not used here.
    if (task.fromLevel && task.state == TaskView::State::open) {
        const std::string words = game_.texts.getLanguage("xjijiesuo", {{"lvl", task.fromLevel}});
        auto& closed = add<Button>(game_, plateLook(Plate::other, {112, 48}));
        closed.titled(words, 18).at(kButton, middle).named("closed").setEnabled(false);
        return;
    }
    // The state's number is the index, so kButtons has to keep the order of TaskView::State.
    const auto& [name, picture] = kButtons[static_cast<int>(task.state)];
    auto& button = add<Button>(game_, ButtonLook{game_.texts.getPicNameByLang(picture)});
    // A claimed task keeps its button, but it cannot be tapped.
    button.at(kButton, middle).named(name).onTap(std::move(tapped)).setEnabled(task.state != TaskView::State::claimed);
}

void TaskRow::addWords(const TaskView& task, float left, float width) {
    constexpr float kTitleSize = 22, kPointsSize = 17;
    auto& title = add<Label>(task.title, kTitleSize).tinted(kTitle).shrunkTo(width).anchored(0, 0.5f).at(left, 82);
    // Tasks that give no points leave this at 0 and show no bracket.
    if (task.points) {
        const float x = left + title.size().width + 4;
        auto& frame = add<Label>(game_.texts.getLanguage("task_tt_kuohao"), kPointsSize).tinted(kFontColor);
        frame.anchored(0, 0.5f).at(x, 82);
        // The words leave a gap of two letters before the bracket.
        add<Label>(std::to_string(task.points), kPointsSize)
            .tinted(kProgress)
            .at(x + frame.size().width - 2 * kPointsSize, 82);
    }
    add<Label>(task.description, 18).tinted(kFontColor).shrunkTo(width).anchored(0, 0.5f).at(left, 54);
    add<Label>(task.progress, 17).tinted(kProgress).shrunkTo(width).anchored(0, 0.5f).at(left, 27);
}

}  // namespace shanhe

/*
 * Presents one journey: its story, conditions, rewards and slots, all drawn once in the
 * constructor from the task. It isn't updated in place; a change of cards goes through the picker,
 * after which a new popup is built. There are two ways out: closing it empties the task's cids,
 * while leaveFor keeps them for the start or pick callback that follows.
 */
#include "adventure/TravelPopup.h"

#include <algorithm>

#include "core/Game.h"
#include "nodes/ProgressBar.h"
#include "player/Force.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{820, 520};
constexpr float kLeft = 46, kRight = 446;
constexpr Color kSeal{140, 30, 20};

/// Where each story leads: one of the campaign's views.
constexpr int kViews[] = {1, 1, 5, 6, 9, 6, 3, 3, 4, 7, 3, 9, 8, 7, 5, 9, 9, 1, 5, 7, 6, 8, 2, 2, 5, 6, 9, 1, 3, 4, 8};

}  // namespace

TravelPopup::TravelPopup(Game& game, TravelTask& task, std::function<void()> start, std::function<void()> pick)
    : Popup(
          game, kBox, [&task] { std::ranges::fill(task.cids, 0); }, "paper_panel.png") {
    named("travelTask");
    addTitle(text(task.name()));
    addStory(task);
    addConditions(task);
    addRewards(task);
    addSlots(task, std::move(pick));
    box.add<Button>(game, Plate::main, text("kaishizhixing"))
        .at(660, 84)
        .named("start")
        .onTap([this, start = std::move(start)] { leaveFor(start); });
}

// Uses remove() and not leave(), since the closing callback given to Popup zeroes the cids that
// next still needs. The popup goes first, so that whatever next opens doesn't stand over it.
void TravelPopup::leaveFor(const std::function<void()>& next) {
    remove();
    next();
}

void TravelPopup::heading(const char* key, Vec2 place) {
    box.add<Sprite>("fb_heading.png").anchored(0, 0.5f).faded(0.3f).at(place - Vec2{12, 0});
    box.add<Label>(text(key), 20).tinted(kFontOnGold).shrunkTo(300).anchored(0, 0.5f).at(place + Vec2{2, 0});
}

void TravelPopup::addStory(const TravelTask& task) {
    constexpr Vec2 kPainting{kLeft + 176, 268};
    addPainting(box, kPainting, {344, 128}, 0.12f);
    // The last condition id doubles as the story's number. Without one, the painting stays bare
    // and there is neither title nor text.
    const int story = task.conds.empty() ? 0 : task.conds.back();
    if (story == 0) return;
    // Stories count from 1: story 3 reads kViews[2], which is 5, and shows fubentu_5.png. A number
    // past the end of the table gets its title and text but no view.
    if (story <= static_cast<int>(std::size(kViews))) {
        box.add<Sprite>(join("fubentu_", kViews[story - 1], ".png")).scaled(0.78f).at(kPainting);
        box.add<Sprite>("fb_datu1.png").scaled(0.78f).at(kPainting);
    }
    box.add<Label>(text(join("yunyou_biaoti", story)), 25).tinted(kSeal).anchored(0, 0.5f).at(kLeft, 432);
    box.add<Label>(text(join("yunyou_renwu", story)), 18)
        .tinted(kFontOnGold)
        .wrapped(350)
        .spaced(4)
        .anchored(0, 1)
        .at(kLeft, 410);
}

void TravelPopup::addConditions(const TravelTask& task) {
    heading("manzuzhixingtiaojian", {kRight, 256});
    float y = 222;
    for (const auto& condition : task.conditions(game)) {
        addCondition(box, condition, {kRight + 150, y}, 296);
        y -= 36;
    }
}

// Shows the rewards by tier and, under them, how many conditions are met.
void TravelPopup::addRewards(const TravelTask& task) {
    constexpr float kStep = 104, kLength = 292;
    const Vec2 middle{kRight + 150, 368};
    heading("renwujiangli", {kRight, 432});
    addTiers(game, box, task, middle, kStep, 0.9f);

    const auto met = task.met(game);
    const Vec2 bar{middle.x, 298};
    box.add<NineSlice>("progress_track.png", Size{kLength + 8, 24}).at(bar);
    // Two conditions met of four fill half the bar; with none to meet it stays at 0 instead of
    // dividing by zero.
    box.add<ProgressBar>("progress_bar_green.png")
        .at(bar)
        .setPercent(met.all ? 100.0f * static_cast<float>(met.met) / static_cast<float>(met.all) : 0);
    // The stars use the step of the rewards above, so with three tiers each stands under its
    // reward, at x = 492, 596 and 700.
    for (const float share : {-1.0f, 0.0f, 1.0f})
        box.add<Sprite>("star.png").scaled(0.7f).at(bar + Vec2{share * kStep, 0});
}

// Draws the slots at x = 106, 234 and 362. An empty one, with cid 0, opens the picker for the
// whole journey, whichever slot was tapped; a filled one is disabled and has its card drawn over
// it.
void TravelPopup::addSlots(const TravelTask& task, std::function<void()> pick) {
    heading("genjuzhixingtiaojxz", {kLeft, 176});
    for (std::size_t slot = 0; slot < task.cids.size(); ++slot) {
        const int cid = task.cids[slot];
        const Vec2 place{kLeft + 60 + 128 * static_cast<float>(slot), 88};
        box.add<Button>(game, ButtonLook{"adventure_slot.png"})
            .at(place)
            .named(join("slot", slot + 1))
            .onTap([this, pick] { leaveFor(pick); })
            .setEnabled(cid == 0);
        if (cid != 0)
            box.add<CardItem>(game, CARD_FORCE_LITTLE, shared(game.force.getCardInfoByCID(cid))).scaled(0.9f).at(place);
    }
}

}  // namespace shanhe

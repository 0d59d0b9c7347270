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
constexpr Color kMet{0, 255, 0};

}  // namespace

TravelPopup::TravelPopup(Game& game, TravelTask& task, std::function<void()> start, std::function<void()> pick)
    : Layer(game), box_(add<NineSlice>("main_pop.png", kBox).at(center())) {
    named("travelTask").dim();
    box_.scaled(0.1f).run(scaleTo(0.2s, 1).ease(sineOut));
    onTapOutside(box_, [this, &task] {
        std::ranges::fill(task.cids, 0);
        shrinkAway(box_);
    });
    box_.add<Sprite>("main_pop_light.png").at(kBox.width / 2, kBox.height - 36);
    box_.add<Label>(text(task.name()), 26).tinted(kFontColor).at(kBox.width / 2, kBox.height - 34);
    addStory(task);
    addConditions(task);
    addRewards(task);
    addSlots(task, std::move(pick));
    box_.add<Button>(game, "btn_gold", text("kaishizhixing"))
        .titleColor(kFontOnGold)
        .at(660, 84)
        .named("start")
        .onTap([this, start = std::move(start)] { leaveFor(start); });
}

void TravelPopup::leaveFor(const std::function<void()>& next) {
    const auto call = next;
    remove();
    call();
}

void TravelPopup::heading(const char* key, Vec2 place) {
    auto& strip = box_.add<Sprite>("fb_heading.png").anchored(0, 0.5f).at(place - Vec2{12, 0});
    strip.add<Label>(text(key), 20).tinted(kFontColor).shrunkTo(206).anchored(0, 0.5f).at(14, strip.size().height / 2);
}

void TravelPopup::addStory(const TravelTask& task) {
    const int story = task.conds.empty() ? 0 : task.conds.back();
    if (story == 0) return;
    box_.add<Label>(text(join("yunyou_biaoti", story)), 24).tinted({255, 214, 120}).anchored(0, 0.5f).at(kLeft, 432);
    box_.add<Label>(text(join("yunyou_renwu", story)), 18)
        .tinted(kFontColor)
        .wrapped(350)
        .spaced(4)
        .anchored(0, 1)
        .at(kLeft, 410);
}

void TravelPopup::addConditions(const TravelTask& task) {
    heading("manzuzhixingtiaojian", {kLeft, 304});
    float y = 274;
    for (const auto& condition : task.conditions(game)) {
        box_.add<Label>(condition.words, 20)
            .tinted(condition.met ? kMet : kFontColor)
            .anchored(0, 0.5f)
            .at(kLeft + 4, y);
        y -= 26;
    }
}

void TravelPopup::addRewards(const TravelTask& task) {
    constexpr float kStep = 104, kLength = 292;
    const Vec2 middle{kRight + 150, 368};
    heading("renwujiangli", {kRight, 432});
    addTiers(game, box_, task, middle, kStep, 0.9f);

    const auto met = task.met(game);
    const Vec2 bar{middle.x, 298};
    box_.add<NineSlice>("progress_track.png", Size{kLength + 8, 24}).at(bar);
    box_.add<ProgressBar>("progress_bar_green.png")
        .at(bar)
        .setPercent(met.all ? 100.0f * static_cast<float>(met.met) / static_cast<float>(met.all) : 0);
    for (const float share : {-1.0f, 0.0f, 1.0f})
        box_.add<Sprite>("star.png").scaled(0.7f).at(bar + Vec2{share * kStep, 0});
}

void TravelPopup::addSlots(const TravelTask& task, std::function<void()> pick) {
    heading("genjuzhixingtiaojxz", {kLeft, 176});
    for (std::size_t slot = 0; slot < task.cids.size(); ++slot) {
        const int cid = task.cids[slot];
        const Vec2 place{kLeft + 60 + 128 * static_cast<float>(slot), 88};
        box_.add<Button>(game, ButtonLook{"adventure_slot.png"})
            .at(place)
            .named(join("slot", slot + 1))
            .onTap([this, pick] { leaveFor(pick); })
            .setEnabled(cid == 0);
        if (cid != 0)
            box_.add<CardItem>(game, CARD_FORCE_LITTLE, shared(game.force.getCardInfoByCID(cid)))
                .scaled(0.9f)
                .at(place);
    }
}

}  // namespace shanhe

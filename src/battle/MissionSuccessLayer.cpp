/*
 * Shows a won battle in its constructor: the title and conditions, then the experience gained, the
 * rewards and the ways on. The buttons and the touch handler report to one callback by a word. A
 * battle without tips in its room gets a shorter screen, unless it is a lesson.
 */
#include "battle/MissionSuccessLayer.h"

#include "battle/FightingScene.h"
#include "battle/ResultParts.h"
#include "core/Game.h"
#include "rules/Rules.h"
#include "ui/Spark.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {

MissionSuccessLayer::MissionSuccessLayer(FightingScene& fight, const Value& result, OnResultClosed onClose)
    : Layer(fight.game), onClose_(std::move(onClose)) {
    dim({0, 0, 0, 150}).named("missionsuccess");
    TouchListener touch;
    // The opening time is captured here, so touches that end within the first 1.5 seconds are
    // ignored. The buttons have their own handlers and don't wait.
    touch.ended = [this, opened = engine().clock.now()](const Touch&) {
        constexpr Seconds kGuard = 1.5s;
        if (engine().clock.now() - opened < kGuard) return;
        const auto close = onClose_;
        close("close");
    };
    setTouch(std::move(touch));

    auto& rays = add<Sprite>("result_rays.png").at(center() + Vec2{0, 218}).glowing();
    rays.run(forever(rotateBy(24s, 360)));
    addResultTitle(*this, wordPicture("fight-titleWin"), true);
    auto& board = add<NineSlice>("fb_bordDi2.png", Size{600, 358}).at(center() - Vec2{0, 26});
    const bool isLesson = fight.start.msgheader == "tutfubenroom";
    const Vec2 top = board.position() + Vec2{-190, 140};
    // This short form has no buttons, so a touch is its way out.
    if (!isLesson && fight.room.tips.empty()) {
        addConditions(*this, text("zhandoushengli"), [](int) { return false; }, top);
        return;
    }

    const int stars = isLesson ? 7 : result["star"].toInt();
    // Each bit stands for one condition, counted from zero: 5 is binary 101, so numbers 0 and 2
    // are met and 1 is not. The 7 of a lesson meets the first three.
    addConditions(*this, fight.start.strConditionWin, [stars](int number) { return (stars >> number & 1) != 0; }, top);
    addExperience(result);
    addRewards(rewardsFrom(result["bonus"]));
    addWay("fight-txtReplay", "refight", -110);
    addWay("fight-txtContinue", "continue", 110);
}

void MissionSuccessLayer::addExperience(const Value& result) {
    const UserRules& rules = game.rules.userconf;
    // A missing old level counts as 1, and a missing new level means that the level hasn't
    // changed.
    const int before = result["lvl0"].toInt(1), after = result["lvl1"].toInt(before);
    const std::int64_t exp0 = result["exp0"].integer(), exp1 = result["exp1"].integer();
    const auto total = static_cast<float>(rules.nextlvlexp(before, 0));
    // Nothing is left to learn at the highest level.
    const auto percent = [&](std::int64_t exp) { return total > 0 ? 100 * static_cast<float>(exp) / total : 100; };

    auto& track = add<Sprite>("progress_track.png").at(center() - Vec2{0, 66});
    auto& bar = track.add<ProgressBar>("progress_bar.png").at(track.box().center());
    // After a rise in level the bar runs to its full length, whatever exp1 says, because the scale
    // is that of the old level.
    const float start = percent(exp0), end = after > before ? 100 : percent(exp1), width = bar.size().width;
    bar.setPercent(start);
    bar.run(percentTo(1s, end));
    // The spark covers the same stretch in the same second as the bar's edge. With a width of 200
    // and a run from 40 to 70 percent it starts at 80 and moves by 60.
    bar.add<Spark>().at(width * start / 100, bar.size().height / 2).run(moveBy(1s, {width * (end - start) / 100, 0}));
    const auto write = [&](const std::string& words, float anchor, float x) {
        track.add<Label>(words, 20).tinted(kFontColor).outlined(1, kBlack).anchored(anchor, 0.5f).at(x, track.size().height / 2);
    };
    write(text("xji", {{"lvl", before}}), 1, -8);
    write(join("+", rules.subtract(before, exp0, after, exp1)), 0, track.size().width + 8);
}

void MissionSuccessLayer::addRewards(const RewardList& rewards) {
    constexpr float kStrip = 560, kScale = 0.8f;
    const auto count = static_cast<float>(rewards.size());
    int number = 0;
    for (const RewardItem& reward : rewards) {
        // Raises the number before the place is worked out from it. Three rewards divide the strip
        // into steps of 140 and stand at -140, 0 and 140 from the middle.
        const Seconds time = 0.2s * ++number;
        const Vec2 place = center() + Vec2{kStrip / (count + 1) * static_cast<float>(number) - kStrip / 2, -140};
        auto& light = add<Sprite>("glow.png").glowing().at(place).scaled(1.3f).faded(0);
        // The light waits as long as its reward takes to shrink into place, 0.2 seconds for the
        // first and 0.4 for the second, and then pulses.
        light.run(sequence({delay(time), forever(sequence({fadeTo(0.5s, 0.7f), fadeTo(0.5s, 0.2f)}))}));
        add<KingResItem>(game, reward).at(place).scaled(2).run(scaleTo(time, kScale).ease(backOut));
    }
}

void MissionSuccessLayer::addWay(const char* caption, const char* event, float x) {
    add<Button>(game, ButtonLook{.normal = "fb_jyptB.png"})
        .captioned(wordPicture(caption), 1)
        .named(event)
        .at(center() + Vec2{x, kResultButtonsY})
        .onTap([this, event] {
            // A copy again, since the call may destroy the button and this layer.
            const auto close = onClose_;
            close(event);
        });
}

}  // namespace shanhe

/*
 * Plays the arena's demonstrations above the adviser's board. Each step's act opens a dialogue
 * through speak() and hangs its pictures on that layer, so they go when the line is ended. The
 * climb ends with the legend's cup at the very place where landing it begins, which makes two
 * separate layers look like one movement.
 */
#include "tutorial/ArenaLessons.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "player/User.h"
#include "tutorial/BaseScene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/Targets.h"
#include "ui/Frames.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"

namespace shanhe::lesson {
namespace {

constexpr Seconds kNumber = 0.18s;
constexpr int kTiers = 20;
/// Above the adviser's board.
constexpr Vec2 kCup{0, 96};
/// Below a cup's middle.
constexpr Vec2 kPlaque{0, 48};
/// The ranked page's own, from the right edge and the middle.
constexpr Vec2 kCupInPage{-190, 42};

// Fills in text and voice itself, so callers set only the look and the timing of the line. The tag
// from addTutorial() makes the lesson wait until this layer is gone.
Layer& speak(BaseScene& scene, DialogueLine line, const char* words, const char* voice) {
    line.text = scene.text(words);
    line.sound = scene.game.sounds.teach(voice);
    Layer& layer = dialogueBeginner(scene.game, std::move(line));
    scene.addTutorial(layer);
    return layer;
}

Node& addLegend(Layer& parent, Vec2 place) {
    auto& cup = parent.add<Sprite>("jiangbei_1.png").at(place).scaled(1.5f).named("legend");
    cup.add<Label>(parent.text("chuanshuo"), 24)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(cup.box().center() - kPlaque);
    return cup;
}

/// Lower tiers turn slowly; the nearer the legend, the faster. A cup is the same on both sides, so that its number can
/// always be read.
Action turning(Sprite& cup) {
    // The index runs against the tier: tier 5 takes the first entry, 1 s, and tier 1 the last,
    // 0.36 s. Together the five turns take 3.4 s.
    constexpr Seconds kTurns[] = {1s, 0.84s, 0.68s, 0.52s, 0.36s};
    std::vector<Action> turns;
    for (int tier = 5; tier >= 1; --tier) {
        const Seconds time = kTurns[5 - tier];
        turns.push_back(scaleTo(time / 2, 0, 1.5f));
        // The picture changes while the cup has no width, so the swap can't be seen. The first
        // turn shows tier 5 once more.
        turns.push_back(call([&cup, tier] { cup.show(join("jiangbei_", tier, ".png")); }));
        turns.push_back(scaleTo(time / 2, 1.5f, 1.5f));
    }
    return sequence(std::move(turns));
}

}  // namespace

LessonStep climbTiers() {
    return {.act = [](BaseScene& scene) {
        Layer& layer = speak(scene, {.text = {}, .opacity = 150, .showAllCd = 5s}, "tut_out_33", "XS_Paiweisaijl");
        const Vec2 place = layer.box().center() + kCup;
        auto& cup = layer.add<Sprite>("jiangbei_5.png").at(place).scaled(1.5f);
        auto& number = cup.add<Label>(std::to_string(kTiers), 28).tinted(kFontColor).outlined(1, kBlack);
        number.at(cup.box().center() - kPlaque);
        // Counts down from 20 in steps of 0.18 s, which would take 3.6 s. The cup is removed after
        // 3.4 s and takes the number, its child, with it.
        number.every(kNumber, [&number, tier = kTiers]() mutable {
            if (--tier == 0) return number.remove();
            number.setText(std::to_string(tier));
        });
        // The turning is over well before the 5 s after which a touch may end the line, so the
        // player gets to see the legend's cup.
        cup.run(
            sequence({turning(cup), call([&layer, &cup, place] {
                          cup.remove();
                          auto& glow = layer.add<Sprite>("glow.png").glowing().at(place).scaled(3);
                          glow.run(forever(sequence({fadeTo(0.9s, 0.5f), fadeTo(0.9s, 1)})));
                          addLegend(layer, place);
                          playOnce(layer, {.name = "duanweitisheng", .count = 14, .each = 1s / 15.0}, place).scaled(2);
                      })}));
    }};
}

LessonStep landCup() {
    return {.act = [](BaseScene& scene) {
        Layer& layer = speak(scene, {}, "tut_out_34", "XS_Paiweisaisj");
        // On a layer 1280 wide the cup flies to x 1090, 42 above the middle. It is counted from
        // the right edge, so it follows wider screens.
        const Vec2 end{layer.size().width + kCupInPage.x, layer.box().center().y + kCupInPage.y};
        addLegend(layer, layer.box().center() + kCup)
            .run(sequence({parallel({moveTo(0.3s, end), scaleTo(0.3s, 0.1f)}), ink::removeSelf()}));
    }};
}

LessonStep meetRival() {
    return {.act = [](BaseScene& scene) {
        constexpr int kRivals[] = {28, 6};
        const int avatar = scene.game.user.avatar;
        // The rival must differ from the player's own lord: avatar 28 meets 6, and any other meets
        // 28.
        const int rival = avatar == kRivals[0] ? kRivals[1] : kRivals[0];
        constexpr float kOutside = 200, kSide = 300;
        Layer& layer = speak(scene, {.text = {}, .opacity = 215, .showAllCd = 2s}, "tut_out_24", "XS_Suijikp");
        // The player's lord comes in from the left and the rival from the right. The negative
        // width turns the rival's picture around, so that the two are mirrored.
        for (const bool own : {true, false}) {
            const float y = layer.box().center().y, x = layer.box().center().x + (own ? -kSide : kSide);
            addLordPicture(scene.game, layer, own ? avatar : rival)
                .scaled(own ? 0.35f : -0.35f, 0.35f)
                .at(own ? -kOutside : layer.size().width + kOutside, y)
                .above(-1)
                .run(moveTo(0.8s, {x, y}).ease(backOut));
        }
    }};
}

LessonStep explainStage() {
    return {.act = [](BaseScene& scene) {
        // The step before waits for either of the two stage pages, so if it isn't the final, the
        // scoring stage is explained.
        const bool isFinal = findShown(scene, "pvpfinal");
        speak(scene, {}, isFinal ? "tut_out_14" : "tut_out_35", isFinal ? "XS_Baqiangsai" : "XS_Jifensai");
    }};
}

}  // namespace shanhe::lesson

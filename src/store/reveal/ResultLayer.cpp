/*
 * Plays the results of a draw one after another and then lays out their icons. For each result,
 * reveal() plans a chain on a stage of its own: foretell, showFace, dissolve, land, then the next
 * one. After the last, or when the player skips, finish() removes the stage's layer, sets every
 * icon to its final state and lets a tap close. A single result shows its title before the face,
 * and can't be skipped.
 */
#include "store/reveal/ResultLayer.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Sounds.h"
#include "rules/Rules.h"
#include "store/StoreScene.h"
#include "store/reveal/BigFace.h"
#include "store/reveal/DrawnIcon.h"
#include "store/reveal/Glory.h"
#include "store/reveal/ResultPlate.h"
#include "store/reveal/RevealSheets.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

/// The face leaves room for the title.
constexpr Vec2 kBelowTitle{0, -28};
/// The way past the animation, then the words that say how to go on.
constexpr Vec2 kFoot{0, -280};
constexpr Seconds kTitle = 0.2s, kFade = 0.5s, kFlight = 0.3s;
/// What costs something hears no taps until the player has paused for so long.
constexpr Seconds kRest = 0.6s;

}  // namespace

// plate_ is built from results_, so results_ has to stay declared before it.
ResultLayer::ResultLayer(BaseScene& scene, std::vector<DrawResult> results, Again again, std::function<void()> closed)
    : Layer(scene.game),
      scene_(scene),
      results_(std::move(results)),
      again_(std::move(again)),
      closed_(std::move(closed)),
      plate_(add<ResultPlate>(game, results_)),
      show_(add<Layer>(game).blocking().above(1)) {
    named("reveal");
    // The first light plays at once, so what the scene hasn't loaded yet is read now.
    add<RevealSheets>().complete();
    blocking();
    add<ColorLayer>(Color{0, 0, 0, 200}).above(-1).faded(0).run(fadeIn(0.3s));
    // One hidden icon for each result, at the same index as in results_; dissolve and land rely on
    // that.
    for (std::size_t i = 0; i < results_.size(); ++i)
        icons_.push_back(&add<DrawnIcon>(game, results_[i]).at(center()).hidden());
    // With nothing to reveal, the layer goes straight to its end, as reveal(0) needs a first
    // result.
    if (results_.empty()) {
        finish();
        return;
    }
    if (!isSingle()) {
        auto& skip = show_.add<Button>(game, Plate::out, text("tiaoguodonghua")).at(center() + kFoot).above(1);
        skip.onTap([this] { finish(); });
        // Whoever learns here is shown the way out when he has seen what he got.
        if (scene_.teaches()) back_ = &addBackButton(game, *this).faded(0).onTap([this] { close(); });
    }
    game.engine.sound.play(game.sounds.sfx("Gain1Card"));
    reveal(0);
}

// Rows of five, centred. Of 10 results, index 7 is in column 2 of the second row: 2 - 2 = 0, so it
// stands in the middle at -140. Of 3 results, index 0 stands one column left of the middle, at
// -40.
Vec2 ResultLayer::placeOf(std::size_t index) const {
    constexpr std::size_t kRow = 5;
    if (isSingle()) return center();
    const float inRow = static_cast<float>(std::min(results_.size(), kRow));
    const float column = static_cast<float>(index % kRow) - (inRow - 1) / 2;
    const float y = results_.size() <= kRow ? -40 : index < kRow ? 60 : -140;
    return center() + Vec2{column * size().width / 6, y};
}

void ResultLayer::reveal(std::size_t index) {
    const DrawResult& result = results_[index];
    auto& stage = show_.add<Group>().at(center() + kBelowTitle);
    // Set before the sequence is built: foretell runs while its arguments are evaluated, and
    // already uses the stage.
    stage_ = &stage;
    stage.run(
        sequence({delay(foretell(result)), call([this, &result] { showFace(result); }), delay(BigFace::shining(result)),
                  call([this, index] { dissolve(index); }), delay(kFade), call([this, index] { land(index); }),
                  delay(isSingle() ? kTitle : kFlight), call([this, index, &stage] {
                      stage.remove();
                      index + 1 < results_.size() ? reveal(index + 1) : finish();
                  })}));
}

// Returns how long the light gathers, which is the first wait of the chain. Its 16 pictures run at
// 22 a second for a single result, and twice as fast for several.
Seconds ResultLayer::foretell(const DrawResult& result) {
    const Glory& glory = Glory::of(result);
    const Frames burst{"choujiangzise", 16, Seconds(1.0 / (isSingle() ? 22 : 44))};
    playOnce(scene_, burst, center()).tinted(glory.light).glowing().scaled(1.8f);
    // The burst comes a little past the middle of the gathering, before the face is shown.
    stage_->after(burst.duration() * 0.55, [this, &glory] { herald(glory); });
    return burst.duration();
}

void ResultLayer::herald(const Glory& glory) {
    auto& flash = stage_->add<Sprite>("glow.png").glowing().scaled(4);
    flash.run(sequence({fadeOut(0.7s), ink::removeSelf()}));
    if (*glory.fanfare) game.engine.sound.play(game.sounds.sfx(glory.fanfare));
    // Only the highest rarity has a guardian; the one below it has just the fanfare.
    if (!*glory.guardian) return;
    auto& guardian = stage_->add<Sprite>(glory.guardian).scaled(0.3f).faded(0);
    guardian.run(fadeIn(0.2s));
    guardian.run(scaleTo(0.5s, 1.42f).ease(sineOut));
    guardian.run(forever(rotateBy(2.4s, 360)));
}

void ResultLayer::showFace(const DrawResult& result) {
    auto& face = stage_->add<BigFace>(game, result).hidden();
    // With several results the title waits for finish().
    if (!isSingle()) return face.appear();
    plate_.showTitle(kTitle);
    stage_->after(kTitle, [&face] { face.appear(); });
}

void ResultLayer::dissolve(std::size_t index) {
    const DrawResult& result = results_[index];
    if (result.isUniversal()) {
        const Frames splinters{"card_block_suipian", 9, Seconds(1.0 / 14)};
        playOnce(show_, splinters, stage_->position()).scaled(result.isCard ? CARD_SCALE_CARDSCENE : 0.5f);
    }
    // The sound belongs to the next result, so the last one has none. The constructor plays the
    // first.
    if (index + 1 < results_.size()) game.engine.sound.play(game.sounds.sfx("Gain1Card"));
    stage_->run(fadeOut(kFade));
    if (isSingle()) plate_.appear(kFade);
    // The icon fades in where the face fades out, enlarged to take over from it. land() then
    // brings it down to 1.
    icons_[index]->hidden(false).at(stage_->position()).scaled(isSingle() || result.isCard ? 2 : 1.75f).faded(0);
    icons_[index]->run(fadeIn(kFade));
}

void ResultLayer::land(std::size_t index) {
    DrawnIcon& icon = *icons_[index];
    icon.run(scaleTo(0.2s, 1).ease(backOut));
    icon.run(moveTo(kFlight, placeOf(index)).ease(sineOut));
}

// Reached after the last result, from the skip button, or with no results at all. Icons may
// therefore be hidden, half faded or in flight, and each property is set anew here.
void ResultLayer::finish() {
    // The pause keeps the tap that skipped the animation from closing the layer as well.
    after(0.3s, [this] {
        TouchListener touch;
        touch.ended = [this](const Touch&) { close(); };
        setTouch(std::move(touch));
    });
    show_.remove();
    plate_.appear(0.2s);
    plate_.showTitle(0s);
    for (std::size_t i = 0; i < icons_.size(); ++i) {
        // First of all, or a fade or flight under way would go on to change what the next line
        // sets.
        icons_[i]->stopActions();
        icons_[i]->hidden(false).faded(1).scaled(1).at(placeOf(i)).settle();
    }
    if (again_.draw) addAgain();
    if (back_) {
        back_->faded(1);
    } else {
        add<Label>(text("shengji_jixu"), 20).tinted(kFontColor).at(center() + kFoot);
    }
}

void ResultLayer::addAgain() {
    // Apart from the way past the animation, and from the middle where most tap to close.
    auto& again = add<Button>(game, plateLook(Plate::main, {262, 56}));
    again.titled(text("zailaiyibao"), 22).at(size().width * 5 / 6, center().y - 280).named("again").onTap([this] {
        // When the draw can't be made, the results stay. Otherwise the layer goes without calling
        // closed_, so the store's panel remains hidden until the next reveal.
        if (again_.draw()) remove();
    });
    addPrice(again, again_.price);
    holdBack(again);
}

// Covers the button with a guard that takes its touches. Each touch starts the wait again:
// untouched, the button is free after 0.6 + 0.2 s, but a tap at 0.5 s puts that off to 1.3 s.
void ResultLayer::holdBack(Button& button) {
    auto& guard = button.add<Group>().sized(button.size()).anchored(0, 0);
    const auto wait = [&button, &guard] {
        // Drops the countdown under way, which would otherwise remove the guard at the earlier
        // time.
        button.stopActions();
        button.faded(0.4f).run(sequence({delay(kRest), fadeIn(0.2s), call([&guard] { guard.remove(); })}));
    };
    TouchListener touch;
    touch.began = [wait](const Touch&) { return wait(), true; };
    guard.setTouch(std::move(touch));
    wait();
}

void ResultLayer::close() {
    remove();
    closed_();
}

Layer& showResultLayer(StoreScene& store, const Value& results, const std::string& draw, std::function<void()> closed) {
    // `draw` is copied, as the button may be tapped long after this call has returned.
    ResultLayer::Again again{.draw = [&store, draw] { return store.draw(draw); },
                             .price = DrawPrice::of(draw, store.game.rules.constant)};
    // A rewarded video brings one draw.
    if (draw.ends_with("ad")) again.draw = nullptr;
    return store.add<ResultLayer>(store, DrawResult::from(results, store.game.rules), again, std::move(closed));
}

}  // namespace shanhe

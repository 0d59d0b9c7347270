/*
 * Runs one lesson at a time: createNewTeachLayer clears the layer and stores the parameters, build
 * brings in the board after the delay, and its arrival writes the text and adds the hand. Taps on
 * the target under the hand run the callback, while touches elsewhere get a toast and a ring that
 * shows the place again. Lessons without a hand take any touch on the layer instead. The remaining
 * methods place single pieces, such as hints or a drag, and share the same board.
 */
#include "tutorial/earlier/ModalTeachLayer.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "tutorial/TutTouchHand.h"
#include "tutorial/TutXSShou.h"
#include "ui/TextLines.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kAdviser = 38;
constexpr float kBoard = 460, kHeight = 130, kOutside = 100;

/// Points to the right, or up; sways.
void addArrow(Node& parent, Vec2 place, float rotation) {
    parent.add<Sprite>("shangjiantou.png")
        .rotated(rotation)
        .at(place)
        .run(forever(sequence({moveBy(0.6s, {10, 0}), moveBy(0.6s, {-10, 0})})));
}

}  // namespace

AdviserBoard& ModalTeachLayer::board(bool right) {
    // `right` counts only when the board is made; while one exists, it is returned as it is.
    if (!board_) {
        auto& board =
            add<AdviserBoard>(game, kAdviser, right ? AdviserBoard::Side::right : AdviserBoard::Side::left, kBoard);
        board_ = Ref<AdviserBoard>(board.at(center()));
    }
    return *board_;
}

void ModalTeachLayer::createNewTeachLayer(Params params) {
    // Takes away the last lesson's hand and target too, which would otherwise run the new
    // callback.
    removeChildren();
    params_ = std::move(params);
    isReady_ = false;
    TouchListener listener;
    listener.began = [this](const Touch&) { return touch(), true; };
    setTouch(std::move(listener));
    // This concerns the layer's own listener; the target under the hand has its own.
    setTouchEnabled(!params_.touchfalse);
    after(params_.uidelay, [this] { build(); });
}

void ModalTeachLayer::build() {
    const bool left = params_.direc == "l", right = params_.direc == "r";
    const float width = screen().width;
    const float start = left ? -kOutside : width + kOutside;
    // On a screen 960 wide, "l" slides from -100 to 240 and "r" from 1060 to 750. Any other side
    // goes from 1060 to 1960, which stays out of sight.
    const float end = left ? 240 : right ? width - 210 : width + 10 * kOutside;
    auto& board = this->board(right).at(start, kHeight);
    const auto point = [this] {
        if (!params_.nohand) createTouchHand(params_.handPos, params_.handR);
    };
    // Nobody waits for a board that doesn't come.
    const bool isOut = params_.direc == "out";
    // With "out" the hand is there at once; otherwise it follows when the board has arrived.
    if (isOut) point();
    const auto arrive = [this, point, isOut] {
        heroArriveFinished(params_.chat, params_.sound);
        if (!isOut) point();
    };
    isReady_ = true;
    if (params_.notRun) {
        board.at(end, kHeight);
        // Without a slide nothing would call this later, so it happens here.
        return arrive();
    }
    board.run(sequence({moveTo(0.5s, {end, kHeight}).ease(backOut), call(arrive)}));
}

void ModalTeachLayer::touch() {
    // This needs no board, so a touch during the delay or the slide already runs the callback.
    if (params_.nohand) {
        engine().sound.stopEffects();
        if (params_.callback) params_.callback();
        return;
    }
    toast(text("xinshouyindaojieduan"));
    // Until the hand is there, there is no place to show, and the touch brings just the toast.
    if (!isReady_ || !child("hand")) return;
    std::vector<Frame> frames;
    for (int i = 1; i <= 9; ++i) frames.push_back(findFrame(engine(), join("nima_guanghuan", i, ".png")));
    // Nine frames of a ninth of a second: the ring turns once in a second and removes itself.
    add<Sprite>(frames.front())
        .at(params_.handPos)
        .run(sequence({animate(frames, Seconds(1.0 / 9)), ink::removeSelf()}));
}

void ModalTeachLayer::heroArriveFinished(const std::string& chat, const std::string& sound, Seconds sounddelay) {
    constexpr float kCharactersASecond = 20;
    board().say(chat).reveal(kCharactersASecond);
    if (sound.empty()) return;
    after(sounddelay, [this, sound] {
        // Stopped only when the new voice is due, so an earlier one may go on through the delay.
        engine().sound.stopEffects();
        engine().sound.play(sound);
    });
}

void ModalTeachLayer::createTouchHand(Vec2 handPos, const std::string& handR, bool mainAst) {
    auto& hand = add<Group>().at(handPos).named("hand");
    // A negative scale mirrors the whole group, so hand and ring turn together.
    hand.scaled(handR == "x" ? -1.0f : 1.0f, handR == "y" ? -1.0f : 1.0f);
    if (mainAst) {
        addPointingHand(hand, 0).run(forever(sequence({moveTo(0.6s, {0, -5}), moveTo(0.6s, {0, 5})})));
        // Returns before the target is made, so this hand can't run the callback.
        return;
    }
    hand.add<TutTouchHand>(0.0f);
    constexpr Size kTarget{80, 80};
    // A child of the layer and not of the hand, so the mirroring doesn't reach it.
    auto& target = add<Group>().sized(kTarget).at(handPos).named("target");
    TouchListener tap;
    // Claims the touch, without which its end wouldn't be reported here.
    tap.began = [](const Touch&) { return true; };
    tap.ended = [this, &target](const Touch&) {
        // Switched off first, so that a second tap can't run the callback again.
        target.setTouchEnabled(false);
        engine().sound.stopEffects();
        if (params_.callback) params_.callback();
    };
    // With `touchfalse` the tap also goes on to the control that lies beneath.
    tap.swallow = !params_.touchfalse;
    target.setTouch(std::move(tap));
}

void ModalTeachLayer::createEditDragArrow(bool bfumo) {
    // The drag covers 220 upwards. With the centre at 320 it runs from 230 to 450 for a skill and
    // from 270 to 490 for a card.
    const float low = center().y - (bfumo ? 90.0f : 50.0f);
    const Vec2 from{100, low}, to{100, low + 220};
    add<TutXSShou>(from, to);
    // The same resting place that build gives a board from the right, but without the slide.
    board(true).at(screen().width - 210, kHeight);
    heroArriveFinished(text(bfumo ? "tuodongkapaifu" : "qingjiankapai"),
                       game.sounds.teach(bfumo ? "XS_TuoDong" : "XS_QingJiang2"), 0s);
}

Node& ModalTeachLayer::createAstBord(Vec2 pos, bool bflip, const std::string& text) {
    auto& hint = add<Sprite>("assert.png").anchored(bflip ? 0 : 1, 0).at(pos);
    newlineTTF(hint, {.text = text, .size = 24, .length = 9, .color = kFontColor})
        .setPosition({20, hint.size().height - 10});
    return hint;
}

Node& ModalTeachLayer::createAstBordUp(Vec2 pos, const std::string& text) {
    constexpr Size kHint{270, 100};
    auto& hint = add<NineSlice>("assert.png", kHint).anchored(0, 0).at(pos);
    // Centred above the hint: at 135, 124 for its 270 by 100.
    addArrow(hint, {kHint.width / 2, kHint.height + 24}, 0);
    hint.add<RichLabel>(text, RichLabel::Look{.fontSize = 27, .color = kFontColor})
        .wrapped(212)
        .at(28, kHint.height - 14)
        .reveal(6);
    return hint;
}

void ModalTeachLayer::removeSelfFromParent() {
    // Lets go of the board first, so that the layer doesn't hold on to it while it is being
    // removed.
    board_ = {};
    remove();
}

void ModalTeachLayer::createShuohua() {
    board().setVisible(true);
    TouchListener listener;
    // Replaces the lesson's listener, so touches on the layer no longer reach touch(). The board
    // is merely hidden and can be shown again.
    listener.began = [this](const Touch&) { return board().setVisible(false), true; };
    setTouch(std::move(listener));
}

}  // namespace shanhe

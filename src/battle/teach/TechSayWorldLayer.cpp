/*
 * Builds the adviser's board, slides it in from the nearer edge of the screen and, if there is a
 * callback, waits for a touch to close it.
 */
#include "battle/teach/TechSayWorldLayer.h"

#include "tutorial/AdviserBoard.h"
#include "ui/Ui.h"

namespace shanhe {

TechSayWorldLayer::TechSayWorldLayer(Game& game, const std::string& word, std::function<void()> onClose, bool isBelow)
    : Layer(game) {
    constexpr int kAdviser = 38;
    // Mostly over the opponent's hand: the lanes, both lords and the own hand are what it talks about.
    constexpr float kWidth = 680, kScale = 0.85f, kOutside = 100, kTop = 4, kPrompt = 52;
    named("lesson");
    auto& board = add<AdviserBoard>(game, kAdviser, AdviserBoard::Side::left, kWidth);
    // A board that waits for a touch gets more room at its foot, where the prompt stands.
    board.fit(board.say(word), onClose ? kPrompt : 32);
    // The middle of the scaled board: at a height of 200 it is 4 + 85 = 89 from the edge.
    const float inside = kTop + board.size().height * kScale / 2;
    const Vec2 place{size().width / 2, isBelow ? inside : size().height - inside};
    board.scaled(kScale)
        .at(place + Vec2{0, isBelow ? -kOutside : kOutside})
        .run(moveTo(0.3s, place).ease(exponentialOut));
    if (!onClose) return;

    board.add<Label>(text("dianjipingmujixu"), 18)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(board.size().width / 2, 30)
        .run(forever(sequence({fadeTo(1.4s, 0.4f), fadeTo(1.4s, 1)})));
    TouchListener touch;
    touch.began = [this, onClose = std::move(onClose)](const Touch&) {
        // Closed first, since the callback may at once open the next layer.
        remove();
        onClose();
        return true;
    };
    setTouch(std::move(touch));
}

}  // namespace shanhe

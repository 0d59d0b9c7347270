#include "battle/teach/TechSayWorldLayer.h"

#include "tutorial/AdviserBoard.h"
#include "ui/Ui.h"

namespace shanhe {

TechSayWorldLayer::TechSayWorldLayer(Game& game, const std::string& word, std::function<void()> onClose) : Layer(game) {
    constexpr int kAdviser = 38;
    // Over the player's lord, beside his lanes and his hand.
    constexpr float kWidth = 460, kScale = 0.85f, kOutside = -100;
    constexpr Vec2 kPlace{200, 90};
    named("lesson");
    auto& board = add<AdviserBoard>(game, kAdviser, AdviserBoard::Side::left, kWidth);
    board.scaled(kScale).at(kOutside, kPlace.y).run(moveTo(0.3s, kPlace).ease(exponentialOut));
    board.say(word);
    if (!onClose) return;

    board.add<Label>(text("dianjipingmujixu"), 18)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(board.size().width / 2, 34)
        .run(forever(sequence({fadeTo(1.4s, 0.4f), fadeTo(1.4s, 1)})));
    TouchListener touch;
    touch.began = [this, onClose = std::move(onClose)](const Touch&) {
        remove();
        onClose();
        return true;
    };
    setTouch(std::move(touch));
}

}  // namespace shanhe

/*
 * Keeps one token level and the picture that goes with it. The level is what workshops read and
 * count; the picture follows it in show.
 */
#include "tokens/TokenSocket.h"

#include <utility>

#include "core/Game.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {

TokenSocket::TokenSocket(Game& game, std::function<void()> touched) : Fluent(game.engine), game_(game) {
    sized(100, 104);
    TouchListener touch;
    touch.began = [this, touched = std::move(touched)](const Touch&) {
        // An empty socket doesn't take the touch.
        if (lvl_ == 0) return false;
        touched();
        return true;
    };
    setTouch(std::move(touch));
}

void TokenSocket::show(int lvl) {
    constexpr float kScale = 0.82f;
    // Stores the new level and compares the old one in one go. Showing the same level again does
    // nothing, so the picture doesn't jump a second time.
    if (std::exchange(lvl_, lvl) == lvl) return;
    if (token_) token_->remove();
    if (lvl == 0) return;
    // Starts at 0.82 * 1.3, about 1.07, and shrinks to 0.82 as if it were set down.
    auto& token = add<Sprite>(tokenPicture(game_, lvl)).at(box().center()).scaled(kScale * 1.3f);
    token.named(join("token", lvl)).run(scaleTo(0.12s, kScale).ease(sineOut));
    token_ = Ref(token);
}

}  // namespace shanhe

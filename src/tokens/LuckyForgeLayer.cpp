/*
 * Asks for consent before two equal tokens are risked, then sends them off as a "luck" join. The
 * reply first updates the dial; a granted one also opens a result box over the scene.
 */
#include "tokens/LuckyForgeLayer.h"

#include "core/Game.h"
#include "tokens/LuckyForgeModal.h"
#include "ui/Dialog.h"
#include "widgets/AboutGameLayer.h"

namespace shanhe {

LuckyForgeLayer::LuckyForgeLayer(Game& game) : TokenJoiner(game) {
    named("lucky");
    addHelpButton(game, *this, "gl_xingyunhecheng");
}

void LuckyForgeLayer::work() {
    const int lvl = joinable();
    if (!lvl) return;
    // Keeps the level that was checked, whatever the sockets hold when the answer comes.
    const auto answered = [this, lvl](Answer answer) {
        if (answer == Answer::ok) join("luck", lvl);
    };
    showConfirmLayer(*this, text("forge_tip_new", {{"lvl", lvl}}), answered, dialMiddle());
}

void LuckyForgeLayer::receive(const Value& data, bool granted) {
    // Runs for refusals too, so that the list is counted anew.
    showResult(data);
    // Why it was refused has been told.
    if (granted) ownScene().add<LuckyForgeModal>(game, data, dialMiddle()).above(zorder::kPopup);
}

}  // namespace shanhe

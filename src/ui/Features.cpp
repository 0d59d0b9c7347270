/*
 * Asks for a feature's lock anew at each call, and either tells the player why it is closed or
 * shows a padlock that keeps asking.
 */
#include "ui/Features.h"

#include "core/Game.h"
#include "core/ZOrders.h"
#include "nodes/Sprite.h"
#include "player/FeatureLock.h"
#include "ui/Screen.h"
#include "ui/Toast.h"

namespace shanhe {

bool checkOpenFunc(Screen& asker, std::string_view feature, bool quiet) {
    const Game& game = asker.game;
    const FeatureLock lock = lockOf(feature, game.user, game.rules, game.switches);
    if (!lock.open && !quiet) {
        // A lock without a level gets the general words, as there is no number to name.
        const std::string words =
            lock.level ? asker.text("xjijiesuoggn", {{"lvl", *lock.level}}) : asker.text("zanweikaiqi");
        showErrorWindow(asker, words, {}, {.order = zorder::kPopup});
    }
    return lock.open;
}

void addLock(Screen& asker, ink::Node& door, ink::Vec2 place, std::string_view feature, float scale) {
    if (checkOpenFunc(asker, feature, true)) return;
    auto& lock = door.add<ink::Sprite>("suo_tou.png").at(place).scaled(scale).above(1).named("lock");
    // The name is copied, since the view may not outlive this call while the timer does.
    lock.every(ink::Seconds(1), [&asker, &lock, feature = std::string(feature)] {
        if (checkOpenFunc(asker, feature, true)) lock.remove();
    });
}

}  // namespace shanhe

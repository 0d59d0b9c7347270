#include "ui/Features.h"

#include "core/Game.h"
#include "core/ZOrders.h"
#include "player/FeatureLock.h"
#include "ui/Screen.h"
#include "ui/Toast.h"

namespace shanhe {

bool checkOpenFunc(Screen& asker, std::string_view feature, bool quiet) {
    const Game& game = asker.game;
    const FeatureLock lock = lockOf(feature, game.user, game.rules, game.switches);
    if (!lock.open && !quiet) {
        const std::string words =
            lock.level ? asker.text("xjijiesuoggn", {{"lvl", *lock.level}}) : asker.text("zanweikaiqi");
        showErrorWindow(asker, words, {}, {.order = zorder::kPopup});
    }
    return lock.open;
}

}  // namespace shanhe

#include "ui/Features.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "core/ZOrders.h"
#include "player/FeatureLock.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Toast.h"

namespace shanhe {

bool checkOpenFunc(Game& game, std::string_view feature, bool quiet) {
    const FeatureLock lock = lockOf(feature, game.user, game.rules, game.switches);
    if (!lock.open && !quiet && game.engine.scene()) {
        showErrorWindow(game, *game.engine.scene(),
                        lock.level ? game.texts.getLanguage("xjijiesuoggn", {{"lvl", *lock.level}})
                                   : game.texts.getLanguage("zanweikaiqi"),
                        {}, {.order = zorder::kPopup, .at = {}, .blocks = false});
    }
    return lock.open;
}

}  // namespace shanhe

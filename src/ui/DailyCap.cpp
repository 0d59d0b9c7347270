/*
 * Keeps one counter per day, user and action in the settings, so a new day starts from zero under
 * a new key.
 */
#include "ui/DailyCap.h"

#include <ctime>

#include "base/Log.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "files/UserSettings.h"
#include "player/User.h"
#include "scene/Engine.h"
#include "ui/Screen.h"
#include "ui/Toast.h"

namespace shanhe {

bool countToday(Screen& asker, const std::string& action, int cap, const char* toast) {
    const Game& game = asker.game;
    const std::tm date = localDate(game.engine.clock.unixSeconds());
    char day[8];
    std::strftime(day, sizeof day, "%y%m%d", &date);
    const std::string key = ink::join(day, '_', game.user.userid, '_', action);
    const int before = game.settings.integer(key);
    // The count rises even when refused. With a cap of 20, the 20th press finds 19 and passes; the
    // 21st finds 20.
    game.settings.set(key, before + 1);
    if (before < cap) return true;
    showErrorWindow(asker, asker.text(toast), {}, {.order = zorder::kPopup + 1});
    return false;
}

}  // namespace shanhe

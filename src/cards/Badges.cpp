/*
 * Reads the player's tip flags to tell whether an object is new, asks the server to drop them and
 * draws the matching badge. The lookup and the request both write the id through twoDigits(), so
 * that they name the same entry.
 */
#include "cards/Badges.h"

#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "ui/Ui.h"

namespace shanhe {

std::string twoDigits(int id) {
    // 7 becomes "07" and 12 stays "12"; a longer number isn't cut.
    return (id < 10 ? "0" : "") + std::to_string(id);
}

bool isNew(const Game& game, const char* area, int id) {
    return game.tips.hasflag("X", area, twoDigits(id));
}

void tellSeen(const Game& game, const char* area, int id, const char* lock) {
    if (isNew(game, area, id))
        game.server.send("user#killx", Value::map({{"k", join("X:", area, ":", twoDigits(id))}}));
    // The lock is itself the name of a request. Null sends none; otherwise it goes out even if the
    // object wasn't new.
    if (lock) game.server.send(lock, Value::map({{"id", id}}));
}

void addBadge(Node& parent, Vec2 place, bool hot, bool fresh, float scale) {
    if (hot) {
        parent.add<Sprite>("tishihongdian.png").scaled(0.36f * scale).at(place).above(6).named("hot");
    } else if (fresh) {
        parent.add<Sprite>("xin_1.png").scaled(0.5f * scale).at(place).above(6).named("new");
    }
}

}  // namespace shanhe

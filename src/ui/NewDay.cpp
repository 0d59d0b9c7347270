/*
 * A timer on the node compares the server's day of the year with the last one it began, once a
 * second.
 */
#include "ui/NewDay.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "scene/Node.h"

namespace shanhe {

void onNewDay(Game& game, ink::Node& node, std::function<void()> begins, std::function<bool()> mayBegin) {
    const auto today = [&user = game.user] { return localDate(user.ostime()).tm_yday; };
    node.every(ink::Seconds(1), [&game, &node, today, begins = std::move(begins), mayBegin = std::move(mayBegin),
                                 day = today()]() mutable {
        // A day that has to wait isn't noted, so the check comes again each second until it may
        // begin.
        if (today() == day || game.server.isAsking(node) || (mayBegin && !mayBegin())) return;
        day = today();
        begins();
    });
}

}  // namespace shanhe

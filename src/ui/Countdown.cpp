/*
 * Rewrites a label each second from the game's clock instead of counting down itself, so a late
 * tick doesn't add up to an error.
 */
#include "ui/Countdown.h"

#include <algorithm>
#include <utility>

#include "core/Game.h"
#include "core/Numbers.h"
#include "player/User.h"

namespace shanhe {

Countdown::Countdown(Game& game, float fontSize, Words words)
    : Fluent(game.engine, "", fontSize), game_(game), words_(words ? std::move(words) : clockTime) {
    every(ink::Seconds(1), [this] { show(); });
}

Countdown& Countdown::until(std::int64_t moment, std::function<void()> over) {
    moment_ = moment;
    over_ = std::move(over);
    setText(words_(left()));
    return *this;
}

std::int64_t Countdown::left() const {
    return std::max<std::int64_t>(moment_ - game_.user.ostime(), 0);
}

void Countdown::show() {
    setText(words_(left()));
    if (left() > 0) return;
    // The callback is emptied before it runs, so later ticks find none and it may call until()
    // again.
    if (const auto over = std::exchange(over_, nullptr)) over();
}

}  // namespace shanhe

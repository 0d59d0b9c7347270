#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "nodes/Label.h"

namespace shanhe {

struct Game;

/// Tells how long it takes until a moment of the server's clock, anew every second:
///
///     add<Countdown>(game, 20.0f, [this](std::int64_t left) { return text("shengyu") + clockTime(left); })
///         .until(data["endtime"].integer(), [this] { reload(); });
class Countdown : public ink::Fluent<Countdown, ink::Label> {
 public:
    /// The words for the seconds that are left, never fewer than none; hours, minutes and seconds unless given.
    using Words = std::function<std::string(std::int64_t left)>;

    Countdown(Game& game, float fontSize, Words words = {});

    /// `over` runs once, when the moment has come.
    Countdown& until(std::int64_t moment, std::function<void()> over = {});
    std::int64_t left() const;

 private:
    void show();

    Game& game_;
    const Words words_;
    std::int64_t moment_ = 0;
    std::function<void()> over_;
};

}  // namespace shanhe

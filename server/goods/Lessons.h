#pragma once

#include <string_view>

namespace shanhe {
class Rules;
}

namespace shanhe::server {

struct Player;

/// Opens the tutorial's steps that the player has come to, and passes those whose deed is done. The screens tell the
/// rest. Where nobody teaches they are passed at once: features ask whether a step was taken.
void refreshLessons(const Player& before, Player& player, bool teaches, const Rules& rules);

/// A step that pays is passed only when its deed is done: whoever left in the middle is taught again.
bool mayPass(const Player& player, std::string_view step, const Rules& rules);
/// A step that the client asks to open waits while it would teach what the player can't do yet.
bool mayOpen(const Player& player, std::string_view step, const Rules& rules);

}  // namespace shanhe::server

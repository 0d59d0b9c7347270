#pragma once

#include <string_view>

namespace shanhe::server {

struct Player;

/// Opens the tutorial's steps that the player has come to, and passes those whose deed is done. The screens tell the
/// rest. Where nobody teaches they are passed at once: features ask whether a step was taken.
void refreshLessons(Player& player, bool teaches);

/// A step that the client asks to open waits while it would teach what the player can't do yet.
bool mayOpen(const Player& player, std::string_view step);

}  // namespace shanhe::server

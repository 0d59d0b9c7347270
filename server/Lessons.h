#pragma once

namespace shanhe::server {

struct Player;

/// Opens the tutorial's steps that the player has come to, and passes those whose deed is done. The screens tell the rest.
void refreshLessons(Player& player);

}  // namespace shanhe::server

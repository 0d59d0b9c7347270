#pragma once

#include <string>

#include "widgets/CardData.h"

namespace shanhe {

struct Game;
class Rules;

/// The card that stands for a player. He may have chosen one that this client doesn't know.
SharedCard avatarCard(const Rules& rules, int id);
/// What the player is called, also before he has named himself.
std::string lordName(const Game& game);

}  // namespace shanhe

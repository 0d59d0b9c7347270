#pragma once

#include <functional>
#include <string>

#include "nodes/Clip.h"
#include "widgets/CardData.h"

namespace shanhe {

struct Game;
class Rules;

/// The card that stands for a player. He may have chosen one that this client doesn't know.
SharedCard avatarCard(const Rules& rules, int id);
/// A player's lord, as large as on his card. His picture's edges melt into what lies behind.
ink::Clip& addLordPicture(const Game& game, ink::Node& parent, int avatar);
/// The same for any card.
ink::Clip& addCardPicture(ink::Node& parent, int card);
/// A hero in his kingdom's landscape, in a gilded frame around a window of this size.
void addFramedCard(const Game& game, ink::Node& parent, int card, ink::Size window, ink::Vec2 place);
/// What the player is called, also before he has named himself.
std::string lordName(const Game& game);
/// Runs whenever the player has taken another name or avatar, for as long as the node stands.
void onNewLord(const Game& game, ink::Node& node, std::function<void()> taken);

}  // namespace shanhe

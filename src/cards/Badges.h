#pragma once

#include <string>

#include "scene/Node.h"

namespace shanhe {

struct Game;

/// An object of a collection ("CARD", "SKILL", "HEROSKILL", "EQUP") that the player hasn't looked at yet.
bool isNew(const Game& game, const char* area, int id);
/// The player looks at it now: the server drops its badge, and the red dot until something else can be done.
void tellSeen(const Game& game, const char* area, int id, const char* lock);

/// A red dot when something can be done, else the badge of something new.
void addBadge(ink::Node& parent, ink::Vec2 place, bool hot, bool fresh, float scale = 1);

/// Numbers of collections have two digits in the names of badges.
std::string twoDigits(int id);

}  // namespace shanhe

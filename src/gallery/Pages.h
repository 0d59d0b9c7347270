/*
 * Declares the functions that fill the gallery's pages, and the size they all lay out for. They
 * share one signature so that the gallery can keep them in a table; a new page needs a declaration
 * here and an entry there.
 */
#pragma once

#include "base/Geometry.h"

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

// The fill functions place things by fixed numbers within this size, so changing it means going
// through them.
inline constexpr ink::Size kPageSize{880, 440};

// Each fills one page of the gallery, whose lower left corner is (0, 0).

void fillButtons(Game& game, ink::Node& page);
void fillTexts(Game& game, ink::Node& page);
void fillPictures(Game& game, ink::Node& page);
void fillLists(Game& game, ink::Node& page);
void fillMotion(Game& game, ink::Node& page);
void fillDialogs(Game& game, ink::Node& page);
void fillPopups(Game& game, ink::Node& page);
void fillCards(Game& game, ink::Node& page);
void fillSkills(Game& game, ink::Node& page);
void fillRewards(Game& game, ink::Node& page);
void fillTokens(Game& game, ink::Node& page);
void fillMedals(Game& game, ink::Node& page);
void fillTeam(Game& game, ink::Node& page);
void fillBar(Game& game, ink::Node& page);
void fillGuide(Game& game, ink::Node& page);

}  // namespace shanhe

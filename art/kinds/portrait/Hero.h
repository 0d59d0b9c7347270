#pragma once

#include <string>

#include "../../Kind.h"
#include "../Ink.h"

namespace art::inked {

/// A hero as one line of the list describes him. `mirrored` turns the finished drawing.
struct Hero {
    std::string name, faction;
    bool mirrored = false;
    bool showpiece = false;  ///< of high rarity: gold and light around it
    Color skin, cloth, trim, metal, plume;
    unsigned seed = 0;
};

/// Blades, the darkest hair, bare wood and unbleached cloth.
inline const Color kSteel = rgb(0xd4dce4), kBlack = rgb(0x2a2024), kWood = rgb(0x8a5a34), kLinen = rgb(0xe8dcc0);

Hero readHero(const Picture& picture);
/// The light behind everyone of his faction.
Color factionLight(const Hero& hero);

/// The space in which all heroes and their surroundings are drawn.
inline constexpr double kWide = 300, kHigh = 420;

void drawScenery(cairo_t* cr, const Hero& hero);
void drawForeground(cairo_t* cr, const Hero& hero);
/// What a hero becomes under a spell.
void drawSheep(cairo_t* cr, const Hero& hero);

}  // namespace art::inked

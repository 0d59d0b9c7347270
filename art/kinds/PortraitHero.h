#pragma once

#include <string>

#include "../Kind.h"
#include "Ink.h"

namespace art::inked {

/// A hero as one line of the list describes him. `mirrored` turns the finished drawing.
struct Hero {
    std::string name, faction;
    bool mirrored = false;
    bool showpiece = false;  ///< of high rarity: gold and light around it
    Colour skin, hairColour = rgb(0x211c26), cloth, trim, metal, plume;
    unsigned seed = 0;
};

Hero readHero(const Picture& picture);
/// The light behind everyone of his faction.
Colour factionLight(const Hero& hero);

// In the picture's space, 300 × 420.
void drawScenery(cairo_t* cr, const Hero& hero);
void drawForeground(cairo_t* cr, const Hero& hero);
/// What a hero becomes under a spell.
void drawSheep(cairo_t* cr, const Hero& hero);

}  // namespace art::inked

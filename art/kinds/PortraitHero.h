#pragma once

#include <string>

#include "../Kind.h"
#include "Ink.h"

namespace art::inked {

enum class Age { young, grown, old };

/// A hero as one line of the list describes him. Parts are drawn facing left; `mirrored` turns the finished drawing.
struct Hero {
    std::string name, faction;
    std::string face, mood, beard, hair, head, dress, pattern, weapon, pose, extra;
    Age age = Age::grown;
    bool woman = false;
    bool mirrored = false;
    bool showpiece = false;  ///< of high rarity: gold and light around it
    double bulk = 1;         ///< breadth of the shoulders
    double brows = 1;        ///< weight of the brows
    double tilt = 0;         ///< of the head, in radians
    double headSize = 1;     ///< warriors carry a smaller head on their shoulders
    Colour skin, hairColour, cloth, lining, trim, metal, plume;
    unsigned seed = 0;
};

Hero readHero(const Picture& picture);
/// The light behind everyone of his faction.
Colour factionLight(const Hero& hero);

/// Eyes lie on the line y = 0 of the head's own space, the chin near 66 and the crown near -70.
inline constexpr double kHeadX = 136, kHeadY = 186, kHeadScale = 1.34;

struct Build {
    double width, length, jaw, chin;
};
Build buildOf(const Hero& hero);

// Each part draws in the picture's space (300 × 420) or, where the name says so, in the head's.
void drawScenery(cairo_t* cr, const Hero& hero);
/// What a hero becomes under a spell; his face is "sheep".
void drawSheep(cairo_t* cr, const Hero& hero);
void drawForeground(cairo_t* cr, const Hero& hero);
void drawClothesBehind(cairo_t* cr, const Hero& hero);
void drawClothes(cairo_t* cr, const Hero& hero);
void drawWeaponBehind(cairo_t* cr, const Hero& hero);
void drawWeaponInFront(cairo_t* cr, const Hero& hero);

void drawFaceOnHead(cairo_t* cr, const Hero& hero);
void drawBeardOnHead(cairo_t* cr, const Hero& hero);
void drawHairBehindHead(cairo_t* cr, const Hero& hero);
void drawHairOnHead(cairo_t* cr, const Hero& hero);
void drawHeadgearBehindHead(cairo_t* cr, const Hero& hero);
void drawHeadgearOnHead(cairo_t* cr, const Hero& hero);

}  // namespace art::inked

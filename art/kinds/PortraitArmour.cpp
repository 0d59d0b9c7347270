/*
 * Paints plate armour over a given torso outline. drawArmour fills the outline, prints scales
 * clipped to it, adds the breast decoration and then the shoulders and scarf, each covering what
 * came before. The helpers use fixed places on the portrait, so a torso of another shape does not
 * move them.
 */
#include "PortraitArmour.h"

#include "PortraitPattern.h"

namespace art::inked {
namespace {

/// Layers of plates over a shoulder, edged with cord.
void pauldron(cairo_t* cr, const Hero& hero, bool near) {
    // s mirrors the far shoulder and makes it narrower, since it multiplies only sideways
    // distances; heights stay the same on both sides.
    const double s = near ? 1 : -0.86, x = near ? 250 : 68, y = near ? 318 : 322;
    // The lowest plate comes first, 63 units down, so that each higher one overlaps it like a roof
    // tile, up to i = 0.
    for (int i = 3; i >= 0; --i) {
        const double k = i * 21;
        const Line plate = closedCurve({{x - s * 40, y - 16 + k * 0.5, sharp},
                                        {x - s * 4, y - 30 + k * 0.75},
                                        {x + s * (36 + i * 3), y - 8 + k},
                                        {x + s * (46 + i * 4), y + 26 + k, sharp},
                                        {x + s * 12, y + 22 + k},
                                        {x - s * 32, y + 20 + k * 0.9, sharp}});
        cel(cr, plate, i % 2 ? hero.cloth : mix(hero.cloth, hero.metal, 0.25), {6, hero.plume.alpha(0.9), 3.2});
        const Line hem =
            curve({{x - s * 32, y + 15 + k * 0.9}, {x + s * 12, y + 17 + k}, {x + s * (45 + i * 4), y + 21 + k}});
        wire(cr, hem, 3.6, hero.trim);
        // Studs sit on every fourth point of the finished hem, 7 units above it, so their number
        // follows from how finely curve divides the line.
        for (std::size_t p = 2; p < hem.size(); p += 4) disc(cr, hem[p].x, hem[p].y - 7, 1.9, hero.metal);
    }
    const Line boss = oval(x + s * 2, y - 9, 15, 12, near ? 0.35 : -0.35);
    cel(cr, boss, mix(hero.metal, kGold, 0.5), {5, {1, 0.95, 0.8, 0.9}, 2.8});
    // The glint ignores s, so the light falls from the same side on both shoulders.
    stroke(cr, curve({{x - 7, y - 10}, {x, y - 15}, {x + 8, y - 9}}), 2.4);
    disc(cr, x + s * 1, y - 6, 2.6, kInk);
}

// The wrap comes first, then the hanging end, then the knot, which hides where the two meet.
void scarf(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{118, 268, sharp},
                     {110, 290},
                     {138, 314},
                     {178, 312},
                     {212, 288},
                     {202, 262, sharp},
                     {184, 284},
                     {150, 292},
                     {130, 280}}),
        hero.plume, {6, {}, 3.3});
    stroke(cr, curve({{122, 288}, {150, 302}, {196, 288}}), 2.4, darker(hero.plume, 0.65));
    cel(cr, closedCurve({{140, 304, sharp}, {128, 330}, {122, 352, sharp}, {146, 348, sharp}, {158, 308, sharp}}),
        hero.plume, {5, {}, 3});
    cel(cr, closedCurve({{136, 300}, {148, 294}, {162, 302}, {152, 315}, {140, 314}}), lighter(hero.plume, 0.12),
        {4, {}, 2.8});
}

/// Round mirrors of polished metal guard the breast.
void mirrors(cairo_t* cr, const Hero& hero) {
    for (const double x : {112.0, 202.0}) {
        cel(cr, oval(x, 372, 29, 32), mix(hero.metal, kGold, 0.25), {8, {1, 0.95, 0.8, 0.9}, 3.4});
        cel(cr, oval(x, 372, 18, 20), lighter(hero.metal, 0.25), {6, {}, 2.2});
        // Offsets are the same for both mirrors, to keep one direction of light.
        stroke(cr, curve({{x - 12, 366}, {x - 5, 358}, {x + 4, 357}}), 3, {1, 1, 1, 0.9});
    }
    // The wider wire goes first; the narrower one leaves (13 - 8) / 2 = 2.5 units of it showing on
    // each side as an outline.
    wire(cr, {{158, 306}, {158, 440}}, 13);
    wire(cr, {{158, 306}, {158, 440}}, 8, hero.trim);
}

/// Silk cords that cross the breast and meet in a jade ring.
void cords(cairo_t* cr, const Hero& hero) {
    // Both cords pass through (158, 376), the centre of the ring below; move all three together.
    for (const Line& cord : {curve({{96, 318}, {158, 376}, {232, 440}}), curve({{220, 318}, {158, 376}, {84, 440}})}) {
        wire(cr, cord, 15);
        wire(cr, cord, 9.5, hero.trim);
        // Slanted ticks on every second point suggest the twist. Writing the test as i + 1 keeps
        // the unsigned size from wrapping round and leaves the last point bare.
        for (std::size_t i = 1; i + 1 < cord.size(); i += 2)
            stroke(cr, {{cord[i].x - 4, cord[i].y - 4}, {cord[i].x + 4, cord[i].y + 4}}, 1.6, darker(hero.trim, 0.6));
    }
    // The ring is drawn after the cords, to cover their crossing.
    ring(cr, oval(158, 376, 19, 19), 17);
    ring(cr, oval(158, 376, 19, 19), 11, hero.plume);
    stroke(cr, curve({{142, 370}, {148, 361}, {158, 358}}), 3, {1, 1, 1, 0.85});
}

}  // namespace

void drawArmour(cairo_t* cr, const Hero& hero, const Line& torso) {
    cel(cr, torso, hero.cloth, {15, {}, 3.8});
    // The clip keeps the scales inside the torso; drawn freely they would spill past its outline.
    within(cr, torso, [&] { drawPattern(cr, "scales", mix(hero.cloth, hero.metal, 0.35), hero.metal, 17); });
    // Only "cords" is told apart here; every other pattern gets the mirrors.
    if (hero.pattern == "cords")
        cords(cr, hero);
    else
        mirrors(cr, hero);
    // The far shoulder goes before the near one, and the scarf goes over both.
    pauldron(cr, hero, false);
    pauldron(cr, hero, true);
    scarf(cr, hero);
}

}  // namespace art::inked

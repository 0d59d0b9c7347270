/*
 * Paints the backdrops behind a hero straight onto the cairo context, in the coordinates of a
 * sheet 300 wide. Colours start from the hero's own hills: nearTone and farTone pass through
 * tonesOf, so figures and haze change with the kingdom. Small figures are lists of points around a
 * foot at (0, 0), with up as negative y, and put scales and moves them. Nothing is sorted by depth
 * or kept between calls, so the order of the calls is the order of the layers: far shapes come
 * first, and dust, smoke or mist goes in right after whatever it should veil.
 */
#include "Scenes.h"

#include <cmath>
#include <tuple>

#include "Air.h"
#include "Scenery.h"

namespace art::inked {
namespace {

/// A shape given around its foot, put where it stands; `s` may be negative to turn it round.
Line put(const Line& shape, double x, double y, double s) {
    // Only x takes the sign of `s`; y takes its size alone, so a negative scale mirrors a figure
    // without standing it on its head. With s = -0.5 the point (10, -20) lands at (x - 5, y - 10).
    // The sharp flag travels along, because closedCurve gets the finished points and would
    // otherwise lose the corners.
    Line line;
    for (const Point& p : shape) line.push_back({x + p.x * s, y + p.y * std::abs(s), p.sharp});
    return closedCurve(line);
}

/// One tone for what is near the horizon and a lighter one for what is beyond.
struct Tones {
    // `near` and `far` are for solid shapes, `light` for the dust, mist and glints of water laid
    // over them.
    Color near, far, light;
};

// Both silhouette tones are blends of the same two hill colours, with weights 0.16 and 0.55, so a
// scene stays in its kingdom's palette and its two layers can still be told apart.
Tones tonesOf(const Hero& hero) {
    const Color near = nearTone(hero), far = farTone(hero);
    return {mix(near, far, 0.16), mix(near, far, 0.55), lighter(far, 0.45)};
}

// Fills the whole width with one row of figures. `s` must be above zero, since it is also the step
// of the loop: at 0.72 the figures stand 9.36 apart and 35 of them fit, at 1 they stand 13 apart
// and 25 fit. `seed` feeds remainders instead of a random source, so a portrait comes out the same
// each time it is drawn.
void soldiers(cairo_t* cr, double y, double s, Color tone, int seed) {
    for (int i = 0; i * 13 * s < 320; ++i) {
        // For i = 1, seed = 3, s = 0.72 and y = 226, x is 9.36 - 8 + 3 = 4.36 and top is 226 - 21
        // % 6 = 223. Height varies by at most 5, which keeps the row a row.
        const double x = i * 13 * s - 8 + (i * seed) % 5, top = y - (i * 7 * seed) % 6;
        fill(cr,
             put({{-7, 40, sharp},
                  {-8, 6},
                  {-3, 0},
                  {-4.4, -7},
                  {-1, -12},
                  {0, -17, sharp},
                  {1, -12},
                  {4.4, -7},
                  {3, 0},
                  {8, 6},
                  {7, 40, sharp}},
                 x, top, s),
             tone);
        // The length lies between 34 and 50 and the lean between -1.8 and 1.8, both before
        // scaling. For i = 1 and seed = 3 they are 34 + 33 % 17 = 50 and 0, an upright spear.
        const double spear = 34 + (i * 11 * seed) % 17, lean = ((i * seed) % 7 - 3) * 0.6;
        wire(cr, {{x + 7 * s, top + 12 * s}, {x + (7 + lean) * s, top - spear * s}}, 1.8 * s, tone);
        // The spearhead has its foot exactly where the shaft ends; change one of the two
        // expressions and the other must follow.
        fill(cr, put({{-2.4, 0, sharp}, {0, -10, sharp}, {2.4, 0, sharp}}, x + (7 + lean) * s, top - spear * s, s),
             tone);
    }
}

// Horse, man, helmet and lance share one tone, so their overlaps melt into a single silhouette and
// the joints between the outlines do not show.
void rider(cairo_t* cr, double x, double y, double s, Color tone) {
    fill(cr,
         put({{-42, -33},      {-34, -45},      {-29, -52, sharp}, {-26, -44}, {-14, -38}, {-6, -29},  {10, -28},
              {27, -31},       {38, -38},       {54, -30, sharp},  {40, -25},  {33, -14},  {42, -4},   {54, 6, sharp},
              {47, 8, sharp},  {34, -1},        {22, -9},          {4, -11},   {-12, -11}, {-24, -5},  {-38, -4},
              {-46, 5, sharp}, {-51, 1, sharp}, {-42, -10},        {-28, -14}, {-22, -22}, {-26, -31}, {-36, -27}},
             x, y, s),
         tone);
    fill(cr,
         put({{-4, -24, sharp},
              {-8, -40},
              {-4, -52},
              {4, -52},
              {22, -46},
              {34, -50, sharp},
              {22, -36},
              {8, -34},
              {8, -24, sharp}},
             x, y, s),
         tone);
    fill(cr, put({{-5, -52}, {-6, -59}, {-1, -64}, {0, -71, sharp}, {1, -64}, {5, -58}, {3, -52}}, x, y, s), tone);
    // The lance does not go through put, so it repeats the same rule by hand: x takes the signed
    // scale, y and the width its absolute value. Without that a turned rider would hold his lance
    // the wrong way.
    wire(cr, {{x + 20 * s, y - 26 * std::abs(s)}, {x - 44 * s, y - 68 * std::abs(s)}}, 2.4 * std::abs(s), tone);
}

// The trunk lies at negative x, so a positive `s` faces left and a negative one right.
void elephant(cairo_t* cr, double x, double y, double s, Color tone, Color cloth) {
    fill(cr,
         put({{-30, 0, sharp},  {-32, -30}, {-40, -36}, {-46, -24},       {-52, -4},      {-60, 2},
              {-64, -6, sharp}, {-58, -8},  {-56, -30}, {-54, -56},       {-40, -72},     {-24, -68},
              {0, -78},         {30, -72},  {42, -50},  {46, -20, sharp}, {42, -30},      {38, 0, sharp},
              {22, 0, sharp},   {20, -22},  {-4, -24},  {-14, -20},       {-16, 0, sharp}},
             x, y, s),
         tone);
    // The tusk takes its colour from the cloth, made much lighter, and so stands out from the body
    // in whichever tone the beast is painted.
    fill(cr, put({{-50, -34, sharp}, {-62, -26}, {-74, -32, sharp}, {-62, -20}, {-48, -26, sharp}}, x, y, s),
         lighter(cloth, 0.7));
    // The cloth goes over the back and comes after the body; the tower then starts at -72, just
    // above the cloth's upper edge, and the roof sits on the tower at -98.
    fill(cr, put({{-16, -70, sharp}, {28, -72, sharp}, {32, -40, sharp}, {-14, -40, sharp}}, x, y, s), cloth);
    fill(cr, put({{-12, -72, sharp}, {-14, -98, sharp}, {24, -98, sharp}, {24, -72, sharp}}, x, y, s), tone);
    fill(cr, put({{-20, -98, sharp}, {6, -116, sharp}, {30, -98, sharp}}, x, y, s), tone);
}

// One layout serves both naval scenes, and `burning` changes only colour, smoke and flames, so the
// ships stand in the same places in each.
void fleet(cairo_t* cr, const Hero& hero, bool burning) {
    const Tones tones = tonesOf(hero);
    const Color sail = mix(tones.far, rgb(0xffe4b0), 0.6);
    // The far pair is listed first so that the near pair covers it. The list takes its type from
    // the first entry, the only one that names std::tuple; a number written there without its
    // decimal point would turn that whole column into int.
    for (const auto& [x, y, s, near] : {std::tuple{92.0, 236.0, 0.62, false},
                                        {206.0, 232.0, 0.6, false},
                                        {28.0, 268.0, 1.0, true},
                                        {270.0, 264.0, 1.04, true}}) {
        const Color hull = near ? tones.near : tones.far;
        // Smoke goes in before the ship and the flames after it, so the sails stand between the
        // two.
        if (burning) billow(cr, {x + 14 * s, y - 104 * s}, 44 * s, mix(tones.near, kInk, 0.2), 0.75);
        warship(cr, x, y, s, hull, burning ? mix(sail, rgb(0x4a1c1c), 0.5) : sail);
        if (!burning) continue;
        // Three fires along the deck, the middle one tallest: the heights are 44, 74 and 46 times
        // `s`.
        for (const double dx : {-30.0, 0.0, 28.0})
            blaze(cr, {x + dx * s, y - 22 * s}, 36 * s, (74 - std::abs(dx)) * s, 9 * s);
    }
    for (int i = 0; i < 16; ++i) {
        // Multiplying first and then taking the remainder scatters the ripples without a random
        // source. For i = 7, x is 329 % 300 = 29 and y is 262 + 91 % 46 = 307, the lowest a ripple
        // can lie.
        const double x = i * 47 % 300, y = 262 + i * 13 % 46;
        stroke(cr, curve({{x - 22, y}, {x, y - 3}, {x + 22, y}}), 3, tones.light.alpha(0.6));
    }
}

}  // namespace

void sceneHost(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    // The small far row comes first, then the banners, then the full-sized near row at 254, so the
    // banners stand between two ranks.
    soldiers(cr, 226, 0.72, tones.far, 3);
    for (const auto& [x, s] : {std::pair{18.0, 0.84}, {62.0, 0.66}, {226.0, 0.66}, {262.0, 0.9}})
        campBanner(cr, x, 232, s, tones.near, mix(tones.near, hero.plume, 0.6));
    soldiers(cr, 254, 1, tones.near, 5);
}

void sceneRiders(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    for (const auto& [x, y, s] : {std::tuple{66.0, 222.0, 0.62}, {150.0, 218.0, 0.6}, {236.0, 224.0, 0.62}})
        rider(cr, x, y, s, tones.far);
    // This dust lies over the far riders but under the near ones, who are drawn next; moved below
    // them it would blur the front rank too.
    billow(cr, {110, 240}, 40, tones.light, 0.5), billow(cr, {206, 238}, 42, tones.light, 0.5);
    for (const auto& [x, y, s] : {std::tuple{38.0, 262.0, 1.0}, {262.0, 258.0, 1.0}}) rider(cr, x, y, s, tones.near);
    billow(cr, {66, 276}, 46, tones.light, 0.66), billow(cr, {270, 278}, 50, tones.light, 0.66);
}

void sceneWalls(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    const Color wall = tones.far;
    fill(cr, {{0, 214}, {300, 214}, {300, 340}, {0, 340}}, wall);
    // Battlements 11 wide with gaps of 8. The last starts at 289 and ends exactly at the right
    // edge, and each reaches 2 below the wall's top at 214 so that no seam shows.
    for (double x = 4; x < 300; x += 19) fill(cr, {{x, 203}, {x + 11, 203}, {x + 11, 216}, {x, 216}}, wall);
    // Odd rows start 12 further in, half a step, as bricks do. The remainder test leaves out two
    // values in five, so the courses look worn: in row 0 the joints at 0, 72, 96 and 120 are
    // drawn, those at 24 and 48 are not.
    for (int row = 0; row < 8; ++row)
        for (double x = row % 2 * 12; x < 300; x += 24)
            if ((static_cast<int>(x) + row * 7) % 5 < 3)
                stroke(cr, {{x, 224 + row * 11.0}, {x + 17, 224 + row * 11.0}}, 2, mix(wall, tones.near, 0.5));
    for (const double x : {34.0, 266.0}) gateTower(cr, x, 232, 0.96, tones.near);
    for (const double x : {86.0, 214.0}) campBanner(cr, x, 196, 0.56, tones.near, mix(tones.near, hero.plume, 0.6));
}

void sceneCapital(cairo_t* cr, const Hero& hero) {
    const Color smoke = mix(nearTone(hero), rgb(0x6a4a50), 0.5);
    // Smoke and glow must come before sceneWalls, whose solid fill then hides their lower parts
    // and makes them seem to rise from behind the city.
    billow(cr, {70, 130}, 60, smoke, 0.7), billow(cr, {240, 150}, 64, smoke, 0.7);
    glow(cr, 40, 210, 110, rgb(0xff9a40).alpha(0.8)), glow(cr, 262, 210, 110, rgb(0xff9a40).alpha(0.8));
    sceneWalls(cr, hero);
    // The flames come last, with their feet at or just below the wall's upper edge. The last
    // argument changes sign at the middle of the sheet, so the two sides mirror each other.
    for (const auto& [x, y, wide, high] : {std::tuple{28.0, 214.0, 50.0, 110.0},
                                           {68.0, 222.0, 40.0, 66.0},
                                           {236.0, 222.0, 40.0, 70.0},
                                           {272.0, 216.0, 52.0, 120.0}})
        blaze(cr, {x, y}, wide, high, x < 150 ? 8 : -8);
}

void sceneDoor(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    const Color wood = rgb(0x5a2420), beam = rgb(0x7c3428), gold = rgb(0xd8a440);
    glow(cr, 150, 190, 150, rgb(0xff9a40).alpha(0.9));
    for (const double x : {70.0, 232.0}) blaze(cr, {x, 280}, 60, 130, x < 150 ? 8 : -8);
    billow(cr, {150, 100}, 80, mix(tones.near, rgb(0x6a3a30), 0.4), 0.5);
    for (const double side : {-1.0, 1.0}) {
        // Measures x outwards from the middle of the sheet, so one set of numbers makes both
        // posts: 112 becomes 38 on the left and 262 on the right.
        const auto at = [&](double x, double y) { return Point{150 + side * x, y}; };
        cel(cr, {at(112, 20), at(142, 20), at(142, 420), at(112, 420)}, wood, {8, {1, 0.7, 0.3, 0.7}, 3});
        for (const double x : {121.0, 131.0}) stroke(cr, {at(x, 40), at(x + 1, 400)}, 2, darker(wood, 0.5));
        // Five studs to a post, from 90 to 370. bead wants a bare x, hence the detour through at,
        // which gives 23 or 277.
        for (double y = 90; y < 400; y += 70) bead(cr, at(127, 0).x, y, 5, gold);
    }
    // The beam follows the posts because they begin at 20, inside its height of 14 to 48, and it
    // has to cover their ends.
    cel(cr, {{0, 14}, {300, 14}, {300, 48}, {0, 48}}, beam, {8, {1, 0.7, 0.3, 0.7}, 3});
    // Nine rings, 32 apart from 22 to 278, which puts the fifth at the middle, 150.
    for (double x = 22; x < 300; x += 32) ring(cr, oval(x, 31, 9, 9), 2.4, gold);
}

void sceneFleet(cairo_t* cr, const Hero& hero) {
    fleet(cr, hero, false);
}

void sceneFireships(cairo_t* cr, const Hero& hero) {
    fleet(cr, hero, true);
}

void scenePeaks(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    // `high` is measured up from y, while the foot always runs 90 below it, so the base can sink
    // behind whatever is painted in front.
    const auto peak = [&](double x, double y, double wide, double high, Color tone) {
        const Line rock = {{x - wide, y + 90},
                           {x - wide * 0.72, y},
                           {x - wide * 0.5, y - high * 0.3},
                           {x - wide * 0.34, y - high * 0.72},
                           {x - wide * 0.1, y - high},
                           {x + wide * 0.14, y - high * 0.92},
                           {x + wide * 0.32, y - high * 0.5},
                           {x + wide * 0.62, y - high * 0.2},
                           {x + wide, y + 90}};
        fill(cr, rock, tone);
        // The shaded shape runs out to a corner at (x + wide, y - high), well outside the rock; it
        // relies on within to hold it to the outline.
        within(cr, rock, [&] {
            // The side away from the light, and ledges where pines hold on.
            fill(cr,
                 {{x - wide * 0.1, y - high},
                  {x + wide * 0.06, y - high * 0.5},
                  {x - wide * 0.06, y - high * 0.1},
                  {x + wide * 0.2, y + 90},
                  {x + wide, y + 90},
                  {x + wide, y - high}},
                 mix(tone, tones.near, 0.45));
            // Each ledge falls by 0.36 of the height. For a peak at y = 240 and 110 high, the top
            // one runs through 147.6, 169.6 and 187.2.
            for (const double t : {0.3, 0.6, 0.84})
                stroke(cr,
                       {{x - wide * 0.3, y - high * t},
                        {x - wide * 0.16, y - high * (t - 0.2)},
                        {x - wide * 0.2, y - high * (t - 0.36)}},
                       4, mix(tone, tones.near, 0.5));
        });
    };
    // The paler pair stands higher and goes in first; the larger pair after it overlaps it and is
    // drawn closer to the near tone.
    peak(98, 240, 44, 110, tones.far), peak(214, 240, 46, 124, tones.far);
    peak(36, 262, 52, 150, mix(tones.far, tones.near, 0.4)), peak(268, 262, 50, 140, mix(tones.far, tones.near, 0.4));
    // The road that hangs on the rock.
    for (const auto& [from, to] : {std::pair{Point{0, 276}, Point{46, 264}}, {Point{254, 266}, {300, 280}}}) {
        wire(cr, {from, to}, 5, kWood), wire(cr, {{from.x, from.y - 10}, {to.x, to.y - 10}}, 2, kWood);
        // Eight posts to a stretch, at 0.06 to 0.97 of its length. Each joins the rail, 10 above
        // the planks, to the deck, and a slanting strut below props it.
        for (double t = 0.06; t < 1; t += 0.13) {
            const double x = from.x + (to.x - from.x) * t, y = from.y + (to.y - from.y) * t;
            wire(cr, {{x, y - 10}, {x, y + 3}}, 2, rgb(0x6a4028)),
                wire(cr, {{x, y + 2}, {x + 5, y + 13}}, 2, rgb(0x4a2c20));
        }
    }
    billow(cr, {150, 262}, 60, tones.light, 0.5), billow(cr, {30, 286}, 46, tones.light, 0.6),
        billow(cr, {272, 288}, 48, tones.light, 0.6);
}

void sceneBlossom(cairo_t* cr, const Hero& hero) {
    // Blossom is nearly white for the faction "wei" and pink for any other value.
    const Color wood = mix(nearTone(hero), rgb(0x4a2c2c), 0.6),
                pink = hero.faction == "wei" ? rgb(0xf4eef2) : rgb(0xf6b4c0);
    // The two side twigs start from points of the main boughs, (262, 86) and (36, 62); move one of
    // these and its twig must move too.
    const Line boughs[] = {curve({{306, 70}, {262, 86}, {224, 70}, {190, 78}}),
                           curve({{262, 86}, {246, 118}, {222, 130}}), curve({{-6, 40}, {36, 62}, {74, 50}, {104, 62}}),
                           curve({{36, 62}, {46, 96}, {66, 112}})};
    for (const Line& bough : boughs)
        stroke(cr, bough, 11, wood), stroke(cr, moved(bough, -1, -2), 3, lighter(wood, 0.3));
    // A second pass over the boughs, so that no wood painted later can cover a flower. A curve of
    // fewer than four points bears none.
    for (const Line& bough : boughs)
        for (std::size_t i = 3; i < bough.size(); i += 4) {
            // The index varies size and side: at i = 3 the radius is 3.4 and the flower hangs 6
            // below the bough, at i = 7 it is 4.4 and sits 6 above.
            const double r = 3.4 + static_cast<double>(i % 3), x = bough[i].x + (i % 2 ? 5 : -3),
                         y = bough[i].y + (i % 3 ? -6 : 6);
            // 1.257 is a fifth of a full turn in radians. Petals of 0.8 r set at distance r
            // overlap their neighbours, and the red disc drawn afterwards covers the spot where
            // they meet.
            for (int k = 0; k < 5; ++k)
                disc(cr, x + std::cos(k * 1.257) * r, y + std::sin(k * 1.257) * r, r * 0.8,
                     k % 2 ? pink : lighter(pink, 0.4));
            disc(cr, x, y, r * 0.4, rgb(0xc83a50));
        }
    petals(cr, pink, 21);
}

void sceneElephants(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    for (const auto& [x, s] : {std::pair{112.0, 0.6}, {206.0, 0.6}})
        elephant(cr, x, 232, s, tones.far, mix(tones.far, rgb(0xc84a34), 0.5));
    elephant(cr, 56, 226, 0.74, tones.near, mix(tones.near, rgb(0xc83a24), 0.7));
    // The negative scale turns this one to face right, away from its partner. At 0.74 the tusks
    // end about 1 inside either edge of the sheet, so there is no room to enlarge them in place.
    elephant(cr, 244, 226, -0.74, tones.near, mix(tones.near, rgb(0xc83a24), 0.7));
    billow(cr, {40, 244}, 46, tones.light, 0.6), billow(cr, {264, 244}, 46, tones.light, 0.6);
}

void sceneBridge(cairo_t* cr, const Hero& hero) {
    const Tones tones = tonesOf(hero);
    const Color wood = kWood, dark = rgb(0x4a2c20);
    for (const double side : {-1.0, 1.0}) {
        const auto at = [&](double x, double y) { return Point{150 + side * x, y}; };
        // The tops of the posts sink towards the break, 214, 221.8 and 229, following the sag of
        // the rail and deck.
        for (const double x : {138.0, 112.0, 88.0}) wire(cr, {at(x, 214 + (138 - x) * 0.3), at(x, 330)}, 9, dark);
        // The deck starts 10 beyond the edge of the sheet and stops 84 from the middle, which
        // leaves a gap of 168.
        fill(cr, {at(160, 244), at(84, 262), at(84, 274), at(160, 258)}, wood);
        wire(cr, curve({at(160, 212), at(112, 224), at(86, 236)}), 5, wood);
        // Planks that his voice tears loose.
        for (const auto& [x, y, dx, dy] :
             {std::tuple{70.0, 236.0, 20.0, -14.0}, {96.0, 190.0, 12.0, 18.0}, {124.0, 168.0, 18.0, -8.0}})
            wire(cr, {at(x, y), at(x + dx, y + dy)}, 7, dark), wire(cr, {at(x, y), at(x + dx, y + dy)}, 4, wood);
    }
    billow(cr, {48, 296}, 60, tones.light, 0.85), billow(cr, {254, 294}, 62, tones.light, 0.85);
}

}  // namespace art::inked

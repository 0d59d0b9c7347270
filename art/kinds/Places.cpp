/*
 * Paints ten small landscapes seen through a round window, and the metal ring that frames such a
 * view. Each scene is a function that works on a 400 by 400 field and layers its parts from back
 * to front: sky and ground, hills, then water, buildings, tents or ships. paintPlace picks a scene
 * by number, scales it to the picture inside a circular clip and darkens its edge. paintPlaceRing
 * is independent of it and builds the frame on a Canvas. Both are listed in kKinds, which
 * placeKinds hands out.
 */
#include <cmath>

#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"
#include "Figures.h"

// Round views of the places where the campaign's battles are fought, and the rings around them.

namespace art {
namespace {

using namespace inked;

/// Views are drawn this large and made small, so that their lines stay fine.
constexpr double kView = 400;
constexpr Tiles kGreyTiles{{0.30, 0.32, 0.36}, {0.72, 0.56, 0.30}};
constexpr Tiles kRedTiles{{0.55, 0.20, 0.13}, {0.90, 0.68, 0.30}};
constexpr Tiles kGreenTiles{{0.18, 0.40, 0.32}, {0.90, 0.68, 0.30}};

// Colours as 0xRRGGBB. `top` and `low` belong to the sky at heights 0 and 280, and `ground` fills
// everything from about 280 down.
struct Light {
    std::uint32_t top, low, ground;
};

// Has to come first in a scene, since it covers the whole field. The ground reaches 20 past the
// sides and the bottom, so its curved edge never shows there.
void sky(cairo_t* cr, const Light& light) {
    wash(cr, {0, 0}, rgb(light.top), {0, 280}, rgb(light.low));
    fill(cr, closedCurve({{-20, 292}, {120, 278}, {280, 290}, {420, 280}, {420, 420, sharp}, {-20, 420, sharp}}),
         rgb(light.ground));
}

// `foot` is the height of both ends and `height` the rise of the tallest peak: 286 and 130 put it
// at (150, 156). `shift` moves the six inner points sideways while the ends stay at -30 and 440.
// At -60 the first inner point already stands right above the left end, so a lower value would
// fold the ridge back.
void hills(cairo_t* cr, Color color, double foot, double height, double shift = 0) {
    const Line ridge = curve({{-30, foot},
                              {30 + shift, foot - height * 0.7},
                              {88 + shift, foot - height * 0.45},
                              {150 + shift, foot - height},
                              {220 + shift, foot - height * 0.5},
                              {292 + shift, foot - height * 0.9},
                              {350 + shift, foot - height * 0.5},
                              {440, foot}});
    fill(cr, ridge, color);
    stroke(cr, ridge, 5, kInk.alpha(0.6));
}

// The sides lean in by 8 toward the top, and the battlement is given that narrower width. It is
// drawn before the bricks and set 2 lower than the wall's top, so that the wall covers the seam.
void wall(cairo_t* cr, double left, double right, double top, double foot, Color color) {
    const Line body{{left, foot, sharp}, {left + 8, top, sharp}, {right - 8, top, sharp}, {right, foot, sharp}};
    battlement(cr, left + 8, right - 8, top + 2, 17, color);
    bricks(cr, body, 15, color);
    ring(cr, body, 4);
}

// Everything scales with `half`. The roof starts slightly below the top of the walls to hide the
// joint: with foot 318 and half 56 the walls end at 277.68 and the roof sits at 278.8.
void house(cairo_t* cr, double x, double foot, double half, const Tiles& tiles, int bays = 3) {
    storey(cr, {x, foot, half, half * 0.72, bays, true});
    roof(cr, {x, foot - half * 0.70, half * 1.42, half * 0.66, half * 0.66, half * 0.22, tiles});
}

// `size` is half the width at the ground, and the peak stands 1.25 times that above `foot`. The
// dark opening is filled last, over the cloth.
void tent(cairo_t* cr, double x, double foot, double size, Color color) {
    cel(cr,
        {{x - size, foot, sharp},
         {x - size * 0.55, foot - size * 0.72},
         {x, foot - size * 1.25, sharp},
         {x + size * 0.55, foot - size * 0.72},
         {x + size, foot, sharp}},
        color);
    fill(cr, {{x - size * 0.22, foot, sharp}, {x, foot - size * 0.7, sharp}, {x + size * 0.22, foot, sharp}},
         rgb(0x2a1410));
}

void water(cairo_t* cr, double top, Color color) {
    fill(cr, {{-10, top, sharp}, {410, top, sharp}, {410, 410, sharp}, {-10, 410, sharp}}, color);
    for (int i = 0; i < 9; ++i) {
        // The remainder scatters the ripples without chance, so they fall the same each time: x
        // runs 40, 137, 234, 331 and then wraps to 128, while y goes down by 13 a step.
        const double y = top + 14 + i * 13, x = 40 + (i * 97) % 300;
        stroke(cr, curve({{x - 46, y}, {x, y - 5}, {x + 46, y}}), 4, lighter(color, 0.5).alpha(0.8));
    }
}

void village(cairo_t* cr) {
    sky(cr, {0xd8b070, 0xf4e2b4, 0x9c8a50});
    hills(cr, rgb(0x8a9a78), 286, 130);
    house(cr, 118, 318, 56, kGreyTiles);
    house(cr, 272, 338, 74, kGreyTiles);
    windFlag(cr, 190, 340, 190, 74, 1, rgb(0xd8a020));
}

// The heights build on one another from the ground up: the terrace from 372 less 44 gives 328,
// where the lower storey stands, and 328 less 74 gives 254 for the brackets. Moving one level
// means moving those above it.
void palace(cairo_t* cr) {
    sky(cr, {0x8a3020, 0xf0b060, 0x7a6a50});
    hills(cr, rgb(0x9a5a40), 270, 90, 20);
    terrace(cr, 200, 372, 172, 44, 34);
    storey(cr, {200, 328, 122, 74, 5, true});
    brackets(cr, 200, 254, 122, 16, 12, 9);
    roof(cr, {200, 244, 174, 92, 62, 26, kRedTiles});
    storey(cr, {200, 186, 70, 36, 3, false});
    roof(cr, {200, 152, 112, 52, 50, 20, kRedTiles});
}

void pass(cairo_t* cr) {
    sky(cr, {0x54707c, 0xe0d0a0, 0x6a6448});
    hills(cr, rgb(0x5c7468), 340, 250, -60);
    wall(cr, 76, 324, 216, 350, rgb(0x8a8070));
    archway(cr, 200, 350, 34, 78, rgb(0x9c3a22));
    storey(cr, {200, 206, 66, 46, 3, false});
    roof(cr, {200, 162, 104, 48, 52, 20, kGreyTiles});
    for (const double side : {-1.0, 1.0}) windFlag(cr, 200 + side * 106, 214, 84, 40, side, rgb(0xb5261a));
}

void moonPavilion(cairo_t* cr) {
    sky(cr, {0x12203a, 0x587a8c, 0x24383c});
    disc(cr, 282, 92, 46, rgb(0xfff2cc));
    glow(cr, 282, 92, 110, rgb(0xfff2cc).alpha(0.5));
    hills(cr, rgb(0x2c4a58), 290, 96);
    // Drawn after the hills and before the pavilion, so it hides the lower part of the ridge while
    // the building stands in front of it.
    water(cr, 312, rgb(0x3a6070));
    storey(cr, {170, 320, 66, 66, 3, true});
    roof(cr, {170, 256, 112, 0, 78, 28, kGreenTiles});
    finial(cr, 170, 180, 22);
    for (const double side : {-1.0, 1.0}) lantern(cr, 170 + side * 84, 262, 24);
}

void walledTown(cairo_t* cr) {
    sky(cr, {0x7a94a0, 0xf0dcb0, 0x8a8458});
    hills(cr, rgb(0x7c9484), 280, 110, 30);
    house(cr, 120, 258, 40, kGreyTiles);
    house(cr, 282, 258, 40, kGreenTiles);
    // The wall's top at 252 is above the feet of the houses at 258, so drawing it after them makes
    // them stand behind it.
    wall(cr, 20, 380, 252, 346, rgb(0xa08a6a));
    archway(cr, 200, 346, 30, 66, rgb(0x9c3a22));
    storey(cr, {200, 244, 56, 44, 3, false});
    roof(cr, {200, 202, 92, 44, 50, 18, kRedTiles});
}

void harbour(cairo_t* cr) {
    sky(cr, {0xc07850, 0xf8dca0, 0x6a8890});
    hills(cr, rgb(0x90787a), 256, 90);
    water(cr, 254, rgb(0x5a8490));
    // The colour is set before the call, as junk takes none itself. The smaller ship comes first
    // and higher up, so it looks further away.
    setColor(cr, rgb(0x4a1c18));
    junk(cr, 128, 300, 130);
    setColor(cr, rgb(0x8a1f16));
    junk(cr, 262, 350, 204, -1);
}

void camp(cairo_t* cr) {
    sky(cr, {0x6a5a74, 0xf0c890, 0x84704a});
    hills(cr, rgb(0x86747c), 276, 90, -30);
    tent(cr, 96, 306, 50, rgb(0xd8c8a0));
    tent(cr, 306, 306, 50, rgb(0xd8c8a0));
    tent(cr, 200, 346, 84, rgb(0xb5382a));
    windFlag(cr, 128, 356, 190, 62, -1, rgb(0x2c5a8c));
    windFlag(cr, 274, 356, 190, 62, 1, rgb(0x2c5a8c));
}

void fortress(cairo_t* cr) {
    sky(cr, {0x3c4c60, 0xd8b48c, 0x54584c});
    hills(cr, rgb(0x4c5c5c), 330, 170, 10);
    wall(cr, 40, 360, 282, 370, rgb(0x77716a));
    wall(cr, 104, 296, 202, 286, rgb(0x8a8276));
    storey(cr, {200, 194, 52, 46, 3, false});
    roof(cr, {200, 150, 88, 40, 50, 18, kGreyTiles});
    archway(cr, 200, 370, 28, 62, rgb(0x7a3020));
    windFlag(cr, 326, 276, 110, 52, 1, rgb(0xb5261a));
}

void hermitage(cairo_t* cr) {
    sky(cr, {0x9ab0a0, 0xf2ead0, 0x7a9a5c});
    hills(cr, rgb(0x93ab94), 270, 140, -20);
    // Three stalks on either side leave the middle free for the house, which is drawn last and
    // stands in front.
    for (const double x : {34.0, 66.0, 98.0, 322.0, 350.0, 380.0}) {
        wire(cr, curve({{x, 370}, {x + 6, 210}, {x - 4, 40}}), 9, rgb(0x4a7a44));
        for (int i = 0; i < 6; ++i)
            for (const double side : {-1.0, 1.0})
                stroke(cr, curve({{x, 70.0 + i * 38}, {x + side * 18, 82.0 + i * 38}, {x + side * 34, 104.0 + i * 38}}),
                       9, rgb(0x3c6a38));
    }
    storey(cr, {208, 346, 76, 62, 3, true, rgb(0x8a5a34)});
    roof(cr, {208, 286, 122, 62, 70, 8, {rgb(0xb08a4c), rgb(0x7a5a2c)}});
}

void burningFleet(cairo_t* cr) {
    sky(cr, {0x2a0e14, 0xe0602a, 0x3a1a1c});
    hills(cr, rgb(0x4a1a1c), 250, 110);
    water(cr, 250, rgb(0x6a2420));
    for (const double x : {100.0, 204.0, 306.0}) {
        glow(cr, x, 210, 100, rgb(0xffb040));
        setColor(cr, rgb(0x1c0a0c));
        // Only the ship at 204 is lowered, by 46, which breaks up the row. The one at 100 gets
        // direction 1 and the others -1.
        junk(cr, x, 300 + (x > 200 && x < 300 ? 46 : 0), 136, x < 150 ? 1 : -1);
    }
    // Seeded from a fixed word, so the flames fall in the same places each time. The order of the
    // rolls is part of the picture: swapping them or adding one moves every flame after it.
    Dice dice(seedOf("fire"));
    for (int i = 0; i < 34; ++i) {
        const double x = dice.roll(50, 350), y = dice.roll(120, 280), size = dice.roll(9, 24);
        fill(cr,
             closedCurve(
                 {{x, y + size}, {x - size * 0.5, y}, {x + size * 0.1, y - size * 1.5, sharp}, {x + size * 0.5, y}}),
             rgb(i % 3 ? 0xff9a2c : 0xffe08a).alpha(0.85));
    }
}

/// A place in the round. Reads: frame, which of them.
void paintPlace(cairo_t* cr, const Picture& picture) {
    // The order is what `frame` means, counted from 1: village is 1, burningFleet is 10. Add new
    // places at the end, or existing numbers will show another view.
    constexpr void (*kPlaces[])(cairo_t*) = {village, palace, pass,     moonPavilion, walledTown,
                                             harbour, camp,   fortress, hermitage,    burningFleet};
    const double radius = picture.width / 2;
    cairo_arc(cr, radius, radius, radius - 1, 0, 2 * M_PI);
    cairo_clip(cr);
    cairo_push_group(cr);
    // The scale holds for the scene alone; the shade after it is measured in the picture's own
    // units.
    cairo_save(cr);
    cairo_scale(cr, picture.width / kView, picture.width / kView);
    // `frame` has to lie between 1 and 10, as it is used directly as an index. Left out, it gives
    // the village.
    kPlaces[picture.params.value("frame", 1) - 1](cr);
    cairo_restore(cr);
    // All light falls in from above.
    cairo_pattern_t* shade = cairo_pattern_create_radial(radius, radius * 0.85, radius * 0.55, radius, radius, radius);
    // Clear inside the small circle and darkest at the rim. The small circle sits above the
    // middle, so the shadow is deeper below: with radius 100 it takes up the upper 30 and the
    // lower 60 along the centre line.
    cairo_pattern_add_color_stop_rgba(shade, 0, 0.1, 0.03, 0.02, 0);
    cairo_pattern_add_color_stop_rgba(shade, 1, 0.1, 0.03, 0.02, 0.62);
    cairo_set_source(cr, shade);
    cairo_paint(cr);
    cairo_pattern_destroy(shade);
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

/// A ring of metal around a round view, with a stud at each quarter. Reads: material, rim, band (its width), dim (a
/// veil over what it rings, for a place that is still closed).
void paintPlaceRing(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    // `radius` is the middle of the band, whose outer edge stays 7 inside the picture to leave
    // room for the halo. Width 200 and band 9 give 88.5, with the edge at 93.
    const double x = picture.width / 2, band = picture.params.value("band", 9.0), radius = x - band / 2 - 7;
    const auto circle = [&](double width) {
        // `width` is copied because it is a parameter that ends with this call, while x and radius
        // last as long as the whole function. The inner `cr` hides the outer one, so the circle
        // goes to the context it is handed.
        return canvas.shape([&, width](cairo_t* cr) {
            cairo_arc(cr, x, x, radius, 0, 2 * M_PI);
            cairo_set_line_width(cr, width);
            cairo_stroke(cr);
        });
    };
    // The veil comes before the ring and ends under the middle of the band, which hides its edge.
    // `dim` is used as its opacity, from 0 to 1.
    if (const double dim = picture.params.value("dim", 0.0); dim > 0) disc(cr, x, x, radius, rgb(0x140c0e).alpha(dim));
    canvas.halo(circle(band), rgb(0x1a0a06), 6, 0, 2, 0.8f);
    canvas.lay(circle(band), materialNamed(picture.params.value("rim", "gold")), 2);
    // Half as wide on the same circle, so a quarter of the band shows as rim on either side.
    canvas.lay(circle(band * 0.5), materialNamed(picture.params.value("material", "red")), -1);
    for (int i = 0; i < 8; ++i) {
        const double turn = i * M_PI / 4;
        // Even steps fall on the four quarters and get the larger bead, odd ones the smaller bead
        // between them: 4.95 and 2.88 for a band of 9.
        bead(cr, x + radius * std::cos(turn), x + radius * std::sin(turn), i % 2 ? band * 0.32 : band * 0.55, kGold);
    }
}

constexpr Kind kKinds[] = {{"place", paintPlace}, {"placering", paintPlaceRing}};

}  // namespace

// The span points into a table that lives as long as the program, so callers may keep it.
std::span<const Kind> placeKinds() {
    return kKinds;
}

}  // namespace art

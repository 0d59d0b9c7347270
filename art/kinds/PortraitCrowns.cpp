/*
 * Paints headgear in the head's space, where y grows downwards and the brow lies near -40. Each
 * piece is built from back to front, so the order of the calls decides what hides what. The hero
 * gives the colours of plume and metal, while the shapes are fixed numbers that don't follow a
 * face's width.
 */
#include "PortraitCrowns.h"

#include <cmath>

namespace art::inked {

void browBand(cairo_t* cr, const Hero& hero, Colour colour) {
    cel(cr,
        closedCurve({{-43, -30, sharp},
                     {-44, -43, sharp},
                     {-10, -55},
                     {28, -48},
                     {60, -28, sharp},
                     {59, -14, sharp},
                     {28, -33},
                     {-8, -41}}),
        colour, {4, {}, 3});
    cel(cr, closedCurve({{-20, -48, sharp}, {-13, -58, sharp}, {-5, -49, sharp}, {-12, -37, sharp}}), hero.metal,
        metal(2.4));
}

/// The sovereign's board with its curtain of beads.
void emperorCrown(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-40, -34, sharp},
                     {-38, -86, sharp},
                     {4, -92},
                     {52, -86, sharp},
                     {58, -24, sharp},
                     {28, -38},
                     {-10, -46}}),
        rgb(0x2a2430), metal());
    cel(cr, closedCurve({{-40, -48, sharp}, {-40, -60, sharp}, {6, -70}, {56, -56, sharp}, {57, -44, sharp}, {6, -58}}),
        kGold, metal(2.4));
    cel(cr, {{-58, -88}, {-51, -101}, {72, -112}, {86, -98}}, rgb(0x38222c), {6, kGold, 3.2});
    wire(cr, {{-58, -90}, {86, -100}}, 3, kGold);
    // Five strings, 11.5 apart, hang from x = -53 to x = -7, on the side the face looks to. The
    // last bead sits 8 + 4 * 11 = 52 down a string of 54, so the thread ends just below its
    // centre.
    for (int i = 0; i < 5; ++i) {
        const double x = -53 + i * 11.5, top = -87 - i * 0.8;
        wire(cr, {{x, top}, {x, top + 54}}, 1.6, kGold);
        for (int k = 0; k < 5; ++k) bead(cr, x, top + 8 + k * 11, 3, k % 2 ? hero.plume : kPaper);
    }
}

/// The silver horns and plumes of a southern king.
void hornedCrown(cairo_t* cr, const Hero& hero) {
    for (const double a : {-0.42, 0.0, 0.42}) {
        // (ex, ey) is the plume's tip, 62 away from (10, -62) at the angle `a`; (nx, ny) stands
        // square to that direction and swells the plume by 8 on both sides. For a = 0 the tip is
        // (10, -124).
        const double ex = 10 + std::sin(a) * 62, ey = -62 - std::cos(a) * 62, nx = std::cos(a) * 8,
                     ny = std::sin(a) * 8;
        cel(cr,
            closedCurve({{10, -58, sharp},
                         {(10 + ex) / 2 + nx, (ey - 62) / 2 + ny},
                         {ex, ey, sharp},
                         {(10 + ex) / 2 - nx, (ey - 62) / 2 - ny}}),
            a == 0 ? hero.plume : mix(hero.plume, kGold, 0.6), {4, {}, 2.6});
        stroke(cr, {{10, -60}, {ex, ey + 6}}, 1.8);
    }
    const Colour silver = rgb(0xd5d9de);
    for (const double s : {-1.0, 1.0})
        cel(cr,
            closedCurve({{10 + s * 22, -50, sharp},
                         {10 + s * 54, -58},
                         {10 + s * 72, -84},
                         {10 + s * 62, -122, sharp},
                         {10 + s * 54, -90},
                         {10 + s * 38, -74},
                         {10 + s * 14, -68, sharp}}),
            silver, metal(3.2));
    // The band follows the plumes and horns because it has to cover their roots.
    cel(cr,
        closedCurve(
            {{-43, -26, sharp}, {-46, -48}, {-14, -68}, {30, -64}, {62, -38}, {60, -12, sharp}, {28, -32}, {-8, -40}}),
        silver, metal(3.2));
    // The beads follow a parabola that is highest near i = 1.8, at about y = -45, and sinks to
    // about -31 at i = 6, as the band does towards the ear.
    for (int i = 0; i < 7; ++i)
        bead(cr, -36 + i * 14.5, -40 + std::pow((i - 1.8) / 5, 2) * 20 - 5, 4, i % 2 ? hero.plume : kGold);
}

}  // namespace art::inked

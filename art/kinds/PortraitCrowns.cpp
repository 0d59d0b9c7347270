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

/// A small gilt cap over the topknot with its pin.
void guan(cairo_t* cr, const Hero& hero) {
    wire(cr, {{-24, -88}, {60, -102}}, 6.5);
    wire(cr, {{-23, -88.2}, {59, -101.8}}, 3.2, kGold);
    bead(cr, -26, -88, 4.2, hero.plume);
    const Line cap = closedCurve(
        {{-8, -76, sharp}, {-13, -96}, {-4, -116}, {12, -122}, {34, -118}, {45, -100}, {40, -74, sharp}, {16, -82}});
    cel(cr, cap, hero.metal, metal());
    for (const double x : {0.0, 11.0, 22.0, 33.0})
        stroke(cr, curve({{x + 1, -81}, {x - 2, -100}, {x * 0.7 + 6, -119}}), 2);
    cel(cr,
        closedCurve({{-11, -74, sharp}, {-12, -86, sharp}, {16, -93}, {43, -84, sharp}, {42, -71, sharp}, {16, -81}}),
        mix(hero.metal, kInk, 0.25), metal(2.6));
    bead(cr, 14, -87, 4.6, hero.plume);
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
    for (int i = 0; i < 5; ++i) {
        const double x = -53 + i * 11.5, top = -87 - i * 0.8;
        wire(cr, {{x, top}, {x, top + 54}}, 1.6, kGold);
        for (int k = 0; k < 5; ++k) bead(cr, x, top + 8 + k * 11, 3, k % 2 ? hero.plume : kPaper);
    }
}

void pheasantFeathers(cairo_t* cr, const Hero& hero) {
    const auto feather = [&](const Line& spine) {
        wire(cr, spine, 9);
        wire(cr, spine, 5.5, hero.plume);
        for (std::size_t i = 2; i + 1 < spine.size(); i += 3)
            disc(cr, spine[i].x, spine[i].y, 2.8, i % 2 ? kGold : kInk);
        bead(cr, spine.back().x, spine.back().y, 4.5, kGold);
    };
    feather(curve({{4, -96}, {-10, -122}, {-44, -134}, {-78, -112}, {-92, -62}}));
    feather(curve({{26, -96}, {44, -126}, {78, -134}, {104, -104}, {108, -40}}));
}

/// The crown of a warrior who means to be seen: flames of gold round the topknot.
void pheasantCrown(cairo_t* cr, const Hero& hero) {
    browBand(cr, hero, mix(kGold, hero.plume, 0.25));
    for (const double s : {-1.0, 1.0})
        cel(cr,
            closedCurve({{12 + s * 8, -66, sharp},
                         {12 + s * 34, -66},
                         {12 + s * 52, -82},
                         {12 + s * 50, -106, sharp},
                         {12 + s * 38, -92},
                         {12 + s * 30, -98, sharp},
                         {12 + s * 22, -88},
                         {12 + s * 8, -92, sharp}}),
            kGold, metal(2.8));
    cel(cr,
        closedCurve({{-12, -66, sharp},
                     {-14, -88},
                     {-2, -104},
                     {12, -130, sharp},
                     {26, -104},
                     {38, -88},
                     {36, -64, sharp},
                     {12, -72}}),
        lighter(kGold, 0.15), metal(3));
    stroke(cr, curve({{-2, -78}, {0, -94}, {12, -112}, {24, -94}, {26, -78}}), 2.4);
    bead(cr, 12, -88, 7, rgb(0xd8302c));
}

/// Gilt clouds, a phoenix in their midst, and strings of pearls at the temple.
void phoenixCrown(cairo_t* cr, const Hero& hero) {
    for (const Point p : {Point{-27, -62}, Point{45, -58}, Point{-13, -71}, Point{32, -69}}) {
        cel(cr, oval(p.x, p.y, 11, 10), kGold, metal(2.4));
        ring(cr, oval(p.x, p.y, 5.5, 5), 1.8, darker(kGold, 0.6));
        disc(cr, p.x, p.y, 2.6, hero.plume);
    }
    // The bird spreads its tail upwards and holds a pearl in its beak.
    for (const double a : {-0.95, -0.5, 0.0, 0.5, 0.95}) {
        const double ex = 10 + std::sin(a) * 46, ey = -72 - std::cos(a) * 42, nx = std::cos(a) * 6,
                     ny = std::sin(a) * 6;
        cel(cr,
            closedCurve({{10, -72, sharp},
                         {(10 + ex) / 2 + nx, (ey - 76) / 2 + ny},
                         {ex + nx * 0.7, ey + ny},
                         {ex, ey - 6, sharp},
                         {ex - nx * 0.7, ey - ny},
                         {(10 + ex) / 2 - nx, (ey - 76) / 2 - ny}}),
            lighter(kGold, 0.12), metal(2.2));
        disc(cr, ex, ey + 3, 3, hero.plume);
    }
    cel(cr,
        closedCurve({{-2, -60, sharp},
                     {-8, -74},
                     {-4, -86},
                     {-16, -84, sharp},
                     {-4, -95},
                     {8, -90},
                     {12, -76},
                     {22, -60, sharp},
                     {10, -56}}),
        kGold, metal(2.6));
    disc(cr, -3, -89, 1.8, kInk);
    stroke(cr, {{-15, -83}, {-15, -74}}, 1.4);
    bead(cr, -15, -71, 3.4, kPaper);
    for (int string = 0; string < 2; ++string)
        for (int i = 0; i < 5; ++i)
            bead(cr, 50 + string * 9, -46 + string * 5 + i * 8, 2.6, i == 4 ? hero.plume : i % 2 ? kGold : kPaper);
}

/// The silver horns and plumes of a southern king.
void hornedCrown(cairo_t* cr, const Hero& hero) {
    for (const double a : {-0.42, 0.0, 0.42}) {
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
    cel(cr,
        closedCurve(
            {{-43, -26, sharp}, {-46, -48}, {-14, -68}, {30, -64}, {62, -38}, {60, -12, sharp}, {28, -32}, {-8, -40}}),
        silver, metal(3.2));
    for (int i = 0; i < 7; ++i)
        bead(cr, -36 + i * 14.5, -40 + std::pow((i - 1.8) / 5, 2) * 20 - 5, 4, i % 2 ? hero.plume : kGold);
}

}  // namespace art::inked

#include "PortraitHero.h"

#include <cmath>
#include <map>

namespace art::portrait {
namespace {

using Draw = void (*)(cairo_t*, const Hero&);

/// The light from behind that metal catches.
Cel metal(double line = 3.2) { return {8, {1, 0.95, 0.8, 0.85}, line}; }

void band(cairo_t* cr, const Hero& hero, Colour colour) {
    cel(cr, closedCurve({{-43, -30, sharp}, {-44, -43, sharp}, {-10, -55}, {28, -48}, {60, -28, sharp}, {59, -14, sharp}, {28, -33}, {-8, -41}}), colour, {4, {}, 3});
    cel(cr, closedCurve({{-20, -48, sharp}, {-13, -58, sharp}, {-5, -49, sharp}, {-12, -37, sharp}}), hero.metal, metal(2.4));
}

/// A small gilt crown over the topknot with its pin.
void guan(cairo_t* cr, const Hero& hero) {
    wire(cr, {{-20, -88}, {56, -104}}, 6);
    wire(cr, {{-19, -88.2}, {55, -103.7}}, 3, kGold);
    cel(cr, closedCurve({{-6, -78, sharp}, {-12, -102, sharp}, {-2, -112}, {6, -124, sharp}, {18, -112}, {32, -124, sharp}, {36, -110}, {46, -106, sharp}, {40, -76, sharp}, {16, -83}}), hero.metal, metal());
    stroke(cr, curve({{-4, -90}, {16, -95}, {40, -88}}), 2.2);
    bead(cr, 16, -102, 5, hero.plume);
}

/// The broad silk cap of a strategist, with ribs running back.
void silkCap(cairo_t* cr, const Hero& hero) {
    const Colour silk = hero.lining;
    cel(cr, closedCurve({{-44, -30, sharp}, {-50, -58}, {-40, -98, sharp}, {-4, -112}, {44, -104, sharp}, {66, -62}, {62, -18, sharp}, {28, -36}, {-10, -44}}), silk, {10, hero.trim.alpha(0.7), 3.4});
    for (int i = 0; i < 5; ++i) stroke(cr, curve({{-33.0 + i * 17, -46 + i * 2.2}, {-36.0 + i * 19, -74}, {-30.0 + i * 17, -101}}), 2.6, hero.trim);
    cel(cr, closedCurve({{-45, -28, sharp}, {-47, -41, sharp}, {-10, -56}, {30, -48}, {64, -28, sharp}, {62, -14, sharp}, {28, -34}, {-10, -42}}), hero.trim, {4, {}, 2.8});
    bead(cr, -14, -49, 5, hero.plume);
}

/// The black gauze cap of an official: a low front and a high back.
void officialCap(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{8, -70, sharp}, {6, -112, sharp}, {36, -118}, {58, -104, sharp}, {62, -56, sharp}}), rgb(0x2b2733), {8, hero.plume.alpha(0.8), 3.2});
    cel(cr, closedCurve({{-44, -30, sharp}, {-46, -60}, {-20, -86}, {24, -88}, {56, -66}, {62, -20, sharp}, {28, -36}, {-10, -44}}), rgb(0x36303f), {9, hero.plume.alpha(0.6), 3.2});
    cel(cr, closedCurve({{-45, -28, sharp}, {-46, -38, sharp}, {-10, -52}, {30, -45}, {63, -28, sharp}, {62, -16, sharp}, {28, -34}, {-10, -42}}), hero.trim, {4, {}, 2.6});
    cel(cr, oval(-14, -58, 8, 10), kGold, metal(2.4));
    bead(cr, -14, -58, 3.6, hero.plume);
}

void gauzeWings(cairo_t* cr, const Hero&) {
    for (const double s : {-1.0, 1.0})
        cel(cr, closedCurve({{8 + s * 38, -62}, {8 + s * 74, -74}, {8 + s * 108, -70}, {8 + s * 106, -58}, {8 + s * 70, -56}}), rgb(0x2b2733), {5, {}, 3});
}

/// The sovereign's board with its curtain of beads.
void emperorCrown(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{-40, -34, sharp}, {-38, -86, sharp}, {4, -92}, {52, -86, sharp}, {58, -24, sharp}, {28, -38}, {-10, -46}}), rgb(0x2a2430), metal());
    cel(cr, closedCurve({{-40, -48, sharp}, {-40, -60, sharp}, {6, -70}, {56, -56, sharp}, {57, -44, sharp}, {6, -58}}), kGold, metal(2.4));
    cel(cr, {{-74, -88}, {-66, -102}, {72, -112}, {86, -98}}, rgb(0x38222c), {6, kGold, 3.2});
    wire(cr, {{-74, -90}, {86, -100}}, 3, kGold);
    for (int i = 0; i < 7; ++i)
        for (int k = 0; k < 5; ++k) bead(cr, -70 + i * 8.5, -80 - i * 0.5 + k * 8.4 + (k ? 0 : -1), 2.5, k % 2 ? hero.plume : kPaper);
}

void tasselBehind(cairo_t* cr, const Hero& hero) {
    tress(cr, curve({{6, -110}, {10, -142}, {46, -150}, {78, -120}, {92, -78}}), curve({{20, -104}, {30, -122}, {46, -118}, {60, -94}, {92, -78}}), hero.plume, 6, 3.2);
}

void helmetBowl(cairo_t* cr, const Hero& hero) {
    // The neck guard of small plates, then the bowl with its ribs.
    cel(cr, closedCurve({{40, -34, sharp}, {64, -32, sharp}, {74, 4}, {78, 38, sharp}, {58, 46}, {45, 34, sharp}, {52, 10}, {50, -10}}), hero.cloth, {7, hero.trim, 3.2});
    for (const double y : {-16.0, 0.0, 16.0, 30.0}) stroke(cr, curve({{51, y + 2}, {62, y + 3}, {73 + y * 0.12, y - 3}}), 2.2, hero.metal);
    cel(cr, closedCurve({{-46, -28, sharp}, {-48, -56}, {-30, -88}, {10, -108}, {44, -92}, {64, -56}, {66, -22, sharp}, {30, -38}, {-8, -44}}), hero.metal, metal(3.5));
    for (const double x : {-26.0, 6.0, 38.0}) stroke(cr, curve({{x, -46}, {x * 0.9 + 1, -76}, {10, -104}}), 2.4);
}

void helmetBrim(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{-50, -20, sharp}, {-50, -40, sharp}, {-30, -52}, {-14, -64, sharp}, {4, -54}, {36, -48}, {70, -28, sharp}, {68, -12, sharp}, {32, -31}, {4, -36}, {-14, -27, sharp}, {-28, -34}}), mix(hero.metal, kGold, 0.55), metal(3));
    bead(cr, -14, -45, 6, hero.plume);
}

void helmet(cairo_t* cr, const Hero& hero) {
    helmetBowl(cr, hero);
    helmetBrim(cr, hero);
    cel(cr, closedCurve({{2, -100, sharp}, {8, -122, sharp}, {14, -122, sharp}, {20, -100, sharp}}), kGold, metal(2.6));
}

/// Wings of gilt feathers at the temples.
void wingedHelmet(cairo_t* cr, const Hero& hero) {
    helmet(cr, hero);
    for (int i = 0; i < 4; ++i) {
        const double k = i * 8;
        cel(cr, closedCurve({{38, -38 + k * 0.5, sharp}, {58, -66 + k}, {92 - k * 0.4, -104 + k * 2.3, sharp}, {80, -62 + k}, {50, -26 + k * 0.4, sharp}}), i % 2 ? kPaper : lighter(hero.metal, 0.4), metal(2.4));
    }
    bead(cr, 44, -32, 6, kGold);
}

void lionHelmet(cairo_t* cr, const Hero& hero) {
    helmetBowl(cr, hero);
    const Colour gold = mix(hero.metal, kGold, 0.7);
    // A lion's mask with its fangs rests on the brow.
    cel(cr, closedCurve({{-52, -24, sharp}, {-56, -50}, {-48, -78}, {-40, -94, sharp}, {-28, -84}, {-6, -90}, {10, -102, sharp}, {16, -80}, {20, -54}, {14, -30, sharp}, {4, -40}, {-4, -27, sharp}, {-14, -40}, {-26, -40}, {-36, -25, sharp}, {-42, -38}}), gold, metal(3));
    for (const double x : {-36.0, -6.0}) {
        cel(cr, oval(x, -64, 7, 5, 0.2), kPaper, {0, {}, 2.4});
        disc(cr, x - 1, -64, 2.8, kInk);
        stroke(cr, curve({{x - 10, -71}, {x, -76}, {x + 10, -70}}), 4);
    }
    stroke(cr, curve({{-27, -56}, {-21, -51}, {-14, -56}}), 4);
    stroke(cr, curve({{-44, -48}, {-20, -43}, {8, -46}}), 2.6);
}

void headband(cairo_t* cr, const Hero& hero) { band(cr, hero, hero.plume); }

void headbandTail(cairo_t* cr, const Hero& hero) {
    for (const double d : {0.0, 18.0})
        cel(cr, closedCurve({{54, -30, sharp}, {80, -36 + d}, {104, -20 + d * 1.6}, {122, -30 + d * 2, sharp}, {118, -12 + d * 2, sharp}, {100, -6 + d * 1.7}, {78, -22 + d}, {56, -16, sharp}}), hero.plume, {4, {}, 2.8});
}

/// A cloth wound round the head and knotted.
void turban(cairo_t* cr, const Hero& hero) {
    const Colour cloth = hero.plume;
    cel(cr, closedCurve({{-45, -26, sharp}, {-50, -58}, {-28, -90}, {14, -98}, {52, -80}, {66, -44}, {62, -14, sharp}, {28, -34}, {-10, -42}}), cloth, {9, {}, 3.3});
    stroke(cr, curve({{-44, -44}, {0, -62}, {58, -34}}), 2.6, darker(cloth, 0.7));
    stroke(cr, curve({{-40, -66}, {6, -80}, {60, -52}}), 2.6, darker(cloth, 0.7));
    stroke(cr, curve({{-44, -34}, {-20, -70}, {20, -94}}), 2.3, darker(cloth, 0.7));
    cel(cr, closedCurve({{-26, -56}, {-36, -78, sharp}, {-14, -70}, {2, -84, sharp}, {-4, -58}, {-14, -46}}), lighter(cloth, 0.15), {4, {}, 2.6});
}

/// A soft kerchief tied over the topknot.
void kerchief(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{-44, -30, sharp}, {-44, -60}, {-20, -84}, {-2, -96}, {4, -116}, {28, -118}, {36, -98}, {58, -70}, {62, -20, sharp}, {28, -36}, {-10, -44}}), hero.cloth, {9, hero.trim.alpha(0.6), 3.3});
    stroke(cr, curve({{-10, -88}, {16, -96}, {42, -88}}), 3, hero.trim);
    stroke(cr, curve({{-38, -44}, {-2, -54}, {58, -34}}), 3, hero.trim);
}

void pheasantFeathers(cairo_t* cr, const Hero& hero) {
    const auto feather = [&](const Line& spine) {
        wire(cr, spine, 9);
        wire(cr, spine, 5.5, hero.plume);
        for (std::size_t i = 2; i + 1 < spine.size(); i += 3) disc(cr, spine[i].x, spine[i].y, 2.8, i % 2 ? kGold : kInk);
        bead(cr, spine.back().x, spine.back().y, 4.5, kGold);
    };
    feather(curve({{4, -96}, {-12, -134}, {-58, -146}, {-104, -112}, {-116, -66}}));
    feather(curve({{26, -96}, {50, -140}, {94, -140}, {122, -104}, {124, -52}}));
}

void pheasantCrown(cairo_t* cr, const Hero& hero) {
    band(cr, hero, kGold);
    cel(cr, closedCurve({{-30, -52, sharp}, {-44, -82, sharp}, {-22, -78}, {-14, -104, sharp}, {2, -86}, {14, -118, sharp}, {26, -88}, {48, -104, sharp}, {46, -78}, {66, -74, sharp}, {52, -42, sharp}, {16, -58}}), kGold, metal(3.3));
    for (const double x : {-18.0, 12.0, 38.0}) bead(cr, x, -70 + std::abs(x - 12) * 0.12, 5.5, x == 12 ? rgb(0xd8302c) : hero.plume);
}

void phoenixCrown(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{-34, -52, sharp}, {-40, -70}, {-28, -74, sharp}, {-20, -88}, {-8, -84, sharp}, {4, -106, sharp}, {16, -84, sharp}, {30, -90}, {36, -74, sharp}, {52, -70}, {50, -44, sharp}, {16, -58}, {-12, -60}}), kGold, metal(2.8));
    for (const double x : {-24.0, -8.0, 8.0, 24.0, 40.0}) bead(cr, x, -67 + std::abs(x - 4) * 0.18, 3.8, hero.plume);
    for (int i = 0; i < 4; ++i) bead(cr, 54, -34 + i * 9, 3, i % 2 ? hero.plume : kPaper);
}

void strawHat(cairo_t* cr, const Hero&) {
    const Colour straw = rgb(0xc99b55);
    cel(cr, closedCurve({{-94, -30, sharp}, {-40, -72}, {6, -112, sharp}, {54, -72}, {106, -22, sharp}, {50, -32}, {-30, -38}}), straw, {10, {}, 3.4});
    for (int i = 0; i < 9; ++i) stroke(cr, {{-78.0 + i * 21, -36 + i * 1.0}, {6, -108}}, 1.8, darker(straw, 0.5));
    stroke(cr, curve({{-54, -58}, {4, -66}, {70, -50}}), 2, darker(straw, 0.5));
}

/// Feathers and teeth of the southern tribes.
void tribalCrown(cairo_t* cr, const Hero& hero) {
    for (int i = 0; i < 7; ++i) {
        const double a = -2.5 + i * 0.31, x = 8 + std::cos(a) * 44, y = -50 + std::sin(a) * 24;
        const double ex = 8 + std::cos(a) * 92, ey = -44 + std::sin(a) * 96;
        const double nx = -std::sin(a) * 9, ny = std::cos(a) * 9;
        const Colour c = i % 2 ? hero.plume : rgb(0xe0912f);
        cel(cr, closedCurve({{x, y, sharp}, {(x + ex) / 2 + nx, (y + ey) / 2 + ny}, {ex, ey, sharp}, {(x + ex) / 2 - nx, (y + ey) / 2 - ny}}), c, {4, {}, 2.6});
        stroke(cr, {{x, y}, {ex, ey}}, 1.8);
    }
    band(cr, hero, rgb(0x8a4a2a));
    for (int i = 0; i < 7; ++i) {
        const double x = -38 + i * 14, y = -38 + std::pow((i - 1.8) / 5, 2) * 22 - 3;
        cel(cr, {{x - 4, y}, {x + 4, y}, {x, y + 12}}, kPaper, {0, {}, 1.8});
    }
}

struct Headgear {
    Draw behind, front;
};

const Headgear* find(const Hero& hero) {
    static const std::map<std::string, Headgear> all = {
        {"guan", {nullptr, guan}},
        {"silk-cap", {nullptr, silkCap}},
        {"official", {nullptr, officialCap}},
        {"gauze", {gauzeWings, officialCap}},
        {"emperor", {nullptr, emperorCrown}},
        {"helmet", {tasselBehind, helmet}},
        {"winged", {tasselBehind, wingedHelmet}},
        {"lion", {tasselBehind, lionHelmet}},
        {"headband", {headbandTail, headband}},
        {"turban", {nullptr, turban}},
        {"kerchief", {nullptr, kerchief}},
        {"pheasant", {pheasantFeathers, pheasantCrown}},
        {"phoenix", {nullptr, phoenixCrown}},
        {"straw", {nullptr, strawHat}},
        {"tribal", {nullptr, tribalCrown}},
    };
    const auto found = all.find(hero.head);
    return found == all.end() ? nullptr : &found->second;
}

}  // namespace

void drawHeadgearBehindHead(cairo_t* cr, const Hero& hero) {
    if (const Headgear* gear = find(hero); gear && gear->behind) gear->behind(cr, hero);
}

void drawHeadgearOnHead(cairo_t* cr, const Hero& hero) {
    if (const Headgear* gear = find(hero)) gear->front(cr, hero);
}

}  // namespace art::portrait

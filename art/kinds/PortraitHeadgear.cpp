#include <cmath>
#include <map>

#include "PortraitCrowns.h"

namespace art::inked {
namespace {

using Draw = void (*)(cairo_t*, const Hero&);

/// The broad silk cap of a strategist, with ribs running back.
void silkCap(cairo_t* cr, const Hero& hero) {
    const Colour silk = hero.lining;
    cel(cr,
        closedCurve({{-44, -30, sharp},
                     {-50, -58},
                     {-40, -98, sharp},
                     {-4, -112},
                     {44, -104, sharp},
                     {66, -62},
                     {62, -18, sharp},
                     {28, -36},
                     {-10, -44}}),
        silk, {10, hero.trim.alpha(0.7), 3.4});
    for (int i = 0; i < 5; ++i)
        stroke(cr, curve({{-33.0 + i * 17, -46 + i * 2.2}, {-36.0 + i * 19, -74}, {-30.0 + i * 17, -101}}), 2.6,
               hero.trim);
    cel(cr,
        closedCurve({{-45, -28, sharp},
                     {-47, -41, sharp},
                     {-10, -56},
                     {30, -48},
                     {64, -28, sharp},
                     {62, -14, sharp},
                     {28, -34},
                     {-10, -42}}),
        hero.trim, {4, {}, 2.8});
    bead(cr, -14, -49, 5, hero.plume);
}

/// The black gauze cap of an official: a low front and a high back.
void officialCap(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{8, -70, sharp}, {6, -112, sharp}, {36, -118}, {58, -104, sharp}, {62, -56, sharp}}),
        rgb(0x2b2733), {8, hero.plume.alpha(0.8), 3.2});
    cel(cr,
        closedCurve(
            {{-44, -30, sharp}, {-46, -60}, {-20, -86}, {24, -88}, {56, -66}, {62, -20, sharp}, {28, -36}, {-10, -44}}),
        rgb(0x36303f), {9, hero.plume.alpha(0.6), 3.2});
    cel(cr,
        closedCurve({{-45, -28, sharp},
                     {-46, -38, sharp},
                     {-10, -52},
                     {30, -45},
                     {63, -28, sharp},
                     {62, -16, sharp},
                     {28, -34},
                     {-10, -42}}),
        hero.trim, {4, {}, 2.6});
    cel(cr, oval(-14, -58, 8, 10), kGold, metal(2.4));
    bead(cr, -14, -58, 3.6, hero.plume);
}

void gauzeWings(cairo_t* cr, const Hero&) {
    for (const double s : {-1.0, 1.0})
        cel(cr,
            closedCurve(
                {{8 + s * 38, -62}, {8 + s * 74, -74}, {8 + s * 108, -70}, {8 + s * 106, -58}, {8 + s * 70, -56}}),
            rgb(0x2b2733), {5, {}, 3});
}

void tasselBehind(cairo_t* cr, const Hero& hero) {
    tress(cr, curve({{6, -110}, {10, -134}, {46, -138}, {78, -110}, {90, -66}}),
          curve({{20, -104}, {30, -116}, {46, -110}, {60, -86}, {90, -66}}), hero.plume, 6, 3.2);
}

void helmetBowl(cairo_t* cr, const Hero& hero) {
    // The neck guard of small plates, then the bowl with its ribs.
    cel(cr,
        closedCurve({{40, -34, sharp},
                     {64, -32, sharp},
                     {74, 4},
                     {78, 38, sharp},
                     {58, 46},
                     {45, 34, sharp},
                     {52, 10},
                     {50, -10}}),
        hero.cloth, {7, hero.trim, 3.2});
    for (const double y : {-16.0, 0.0, 16.0, 30.0})
        stroke(cr, curve({{51, y + 2}, {62, y + 3}, {73 + y * 0.12, y - 3}}), 2.2, hero.metal);
    cel(cr,
        closedCurve({{-46, -28, sharp},
                     {-48, -56},
                     {-30, -88},
                     {10, -108},
                     {44, -92},
                     {64, -56},
                     {66, -22, sharp},
                     {30, -38},
                     {-8, -44}}),
        hero.metal, metal(3.5));
    for (const double x : {-26.0, 6.0, 38.0}) stroke(cr, curve({{x, -46}, {x * 0.9 + 1, -76}, {10, -104}}), 2.4);
}

void helmetBrim(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-50, -20, sharp},
                     {-50, -40, sharp},
                     {-30, -52},
                     {-14, -64, sharp},
                     {4, -54},
                     {36, -48},
                     {70, -28, sharp},
                     {68, -12, sharp},
                     {32, -31},
                     {4, -36},
                     {-14, -27, sharp},
                     {-28, -34}}),
        mix(hero.metal, kGold, 0.55), metal(3));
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
        cel(cr,
            closedCurve({{38, -38 + k * 0.5, sharp},
                         {58, -66 + k},
                         {92 - k * 0.4, -104 + k * 2.3, sharp},
                         {80, -62 + k},
                         {50, -26 + k * 0.4, sharp}}),
            i % 2 ? kPaper : lighter(hero.metal, 0.4), metal(2.4));
    }
    bead(cr, 44, -32, 6, kGold);
}

void lionHelmet(cairo_t* cr, const Hero& hero) {
    helmetBowl(cr, hero);
    const Colour gold = mix(hero.metal, kGold, 0.7);
    // A lion's mask with its fangs rests on the brow.
    cel(cr,
        closedCurve({{-52, -24, sharp},
                     {-56, -50},
                     {-48, -78},
                     {-40, -94, sharp},
                     {-28, -84},
                     {-6, -90},
                     {10, -102, sharp},
                     {16, -80},
                     {20, -54},
                     {14, -30, sharp},
                     {4, -40},
                     {-4, -27, sharp},
                     {-14, -40},
                     {-26, -40},
                     {-36, -25, sharp},
                     {-42, -38}}),
        gold, metal(3));
    for (const double x : {-36.0, -6.0}) {
        cel(cr, oval(x, -64, 7, 5, 0.2), kPaper, {0, {}, 2.4});
        disc(cr, x - 1, -64, 2.8, kInk);
        const double in = x < -20 ? 1 : -1;  // the brows meet above the nose
        stroke(cr, curve({{x - in * 12, -80}, {x, -74}, {x + in * 11, -64}}), 5.5);
    }
    fill(cr, closedCurve({{-29, -60, sharp}, {-21, -62}, {-13, -60, sharp}, {-21, -52}}), kInk);
    stroke(cr, curve({{-44, -42}, {-34, -50}, {-21, -51}, {-8, -50}, {6, -43}}), 3.4);
    for (const double x : {-34.0, -9.0}) cel(cr, {{x - 4, -49}, {x + 4, -49}, {x, -37}}, kPaper, {0, {}, 2});
}

void headband(cairo_t* cr, const Hero& hero) {
    browBand(cr, hero, hero.plume);
}

void headbandTail(cairo_t* cr, const Hero& hero) {
    for (const double d : {0.0, 18.0})
        cel(cr,
            closedCurve({{54, -30, sharp},
                         {80, -36 + d},
                         {104, -20 + d * 1.6},
                         {122, -30 + d * 2, sharp},
                         {118, -12 + d * 2, sharp},
                         {100, -6 + d * 1.7},
                         {78, -22 + d},
                         {56, -16, sharp}}),
            hero.plume, {4, {}, 2.8});
}

/// A cloth wound round brow and topknot, its ends knotted in front.
void headcloth(cairo_t* cr, const Hero& hero) {
    const Colour cloth = hero.plume;
    cel(cr, closedCurve({{0, -78, sharp}, {-6, -98}, {8, -118}, {30, -114}, {38, -96}, {32, -74, sharp}}), cloth,
        {7, {}, 3.2});
    stroke(cr, curve({{4, -100}, {16, -108}, {32, -98}}), 2.4, darker(cloth, 0.65));
    cel(cr,
        closedCurve({{-44, -24, sharp},
                     {-46, -52},
                     {-24, -76},
                     {10, -86},
                     {44, -74},
                     {62, -44},
                     {61, -12, sharp},
                     {28, -32},
                     {-10, -40}}),
        cloth, {8, {}, 3.3});
    stroke(cr, curve({{-16, -52}, {10, -62}, {58, -38}}), 2.4, darker(cloth, 0.65));
    stroke(cr, curve({{-14, -56}, {16, -76}, {46, -68}}), 2.4, darker(cloth, 0.65));
    cel(cr, closedCurve({{-18, -50, sharp}, {-42, -66}, {-52, -84, sharp}, {-30, -80}, {-14, -60, sharp}}),
        lighter(cloth, 0.12), {4, {}, 2.8});
    cel(cr, closedCurve({{-16, -52, sharp}, {-12, -76}, {2, -94, sharp}, {8, -74}, {-6, -52, sharp}}),
        lighter(cloth, 0.12), {4, {}, 2.8});
    cel(cr, oval(-14, -52, 10, 8), cloth, {4, {}, 2.8});
}

/// A soft kerchief tied over the topknot.
void kerchief(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-44, -30, sharp},
                     {-44, -60},
                     {-20, -84},
                     {-2, -96},
                     {4, -116},
                     {28, -118},
                     {36, -98},
                     {58, -70},
                     {62, -20, sharp},
                     {28, -36},
                     {-10, -44}}),
        hero.cloth, {9, hero.trim.alpha(0.6), 3.3});
    stroke(cr, curve({{-10, -88}, {16, -96}, {42, -88}}), 3, hero.trim);
    stroke(cr, curve({{-38, -44}, {-2, -54}, {58, -34}}), 3, hero.trim);
}

void strawHat(cairo_t* cr, const Hero&) {
    const Colour straw = rgb(0xc99b55);
    cel(cr,
        closedCurve(
            {{-94, -30, sharp}, {-40, -72}, {6, -112, sharp}, {54, -72}, {106, -22, sharp}, {50, -32}, {-30, -38}}),
        straw, {10, {}, 3.4});
    for (int i = 0; i < 9; ++i) stroke(cr, {{-78.0 + i * 21, -36 + i * 1.0}, {6, -108}}, 1.8, darker(straw, 0.5));
    stroke(cr, curve({{-54, -58}, {4, -66}, {70, -50}}), 2, darker(straw, 0.5));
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
        {"headcloth", {headbandTail, headcloth}},
        {"kerchief", {nullptr, kerchief}},
        {"pheasant", {pheasantFeathers, pheasantCrown}},
        {"phoenix", {nullptr, phoenixCrown}},
        {"straw", {nullptr, strawHat}},
        {"horned", {nullptr, hornedCrown}},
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

}  // namespace art::inked

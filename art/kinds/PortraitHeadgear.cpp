/*
 * Paints what a hero wears on the head, as flat cel shapes in fixed coordinates where up is
 * negative y. The text in `hero.head` picks a pair of painters from the table in find(): one for
 * what hangs behind the head, one for what sits on it. The two public functions each run one half
 * of that pair, so that the head can be drawn between them. Colours come mostly from the hero's
 * own palette, and inside a painter later shapes cover earlier ones.
 */
#include <cmath>
#include <map>

#include "PortraitHero.h"

namespace art::inked {
namespace {

using Draw = void (*)(cairo_t*, const Hero&);

/// The light from behind that metal catches.
Cel metal(double line) {
    // One warm, slightly transparent cream, whatever the hero's own metal colour. Callers vary
    // only the line, from 3.5 for the bowl down to 2.4 for the small jewel.
    return {8, {1, 0.95, 0.8, 0.85}, line};
}

// The two edges begin apart, at (6, -110) and (20, -104), and meet at (90, -66), which gives the
// tassel its pointed end. helmet() later covers the roots with its gold socket.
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
    // The lines follow the guard as it widens downwards: they end at x = 71.1 for y = -16 and at
    // 76.6 for y = 30.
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
    // The ribs start apart at the brow and meet at (10, -104), just under the bowl's top at -108.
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

// The brim has to follow the bowl, because it covers the bowl's lower edge.
void helmet(cairo_t* cr, const Hero& hero) {
    helmetBowl(cr, hero);
    helmetBrim(cr, hero);
    cel(cr, closedCurve({{2, -100, sharp}, {8, -122, sharp}, {14, -122, sharp}, {20, -100, sharp}}), kGold, metal(2.6));
}

/// A band round the brow with a jewel in front.
void headband(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-43, -30, sharp},
                     {-44, -43, sharp},
                     {-10, -55},
                     {28, -48},
                     {60, -28, sharp},
                     {59, -14, sharp},
                     {28, -33},
                     {-8, -41}}),
        hero.plume, {4, {}, 3});
    cel(cr, closedCurve({{-20, -48, sharp}, {-13, -58, sharp}, {-5, -49, sharp}, {-12, -37, sharp}}), hero.metal,
        metal(2.4));
}

// Both ends leave the same knot, but `d` counts for more the further out a point lies, so they fan
// out: the tip is at y = -22 for the first and at 14 for the second.
void headbandTail(cairo_t* cr, const Hero& hero) {
    for (const double d : {0.0, 18.0})
        cel(cr,
            closedCurve({{54, -30, sharp},
                         {72, -34 + d},
                         {84, -16 + d * 1.6},
                         {98, -22 + d * 2, sharp},
                         {94, -4 + d * 2, sharp},
                         {80, 0 + d * 1.7},
                         {70, -20 + d},
                         {56, -16, sharp}}),
            hero.plume, {4, {}, 2.8});
}

/// A cloth wound round brow and topknot, its ends knotted in front.
void headcloth(cairo_t* cr, const Hero& hero) {
    // The plume colour, not `hero.cloth`, because headbandTail() paints the hanging ends in it and
    // the two must match.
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
    // The knot comes last, to hide where both upright ends start, near (-16, -52).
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

// `behind` may be null, as for the kerchief. `front` is called without a test, so each entry needs
// one.
struct Headgear {
    Draw behind, front;
};

// Gives null for a name that is not in the table, such as the "none" that readHero() fills in. The
// map is static, so the pointer stays good after the call.
const Headgear* find(const Hero& hero) {
    static const std::map<std::string, Headgear> all = {

        {"helmet", {tasselBehind, helmet}},
        {"headband", {headbandTail, headband}},
        {"headcloth", {headbandTail, headcloth}},
        {"kerchief", {nullptr, kerchief}},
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

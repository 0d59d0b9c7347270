/*
 * Paints the object that a hero holds before his breast, with the hand that holds it.
 * drawAttribute looks hero.weapon up in a table, moves the origin to the hand's place and calls
 * the painter found there. The painters work round that origin, with y growing downwards, and call
 * fist last so that the fingers close over the object. Some of them shift the origin before the
 * fist; drawAttribute's restore undoes that.
 */
#include "PortraitAttribute.h"

#include <cmath>
#include <map>

namespace art::inked {
namespace {

/// A hand closed round something upright at the origin, with its sleeve below.
void fist(cairo_t* cr, const Hero& hero) {
    // Sleeve, cuff, palm, fingers and thumb are laid over one another in this order.
    cel(cr,
        closedCurve(
            {{-22, 18, sharp}, {-40, 40}, {-50, 110, sharp}, {52, 110, sharp}, {34, 44}, {20, 16, sharp}, {0, 24}}),
        hero.cloth, {9, {}, 3.4});
    const Line cuff = curve({{-24, 18}, {0, 28}, {22, 16}});
    wire(cr, cuff, 12);
    wire(cr, cuff, 7, hero.trim);
    cel(cr, closedCurve({{-17, -10}, {-20, 6}, {-12, 20}, {10, 20}, {17, 6}, {14, -12}, {0, -16}}), hero.skin,
        {5, {}, 3});
    // Each finger sits 7.4 lower, a little further right and 0.8 shorter than the one above: 12
    // for the first, 9.6 for the fourth.
    for (int i = 0; i < 4; ++i)
        cel(cr, oval(-8 + i * 1.2, -9 + i * 7.4, 12 - i * 0.8, 4.4, 0.08), hero.skin, {2, {}, 2});
    cel(cr, oval(8, -8, 5, 9, 0.5), hero.skin, {2, {}, 2});
}

void roundFan(cairo_t* cr, const Hero& hero) {
    wire(cr, {{0, 60}, {0, -30}}, 7);
    const Line silk = oval(0, -62, 40, 42);
    cel(cr, silk, rgb(0xfbeedd), {7, {}, 5});
    ring(cr, oval(0, -62, 38, 40), 2.2, kGold);
    stroke(cr, curve({{-24, -40}, {-4, -58}, {22, -84}}), 3.4, rgb(0x5a3422));
    // 1.257 is a fifth of a full turn in radians, so the five dots make a closed flower round each
    // point.
    for (const Point p : {Point{-14, -52}, Point{2, -66}, Point{16, -80}, Point{10, -60}, Point{-6, -74}})
        for (int i = 0; i < 5; ++i)
            disc(cr, p.x + std::cos(i * 1.257) * 4, p.y + std::sin(i * 1.257) * 4, 3,
                 i % 2 ? rgb(0xe2566a) : rgb(0xf08a94));
    // The tassel hangs from the handle and is drawn before the fist, which covers its upper end.
    tress(cr, curve({{-3, 40}, {-9, 62}, {-4, 86}}), curve({{3, 40}, {6, 62}, {4, 86}}), hero.plume, 2, 2);
    fist(cr, hero);
}

void scroll(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    // Only the scroll is tilted. The restore before the fist keeps the hand upright.
    cairo_rotate(cr, -0.22);
    cel(cr, {{-40, -66}, {34, -66}, {34, 12}, {-40, 12}}, kPaper, {5, {}, 3});
    // Columns run from right to left, x 24 down to -28, with five strokes each; k % 2 slants every
    // other stroke more, so that they look less like a grid.
    for (int i = 0; i < 5; ++i)
        for (int k = 0; k < 5; ++k)
            stroke(cr, {{24.0 - i * 13, -56.0 + k * 12}, {26.0 - i * 13 + (k % 2) * 2, -49.0 + k * 12}}, 3.4,
                   kInk.alpha(0.85));
    // Each roller is a dark bar with a narrower coloured one on it and a gold cap at the top.
    for (const double x : {-44.0, 38.0}) {
        wire(cr, {{x, -80}, {x, 26}}, 13);
        wire(cr, {{x, -68}, {x, 14}}, 8, hero.plume);
        wire(cr, {{x, -78}, {x, -69}}, 8, kGold);
    }
    cairo_restore(cr);
    // This moves only the hand, as the scroll is already painted.
    cairo_translate(cr, 4, 12);
    fist(cr, hero);
}

void bambooSlips(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    cairo_rotate(cr, 0.14);
    for (int i = 0; i < 8; ++i) {
        // Slips are 10 wide at a step of 11, which leaves a gap of 1. The tops form a shallow
        // arch: y is -63 at both ends and -69 for the middle two.
        const double x = -44 + i * 11, y = -70 + std::abs(i - 3.5) * 2;
        cel(cr, {{x, y}, {x + 10, y}, {x + 10, y + 92}, {x, y + 92}}, i % 2 ? rgb(0xdcb774) : rgb(0xcda45f),
            {2, {}, 2.2});
        for (int k = 0; k < 4; ++k) stroke(cr, {{x + 5, y + 18 + k * 13}, {x + 5.5, y + 26 + k * 13}}, 2.6);
    }
    // The binding cords come after all the slips, so they run across them unbroken.
    for (const double y : {-56.0, 6.0}) wire(cr, {{-46, y}, {46, y}}, 3, rgb(0xa8322a));
    cairo_restore(cr);
    cairo_translate(cr, 0, 18);
    fist(cr, hero);
}

void cup(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-32, -48, sharp}, {-26, -24}, {-10, -10, sharp}, {10, -10, sharp}, {26, -24}, {32, -48, sharp}}),
        mix(kGold, rgb(0x7b5a3a), 0.35), {6, {1, 1, 0.9, 0.9}, 3});
    // The oval is 32 wide to each side and centred at y -48, to meet the two upper corners of the
    // cup.
    cel(cr, oval(0, -48, 32, 8), rgb(0x8c2430), {2, {}, 2.6});
    fist(cr, hero);
}

void gourd(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-6, -88, sharp},
                     {-8, -78},
                     {-22, -62},
                     {-12, -44},
                     {-34, -18},
                     {0, 14},
                     {34, -18},
                     {12, -44},
                     {22, -62},
                     {8, -78},
                     {6, -88, sharp}}),
        rgb(0xc9822f), {9, {1, 0.95, 0.7, 0.9}, 3.4});
    // The cord ties the waist, where the outline narrows to 12 on each side at y -44.
    stroke(cr, curve({{-12, -44}, {0, -40}, {12, -44}}), 5, hero.plume);
    stroke(cr, curve({{-20, -24}, {-22, -14}, {-16, -6}}), 4, rgb(0xf6d79a));
    // The hand drops by 20 so that it holds the belly and leaves the waist and cord in view.
    cairo_translate(cr, 0, 20);
    fist(cr, hero);
}

void blossom(cairo_t* cr, const Hero& hero) {
    stroke(cr, curve({{0, 50}, {-4, 0}, {-22, -44}, {-14, -96}}), 7, rgb(0x4d2c20));
    stroke(cr, curve({{-12, -26}, {14, -50}, {24, -80}}), 5, rgb(0x4d2c20));
    for (const Point p :
         {Point{-14, -94}, Point{-24, -56}, Point{20, -78}, Point{4, -44}, Point{-4, -72}, Point{-30, -30}}) {
        // Each petal lies 7 from the middle and is turned by the same angle that places it, so it
        // points outwards.
        for (int i = 0; i < 5; ++i)
            cel(cr, oval(p.x + std::cos(i * 1.257) * 7, p.y + std::sin(i * 1.257) * 7, 6, 5.4, i * 1.257),
                rgb(0xf59aa6), {2, {}, 1.7});
        disc(cr, p.x, p.y, 3, kGold);
    }
    fist(cr, hero);
}

}  // namespace

void drawAttribute(cairo_t* cr, const Hero& hero) {
    using Draw = void (*)(cairo_t*, const Hero&);
    // Built on the first call and shared by later ones.
    static const std::map<std::string, Draw> all = {
        {"round-fan", roundFan}, {"scroll", scroll},   {"slips", bambooSlips}, {"cup", cup},
        {"gourd", gourd},        {"blossom", blossom},
    };
    const auto found = all.find(hero.weapon);
    // A weapon that is not in the table draws nothing, so this can be called for heroes who hold
    // something else.
    if (found == all.end()) return;
    cairo_save(cr);
    cairo_translate(cr, 74, 366);
    cairo_scale(cr, 1.14, 1.14);
    found->second(cr, hero);
    cairo_restore(cr);
}

}  // namespace art::inked

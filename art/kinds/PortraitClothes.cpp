/*
 * Paints the neck and dress of a portrait with cairo; for the two armours, drawClothesBehind lays
 * down a cloak as well. drawClothes sets one transform that widens the body by hero.bulk, draws
 * the neck, then picks a drawing function by the dress name. The dresses build on each other: coat
 * and peasant hand altered copies of the hero to crossed(), and the fur armour is the armour with
 * a collar over it. Later strokes cover earlier ones, so the order of calls is the order of
 * layers.
 */
#include <algorithm>
#include <cmath>
#include <map>

#include "PortraitArmour.h"
#include "PortraitCostume.h"
#include "PortraitPattern.h"
#include "PortraitPose.h"

namespace art::inked {
namespace {

constexpr double kMiddle = 158;

// Folds, coat edges and cloak also end at y 440, so that height has to change in all of them
// together.
Line torso() {
    return closedCurve({{128, 272, sharp},
                        {112, 288},
                        {66, 303},
                        {36, 332},
                        {16, 440, sharp},
                        {304, 440, sharp},
                        {288, 336},
                        {256, 300},
                        {212, 284},
                        {196, 266, sharp}});
}

/// How far the head stands to the left of where an upright body would carry it.
double headShift(const Hero& hero) {
    const Pose pose = poseOf(hero);
    const double shift = pose.dx - pose.turn * 40;
    // drawClothes stretches x by hero.bulk, so the shift is divided by it first: 10 at bulk 1.25
    // becomes 8 here and 10 again on the picture.
    return shift / hero.bulk;
}

void neck(cairo_t* cr, const Hero& hero) {
    const double thin = hero.woman ? 7 : 0, shift = headShift(hero);
    // The top points follow the head by the whole shift, the middle ones by a third and the base
    // not at all, so the neck bends while its foot stays in the collar.
    const Line area = closedCurve({{134 + thin - shift, 226, sharp},
                                   {134 + thin - shift / 3, 262},
                                   {112, 292, sharp},
                                   {150, 350, sharp},
                                   {214, 288, sharp},
                                   {188 - thin - shift / 3, 260},
                                   {180 - thin - shift, 214, sharp}});
    fill(cr, area, hero.skin);
    within(cr, area, [&] {
        fill(cr,
             closedCurve({{120, 200, sharp}, {130, 262}, {152, 276}, {178, 284}, {210, 300, sharp}, {220, 200, sharp}}),
             mix(darker(hero.skin, 0.34), rgb(0xa03c3c), 0.16));
    });
    contour(cr, area, 3);
    stroke(cr, curve({{138, 304}, {150, 299}, {158, 303}}), 2, darker(hero.skin, 0.6));
}

/// Two lapels that cross over the breast. The wearer's left one always lies on top, also in a mirrored picture.
void lapels(cairo_t* cr, const Hero& hero, double width = 18) {
    const Line far = curve({{132, 264}, {130, 290}, {156, 336}, {206, 394}, {236, 430}}),
               near = curve({{204, 258}, {205, 288}, {177, 338}, {112, 434}});
    const bool poor = hero.dress == "peasant";
    // The thread must stand out from the band: a trim whose channels add up to more than 1.5, half
    // of white, gets a darker thread, and a deeper trim a light one tinted with gold.
    const Colour thread = hero.trim.r + hero.trim.g + hero.trim.b > 1.5 ? darker(hero.trim, 0.42)
                                                                        : mix(lighter(hero.trim, 0.3), kGold, 0.6);
    // The sign of inwards points from the band towards the breast. The linen moves that way by
    // 0.62 of the width, 11.16 at width 18, and the shadow 5 the other way; both go first so that
    // the band covers their near edges.
    const auto lapel = [&](const Line& line, double inwards) {
        const Line linen = moved(line, inwards * width * 0.62, -4);
        wire(cr, moved(line, -inwards * 5, 6), width + 4, darker(hero.cloth, 0.5));
        wire(cr, linen, 15), wire(cr, linen, 10.5, kPaper);
        if (!poor) return braid(cr, line, width, hero.trim, thread);
        wire(cr, line, width + 5), wire(cr, line, width, hero.trim);
    };
    within(cr, torso(), [&] {
        // The second lapel lies on top, so mirroring swaps the order. The sign belongs to the line
        // and not to the order: far takes 1 and near takes -1 in both cases.
        lapel(hero.mirrored ? near : far, hero.mirrored ? -1 : 1);
        lapel(hero.mirrored ? far : near, hero.mirrored ? 1 : -1);
    });
    // The bands have covered the inner half of the outline, so it is drawn again.
    contour(cr, torso(), 3.8);
}

/// Creases that open from where the cloth hangs: one side in the shade, the other in the light.
void folds(cairo_t* cr, const Hero& hero) {
    const Colour shade = darker(hero.cloth, 0.42).alpha(0.8), light = lighter(hero.cloth, 0.3).alpha(0.7);
    struct Crease {
        Point from, middle, to;
        double wide;
    };
    for (const Crease& fold : {Crease{{80, 310}, {72, 352}, {88, 440}, 14},
                               {{58, 328}, {46, 372}, {54, 440}, 12},
                               {{238, 304}, {252, 352}, {238, 440}, 16},
                               {{264, 320}, {276, 364}, {270, 440}, 12},
                               {{216, 350}, {228, 384}, {216, 440}, 11}}) {
        // Each shadow is a wedge with its point at the top: the crease of width 14 is 7.7 wide at
        // its middle and 14 at the hem. Nothing clips it, so the points must stay inside the
        // torso.
        fill(cr,
             closedCurve({{fold.from.x, fold.from.y, sharp},
                          fold.middle,
                          {fold.to.x, fold.to.y, sharp},
                          {fold.to.x + fold.wide, fold.to.y, sharp},
                          {fold.middle.x + fold.wide * 0.55, fold.middle.y}}),
             shade);
        stroke(
            cr,
            curve({{fold.from.x - 4, fold.from.y + 8}, {fold.middle.x - 4, fold.middle.y}, {fold.to.x - 4, fold.to.y}}),
            3, light);
    }
}

void cloth(cairo_t* cr, const Hero& hero, const Line& area, Colour colour) {
    cel(cr, area, colour, {15, hero.plume.alpha(0.9), 3.8});
    // The pattern is clipped to the area but still runs over the inner half of its outline, hence
    // the contour afterwards.
    within(cr, area, [&] { drawPattern(cr, hero.pattern, colour, hero.trim, 26); });
    contour(cr, area, 3.8);
}

void crossed(cairo_t* cr, const Hero& hero) {
    cloth(cr, hero, torso(), hero.cloth);
    folds(cr, hero);
    lapels(cr, hero);
}

/// A robe under a wide coat whose edges hang straight.
void coat(cairo_t* cr, const Hero& hero) {
    // The robe beneath is the same hero in a copy, with the lining as its cloth; trim and
    // mirroring carry over.
    Hero inner = hero;
    inner.pattern = "plain";
    inner.cloth = hero.lining;
    crossed(cr, inner);
    const Line far = closedCurve({{120, 280, sharp},
                                  {98, 289},
                                  {58, 302},
                                  {30, 332},
                                  {8, 440, sharp},
                                  {104, 440, sharp},
                                  {92, 360},
                                  {108, 300}});
    const Line near = closedCurve({{206, 272, sharp},
                                   {222, 285},
                                   {264, 300},
                                   {294, 336},
                                   {312, 440, sharp},
                                   {206, 440, sharp},
                                   {226, 360},
                                   {214, 310}});
    for (const Line& side : {far, near}) cloth(cr, hero, side, hero.cloth);
    // The wider stroke goes first and leaves a rim of 2 on both sides of the trim.
    wire(cr, curve({{121, 284}, {108, 302}, {93, 360}, {104, 440}}), 9);
    wire(cr, curve({{121, 284}, {108, 302}, {93, 360}, {104, 440}}), 5, hero.trim);
    wire(cr, curve({{207, 276}, {215, 310}, {227, 360}, {206, 440}}), 9);
    wire(cr, curve({{207, 276}, {215, 310}, {227, 360}, {206, 440}}), 5, hero.trim);
    stroke(cr, curve({{66, 318}, {54, 360}, {58, 426}}), 3, darker(hero.cloth, 0.65));
    stroke(cr, curve({{254, 312}, {270, 360}, {262, 426}}), 3.2, darker(hero.cloth, 0.65));
}

void armour(cairo_t* cr, const Hero& hero) {
    drawArmour(cr, hero, torso());
}

/// Tufts lie in two rows round the neck.
void furCollar(cairo_t* cr, Colour fur) {
    const auto row = [&](double wide, double drop, double lift, int tufts, Colour colour) {
        Line rim;
        const auto at = [&](double t, double out) {
            // t runs from the left end of the collar over its lowest point to the right end. The
            // clamp keeps the sine from going negative, since pow with the exponent 0.8 would then
            // give NaN.
            const double a = 3.14159 * std::clamp(t, 0.0, 1.0);
            return Point{161 - std::cos(a) * (wide + out),
                         288 + std::pow(std::sin(a), 0.8) * (drop + out) - lift * std::abs(std::cos(a))};
        };
        for (int i = 0; i <= tufts; ++i) {
            rim.push_back(at(static_cast<double>(i) / tufts, 0));
            if (i == tufts) break;
            // Tips sit 0.35, 0.5 or 0.65 of the way between two roots and stand out by 11 or 15,
            // so that neighbouring tufts differ.
            Point tip = at((i + 0.35 + 0.15 * (i % 3)) / tufts, 11 + 4 * (i % 2));
            tip.sharp = true;
            rim.push_back(tip);
        }
        // The rim ended on the right, so the neckline is added from right to left to close the
        // shape without crossing itself.
        rim.insert(rim.end(), {{206, 268, sharp}, {188, 290}, {158, 300}, {136, 290}, {118, 272, sharp}});
        const Line area = closedCurve(rim);
        cel(cr, area, colour, {7, lighter(fur, 0.7), 3.3});
        for (int i = 0; i < tufts * 2; ++i) {
            const double t = (i + 0.5) / (tufts * 2);
            const Point root = at(t, -14 - 8 * (i % 2)), end = at(t + 0.012, -1);
            stroke(cr, {root, end}, 2.6, i % 3 ? darker(colour, 0.45) : lighter(colour, 0.45));
        }
    };
    // The wide, dark row goes first because the upper one has to hang over it.
    row(112, 62, 4, 15, darker(fur, 0.22));
    row(88, 38, 14, 12, fur);
}

void furArmour(cairo_t* cr, const Hero& hero) {
    armour(cr, hero);
    furCollar(cr, mix(hero.lining, rgb(0x8a6a50), 0.55));
}

void peasant(cairo_t* cr, const Hero& hero) {
    Hero plain = hero;
    // The copy keeps the dress name, by which lapels() chooses the plain band over the braid.
    plain.trim = darker(hero.cloth, 0.3);
    crossed(cr, plain);
    const Line patch = {{216, 356}, {252, 350}, {258, 386}, {222, 392}};
    cel(cr, patch, lighter(hero.cloth, 0.25), {0, {}, 2.4});
    for (int i = 0; i < 4; ++i) wire(cr, {{218.0 + i * 10, 351.0 - i * 1.5}, {219.0 + i * 10, 360.0 - i * 1.5}}, 1.8);
}

}  // namespace

void drawClothesBehind(cairo_t* cr, const Hero& hero) {
    if (hero.dress != "armour" && hero.dress != "fur-armour") return;
    // A cloak blows out behind the shoulders.
    cel(cr,
        closedCurve({{120, 284, sharp},
                     {50, 290},
                     {6, 330},
                     {-20, 440, sharp},
                     {330, 440, sharp},
                     {322, 340},
                     {286, 292},
                     {210, 270, sharp}}),
        darker(hero.plume, 0.25), {14, lighter(hero.plume, 0.3), 3.6});
}

void drawClothes(cairo_t* cr, const Hero& hero) {
    using Draw = void (*)(cairo_t*, const Hero&);
    static const std::map<std::string, Draw> dresses = {
        {"robe", crossed}, {"coat", coat}, {"armour", armour}, {"fur-armour", furArmour}, {"peasant", peasant},
    };
    cairo_save(cr);
    // A point x lands at kMiddle - 9 + bulk * (x - kMiddle), so the body widens evenly about its
    // middle: at bulk 1.2, 158 goes to 149 and 208 to 209. Heights only move down by 8.
    cairo_translate(cr, kMiddle - 9, 8);
    cairo_scale(cr, hero.bulk, 1);
    cairo_translate(cr, -kMiddle, 0);
    // An unknown dress name falls back to the crossed robe.
    const auto found = dresses.find(hero.dress);
    neck(cr, hero);
    (found != dresses.end() ? found->second : crossed)(cr, hero);
    cairo_restore(cr);
}

}  // namespace art::inked

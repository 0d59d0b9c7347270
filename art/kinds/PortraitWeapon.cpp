/*
 * Draws a hero's weapon from flat shapes in a space where its blade stands on the origin and
 * points up. A table leads from the weapon's name to its drawing routine and to its place behind
 * the hero. One entry point draws at the origin that the caller has set; another moves, leans and
 * enlarges the weapon itself and stays out when the pose is armed. A name that isn't in the table
 * draws nothing.
 */
#include <cmath>
#include <map>

#include "PortraitAttribute.h"
#include "PortraitPose.h"

namespace art::inked {
namespace {

const Colour kSteel = rgb(0xc9d3dc);
const Colour kWood = rgb(0x6b3520);

Cel shine(double line = 3) {
    return {5, {1, 1, 1, 0.95}, line};
}

// Two passes along one line give the shaft its border: 6.2 over 10.5 leaves 2.15 on either side.
void shaft(cairo_t* cr, Colour wood = kWood) {
    wire(cr, {{0, -4}, {0, 380}}, 10.5);
    wire(cr, {{0, -4}, {0, 380}}, 6.2, wood);
    wire(cr, {{-1.6, -4}, {-1.6, 380}}, 1.5, lighter(wood, 0.5));
}

void socket(cairo_t* cr) {
    cel(cr, closedCurve({{-7, 14, sharp}, {-8, 2}, {-5, -8, sharp}, {5, -8, sharp}, {8, 2}, {7, 14, sharp}}), kGold,
        shine(2.6));
}

void tassel(cairo_t* cr, Colour colour) {
    tress(cr, curve({{-6, 10}, {-16, 24}, {-14, 46}}), curve({{6, 10}, {17, 24}, {12, 50}}), colour, 4, 2.6);
}

// Polearms: the blade stands on the origin and points up.

void spear(cairo_t* cr, const Hero& hero) {
    shaft(cr);
    tassel(cr, hero.plume);
    cel(cr, closedCurve({{-5, -4, sharp}, {-14, -28}, {-8, -54}, {0, -86, sharp}, {8, -54}, {14, -28}, {5, -4, sharp}}),
        kSteel, shine());
    stroke(cr, {{0, -8}, {0, -72}}, 2.4);
    // The socket comes last because it hides the joint: it spans -8 to 14, while blade and shaft
    // both end at -4.
    socket(cr);
}

void staff(cairo_t* cr, const Hero& hero) {
    wire(cr, curve({{0, 380}, {0, 0}, {-4, -40}, {8, -72}, {-8, -88}, {-22, -74}}), 13);
    wire(cr, curve({{0, 380}, {0, 0}, {-4, -40}, {8, -72}, {-8, -88}, {-22, -74}}), 8, rgb(0x8a5a30));
    cel(cr, closedCurve({{8, -24, sharp}, {2, -10}, {14, -2}, {4, 16}, {18, 28}, {32, 14}, {22, -2}, {28, -14}}),
        rgb(0xc98a3a), shine(2.8));
    wire(cr, {{10, -26}, {4, -44}}, 2.4, hero.plume);
}

void banner(cairo_t* cr, const Hero& hero) {
    shaft(cr);
    // Carries the pole on above the shaft, which ends at -4; starting at 4 makes the two overlap,
    // so no gap shows.
    wire(cr, {{0, 4}, {0, -84}}, 10.5);
    wire(cr, {{0, 4}, {0, -84}}, 6.2, kWood);
    const Line flag = closedCurve(
        {{-4, -86, sharp}, {-36, -94}, {-66, -78, sharp}, {-58, -50}, {-68, -20, sharp}, {-36, -30}, {-4, -20, sharp}});
    cel(cr, flag, hero.plume, {7, {}, 3.2});
    cel(cr, {{-4, -84}, {0, -108}, {5, -84}}, kGold, shine(2.6));
}

void sabre(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    // This turn adds to the lean in the table: behind a hero the sabre stands at 0.16 + 0.12 =
    // 0.28 radians.
    cairo_rotate(cr, 0.16);
    cel(cr,
        closedCurve({{-15, 10, sharp}, {-16.5, -50}, {-19.5, -92}, {12, -122, sharp}, {12, -60}, {10.5, 10, sharp}}),
        kSteel, shine(3.2));
    stroke(cr, {{4, 4}, {4, -96}}, 2);
    cel(cr, closedCurve({{-22, 20, sharp}, {-24, 8}, {0, 12}, {24, 8}, {22, 20, sharp}, {0, 24}}), kGold, shine(2.8));
    wire(cr, {{0, 22}, {0, 66}}, 12);
    wire(cr, {{0, 22}, {0, 66}}, 7.5, hero.plume);
    cairo_restore(cr);
}

struct Held {
    void (*draw)(cairo_t*, const Hero&);
    double x, y, lean, scale;
};

/// Each weapon with its place behind a hero who doesn't hold it.
const Held* find(const Hero& hero) {
    static const std::map<std::string, Held> weapons = {
        {"spear", {spear, 258, 118, 0.1, 1}},
        {"staff", {staff, 262, 118, 0.06, 1}},
        {"banner", {banner, 286, 150, 0.03, 1}},
        {"sabre", {sabre, 246, 186, 0.12, 1.15}},

    };
    // The pointer leads into a static map that nothing changes, so it stays valid; callers have to
    // test for null.
    const auto found = weapons.find(hero.weapon);
    return found == weapons.end() ? nullptr : &found->second;
}

}  // namespace

void drawWeapon(cairo_t* cr, const Hero& hero) {
    if (const Held* weapon = find(hero)) weapon->draw(cr, hero);
}

void drawWeaponBehind(cairo_t* cr, const Hero& hero) {
    const Held* weapon = find(hero);
    if (!weapon || poseOf(hero).armed) return;
    cairo_save(cr);
    // Cairo applies these to the drawing in reverse: it is scaled and turned about its own origin,
    // then moved to its place.
    cairo_translate(cr, weapon->x, weapon->y);
    cairo_rotate(cr, weapon->lean);
    cairo_scale(cr, weapon->scale * 1.12, weapon->scale * 1.12);
    weapon->draw(cr, hero);
    cairo_restore(cr);
}

void drawWeaponInFront(cairo_t* cr, const Hero& hero) {
    drawAttribute(cr, hero);
}

}  // namespace art::inked

#include "Portrait.h"

#include "PortraitHero.h"

#include <algorithm>
#include <vector>

namespace art {
namespace {

using namespace portrait;

constexpr double kWide = 300, kHigh = 420;

void onHead(cairo_t* cr, const Hero& hero, void (*draw)(cairo_t*, const Hero&), bool stretch) {
    cairo_save(cr);
    cairo_translate(cr, kHeadX, kHeadY);
    cairo_scale(cr, kHeadScale, kHeadScale);
    // The head turns on the neck.
    cairo_translate(cr, 10, 60);
    cairo_rotate(cr, hero.tilt);
    cairo_translate(cr, -10, -60);
    if (stretch) cairo_scale(cr, buildOf(hero).width, 1);
    draw(cr, hero);
    cairo_restore(cr);
}

void drawHero(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    if (hero.mirrored) {
        cairo_translate(cr, kWide, 0);
        cairo_scale(cr, -1, 1);
    }
    drawScenery(cr, hero);
    drawWeaponBehind(cr, hero);
    drawClothesBehind(cr, hero);
    onHead(cr, hero, drawHeadgearBehindHead, true);
    onHead(cr, hero, drawHairBehindHead, true);
    drawClothes(cr, hero);
    onHead(cr, hero, drawFaceOnHead, false);
    onHead(cr, hero, drawHairOnHead, true);
    onHead(cr, hero, drawHeadgearOnHead, true);
    onHead(cr, hero, drawBeardOnHead, false);
    drawWeaponInFront(cr, hero);
    drawForeground(cr, hero);
    cairo_restore(cr);
}

std::vector<std::string> letters(const std::string& text) {
    std::vector<std::string> out;
    for (const char c : text) {
        if ((c & 0xC0) != 0x80) out.emplace_back();
        if (!out.empty()) out.back() += c;
    }
    return out;
}

/// The name runs down a lacquered strip on the side that the hero looks to, away from his weapon.
void drawNameStrip(cairo_t* cr, const Hero& hero) {
    const std::vector<std::string> name = letters(hero.name);
    if (name.empty()) return;
    const double size = name.size() > 3 ? 23 : 29, step = size * 1.08, wide = 38;
    const double x = hero.mirrored ? kWide - wide - 9 : 9, y = 0, bottom = 15 + step * static_cast<double>(name.size()) + 9;
    const Colour lacquer = mix(hero.faction == "wu" ? rgb(0x9c1f1c) : darker(hero.plume, 0.45), rgb(0x1a0f14), 0.15);
    const Line strip = {{x, y - 6}, {x + wide, y - 6}, {x + wide, bottom}, {x + wide / 2, bottom + 9}, {x, bottom}};
    cel(cr, strip, lacquer, {0, {}, 3.4});
    const Line edge = {{x + 3.5, y - 6}, {x + wide - 3.5, y - 6}, {x + wide - 3.5, bottom - 2}, {x + wide / 2, bottom + 4.5}, {x + 3.5, bottom - 2}};
    cairo_new_path(cr);
    trace(cr, edge);
    setColour(cr, kGold);
    cairo_set_line_width(cr, 1.3);
    cairo_stroke(cr);

    cairo_select_font_face(cr, "LXGW WenKai", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(cr, size);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    for (std::size_t i = 0; i < name.size(); ++i) {
        cairo_text_extents_t box;
        cairo_text_extents(cr, name[i].c_str(), &box);
        cairo_new_path(cr);
        cairo_move_to(cr, x + wide / 2 - box.x_bearing - box.width / 2, 9 + step * (static_cast<double>(i) + 0.5) - box.y_bearing - box.height / 2);
        cairo_text_path(cr, name[i].c_str());
        setColour(cr, rgb(0xfff1cf));
        cairo_fill_preserve(cr);
        // A little more ink than the font has.
        cairo_set_line_width(cr, 0.9);
        cairo_stroke(cr);
    }
}

void paintPortrait(cairo_t* cr, const Picture& picture) {
    const Hero hero = readHero(picture);
    cairo_scale(cr, picture.width / kWide, picture.height / kHigh);
    drawHero(cr, hero);
    drawNameStrip(cr, hero);
}

void paintHead(cairo_t* cr, const Picture& picture) {
    const Hero hero = readHero(picture);
    constexpr double side = 196, left = 44, top = 62;
    cairo_scale(cr, picture.width / side, picture.height / side);
    cairo_translate(cr, hero.mirrored ? left + side - kWide : -left, -top);
    drawHero(cr, hero);
}

constexpr Kind kKinds[] = {{"portrait", paintPortrait}, {"portrait_head", paintHead}};

}  // namespace

std::span<const Kind> portraitKinds() { return kKinds; }

}  // namespace art

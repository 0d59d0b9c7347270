/*
 * Paints a hero either as a whole card with his name or as a square crop of his face. Both
 * painters read the Hero from the Picture, set up a space in which the full card is 300 by 420
 * units, and call drawHero, which stacks the layers from back to front and lays the paper grain
 * over them. Head layers pass through onHead, which sets up the head's own coordinates for each
 * and restores cairo afterwards. The name strip is drawn outside the mirrored part, so its letters
 * are not reversed.
 */
#include "Portrait.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "../Noise.h"
#include "PortraitHero.h"

namespace art {
namespace {

using namespace portrait;

constexpr double kWide = 300, kHigh = 420;

// Cairo applies the last transform to the points first, so a head layer is stretched, then tilted
// about (10, 60), then scaled and moved to its place. Pass false for a layer that must not take
// the build's width here: the full beard multiplies by it itself and would get it twice.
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

/// The fibres of the block that the picture seems printed from.
void printGrain(cairo_t* cr) {
    constexpr int side = 256;
    // Each thread makes the texture once and keeps it until the thread ends; later pictures only
    // pay for the mask.
    static thread_local const auto grain = [] {
        std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> made(
            cairo_image_surface_create(CAIRO_FORMAT_A8, side, side), cairo_surface_destroy);
        unsigned char* row = cairo_image_surface_get_data(made.get());
        // Rows are stepped by cairo's stride, which can be wider than the pixels in use.
        for (int y = 0; y < side; ++y, row += cairo_image_surface_get_stride(made.get()))
            for (int x = 0; x < side; ++x) {
                // The fibre noise moves about 13 times slower down than across (0.035 against
                // 0.45), which draws it out into upright streaks; the specks are even both ways.
                const float fibre = noise(x * 0.45f, y * 0.035f, 5), speck = noise(x * 0.6f, y * 0.6f, 9);
                // With both smooth results at 1 the alpha is 46 of 255, about 18 %.
                row[x] = static_cast<unsigned char>(26 * smooth(0.45f, 1, fibre) + 20 * smooth(0.6f, 1, speck));
            }
        // Cairo must be told that its pixels were written directly, or it may go on using a stale
        // copy.
        cairo_surface_mark_dirty(made.get());
        return made;
    }();
    cairo_pattern_t* mask = cairo_pattern_create_for_surface(grain.get());
    cairo_pattern_set_extend(mask, CAIRO_EXTEND_REFLECT);
    cairo_matrix_t twice;
    // A pattern matrix leads from the picture to the texture, so a scale of 2 shrinks it: 256
    // pixels cover 128 units, and reflected repeats fill the rest without a hard seam.
    cairo_matrix_init_scale(&twice, 2, 2);
    cairo_pattern_set_matrix(mask, &twice);
    setColour(cr, kPaper);
    cairo_mask(cr, mask);
    cairo_pattern_destroy(mask);
}

void drawHero(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    if (hero.mirrored) {
        // Together these turn x into 300 - x, so the picture flips within its own width.
        cairo_translate(cr, kWide, 0);
        cairo_scale(cr, -1, 1);
    }
    // Later calls cover earlier ones: the back hair must come before the clothes, the face after
    // them, and the beard after the face.
    drawScenery(cr, hero);
    onHead(cr, hero, drawHeadgearBehindHead, true);
    onHead(cr, hero, drawHairBehindHead, true);
    drawWeaponBehind(cr, hero);
    drawClothesBehind(cr, hero);
    drawClothes(cr, hero);
    onHead(cr, hero, drawFaceOnHead, false);
    onHead(cr, hero, drawHairOnHead, true);
    onHead(cr, hero, drawHeadgearOnHead, true);
    onHead(cr, hero, drawBeardOnHead, false);
    drawWeaponInFront(cr, hero);
    drawForeground(cr, hero);
    printGrain(cr);
    cairo_restore(cr);
}

std::vector<std::string> letters(const std::string& text) {
    std::vector<std::string> out;
    for (const char c : text) {
        // In UTF-8 a byte of the form 10xxxxxx continues a letter and other bytes start one, so
        // the six bytes of two Chinese characters give two strings.
        if ((c & 0xC0) != 0x80) out.emplace_back();
        // A continuation byte with no letter before it is dropped.
        if (!out.empty()) out.back() += c;
    }
    return out;
}

/// The name runs down a lacquered strip on the side that the hero looks to, away from his weapon.
void drawNameStrip(cairo_t* cr, const Hero& hero) {
    const std::vector<std::string> name = letters(hero.name);
    if (name.empty()) return;
    // Longer names get smaller letters, so the strip hardly grows: three letters end at 15 + 3 *
    // 31.32 + 9, about 118, and four at about 123.
    const double size = name.size() > 3 ? 23 : 29, step = size * 1.08, wide = 38;
    const double x = hero.mirrored ? kWide - wide - 9 : 9, y = 0,
                 bottom = 15 + step * static_cast<double>(name.size()) + 9;
    const Colour lacquer = mix(hero.faction == "wu" ? rgb(0x9c1f1c) : darker(hero.plume, 0.45), rgb(0x1a0f14), 0.15);
    // The strip starts above the picture's top edge, so its upper outline is out of sight.
    const Line strip = {{x, y - 6}, {x + wide, y - 6}, {x + wide, bottom}, {x + wide / 2, bottom + 9}, {x, bottom}};
    cel(cr, strip, lacquer, {0, {}, 3.4});
    const Line edge = {{x + 3.5, y - 6},
                       {x + wide - 3.5, y - 6},
                       {x + wide - 3.5, bottom - 2},
                       {x + wide / 2, bottom + 4.5},
                       {x + 3.5, bottom - 2}};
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
        // The bearings are taken off so that the ink itself, not the letter's advance box, is
        // centred on the strip and in its step.
        cairo_move_to(cr, x + wide / 2 - box.x_bearing - box.width / 2,
                      9 + step * (static_cast<double>(i) + 0.5) - box.y_bearing - box.height / 2);
        cairo_text_path(cr, name[i].c_str());
        setColour(cr, rgb(0xfff1cf));
        // The path is kept, because the stroke below goes round the same letter.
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
    constexpr double side = 204, left = 36, top = 80;
    cairo_scale(cr, picture.width / side, picture.height / side);
    // The crop spans x 36 to 240. Mirrored, the same part lies at 60 to 264, so the shift becomes
    // 36 + 204 - 300 = -60.
    cairo_translate(cr, hero.mirrored ? left + side - kWide : -left, -top);
    drawHero(cr, hero);
}

constexpr Kind kKinds[] = {{"portrait", paintPortrait}, {"portrait_head", paintHead}};

}  // namespace

// The span looks into a constant array, so it stays valid for the whole run.
std::span<const Kind> portraitKinds() {
    return kKinds;
}

}  // namespace art

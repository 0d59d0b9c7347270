/*
 * Paints a hero in four crops: cut out, scenery alone, a square around the face, and a shield.
 * Each painter reads the hero from the picture, maps the common space of kWide by kHigh onto it,
 * then lays its layers from back to front and ends with the print grain. Groups keep the light and
 * the grain on the pixels they belong to.
 */
#include "Portrait.h"

#include <memory>
#include <span>

#include "../../Noise.h"
#include "../../Shapes.h"
#include "Cast.h"
#include "Light.h"

namespace art {
namespace {

using namespace inked;

/// The fibres of the block that the picture seems printed from.
void printGrain(cairo_t* cr) {
    constexpr int side = 256;
    // Each thread makes its own grain on first use, so no cairo surface is shared between threads.
    static thread_local const auto grain = [] {
        std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> made(
            cairo_image_surface_create(CAIRO_FORMAT_A8, side, side), cairo_surface_destroy);
        unsigned char* row = cairo_image_surface_get_data(made.get());
        for (int y = 0; y < side; ++y, row += cairo_image_surface_get_stride(made.get()))
            for (int x = 0; x < side; ++x) {
                // The fibre noise runs about 13 times faster across than down, which stretches it
                // into upright streaks.
                const float fibre = noise(x * 0.45f, y * 0.035f, 5), speck = noise(x * 0.6f, y * 0.6f, 9);
                row[x] = static_cast<unsigned char>(10 * smooth(0.45f, 1, fibre) + 12 * smooth(0.6f, 1, speck));
            }
        cairo_surface_mark_dirty(made.get());
        return made;
    }();
    cairo_pattern_t* mask = cairo_pattern_create_for_surface(grain.get());
    // Mirrored repeats meet without a seam, though the noise itself isn't made to tile.
    cairo_pattern_set_extend(mask, CAIRO_EXTEND_REFLECT);
    cairo_matrix_t twice;
    cairo_matrix_init_scale(&twice, 2, 2);
    cairo_pattern_set_matrix(mask, &twice);
    setColor(cr, kPaper);
    cairo_mask(cr, mask);
    cairo_pattern_destroy(mask);
}

void mirror(cairo_t* cr) {
    cairo_translate(cr, kWide, 0);
    cairo_scale(cr, -1, 1);
}

/// The light of his faction falls on a hero from behind; warm light from the front leaves his lower half in the shade.
void drawFigure(cairo_t* cr, const Hero& hero) {
    cairo_push_group(cr);
    roleOf(hero).draw(cr, hero);
    // The curve comes before the washes, so it bends only the figure's own colours; deepen and
    // rimmed both need the group still open.
    deepen(cr);
    // Atop keeps the washes within the figure's outline. The pop brings back the operator from
    // before the group.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    wash(cr, {60, 90}, rgb(0xffe2b0).alpha(0.16), {190, 270}, rgb(0xffe2b0).alpha(0));
    wash(cr, {150, 150}, rgb(0x6a2410).alpha(0), {320, 230}, rgb(0x6a2410).alpha(0.22));
    wash(cr, {130, 270}, rgb(0x5a1a10).alpha(0), {190, 430}, rgb(0x5a1a10).alpha(0.3));
    // Last, so that the shade doesn't dim the rim.
    rimmed(cr, factionLight(hero));
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

/// What lies behind a hero runs out before the picture's edges, for where he stands without his kingdom.
void drawScene(cairo_t* cr, const Hero& hero) {
    const Role& role = roleOf(hero);
    if (!role.scene) return;
    cairo_save(cr);
    // The downward fade reaches 0 at 0.8 of the height, so the clip's edge doesn't show.
    cairo_rectangle(cr, 0, 0, kWide, kHigh * 0.8);
    cairo_clip(cr);
    cairo_push_group(cr);
    role.scene(cr, hero);
    // Each fade multiplies what the group holds: at 0.05 across and 0.62 down, 0.3 * 0.7 leaves
    // 0.21, and the final paint about 0.18.
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_IN);
    const std::pair<double, double> aside[] = {{0, 0}, {0.05, 0.3}, {0.16, 1}, {0.84, 1}, {0.95, 0.3}, {1, 0}},
                                    down[] = {{0, 1}, {0.52, 1}, {0.62, 0.7}, {0.72, 0.2}, {0.8, 0}};
    const auto fade = [cr](cairo_pattern_t* way, std::span<const std::pair<double, double>> stops) {
        for (const auto& [at, strength] : stops) cairo_pattern_add_color_stop_rgba(way, at, 0, 0, 0, strength);
        cairo_set_source(cr, way);
        cairo_paint(cr);
        cairo_pattern_destroy(way);
    };
    fade(cairo_pattern_create_linear(0, 0, kWide, 0), aside);
    fade(cairo_pattern_create_linear(0, 0, 0, kHigh), down);
    cairo_pop_group_to_source(cr);
    cairo_paint_with_alpha(cr, 0.86);
    cairo_restore(cr);
}

void paintPortrait(cairo_t* cr, const Picture& picture) {
    const Hero hero = readHero(picture);
    cairo_scale(cr, picture.width / kWide, picture.height / kHigh);
    if (hero.mirrored) mirror(cr);
    cairo_push_group(cr);
    drawScene(cr, hero);
    drawFigure(cr, hero);
    // Grain falls only on what is drawn in the group, not on the empty ground around it.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    printGrain(cr);
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

void paintBackdrop(cairo_t* cr, const Picture& picture) {
    const Hero nobody = readHero(picture);
    cairo_scale(cr, picture.width / kWide, picture.height / kHigh);
    drawScenery(cr, nobody);
    drawForeground(cr, nobody);
    printGrain(cr);
}

void paintHead(cairo_t* cr, const Picture& picture) {
    const Hero hero = readHero(picture);
    const Role& role = roleOf(hero);
    const double side = role.reach * 2, left = role.face.x - role.reach, top = role.face.y - role.reach;
    cairo_scale(cr, picture.width / side, picture.height / side);
    // Both ways put the face in the middle: with face.x 150 and reach 50, x = 150 lands on 50,
    // mirrored or not.
    cairo_translate(cr, hero.mirrored ? left + side - kWide : -left, -top);
    if (hero.mirrored) mirror(cr);
    drawScenery(cr, hero);
    drawScene(cr, hero);
    drawFigure(cr, hero);
    drawForeground(cr, hero);
    printGrain(cr);
}

/// As he stands on the field of a battle: cut to a shield.
void paintOnShield(cairo_t* cr, const Picture& picture) {
    const Hero hero = readHero(picture);
    // The shield is cut in the picture's own units, before the zoom.
    shieldBox(cr, {0, 0, picture.width, picture.height});
    cairo_clip(cr);
    const double zoom = picture.width / 252;
    // Puts the middle of kWide and y = 226 at the picture's centre; 252 units fill its width.
    cairo_translate(cr, picture.width / 2 - kWide / 2 * zoom, picture.height / 2 - 226 * zoom);
    cairo_scale(cr, zoom, zoom);
    drawScenery(cr, hero);
    drawFigure(cr, hero);
    printGrain(cr);
}

constexpr Kind kKinds[] = {{"portrait", paintPortrait},
                           {"portrait_backdrop", paintBackdrop},
                           {"portrait_head", paintHead},
                           {"portrait_shield", paintOnShield}};

}  // namespace

std::span<const Kind> portraitKinds() {
    return kKinds;
}

}  // namespace art

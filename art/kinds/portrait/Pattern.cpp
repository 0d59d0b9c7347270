/*
 * Turns small line drawings, chosen by name, into repeating tiles of thread coverage. The motif
 * functions only add lines to the current path; tileOf stamps that path over one tile with its
 * wrapped copies and strokes it once. From the tile, woven makes a function that can be sampled at
 * any place, while weave paints it flat through the clip. A name that kMotifs lacks gives no
 * thread: a function that returns 0, or no painting.
 */
#include "Pattern.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>

namespace art::inked {
namespace {

constexpr double kPi = std::numbers::pi;

// Each motif adds its lines around the origin, about one unit across.

/// Three curls over a tail of mist.
void clouds(cairo_t* cr) {
    cairo_move_to(cr, -0.44, 0.1);
    cairo_curve_to(cr, -0.44, -0.14, -0.12, -0.16, -0.12, 0.03);
    cairo_curve_to(cr, -0.12, 0.14, -0.28, 0.13, -0.27, 0.03);
    cairo_move_to(cr, -0.2, -0.09);
    cairo_curve_to(cr, -0.16, -0.36, 0.2, -0.36, 0.2, -0.08);
    cairo_curve_to(cr, 0.2, 0.07, 0.01, 0.07, 0.03, -0.06);
    cairo_curve_to(cr, 0.04, -0.12, 0.11, -0.12, 0.11, -0.06);
    cairo_move_to(cr, 0.19, -0.15);
    cairo_curve_to(cr, 0.4, -0.18, 0.4, 0.09, 0.25, 0.07);
    cairo_move_to(cr, -0.44, 0.1);
    cairo_curve_to(cr, -0.32, 0.28, 0.1, 0.12, 0.48, 0.22);
}

void flowers(cairo_t* cr) {
    for (int i = 0; i < 5; ++i) {
        const double a = i * 2 * kPi / 5;
        // Without a new sub-path cairo_arc would draw a line from the last petal's end to this
        // one's start.
        cairo_new_sub_path(cr);
        // A petal is an arc of 4 radians, about 229 degrees, that bulges outwards and stays open
        // towards the middle.
        cairo_arc(cr, std::cos(a) * 0.2, std::sin(a) * 0.2, 0.12, a - 2, a + 2);
    }
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 0.05, 0, 2 * kPi);
}

void bamboo(cairo_t* cr) {
    for (const double a : {-0.5, 0.1, 0.7}) {
        cairo_move_to(cr, 0, -0.3);
        cairo_curve_to(cr, std::sin(a) * 0.2 - 0.1, 0, std::sin(a) * 0.4, 0.1, std::sin(a) * 0.6, 0.36);
        cairo_curve_to(cr, std::sin(a) * 0.4 + 0.12, 0.1, std::sin(a) * 0.2 + 0.08, 0, 0, -0.3);
    }
}

void key(cairo_t* cr) {
    cairo_move_to(cr, -0.4, 0.4);
    cairo_line_to(cr, -0.4, -0.35);
    cairo_line_to(cr, 0.35, -0.35);
    cairo_line_to(cr, 0.35, 0.2);
    cairo_line_to(cr, -0.05, 0.2);
    cairo_line_to(cr, -0.05, -0.05);
}

void dots(cairo_t* cr) {
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 0.08, 0, 2 * kPi);
}

void lattice(cairo_t* cr) {
    // The corners touch the middles of the tile's sides, so the lines run on through the
    // neighbouring repeats as one net.
    cairo_move_to(cr, -0.5, 0);
    cairo_line_to(cr, 0, -0.5);
    cairo_line_to(cr, 0.5, 0);
    cairo_line_to(cr, 0, 0.5);
    cairo_close_path(cr);
    dots(cr);
}

/// A round of eight petals between two rings, as court silk has it.
void medallions(cairo_t* cr) {
    for (const double r : {0.47, 0.39, 0.08}) {
        cairo_new_sub_path(cr);
        cairo_arc(cr, 0, 0, r, 0, 2 * kPi);
    }
    for (int i = 0; i < 8; ++i) {
        const double a = i * kPi / 4;
        const auto at = [&](double r, double turn) { return Point{std::cos(a + turn) * r, std::sin(a + turn) * r}; };
        const Point root = at(0.1, 0), left = at(0.24, -0.5), tip = at(0.34, 0), right = at(0.24, 0.5);
        cairo_move_to(cr, root.x, root.y);
        // Both control points are the same, which pulls this side of the petal out to that one
        // point.
        cairo_curve_to(cr, left.x, left.y, left.x, left.y, tip.x, tip.y);
        cairo_curve_to(cr, right.x, right.y, right.x, right.y, root.x, root.y);
    }
}

/// Rows of arcs; each row stands between those of the next.
void waves(cairo_t* cr) {
    for (const auto& [x, y] : {std::pair{0.0, 0.5}, {-0.5, 0.0}, {0.5, 0.0}, {0.0, -0.5}})
        for (const double r : {0.48, 0.34, 0.2}) {
            cairo_new_sub_path(cr);
            // y points down, so angles around 1.5 pi are the top of the circle.
            cairo_arc(cr, x, y + 0.25, r, 1.17 * kPi, 1.83 * kPi);
        }
}

/// A stem that winds on from one repeat into the next, with a leaf in each bend.
void vine(cairo_t* cr) {
    // The stem leaves at the right edge in the direction in which it enters at the left, so
    // repeats join without a kink.
    cairo_move_to(cr, -0.5, 0);
    cairo_curve_to(cr, -0.3, -0.4, -0.2, -0.4, 0, 0);
    cairo_curve_to(cr, 0.2, 0.4, 0.3, 0.4, 0.5, 0);
    for (const double s : {-1.0, 1.0}) {
        cairo_move_to(cr, s * 0.12, s * 0.18);
        cairo_curve_to(cr, s * 0.16, -s * 0.2, s * 0.4, -s * 0.2, s * 0.34, s * 0.04);
        cairo_curve_to(cr, s * 0.3, s * 0.14, s * 0.2, s * 0.08, s * 0.26, -s * 0.02);
    }
}

/// The tortoise's shell: six-sided plates around a smaller one.
void shell(cairo_t* cr) {
    for (const double r : {0.5, 0.3}) {
        for (int i = 0; i <= 6; ++i) {
            const double a = i * kPi / 3 + kPi / 6, x = std::cos(a) * r, y = std::sin(a) * r;
            i ? cairo_line_to(cr, x, y) : cairo_move_to(cr, x, y);
        }
    }
    dots(cr);
}

// tileOf compares some of these names again to set line width and spacing, so a renamed motif must
// change there too.
constexpr std::pair<const char*, void (*)(cairo_t*)> kMotifs[] = {
    {"clouds", clouds},   {"flowers", flowers},       {"bamboo", bamboo}, {"key", key},   {"dots", dots},
    {"lattice", lattice}, {"medallions", medallions}, {"waves", waves},   {"vine", vine}, {"shell", shell},
};

auto motifNamed(const std::string& name) {
    const auto found =
        std::find_if(std::begin(kMotifs), std::end(kMotifs), [&](const auto& m) { return m.first == name; });
    return found != std::end(kMotifs) ? found->second : nullptr;
}

constexpr int kTile = 64;

/// One repeat of a motif, null for an unknown one.
std::shared_ptr<cairo_surface_t> tileOf(const std::string& motif) {
    const auto draw = motifNamed(motif);
    if (!draw) return nullptr;
    std::shared_ptr<cairo_surface_t> tile(cairo_image_surface_create(CAIRO_FORMAT_A8, kTile, kTile),
                                          cairo_surface_destroy);
    cairo_t* cr = cairo_create(tile.get());
    cairo_scale(cr, kTile, kTile);
    cairo_set_line_width(cr, motif == "medallions" ? 0.026 : 0.055);
    // What stands over an edge comes in again on the other side; loose motifs fill the corners between them too.
    const bool loose = motif == "clouds" || motif == "flowers" || motif == "medallions";
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x)
            for (const double off : {0.0, 0.5}) {
                if (off > 0 && !loose) continue;
                // Save and restore reset the matrix but not the path, so the copies gather in it.
                cairo_save(cr);
                cairo_translate(cr, 0.5 + x + off, 0.5 + y + off);
                // Only the path shrinks; the line keeps its width, since the stroke comes after
                // the restore.
                if (loose) cairo_scale(cr, 0.66, 0.66);
                draw(cr);
                cairo_restore(cr);
            }
    // One stroke for all copies: where they overlap, coverage isn't added twice.
    cairo_stroke(cr);
    cairo_destroy(cr);
    cairo_surface_flush(tile.get());
    return tile;
}

}  // namespace

std::function<double(double, double)> woven(const std::string& motif) {
    const auto tile = tileOf(motif);
    if (!tile) return [](double, double) { return 0.0; };
    // The function shares ownership of the tile, so it may outlive this call and be copied without
    // a redraw.
    return [tile](double u, double v) {
        const unsigned char* data = cairo_image_surface_get_data(tile.get());
        const int stride = cairo_image_surface_get_stride(tile.get());
        // floor wraps negative places too: u = -0.25 becomes 0.75, which is x = 48.
        const double x = (u - std::floor(u)) * kTile, y = (v - std::floor(v)) * kTile;
        const int px = static_cast<int>(x), py = static_cast<int>(y);
        const double fx = x - px, fy = y - py;
        // The remainder blends the last column into the first: u = 0.99 gives x = 63.36, so column
        // 63 counts 0.64 and column 0 counts 0.36. Rows are stride bytes apart, which may be more
        // than kTile.
        const auto at = [&](int dx, int dy) { return data[(py + dy) % kTile * stride + (px + dx) % kTile] / 255.0; };
        return (at(0, 0) * (1 - fx) + at(1, 0) * fx) * (1 - fy) + (at(0, 1) * (1 - fx) + at(1, 1) * fx) * fy;
    };
}

void weave(cairo_t* cr, const std::string& motif, Color thread, double size, double lean) {
    const auto tile = tileOf(motif);
    if (!tile) return;
    cairo_pattern_t* cloth = cairo_pattern_create_for_surface(tile.get());
    cairo_pattern_set_extend(cloth, CAIRO_EXTEND_REPEAT);
    cairo_matrix_t way;
    // The matrix leads from the cloth to the tile, hence the division: at size 32 one unit covers
    // 2 tile pixels, and 32 units a whole repeat. size must not be 0.
    cairo_matrix_init_scale(&way, kTile / size, kTile / size);
    cairo_matrix_rotate(&way, lean);
    cairo_pattern_set_matrix(cloth, &way);
    setColor(cr, thread);
    cairo_mask(cr, cloth);
    cairo_pattern_destroy(cloth);
}

}  // namespace art::inked

#include <cmath>

#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "Families.h"

namespace art {
namespace {

constexpr double kShadow = 8;

/// A ruyi cloud: three curls that grow out of a corner at (0, 0), as the fittings of old chests have them.
void cloudFitting(cairo_t* c, double size) {
    cairo_move_to(c, 0, 0);
    cairo_line_to(c, size, 0);
    cairo_curve_to(c, size * 1.08, size * 0.20, size * 0.92, size * 0.34, size * 0.74, size * 0.27);
    cairo_curve_to(c, size * 0.80, size * 0.52, size * 0.66, size * 0.66, size * 0.50, size * 0.50);
    cairo_curve_to(c, size * 0.66, size * 0.66, size * 0.52, size * 0.80, size * 0.27, size * 0.74);
    cairo_curve_to(c, size * 0.34, size * 0.92, size * 0.20, size * 1.08, 0, size);
    cairo_close_path(c);
}

/// The lid's inner side, leaning back: narrower above, under a flat arch.
void lid(cairo_t* c, const Box& box, double lean) {
    const double low = box.y + box.height, rise = box.height * 0.22;
    cairo_move_to(c, box.x, low);
    cairo_line_to(c, box.x + lean, box.y + rise);
    cairo_curve_to(c, box.x + box.width * 0.3, box.y - rise * 0.3, box.x + box.width * 0.7, box.y - rise * 0.3,
                   box.x + box.width - lean, box.y + rise);
    cairo_line_to(c, box.x + box.width, low);
    cairo_close_path(c);
}

/// An open casket with niches of silk in which something glows. Reads: lid (its height), band (the rim's width), niches
/// (columns, rows, the step from one to the next to the right and down, their width and height), silk, light.
void paintCasket(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const double top = params.value("lid", 80.0), band = params.value("band", 20.0);
    const auto& niches = params.at("niches");
    const int columns = niches[0], rows = niches[1];
    const double stepX = niches[2], stepY = niches[3], width = niches[4], height = niches[5];
    const Color silk = colorNamed(params.value("silk", "#1b2348")),
                light = colorNamed(params.value("light", "#3fb8d0"));
    const Material &gold = materialNamed("sungold"), &lacquer = materialNamed("red");

    const Box body{kShadow, top, picture.width - 2 * kShadow, picture.height - top - kShadow};
    const auto filled = [&](const std::function<void(cairo_t*)>& outline) {
        return canvas.shape([&](cairo_t* c) {
            outline(c);
            cairo_fill(c);
        });
    };
    const auto lined = [&](double thick, const std::function<void(cairo_t*)>& outline) {
        return canvas.shape([&](cairo_t* c) {
            cairo_set_line_width(c, thick);
            outline(c);
            cairo_stroke(c);
        });
    };

    // The lid stands behind the casket.
    const Box back{body.x + 10, kShadow, body.width - 20, top + 12};
    const Mask lidShape = filled([&](cairo_t* c) { lid(c, back, 16); });
    canvas.halo(lidShape, {0, 0, 0, 0.8f}, 6, 0, 2);
    canvas.lay(lidShape, lacquer, 3);
    const Box lining{back.x + 13, back.y + 12, back.width - 26, back.height - 12};
    const Mask silkLid = filled([&](cairo_t* c) { lid(c, lining, 14); });
    const auto cloth = [&](float x, float y) {
        // Woven threads, and folds that catch the light.
        const float fold = cloud(x / 46, y / 22, canvas.seed(), 3),
                    thread = 0.94f + 0.12f * grain(static_cast<int>(x * 2), static_cast<int>(y * 2), 5);
        return lit(silk, (0.55f + 0.9f * fold) * thread);
    };
    canvas.fill(silkLid, cloth);
    canvas.fill(silkLid, [&](float x, float y) {
        const float u = (x - canvas.width() / 2) / canvas.width(),
                    v = (y - static_cast<float>(top)) / static_cast<float>(top);
        return withAlpha(light, 0.42f * std::exp(-(u * u * 9 + v * v * 2.2f)));
    });
    const Mask lidEdge = lined(2, [&](cairo_t* c) { lid(c, lining, 14); });
    canvas.lay(lidEdge, gold, 0.8f);
    canvas.lay(lined(2.4,
                     [&](cairo_t* c) {
                         lid(c, {back.x + 2, back.y + 2, back.width - 4, back.height}, 16);
                     }),
               gold, 0.9f);

    // The casket: a lacquered rim between two edges of gold.
    const Mask outer = filled([&](cairo_t* c) { roundBox(c, body, 14); });
    canvas.halo(outer, {0, 0, 0, 0.85f}, 7, 0, 2);
    canvas.lay(outer, lacquer, 7);
    const Box tray = body.inset(band);
    const Mask inside = filled([&](cairo_t* c) { roundBox(c, tray, 6); });
    canvas.fill(inside, cloth);
    const Mask deep = inside.blurred(16 * canvas.scale());
    canvas.fill(inside, [&](float x, float y) {
        return Color{0, 0, 0, 0.75f * (1 - smooth(0.5f, 1, deep.sample(x * canvas.scale(), y * canvas.scale(), true)))};
    });
    canvas.lay(lined(3, [&](cairo_t* c) { roundBox(c, body.inset(2), 13); }), gold, 1.3f);
    canvas.lay(lined(3, [&](cairo_t* c) { roundBox(c, tray, 6); }), gold, 1.3f);

    const auto eachNiche = [&](const std::function<void(const Box&)>& visit) {
        for (int i = 0; i < columns * rows; ++i) {
            const double x = tray.centerX() + (i % columns - (columns - 1) / 2.0) * stepX;
            const double y = tray.centerY() + (i / columns - (rows - 1) / 2.0) * stepY;
            visit({x - width / 2, y - height / 2, width, height});
        }
    };
    const Mask hollows = canvas.shape([&](cairo_t* c) {
        eachNiche([&](const Box& niche) { roundBox(c, niche, 10); });
        cairo_fill(c);
    });
    const Mask depth = hollows.blurred(9 * canvas.scale());
    canvas.fill(hollows, lit(silk, 0.25f));
    canvas.fill(hollows, [&](float x, float y) {
        const float inward = smooth(0.55f, 0.98f, depth.sample(x * canvas.scale(), y * canvas.scale(), true));
        return withAlpha(light, 0.34f * inward * inward * cloud(x / 18, y / 30, canvas.seed() + 9, 3));
    });
    canvas.halo(hollows, withAlpha(light, 0.35f), 3);
    canvas.lay(canvas.shape([&](cairo_t* c) {
        cairo_set_line_width(c, 1.8);
        eachNiche([&](const Box& niche) { roundBox(c, niche.inset(-1), 11); });
        cairo_stroke(c);
    }),
               gold, 0.8f);

    // Fittings: clouds of gold on the corners, studs along the rim, a jade clasp in front.
    const Mask fittings = canvas.shape([&](cairo_t* c) {
        eachCorner(c, body, [&] { cloudFitting(c, band * 2.6); });
        cairo_fill(c);
    });
    Mask plates = fittings;
    plates.times(outer);
    canvas.halo(plates, {0, 0, 0, 0.8f}, 2.5f, 0, 1);
    canvas.lay(plates, materialNamed("gold"), 3);
    // A cloud within the cloud, chased into the metal.
    const Mask chased = canvas.shape([&](cairo_t* c) {
        cairo_set_line_width(c, 1.6);
        eachCorner(c, body.inset(5), [&] {
            cloudFitting(c, band * 1.8);
            cairo_stroke(c);
            cairo_arc(c, band * 0.55, band * 0.55, band * 0.24, 0, 2 * M_PI);
            cairo_fill(c);
        });
    });
    canvas.halo(chased, {0.16f, 0.07f, 0.02f, 0.9f}, 1.2f, 0, 1);
    canvas.lay(chased, gold, 0.8f);
    const Mask studs = canvas.shape([&](cairo_t* c) {
        const double middle = band / 2;
        for (int i = -2; i <= 2; ++i) {
            const double x = body.centerX() + i * body.width / 7.2, y = body.centerY() + i * body.height / 7.2;
            if (i != 0) {
                diamond(c, x, body.y + middle, 4.5);
                diamond(c, x, body.y + body.height - middle, 4.5);
            }
            diamond(c, body.x + middle, y, 4.5);
            diamond(c, body.x + body.width - middle, y, 4.5);
        }
        cairo_fill(c);
    });
    canvas.halo(studs, {0, 0, 0, 0.8f}, 1.5f, 0, 0.8f);
    canvas.lay(studs, gold, 1.8f);

    const double claspY = body.y + body.height - band / 2;
    const auto disc = [&](double radius) {
        return filled([&](cairo_t* c) { cairo_arc(c, body.centerX(), claspY - 2, radius, 0, 2 * M_PI); });
    };
    canvas.halo(disc(17), {0, 0, 0, 0.85f}, 3, 0, 1.5f);
    canvas.lay(disc(17), gold, 4);
    canvas.halo(disc(10), withAlpha(light, 0.9f), 4);
    canvas.lay(disc(10.5), materialNamed("jade"), 6);
}

constexpr Kind kKinds[] = {{"casket", paintCasket}};

}  // namespace

std::span<const Kind> casketKinds() {
    return kKinds;
}

}  // namespace art

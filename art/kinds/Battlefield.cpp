#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "Families.h"

#include <cmath>

namespace art {

namespace {

/// The ground as a bird sees it, with the river that parts the two armies. Reads: season (earth or snow).
void paintBattleground(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const bool snow = picture.params.value("season", "earth") == std::string("snow");
    const Color low = rgb(snow ? 0x27313d : 0x3a2818), middle = rgb(snow ? 0x5d6d7c : 0x6b4a2a),
                high = rgb(snow ? 0xaab8c2 : 0x9a7244);
    const Color water = rgb(snow ? 0x16283a : 0x1c2a2a), foam = rgb(snow ? 0xd8ecf4 : 0xb8b088);
    const float width = canvas.width(), height = canvas.height();
    const uint32_t seed = canvas.seed();
    const auto relief = [&](float x, float y) {
        const float bend = cloud(x / 160, y / 160, seed + 1, 3) * 2;
        return cloud(x / 90 + bend, y / 60 + bend, seed, 6);
    };
    canvas.fill(canvas.all(), [&](float x, float y) {
        const float ground = relief(x, y);
        const float slope = (relief(x - 1.5f, y - 1.5f) - ground) * 7;
        Color color = ground < 0.5f ? mix(low, middle, ground * 2) : mix(middle, high, (ground - 0.5f) * 1.6f);
        color = lit(color, 0.72f + slope + 0.16f * noise(x / 1.3f, y / 1.3f, seed + 3));
        const float course = height / 2 + (cloud(x / 210, 0.5f, seed + 5, 3) - 0.5f) * 46;
        const float bank = std::abs(y - course) + (cloud(x / 26, y / 26, seed + 6, 3) - 0.5f) * 14;
        const float ripple = cloud(x / 46, y / 5, seed + 7, 4);
        const Color wet = mix(water, foam, 0.28f * smooth(0.5f, 0.75f, ripple));
        color = mix(color, low, 0.7f * smooth(34, 16, bank));
        color = mix(color, foam, 0.45f * std::exp(-std::pow((bank - 17) / 1.8f, 2.0f)));
        color = mix(color, wet, smooth(17, 14, bank));
        // Lamps hang over the field: their light is warm, and falls off towards the edges.
        const float away = std::hypot(x / width - 0.5f, (y / height - 0.5f) * 0.9f) * 2;
        color = mix(color, {color.r * 1.14f, color.g, color.b * 0.8f, 1}, smooth(1.0f, 0.2f, away));
        return lit(color, 0.32f + 1.45f * smooth(1.2f, 0.1f, away));
    });
}

/// One half of the tally that lets a general move his troops. Reads: half (1 left, 2 right), material, glow.
void paintTally(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const double x = picture.width / 2, y = picture.height / 2, outer = std::min(x, y) - 6, inner = outer * 0.74;
    const bool left = params.value("half", 1) == 1;
    const auto crescent = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            const double from = left ? M_PI / 2 + 0.12 : -M_PI / 2 + 0.12, to = from + M_PI - 0.24;
            cairo_arc(c, x, y, outer - inset, from, to);
            cairo_arc_negative(c, x, y, inner + inset, to, from);
            cairo_close_path(c);
            cairo_fill(c);
        });
    };
    const Mask shape = crescent(0);
    if (params.contains("glow")) {
        canvas.halo(shape, colorNamed(params["glow"]), 6, 0, 0, 1.6f);
        canvas.fill(shape, withAlpha(colorNamed(params["glow"]), 0.5f));
        return;
    }
    canvas.halo(shape, {0, 0, 0, 0.8f}, 2, 0, 1);
    canvas.lay(shape, materialNamed(params.value("material", "amber")), 3.5f);
}

/// A place for a card, pressed into the ground. Reads: color (of its edge), lit.
void paintLane(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const bool lit = picture.params.value("lit", false);
    const Color edge = colorNamed(picture.params.value("color", "gold"));
    const Box box = Box{0, 0, picture.width, picture.height}.inset(lit ? 8 : 4);
    const auto shield = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            shieldBox(c, box.inset(inset));
            cairo_fill(c);
        });
    };
    const Mask body = shield(0), soft = body.blurred(9 * canvas.scale());
    Mask line = body;
    line.without(shield(lit ? 3.5 : 2.5));
    if (lit) canvas.halo(line, edge, 7, 0, 0, 1.8f);
    canvas.fill(body, [&](float x, float y) {
        const float wall = 1 - smooth(0.5f, 1, soft.sample(x * canvas.scale(), y * canvas.scale(), true));
        return lit ? withAlpha(edge, 0.12f + 0.4f * wall) : Color{0.05f, 0.02f, 0.01f, 0.32f + 0.45f * wall};
    });
    if (lit) return canvas.fill(line, edge);
    canvas.lay(line, materialNamed("gold"), 1.2f);
    Mask inner = shield(6);
    inner.without(shield(7));
    canvas.fill(inner, withAlpha(edge, 0.4f));
}

/// A ring between two radii around a lord's portrait, which stands a little above the middle.
Mask ringAround(const Canvas& canvas, double outer, double inner) {
    const auto disc = [&](double radius) {
        return canvas.shape([&](cairo_t* c) {
            cairo_arc(c, canvas.width() / 2, canvas.height() / 2, radius, 0, 2 * M_PI);
            cairo_fill(c);
        });
    };
    Mask ring = disc(outer);
    ring.without(disc(inner));
    return ring;
}

constexpr double kPanelRadius = 86, kTrackOuter = 82, kTrackInner = 71;

/// Where a lord stands: a track for his health around him and a plate for its number. Reads: material.
void paintLordPanel(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Material& material = materialNamed(picture.params.value("material", "red"));
    const Mask body = ringAround(canvas, kPanelRadius, kTrackInner - 2);
    canvas.halo(body, {0, 0, 0, 0.85f}, 4, 0, 1.5f);
    canvas.fill(body, rgb(0x140808));
    canvas.lay(ringAround(canvas, kPanelRadius, kTrackOuter), material, 2);
    canvas.lay(ringAround(canvas, kTrackOuter + 0.8, kTrackOuter - 0.8), materialNamed("gold"), 0.7f);
    const bool above = picture.params.value("plate", "") == "above";
    const Box plate{picture.width / 2 - 37, above ? 13 : picture.height - 43, 74, 30};
    const auto plated = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            plaqueBox(c, plate.inset(inset), 9);
            cairo_fill(c);
        });
    };
    const Mask inside = plated(2);
    Mask rim = plated(0);
    canvas.halo(rim, {0, 0, 0, 0.9f}, 3);
    rim.without(inside);
    canvas.lay(inside, material, -2);
    canvas.fill(inside, {0, 0, 0, 0.45f});
    canvas.lay(rim, materialNamed("gold"), 1);
}

/// The health that fills the track.
void paintHealthRing(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Mask ring = ringAround(canvas, kTrackOuter - 1.5, kTrackInner + 0.5);
    canvas.lay(ring, materialNamed("flame"), 4);
    canvas.fill(ring, [&](float x, float y) {
        return Color{1, 0.35f, 0.2f, 0.35f * cloud(x / 9, y / 9, canvas.seed(), 3)};
    });
}

/// A long arrow that fades towards its tail. Reads: color.
void paintAim(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double w = picture.width, h = picture.height;
    const Color color = colorNamed(picture.params.value("color", "#ffb030"));
    const Mask arrow = canvas.shape([&](cairo_t* c) {
        cairo_move_to(c, w / 2, 8);
        cairo_line_to(c, w - 10, w * 0.75);
        cairo_line_to(c, w * 0.66, w * 0.62);
        cairo_line_to(c, w * 0.60, h - 6);
        cairo_line_to(c, w * 0.40, h - 6);
        cairo_line_to(c, w * 0.34, w * 0.62);
        cairo_line_to(c, 10, w * 0.75);
        cairo_close_path(c);
        cairo_fill(c);
    });
    const auto strength = [&](float y) { return smooth(canvas.height(), canvas.height() * 0.25f, y); };
    const Mask soft = arrow.blurred(6 * canvas.scale());
    canvas.fill(canvas.all(), [&](float x, float y) {
        return withAlpha(lit(color, 0.6f),
                         0.9f * strength(y) * soft.sample(x * canvas.scale(), y * canvas.scale(), true));
    });
    canvas.fill(arrow, [&](float x, float y) {
        const float core = std::exp(-std::pow((x - canvas.width() / 2) / canvas.width() * 6, 2.0f));
        return withAlpha(mix(color, {1, 0.97f, 0.85f, 1}, core * 0.8f), strength(y));
    });
}

/// Burst ground. Reads: color.
void paintCrater(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color hollow = colorNamed(picture.params.value("color", "#1a0f08"));
    const float half = canvas.width() / 2;
    canvas.fill(canvas.all(), [&](float x, float y) {
        const float dx = (x - half) / half, dy = (y - half) / half;
        const float out = std::hypot(dx, dy), angle = std::atan2(dy, dx);
        const float crack = noise(std::cos(angle) * 5 + 9, std::sin(angle) * 5 + 9, canvas.seed());
        const float rim = 0.45f + 0.38f * crack * crack;
        const float scree = cloud(x / 9, y / 9, canvas.seed() + 1, 4);
        const Color color = mix(hollow, lit(hollow, 5), scree * smooth(rim * 0.4f, rim, out));
        return withAlpha(color, smooth(rim + 0.1f, rim - 0.06f, out + (scree - 0.5f) * 0.2f) * smooth(1, 0.9f, out));
    });
}

constexpr Kind kKinds[] = {{"battleground", paintBattleground},
                           {"tally", paintTally},
                           {"crater", paintCrater},
                           {"aim", paintAim},
                           {"lane", paintLane},
                           {"lordpanel", paintLordPanel},
                           {"healthring", paintHealthRing}};

}  // namespace

std::span<const Kind> battlefieldKinds() {
    return kKinds;
}

}  // namespace art

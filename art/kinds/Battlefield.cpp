/*
 * Paints what a battle stands on and shows: the ground, places for cards and lords, the health
 * ring, tallies, arrows and craters. Most painters open a Canvas, cut masks out of cairo paths and
 * then put down shadow, body and edge in that order, as later layers cover earlier ones. The
 * ground is computed dot by dot from noise with the picture's seed, and one river function decides
 * where the water runs, which side a spot belongs to and where nothing may grow. battlefieldKinds
 * hands out the table that ties each painter to its name.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "Families.h"
#include "portrait/Scenes.h"

#include <cmath>

namespace art {

namespace {

/// A battlefield by daylight and by night: what it is made of, and the light that each army brings along.
struct Season {
    // Ground colours by height: hollows, level ground and ridges.
    Color low, middle, high;
    Color growth;
    Color water, foam;
    // The colour of the light on either side of the river, applied by seen.
    Color ours, theirs;

    /// Our fires burn on this side; the enemy stands in the blue of the evening.
    Color seen(const Color& color, bool byUs) const {
        const Color& light = byUs ? ours : theirs;
        // The colour's brightness, with green weighing most. A grey of 0.5 gives 1.35 * 0.5 =
        // 0.675, so the mix goes towards the army's light at about that strength. The enemy's side
        // takes 78 percent of it and loses most of its own colour, ours only 40.
        const float level = 1.35f * (0.4f * color.r + 0.45f * color.g + 0.15f * color.b);
        return mix(color, {light.r * level, light.g * level, light.b * level, 1}, byUs ? 0.4f : 0.78f);
    }
};
constexpr Season kEarth{rgb(0x4a3220), rgb(0x9a6c3c), rgb(0xd2a468), rgb(0x5c6a30),
                        rgb(0x123c44), rgb(0xcfe0c0), rgb(0xffc478), rgb(0x7e98dc)};
constexpr Season kSnow{rgb(0x38424c), rgb(0x84909a), rgb(0xd4dce2), rgb(0x48606a),
                       rgb(0x10304a), rgb(0xe4f4fc), rgb(0xffc888), rgb(0x8ea8e2)};

/// Tufts of grass and stones, which keep clear of the places for cards.
void scatter(Canvas& canvas, const Season& season, const std::function<float(float x)>& river) {
    const float width = canvas.width(), height = canvas.height();
    const uint32_t seed = canvas.seed();
    // Calls put for count spots that follow from seed and kind alone. Equal arguments give equal
    // spots, which is why the grass and its shadow below fall together.
    const auto spread = [&](int count, uint32_t kind, const auto& put) {
        for (int i = 0; i < count; ++i) {
            const float x = grain(i, 1, seed + kind) * width, y = grain(i, 2, seed + kind) * height;
            const float across = std::abs(x / width - 0.5f), along = std::abs(y - river(x));
            // Nothing comes within 30 of the river's middle line, nor within 190 of it in the
            // middle 58 percent of the width. In a picture 1000 wide that is from 210 to 790.
            if (along < 30 || (across < 0.29f && along < 190)) continue;
            put(x, y, 0.6 + 0.8 * grain(i, 3, seed + kind), i);
        }
    };
    const Mask stones = canvas.shape([&](cairo_t* c) {
        spread(130, 40, [&](float x, float y, double size, int i) {
            cairo_save(c);
            cairo_translate(c, x, y);
            cairo_rotate(c, grain(i, 4, seed) * M_PI);
            // The squeeze comes after the turn, so it acts along the stone's own axes and each
            // oval lies at another angle. The restore takes the axes back before the fill but
            // keeps the path.
            cairo_scale(c, 1, 0.66);
            cairo_arc(c, 0, 0, 6 * size * size, 0, 2 * M_PI);
            cairo_restore(c);
            cairo_fill(c);
        });
    });
    canvas.halo(stones, {0, 0, 0, 0.7f}, 3, 1, 3);
    canvas.lay(stones, {"", season.low, mix(season.middle, season.low, 0.35f), season.high, 0, 0.5f, Texture::stone},
               3);
    // Only stones beyond the river catch the enemy's light; on our side the alpha is 0.
    canvas.fill(stones, [&](float x, float y) { return lit(season.theirs, 0.4f).alpha(y < river(x) ? 0.6f : 0); });
    // Draws all the grass as one mask. lean shifts the tufts and their tips sideways, which turns
    // the same grass into its own shadow.
    const auto blades = [&](float lean) {
        return canvas.shape([&](cairo_t* c) {
            cairo_set_line_width(c, 1.5);
            spread(300, 50, [&](float x, float y, double size, int i) {
                for (int blade = -3; blade <= 3; ++blade) {
                    // blade + 9 runs from 6 to 12 and so stays apart from the 4 that turns the
                    // stones.
                    const double bend = blade * 2.6 * size + lean, high = (11 + 5 * grain(i, blade + 9, seed)) * size;
                    cairo_move_to(c, x + blade * 1.1 + lean, y);
                    cairo_curve_to(c, x + blade + lean, y - high * 0.6, x + bend, y - high * 0.9, x + bend * 1.7,
                                   y - high);
                }
                cairo_stroke(c);
            });
        });
    };
    // The shadow has to come first, or it would darken the blades.
    canvas.fill(blades(1.2f), {0, 0, 0, 0.45f});
    canvas.fill(blades(0), [&](float x, float y) {
        // y grows downwards, so what lies below the river is ours.
        return season.seen(lit(season.growth, 0.7f + 0.9f * cloud(x / 20, y / 20, seed + 8, 2)), y > river(x));
    });
}

/// The ground as a bird sees it, with the river that parts the two armies. Reads: season (earth or snow).
void paintBattleground(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    // Any word other than "snow" gives earth.
    const Season& season = picture.params.value("season", "earth") == std::string("snow") ? kSnow : kEarth;
    const float width = canvas.width(), height = canvas.height();
    const uint32_t seed = canvas.seed();
    const auto relief = [&](float x, float y) {
        // Shifts the place where the height is looked up, which bends the hills out of the noise's
        // even grain.
        const float bend = cloud(x / 260, y / 260, seed + 1, 2) * 2;
        return cloud(x / 170 + bend, y / 120 + bend, seed, 5);
    };
    // The river's middle line for each x. As long as cloud stays between 0 and 1, it strays at
    // most 23 from half the height.
    const auto river = [&](float x) { return height / 2 + (cloud(x / 210, 0.5f, seed + 5, 3) - 0.5f) * 46; };
    canvas.fill(canvas.all(), [&](float x, float y) {
        const float ground = relief(x, y);
        // Compares the height with that a little to the upper left. Ground that falls towards the
        // lower right gets brighter, and ground that rises that way darker.
        const float slope = (relief(x - 1.5f, y - 1.5f) - ground) * 9;
        // Both halves meet at 0.5 without a step: the first has a share of 0.35 + 0.65 = 1 of
        // middle there, the second a share of 0 of high.
        Color color = ground < 0.5f ? mix(season.low, season.middle, 0.35f + ground * 1.3f)
                                    : mix(season.middle, season.high, (ground - 0.5f) * 1.8f);
        color = mix(color, season.growth, 0.34f * smooth(0.52f, 0.72f, cloud(x / 120, y / 90, seed + 9, 4)));
        color = lit(color, 1.08f + slope + 0.07f * noise(x / 1.3f, y / 1.3f, seed + 3));
        // Comes before the river is mixed in, so water, foam and wet earth keep their own colours
        // on both sides.
        color = season.seen(color, y > river(x));
        // Distance from the middle line, made uneven so that the shores don't run parallel.
        const float bank = std::abs(y - river(x)) + (cloud(x / 26, y / 26, seed + 6, 3) - 0.5f) * 14;
        // y is divided by far less than x, which draws the ripples out along the stream.
        const float ripple = cloud(x / 46, y / 5, seed + 7, 4);
        const Color wet = mix(season.water, season.foam, 0.42f * smooth(0.5f, 0.75f, ripple));
        // From outside inwards: earth darkens between 34 and 16, foam peaks at 17, and water takes
        // over between 17 and 14. Water is mixed last and so covers the inner side of the foam.
        color = mix(color, season.low, 0.7f * smooth(34, 16, bank));
        color = mix(color, season.foam, 0.6f * std::exp(-std::pow((bank - 17) / 1.8f, 2.0f)));
        return mix(color, wet, smooth(17, 14, bank));
    });
    scatter(canvas, season, river);
    // Lamps hang over the field: their light falls off towards the edges.
    canvas.fill(canvas.all(), [&](float x, float y) {
        // 0 in the middle, 1 at the left and right edges at half height, and about 1.35 in the
        // corners, which is past 1.3 and so gets the full 0.80 of dark.
        const float away = std::hypot(x / width - 0.5f, (y / height - 0.5f) * 0.9f) * 2;
        return Color{0.03f, 0.015f, 0.02f, 0.80f * smooth(0.45f, 1.3f, away)};
    });
}

/// One half of the tally that lets a general move his troops. Reads: half (1 left, 2 right), material, glow.
void paintTally(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    // The 6 left free at the edge hold the halo. A picture of 120 by 120 has outer 54 and inner
    // about 40.
    const double x = picture.width / 2, y = picture.height / 2, outer = std::min(x, y) - 6, inner = outer * 0.74;
    const bool left = params.value("half", 1) == 1;
    const auto crescent = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            // Each half stops 0.12 radians short of the upright at both ends, so a gap stays
            // between the two when they lie together. The left one runs from just past the bottom
            // over the left side to just before the top.
            const double from = left ? M_PI / 2 + 0.12 : -M_PI / 2 + 0.12, to = from + M_PI - 0.24;
            cairo_arc(c, x, y, outer - inset, from, to);
            cairo_arc_negative(c, x, y, inner + inset, to, from);
            cairo_close_path(c);
            cairo_fill(c);
        });
    };
    const Mask shape = crescent(0);
    // With a glow, only the light is painted and no tally, so this picture can lie with the other.
    if (params.contains("glow")) {
        canvas.halo(shape, colorNamed(params["glow"]), 6, 0, 0, 1.6f);
        canvas.fill(shape, colorNamed(params["glow"]).alpha(0.5f));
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
    // The lit lane is smaller by 4 on each side, which leaves room for its halo.
    const Box box = Box{0, 0, picture.width, picture.height}.inset(lit ? 8 : 4);
    const auto shield = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            shieldBox(c, box.inset(inset));
            cairo_fill(c);
        });
    };
    // Masks are blurred and sampled in pixels while the painters get points, hence the scale here
    // and in sample.
    const Mask body = shield(0), soft = body.blurred(9 * canvas.scale());
    Mask line = body;
    // What is left of the body is its rim, 3.5 or 2.5 wide.
    line.without(shield(lit ? 3.5 : 2.5));
    if (lit) canvas.halo(line, edge, 7, 0, 0, 1.8f);
    canvas.fill(body, [&](float x, float y) {
        // The blurred body weakens towards its edge, so wall grows there and the lane looks
        // sunken.
        const float wall = 1 - smooth(0.5f, 1, soft.sample(x * canvas.scale(), y * canvas.scale(), true));
        return lit ? edge.alpha(0.12f + 0.4f * wall) : Color{0.05f, 0.02f, 0.01f, 0.40f + 0.42f * wall};
    });
    if (lit) return canvas.fill(line, edge);
    canvas.lay(line, materialNamed("gold"), 1.2f);
    Mask inner = shield(6);
    // Leaves a hairline one point wide inside the gold rim.
    inner.without(shield(7));
    canvas.fill(inner, edge.alpha(0.4f));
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

// Radii in points that the panel and the health ring share. The ring reaches from 71.5 to 80.5 and
// so lies inside the track from 71 to 82; change them together.
constexpr double kPanelRadius = 86, kTrackOuter = 82, kTrackInner = 71;

/// Where a lord stands: a track for his health around him and a plate for its number. Reads: material.
void paintLordPanel(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Material& material = materialNamed(picture.params.value("material", "red"));
    const Mask body = ringAround(canvas, kPanelRadius, kTrackInner - 2);
    canvas.halo(body, {0, 0, 0, 0.85f}, 4, 0, 1.5f);
    canvas.fill(body, rgb(0x140808));
    // Covers only 82 to 86, so the dark body stays bare below as the track. The gold line after it
    // runs from 81.2 to 82.8 and hides the seam.
    canvas.lay(ringAround(canvas, kPanelRadius, kTrackOuter), material, 2);
    canvas.lay(ringAround(canvas, kTrackOuter + 0.8, kTrackOuter - 0.8), materialNamed("gold"), 0.7f);
    const bool above = picture.params.value("plate", "") == "above";
    // 13 points from the upper edge or, since 43 - 30 = 13, as far from the lower one.
    const Box plate{picture.width / 2 - 37, above ? 13 : picture.height - 43, 74, 30};
    const auto plated = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            plaqueBox(c, plate.inset(inset), 9);
            cairo_fill(c);
        });
    };
    const Mask inside = plated(2);
    Mask rim = plated(0);
    // The shadow needs the whole plate, so it comes before the inside is cut out of rim.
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
        // From the tip clockwise. The head is measured by the width alone, so a taller picture
        // only gets a longer shaft: at 100 wide the barbs end at 75 in any case.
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
    // Nothing at the tail, full strength from a quarter of the height up to the tip.
    const auto strength = [&](float y) { return smooth(canvas.height(), canvas.height() * 0.25f, y); };
    const Mask soft = arrow.blurred(6 * canvas.scale());
    // Fills the whole canvas because the blurred glow reaches beyond the arrow, and comes first so
    // that the arrow lies on it.
    canvas.fill(canvas.all(), [&](float x, float y) {
        return lit(color, 0.6f).alpha(0.9f * strength(y) * soft.sample(x * canvas.scale(), y * canvas.scale(), true));
    });
    canvas.fill(arrow, [&](float x, float y) {
        // A bright streak down the middle. A sixth of the width to the side it has fallen to 1/e,
        // about 0.37.
        const float core = std::exp(-std::pow((x - canvas.width() / 2) / canvas.width() * 6, 2.0f));
        return mix(color, {1, 0.97f, 0.85f, 1}, core * 0.8f).alpha(strength(y));
    });
}

/// Burst ground. Reads: color.
void paintCrater(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color hollow = colorNamed(picture.params.value("color", "#1a0f08"));
    const float half = canvas.width() / 2;
    canvas.fill(canvas.all(), [&](float x, float y) {
        // Both axes are measured by half the width, so the picture has to be square for the crater
        // to sit in its middle.
        const float dx = (x - half) / half, dy = (y - half) / half;
        const float out = std::hypot(dx, dy), angle = std::atan2(dy, dx);
        // The noise is read along a circle instead of by the angle, which would leave a seam where
        // atan2 jumps from pi to -pi.
        const float crack = noise(std::cos(angle) * 5 + 9, std::sin(angle) * 5 + 9, canvas.seed());
        // From 0.45 up to 0.83 of the half width for cracks between 0 and 1. Squaring keeps most
        // of the rim low with a few long spikes.
        const float rim = 0.45f + 0.38f * crack * crack;
        const float scree = cloud(x / 9, y / 9, canvas.seed() + 1, 4);
        const Color color = mix(hollow, lit(hollow, 5), scree * smooth(rim * 0.4f, rim, out));
        // The scree frays the edge, and the last factor brings everything to nothing before the
        // picture's border.
        return color.alpha(smooth(rim + 0.1f, rim - 0.06f, out + (scree - 0.5f) * 0.2f) * smooth(1, 0.9f, out));
    });
}

/// The army of whoever stands before it, in his colours.
void paintHost(cairo_t* cr, const Picture& picture) {
    // The scene is laid out on 300 by 420, so a picture of 150 by 210 draws it at half size. Other
    // proportions stretch it.
    cairo_scale(cr, picture.width / 300, picture.height / 420);
    inked::sceneHost(cr, inked::readHero(picture));
}

// The names that an entry's kind is compared with.
constexpr Kind kKinds[] = {{"battleground", paintBattleground},
                           {"host", paintHost},
                           {"tally", paintTally},
                           {"crater", paintCrater},
                           {"aim", paintAim},
                           {"lane", paintLane},
                           {"lordpanel", paintLordPanel},
                           {"healthring", paintHealthRing}};

}  // namespace

std::span<const Kind> battlefieldKinds() {
    // The span points into a constant array that lives as long as the program, so callers may keep
    // it.
    return kKinds;
}

}  // namespace art

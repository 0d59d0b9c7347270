/*
 * Paints a dial that joins three hollows by two channels, and a chest with a medallion. The dial
 * works in fixed coordinates on its own Canvas: small helpers turn circles, strokes and trigrams
 * into masks, and the painting methods lay shadow, metal, jade and light through them. The chest
 * is built from mirrored halves on an Insignia, in units where the picture reaches about 1 from
 * its middle. In both the later layers hide the ends of the earlier ones, so the order of the
 * calls matters.
 */
#include <cmath>

#include "Families.h"
#include "Insignia.h"

// What stands in the token workshops: the dial that joins tokens or breaks them up, and the chests that hold them.

namespace art {
namespace {

using inked::sharp;

const Color kWell = rgb(0x06120e), kGleam = rgb(0x8ff0c4);

/// A disc of jade in a ring of gold, with the eight trigrams around a hollow; two channels lead to it from hollows
/// above.
class Dial {
 public:
    Dial(cairo_t* cr, const Picture& picture) : canvas_(cr, picture) {}

    // The channels go first, because their lower ends stop 40 from the middle of the disc and must
    // vanish under it. The hollows go last and cover the upper ends of the channels and the middle
    // of the disc.
    void paint() {
        for (const double side : {-1.0, 1.0}) paintChannel(side);
        paintDisc();
        paintHollow(kX, kHub, 62);
        for (const double side : {-1.0, 1.0}) paintHollow(kX + side * kSide, kFar, 46);
    }

 private:
    // The side hollows stand at x 62 and 298, which is 180 less and plus 118; with their rims of
    // 46 + 7 they reach up to y 12. The disc reaches down to 289 + 128 = 417.
    static constexpr double kX = 180, kHub = 289, kSide = 118, kFar = 65, kRadius = 128;

    Mask disc(double x, double y, double radius) const {
        return canvas_.shape([&](cairo_t* c) {
            cairo_arc(c, x, y, radius, 0, 2 * M_PI);
            cairo_fill(c);
        });
    }
    Mask ring(double radius, double width) const {
        return canvas_.shape([&](cairo_t* c) {
            cairo_set_line_width(c, width);
            cairo_arc(c, kX, kHub, radius, 0, 2 * M_PI);
            cairo_stroke(c);
        });
    }

    void paintChannel(double side) {
        // One path stroked at several widths keeps the layers centred on each other: gold at 34
        // under jade at 25 leaves a gold edge of 4.5 on each side.
        const auto channel = [&](double width) {
            return canvas_.shape([&](cairo_t* c) {
                cairo_set_line_width(c, width);
                cairo_move_to(c, kX + side * kSide, kFar);
                cairo_curve_to(c, kX + side * (kSide + 14), kFar + 90, kX + side * 84, kHub - 110, kX + side * 40,
                               kHub);
                cairo_stroke(c);
            });
        };
        canvas_.halo(channel(34), {0, 0, 0, 0.8f}, 5, 0, 2);
        canvas_.lay(channel(34), materialNamed("sungold"), 4);
        canvas_.lay(channel(25), materialNamed("jade"), 3);
        canvas_.fill(channel(14), kWell);
        canvas_.halo(channel(3), kGleam.alpha(0.9f), 4);
        canvas_.fill(channel(2.4), kGleam);
    }

    void paintDisc() {
        canvas_.halo(disc(kX, kHub, kRadius), {0, 0, 0, 0.85f}, 7, 0, 3);
        canvas_.lay(disc(kX, kHub, kRadius), materialNamed("sungold"), 5);
        canvas_.lay(disc(kX, kHub, kRadius - 9), materialNamed("jade"), 9);
        Mask chased = ring(kRadius - 18, 1.8);
        const Mask inner = ring(74, 1.8), signs = trigrams();
        canvas_.halo(signs, {0, 0.08f, 0.05f, 0.9f}, 1.6f, 0, 1);
        // The list needs one pointer type. chased is not const while the other two are, so
        // as_const makes all three const Mask pointers.
        for (const Mask* gold : {&std::as_const(chased), &inner, &signs})
            canvas_.lay(*gold, materialNamed("sungold"), 0.9f);
    }

    Mask trigrams() const {
        constexpr double kFirst = 83, kStep = 8, kLong = 30, kThick = 4.6, kGap = 6;
        return canvas_.shape([&](cairo_t* c) {
            for (int sign = 0; sign < 8; ++sign) {
                cairo_save(c);
                cairo_translate(c, kX, kHub);
                // The signs stand 45 degrees apart, and the extra half step puts the first at 22.5
                // degrees, so that none stands straight above the hub.
                cairo_rotate(c, sign * M_PI / 4 + M_PI / 8);
                for (int line = 0; line < 3; ++line) {
                    const double y = -kFirst - kStep * line - kThick / 2;
                    cairo_rectangle(c, -kLong / 2, y, kLong, kThick);
                    cairo_fill(c);
                    if (sign & (1 << line)) continue;
                    // The gap is cut out of the mask itself, 1 beyond the line at both edges so
                    // that no thin remains are left. OVER must come back before the next line,
                    // which would otherwise erase instead of draw.
                    cairo_set_operator(c, CAIRO_OPERATOR_CLEAR);
                    cairo_rectangle(c, -kGap / 2, y - 1, kGap, kThick + 2);
                    cairo_fill(c);
                    cairo_set_operator(c, CAIRO_OPERATOR_OVER);
                }
                cairo_restore(c);
            }
        });
    }

    void paintHollow(double x, double y, double radius) {
        canvas_.halo(disc(x, y, radius + 7), {0, 0, 0, 0.7f}, 4, 0, 2);
        canvas_.lay(disc(x, y, radius + 7), materialNamed("sungold"), 3.5f);
        canvas_.fill(disc(x, y, radius), kWell);
        // The light fades from the middle outwards: alpha is 0.34 at the centre, about 0.15 at
        // half the radius and about 0.014 at the rim. The radius must not be 0.
        canvas_.fill(disc(x, y, radius), [&](float px, float py) {
            const double away = std::hypot(px - x, py - y) / radius;
            return kGleam.alpha(0.34f * static_cast<float>(std::exp(-away * away * 3.2)));
        });
    }

    Canvas canvas_;
};

/// A chest that holds tokens; its medallion names their rank. Reads: text, tier (0 to 3, how richly it is made), rim,
/// field, sign (materials).
void paintTokenBox(cairo_t* cr, const Picture& picture) {
    Insignia box(cr, picture);
    const int tier = box.params.value("tier", 0);
    const std::string field = box.params.value("field", "red");
    const Half lid{{0, -0.60}, {0.56, -0.56}, {0.90, -0.36}, {0.98, -0.04, sharp}, {0, -0.04}};
    const Half body{{0, -0.02}, {0.92, -0.02, sharp}, {0.86, 0.84, sharp}, {0, 0.84}};
    const Half foot{{0.50, 0.76, sharp}, {0.92, 0.70, sharp}, {0.96, 0.96, sharp}, {0.62, 0.96, sharp}};
    if (tier >= 3) box.canvas.halo(box.area(whole(lid).front()), rgb(0xffb83a), 7, 0, 0, 1.5f);
    // The tiers add up: 3 has the halo, these side pieces and the flame, 1 the flame alone. The
    // pieces come before the lid, which covers their lower ends.
    if (tier >= 2)
        box.metal(Ornament{{{0.20, -0.52}, {0.40, -0.74}, {0.72, -0.96, sharp}, {0.78, -0.66}, {0.84, -0.34}}});
    if (tier >= 1) box.metal(Ornament{{{0, -0.92, sharp}, {0.14, -0.74}, {0.24, -0.54}, {0, -0.48}}, "flame"});
    box.metal(Ornament{foot});
    for (const Half& part : {body, lid}) {
        box.metal(Ornament{part});
        box.enamel(whole(part).front(), 0.08, field);
    }
    // These bands come after both body and lid, so that they run across the seam between them at y
    // -0.04 to -0.02.
    box.metal(Ornament{{{0.58, -0.52}, {0.68, -0.50}, {0.68, 0.84}, {0.58, 0.84}}});
    const auto medallion = [&](double radius) {
        return box.shape([&](cairo_t* c) {
            cairo_arc(c, 0, 0.16, radius, 0, 2 * M_PI);
            cairo_fill(c);
        });
    };
    box.metal(medallion(0.46), medallion(0.50), box.rim);
    box.canvas.lay(medallion(0.38), materialNamed(field), 2);
    box.sign([&](cairo_t* c) { boldInk(c, box.params.at("text"), 0.66, 0, 0.16); }, box.params.value("sign", "script"));
}

constexpr Kind kKinds[] = {
    {"tokendial", [](cairo_t* cr, const Picture& picture) { Dial(cr, picture).paint(); }},
    {"tokenbox", paintTokenBox},
};

}  // namespace

std::span<const Kind> workshopKinds() {
    return kKinds;
}

}  // namespace art

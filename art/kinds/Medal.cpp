/*
 * Paints the layers of a medal and the cup of a league, each from the parameters of one picture.
 * All of it is drawn through Insignia around a centre at 0, 0, with y growing downwards. Ground,
 * ring and emblem are separate kinds that fit over one another because they share kRing: the
 * ground fills the disc, the band covers its outer 0.13, and the enamel ends where the band
 * begins. Within a painter the order of calls is the order of layers, so later parts cover earlier
 * ones.
 */
#include "Families.h"
#include "Insignia.h"
#include "Pictograms.h"

#include <cmath>

namespace art {

namespace {

using inked::sharp;

// The outer radius of the band. Ground, band, gems and enamel follow it, but the ornaments in
// decorate have fixed coordinates and would have to be moved by hand.
constexpr double kRing = 0.76;

// Starts a new path because cairo_arc would otherwise draw a line from the current point to the
// start of the arc. The path is left for the caller to fill.
void circle(cairo_t* c, double radius) {
    cairo_new_path(c);
    cairo_arc(c, 0, 0, radius, 0, 2 * M_PI);
}

Mask disc(const Insignia& medal, double radius) {
    return medal.shape([&](cairo_t* c) {
        circle(c, radius);
        cairo_fill(c);
    });
}

/// The ground that all medals have in common.
void paintMedalGround(cairo_t* cr, const Picture& picture) {
    Insignia medal(cr, picture);
    medal.canvas.halo(disc(medal, kRing), {0, 0, 0, 0.8f}, 4, 0, 2);
    medal.canvas.fill(disc(medal, kRing), rgb(0x140a0a));
}

/// What lies behind the ring of a high level: a cloud's curls, a pair of laurels, rays of the sun.
void decorate(Insignia& medal, int level) {
    // The steps add up: a medal of level 5 has the ornaments of level 3 as well as its leaves.
    if (level >= 3) {
        medal.metal(Ornament{{{0, -0.98, sharp}, {0.16, -0.88}, {0.38, -0.84}, {0.40, -0.66}, {0, -0.70}}});
        medal.metal(Ornament{{{0, 0.70}, {0.40, 0.66}, {0.32, 0.86}, {0, 0.98, sharp}}});
    }
    if (level >= 5) {
        const Half leaf{{0, -0.99, sharp}, {0.12, -0.87}, {0.12, -0.72}, {0, -0.66}};
        for (double turn = 30; turn <= 150; turn += 24) {
            if (std::abs(turn - 90) < 8 && level < 6) continue;
            for (const double side : {-1.0, 1.0}) {
                // The stroke runs along the middle of the outline, so a line of twice grow widens
                // the leaf by grow on each side. At 0 only the filled leaf remains.
                const auto leafAt = [&](double grow) {
                    return medal.shape([&](cairo_t* c) {
                        cairo_rotate(c, side * turn * M_PI / 180);
                        inked::trace(c, whole(leaf).front());
                        cairo_fill_preserve(c);
                        cairo_set_line_width(c, 2 * grow);
                        cairo_stroke(c);
                    });
                };
                medal.metal(leafAt(0), leafAt(0.035), level == 7 ? "flame" : medal.rim);
            }
        }
    }
}

/// The ring that tells a medal's level, 1 to 7, by its metal, its ornaments and as many gems. Reads: level, rim, gem,
/// glow.
void paintMedalRing(cairo_t* cr, const Picture& picture) {
    Insignia medal(cr, picture);
    const int level = medal.params.at("level");
    if (medal.params.contains("glow"))
        medal.canvas.halo(disc(medal, kRing + 0.05).without(disc(medal, kRing - 0.2)), colorNamed(medal.params["glow"]),
                          7, 0, 0, 1.6f);
    const auto band = [&](double outer, double inner) { return disc(medal, outer).without(disc(medal, inner)); };
    // Comes before the band, which hides the inner ends of the ornaments: the leaves reach in to
    // 0.66, and the band covers 0.63 to 0.76.
    decorate(medal, level);
    medal.metal(band(kRing, kRing - 0.13), band(kRing + 0.035, kRing - 0.165), medal.rim);
    for (int i = 0; i < level; ++i) {
        // The row of gems is centred on the foot of the ring, at a quarter turn with y downwards.
        // Level 3 gives offsets of -0.34, 0 and 0.34, level 2 gives -0.17 and 0.17. The gems sit
        // at 0.695, the middle of the band.
        const double angle = M_PI_2 + (i - (level - 1) / 2.0) * 0.34;
        const auto gem = [&](double radius) {
            return medal.shape([&](cairo_t* c) {
                cairo_arc(c, std::cos(angle) * (kRing - 0.065), std::sin(angle) * (kRing - 0.065), radius, 0, 2 * M_PI);
                cairo_fill(c);
            });
        };
        medal.metal(gem(0.062), gem(0.092), medal.params.value("gem", "flame"), 0.05);
    }
}

/// What a medal is given for, on enamel. Reads: icon or text, field, sign, signsize.
void paintEmblem(cairo_t* cr, const Picture& picture) {
    Insignia medal(cr, picture);
    const auto& params = medal.params;
    const double radius = kRing - 0.13;
    const inked::Line edge = inked::oval(0, 0, radius, radius);
    medal.enamel(edge, 0.0, params.value("field", "red"));
    const std::string text = params.value("text", "");
    const double size = params.value("signsize", 0.90);
    medal.sign(
        [&](cairo_t* c) {
            // Text wins over an icon. The icon is looked up only when there is no text, and then
            // it must be there, as at throws for a missing key.
            if (text.empty())
                pictogram(c, params.at("icon"), 0, 0, size);
            else
                boldInk(c, text, size, 0, 0);
        },
        params.value("sign", "sungold"));
}

/// The bowl of a prize, from its lip to the board that the rank stands on.
const std::vector<Ornament> kCup = {
    {{{0.44, -0.72},
      {0.84, -0.74},
      {0.90, -0.40},
      {0.62, -0.02},
      {0.34, 0.02},
      {0.36, -0.10},
      {0.58, -0.14},
      {0.74, -0.42},
      {0.70, -0.60},
      {0.46, -0.60}}},
    {{{0, 0.02}, {0.16, 0.06}, {0.10, 0.22}, {0.30, 0.42}, {0, 0.44}}},
    {{{0, -0.82}, {0.56, -0.82, sharp}, {0.54, -0.40}, {0.36, 0.02}, {0, 0.16}}},
    {{{0, -0.95}, {0.60, -0.94}, {0.66, -0.86}, {0.60, -0.78}, {0, -0.77}}},
};
// Listed from the lowest feather to the highest, so that each overlaps the one below it.
const std::vector<Ornament> kCupWings = {
    {{{0.40, 0.02}, {0.64, 0.04}, {0.90, -0.10, sharp}, {0.80, 0.18}, {0.46, 0.26}}},
    {{{0.40, -0.22}, {0.68, -0.24}, {0.92, -0.42, sharp}, {0.84, -0.06}, {0.46, 0.08}}},
    {{{0.40, -0.50}, {0.64, -0.62}, {0.92, -0.96, sharp}, {0.90, -0.44}, {0.68, -0.14}, {0.42, -0.06}}},
};

/// The prize of a league. Reads: rim, field (the board), gem, wings, glow.
void paintCup(cairo_t* cr, const Picture& picture) {
    Insignia cup(cr, picture);
    const bool wings = cup.params.value("wings", false);
    const Half board{{0, 0.34}, {0.50, 0.34}, {0.62, 0.42, sharp}, {0.66, 0.88, sharp}, {0.56, 0.95}, {0, 0.96}};
    if (cup.params.contains("glow"))
        for (const Ornament& part : kCup)
            for (const auto& line : whole(part.half))
                cup.canvas.halo(cup.area(line), colorNamed(cup.params["glow"]), 10, 0, 0, 1.3f);
    if (wings)
        for (const Ornament& part : kCupWings) cup.metal(part);
    // The first part of kCup is the pair of handles, which the wings replace. It has to stay first
    // in the list.
    for (size_t i = wings ? 1 : 0; i < kCup.size(); ++i) cup.metal(kCup[i]);
    // The reference avoids a copy whose characters would be gone too early: the pointer leads into
    // the parameters themselves. A gem that is missing or no string throws.
    cup.metal(Ornament{{{0, -0.62, sharp}, {0.20, -0.38}, {0, -0.08, sharp}},
                       cup.params.at("gem").get_ref<const std::string&>().c_str()});
    cup.metal(Ornament{board});
    cup.enamel(whole(board).front(), 0.05, cup.params.value("field", "lacquer"));
}

constexpr Kind kKinds[] = {
    {"medalground", paintMedalGround}, {"medalring", paintMedalRing}, {"emblem", paintEmblem}, {"cup", paintCup}};

}  // namespace

// The span points at a table that lives as long as the program, so callers may keep it.
std::span<const Kind> medalKinds() {
    return kKinds;
}

}  // namespace art

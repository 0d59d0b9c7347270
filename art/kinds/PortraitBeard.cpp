/*
 * Paints the beard that hero.beard names, in the head's coordinates. drawBeardOnHead finds the
 * painter in a table and hands it the length of the face from buildOf, which the painters multiply
 * into their heights so that the beard follows a longer face. Every style except the moustache
 * itself ends by calling moustache, which therefore lies on top.
 */
#include <cmath>
#include <map>

#include "PortraitHero.h"

namespace art::inked {
namespace {

using Draw = void (*)(cairo_t*, const Hero&, double l);

// Each half is a tress between two curves that end in the same point, which gives it a sharp tip.
// droop lowers the tips fully and the middle only in part: with l = 1 and droop = 2 they end at y
// 34 + 7 + 2 = 43.
void moustache(cairo_t* cr, const Hero& hero, double l, double droop, double thick) {
    const double y = 34 * l;
    tress(cr, curve({{-15, y - 2}, {-3, y - 1}, {8, y + 5 + droop * 0.3}, {13, y + 7 + droop}}),
          curve({{-15, y + thick}, {-5, y + thick}, {4, y + 8 + droop * 0.4}, {13, y + 7 + droop}}), hero.hairColour, 2,
          2);
    tress(cr, curve({{-17, y - 2}, {-23, y - 1}, {-29, y + 5 + droop * 0.3}, {-32, y + 7 + droop}}),
          curve({{-17, y + thick}, {-22, y + thick}, {-26, y + 8 + droop * 0.4}, {-32, y + 7 + droop}}),
          hero.hairColour, 1, 2);
}

void small(cairo_t* cr, const Hero& hero, double l) {
    moustache(cr, hero, l, 2, 3);
}

void goatee(cairo_t* cr, const Hero& hero, double l) {
    const double y = 54 * l;
    tress(cr, curve({{-22, y}, {-24, y + 14}, {-20, y + 30}}), curve({{-3, y}, {-5, y + 16}, {-20, y + 30}}),
          hero.hairColour, 4, 2.4);
    moustache(cr, hero, l, 4, 3);
}

/// What follows leaves the lips free, until the next cairo_restore.
void keepOut(cairo_t* cr, const Line& mouth) {
    // The mouth inside the rectangle is crossed twice, and the even-odd rule counts that as
    // outside, so the clip becomes everything but the lips. The caller must save cairo first, as a
    // clip can only be narrowed until it is restored.
    cairo_new_path(cr);
    cairo_rectangle(cr, -200, -200, 400, 600);
    trace(cr, mouth);
    cairo_set_fill_rule(cr, CAIRO_FILL_RULE_EVEN_ODD);
    cairo_clip(cr);
    // The clip has already been taken; the usual rule returns for the fills that follow.
    cairo_set_fill_rule(cr, CAIRO_FILL_RULE_WINDING);
}

// length pulls the tip down and flow moves it sideways. With l = 1, full ends at y 70 + 18 = 88
// and sage at 146, shifted 4 to the left.
void fullBeard(cairo_t* cr, const Hero& hero, double l, double length, double flow) {
    const double m = 42 * l;
    const Build b = buildOf(hero);
    const Line outer = closedCurve({{41 * b.width, 0, sharp},
                                    {44 * b.width, 24 * l},
                                    {36 * b.width, 60 * l},
                                    {26 + flow, 66 * l + length * 0.5},
                                    {2 + flow, 70 * l + length, sharp},
                                    {-16 + flow * 0.6, 66 * l + length * 0.7},
                                    {-32, 62 * l + length * 0.3},
                                    {-37 * b.width, 38 * l, sharp},
                                    {-29, m - 7},
                                    {-17, m - 9},
                                    {0, m - 9},
                                    {10, m - 3},
                                    {24, m - 9},
                                    {31, 20 * l}});
    const Line mouth = closedCurve({{-26, m + 2}, {-15, m - 1.5}, {4, m + 2}, {-4, m + 8}, {-17, m + 8}});
    cairo_save(cr);
    keepOut(cr, mouth);
    fill(cr, outer, hero.hairColour);
    within(cr, outer, [&] {
        for (int i = 0; i <= 12; ++i) {
            const double t = i / 12.0, x = -36 + 76 * t;
            // Strands in the last quarter start higher, to reach up the cheek: at t = 1 the root
            // is at y 6, while the others start at 52 * l.
            const double top = t > 0.75 ? 6 + (1 - t) * 80 : 52 * l;
            // All strands draw together towards the tip, where their distance from its middle is a
            // quarter of what it was at the root.
            stroke(cr,
                   curve({{x, top},
                          {x * 0.92 + flow * 0.2, 62 * l + length * 0.3},
                          {2 + flow + (x - 2) * 0.25, 68 * l + length * 0.92}}),
                   i % 2 ? 3 : 2, i % 2 ? lighter(hero.hairColour, 0.28 * (1 - t)) : darker(hero.hairColour, 0.6));
        }
    });
    // The outline goes over the strands, but still inside the clip, so it does not cross the lips.
    contour(cr, outer, 3);
    cairo_restore(cr);
    // The moustache comes after the restore, because the clip would cut a piece out of it.
    moustache(cr, hero, l, 11, 4);
}

void full(cairo_t* cr, const Hero& hero, double l) {
    fullBeard(cr, hero, l, 18, 0);
}
void sage(cairo_t* cr, const Hero& hero, double l) {
    fullBeard(cr, hero, l, 76, -4);
}

void stubble(cairo_t* cr, const Hero& hero, double l) {
    for (int i = 0; i < 46; ++i) {
        // Two rows of 23 hairs: i / 23 is a whole number, 0 or 1, and sets the row further out.
        // The angle runs from 0.15 to 2.9, the lower half of an ellipse since y grows downwards,
        // and i % 3 makes the rows uneven.
        const double a = 0.15 + (i % 23) * 0.125, k = 0.72 + 0.2 * (i / 23) + 0.04 * (i % 3);
        const Point p{0 + std::cos(a) * 40 * k, 24 * l + std::sin(a) * 44 * l * k};
        stroke(cr, {p, {p.x + 1, p.y + 4}}, 1.6, hero.hairColour.alpha(0.85));
    }
    moustache(cr, hero, l, 1, 3);
}

}  // namespace

void drawBeardOnHead(cairo_t* cr, const Hero& hero) {
    static const std::map<std::string, Draw> beards = {
        {"small", small}, {"goatee", goatee}, {"full", full}, {"sage", sage}, {"stubble", stubble},
    };
    // An unknown name leaves the chin bare.
    if (const auto found = beards.find(hero.beard); found != beards.end())
        found->second(cr, hero, buildOf(hero).length);
}

}  // namespace art::inked

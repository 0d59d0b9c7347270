/*
 * Paints hair in two passes around the face: drawHairBehindHead lays what the head must cover, and
 * drawHairOnHead lays the cap, locks and buns that cover the head, so the face belongs between the
 * two calls. The second looks up hero.hair in a table of styles. Those build on one another: the
 * men's share combedBack through topknot, the women's start from ladyFront and add their own buns
 * and pins. The outlines are fixed numbers in the head's space, made to meet the unscaled top of
 * the skull.
 */
#include <cmath>
#include <map>

#include "PortraitHero.h"

namespace art::inked {
namespace {

/// Hair combed back from the brow to the crown, with a lock before the ear.
void combedBack(cairo_t* cr, const Hero& hero, double lift = 0) {
    const Colour hair = hero.hairColour;
    const Line cap = closedCurve({{-42, -20, sharp},
                                  {-43, -44},
                                  {-28, -70 - lift},
                                  {4, -83 - lift},
                                  {38, -75 - lift},
                                  {57, -50},
                                  {60, -22},
                                  {55, -8, sharp},
                                  {48, -16},
                                  {41, -10},
                                  {38, 18, sharp},
                                  {32, -6},
                                  {28, -27},
                                  {10, -41},
                                  {-12, -44},
                                  {-34, -36}});
    fill(cr, cap, hair);
    within(cr, cap, [&] {
        // Repeats the lower edge of the cap, so the strands spring from the hairline.
        const Line front = curve({{-42, -22}, {-34, -38}, {-12, -44}, {10, -41}, {28, -27}, {34, -6}});
        // Takes every fourth sample from 3 on, so i % 8 is 3 or 7 in turn: wide light strands
        // alternate with thin dark ones. Adding 2 on the left, rather than subtracting it from the
        // unsigned size, can't wrap round on a short line.
        for (std::size_t i = 3; i + 2 < front.size(); i += 4) {
            const Point p = front[i];
            // The strands all aim at one point just above the crown, and the clip ends them at the
            // cap's edge.
            stroke(cr, curve({p, {p.x * 0.72 + 8, p.y - 19}, {16, -86 - lift}}), i % 8 == 3 ? 3 : 2,
                   i % 8 == 3 ? lighter(hair, 0.24) : darker(hair, 0.6));
        }
    });
    contour(cr, cap, 3.2);
}

void topknot(cairo_t* cr, const Hero& hero) {
    combedBack(cr, hero);
    // Other headgear takes the place of the knot, so only the combed cap remains under it. A
    // fringe inherits this, as it starts by calling this function.
    if (hero.head != "none" && hero.head != "headband") return;
    cel(cr, closedCurve({{2, -82}, {-4, -100}, {8, -116}, {26, -114}, {34, -98}, {26, -80}}), hero.hairColour,
        {6, lighter(hero.hairColour, 0.4), 3});
    stroke(cr, curve({{4, -100}, {14, -110}, {26, -104}}), 2.4, lighter(hero.hairColour, 0.3));
    cel(cr, closedCurve({{0, -80, sharp}, {2, -90, sharp}, {16, -93}, {30, -89, sharp}, {31, -78, sharp}, {16, -82}}),
        hero.plume, {4, {}, 2.6});
}

// Draws nothing, but its entry in the table is needed: without it "bald" would fall back to a
// topknot.
void bald(cairo_t*, const Hero&) {}

/// Loose strands over the brow of a young man.
void fringe(cairo_t* cr, const Hero& hero) {
    topknot(cr, hero);
    const Colour hair = hero.hairColour;
    // The two edges of each lock end in the same point, here (-38, 6), which gives it a sharp tip.
    // Keep both ends equal when moving one.
    tress(cr, curve({{-8, -62}, {-30, -44}, {-40, -12}, {-38, 6}}), curve({{2, -58}, {-20, -38}, {-33, -14}, {-38, 6}}),
          hair, 2, 2.2);
    tress(cr, curve({{2, -60}, {-8, -42}, {-14, -28}, {-24, -16}}), curve({{14, -56}, {4, -40}, {-6, -26}, {-24, -16}}),
          hair, 2, 2.2);
    tress(cr, curve({{12, -60}, {28, -40}, {33, -10}, {30, 16}}), curve({{24, -62}, {38, -40}, {42, -8}, {30, 16}}),
          hair, 2, 2.2);
}

void ladyFront(cairo_t* cr, const Hero& hero) {
    const Colour hair = hero.hairColour;
    const Line cap = closedCurve({{-42, -4, sharp},
                                  {-47, -34},
                                  {-36, -68},
                                  {2, -86},
                                  {40, -78},
                                  {61, -48},
                                  {62, -10},
                                  {58, 14, sharp},
                                  {50, -4},
                                  {42, -4},
                                  {40, 30, sharp},
                                  {33, 8},
                                  {28, -20},
                                  {8, -38},
                                  {-13, -47, sharp},
                                  {-26, -38},
                                  {-36, -20}});
    fill(cr, cap, hair);
    within(cr, cap, [&] {
        // Six strands fan out from the parting to the far side as t goes from 0 to 1, and the
        // first three also get a partner on the narrow near side. The odd ones are light, the even
        // ones dark.
        for (int i = 0; i < 6; ++i) {
            const double t = i / 5.0;
            stroke(
                cr,
                curve(
                    {{-12, -50 - t * 26}, {14 + t * 10, -50 - t * 24}, {40 + t * 14, -26 - t * 18}, {42 + t * 16, 14}}),
                i % 2 ? 3 : 1.9, i % 2 ? lighter(hair, 0.25) : darker(hair, 0.5));
            if (i < 3)
                stroke(cr, curve({{-14, -50 - t * 20}, {-32 - t * 4, -46 - t * 8}, {-41, -10}}), 2,
                       i % 2 ? lighter(hair, 0.28) : darker(hair, 0.5));
        }
    });
    contour(cr, cap, 3);
}

// Lays the same pin twice, first 4.6 wide and then 2.4 in gold, which leaves a rim of 1.1 on
// either side. Three small beads dangle from its end, 8 apart.
void hairpin(cairo_t* cr, const Hero& hero, double x, double y) {
    wire(cr, {{x - 20, y + 9}, {x + 24, y - 10}}, 4.6);
    wire(cr, {{x - 19, y + 8.6}, {x + 23, y - 9.6}}, 2.4, kGold);
    bead(cr, x + 25, y - 11, 5, hero.plume);
    for (int i = 0; i < 3; ++i) bead(cr, x + 25 + i * 0.6, y + 1 + i * 8, 2.2, kGold);
}

void longHair(cairo_t* cr, const Hero& hero) {
    ladyFront(cr, hero);
    cel(cr, closedCurve({{2, -80}, {-8, -98}, {4, -114}, {26, -116}, {40, -102}, {34, -80}}), hero.hairColour,
        {5, {}, 3});
    stroke(cr, curve({{0, -98}, {14, -108}, {32, -102}}), 2.6, lighter(hero.hairColour, 0.32));
    hairpin(cr, hero, 18, -88);
}

void loops(cairo_t* cr, const Hero& hero) {
    ladyFront(cr, hero);
    for (const double x : {-20.0, 40.0}) {
        const Line loop = oval(x, -96, 17, 24, x < 0 ? -0.45 : 0.45);
        // The wider ring stays visible as an outline of 2.5 inside and outside the hair-coloured
        // one. The ornament comes last and hides where the loop meets the cap.
        ring(cr, loop, 16);
        ring(cr, loop, 11, hero.hairColour);
        stroke(cr, curve({{x - 15, -92}, {x - 9, -112}, {x + 6, -118}}), 2.6, lighter(hero.hairColour, 0.35));
        cel(cr, oval(x * 0.9, -75, 10, 6), hero.plume, {3, {}, 2.2});
    }
}

void highBun(cairo_t* cr, const Hero& hero) {
    ladyFront(cr, hero);
    const Colour hair = hero.hairColour;
    cel(cr, closedCurve({{-12, -74}, {-30, -98}, {-16, -124}, {14, -118}, {22, -84}}), hair, {5, {}, 3});
    cel(cr, closedCurve({{6, -78}, {4, -112}, {30, -134}, {58, -116}, {52, -84}, {34, -74}}), hair, {6, {}, 3});
    for (const double s : {0.0, 8.0, 16.0})
        stroke(cr, curve({{12 + s, -84}, {16 + s, -110 - s * 0.3}, {40 + s * 0.4, -122 + s}}), 2.2, lighter(hair, 0.3));
    stroke(cr, curve({{-18, -92}, {-14, -112}, {4, -112}}), 2.2, lighter(hair, 0.3));
    hairpin(cr, hero, 34, -86);
    // A peony at the temple.
    for (int i = 0; i < 6; ++i) {
        // 1.047 is about a sixth of a full turn in radians, so six petals close the ring. The
        // golden bead afterwards covers the place where they overlap.
        const double a = i * 1.047;
        cel(cr, oval(-6 + std::cos(a) * 8, -78 + std::sin(a) * 7, 7, 6, a), lighter(hero.plume, 0.35), {3, {}, 1.8});
    }
    bead(cr, -6, -78, 4, kGold);
}

/// What hangs down behind the neck.
void fallBehind(cairo_t* cr, const Hero& hero, double width, double length) {
    // `width` moves the lower points of both edges but not the first ones, which stay fixed behind
    // the head. At 0.98 and 150 the hair ends between x = -33.3 and x = 60.8, at y = 150.
    tress(cr, curve({{-30, -40}, {-42 * width, 20}, {-40 * width, 70}, {-34 * width, length}}),
          curve({{50, -50}, {66 * width, 10}, {74 * width, 70}, {62 * width, length}}), hero.hairColour, 9, 3.2);
}

}  // namespace

// Three cases, in this order: the bald get nothing, women get long hair down the back unless it is
// pinned high, and the rest get a patch that fills the nape behind the ear.
void drawHairBehindHead(cairo_t* cr, const Hero& hero) {
    if (hero.hair == "bald") return;
    if (hero.woman && hero.hair != "high") return fallBehind(cr, hero, 0.98, 150);
    cel(cr, closedCurve({{20, -60}, {58, -44}, {62, -10}, {56, 22}, {44, 42}, {10, 40}}), hero.hairColour,
        {8, {}, 3.2});
}

void drawHairOnHead(cairo_t* cr, const Hero& hero) {
    using Draw = void (*)(cairo_t*, const Hero&);
    // A style has to take exactly these two parameters; combedBack, with its extra `lift`,
    // wouldn't fit even though that has a default. A name that isn't listed is drawn as a topknot.
    static const std::map<std::string, Draw> styles = {
        {"topknot", topknot}, {"bald", bald},   {"fringe", fringe},
        {"long", longHair},   {"loops", loops}, {"high", highBun},
    };
    const auto found = styles.find(hero.hair);
    (found != styles.end() ? found->second : topknot)(cr, hero);
}

}  // namespace art::inked

/*
 * Draws a hero's arms and weapon for a named pose and tells how far his body leans. wayOf looks up
 * hero.pose in one table, and poseOf, drawArmsBehind and drawArmsInFront read their answer from
 * it, so lean and arms agree. The painters paint arm, weapon and fist in layers, later ones
 * covering earlier ones, in fixed coordinates under whatever transform cr already has. stand
 * changes that transform and leaves it changed, so the caller saves and restores around it.
 */
#include "PortraitPose.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

namespace art::inked {
namespace {

// These two dresses get plated arms; with another value arm() draws the wide sleeve.
bool isArmoured(const Hero& hero) {
    return hero.dress == "armour" || hero.dress == "fur-armour";
}

// Gives a step of the wanted length, not a place on the way: from (0, 0) to (3, 4) with length 10
// it is (6, 8). The floor of 1e-6 keeps two equal points from dividing by zero; they give a zero
// step.
Point towards(const Point& from, const Point& to, double length) {
    const double way = std::max(1e-6, std::hypot(to.x - from.x, to.y - from.y));
    return {(to.x - from.x) / way * length, (to.y - from.y) / way * length};
}

/// A limb between two joints, fuller towards its first third.
Line limb(const Point& from, const Point& to, double thick, double thin) {
    // side is one unit square to the limb, so `half` in at() is a true half-width, negative on one
    // flank and positive on the other.
    const Point way = towards(from, to, 1), side{-way.y, way.x};
    const auto at = [&](double t, double half) {
        return Point{from.x + (to.x - from.x) * t + side.x * half, from.y + (to.y - from.y) * t + side.y * half};
    };
    // The outline goes down one flank and back up the other. Shares below 0 and above 1 push the
    // ends past the joints, so that upper and lower arm overlap at the elbow. With thick 20 and
    // thin 10 the half-width is 20 at 0.3, 15 at 0.72 and 10 at the far joint.
    return closedCurve({at(-0.08, -thick * 0.7), at(0.3, -thick), at(0.72, -(thick + thin) / 2), at(1, -thin),
                        at(1.06, 0), at(1, thin), at(0.72, (thick + thin) / 2), at(0.3, thick),
                        at(-0.08, thick * 0.7)});
}

/// Four fingers closed round a shaft that runs along `turn`, the thumb over them.
void grip(cairo_t* cr, const Hero& hero, const Point& hand, double turn) {
    cairo_save(cr);
    cairo_translate(cr, hand.x, hand.y);
    cairo_rotate(cr, turn);
    // The palm comes first, the fingers over it and the thumb last; another order would bury the
    // thumb.
    cel(cr, closedCurve({{-15, -13}, {-18, 2}, {-13, 16}, {6, 17}, {13, 6}, {12, -12}, {0, -17}}), hero.skin,
        {5, {}, 3});
    for (int i = 0; i < 4; ++i) cel(cr, oval(-2 + i * 0.8, -11 + i * 7.2, 12.5, 4.6, 0.06), hero.skin, {2, {}, 2});
    cel(cr, oval(-9, -12, 5, 9, -0.5), hero.skin, {2, {}, 2});
    cairo_restore(cr);
}

/// An arm as the hero is dressed: bare, in plates, or in a wide sleeve that hangs from the wrist.
void arm(cairo_t* cr, const Hero& hero, const Point& shoulder, const Point& elbow, const Point& hand) {
    // Bulk counts up to 1.15, so a man's arm is at most 27 * 1.15 = 31.05 thick.
    const double thick = (hero.woman ? 19 : 27) * std::min(1.15, hero.bulk);
    const Cel look{9, hero.plume.alpha(0.8), 3.5};
    const bool plates = isArmoured(hero);
    const Line upper = limb(shoulder, elbow, thick, thick * 0.8);
    cel(cr, upper, hero.cloth, look);
    if (plates)
        within(cr, upper, [&] {
            for (double t = 0.2; t < 1; t += 0.24) {
                // Four bands, at 0.2, 0.44, 0.68 and 0.92 of the way. Each reaches 40 to either
                // side, more than the thickest arm, and is cut at the limb's outline.
                const Point way = towards(shoulder, elbow, 1), side{-way.y * 40, way.x * 40};
                const double x = shoulder.x + (elbow.x - shoulder.x) * t, y = shoulder.y + (elbow.y - shoulder.y) * t;
                // The first line is wider by 1.5 on either side, which leaves a rim round the
                // trim.
                wire(cr, {{x - side.x, y - side.y}, {x + side.x, y + side.y}}, 6);
                wire(cr, {{x - side.x, y - side.y}, {x + side.x, y + side.y}}, 3, hero.trim);
            }
        });
    const Line lower = limb(elbow, hand, thick * 0.82, thick * 0.5);
    if (plates) {
        cel(cr, lower, mix(hero.metal, hero.cloth, 0.25), look);
        const Point way = towards(elbow, hand, 1), side{-way.y * thick * 0.8, way.x * thick * 0.8};
        within(cr, lower, [&] {
            for (const double t : {0.12, 0.5, 0.86}) {
                const double x = elbow.x + (hand.x - elbow.x) * t, y = elbow.y + (hand.y - elbow.y) * t;
                wire(cr, {{x - side.x, y - side.y}, {x + side.x, y + side.y}}, 8);
                wire(cr, {{x - side.x, y - side.y}, {x + side.x, y + side.y}}, 5, kGold);
            }
        });
        return;
    }
    // The sleeve's mouth hangs open below the wrist.
    const Point back = towards(hand, elbow, 1);
    // The cuff ends 12 units short of the hand, so the fist stays outside the sleeve.
    const Point wrist{hand.x + back.x * 12, hand.y + back.y * 12};
    // The drop is measured straight down the page, not across the arm, so the cloth hangs the same
    // way however the forearm points.
    const Line sleeve = closedCurve({{elbow.x - back.y * thick, elbow.y - thick * 0.9},
                                     {wrist.x, wrist.y - thick * 0.7, sharp},
                                     {wrist.x - 4, wrist.y + thick},
                                     {wrist.x + back.x * 14, wrist.y + thick * 2.8, sharp},
                                     {wrist.x + back.x * 60, wrist.y + thick * 2.7},
                                     {elbow.x + back.x * 10, elbow.y + thick * 1.1}});
    cel(cr, sleeve, hero.cloth, look);
    // Repeats the three points of the sleeve's mouth; move them together, or the trim leaves the
    // edge.
    const Line hem = curve({{wrist.x, wrist.y - thick * 0.7},
                            {wrist.x - 4, wrist.y + thick},
                            {wrist.x + back.x * 14, wrist.y + thick * 2.8}});
    wire(cr, hem, 13);
    wire(cr, hem, 8, hero.trim);
    stroke(cr, curve({{wrist.x + back.x * 20, wrist.y + 6}, {wrist.x + back.x * 34, wrist.y + thick * 1.6}}), 2.8,
           darker(hero.cloth, 0.6));
}

/// The weapon through a hand: `up` is how far its head stands beyond the hand.
void held(cairo_t* cr, const Hero& hero, const Point& hand, double turn, double up, double scale) {
    // The calls work on the weapon in reverse: it is raised by `up`, then scaled, turned and set
    // on the hand. So `up` counts in the weapon's units: 62 at scale 1.12 is about 69 in the
    // hero's space.
    cairo_save(cr);
    cairo_translate(cr, hand.x, hand.y);
    cairo_rotate(cr, turn);
    cairo_scale(cr, scale, scale);
    cairo_translate(cr, 0, -up);
    drawWeapon(cr, hero);
    cairo_restore(cr);
}

// Each pose names its hands in the hero's own space; the enemy stands at the left.

/// The weapon towards the enemy, the body behind it.
void lunge(cairo_t* cr, const Hero& hero) {
    const Point hand{106, 352}, rear{154, 428};
    if (hero.weapon == "sabre") {
        // A sabre takes one hand, and the return skips the rear arm.
        arm(cr, hero, {74, 330}, {124, 404}, {66, 340});
        held(cr, hero, {66, 340}, -1.0, 44, 1.25);
        return grip(cr, hero, {66, 340}, -1.0);
    }
    // Both fists must lie on the shaft. From hand to rear is 48 across and 76 down, a ratio of
    // 0.63, which is the tangent of 0.56; change a hand or the turn and the other must follow.
    const double turn = -0.56;
    arm(cr, hero, {262, 318}, {290, 430}, rear);
    arm(cr, hero, {64, 326}, {40, 396}, hand);
    held(cr, hero, hand, turn, 62, 1.12);
    grip(cr, hero, hand, turn);
    grip(cr, hero, rear, turn);
}

/// The weapon upright before the shoulder; the other hand runs through the beard.
void guard(cairo_t* cr, const Hero& hero) {
    const Point hand{252, 338};
    arm(cr, hero, {276, 330}, {310, 410}, hand);
    held(cr, hero, hand, 0.10, hero.weapon == "sabre" ? 30 : 182, 1.2);
    grip(cr, hero, hand, 0.10);
    // Only this beard brings the second arm, and its grip closes on hair instead of a shaft.
    if (hero.beard == "sage") {
        arm(cr, hero, {52, 336}, {34, 420}, {116, 356});
        grip(cr, hero, {120, 352}, -0.5);
    }
}

/// The weapon swung behind the head, its blade over the brow.
void swingBehind(cairo_t* cr, const Hero& hero) {
    const Point hand{258, 170};
    // The weapon is painted before the arm and fist that hold it. A polearm's head stands 200 *
    // 1.02 = 204 from the hand, which at this turn is about 184 to the left and 89 up, near (74,
    // 81).
    held(cr, hero, hand, -1.12, hero.weapon == "sabre" ? 34 : 200, hero.weapon == "sabre" ? 1.5 : 1.02);
    arm(cr, hero, {262, 322}, {310, 246}, hand);
    grip(cr, hero, hand, -1.12);
}

// A null painter means that nothing is drawn in that layer. Keep `armed` in step with the
// painters: the poses that set it are those that draw a weapon here.
struct Way {
    Pose pose;
    void (*behind)(cairo_t*, const Hero&);
    void (*front)(cairo_t*, const Hero&);
};

// The table is built once and lives on, so the returned reference stays valid. An unknown pose
// falls back to "stand", an entry that must therefore remain, since at() throws without it.
const Way& wayOf(const Hero& hero) {
    static const std::map<std::string, Way> ways = {
        {"stand", {{}, nullptr, nullptr}},
        {"lean", {{.turn = 0.10, .dx = 10, .dy = 4}, nullptr, nullptr}},
        {"stoop", {{.turn = 0.17, .dx = 20, .dy = 8}, nullptr, nullptr}},
        {"rear", {{.turn = -0.14, .dx = -8, .dy = 2}, nullptr, nullptr}},
        {"lunge", {{.turn = 0.16, .dx = 22, .dy = 8, .armed = true}, nullptr, lunge}},
        {"guard", {{.turn = -0.04, .dx = -4, .armed = true}, nullptr, guard}},
        {"swing", {{.turn = -0.12, .dx = 4, .dy = 2, .armed = true}, swingBehind, nullptr}},
    };
    const auto found = ways.find(hero.pose);
    return found != ways.end() ? found->second : ways.at("stand");
}

}  // namespace

Pose poseOf(const Hero& hero) {
    return wayOf(hero).pose;
}

// Turns about the neck and not the origin, then shifts: in a lunge the neck point (162, 262) lands
// on (184, 270).
void stand(cairo_t* cr, const Pose& pose) {
    constexpr double neckX = 162, neckY = 262;
    cairo_translate(cr, neckX + pose.dx, neckY + pose.dy);
    cairo_rotate(cr, pose.turn);
    cairo_translate(cr, -neckX, -neckY);
}

void drawArmsBehind(cairo_t* cr, const Hero& hero) {
    if (const Way& way = wayOf(hero); way.behind) way.behind(cr, hero);
}

void drawArmsInFront(cairo_t* cr, const Hero& hero) {
    if (const Way& way = wayOf(hero); way.front) way.front(cr, hero);
}

}  // namespace art::inked

/*
 * Draws the pieces of an evening city as separate pictures: roofs behind a wall, an embankment,
 * glints on water, a boat, a waving flag, a bird and a paper lamp. paintCity looks up the wanted
 * piece by name and runs it inside a cairo group, which is then painted onto the sheet as a whole.
 * Larger pieces are built from smaller helpers, far things first, with haze laid between them.
 * Chance comes from dice seeded with the picture's name, so the same name and size give the same
 * drawing.
 */
#include <cmath>
#include <map>
#include <stdexcept>

#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"
#include "Figures.h"

namespace art {
namespace {

using namespace inked;

const Color kHaze = rgb(0x9a5148);
const Color kPaving = rgb(0x6d5560);

/// Lets what stands on the sheet so far sink into the evening air.
void haze(cairo_t* cr, Color color, double strength) {
    cairo_save(cr);
    // ATOP tints only what is already drawn and leaves empty parts of the sheet empty. Plain
    // painting would turn the whole sheet into a coloured rectangle.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    setColor(cr, color.alpha(strength));
    cairo_paint(cr);
    cairo_restore(cr);
}

/// A town house, drawn large and made small, so that its lines stay fine.
void house(cairo_t* cr, double x, double foot, double size, Dice& dice) {
    // Shared by all houses and picked by a roll that stops at 3.99, so the cast gives 0 to 3 and
    // stays within the four entries.
    static const Tiles roofs[] = {{rgb(0x4b5468), rgb(0xb99a70)},
                                  {rgb(0x5a4a58), rgb(0xb99a70)},
                                  {rgb(0x3f5a5c), rgb(0xb99a70)},
                                  {rgb(0x7a4a34), rgb(0xd0a060)}};
    const Tiles tiles = roofs[static_cast<int>(dice.roll(0, 3.99f))];
    const double wide = dice.roll(88, 132);
    cairo_save(cr);
    cairo_translate(cr, x, foot);
    // The numbers below are for a house of size 200; at size 34 everything shrinks to 0.17, the
    // line widths included. y runs downwards, so parts above the origin are negative and the
    // ground floor reaches 60 below it.
    cairo_scale(cr, size / 200, size / 200);
    storey(cr, {0, 60, wide, 130, 5, false, rgb(0x8c4030)});
    roof(cr, {0, -62, wide * 1.42, wide * 0.95, dice.roll(64, 84), 24, tiles});
    // The roll is made for every house, so each one takes four from the dice, with or without an
    // upper floor. The lower roof comes first because the upper floor stands over its ridge.
    if (dice.roll() < 0.35f) {
        storey(cr, {0, -126, wide * 0.62, 56, 3, false, rgb(0x8c4030)});
        roof(cr, {0, -178, wide * 1.02, wide * 0.58, 62, 24, tiles});
    }
    cairo_restore(cr);
}

void watchtower(cairo_t* cr, double x, double foot, double size) {
    cairo_save(cr);
    cairo_translate(cr, x, foot);
    cairo_scale(cr, size / 300, size / 300);
    // The brickwork spreads towards the bottom and goes 40 below the foot, so that the tower
    // doesn't seem to float on sloping ground.
    bricks(cr, {{-62, -150}, {62, -150}, {76, 40}, {-76, 40}}, 20, rgb(0x8d736c));
    battlement(cr, -70, 70, -148, 20, rgb(0xa98c82));
    storey(cr, {0, -160, 50, 56, 3, false, rgb(0xa03a28)});
    roof(cr, {0, -216, 92, 44, 56, 24, {rgb(0x3d5a70), kGold}});
    cairo_restore(cr);
}

/// The old wall round the town, with its towers, seen from far. It begins at `start`, which may lie left of 0.
void farWall(cairo_t* cr, double start, double width, double left, double right, double size) {
    // The foot follows a straight line from `left` at 0 to `right` at `width` and simply goes on
    // for a negative x: from 120 to 224 over 1000, it is 99.2 at -200.
    const auto foot = [&](double x) { return left + (right - left) * x / width; };
    const Line body{{start, foot(start) - size},
                    {width * 0.97, foot(width) - size},
                    {width * 0.97, foot(width) + 60},
                    {start, foot(start) + 60}};
    fill(cr, body, rgb(0x7d5f5e));
    // A tooth is 0.24 of the size wide with a gap of 0.18. It begins at 0.95, a little below the
    // top of the wall at 1, so no seam shows between them.
    for (double x = start; x < width * 0.965; x += size * 0.42)
        fill(cr,
             {{x, foot(x) - size * 1.18},
              {x + size * 0.24, foot(x) - size * 1.18},
              {x + size * 0.24, foot(x) - size * 0.95},
              {x, foot(x) - size * 0.95}},
             rgb(0x7d5f5e));
    wire(cr, {{start, foot(start) - size * 0.86}, {width * 0.97, foot(width) - size * 0.86}}, 1.2,
         darker(rgb(0x7d5f5e), 0.4));
    // The first tower stands left of 0 and comes into view only when the wall goes on in that
    // direction.
    for (const double x : {-0.18, 0.09, 0.36, 0.66, 0.955}) watchtower(cr, width * x, foot(width * x) + 8, size * 3.4);
}

/// How far a part goes on to the left of what lies under the halls, for wide screens.
double goBeyond(cairo_t* cr, const Picture& picture) {
    const double beyond = picture.params.value("beyond", 0.0);
    // Moves the origin, so that x = 0 keeps its place under the halls and the extra part has
    // negative x. For a width of 1400 with 400 beyond, the drawing runs from -400 to 1000. The
    // shift stays on the context until the group in paintCity is closed.
    cairo_translate(cr, beyond, 0);
    return beyond;
}

/// The quarters behind the great halls: rows of roofs within the wall that climb to the left and fade with distance.
void quarter(cairo_t* cr, const Picture& picture) {
    // The extra houses on the left have dice of their own, so that widening the picture doesn't
    // change the houses that were there before.
    Dice dice(seedOf(picture.name)), outer(seedOf(picture.name + "beyond"));
    const double beyond = goBeyond(cr, picture), w = picture.width - beyond, h = picture.height;
    farWall(cr, -beyond, w, h * 0.30, h * 0.56, 20);
    haze(cr, kHaze, 0.5);
    // From far to near, and each haze also covers all rows before it. The first row keeps 0.56 *
    // 0.70 * 0.70, about 0.27, of its own colour, the last one 0.70.
    constexpr struct {
        double foot, rise, size, air;
    } rows[] = {{0.64, 0.26, 34, 0.44}, {0.77, 0.22, 46, 0.30}, {0.92, 0.16, 62, 0.30}};
    for (const auto& row : rows) {
        const auto build = [&](double from, double to, Dice& dice) {
            // The step varies around the size of a house, so that neighbours stand close without
            // being evenly spaced. The foot lies at foot - rise on the left and sinks to foot at x
            // = w: for the first row 0.38 and 0.64 of the height.
            for (double x = from; x < to; x += row.size * dice.roll(0.82f, 1.1f))
                house(cr, x, h * (row.foot - row.rise * (1 - x / w)) + dice.roll(-4, 4), row.size, dice);
        };
        if (beyond > 0) build(-beyond, w * 0.02 - row.size / 2, outer);
        build(w * 0.02, w * 0.97, dice);
        haze(cr, kHaze, row.air);
    }
}

/// A plum tree in bloom.
void plumTree(cairo_t* cr, double x, double foot, double s, Dice& dice) {
    const Color bark = rgb(0x5a3030), bloom = rgb(0xd9606a);
    const auto limb = [&](const Line& line, double width) {
        rod(cr, curve(line), width + s * 0.03, width * 0.6, bark);
    };
    limb({{x, foot}, {x + s * 0.06, foot - s * 0.25}, {x - s * 0.04, foot - s * 0.46}}, s * 0.08);
    limb({{x, foot - s * 0.36}, {x - s * 0.2, foot - s * 0.52}, {x - s * 0.3, foot - s * 0.66}}, s * 0.045);
    limb({{x, foot - s * 0.4}, {x + s * 0.2, foot - s * 0.55}, {x + s * 0.28, foot - s * 0.72}}, s * 0.045);
    // Clouds of blossom, the far ones in shade.
    for (int i = 0; i < 26; ++i) {
        // The square root spreads the puffs evenly over the crown; without it they would crowd at
        // the centre.
        const double a = dice.roll(0, 6.28f), away = std::sqrt(dice.roll()), r = s * dice.roll(0.06f, 0.10f);
        const double cx = x + std::cos(a) * away * s * 0.42, cy = foot - s * 0.72 + std::sin(a) * away * s * 0.22;
        // Runs from dark to light in the order of drawing, so the bright puffs lie in front.
        const Color tone = mix(darker(bloom, 0.35), lighter(bloom, 0.25), i / 25.0);
        Line puff;
        for (int k = 0; k < 9; ++k) {
            // Nine points round the centre with uneven reach make a ragged outline, a little wider
            // than it is high.
            const double turn = k * 2 * M_PI / 9, reach = r * dice.roll(0.85f, 1.2f);
            puff.push_back({cx + std::cos(turn) * reach * 1.2, cy + std::sin(turn) * reach * 0.85});
        }
        cel(cr, closedCurve(puff), tone, {r * 0.3, {1, 0.9, 0.8, 0.5}, 0});
        contour(cr, closedCurve(puff), 1.1, darker(bloom, 0.6).alpha(0.8));
        for (int k = 0; k < 5; ++k)
            disc(cr, cx + dice.roll(-1, 1) * r, cy + dice.roll(-0.7f, 0.7f) * r, s * 0.012, lighter(bloom, 0.7));
    }
}

/// Paving in the light of the evening: joints run towards the far end of the street.
void paving(cairo_t* cr, const Line& ground, double top, double low, double vanishing) {
    fill(cr, ground, kPaving);
    within(cr, ground, [&] {
        // Joints are 44 apart at the lower edge and 0.55 of that at the top: one that starts 100
        // right of the vanishing place ends 55 right of it. They run far past the ground on both
        // sides, and the clip trims them.
        for (double x = -1200; x < 2400; x += 44)
            wire(cr, {{vanishing + (x - vanishing) * 0.55, top}, {x, low}}, 1.3, darker(kPaving, 0.5).alpha(0.7));
        // Squaring t crowds the rows towards the far edge: 0.12, 0.32 and 0.52 become about 0.01,
        // 0.10 and 0.27 of the depth.
        for (double t = 0.12; t < 1; t += 0.2)
            wire(cr, {{-400, top + (low - top) * t * t}, {2000, top + (low - top) * t * t}}, 1.2,
                 darker(kPaving, 0.5).alpha(0.7));
        wash(cr, {0, top}, kHaze.alpha(0.75), {0, low}, rgb(0x2a1224).alpha(0.35));
    });
}

/// The embankment on which the halls stand: a street, a balustrade with lanterns and the wall above the river.
void quay(cairo_t* cr, const Picture& picture) {
    Dice dice(seedOf(picture.name));
    const double beyond = goBeyond(cr, picture), w = picture.width - beyond, h = picture.height;
    const double end = w * 0.93, start = -beyond;
    constexpr double street = 80, edge = 188;
    // Drawn before the paving, which covers the lowest 14 units of the trunks. The tree at -118,
    // like the lantern at -116, is seen only when the picture goes on to the left.
    for (const auto& [x, s] : {std::pair{112.0, 92.0}, {372.0, 84.0}, {418.0, 96.0}, {752.0, 74.0}, {-118.0, 86.0}})
        plumTree(cr, x, street + 14, s, dice);
    paving(cr, {{start, street}, {end - 40, street}, {end, edge}, {start, edge}}, street, edge, w * 0.5);
    const Line wall{{start, edge}, {end, edge}, {end + 18, h}, {start, h}};
    bricks(cr, wall, 13, rgb(0x6a5058));
    within(cr, wall, [&] {
        wash(cr, {0, edge}, rgb(0x1a0a18).alpha(0.15), {0, edge + 90}, rgb(0x12060f).alpha(0.86));
    });
    // Comes after the wall and its shade, so that the balustrade stays bright, and stands 3 below
    // the edge to hide the joint.
    railing(cr, (start + end) / 2, edge + 3, (end - start) / 2, 17, rgb(0x8e7478));
    for (const double x : {-116.0, 44.0, 206.0, 520.0, 748.0}) {
        rod(cr, {{x, edge}, {x, edge - 44}}, 4.2, 1.8, rgb(0x8a4a34));
        lantern(cr, x, edge - 46, 15);
    }
}

/// Sparks of the sun on the water; crossfading two makes the river move.
void glints(cairo_t* cr, const Picture& picture) {
    Dice dice(seedOf(picture.name));
    for (int i = 0; i < 170; ++i) {
        // The power draws the sparks towards the top, which is the far water: a roll of 0.5 gives
        // a depth of 0.38. Deeper ones are longer and thicker.
        const double depth = std::pow(dice.roll(), 1.4), y = picture.height * depth;
        // Two rolls added together favour the middle, so the sparks form a path of light that
        // widens towards the viewer. The distance can't exceed `spread`, so the fading below
        // doesn't go under zero.
        const double spread = picture.width * (0.16 + 0.30 * depth), away = (dice.roll() + dice.roll() - 1) * spread;
        const double x = picture.width / 2 + away, half = 3 + 17 * depth * dice.roll(0.4f, 1);
        fill(cr,
             closedCurve(
                 {{x - half, y, sharp}, {x, y - 0.5 - 0.9 * depth}, {x + half, y, sharp}, {x, y + 0.5 + 0.9 * depth}}),
             rgb(0xffe2a0).alpha(dice.roll(0.35f, 0.95f) * (1 - std::abs(away) / spread)));
    }
}

/// A boat on its way home, dark before the light.
void boat(cairo_t* cr, const Picture& picture) {
    setColor(cr, rgb(0x3a1a24));
    junk(cr, picture.width / 2, picture.height * 0.86, picture.height * 0.82);
    glow(cr, picture.width * 0.36, picture.height * 0.72, picture.height * 0.07, rgb(0xffc860));
}

/// A flag in the wind: one frame of its wave.
void pennant(cairo_t* cr, const Picture& picture) {
    // Frames count from 1, and the one after the last would have turned by a full 2 pi, so the
    // wave repeats without a jump. With 8 frames each step is an eighth of a turn.
    const double phase = 2 * M_PI * (picture.params.value("frame", 1) - 1) / picture.params.value("count", 1);
    const double w = picture.width, h = picture.height, pole = w * 0.08;
    // The thick line goes first and shows as a dark edge on both sides of the thinner one.
    wire(cr, {{pole, h}, {pole, h * 0.04}}, 3.6);
    wire(cr, {{pole, h}, {pole, h * 0.05}}, 1.5, rgb(0xb07a4a));
    Line top, low;
    for (int i = 0; i <= 14; ++i) {
        // Multiplying by t holds the cloth still at the pole and lets it swing most at the free
        // end.
        const double t = i / 14.0, x = pole + t * w * 0.86, wave = std::sin(t * 7 - phase) * h * 0.055 * t;
        top.push_back({x, h * 0.08 + wave + t * h * 0.05});
        low.push_back({x, h * (0.44 - 0.13 * t) + wave * 1.1 + t * h * 0.05});
    }
    const Line cloth = strip(top, low);
    const Color red = rgb(0xc42a1e);
    fill(cr, cloth, red);
    within(cr, cloth, [&] {
        for (int i = 1; i < 14; ++i) {
            // The slope of the wave above: with t = i / 14, its sine of t * 7 becomes one of i /
            // 2, whose derivative is this cosine. The shading therefore moves along with the folds
            // from frame to frame.
            const double slope = std::cos(i / 2.0 - phase);
            fill(cr, {top[i - 1], top[i], low[i], low[i - 1]},
                 slope > 0 ? darker(red, 0.45 * slope) : lighter(red, -0.3 * slope));
        }
    });
    contour(cr, cloth, 2);
}

/// One of the flock, in one beat of its wings.
void wings(cairo_t* cr, const Picture& picture) {
    // Goes from -1 to 1 and back over the frames. At 1 the tips are highest, at -1 lowest; the
    // middle of each wing moves less, which bends it.
    const double beat = std::sin(2 * M_PI * (picture.params.value("frame", 1) - 1) / picture.params.value("count", 1));
    const double x = picture.width / 2, y = picture.height / 2, reach = picture.width * 0.46;
    for (const double side : {-1.0, 1.0})
        stroke(cr,
               curve({{x, y},
                      {x + side * reach * 0.5, y - reach * (0.28 + 0.34 * beat)},
                      {x + side * reach, y - reach * 0.55 * beat}}),
               2.2, rgb(0x2a1020));
}

/// A paper lamp that carries a wish up into the evening.
void skyLantern(cairo_t* cr, const Picture& picture) {
    const double x = picture.width / 2, h = picture.height;
    // The wide glow lies behind the paper. The second one is clipped to it, so that the flame
    // lights the lamp from within.
    glow(cr, x, h * 0.55, h * 0.5, rgb(0xff9a3a).alpha(0.5));
    const Line paper = closedCurve({{x - h * 0.13, h * 0.74, sharp},
                                    {x - h * 0.2, h * 0.4},
                                    {x, h * 0.24},
                                    {x + h * 0.2, h * 0.4},
                                    {x + h * 0.13, h * 0.74, sharp}});
    fill(cr, paper, rgb(0xf0802c));
    within(cr, paper, [&] { glow(cr, x, h * 0.7, h * 0.34, rgb(0xfff0b0)); });
}

/// A part of the city that the hub's scene is built from. Reads: part.
void paintCity(cairo_t* cr, const Picture& picture) {
    static const std::map<std::string, void (*)(cairo_t*, const Picture&)> parts = {
        {"quarter", quarter}, {"quay", quay},  {"glints", glints},        {"boat", boat},
        {"pennant", pennant}, {"bird", wings}, {"skylantern", skyLantern}};
    const auto found = parts.find(picture.params.at("part"));
    // Checked before the group is opened, so an unknown name leaves the cairo context as it was.
    if (found == parts.end()) throw std::runtime_error("no part of the city of that name");
    // The group starts empty, so haze tints only this piece and not what is already on the sheet.
    // Closing it also takes back the shift made by goBeyond.
    cairo_push_group(cr);
    found->second(cr, picture);
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

constexpr Kind kKinds[] = {{"city", paintCity}};

}  // namespace

std::span<const Kind> cityKinds() {
    return kKinds;
}

}  // namespace art

/*
 * Paints small emblems straight onto a cairo context, in coordinates centred on the origin that
 * reach roughly 50 units each way, with y growing downwards. The drawing functions keep no state
 * and do not call one another; each takes one colour to build on and adds fixed tints where it
 * needs them. Within a function the order of calls is the order of layers, so a later shape covers
 * an earlier one and swapping two calls changes the picture. A constant table pairs a name and a
 * colour with each function, and natureSigns hands that table out, since everything else sits in
 * an unnamed namespace.
 */
#include <cmath>

#include "Emblem.h"

// Fire, water and weather, plants and animals.

namespace art::emblem {

namespace {

void flame(cairo_t* cr, Color color) {
    // k narrows the flame, while y pushes only the three tips and the dip beside them down, so the
    // foot stays at 46. With k 0.36 and y 38 the highest tip drops from -50 to -12 and the left
    // edge moves in from -33 to about -12, which keeps the core inside the outer flame.
    const auto tongue = [](double k, double y) {
        return closedCurve({{0, 46, sharp},
                            {-24 * k, 38},
                            {-33 * k, 12},
                            {-20 * k, -10},
                            {-22 * k, -30 + y, sharp},
                            {-8 * k, -20 + y},
                            {4 * k, -50 + y, sharp},
                            {12 * k, -18},
                            {20 * k, -26 + y, sharp},
                            {32 * k, 10},
                            {24 * k, 38}});
    };
    cel(cr, tongue(1, 0), color, {6, {1, 0.95, 0.7, 0.9}, 3.4});
    fill(cr, tongue(0.66, 22), mix(color, rgb(0xffd24a), 0.7));
    fill(cr, tongue(0.36, 38), rgb(0xfff3c0));
}

void snowflake(cairo_t* cr, Color color) {
    // Called once wide in ink and once narrow in colour; the difference, 10 against 4.8, leaves a
    // rim of 2.6 on each side. The whole ink pass must come first, or the rim of one arm would cut
    // across the colour of another at the centre.
    const auto arms = [&](double width, Color c) {
        for (int i = 0; i < 6; ++i)
            placed(cr, 0, 0, 1, i * 60, [&] {
                wire(cr, {{0, 0}, {0, -46}}, width, c);
                for (const double y : {-20.0, -34.0})
                    for (const double s : {-1.0, 1.0}) wire(cr, {{0, y}, {s * 13, y - 10}}, width * 0.85, c);
            });
    };
    arms(10, kInk);
    arms(4.8, color);
}

void ice(cairo_t* cr, Color color) {
    // lean moves the top and leaves the base where it is. For the first crystal, with x -24, low
    // 36, height 50 and lean -10, the tip lands at (-34, -14), while the base still runs from -34
    // to -14 at y 36.
    const auto crystal = [&](double x, double low, double width, double height, double lean) {
        const Line body = {{x + lean, low - height},
                           {x + width + lean * 0.8, low - height * 0.72},
                           {x + width, low},
                           {x - width, low},
                           {x - width + lean * 0.8, low - height * 0.66}};
        cel(cr, body, color, {5, {1, 1, 1, 1}, 3.2});
        // The facet line starts from body[0], so the tip has to stay the first point of the
        // outline.
        stroke(cr, {body[0], {x + 1, low}}, 2, rgb(0x4f8fc0));
    };
    crystal(-24, 36, 10, 50, -10);
    crystal(24, 36, 10, 58, 10);
    // The tall middle crystal goes last, so that it overlaps the feet of its two neighbours.
    crystal(0, 42, 14, 90, 0);
}

void bolt(cairo_t* cr, Color color) {
    cel(cr, {{10, -50}, {-22, 4}, {-3, 4}, {-14, 50}, {24, -12}, {4, -12}, {24, -50}}, color, {5, {1, 1, 1, 1}, 3.4});
}

void cloudSign(cairo_t* cr, Color color) {
    const Line body = closedCurve({{-44, 16, sharp},
                                   {-42, -4},
                                   {-24, -10},
                                   {-18, -28},
                                   {4, -32},
                                   {16, -18},
                                   {36, -14},
                                   {44, 6},
                                   {40, 18, sharp},
                                   {0, 21}});
    cel(cr, body, color, {7, {1, 1, 1, 0.8}, 3.4});
    for (const double x : {-16.0, 18.0}) {
        Line swirl;
        // The radius shrinks from 10 to 1.6 over 13 points while the angle reaches 7.2 radians, a
        // little more than one turn. From the sixteenth point on the radius would be negative and
        // the curl would come out on the far side of its centre.
        for (int i = 0; i < 13; ++i)
            swirl.push_back({x + std::cos(i * 0.6) * (10 - i * 0.7), std::sin(i * 0.6) * (10 - i * 0.7)});
        stroke(cr, curve(swirl), 2.6, darker(color, 0.6));
    }
}

void drop(cairo_t* cr, Color color) {
    // Just the half with x at or above 0 is listed, from top to bottom; symmetrical supplies the
    // other side.
    cel(cr, closedCurve(symmetrical({{0, -48, sharp}, {14, -18}, {30, 14}, {20, 40}, {0, 46}})), color,
        {8, {1, 1, 1, 0.7}, 3.4});
    stroke(cr, curve({{-14, 12}, {-13, 26}, {-4, 34}}), 5, rgb(0xffffff).alpha(0.8));
}

void wave(cairo_t* cr, Color color) {
    // The second wave is shifted 10 to the left and 20 down and painted over the first, hiding its
    // foot, so it reads as the nearer one.
    for (int row = 0; row < 2; ++row)
        placed(cr, row * -10, row * 20, 1, 0, [&] {
            cel(cr,
                closedCurve({{-50, 30, sharp},
                             {-34, 4},
                             {-8, -24},
                             {20, -28},
                             {32, -12},
                             {24, -2, sharp},
                             {14, -12},
                             {2, -4},
                             {6, 14},
                             {50, 24, sharp},
                             {50, 44, sharp},
                             {-50, 44, sharp}}),
                mix(color, rgb(0x123c5a), row * 0.4), {6, {1, 1, 1, 0.9}, 3.2});
        });
}

void rocks(cairo_t* cr, Color stone) {
    // Scaling also scales line widths, so they are divided by s to come out alike on each rock: at
    // s 0.7 the outline is asked for at about 4.86 and lands at 3.4 again.
    const auto rock = [&](double x, double y, double s, double turn) {
        placed(cr, x, y, s, turn, [&] {
            cel(cr, {{-22, 8}, {-16, -14}, {4, -22}, {22, -10}, {20, 14}, {-4, 22}}, stone,
                {7, {1, 1, 1, 0.7}, 3.4 / s});
            stroke(cr, {{4, -20}, {-2, -2}, {-6, 20}}, 2.2 / s, darker(stone, 0.6));
        });
    };
    // The rocks run from the back of the heap to the front, each overlapping those before it.
    rock(-14, -26, 0.7, 20);
    rock(24, -14, 0.85, -14);
    rock(-18, 14, 1.05, -30);
    rock(20, 30, 0.75, 40);
}

void chasm(cairo_t* cr, Color stone) {
    const auto half = [&](double side, double y, const Line& edge) {
        Line slab = edge;
        // The outer corners are added from bottom to top, so edge must be given from top to bottom
        // or the outline would cross itself. On the left, (-12, 36) is followed by (-40, 30),
        // (-50, 4) and (-38, -26), and closes at (-4, -32).
        slab.insert(slab.end(), {{side * 40, 30}, {side * 50, 4}, {side * 38, -26}});
        placed(cr, side * 4, y, 1, side * 7, [&] {
            // A darker copy set 13 lower goes underneath; the strip that stays visible gives the
            // slab its thickness.
            cel(cr, moved(slab, 0, 13), darker(stone, 0.4), {0, {}, 3.4});
            cel(cr, slab, stone, {5, {1, 1, 1, 0.7}, 3.4});
            stroke(cr, {{side * 20, -18}, {side * 28, -4}, {side * 24, 10}}, 2.8, darker(stone, 0.6));
        });
    };
    // The glow and the burning strip come before the slabs, which then cover all but the gap
    // between them.
    glow(cr, 0, 4, 40, rgb(0xffa030));
    fill(cr, {{-10, -34}, {10, -34}, {14, 44}, {-14, 44}}, rgb(0xff7a1e));
    // Both edges use the same heights, so they follow each other down the gap. Before the halves
    // are moved apart, it widens from 10 at the top, between -4 and 6, to 14 at the bottom,
    // between -12 and 2. Change the two lists together.
    half(-1, -4, {{-4, -32}, {-13, -16}, {-3, -4}, {-14, 10}, {-6, 22}, {-12, 36}});
    half(1, 4, {{6, -32}, {-1, -16}, {9, -4}, {0, 10}, {8, 22}, {2, 36}});
}

void sprout(cairo_t* cr, Color leaf) {
    // The wide stroke shows on both sides of the narrower one laid over it, 2.3 each way, and so
    // outlines the stem.
    stroke(cr, curve({{0, 46}, {2, 16}, {0, -10}}), 9);
    stroke(cr, curve({{0, 44}, {2, 16}, {0, -8}}), 4.4, darker(leaf, 0.25));
    for (const double s : {-1.0, 1.0}) {
        cel(cr, closedCurve({{0, 8, sharp}, {s * 12, -18}, {s * 44, -26, sharp}, {s * 34, 4}}), leaf,
            {6, {1, 1, 0.8, 0.9}, 3.2});
        stroke(cr, curve({{s * 3, 6}, {s * 20, -8}, {s * 38, -22}}), 2, darker(leaf, 0.5));
    }
    // The bud comes last and reaches down to -6, which hides the end of the stem at -10.
    cel(cr, closedCurve(symmetrical({{0, -48, sharp}, {11, -26}, {0, -6, sharp}})), lighter(leaf, 0.3), {4, {}, 3});
}

void leafSign(cairo_t* cr, Color leaf) {
    cel(cr, closedCurve({{-4, 48, sharp}, {-18, 10}, {-8, -26}, {12, -48, sharp}, {16, -10}, {8, 24}}), leaf,
        {6, {1, 1, 0.8, 0.9}, 3.2});
    stroke(cr, curve({{-3, 42}, {0, 0}, {10, -38}}), 2.4, darker(leaf, 0.55));
}

void flower(cairo_t* cr, Color petal) {
    // The inner ring is turned by 30 degrees, half the step between petals, so its petals fall
    // into the gaps of the outer one. Its outline is set wider to make up for the smaller scale:
    // 3.6 * 0.62 gives about 2.2.
    for (int ringNo = 0; ringNo < 2; ++ringNo)
        for (int i = 0; i < 6; ++i)
            placed(cr, 0, 0, ringNo ? 0.62 : 1, i * 60 + ringNo * 30, [&] {
                cel(cr, closedCurve(symmetrical({{0, -48}, {14, -42}, {17, -22}, {0, 0, sharp}})),
                    ringNo ? lighter(petal, 0.35) : petal, {5, {1, 1, 1, 0.7}, ringNo ? 3.6 : 2.8});
            });
    // All twelve petals come to a point at the origin, and the bead covers that knot.
    bead(cr, 0, 0, 7, rgb(0xf2c23a));
}

void lotus(cairo_t* cr, Color petal) {
    // The root of each petal is its own origin, so turning it fans the petals around the single
    // point (0, 32).
    const auto leaf = [&](double turn, double size, Color c) {
        placed(cr, 0, 32, size, turn, [&] {
            cel(cr, closedCurve(symmetrical({{0, -70, sharp}, {15, -36}, {0, 0, sharp}})), c, {5, {1, 1, 1, 0.8}, 3});
        });
    };
    // Petals are laid from the outermost pair inwards and grow lighter, so the upright one ends on
    // top.
    for (const double s : {-1.0, 1.0}) leaf(s * 66, 0.75, darker(petal, 0.12));
    for (const double s : {-1.0, 1.0}) leaf(s * 38, 0.92, petal);
    for (const double s : {-1.0, 1.0}) leaf(s * 17, 1, lighter(petal, 0.2));
    leaf(0, 1.08, lighter(petal, 0.45));
}

void sheep(cairo_t* cr, Color wool) {
    // The legs start at 18, inside the fleece, which is drawn over them and hides their upper
    // ends.
    for (const double x : {-20.0, -8.0, 10.0, 22.0}) wire(cr, {{x, 18}, {x, 42}}, 7);
    Line fleece;
    for (int i = 0; i < 22; ++i) {
        // 22 steps of 0.2856 make one full turn. The radius alternates between 0.86 and 1 to make
        // the tufts, so the number of points must stay even; with an odd one, two equal points
        // would meet at the seam.
        const double a = i * 0.2856, bump = i % 2 ? 1 : 0.86;
        fleece.push_back({4 + std::cos(a) * 36 * bump, 4 + std::sin(a) * 25 * bump});
    }
    cel(cr, closedCurve(fleece), wool, {8, {1, 1, 1, 0.9}, 3.4});
    cel(cr, closedCurve({{-22, -16, sharp}, {-10, -22}, {-14, 8}, {-30, 20}, {-42, 10}, {-38, -8}}), rgb(0x4a3a36),
        {5, {}, 3.2});
    const Line horn = curve({{-20, -20}, {-6, -34}, {6, -18}, {-4, -8}, {-10, -16}});
    rod(cr, horn, 10, 5, rgb(0xd9b27a));
    disc(cr, -30, -2, 3.4, rgb(0xffe27a));
    disc(cr, -30, -2, 1.6, kInk);
}

void tiger(cairo_t* cr, Color fur) {
    for (const double s : {-1.0, 1.0}) cel(cr, oval(s * 30, -30, 13, 13), fur, {4, {}, 3.2});
    cel(cr, closedCurve(symmetrical({{0, -38}, {30, -32}, {42, 0}, {30, 26, sharp}, {16, 40}, {0, 44}})), fur,
        {7, {1, 1, 0.9, 0.8}, 3.4});
    cel(cr, closedCurve(symmetrical({{0, 8}, {16, 8}, {22, 26}, {0, 42}})), rgb(0xfff3dc), {3, {}, 2});
    // Three bars and the upright below make the strokes of 王 on the brow.
    for (const double y : {-30.0, -20.0, -11.0}) stroke(cr, {{-12, y}, {12, y}}, 4.6);
    wire(cr, {{0, -33}, {0, -8}}, 4);
    for (const double s : {-1.0, 1.0}) {
        for (const double y : {-12.0, 4.0}) stroke(cr, {{s * 42, y - 6}, {s * 26, y}}, 4.8);
        fill(cr, closedCurve({{s * 8, -1, sharp}, {s * 18, -8}, {s * 26, -6, sharp}, {s * 17, 2}}), rgb(0xfff27a));
        stroke(cr, {{s * 6, -2}, {s * 18, -9}, {s * 28, -8}}, 4);
        disc(cr, s * 17, -3, 2.6, kInk);
        fill(cr, {{s * 7, 26}, {s * 13, 26}, {s * 9, 38}}, rgb(0xffffff));
    }
    fill(cr, {{-8, 10}, {8, 10}, {0, 19}}, rgb(0xb0403a));
    stroke(cr, curve({{-17, 27}, {0, 22}, {17, 27}}), 3.4);
}

void horse(cairo_t* cr, Color coat) {
    // The mane is painted first, because its inner edge runs inside the neck and is meant to
    // vanish under it.
    tress(cr, curve({{6, -46}, {26, -34}, {40, -4}, {44, 34}}), curve({{0, -34}, {12, -18}, {18, 8}, {16, 40}}),
          rgb(0x2a1a1c), 5, 2.8);
    cel(cr,
        closedCurve({{2, -48, sharp},
                     {10, -32},
                     {22, -6},
                     {24, 44, sharp},
                     {-14, 44, sharp},
                     {-10, 16},
                     {-22, 12},
                     {-40, 16, sharp},
                     {-46, 2},
                     {-28, -16},
                     {-10, -34}}),
        coat, {8, {1, 1, 1, 0.8}, 3.4});
    wire(cr, curve({{-34, -10}, {-26, 2}, {-28, 14}}), 4.6, rgb(0xb02a22));
    wire(cr, {{-28, 0}, {2, -18}}, 4, rgb(0xb02a22));
    disc(cr, -14, -16, 3.2, kInk);
    disc(cr, -42, 4, 2, kInk);
}

void phoenix(cairo_t* cr, Color color) {
    // On each side the feathers turn outwards in steps of 24 degrees, from 24 to 96, while each is
    // 3 shorter than the one before and mixed further towards yellow.
    for (const double s : {-1.0, 1.0})
        for (int i = 0; i < 4; ++i)
            placed(cr, 0, 4, 1, s * (24 + i * 24), [&] {
                cel(cr, closedCurve(symmetrical({{0, -52 + i * 3.0, sharp}, {8, -30}, {0, 0, sharp}})),
                    mix(color, rgb(0xffd24a), i * 0.25), {3, {1, 1, 0.8, 0.8}, 2.8});
            });
    // x sets both the root and the spread of a tail feather: -12 starts at -3.6 and ends at -21.6,
    // while 0 hangs straight and gets the yellow. Comparing with 0 is exact here, as x comes from
    // the literals.
    for (const double x : {-12.0, 0.0, 12.0})
        stroke(cr, curve({{x * 0.3, 16}, {x, 32}, {x * 1.8, 50}}), 7, x == 0 ? rgb(0xffd24a) : color);
    cel(cr,
        closedCurve({{-8, -14}, {-10, 10}, {0, 26, sharp}, {10, 10}, {8, -14}, {6, -30}, {-14, -32, sharp}, {-5, -24}}),
        lighter(color, 0.25), {4, {1, 1, 0.8, 0.9}, 3});
    disc(cr, 0, -27, 2, kInk);
}

void gust(cairo_t* cr, Color color) {
    // Drawn wide in ink and then narrow in colour, which leaves a rim of 2.8 along each line.
    const auto lines = [&](double width, Color c) {
        wire(cr, curve({{-46, -12}, {6, -12}, {24, -20}, {20, -36}, {6, -34}}), width, c);
        wire(cr, curve({{-40, 4}, {26, 4}, {44, -4}, {40, -18}}), width, c);
        wire(cr, curve({{-46, 20}, {8, 20}, {22, 28}, {16, 42}, {2, 38}}), width, c);
    };
    lines(11, kInk);
    lines(5.4, color);
}

void skull(cairo_t* cr, Color bone) {
    cel(cr,
        closedCurve(symmetrical({{0, -42}, {28, -34}, {38, -8}, {26, 14, sharp}, {20, 18}, {19, 38, sharp}, {0, 41}})),
        bone, {7, {1, 1, 1, 0.9}, 3.4});
    // s mirrors the tilt as well as the place, so the sockets lean opposite ways.
    for (const double s : {-1.0, 1.0}) fill(cr, oval(s * 15, -4, 9.5, 11, s * 0.3), kInk);
    fill(cr, {{0, 8}, {6, 18}, {-6, 18}}, kInk);
    for (const double x : {-10.0, 0.0, 10.0}) wire(cr, {{x, 26}, {x, 40}}, 3);
}

/// A picture that broke and was put together again.
void cracks(cairo_t* cr, Color light) {
    // The first four cracks leave from one point, and the last two branch off at the second points
    // of the first two, (-20, -16) and (12, -18). Move such a point in both places, or the branch
    // comes loose.
    const Line lines[] = {{{-6, -4}, {-20, -16}, {-24, -34}, {-40, -44}},
                          {{-6, -4}, {12, -18}, {18, -40}, {30, -48}},
                          {{-6, -4}, {10, 12}, {30, 14}, {48, 28}},
                          {{-6, -4}, {-14, 16}, {-8, 34}, {-20, 48}},
                          {{-20, -16}, {-46, -8}},
                          {{12, -18}, {40, -14}}};
    for (const Line& line : lines) {
        // The light line is thinner and set off by 0.8, so a dark edge stays visible beside it.
        // Nothing is filled, which leaves whatever was painted before in view.
        wire(cr, line, 2.6, kInk.alpha(0.6));
        wire(cr, moved(line, 0.8, 0.8), 1.3, light.alpha(0.95));
    }
}

void shards(cairo_t* cr, Color color) {
    const auto piece = [&](double x, double y, double s, double turn, Color c) {
        placed(cr, x, y, s, turn, [&] {
            const Line gem = {{0, -30}, {14, -10}, {9, 24}, {-8, 28}, {-13, -6}};
            cel(cr, gem, c, {5, {1, 1, 1, 1}, 3.6 / s});
            wire(cr, {{0, -28}, {1, -2}, {9, 22}}, 2 / s, darker(c, 0.45));
        });
    };
    // The lighter middle shard goes last, in front of the two that lean away from it.
    piece(-22, 8, 0.95, -28, darker(color, 0.1));
    piece(22, 10, 0.9, 30, darker(color, 0.1));
    piece(0, -4, 1.3, 4, lighter(color, 0.15));
}

// Each row holds the name, a colour with channels from 0 to 1, and the function that draws it. The
// name is separate from the function's own, as with "cloud" and cloudSign, so renaming one leaves
// the other alone.
constexpr Sign kSigns[] = {
    {"cracks", {1, 1, 1}, cracks},
    {"shards", {0.55, 0.85, 1}, shards},
    {"flame", {0.89, 0.28, 0.11}, flame},
    {"snowflake", {0.94, 0.98, 1}, snowflake},
    {"ice", {0.72, 0.9, 0.97}, ice},
    {"bolt", {1, 0.86, 0.33}, bolt},
    {"cloud", {0.93, 0.93, 0.95}, cloudSign},
    {"drop", {0.35, 0.68, 0.88}, drop},
    {"wave", {0.25, 0.55, 0.75}, wave},
    {"rocks", {0.7, 0.58, 0.44}, rocks},
    {"chasm", {0.62, 0.47, 0.33}, chasm},
    {"sprout", {0.36, 0.72, 0.34}, sprout},
    {"leaf", {0.45, 0.75, 0.35}, leafSign},
    {"flower", {0.93, 0.45, 0.6}, flower},
    {"lotus", {0.95, 0.6, 0.7}, lotus},
    {"sheep", {0.97, 0.95, 0.9}, sheep},
    {"tiger", {0.95, 0.62, 0.22}, tiger},
    {"horse", {0.55, 0.28, 0.18}, horse},
    {"phoenix", {0.9, 0.25, 0.15}, phoenix},
    {"gust", {0.92, 0.96, 0.98}, gust},
    {"skull", {0.93, 0.9, 0.82}, skull},
};

}  // namespace

// The span points at a static array, so nothing is copied and it stays valid for the whole run.
std::span<const Sign> natureSigns() {
    return kSigns;
}

}  // namespace art::emblem

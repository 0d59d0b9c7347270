/*
 * A stock of parts for portraits: mouths, sleeves, limbs, muscles, a helmet, cloth, weather and
 * weapons. They work in two ways. Functions that take a Clay add meshes to it, with a colour or a
 * glaze that picks the colour for a spot; those that take a cairo_t paint at once, and there the
 * order of the strokes is the layering. The parts keep no state between calls, and what looks
 * random is reckoned from a counter, so the same arguments give the same picture.
 */
#include "PortraitTrappings.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "PortraitPattern.h"

namespace art::inked {

// Draws bared teeth round x = 0. `gap` lowers the bottom edge: 0 leaves a mouth 15 high at its
// corners' base measures, 10 moves `low` from 52.5 to 62.5. The whole mouth is filled with ivory
// first, and what is not teeth is painted over it.
void bared(cairo_t* skin, double wide, double gap) {
    const double top = 37.5, low = 52.5 + gap;
    const Line mouth = closedCurve({{-wide, top + gap * 0.2, sharp},
                                    {-wide * 0.5, top - gap * 0.1},
                                    {0, top + 2},
                                    {wide * 0.5, top - gap * 0.1},
                                    {wide, top + gap * 0.2, sharp},
                                    {wide * 0.86, low - gap * 0.2},
                                    {0, low + 2},
                                    {-wide * 0.86, low - gap * 0.2}});
    const Colour ivory = rgb(0xf6eedc), throat = rgb(0x561418);
    fill(skin, mouth, ivory);
    within(skin, mouth, [&] {
        // The lines draw in by a twentieth towards the bottom, so the teeth taper a little.
        for (double x = 4 - wide; x < wide; x += 6.4)
            wire(skin, {{x, top - 2}, {x * 0.95, low + 4}}, 0.9, rgb(0x8a6a5a));
        // Closed teeth need just the line where the rows meet. The return leaves the lambda alone,
        // so the lips are still drawn round the mouth below.
        if (gap <= 0) return stroke(skin, {{-wide, 44}, {0, 46}, {wide, 44}}, 2.4, throat);
        // Starts below the top edge, so a strip of the ivory stays as the upper row.
        fill(skin,
             closedCurve({{-wide, 43, sharp},
                          {0, 46},
                          {wide, 43, sharp},
                          {wide * 0.8, low - 6},
                          {0, low - 5},
                          {-wide * 0.8, low - 6}}),
             throat);
        // The tongue goes on before the lower teeth, which then cover its foot.
        fill(skin, oval(0, low - 4, wide * 0.5, gap * 0.4), rgb(0xb8504a));
        fill(skin, {{-wide * 0.6, low - 5}, {wide * 0.6, low - 5}, {wide * 0.6, low + 4}, {-wide * 0.6, low + 4}},
             ivory);
        for (double x = -wide * 0.5; x < wide * 0.6; x += 5.6)
            wire(skin, {{x, low - 5}, {x, low + 4}}, 0.9, rgb(0x8a6a5a));
    });
    ring(skin, mouth, 2.8, throat);
}

void reach(Clay& clay, const std::vector<Hang>& arm, Colour cloth, Colour hem, int part, const char* weave) {
    // An elbow is a corner: the sleeve runs straight until shortly before it.
    std::vector<Hang> bent;
    // Each inner point gets a neighbour 16 percent of the way to the point before and after it,
    // which keeps the bend short. Shoulder, elbow and wrist so become five points; place, radius
    // and drop are blended alike.
    for (std::size_t i = 0; i < arm.size(); ++i) {
        const auto towards = [&](const Hang& next) {
            constexpr double t = 0.16;
            const Hang& from = arm[i];
            return Hang{{from.at.x + (next.at.x - from.at.x) * t, from.at.y + (next.at.y - from.at.y) * t,
                         from.at.z + (next.at.z - from.at.z) * t},
                        from.radius + (next.radius - from.radius) * t,
                        from.drop + (next.drop - from.drop) * t};
        };
        // The first and last points are no joints; this test also keeps i - 1 and i + 1 inside the
        // list.
        const bool joint = i > 0 && i + 1 < arm.size();
        if (joint) bent.push_back(towards(arm[i - 1]));
        bent.push_back(arm[i]);
        if (joint) bent.push_back(towards(arm[i + 1]));
    }
    robeSleeve(clay, bent, {cloth, lighter(cloth, 0.2), weave, 30}, {hem, embroidery(hem), 0.1}, part);
}

void crook(cairo_t* cr, Point corner, double length, double towards, Colour cloth) {
    // Three folds fan out from the corner, 34 to either side of `towards`, with the middle one
    // longest.
    for (const auto& [aside, share] : {std::pair{-34.0, 0.8}, {0.0, 1.0}, {34.0, 0.7}}) {
        // The fold is drawn 100 long and scaled by length / 100, so a length of 50 gives half the
        // size, with the bends in proportion.
        const Stance way{corner, length / 100, 0, 0, towards + aside};
        const Line fold = curve(inPlace(way, {{0, -12}, {aside * 0.3, -55 * share}, {aside * 0.2, -100 * share}}));
        // The paler, wider stroke lies a little to the lower right and must come first, as the
        // shade beside the dark crease.
        stroke(cr, moved(fold, 1.6, 1.6), 5, darker(cloth, 0.3)), stroke(cr, fold, 2.6, darker(cloth, 0.65));
    }
}

void armPlates(Clay& clay, Space shoulder, Space elbow, double thick, Colour metal, Colour edge, int part) {
    const auto at = [&](double t) {
        return Space{shoulder.x + (elbow.x - shoulder.x) * t, shoulder.y + (elbow.y - shoulder.y) * t,
                     shoulder.z + (elbow.z - shoulder.z) * t};
    };
    // The plates stop at 0.72 of the way to the elbow, leaving the joint free.
    const std::vector<Hang> along = {{at(0), thick}, {at(0.35), thick * 1.08}, {at(0.72), thick * 0.98}};
    // The glaze holds its colours by value, so it doesn't lean on this call's locals when it is
    // run later.
    clay.add(sleeve(along), {}, [=](const Spot& spot) { return laced(spot.along * 4, spot.around * 18, metal, edge); },
             part, {.fold = 8, .gloss = 0.7});
    // The same course again as an inner face in dark metal, so that the open end looks hollow.
    clay.add(inside(along), {}, darker(metal, 0.6), part, {.shadeAt = -2});
}

void bareLimb(Clay& clay, Space shoulder, Space elbow, Space wrist, double thick, Colour skin, int part) {
    const auto at = [](const Space& a, const Space& b, double t) {
        return Space{a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.z + (b.z - a.z) * t};
    };
    // Arm and muscles go in as separate tubes with the same skin and part number, so that they
    // pass for one body.
    const auto put = [&](const std::vector<Knot>& knots) {
        clay.add(tube(knots), {}, skin, part, {.fold = 2.4, .flesh = true});
    };
    // The elbow is a corner, and what moves the hand sits close to it.
    put({{shoulder, thick},
         {at(shoulder, elbow, 0.5), thick * 0.84},
         {at(shoulder, elbow, 0.88), thick * 0.68},
         {elbow, thick * 0.66},
         {at(elbow, wrist, 0.12), thick * 0.7},
         {at(elbow, wrist, 0.34), thick * 0.74},
         {at(elbow, wrist, 0.7), thick * 0.54},
         {wrist, thick * 0.48}});
    // Muscles swell on the inside of the bend and on its outside.
    const Space middle = at(shoulder, wrist, 0.5);
    // How far the elbow stands off the middle of the line from shoulder to wrist, seen from the
    // front. For a nearly straight arm the floor of 1 keeps the division below from blowing up,
    // and the muscles hardly shift.
    const double bend = std::max(1.0, std::hypot(middle.x - elbow.x, middle.y - elbow.y));
    // start and end are shares of the bone. `out` pushes the muscle towards the inside of the
    // bend, or outside when negative, and `round` is its fullness. At full share, with thick 30
    // and out 0.3, it moves 9 units.
    const auto muscle = [&](const Space& from, const Space& to, double start, double end, double out, double round) {
        const auto knot = [&](double t, double share) {
            const Space p = at(from, to, start + (end - start) * t);
            const double off = out * thick * share / bend;
            return Knot{{p.x + (middle.x - elbow.x) * off, p.y + (middle.y - elbow.y) * off, p.z + thick * 0.18},
                        thick * round * share};
        };
        // Thickness and shift both swell to the middle and shrink at the ends, so the muscle sinks
        // back into the limb without a visible stump.
        put({knot(0, 0.3), knot(0.3, 0.88), knot(0.5, 1), knot(0.75, 0.8), knot(1, 0.2)});
    };
    muscle(shoulder, elbow, 0.26, 0.92, 0.3, 0.62), muscle(shoulder, elbow, 0.2, 0.8, -0.42, 0.54);
    // Starts at -0.1, before the shoulder itself, so the swelling runs over the joint.
    muscle(shoulder, elbow, -0.1, 0.68, -0.1, 0.9);
    muscle(elbow, wrist, 0.02, 0.6, -0.24, 0.5), muscle(elbow, wrist, 0.06, 0.56, 0.26, 0.5);
}

// Fits over bareLimb of the same thick: its 0.56 near the wrist lies above the limb's 0.48 there.
// Whoever changes one set of radii has to check the other.
void bracer(Clay& clay, Space elbow, Space wrist, double thick, Colour leather, int part) {
    const auto at = [&](double t, double round) {
        return Knot{{elbow.x + (wrist.x - elbow.x) * t, elbow.y + (wrist.y - elbow.y) * t,
                     elbow.z + (wrist.z - elbow.z) * t + 2},
                    thick * round};
    };
    // Its ends drop straight into the arm, so that their edge is clean.
    clay.add(tube({at(0.61, 0.3), at(0.62, 0.66), at(0.8, 0.64), at(0.96, 0.56), at(0.97, 0.3)}), {},
             [=](const Spot& spot) {
                 // Measured from the middle of the tube, leather reaches to 0.12, gold to about
                 // 0.165, and ink takes the ends. So 0.65 along, which is 0.15 off, is gold, while
                 // 0.7 is ink.
                 if (std::abs(spot.along - 0.5) > 0.12)
                     return mix(kInk, kGold, step(0.165 - std::abs(spot.along - 0.5), 0.01));
                 return leather;
             },
             part, {.gloss = 0.3});
}

// Paints a chest and belly round x = 0, downwards from the collar, so the caller must have moved
// cr there. Soft glows come first and lines over them.
void muscles(cairo_t* cr, Colour skin) {
    const Colour deep = mix(darker(skin, 0.42), rgb(0x8a3428), 0.35), line = darker(skin, 0.66),
                 light = lighter(skin, 0.5);
    for (const double side : {-1.0, 1.0}) {
        // Shapes are written once for the right half, and `side` mirrors them.
        const auto at = [&](double x, double y) { return Point{side * x, y}; };
        const auto edged = [&](double x, double y) { return Point{side * x, y, sharp}; };
        // Flesh swells between its lines; the light comes from the left.
        const double lit = side < 0 ? 0.6 : 0.34;
        // The -8 is not multiplied by side: on both halves the highlight moves left, as one light
        // demands.
        glow(cr, side * 44 - 8, 52, 40, light.alpha(lit)), glow(cr, side * 66, 116, 34, deep.alpha(0.34));
        glow(cr, side * 96, 66, 34, deep.alpha(0.4)), glow(cr, side * 30, 118, 22, deep.alpha(0.36));
        // Three rows of the belly, each lit at its top and dark 11 units further down.
        for (const double y : {122.0, 148.0, 176.0}) {
            glow(cr, side * 24 - 4, y + 2, 16, light.alpha(lit * 0.9));
            glow(cr, side * 24 + 6, y + 13, 14, deep.alpha(0.34));
        }
        for (const double y : {112.0, 128.0, 144.0}) {
            stroke(cr, curve({at(64, y + 6), at(76, y), at(90, y - 12)}), 7, deep.alpha(0.4));
            stroke(cr, curve({at(64, y + 4), at(76, y - 2), at(90, y - 14)}), 2.2, line.alpha(0.7));
        }
        fill(cr, closedCurve({edged(3, 96), at(30, 114), at(66, 110), edged(98, 78), at(66, 101), at(32, 103)}),
             deep.alpha(0.7));
        stroke(cr, curve({at(4, 94), at(32, 105), at(66, 102), at(97, 78)}), 4.4, line);
        stroke(cr, curve({at(9, 16), at(44, 8), at(86, 18)}), 4, line);
        stroke(cr, curve({at(10, 24), at(44, 17), at(80, 26)}), 5, light.alpha(0.5));
        // The smaller disc sits slightly up and left, which leaves the dark rim thicker at the
        // lower right.
        disc(cr, side * 56, 88, 5, darker(skin, 0.5)),
            disc(cr, side * 56 - 0.6, 87.4, 3.8, mix(skin, rgb(0x8a3a30), 0.6));
        for (const double y : {132.0, 160.0})
            stroke(cr, curve({at(6, y + 3), at(26, y + 2), at(46, y - 4)}), 3.2, line.alpha(0.75));
        stroke(cr, curve({at(52, 116), at(54, 150), at(46, 190)}), 4, deep);
    }
    // The middle lines stand outside the loop because they belong to both halves; drawn twice, the
    // translucent one would come out darker.
    stroke(cr, curve({{0, 34}, {1, 66}, {0, 100}}), 4, line);
    stroke(cr, curve({{0, 108}, {1, 150}, {0, 196}}), 3.6, line.alpha(0.8));
}

// The back's counterpart to muscles(), in the same space and with the same mirroring by `side`.
void backMuscles(cairo_t* cr, Colour skin) {
    const Colour deep = mix(darker(skin, 0.42), rgb(0x8a3428), 0.35), line = darker(skin, 0.62),
                 light = lighter(skin, 0.5);
    for (const double side : {-1.0, 1.0}) {
        const auto at = [&](double x, double y) { return Point{side * x, y}; };
        // Whoever looks sees the back mirrored neither way: the light still comes from the left.
        const double lit = side < 0 ? 0.6 : 0.36;
        glow(cr, side * 56 - 8, 62, 36, light.alpha(lit)), glow(cr, side * 34, 18, 24, light.alpha(lit * 0.8));
        glow(cr, side * 66, 130, 36, light.alpha(lit * 0.8)), glow(cr, side * 20, 150, 18, light.alpha(lit * 0.8));
        glow(cr, side * 12, 60, 26, deep.alpha(0.5)), glow(cr, side * 64, 102, 26, deep.alpha(0.46));
        glow(cr, side * 100, 110, 34, deep.alpha(0.4)), glow(cr, side * 40, 174, 26, deep.alpha(0.4));
        // The broad, faint stroke lies two units below the sharp line drawn next and reads as its
        // shadow.
        stroke(cr, curve({at(18, 44), at(32, 88), at(62, 106), at(98, 92)}), 9, deep.alpha(0.5));
        stroke(cr, curve({at(18, 42), at(32, 86), at(62, 104), at(98, 90)}), 4, line);
        stroke(cr, curve({at(10, 4), at(46, 18), at(84, 20)}), 4, line);
        stroke(cr, curve({at(14, 14), at(24, 40), at(18, 70)}), 3, line.alpha(0.6));
        stroke(cr, curve({at(40, 116), at(46, 150), at(30, 186)}), 3.4, line.alpha(0.7));
        for (const double y : {122.0, 138.0, 154.0})
            stroke(cr, curve({at(74, y + 4), at(88, y), at(102, y - 8)}), 2.6, line.alpha(0.6));
    }
    stroke(cr, curve({{0, 6}, {2, 90}, {0, 190}}), 10, deep.alpha(0.5));
    stroke(cr, curve({{0, 6}, {2, 90}, {0, 190}}), 4, line);
    // Ten spots of light down the spine, from 24 to 177. They follow the dark line, or it would
    // cover them.
    for (double y = 24; y < 180; y += 17) glow(cr, -2, y, 6, light.alpha(0.5));
}

// Wraps another glaze and keeps a copy of it. The band's middle is at y = -37 and shifts with
// depth by 0.06 of z, so the band sits aslant. With wide 5, a spot 4 from the middle is band, one
// 6 away is ink and one 9 away is hair.
Glaze banded(Glaze hair, Colour band, double wide) {
    return [=](const Spot& spot) {
        const double off = std::abs(spot.at.y + 37 - spot.at.z * 0.06);
        return mix(band, mix(kInk, hair(spot), step(off - wide - 2, 0.9)), step(off - wide, 0.9));
    };
}

void helmet(Clay& clay, const Face& face, const Stance& head, Colour metal, Colour edge, Colour cord, double top) {
    // The part after the point, from 0 up to 1. Taking floor keeps that true for negative values,
    // so patterns repeat evenly.
    const auto share = [](double value) { return value - std::floor(value); };
    Mesh dome = cap(face, -27, 62, 8);
    // Its guards swell over the ears.
    for (Space& p : dome.points) {
        // A smooth bump, full at y = 8, z = -4 and fading with distance. There the shell moves 8
        // outwards and 9 down; copysign sends each side its own way.
        const double over = std::exp(-(p.z + 4) * (p.z + 4) / 260 - (p.y - 8) * (p.y - 8) / 420);
        p.x += std::copysign(8 * over, p.x), p.y += 9 * over;
    }
    clay.add(std::move(dome), head,
             [=](const Spot& spot) {
                 // Heights count from y = -38, where the dome meets the brow band: negative is
                 // dome, 0 to 12 is the band, and more is the guard below.
                 const double y = spot.at.y, low = y + 38;
                 if (low < 0) {
                     // Distance from the nearest of eight ribs, from 0 on the rib to 4 midway
                     // between two. Below 0.34 it takes the edge colour, with an ink line where
                     // the colours change.
                     const double rib = std::abs(share(spot.around * 8 + 0.5) - 0.5) * 8;
                     return mix(kInk, mix(edge, metal, step(rib - 0.34, 0.05)),
                                step(std::abs(rib - 0.34) - 0.05, 0.04));
                 }
                 if (low < 12) {
                     // Of 22 rivets round the band, this is the distance to the centre of the one
                     // in this cell. The 15 brings the share round the head to about the scale of
                     // the height, so that they look round.
                     const double rivet = std::hypot((share(spot.around * 22) - 0.5) * 15, low - 6.5);
                     return mix(kInk, mix(lighter(edge, 0.5), edge, step(rivet - 2.2, 0.6)),
                                step(std::min(low, 12 - low) - 1.2, 0.8));
                 }
                 // The guard repeats in rows 24 high and 16 columns. In mid-column, low 18 gives
                 // row 0.25 and so cord, while low 30 gives 0.75 and so the darker metal; the last
                 // tenth of a row is ink.
                 const double row = share((low - 12) / 24), column = share(spot.around * 16);
                 if (row > 0.9 || column > 0.92) return kInk;
                 return row < 0.34 && column > 0.3 && column < 0.6 ? cord : row > 0.6 ? darker(metal, 0.28) : metal;
             },
             6, {.gloss = 0.9});
    // The finial's profile runs from its tip downwards, the tiny first radius closing the point.
    // `top` should lie above the fixed rings, under -92, or top + 18 would pass the ring at -74.
    clay.add(turned({{top, 0.1, 0.1, -8},
                     {top + 2, 5, 5, -8},
                     {top + 12, 5, 5, -8},
                     {top + 18, 13, 14, -8},
                     {-74, 22, 24, -8},
                     {-68, 24, 27, -8}}),
             head, edge, 7, {.gloss = 1});
}

void tassel(cairo_t* cr, Point knob, double high, Colour colour, double wind) {
    std::vector<Strand> hairs;
    // Twelve strands, listed from the outside in. Left and right differ slightly, which keeps the
    // tassel from looking stamped.
    for (const double side : {-1.0, 1.0, -0.84, 0.86, -0.66, 0.7, -0.5, 0.5, -0.3, 0.34, -0.12, 0.14}) {
        const auto at = [&](double out, double down) {
            // Wind grows with the square of the way down: halfway a strand has a quarter of the
            // drift it has at the tip, so the knob end stays put.
            return Point{knob.x + (side * out + wind * down * down) * high, knob.y + down * high};
        };
        // The remainder makes the ends ragged without chance: for side 1 it is 0.06, so that
        // strand ends at 1 - 0.15 + 0.06 = 0.91 of the height.
        hairs.push_back({{knob, at(0.37, 0.04), at(0.67, 0.37),
                          at(0.81, 1 - std::abs(side) * 0.15 + std::fmod(side * side * 0.74, 0.17))},
                         high * 0.28});
    }
    hank(cr, hairs, colour);
}

void cloak(cairo_t* cr, const Line& area, Colour cloth, const std::vector<Line>& folds, Colour hem, const char* motif) {
    const Colour deep = darker(cloth, 0.62), light = lighter(cloth, 0.4);
    // The shadow goes under the cloth and so comes first.
    shadeUnder(cr, area);
    fill(cr, area, cloth);
    within(cr, area, [&] {
        weave(cr, motif, lighter(cloth, 0.22), 40, 0.15);
        // A fold is bright on its crest, then falls into the dark.
        for (const Line& fold : folds) {
            const Line line = curve(fold);
            // Dark strokes lie right of the fold and light ones left, as the light falls from the
            // left. The ink line comes last, on top of them.
            stroke(cr, moved(line, 9, 1), 22, deep.alpha(0.4));
            stroke(cr, moved(line, 5, 1), 11, deep.alpha(0.6));
            stroke(cr, moved(line, -6, 0), 10, light.alpha(0.3));
            stroke(cr, moved(line, -5, 0), 3.4, light.alpha(0.5));
            stroke(cr, line, 3, kInk);
        }
        // A hem with no alpha means a cloak without a border.
        if (hem.a > 0) {
            // Four rings on the same edge, each narrower than the last, leave a rim, hem cloth, a
            // strip of embroidery and hem cloth again. Drawn in another order, the wide ones would
            // hide the rest.
            ring(cr, area, 23), ring(cr, area, 18, hem);
            ring(cr, area, 12, embroidery(hem)), ring(cr, area, 8.6, hem);
        }
    });
    // Outside the within(), so that the clip doesn't halve the outline.
    contour(cr, area, 3.4);
}

void waterSilk(cairo_t* cr, const Line& spine, double wide, Colour veil, Colour border) {
    const Line line = curve(spine);
    Line left, right;
    // The last index, which turns i into a share t from 0 to 1; the spine must therefore yield at
    // least two points.
    const auto count = static_cast<double>(line.size() - 1);
    for (std::size_t i = 0; i < line.size(); ++i) {
        // The direction comes from the neighbours on both sides, held to the list at its ends,
        // which smooths the edge.
        const Point &a = line[i ? i - 1 : 0], &b = line[std::min(i + 1, line.size() - 1)];
        // t also sets the width, which begins at half and is let out fully from t = 1/6. At the
        // start a ribbon 40 wide has a half-width of about 9.5 instead of 20.
        const double length = std::max(1e-6, std::hypot(b.x - a.x, b.y - a.y)), t = static_cast<double>(i) / count;
        // It turns in the air: broad, then seen from its edge.
        const double half = wide / 2 * (0.42 + 0.58 * std::abs(std::cos(t * 5.2 + 0.4))) * std::min(1.0, 0.5 + t * 3);
        left.push_back({line[i].x + (b.y - a.y) / length * half, line[i].y - (b.x - a.x) / length * half});
        right.push_back({line[i].x - (b.y - a.y) / length * half, line[i].y + (b.x - a.x) / length * half});
    }
    // One edge forwards and the other backwards make a closed outline.
    Line area = left;
    area.insert(area.end(), right.rbegin(), right.rend());
    shadeUnder(cr, area, 6, 7);
    fill(cr, area, veil);
    within(cr, area, [&] {
        weave(cr, "flowers", lighter(veil, 0.6).alpha(0.8), 26, 0.4);
        // Shades the strip from 55 percent across to the right edge, so the veil looks rolled.
        Line shade = between(left, right, 0.55);
        shade.insert(shade.end(), right.rbegin(), right.rend());
        fill(cr, shade, darker(veil, 0.3).alpha(0.55));
        for (const double t : {0.24, 0.42, 0.74}) stroke(cr, between(left, right, t), 2, darker(veil, 0.4).alpha(0.8));
        stroke(cr, between(left, right, 0.33), 3.4, lighter(veil, 0.75));
        wire(cr, between(left, right, 0.06), 5, border);
    });
    contour(cr, area, 2.8);
}

void billow(cairo_t* cr, Point at, double size, Colour colour, double strong) {
    // Save and restore confine the clip and the source set below to this cloud.
    cairo_save(cr);
    // A group costs as much as the clip is large.
    cairo_rectangle(cr, at.x - size * 1.3, at.y - size, size * 2.6, size * 1.4);
    cairo_clip(cr);
    // The puffs are painted opaque into a group and faded together; faded singly, they would show
    // through one another.
    cairo_push_group(cr);
    // Each puff is lit from above, and hides the ones behind it.
    for (const auto& [x, y, r] : {std::tuple{-0.2, -0.62, 0.3},
                                  {0.34, -0.56, 0.26},
                                  {-0.6, -0.34, 0.32},
                                  {0.08, -0.42, 0.34},
                                  {0.68, -0.28, 0.3},
                                  {-0.9, 0.02, 0.3},
                                  {-0.36, -0.06, 0.36},
                                  {0.32, -0.04, 0.38},
                                  {0.94, 0.06, 0.28}}) {
        const double px = at.x + x * size, py = at.y + y * size, pr = r * size;
        // Three discs, each smaller and further up and left, make the lit ball.
        disc(cr, px, py, pr, darker(colour, 0.22));
        disc(cr, px - pr * 0.1, py - pr * 0.12, pr * 0.88, colour);
        disc(cr, px - pr * 0.2, py - pr * 0.24, pr * 0.6, lighter(colour, 0.3));
    }
    cairo_pop_group_to_source(cr);
    // Full strength holds from the top down to 0.3 of size above `at`, then fades to nothing 0.4
    // of size below it. The mask uses just the alpha, so the black in the stops never shows.
    cairo_pattern_t* fade = cairo_pattern_create_linear(0, at.y - size, 0, at.y + size * 0.4);
    cairo_pattern_add_color_stop_rgba(fade, 0, 0, 0, 0, strong);
    cairo_pattern_add_color_stop_rgba(fade, 0.5, 0, 0, 0, strong);
    cairo_pattern_add_color_stop_rgba(fade, 1, 0, 0, 0, 0);
    // Paints the group, which popping has made the source, through the fade; setting another
    // source in between would lose it.
    cairo_mask(cr, fade);
    cairo_pattern_destroy(fade);
    cairo_restore(cr);
}

void rain(cairo_t* cr, double slant) {
    for (int i = 0; i < 64; ++i) {
        // Steps wrapped by fmod scatter the drops, the same way each time. Drop 10 falls at x =
        // 618 - 330 - 14 = 274, y = 973 - 860 = 113, and is 16 long. Lengths run from 16 to 44 in
        // steps of 7.
        const double x = std::fmod(i * 61.8, 330.0) - 14, y = std::fmod(i * 97.3, 430.0), length = 16 + i % 5 * 7;
        stroke(cr, {{x, y}, {x + slant * length * 0.5, y + length * 0.5}, {x + slant * length, y + length}},
               1.1 + i % 3 * 0.4, rgb(0xe4f2ff).alpha(0.3 + i % 4 * 0.13));
    }
}

void petals(cairo_t* cr, Colour colour, int count) {
    for (int i = 0; i < count; ++i) {
        // Scattered as in rain(): petal 4 lands at (60.8, 165.2) with scale 4.5.
        const double x = std::fmod(18 + i * 83.7, 292.0), y = std::fmod(30 + i * 131.3, 390.0), turn = i * 1.9,
                     s = 3.4 + i % 3 * 1.1;
        // Turns a point of the petal's own shape, scales it and sets it in place, so one outline
        // serves for petals of varied size and turn.
        const auto at = [&](double u, double v, bool edged = false) {
            return Point{x + (u * std::cos(turn) - v * std::sin(turn)) * s,
                         y + (u * std::sin(turn) + v * std::cos(turn)) * s, edged};
        };
        const Line petal = closedCurve(
            {at(-1.3, 0, true), at(-0.3, -0.9), at(1.1, -0.6), at(0.8, 0, true), at(1.1, 0.6), at(-0.3, 0.9)});
        fill(cr, petal, colour), stroke(cr, {at(-1.1, 0), at(0.5, 0)}, 1, darker(colour, 0.3));
        fill(cr, closedCurve({at(-1.2, 0.1), at(0, 0.9), at(1, 0.5), at(0, 0.3)}), darker(colour, 0.2));
    }
}

void honed(cairo_t* cr, const Line& blade, const Line& edge, const Line& fuller, Colour steel) {
    const Line ground = curve(edge), groove = curve(fuller);
    // The bright bands run along the edge line and may spill past it; the blade's outline cuts
    // them off.
    within(cr, blade, [&] {
        wire(cr, ground, 17, lighter(steel, 0.45)), wire(cr, ground, 9, lighter(steel, 0.95));
        stroke(cr, groove, 7, darker(steel, 0.3)), stroke(cr, moved(groove, -1.4, -1), 2, darker(steel, 0.62));
        stroke(cr, moved(groove, 2.2, 1.6), 1.8, lighter(steel, 0.95));
        // A mark on every fifth point, away from both ends. Adding 4 to i instead of taking it
        // from the unsigned size keeps a short edge from wrapping round. The marks' reach goes
        // 3.7, 2.4, 5 and round again.
        for (std::size_t i = 4; i + 4 < ground.size(); i += 5) {
            const Point &at = ground[i], &next = ground[i + 1];
            const double x = next.x - at.x, y = next.y - at.y, length = std::max(1e-6, std::hypot(x, y)),
                         deep = 2.4 + static_cast<double>(i % 3) * 1.3;
            fill(cr,
                 {{at.x - x / length * 2, at.y - y / length * 2},
                  {at.x + x / length * 2, at.y + y / length * 2},
                  {at.x - y / length * deep, at.y + x / length * deep},
                  {at.x + y / length * deep, at.y - x / length * deep}},
                 darker(steel, 0.5));
        }
    });
    contour(cr, blade, 3);
}

void stave(cairo_t* cr, const Line& bow, double wide, Colour wood, Colour gold) {
    // Cuts a piece out of the bow by share of its points, not of its length, with both ends
    // included: of 101 points, 0.06 to 0.2 gives 6 to 20. Shares must stay within 0 and 1, and the
    // bow needs points close together for the short pieces below.
    const auto part = [&](double from, double to) {
        const auto at = [&](double t) { return static_cast<std::ptrdiff_t>(t * static_cast<double>(bow.size() - 1)); };
        return Line(bow.begin() + at(from), bow.begin() + at(to) + 1);
    };
    const double inner = wide * 0.64;
    wire(cr, bow, wide), wire(cr, bow, inner, darker(wood, 0.3));
    // Shifted to the left, so the darker wood stays visible on the right as shade.
    wire(cr, moved(bow, -inner * 0.14, 0), inner * 0.66, wood);
    for (const auto& [from, to] : {std::pair{0.06, 0.2}, {0.24, 0.42}, {0.6, 0.76}, {0.8, 0.94}})
        stroke(cr, moved(part(from, to), -inner * 0.24, 0), inner * 0.24, lighter(wood, 0.75));
    // Bindings are a little wider than the stave, so they seem to go round it.
    for (const double t : {0.1, 0.22, 0.4, 0.58, 0.78, 0.9})
        wire(cr, part(t, t + 0.035), wide + 1.5), wire(cr, part(t, t + 0.035), inner + 1, gold);
    wire(cr, part(0.44, 0.56), wide + 1), wire(cr, part(0.44, 0.56), inner + 0.6, rgb(0x4a2c24));
    // Five dark turns of cord across the grip painted just before.
    for (double t = 0.45; t < 0.55; t += 0.022) wire(cr, part(t, t + 0.008), inner + 0.6, rgb(0x2a1614));
    for (const Point& end : {bow.front(), bow.back()}) bead(cr, end.x, end.y, wide * 0.46, kPaper);
}

Glaze bound(Colour wood, Colour binding) {
    return [=](const Spot& spot) {
        // The place within one of eleven repeats, from 0 to 1. The first tenth is binding with ink
        // at both borders: 0.095 along gives 0.045, so binding, and 0.5 gives 0.5, so wood.
        const double at = spot.along * 11 - std::floor(spot.along * 11);
        if (at < 0.1) return at < 0.018 || at > 0.082 ? kInk : binding;
        // Thin dark streaks where the sine is near zero; adding `along` makes the grain run
        // aslant.
        return std::abs(std::sin(spot.around * 19 + spot.along * 5)) < 0.16 ? darker(wood, 0.3) : wood;
    };
}

void arrow(cairo_t* cr, Point hit, Point end, Colour feathers) {
    // (x, y) is one unit from the hit towards the tail, so the two points must lie apart. The vane
    // points use (-y, x) as the sideways step. For an arrow from (0, 0) to (100, 0) the feathers
    // run from 78 to 105.
    const double length = std::hypot(end.x - hit.x, end.y - hit.y), x = (end.x - hit.x) / length,
                 y = (end.y - hit.y) / length;
    disc(cr, hit.x, hit.y, 4.6, kInk);
    wire(cr, {hit, end}, 6.4), wire(cr, {hit, end}, 3.4, rgb(0xc89a60));
    for (const double side : {-1.0, 1.0})
        feather(cr,
                {{end.x - x * 22, end.y - y * 22},
                 {end.x - x * 10 - y * side * 4, end.y - y * 10 + x * side * 4},
                 {end.x + x * 5 - y * side * 5, end.y + y * 5 + x * side * 5}},
                8, feathers, darker(feathers, 0.3));
}

void flame(cairo_t* cr, Point root, double high, double lean) {
    // Three tongues from one root, the hottest last and smallest: for high 100 they stand 100, 72
    // and 42 tall. The lean is not scaled, so the tips move aside equally.
    for (const auto& [share, colour] : {std::pair{1.0, rgb(0xd83a1e)}, {0.72, rgb(0xf58a28)}, {0.42, rgb(0xffe08a)}}) {
        const double h = high * share, w = high * 0.3 * share, x = root.x, y = root.y;
        const Line tongue = closedCurve({{x, y},
                                         {x - w, y - h * 0.24},
                                         {x - w * 0.5 + lean * 0.3, y - h * 0.6},
                                         {x + lean, y - h, sharp},
                                         {x + w * 0.3 + lean * 0.5, y - h * 0.62},
                                         {x + w * 1.1, y - h * 0.3}});
        fill(cr, tongue, colour);
        // Only the outer tongue is outlined, before the inner ones are painted over it. The exact
        // comparison holds because the share is the literal 1.0.
        if (share == 1) contour(cr, tongue, 2.4);
    }
}

}  // namespace art::inked

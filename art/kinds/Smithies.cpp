/*
 * Paints two halls, a furnace, a round window and a small house from a picture's size and
 * parameters. A painter first scales its own fixed sheet to the picture, then lays shapes from
 * back to front, since later paint covers earlier. In the smithy the fires become a list of
 * hearths, from which wall, flues and floor take their light. The halls seed their dice with the
 * picture's name and pass them on to their helpers, so an added or dropped roll shifts what is
 * drawn after it. The table at the end ties kind names to painters and is handed out as a span.
 */
#include <array>
#include <cmath>
#include <span>
#include <vector>

#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"
#include "Rooms.h"

// Where tokens are worked on: the smithy, the melting room with its two furnaces, and the beauties' pavilion.

namespace art {
namespace {

using namespace inked;

// The sheet of both halls. Many places below are plain numbers made for it, such as the chains'
// test for x > 806, so these two cannot be changed alone.
constexpr double kWide = 1136, kHigh = 768;

/// A wall of large stones that the fire before it lights: `hearths` are the places of fires along it.
struct Hearth {
    double x;
    Color light;
};

// Lays rows 46 high whose starts alternate between -20 and -70, so that the joints do not line up
// at the left edge. Blocks keep 2 off their cell on all sides, which lets the dark ground show as
// joints 4 wide. The loops test where a stone begins, not where it ends, so stones may pass the
// right edge and `foot`.
void masonry(cairo_t* cr, double top, double foot, Color stone, std::span<const Hearth> hearths, Dice& dice) {
    fill(cr, box(0, top, kWide, foot), darker(stone, 0.55));
    int row = 0;
    for (double y = top; y < foot; y += 46, ++row) {
        for (double x = row % 2 ? -70 : -20; x < kWide;) {
            const double wide = dice.roll(86, 138);
            const Line block = box(x + 2, y + 2, x + wide - 2, y + 44);
            Color face = mix(stone, darker(stone, 0.3), dice.roll());
            for (const Hearth& hearth : hearths) {
                const double away = std::hypot(x + wide / 2 - hearth.x, (y - foot + 150) * 1.1);
                // The light is strongest 150 above the foot of the wall, with a share of 0.42, and
                // falls to about 0.15 at a distance of 210. Fires are mixed in one after the
                // other, so a stone between two takes light from both.
                face = mix(face, hearth.light, 0.42 * std::exp(-away * away / 44000));
            }
            cel(cr, block, face, {5, {1, 0.8, 0.6, 0.14}, 2.2});
            x += wide;
        }
    }
}

/// Weapons that wait for their lord, on a rack of dark wood.
void rack(cairo_t* cr, double x, double foot, double half, std::span<const char* const> arms) {
    const Color wood = rgb(0x4a2c1e);
    for (const double side : {-1.0, 1.0})
        cel(cr, box(x + side * half - 7, foot - 196, x + side * half + 7, foot), wood, {3, {1, 0.7, 0.4, 0.6}, 3});
    for (const double y : {foot - 178, foot - 42})
        cel(cr, box(x - half - 16, y - 7, x + half + 16, y + 7), wood, {3, {1, 0.7, 0.4, 0.6}, 3});
    // Three arms on a half width of 96 get a step of 64 and hang at -64, 0 and 64 from the middle.
    // Their height, foot - 108, is about halfway between the two bars. With no arms the loop does
    // not run.
    const double step = 2 * half / static_cast<double>(arms.size());
    for (std::size_t i = 0; i < arms.size(); ++i)
        thing(cr, arms[i], x - half + step * (static_cast<double>(i) + 0.5), foot - 108, 128, i % 2 ? 8 : -8);
}

void chain(cairo_t* cr, double x, double top, double low) {
    for (double y = top; y < low; y += 15) {
        // Odd links are seen edge-on, even ones from the front. A link is 20 long at a pitch of
        // 15, so neighbours overlap by 5, and the last may hang below `low`: from 128 to 190 it
        // starts at 188 and ends at 206.
        const bool flat = static_cast<int>((y - top) / 15) % 2;
        const Line link = oval(x, y + 8, flat ? 2.6 : 6, 10);
        ring(cr, link, 6, kInk);
        ring(cr, link, 3, rgb(0x8a7a70));
    }
}

void anvil(cairo_t* cr, double x, double foot, double s, double side) {
    // Takes points in units of s, with y negative upwards from the foot. The tapering end lies at
    // -0.9, so a side of 1 turns it to the left and -1 to the right.
    const auto at = [&](double px, double py, bool corner = false) {
        return Point{x + side * px * s, foot + py * s, corner};
    };
    cel(cr, box(x - s * 0.42, foot - s * 0.42, x + s * 0.42, foot), rgb(0x5c3826), {6, {1, 0.7, 0.4, 0.5}, 3});
    cel(cr,
        closedCurve({at(-0.9, -0.98, sharp), at(-0.2, -0.98), at(0.66, -0.98, sharp), at(0.6, -0.76, sharp),
                     at(0.26, -0.68), at(0.24, -0.54), at(0.46, -0.42, sharp), at(-0.42, -0.42, sharp), at(-0.2, -0.54),
                     at(-0.24, -0.7), at(-0.54, -0.78)}),
        rgb(0x66707c), {6, {1, 0.85, 0.6, 0.9}, 3.2});
}

/// Flagstones that run towards the wall, and the glow that lies on them.
void flags(cairo_t* cr, double top, Color stone, std::span<const Hearth> hearths) {
    const Line ground = box(0, top, kWide, kHigh);
    fill(cr, ground, stone);
    within(cr, ground, [&] {
        // Distances from the middle are halved at the wall, so a line that meets it at 0 has to
        // start at -568 in front. That is why the loop runs far past both edges of the sheet.
        for (double x = -1400; x < 2600; x += 118)
            wire(cr, {{kWide / 2 + (x - kWide / 2) * 0.5, top}, {x, kHigh}}, 2.4, kInk.alpha(0.62));
        // Squaring t crowds the courses near the wall and spreads them towards the viewer: the
        // first lie at 0.01, 0.065 and 0.168 of the depth.
        for (double t = 0.1; t < 1; t += 0.155)
            wire(cr, {{0, top + (kHigh - top) * t * t}, {kWide, top + (kHigh - top) * t * t}}, 2.2, kInk.alpha(0.62));
        for (const Hearth& hearth : hearths) {
            cairo_save(cr);
            cairo_translate(cr, hearth.x, top + 84);
            // Flattens the round glow to an ellipse on the floor; save and restore keep this from
            // squashing what follows.
            cairo_scale(cr, 1, 0.4);
            glow(cr, 0, 0, 400, hearth.light.alpha(0.6));
            cairo_restore(cr);
        }
    });
    // Drawn after the clipped part, so that the half of the line above `top` is not cut off.
    wire(cr, {{0, top}, {kWide, top}}, 6);
}

/// The dragon's breath behind a furnace: an arch of carved bronze, hot inside.
void flue(cairo_t* cr, double x, double foot, double half, double height, Color light) {
    // Builds the outline `in` units inside the outer one: up the left side, over the half circle,
    // down the right. The circle's centre stays at foot - height + half and its radius is half -
    // in, so `in` must stay below half. The loop leaves out i = 0 and 16, whose points are the
    // tops of the straight sides. The foot is not moved in.
    const auto arch = [&](double in) {
        Line line{{x - half + in, foot, sharp}, {x - half + in, foot - height + half, sharp}};
        for (int i = 1; i < 16; ++i) {
            const double a = M_PI * (1 - i / 16.0);
            line.push_back({x + std::cos(a) * (half - in), foot - height + half - std::sin(a) * (half - in), sharp});
        }
        line.push_back({x + half - in, foot - height + half, sharp});
        line.push_back({x + half - in, foot, sharp});
        return line;
    };
    const Line outer = arch(0), inner = arch(30);
    cel(cr, outer, rgb(0x3f6a5a), {10, {1, 0.85, 0.5, 0.8}, 4});
    ring(cr, arch(9), 2.2, kGold);
    for (int i = 0; i <= 12; ++i) {
        // Thirteen studs, 15 degrees apart, sit 19 inside the edge, between the gold lines at 9
        // and 25.
        const double a = M_PI * i / 12;
        bead(cr, x + std::cos(a) * (half - 19), foot - height + half - std::sin(a) * (half - 19), 5.5, kGold);
    }
    ring(cr, arch(25), 2.2, kGold);
    fill(cr, inner, mix(kNight, light, 0.2));
    within(cr, inner, [&] {
        glow(cr, x, foot - 40, height * 0.78, light.alpha(0.85));
        for (int i = 0; i < 9; ++i) {
            const double y = foot - height + 50 + i * 26;
            wire(cr, {{x - half, y}, {x + half, y}}, 2, kNight.alpha(0.34));
        }
    });
    ring(cr, inner, 4, kInk);
}

void darken(cairo_t* cr) {
    wash(cr, {0, 0}, kNight.alpha(0.66), {0, 230}, kNight.alpha(0.1));
    wash(cr, {0, 560}, kNight.alpha(0), {0, kHigh}, kNight.alpha(0.5));
    // The left shade fades from 0 to 230, the right one from 1136 to 906.
    for (const double side : {0.0, 1.0})
        wash(cr, {side * kWide, 0}, kNight.alpha(0.55), {side * kWide + (side > 0 ? -230 : 230), 0}, kNight.alpha(0));
}

/// Reads: fires, the colour of each; one burns in the middle, two on both sides of it.
void paintSmithy(cairo_t* cr, const Picture& picture) {
    Dice dice(seedOf(picture.name));
    cairo_scale(cr, picture.width / kWide, picture.height / kHigh);
    constexpr double floor = 476;
    std::vector<Hearth> hearths;
    const auto& fires = picture.params.at("fires");
    const double apart = 142;  // as the furnaces stand when the picture is shown a little smaller
    // Spreads the fires evenly about the middle: one stands at 568, two at 426 and 710, so
    // neighbours are 284 apart. Two flues with a half width of 124 then leave 36 between them,
    // while a single one may be wider.
    for (std::size_t i = 0; i < fires.size(); ++i)
        hearths.push_back({kWide / 2 + (2 * static_cast<double>(i) - static_cast<double>(fires.size()) + 1) * apart,
                           parseColor(fires[i], kWarm)});
    fill(cr, box(0, 0, kWide, 60), kNight);
    masonry(cr, 60, floor, rgb(0x43474f), hearths, dice);
    for (const Hearth& hearth : hearths) flue(cr, hearth.x, floor, hearths.size() > 1 ? 124 : 156, 338, hearth.light);
    static constexpr std::array<const char*, 3> kLeft{"spear", "sabre", "halberd"}, kRight{"axe", "sword", "bow"};
    rack(cr, 200, floor + 12, 96, kLeft);
    rack(cr, kWide - 200, floor + 12, 96, kRight);
    // Comes after wall and racks because it covers what reaches below the floor line: the last row
    // of stones, which ends at 518, and the lowest 12 of the racks' posts.
    flags(cr, floor, rgb(0x3a3a42), hearths);
    // The outer chains, at 322 and 814, hang to about 236, the inner ones to about 190.
    for (const double x : {322.0, 352.0, kWide - 322, kWide - 352}) chain(cr, x, 128, x < 330 || x > 806 ? 236 : 190);
    beam(cr, kWide, 58, 128);
    for (const double x : {52.0, kWide - 52}) column(cr, x, 60, floor + 50, 36, rgb(0x2c3a3c));
    anvil(cr, 150, floor + 116, 92, 1);
    anvil(cr, kWide - 150, floor + 116, 92, -1);
    // Has to stay last, since it shades what has been painted so far.
    darken(cr);
}

/// A tripod of bronze with a beast's face whose eyes the fire lights; its mouth is open for the flames. Reads: metal,
/// light (colours), sign (cast on its belly's rim).
void paintFurnace(cairo_t* cr, const Picture& picture) {
    cairo_scale(cr, picture.width / 300, picture.height / 300);
    const Color metal = parseColor(picture.params.value("metal", ""), rgb(0x6f8f6a));
    const Color light = parseColor(picture.params.value("light", ""), kWarm);
    const Cel cast{16, {1, 0.86, 0.55, 0.95}, 4.2};
    // The plinth, on which runes glow.
    for (int i = 0; i < 3; ++i)
        cel(cr, oval(150, 272 - i * 7, 140 - i * 12, 24 - i * 2), mix(rgb(0x4a4a54), metal, 0.14 * i),
            {5, {1, 0.85, 0.6, 0.5}, 3.4});
    // The uppermost disc of the plinth has its middle at 272 - 14 = 258, so this ring lies on it,
    // 12 inside its edge at the sides.
    ring(cr, oval(150, 258, 104, 15), 3, light.alpha(0.85));
    glow(cr, 150, 250, 110, light.alpha(0.4));
    // The upper points are fixed, and `foot` moves the lower ones. The tops reach up to 190,
    // behind the belly, so the legs must be drawn before the body.
    const auto leg = [&](double side, double x, double foot) {
        const auto at = [&](double px, double py, bool corner = false) { return Point{x + side * px, py, corner}; };
        cel(cr,
            closedCurve({at(-24, 196, sharp), at(30, 190, sharp), at(34, 222), at(22, foot - 22), at(32, foot, sharp),
                         at(-6, foot, sharp), at(-4, foot - 26), at(-14, 224)}),
            metal, cast);
        stroke(cr, curve({at(8, 206), at(14, 226), at(8, foot - 20)}), 4, darker(metal, 0.5));
    };
    leg(-1, 84, 268);
    leg(1, 216, 268);
    // The ears by which four men carry it.
    for (const double side : {-1.0, 1.0}) {
        const double x = 150 + side * 86;
        // An open line whose ends at 92 are later covered by the rim round the mouth.
        const Line ear{{x - 17, 92}, {x - 17, 38}, {x + 17, 38}, {x + 17, 92}};
        rod(cr, ear, 19, 12, metal);
        // Both ears get their highlight up and to the left, so the light is not mirrored with the
        // shape.
        wire(cr, moved(ear, -1.6, -1.6), 3, lighter(metal, 0.5));
    }
    const Line body = closedCurve({{38, 98, sharp},
                                   {30, 132},
                                   {42, 188},
                                   {92, 232},
                                   {150, 240},
                                   {208, 232},
                                   {258, 188},
                                   {270, 132},
                                   {262, 98, sharp}});
    cel(cr, body, metal, cast);
    within(cr, body, [&] {
        wash(cr, {0, 96}, light.alpha(0.5), {0, 164}, light.alpha(0));
        wash(cr, {150, 0}, kNight.alpha(0), {290, 0}, kNight.alpha(0.5));
        // The band of thunder under the rim.
        for (const double y : {120.0, 144.0}) wire(cr, {{20, y}, {280, y}}, 3, kGold);
        // Hooks 12 wide at a pitch of 20 fill the band between the two gold lines; the twelfth
        // starts at 256 and ends at 268.
        for (double x = 36; x < 270; x += 20) {
            wire(cr, {{x, 138}, {x, 126}, {x + 12, 126}, {x + 12, 135}, {x + 5, 135}, {x + 5, 131}}, 2.4,
                 darker(metal, 0.62));
        }
    });
    // The beast.
    for (const double side : {-1.0, 1.0}) {
        // Mirrors about the middle at 150, so the face is described once, by distances from its
        // axis.
        const auto at = [&](double px, double py, bool corner = false) { return Point{150 + side * px, py, corner}; };
        cel(cr,
            closedCurve({at(10, 164, sharp), at(36, 150), at(74, 152), at(88, 164, sharp), at(66, 164), at(44, 168)}),
            kGold, {4, {1, 1, 0.9, 0.9}, 2.6});
        const Line eye = closedCurve({at(22, 182, sharp), at(42, 169), at(66, 178, sharp), at(44, 194)});
        fill(cr, eye, kInk);
        // The glow lies over the dark of the eye but under iris and pupil, which would otherwise
        // be tinted; the outline closes the eye last.
        glow(cr, at(44, 182).x, 182, 26, light.alpha(0.9));
        disc(cr, at(43, 182).x, 182, 8.5, lighter(light, 0.55));
        disc(cr, at(43, 182).x, 182, 3.2, kInk);
        ring(cr, eye, 3, kInk);
        stroke(cr, curve({at(14, 214), at(42, 220), at(70, 206), at(78, 192)}), 6, darker(metal, 0.6));
        cel(cr, {at(34, 212), at(46, 212), at(40, 228)}, kPaper, {2, {}, 2.2});
        stroke(cr, curve({at(84, 172), at(98, 186), at(92, 204), at(80, 200)}), 5, kGold);
    }
    // This piece lies on the axis, so it is drawn once, after both mirrored halves.
    cel(cr, closedCurve({{150, 150, sharp}, {162, 176}, {166, 202, sharp}, {150, 210}, {134, 202, sharp}, {138, 176}}),
        mix(metal, kGold, 0.5), {5, {1, 1, 0.9, 0.9}, 2.8});
    // Its mouth.
    cel(cr, oval(150, 98, 116, 22), metal, {6, {1, 0.95, 0.7, 1}, 4.2});
    // Shares its centre with the rim just drawn, which leaves a lip 18 wide at the sides and 7 in
    // front. The rim also hides the flat upper edge of the body at 98.
    const Line mouth = oval(150, 98, 98, 15);
    fill(cr, mouth, mix(kNight, light, 0.45));
    within(cr, mouth, [&] { glow(cr, 150, 104, 96, lighter(light, 0.4)); });
    ring(cr, mouth, 3.4, kInk);
}

void willow(cairo_t* cr, double x, double top, double reach, Dice& dice) {
    for (int i = 0; i < 26; ++i) {
        // Three rolls place a twig, and its leaves roll once more for their colour, so the number
        // of points in a twig decides where the next one hangs.
        const double from = x + dice.roll(-1, 1) * reach, fall = dice.roll(90, 250), sway = dice.roll(-12, 26);
        const Line twig = curve({{from, top}, {from + sway * 0.4, top + fall * 0.5}, {from + sway, top + fall}});
        wire(cr, twig, 1.8, rgb(0x2c5a52).alpha(0.9));
        // Steps of 3 change between even and odd k, which puts the leaves on the left and right in
        // turn.
        for (std::size_t k = 2; k < twig.size(); k += 3)
            stroke(cr, {twig[k], {twig[k].x + (k % 2 ? 7 : -7), twig[k].y + 11}}, 3.6,
                   mix(rgb(0x2f6a5c), rgb(0x8ac0a0), dice.roll(0, 0.5f)));
    }
}

/// Silk that hangs in bows from the beam, gathered by tassels.
void swags(cairo_t* cr, double top, Color silk) {
    // 142 goes into the width of 1136 exactly eight times, so the last bow ends at the edge. The
    // tassels need <= in their loop to get the ninth place there.
    constexpr double step = 142;
    for (int i = 0; i * step < kWide; ++i) {
        const double left = i * step, right = left + step, drop = i % 2 ? 56 : 44;
        const Line cloth = closedCurve({{left, top, sharp},
                                        {right, top, sharp},
                                        {right - 20, top + drop * 0.66},
                                        {(left + right) / 2, top + drop},
                                        {left + 20, top + drop * 0.66}});
        cel(cr, cloth, mix(silk, kPaper, i % 2 ? 0.22 : 0), {9, {1, 0.9, 0.95, 0.7}, 3});
        within(cr, cloth, [&] {
            for (const double t : {0.3, 0.55, 0.8})
                stroke(cr, curve({{left + 8, top + 2}, {(left + right) / 2, top + drop * t}, {right - 8, top + 2}}), 3,
                       darker(silk, 0.35).alpha(0.7));
        });
    }
    for (double x = 0; x <= kWide; x += step) {
        bead(cr, x, top + 6, 7, kGold);
        for (const double dx : {-4.0, 0.0, 4.0}) wire(cr, {{x, top + 14}, {x + dx, top + 62}}, 2.6, kGold);
    }
}

/// The beauties' pavilion, open to a garden under the moon.
void paintPavilion(cairo_t* cr, const Picture& picture) {
    Dice dice(seedOf(picture.name));
    cairo_scale(cr, picture.width / kWide, picture.height / kHigh);
    constexpr double floor = 510, moon = 196;
    const Color rose = rgb(0xb84a74);
    fill(cr, box(0, 0, kWide, 60), kNight);
    const Line garden = box(0, 60, kWide, floor);
    within(cr, garden, [&] {
        wash(cr, {0, 60}, rgb(0x1c2450), {0, floor}, rgb(0xa2658c));
        glow(cr, moon, 252, 330, rgb(0xfff0d0).alpha(0.5));
        disc(cr, moon, 252, 58, rgb(0xfff6dc));
        disc(cr, moon - 14, 242, 10, rgb(0xf0dcb8).alpha(0.7));
        disc(cr, moon + 18, 268, 15, rgb(0xf0dcb8).alpha(0.7));
        for (int i = 0; i < 60; ++i)
            disc(cr, dice.roll(0, 1136), dice.roll(80, 330), dice.roll(0.6f, 1.9f), kPaper.alpha(0.8));
        for (int range = 0; range < 3; ++range) {
            Line hills;
            // The hills run past both sides of the sheet, so the corners added at the floor close
            // the shape without a visible end. Each nearer range lies 30 lower and is darker, and
            // 1.7 in the sine shifts its crests against the others.
            for (double x = -40; x <= kWide + 40; x += 30)
                hills.push_back({x, 392 + range * 30 - 60 * std::abs(std::sin(x * 0.006 + range * 1.7)) -
                                        12 * std::sin(x * 0.027 + range)});
            Line body = curve(hills);
            body.push_back({kWide, floor});
            body.push_back({0, floor});
            fill(cr, body, mix(rgb(0x6a5a8e), rgb(0x33305e), range / 2.0));
        }
        // The pond, with the moon's road on it.
        fill(cr, box(0, 448, kWide, floor), rgb(0x3a4478));
        for (int i = 0; i < 9; ++i) {
            // Nine strokes under the moon widen from a half of 26 to one of 90 as they come
            // nearer; the last, at 503.2, stays above the floor at 510.
            const double y = 452 + i * 6.4, half = 26 + 8 * i;
            stroke(cr, {{moon - half, y}, {moon, y + 1}, {moon + half, y}}, 4, rgb(0xfff0c8).alpha(0.75));
        }
        for (const double x : {70.0, 214.0, 372.0, 566.0, 668.0, 934.0, 1070.0}) {
            cel(cr, oval(x, 486, 38, 8), rgb(0x2f7a60), {3, {}, 2});
            thing(cr, "lotus", x + dice.roll(-12, 12), 468, 40);
        }
        willow(cr, 150, 116, 160, dice);
        willow(cr, 1010, 116, 130, dice);
    });
    // The rail between hall and garden.
    for (double x = 0; x < kWide; x += 71) {
        // A panel takes 71, a sixteenth of the width, with 7 free on both sides; 35.5 below is its
        // middle.
        const Line panel = box(x + 7, floor - 48, x + 64, floor - 12);
        ring(cr, panel, 7, kInk);
        ring(cr, panel, 3.6, rose);
        ring(cr, oval(x + 35.5, floor - 30, 13, 12), 5, kInk);
        ring(cr, oval(x + 35.5, floor - 30, 13, 12), 2.4, kGold);
    }
    for (const double y : {floor - 56, floor - 8}) {
        rod(cr, {{0, y}, {kWide, y}}, 14, 8, darker(rose, 0.2));
        wire(cr, {{0, y - 2}, {kWide, y - 2}}, 2, kGold);
    }
    planks(cr, kWide, kHigh, floor);
    // Tints the planks for the night. It comes before the carpet, which keeps its own colour.
    fill(cr, box(0, floor, kWide, kHigh), rgb(0x5a3a78).alpha(0.34));
    // The carpet on which they dance.
    const Line carpet{{286, floor + 44}, {kWide - 286, floor + 44}, {kWide - 190, kHigh + 8}, {190, kHigh + 8}};
    // The front corners lie 8 below the sheet, so the outline there stays out of sight.
    cel(cr, carpet, rgb(0x7c2c54), {0, {}, 4});
    within(cr, carpet, [&] {
        ring(cr, {{306, floor + 56}, {kWide - 306, floor + 56}, {kWide - 222, kHigh}, {222, kHigh}}, 5, kGold);
        // Woven in, they lie as flat as the floor and grow towards us.
        for (const auto& [y, step] : {std::pair{floor + 136, 118.0}, {floor + 212, 136.0}}) {
            cairo_save(cr);
            cairo_translate(cr, kWide / 2, y);
            // The row is moved into place before it is scaled, so its y is not squashed. The
            // nearer row grows by 136 / 118, about 1.15, and its flowers stand 136 apart instead
            // of 118; 0.36 lays both rows flat.
            cairo_scale(cr, step / 118, step / 118 * 0.36);
            for (int i = -2; i <= 2; ++i) thing(cr, "flower", i * 118, 0, 74);
            cairo_restore(cr);
        }
        // A veil of the carpet's own colour sinks flowers and border into the cloth, so it must
        // follow them.
        fill(cr, carpet, rgb(0x7c2c54).alpha(0.45));
    });
    swags(cr, 126, rose);
    // Follows the silk, whose upper edge at 126 it overlaps.
    beam(cr, kWide, 58, 128);
    for (const double x : {48.0, kWide - 48}) column(cr, x, 60, floor + 40, 32, rgb(0x8c2c50));
    for (const double x : {355.0, kWide - 355}) {
        glow(cr, x, 270, 130, kWarm.alpha(0.45));
        lanternLight(cr, x, 186, 48);
        wire(cr, {{x, 126}, {x, 180}}, 3);
    }
    wash(cr, {0, 0}, kNight.alpha(0.6), {0, 200}, kNight.alpha(0.06));
    wash(cr, {0, 600}, kNight.alpha(0), {0, kHigh}, kNight.alpha(0.42));
}

/// A round window of carved wood with a sill, for whoever looks out of it. Reads: part (its frame, or the room behind),
/// wood, light.
void paintMoonWindow(cairo_t* cr, const Picture& picture) {
    cairo_scale(cr, picture.width / 200, picture.height / 200);
    const Color wood = parseColor(picture.params.value("wood", ""), rgb(0x7a2440));
    const Color light = parseColor(picture.params.value("light", ""), kWarm);
    constexpr double x = 100, y = 98, inner = 76, outer = 92;
    if (picture.params.at("part") == "room") {
        // The room reaches 79, 3 more than the opening in the frame, so no gap shows when the
        // frame lies over it.
        const Line hole = oval(x, y, inner + 3, inner + 3);
        fill(cr, hole, mix(kNight, wood, 0.7));
        within(cr, hole, [&] {
            glow(cr, x, y - 8, 96, light.alpha(0.9));
            for (double t = 20; t < 190; t += 17) {
                wire(cr, {{t, 0}, {t, 200}}, 1.8, kNight.alpha(0.25));
                wire(cr, {{0, t}, {200, t}}, 1.8, kNight.alpha(0.25));
            }
            for (const double side : {-1.0, 1.0}) {
                const Line silk = closedCurve({{x + side * 84, 8, sharp},
                                               {x + side * 18, 14, sharp},
                                               {x + side * 52, 70},
                                               {x + side * 62, 130},
                                               {x + side * 54, 190, sharp},
                                               {x + side * 92, 190, sharp}});
                cel(cr, silk, mix(wood, kPaper, 0.42), {7, {1, 1, 1, 0.5}, 2.4});
            }
        });
        return;
    }
    // The frame is built in a group of its own, because the opening is cut by erasing. Without the
    // group the cut would also erase what the surface already holds.
    cairo_push_group(cr);
    cel(cr, oval(x, y, outer, outer), wood, {8, {1, 0.85, 0.6, 0.9}, 3.6});
    ring(cr, oval(x, y, outer - 5, outer - 5), 2.4, kGold);
    for (int i = 0; i < 24; ++i) {
        // Studs are 15 degrees apart on a radius of 84, midway between 76 and 92; every third,
        // from the right-hand one on, is larger and pale.
        const double a = i * M_PI / 12;
        disc(cr, x + std::cos(a) * 84, y + std::sin(a) * 84, i % 3 ? 1.9 : 3.8, i % 3 ? kGold : kPaper);
    }
    // With this operator only the alpha of the colour counts. OVER must be back before the rings,
    // or they would erase too, and the rings must follow the cut, since they lie on its edge.
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_OUT);
    fill(cr, oval(x, y, inner, inner), kInk);
    cairo_set_operator(cr, CAIRO_OPERATOR_OVER);
    ring(cr, oval(x, y, inner, inner), 4, kInk);
    ring(cr, oval(x, y, inner + 3, inner + 3), 2, kGold);
    // The sill hides where a figure ends.
    cel(cr, closedCurve({{26, 160, sharp}, {174, 160, sharp}, {184, 186, sharp}, {16, 186, sharp}}), darker(wood, 0.15),
        {5, {1, 0.85, 0.6, 0.9}, 3.4});
    wire(cr, {{30, 166}, {170, 166}}, 2.4, kGold);
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

/// The little house from which an envoy receives guests: its roof, lamps and counter stand before him.
void paintLodge(cairo_t* cr, const Picture& picture) {
    cairo_scale(cr, picture.width / 330, picture.height / 320);
    // Moves the middle at x = 130 to 165, half of the sheet's 330. Because it follows the scaling,
    // 35 counts in sheet units.
    cairo_translate(cr, 35, 0);
    const Color wood = rgb(0x8c2c50);
    if (picture.params.at("part") == "room") {
        // Its sides at 40 and 220 end behind the posts, which stand at 42 and 218 and are 18 wide,
        // and its foot at 280 ends behind the counter.
        const Line wall = box(40, 96, 220, 280);
        fill(cr, wall, rgb(0x2a1230));
        within(cr, wall, [&] {
            glow(cr, 130, 160, 140, kWarm.alpha(0.85));
            for (double t = 40; t < 230; t += 18) wire(cr, {{t, 90}, {t, 290}}, 2, kNight.alpha(0.3));
            for (double t = 100; t < 290; t += 18) wire(cr, {{30, t}, {230, t}}, 2, kNight.alpha(0.3));
        });
        return;
    }
    for (const double side : {-1.0, 1.0}) {
        const double x = 130 + side * 88;
        cel(cr, box(x - 9, 92, x + 9, 296), wood, {4, {1, 0.85, 0.6, 0.9}, 3});
        cel(cr, box(x - 13, 284, x + 13, 300), rgb(0xb9a99a), {3, {}, 2.6});
    }
    const Line counter = box(36, 234, 224, 298);
    cel(cr, counter, darker(wood, 0.2), {0, {}, 3.4});
    within(cr, counter, [&] {
        for (int i = 0; i < 4; ++i) {
            // Panels 36 wide at a pitch of 44 leave gaps of 8; 62 and 269 are the middle of the
            // first.
            ring(cr, box(44 + i * 44, 250, 80 + i * 44, 288), 3, kGold);
            thing(cr, "flower", 62 + i * 44, 269, 28);
        }
    });
    // The board covers the counter's upper edge at 234, so it is laid after it.
    cel(cr, box(26, 226, 234, 242), wood, {4, {1, 0.85, 0.6, 0.9}, 3});
    brackets(cr, 130, 96, 96, 14, 16, 9);
    const Roof top{130, 80, 126, 66, 54, 22, {rgb(0x7c4a8c), rgb(0xf0c870)}};
    roof(cr, top);
    // Takes the same `top` as the roof, so the beasts move along with it.
    ridgeBeasts(cr, top, 20);
    for (const double side : {-1.0, 1.0}) lantern(cr, 130 + side * 104, 84, 24);
}

// A painter can be reached through this table only if it has an entry here.
constexpr Kind kKinds[] = {{"smithy", paintSmithy},
                           {"furnace", paintFurnace},
                           {"pavilion", paintPavilion},
                           {"moonwindow", paintMoonWindow},
                           {"lodge", paintLodge}};

}  // namespace

std::span<const Kind> smithyKinds() {
    // The array lives as long as the program, so the span stays valid for callers that keep it.
    return kKinds;
}

}  // namespace art

/*
 * Paints a house in two separate parts, its front and the room behind it, along with a lit stage
 * and a street's paving. The two parts share one sheet and its constants for the opening, so they
 * fit when laid on each other at the same size. paintStorefront scales that sheet to the picture
 * and picks room or front. The front leaves its opening unfilled, and everything is painted from
 * back to front, so the order of calls decides what covers what.
 */
#include <cmath>
#include <map>
#include <stdexcept>

#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"

// The street of the store: three houses that stand open, each with a room behind its front.

namespace art {
namespace {

using namespace inked;

/// All parts of a house are drawn on a sheet of this size, so that they fit on each other.
constexpr double kWidth = 284, kHeight = 440, kMiddle = kWidth / 2;
/// The opening between the columns.
constexpr double kSide = 100, kTop = 132, kFloor = 386;

Line box(double left, double top, double right, double low) {
    return {{left, top}, {right, top}, {right, low}, {left, low}};
}

// wood colours the columns, railings and carvings of the front, wall fills the room, and light is
// the glow within.
struct House {
    Tiles tiles;
    Color wood, wall, light;
};

// room and front compare these same names to choose what is inside. A new entry without a case
// there gets bare walls, light and the common front.
const std::map<std::string, House> kHouses = {
    {"pavilion", {{rgb(0xd0761f), rgb(0xffd060)}, rgb(0xb02a1c), rgb(0x6a1512), rgb(0xffc860)}},
    {"study", {{rgb(0x2a5c8e), rgb(0xe8c060)}, rgb(0x2f6a58), rgb(0x143c3a), rgb(0xffd890)}},
    {"crypt", {{rgb(0x4c3470), rgb(0xb8a0e8)}, rgb(0x54407c), rgb(0x1a1030), rgb(0x60e8f0)}},
};

// 18 rays stand 20 degrees apart and are about 9 wide, so light and gap nearly match. They run 400
// out, past the walls of a room, so the callers clip them.
void rays(cairo_t* cr, double x, double y, Color light) {
    constexpr double reach = 400, wide = 0.16;
    for (int ray = 0; ray < 18; ++ray) {
        const double a = ray * M_PI / 9;
        fill(cr,
             {{x, y},
              {x + std::cos(a) * reach, y + std::sin(a) * reach},
              {x + std::cos(a + wide) * reach, y + std::sin(a + wide) * reach}},
             light.alpha(0.14));
    }
}

/// The curtains of the pavilion, drawn aside.
void drapes(cairo_t* cr, Color cloth) {
    for (const double side : {-1.0, 1.0}) {
        // Measures inwards from the column's inner edge, so the same points serve both sides.
        // Negative values reach behind the column, which front paints later.
        const auto at = [&](double in, double y, bool corner = false) {
            return Point{kMiddle + side * (kSide - in), y, corner};
        };
        const Line drape =
            closedCurve({at(-4, kTop, sharp), at(74, kTop, sharp), at(58, kTop + 64), at(24, kTop + 126),
                         at(15, kTop + 142, sharp), at(26, kTop + 176), at(30, kFloor, sharp), at(-4, kFloor, sharp)});
        cel(cr, drape, cloth, {8, {1, 0.8, 0.5, 0.5}, 2.4});
        within(cr, drape, [&] {
            for (int fold = 1; fold < 5; ++fold)
                stroke(cr, curve({at(fold * 15.0, kTop), at(fold * 11.0, kTop + 64), at(fold * 4.0, kTop + 140)}), 3,
                       darker(cloth, 0.5).alpha(0.7));
            // Below the tie the folds spread again, from 5 and 10 to 10 and 20.
            for (int fold = 1; fold < 3; ++fold)
                stroke(cr, curve({at(fold * 5.0, kTop + 146), at(fold * 10.0, kFloor)}), 3,
                       darker(cloth, 0.5).alpha(0.7));
        });
        // The tie is drawn twice, the narrower gold on top, which leaves the wider line as its
        // rim.
        wire(cr, {at(-2, kTop + 142), at(20, kTop + 142)}, 7);
        wire(cr, {at(-2, kTop + 142), at(19, kTop + 142)}, 4, kGold);
    }
}

/// Shelves full of scrolls and books.
void shelves(cairo_t* cr, Dice& dice) {
    const Color wood = rgb(0x6a3c22);
    fill(cr, box(kMiddle - kSide, kTop, kMiddle + kSide, kFloor), darker(wood, 0.62));
    // Boards stand 44 apart from 176 down. The sixth would be at 396, below the edge at 390 where
    // room clips.
    for (int row = 0; row < 6; ++row) {
        const double low = kTop + 44 * (row + 1.0);
        for (double x = kMiddle - kSide + 4; x < kMiddle + kSide - 8;) {
            // Scrolls and books change every 46 units, shifted by 50 from row to row so that the
            // blocks don't line up. In row 0, x = 46 and 74 give 1, scrolls, and 102 gives 2,
            // books. In row 1, x = 46 already gives 2.
            const bool scrolls = static_cast<int>((x + row * 50) / 46) % 2;
            if (scrolls) {
                for (int k = 0; k < 3; ++k) {
                    // Two scrolls lie side by side and the third rests on them, midway and 11
                    // higher.
                    const double cx = x + 6 + (k < 2 ? k * 12.0 : 6), cy = low - 7 - (k < 2 ? 0 : 11);
                    disc(cr, cx, cy, 6.4, kInk);
                    disc(cr, cx, cy, 5, rgb(0xe8d8ac));
                    disc(cr, cx, cy, 2, rgb(0x8a3a22));
                }
                x += 28;
            } else {
                constexpr std::uint32_t spines[] = {0x8c2a22, 0x2f5f86, 0x2f6a48, 0xa8742c, 0x5a3f70};
                const double tall = dice.roll(24, 34);
                const Line spine = box(x, low - tall, x + 7, low);
                // 4.99 keeps the index from 0 to 4 once it is cut to a whole number. Changing the
                // rolls here changes all later books, as one dice serves the whole shelf.
                fill(cr, spine, rgb(spines[static_cast<int>(dice.roll(0, 4.99f))]));
                fill(cr, box(x + 1.5, low - tall + 5, x + 5.5, low - tall + 13), rgb(0xead9b0));
                ring(cr, spine, 1.2);
                x += 8;
            }
        }
        cel(cr, box(kMiddle - kSide, low, kMiddle + kSide, low + 5), wood, {0, {}, 1.4});
    }
}

/// A chamber whose light comes from below, and turns.
void vault(cairo_t* cr, Color light) {
    for (int ray = 0; ray < 11; ++ray) {
        // The angles go from half a turn to a full one. As y grows downwards, that fans the rays
        // over the upper half, 18 degrees apart.
        const double a = M_PI * (1 + ray / 10.0), wide = 0.06;
        const Point foot{kMiddle, kFloor - 30};
        fill(cr,
             {foot,
              {foot.x + std::cos(a - wide) * 330, foot.y + std::sin(a - wide) * 330},
              {foot.x + std::cos(a + wide) * 330, foot.y + std::sin(a + wide) * 330}},
             light.alpha(0.09));
    }
    for (int coil = 0; coil < 4; ++coil) {
        Line wisp;
        for (int i = 0; i <= 30; ++i) {
            // Four wisps start a quarter turn apart. Each rises 200 and swings wider on the way,
            // from 12 to 96 off the middle.
            const double t = i / 30.0, a = t * 5.2 + coil * M_PI / 2;
            wisp.push_back({kMiddle + std::sin(a) * (12 + 84 * t), kFloor - 40 - t * 200});
        }
        stroke(cr, curve(wisp), 7, light.alpha(0.16));
        stroke(cr, curve(wisp), 2.4, lighter(light, 0.5).alpha(0.35));
    }
}

void room(cairo_t* cr, const std::string& name, const House& house, Dice& dice) {
    // Reaches 8 past the opening on each side, to the middle of the columns, so no gap shows
    // between room and front.
    const Line space = box(kMiddle - kSide - 8, kTop - 4, kMiddle + kSide + 8, kFloor + 4);
    fill(cr, space, house.wall);
    within(cr, space, [&] {
        // Shelves come before the glow so that its light falls on them. Beams come after it, and
        // the wash goes last to darken everything near the floor.
        if (name == "study") shelves(cr, dice);
        glow(cr, kMiddle, kTop + 120, 150, house.light.alpha(name == "study" ? 0.5 : 0.75));
        if (name == "crypt") vault(cr, house.light);
        if (name == "pavilion") rays(cr, kMiddle, kTop + 110, house.light);
        wash(cr, {0, kFloor - 90}, rgb(0x12060f).alpha(0), {0, kFloor}, rgb(0x12060f).alpha(0.7));
    });
}

/// A chest of bronze on its altar, the lid thrown back and light within.
void casket(cairo_t* cr, Color light) {
    // Painted from the back: the lid, the strip of light at the mouth, then the body, which covers
    // the strip's lower part.
    const double top = kFloor - 62, low = kFloor - 14;
    const Color bronze = rgb(0x6c5a8c);
    glow(cr, kMiddle, top, 120, light.alpha(0.8));
    cel(cr, {{kMiddle - 66, top - 26}, {kMiddle + 66, top - 26}, {kMiddle + 60, top}, {kMiddle - 60, top}},
        darker(bronze, 0.3), {0, {}, 2.6});
    fill(cr, {{kMiddle - 58, top - 4}, {kMiddle + 58, top - 4}, {kMiddle + 54, top + 7}, {kMiddle - 54, top + 7}},
         lighter(light, 0.6));
    const Line body{{kMiddle - 62, top + 4}, {kMiddle + 62, top + 4}, {kMiddle + 52, low}, {kMiddle - 52, low}};
    cel(cr, body, bronze, {10, lighter(light, 0.3).alpha(0.9), 2.8});
    // The straps lean inwards with the tapering body, from about 38 off the middle at the top to
    // 32 at the foot.
    for (const double x : {-36.0, 36.0})
        wire(cr, {{kMiddle + x * 1.06, top + 5}, {kMiddle + x * 0.9, low - 2}}, 5, kGold);
    wire(cr, {{kMiddle - 60, top + 9}, {kMiddle + 60, top + 9}}, 4, kGold);
    bead(cr, kMiddle, top + 22, 9, light);
    cel(cr, box(kMiddle - 78, low, kMiddle + 78, low + 15), rgb(0x4a4258), {0, {}, 2.6});
}

void front(cairo_t* cr, const std::string& name, const House& house) {
    // Three smaller and smaller ovals overlap into a soft shadow: 0.3 on the rim, and 1 - 0.7 *
    // 0.7 * 0.7, about 0.66, in the middle.
    for (const double k : {1.0, 0.96, 0.92}) fill(cr, oval(kMiddle, 430, 138 * k, 9 * k), kInk.alpha(0.3));
    // What stands in the opening comes first, so that terrace, columns and beam cover its edges.
    if (name == "pavilion") drapes(cr, rgb(0xb8241c));
    if (name == "crypt") casket(cr, house.light);
    terrace(cr, kMiddle, 430, 120, 44, 56);
    for (const double side : {-1.0, 1.0}) {
        railing(cr, kMiddle + side * 88, kFloor + 2, 26, 26, lighter(house.wood, 0.1));
        const double x = kMiddle + side * (kSide + 8);
        cel(cr, box(x - 8, kTop - 14, x + 8, kFloor), house.wood, {5, {1, 0.85, 0.6, 0.8}, 2.6});
        for (const double y : {kTop + 14, kFloor - 18}) cel(cr, box(x - 9.5, y, x + 9.5, y + 7), kGold, {0, {}, 1.8});
        cel(cr, box(x - 12, kFloor - 6, x + 12, kFloor + 4), rgb(0xb9a99a), {0, {}, 2});
    }
    // Carved wood hangs below the beam.
    for (double x = kMiddle - kSide; x < kMiddle + kSide - 1; x += 20) {
        // Ten pieces of 20 fill the opening. The two outermost on each side, 70 and 90 off the
        // middle, hang lower and so round off its corners.
        const double drop = std::abs(x + 10 - kMiddle) > 62 ? 26 : 14;
        ring(cr, box(x + 1, kTop, x + 19, kTop + drop), 4, kInk);
        ring(cr, box(x + 1, kTop, x + 19, kTop + drop), 1.8, lighter(house.wood, 0.25));
        bead(cr, x + 10, kTop + drop / 2, 3, kGold);
    }
    // The beam comes after the carvings and hides their upper edge.
    cel(cr, box(kMiddle - 118, kTop - 22, kMiddle + 118, kTop), rgb(0x2f7f86), {0, {}, 2.6});
    // For odd negative i the remainder is -1, which also counts as true, so the colours alternate
    // across the middle.
    for (int i = -4; i <= 4; ++i) {
        const double x = kMiddle + i * 26;
        fill(cr,
             {{x - 12, kTop - 11},
              {x - 7, kTop - 17},
              {x + 7, kTop - 17},
              {x + 12, kTop - 11},
              {x + 7, kTop - 5},
              {x - 7, kTop - 5}},
             i % 2 ? rgb(0x2a5a9c) : rgb(0xa02a1c));
        disc(cr, x, kTop - 11, 3, kGold);
    }
    for (const double y : {kTop - 20, kTop - 2}) wire(cr, {{kMiddle - 117, y}, {kMiddle + 117, y}}, 2, kGold);
    brackets(cr, kMiddle, kTop - 22, 116, 14, 20, 12);
    // roof and ridgeBeasts get the same Roof, so a change to its measures moves both.
    const Roof top{kMiddle, kTop - 42, 127, 72, 60, 20, house.tiles};
    roof(cr, top);
    ridgeBeasts(cr, top, 22);
    for (const double side : {-1.0, 1.0}) lantern(cr, kMiddle + side * 108, kTop - 20, 20);
}

/// A part of one of the houses. Reads: house (pavilion, study or crypt), and part: its front, or the room that shows
/// through it.
void paintStorefront(cairo_t* cr, const Picture& picture) {
    const std::string name = picture.params.at("house");
    const auto house = kHouses.find(name);
    if (house == kHouses.end()) throw std::runtime_error("no house of that name");
    // Seeded by the house's name, so its shelves look the same in each picture.
    Dice dice(seedOf(name));
    // The group also keeps the scale to itself: popping it brings back the former matrix, so no
    // save is needed. Width and height scale apart, so a picture of other proportions than 284 to
    // 440 is stretched.
    cairo_push_group(cr);
    cairo_scale(cr, picture.width / kWidth, picture.height / kHeight);
    // Any part other than "room" paints the front.
    if (picture.params.at("part") == "room") {
        room(cr, name, house->second, dice);
    } else {
        front(cr, name, house->second);
    }
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

/// A lit ground for those who step before it. Reads: wall and light, two colours.
void paintStage(cairo_t* cr, const Picture& picture) {
    // Unlike a house, the stage is drawn in the picture's own units. Its rays still reach 400 from
    // the middle whatever its size.
    const double w = picture.width, h = picture.height;
    const Color light = parseColor(picture.params.at("light"), kGold);
    fill(cr, box(0, 0, w, h), parseColor(picture.params.at("wall"), kInk));
    within(cr, box(0, 0, w, h), [&] {
        glow(cr, w / 2, h * 0.45, w * 0.55, light.alpha(0.8));
        rays(cr, w / 2, h * 0.45, light);
        wash(cr, {0, h * 0.55}, rgb(0x12060f).alpha(0), {0, h}, rgb(0x12060f).alpha(0.8));
    });
}

/// Paving that runs towards the far end of a street.
void paintPaving(cairo_t* cr, const Picture& picture) {
    const double w = picture.width, h = picture.height;
    const Color stone = rgb(0x5c4856);
    const Line ground = box(0, 0, w, h);
    fill(cr, ground, stone);
    within(cr, ground, [&] {
        // Joints 62 apart at the bottom draw together to 0.42 of that at the top. They start a
        // whole width outside, because x = -w meets the top at -0.13 w; starting at 0 would leave
        // the upper corners bare.
        for (double x = -w; x < 2 * w; x += 62)
            wire(cr, {{w / 2 + (x - w / 2) * 0.42, 0}, {x, h}}, 1.5, darker(stone, 0.5).alpha(0.8));
        // Squaring t crowds the rows towards the far end: 0.08, 0.21 and 0.34 land at about 0.006,
        // 0.044 and 0.116 of the height.
        for (double t = 0.08; t < 1; t += 0.13)
            wire(cr, {{0, h * t * t}, {w, h * t * t}}, 1.4, darker(stone, 0.5).alpha(0.8));
        for (const double x : {0.236, 0.5, 0.764}) glow(cr, w * x, h * 0.25, w * 0.16, rgb(0xffa850).alpha(0.35));
        // Warm haze thins out by half the height, while the dark grows from a fifth down to the
        // near edge, so the two overlap.
        wash(cr, {0, 0}, rgb(0xb0604a).alpha(0.35), {0, h * 0.5}, rgb(0xb0604a).alpha(0));
        wash(cr, {0, h * 0.2}, rgb(0x1a0a18).alpha(0), {0, h}, rgb(0x12060f).alpha(0.85));
    });
}

constexpr Kind kKinds[] = {{"storefront", paintStorefront}, {"stage", paintStage}, {"paving", paintPaving}};

}  // namespace

std::span<const Kind> storefrontKinds() {
    return kKinds;
}

}  // namespace art

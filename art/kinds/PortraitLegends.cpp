/*
 * Holds three portraits composed by hand, each a function that draws a whole figure, and the table
 * that offers them to the rest of the program. Each poses a Figure, adds body, clothes and
 * headgear to its clay, and lets draw() put them on the picture. What is painted on the context
 * before draw() therefore ends up behind the figure, and what comes after lies over it. Places on
 * the head go through `him.head`, while most others are fixed points of the picture. The part
 * numbers given with the clay keep the pieces apart.
 */
#include <cmath>

#include "PortraitCast.h"
#include "PortraitCostume.h"
#include "PortraitPattern.h"

namespace art::inked {
namespace {

/// A pheasant's tail feather with its dark bars.
void pheasant(cairo_t* cr, const Line& quill, double wide) {
    feather(cr, quill, wide, rgb(0xe09a44), rgb(0x9a4a24));
    const Line line = curve(quill);
    // A bar at every third point, leaving out both ends. The test adds to `i` instead of
    // subtracting from size(), which is unsigned and would wrap for a very short curve.
    for (std::size_t i = 4; i + 3 < line.size(); i += 3) {
        const Point &a = line[i - 1], &b = line[i + 1];
        // The lower limit avoids dividing by zero where two points coincide. The sine makes the
        // bars widest a little before the middle and almost nothing at the tip: for a feather 16
        // wide, `half` grows to about 5.4.
        const double length = std::max(1e-6, std::hypot(b.x - a.x, b.y - a.y)),
                     half = wide * 0.34 *
                            std::sin(3.14159 * static_cast<double>(i) / static_cast<double>(line.size()) * 0.9 + 0.3);
        const Point across{(b.y - a.y) / length * half, -(b.x - a.x) / length * half};
        // The middle point lies one step further along the quill, which bends each bar into a
        // chevron towards the tip.
        stroke(cr,
               {{line[i].x - across.x, line[i].y - across.y},
                {line[i + 1].x, line[i + 1].y},
                {line[i].x + across.x, line[i].y + across.y}},
               3, rgb(0x4a1c1c));
    }
}

void luBu(cairo_t* cr, const Hero& hero) {
    stepBack(cr, 0.93, 149);
    const Colour red = rgb(0xb3222c), gold = rgb(0xe0aa40), violet = rgb(0x5a3480), steel = rgb(0xd4dce4);
    Figure him(cr);
    // The hero's own skin still counts here, mixed with a red brown, and his hair colour is used
    // as it is. The cloth and metal colours of this figure are fixed.
    const Colour skin = mix(hero.skin, rgb(0xb4683c), 0.42);
    // The named fields must keep the order in which the struct declares them, or this does not
    // compile.
    him.face = {.skin = skin,
                .hair = hero.hairColour,
                .iris = rgb(0xc8401c),
                .age = 0,
                .width = 1.05,
                .jaw = 1.05,
                .chin = 1.1,
                .nose = 1,
                .brow = 1.5,
                .cheek = -0.35,
                .hook = 0.4,
                .tilt = 0.9,
                .slant = 1.1,
                .raise = 0,
                .open = 1,
                .pupil = 0.86,
                .lookX = 0.1,
                .lookY = 0.3,
                .smile = 0.2,
                .smirk = 1,
                .lips = darker(skin, 0.25)};
    // Red paint at the eyes, as a tiger has it.
    him.face.marks = [red](cairo_t* paint) {
        for (const double side : {-1.0, 1.0})
            fill(paint, closedCurve({{side * 27, 3, sharp}, {side * 34, -4}, {side * 42, -17, sharp}, {side * 38, -2}}),
                 red);
    };
    him.frame = {.broad = 0.98, .deep = 1.05};
    him.stand({148, 152}, 0.8, 16, 12, 6, 6, 10, 0);
    him.resizeHead(0.92);
    // A reference, not a copy, taken once the pose and the head's size are set. Everything below
    // that sits on the head is placed through it.
    const Stance& head = him.head;

    // Only the root follows the head. The other points are plain offsets in the picture, so the
    // two feathers spread evenly even when the head is tilted. They are painted before him.draw()
    // and so stay behind him.
    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 16, -86, -4);
        pheasant(cr,
                 {root,
                  {root.x + side * 16, root.y - 38},
                  {root.x + side * 54, root.y - 56},
                  {root.x + side * 88, root.y - 24},
                  {root.x + side * 94, root.y + 42}},
                 16);
    }
    for (const Line& strand :
         {Line{head(-30, -40, -30), {106, 196}, {86, 256}}, Line{head(30, -40, -30), {200, 190}, {222, 250}}})
        lock(cr, strand, 34, hero.hairColour);

    // The shaft's two ends. Its depth of -44 puts it behind the wrists, which are at 60, and
    // `high` also places the blade further down.
    const Space low{2, 243, -44}, high{252, 178, -44};
    him.clay.add(tube({{low, 5.6}, {high, 5.6}}), {}, rgb(0x8c2c20), 5, {.gloss = 1});
    him.addBust();
    him.clay.add(hair(him.face, -42, 0, 3, 0.6), head, combed(hero.hairColour), 6, {});
    him.clay.add(turned(smoothed({{-98, 0.1, 0.1, -6},
                                  {-97, 15, 15, -6},
                                  {-86, 19, 19, -6},
                                  {-74, 19, 19, -6},
                                  {-62, 29, 30, -6},
                                  {-58, 34, 36, -6}}),
                        2),
                 head,
                 [=](const Spot& spot) {
                     // The middle tenth of each twelfth of the way round is a dark groove.
                     return std::abs(std::fmod(spot.around * 12, 1.0) - 0.5) < 0.05 ? darker(gold, 0.5) : gold;
                 },
                 7, {.gloss = 1});
    // The sheet is painted from the bottom up: plates, then the collar, the mask and the belt over
    // them.
    him.wear(
        red, 0,
        [&](cairo_t* sheet) {
            plates(sheet, violet, gold, 26, 330, 19);
            const Line collar = closedCurve({{-40, -30}, {-56, 8}, {0, 40}, {56, 8}, {40, -30}});
            fill(sheet, collar, red);
            within(sheet, collar, [&] { weave(sheet, "flowers", gold, 26); });
            braid(sheet, collar, 11, darker(red, 0.45), gold);
            beastMask(sheet, gold);
            fill(sheet, {{-160, 190}, {160, 190}, {160, 224}, {-160, 224}}, rgb(0x6a1a20));
            // The same line twice, wide and then narrow in gold, leaves a dark edge on either side
            // of the gold.
            for (const double y : {190.0, 224.0})
                wire(sheet, {{-160, y}, {160, y}}, 6), wire(sheet, {{-160, y}, {160, y}}, 3, gold);
            // Eleven studs from -140 to 140, halfway between the belt's two edges at 190 and 224.
            for (double x = -140; x < 160; x += 28) bead(sheet, x, 207, 7, gold);
        },
        0);
    // Both wrists hang over the shaft; the robe of a hundred flowers shows under the plates.
    const Brocade flowers{red, rgb(0xe8a868), "flowers", 30};
    // The pieces overlap so that no gap opens at the forearm: the sleeve ends 55% of the way from
    // elbow to wrist, while the bracer starts at 50% and ends at 88%. On the right arm the sleeve
    // ends at y = 260, and the bracer runs from 264 to 233.6, with the fist at the wrist at 224.
    const auto limb = [&](Side side, Space elbow, Space wrist, double lean) {
        const bool left = side == Side::left;
        robeSleeve(him.clay,
                   {{him.shoulder(side), 30},
                    {elbow, 27, 6},
                    {{(elbow.x * 0.45 + wrist.x * 0.55), elbow.y * 0.45 + wrist.y * 0.55, wrist.z - 14}, 23, 8}},
                   flowers, {darker(red, 0.45), gold, 0.1}, left ? 20 : 30);
        // A bracer up to the wrist.
        him.clay.add(tube({{{elbow.x * 0.5 + wrist.x * 0.5, elbow.y * 0.5 + wrist.y * 0.5, wrist.z - 12}, 16.5},
                           {{elbow.x * 0.12 + wrist.x * 0.88, elbow.y * 0.12 + wrist.y * 0.88, wrist.z}, 12.5}}),
                     {},
                     [=](const Spot& spot) {
                         // Five repeats along the bracer, each 14% ink, then 20% red, then gold.
                         // The tests must run in this order, as the second also holds for the ink
                         // part.
                         return std::fmod(spot.along * 5, 1.0) < 0.14   ? kInk
                                : std::fmod(spot.along * 5, 1.0) < 0.34 ? red
                                                                        : gold;
                     },
                     left ? 22 : 32, {.gloss = 1});
        // The angles are 180 plus and minus 20, so the two hands mirror each other. The extra 6 in
        // depth brings the fist in front of the bracer.
        addHand(him.clay, {Gesture::fist, left, false, skin},
                {{wrist.x, wrist.y}, 0.8, left ? 200.0 : 160.0, -20, lean, wrist.z + 6}, left ? 23 : 33);
        pauldron(him.clay, him, side, gold, red, left ? 22 : 22);
    };
    limb(Side::right, {24, 304, 10}, {42, 224, 60}, 152);
    // The wrist lies on the shaft: at x = 214 the line from `low` to `high` is at y = 187.9.
    // Moving the shaft means moving both wrists.
    limb(Side::left, {276, 286, 10}, {214, 188, 60}, 204);
    him.draw();
    // The blade must continue the shaft, which climbs 65 over a run of 250, about 14.6 degrees; 75
    // is close to what remains to 90. It is painted after him.draw() and so lies over the figure.
    halberdHead(cr, {{high.x - 2, high.y}, 0.86, 0, 0, 75}, steel);
    // The crown's flame.
    const Line flame = on(head, {{0, -130, 20},
                                 {-12, -102, 22},
                                 {-30, -108, 18},
                                 {-24, -72, 27},
                                 {0, -54, 33},
                                 {24, -72, 27},
                                 {30, -108, 18},
                                 {12, -102, 22}});
    cel(cr, flame, gold, {4, {1, 1, 1, 0.9}, 2.6});
    const Point jewel = head(0, -78, 30);
    bead(cr, jewel.x, jewel.y, 6.5, rgb(0xd8202c));
    // A band of gold under it, with a pearl.
    braid(cr, on(head, {{-40, -42, 34}, {-24, -45, 50}, {0, -46, 57}, {24, -45, 50}, {40, -42, 34}}, false), 8,
          rgb(0x7a1a24), gold);
    // One unit in front of the band's middle point, which has depth 57, so that the pearl stays on
    // the band when the head turns.
    const Point pearl = head(0, -45, 58);
    bead(cr, pearl.x, pearl.y, 4.6, rgb(0xf2ead8));
}

void zhugeLiang(cairo_t* cr, const Hero& hero) {
    stepBack(cr, 0.98, 156);
    const Colour white = rgb(0xf2f0e6), mist = rgb(0xd2dcd2), green = rgb(0x1f5a4a), gold = rgb(0xd8ac4c),
                 jade = rgb(0x46a888), silk = rgb(0x2b6a54);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = hero.hairColour,
                .age = 0.4,
                .jaw = 0.94,
                .brow = 0.85,
                .slant = -0.1,
                .raise = 0.55,
                .open = 0.76,
                .lookX = 0.12,
                .smile = 0.6};
    him.frame = {.broad = 0.64};
    him.stand({150, 182}, 1.5, 8, 0, -3, 0);
    const Stance& head = him.head;
    // Only the roots move with the head; the rest of each lock falls along fixed points on either
    // side of x = 150. Both are painted before the figure and end up behind it.
    for (const double side : {-1.0, 1.0})
        lock(cr, {head(side * 34, -10, -20), {150 + side * 80, 230}, {150 + side * 78, 290}, {150 + side * 90, 362}},
             38, hero.hairColour, 3);
    him.addBust();
    him.clay.add(cap(him.face, -38, 6, 4.5), head, darker(silk, 0.25), 6, {});
    him.clay.add(turned({{-104, 0.1, 0.1, -14},
                         {-103, 30, 26, -14},
                         {-98, 41, 40, -13},
                         {-84, 43.5, 47, -11},
                         {-66, 42, 48, -8},
                         {-48, 43, 50, -7}},
                        2.8),
                 head,
                 [=, thread = woven("key")](const Spot& spot) {
                     // A border below, pleats above.
                     if (spot.at.y > -60)
                         return mix(darker(silk, 0.45), gold, thread(spot.around * 26, (spot.at.y + 60) / 11));
                     // The tests go from the bottom up: below -60 is the border, the next 2.5
                     // units are a gold line, and the rest is pleated. In the border the pattern's
                     // height is counted from -60 in units of 11, so its 12 units hold little more
                     // than one repeat.
                     if (spot.at.y > -62.5) return gold;
                     // Sixteen pleats, each with a dark, soft-edged fold in the middle of its
                     // share.
                     return mix(darker(silk, 0.5), silk,
                                step(std::abs(std::fmod(spot.around * 16, 1.0) - 0.5) - 0.06, 0.03));
                 },
                 7, {});
    robe(him, {white, mist, "clouds", 26}, 0.4, [&](cairo_t* sheet) { lapels(sheet, green, kPaper, 20); });
    him.draw();
    const Point stone = head(0, -74, 46);
    cel(cr, oval(stone.x, stone.y, 13, 16), gold, {4, {1, 1, 1, 0.9}, 3});
    bead(cr, stone.x, stone.y, 9, jade);

    // The crane's cloak stands round him like two doors.
    for (const double side : {-1.0, 1.0}) {
        // Both helpers take the distance from the middle line at x = 150, so one outline serves
        // both halves: at(50, 296) is x = 100 on the left and x = 200 on the right. The second
        // also marks the point as a corner.
        const auto at = [&](double x, double y) { return Point{150 + side * x, y}; };
        const auto edged = [&](double x, double y) { return Point{150 + side * x, y, sharp}; };
        const Line half = closedCurve(
            {edged(50, 296), at(82, 290), at(112, 310), at(122, 356), edged(128, 440), edged(46, 440), at(62, 370)});
        // The shadow comes first, so that the cloak covers all of it but the rim.
        shadeUnder(cr, half, 5, 6);
        cel(cr, half, white, {side > 0 ? 14.0 : 5.0, {}, 3.4});
        within(cr, half, [&] {
            for (int row = 0; row < 5; ++row)
                for (int k = 0; k < 5; ++k) {
                    // Odd rows shift by 8, about half the spacing of 17, as tiles do. A feather is
                    // 30 long but rows are 26 apart, so each row covers the tips of the one above.
                    // The clip cuts off what passes the cloak's edge.
                    const double x = 58 + k * 17 + row % 2 * 8, y = 308 + row * 26;
                    const Line plume = closedCurve(
                        {edged(x - 7, y), at(x - 8, y + 18), at(x, y + 30), at(x + 8, y + 18), edged(x + 7, y)});
                    fill(cr, plume, row % 2 ? white : lighter(mist, 0.4)), ring(cr, plume, 1.5, darker(mist, 0.3));
                    stroke(cr, {at(x, y + 4), at(x, y + 26)}, 1.6, darker(mist, 0.3));
                }
        });
        // The border follows the inner edge of the cloak and hides where the feathers were cut.
        braid(cr, curve({at(52, 298), at(64, 368), at(48, 438)}), 14, green, gold);
    }

    // The fan hides the mouth.
    const Point root{154, 380};
    const Colour snow = rgb(0xfbf8f0), grey = rgb(0xccd4dc);
    // Places on the fan by angle and distance from its root; 0 points straight up and positive
    // angles go right, so at(0, 187) is (154, 193). Dividing a sideways length by the distance
    // gives its angle, which is how the barbs below stay 13 wide at any height.
    const auto at = [&](double a, double r) { return Point{root.x + std::sin(a) * r, root.y - std::cos(a) * r}; };
    Line shadow{root};
    // The same angles and lengths as the feathers below. Change both together, or the shadow no
    // longer fits the fan.
    for (int i = -6; i <= 6; ++i) shadow.push_back(at(i * 0.2 + 0.06, 187 - std::abs(i) * 6));
    shadeUnder(cr, shadow, 7, 9);
    // From the outside in, so that the middle feather lies on top and the others tuck under it on
    // both sides.
    for (const int i : {-6, 6, -5, 5, -4, 4, -3, 3, -2, 2, -1, 1, 0}) {
        // The 0.06 leans the whole fan a little to the right. Each step from the middle shortens a
        // feather by 6: 187 in the middle, 151 at the two ends.
        const double a = i * 0.2 + 0.06, far = 187 - std::abs(i) * 6;
        // The tip bends outwards in proportion to `i`, so the middle feather stays straight and
        // the outermost turn by a further 0.072.
        const Line quill = {at(a, 26), at(a, far * 0.6), at(a + i * 0.012, far)};
        feather(cr, quill, 39, snow, grey);
        // Barbs.
        for (double r = 54; r < far - 30; r += 13)
            for (const double side : {-1.0, 1.0})
                stroke(cr, {at(a, r), at(a + side * 13 / r, r + 11)}, 1.2, darker(grey, 0.12));
        // A grey eye near its end.
        stroke(cr, {at(a - 0.07, far - 24), at(a, far - 15), at(a + 0.07, far - 24)}, 3.4, rgb(0x6a7a8c));
        stroke(cr, {at(a - 0.055, far - 33), at(a, far - 25), at(a + 0.055, far - 33)}, 2.2, rgb(0x9aa8b4));
    }
    for (int i = -6; i <= 6; ++i) {
        const Point p = at(i * 0.2 + 0.06, 50);
        bead(cr, p.x, p.y, 3.4, gold);
    }
    // Comes after the feathers because it covers their lower ends: the middle quill begins at y =
    // 354, and this shape reaches up to 346.
    const Line heart = closedCurve({{130, 362}, {154, 346}, {180, 362}, {172, 400}, {140, 400}});
    cel(cr, heart, silk, {4, {}, 3});
    ring(cr, closedCurve({{135, 364}, {154, 352}, {175, 364}, {168, 396}, {144, 396}}), 2, gold);
    // The two fishes.
    const Point sign{154, 371};
    // The paper disc leaves a ring of ink 1.6 wide. The numbers below rest on its radius of 9.4,
    // with 4.7 as the half.
    disc(cr, sign.x, sign.y, 11, kInk), disc(cr, sign.x, sign.y, 9.4, kPaper);
    // The dark half: its edge swings right above the centre and left below it, then returns along
    // the right side. The spot at the top therefore has to be ink and the one below it paper.
    fill(cr,
         closedCurve({{sign.x, sign.y - 9.4, sharp},
                      {sign.x + 4.7, sign.y - 4.7},
                      {sign.x, sign.y},
                      {sign.x - 4.7, sign.y + 4.7},
                      {sign.x, sign.y + 9.4, sharp},
                      {sign.x + 8, sign.y + 5},
                      {sign.x + 9.4, sign.y},
                      {sign.x + 8, sign.y - 5}}),
         kInk);
    disc(cr, sign.x, sign.y - 4.7, 1.6, kInk), disc(cr, sign.x, sign.y + 4.7, 1.6, kPaper);
    // A second Clay, because the figure is already drawn and the fan painted over it. This hand
    // has to lie over both.
    Clay hand(cr);
    robeSleeve(hand, {{{70, 476, 60}, 40, 10}, {{100, 456, 100}, 37, 20}, {{134, 430, 150}, 27, 40}},
               {white, mist, "clouds", 34}, {green, gold, 0.3}, 8);
    // The fist is placed by what it holds: holding() works out the stance from a grip at (154,
    // 402), just below the fan's root.
    addHand(hand, {Gesture::fist, false, false, hero.skin}, holding({154, 402}, {{0, 0}, 1.12, 180, 0, 64, 160}), 2);
    hand.draw(2.6);
    // Its tassel swings.
    lock(cr, {{186, 400}, {200, 414}, {198, 440}}, 12, rgb(0xb8302c), 0);
    bead(cr, 188, 402, 5, jade);
}

// The hero is left unnamed because nothing of it is used: skin, hair and cloth are fixed here, and
// the parameters of the picture do not change them.
void simaYi(cairo_t* cr, const Hero&) {
    const Colour slate = rgb(0x34405c), thread = rgb(0x53648a), silver = rgb(0xb8c0cc), black = rgb(0x2a2a36),
                 wine = rgb(0x5a2438), bamboo = rgb(0xd9b878);
    Figure him(cr);
    him.face = {.skin = rgb(0xe8d2ba),
                .hair = rgb(0x64626c),
                .iris = rgb(0xb8842a),
                .age = 0.62,
                .jaw = 0.92,
                .nose = 1.1,
                .brow = 1.15,
                .cheek = -0.8,
                .hook = 0.6,
                .slant = 0.6,
                .open = 0.7,
                .lookX = 0.75,
                .smile = 0.15,
                .smirk = 0.8};
    him.stand({142, 134}, 0.9, 46, -6, 4, 164, 0, -4);
    const Stance& head = him.head;
    him.addBust();
    // Shared by the cap and the tall hat so that their 22 folds are spaced alike.
    const auto gauze = [=](const Spot& spot) {
        return mix(darker(black, 0.5), black, step(std::abs(std::fmod(spot.around * 22, 1.0) - 0.5) - 0.07, 0.05));
    };
    him.clay.add(cap(him.face, -46, 30, 1), head, combed(him.face.hair), 5, {});
    him.clay.add(cap(him.face, -42, 6, 3), head, gauze, 6, {});
    him.clay.add(turned({{-104, 0.1, 0.1, -22}, {-103, 25, 20, -22}, {-80, 29, 28, -16}, {-56, 38, 47, -7}}, 3), head,
                 gauze, 7, {});
    // A thin ring round the hat's lower edge. At 39.5 it stands out a little from the hat's 38, so
    // the silver isn't buried in the gauze.
    him.clay.add(turned({{-62, 0.1, 0.1, -9}, {-61.5, 38, 47, -8}, {-54, 39.5, 49, -7}, {-53.5, 0.1, 0.1, -8}}, 3),
                 head, silver, 8, {.gloss = 1});
    // The sheet is laid on his back: the pattern first, then the middle seam, then the belt across
    // both.
    him.clay.add(draped(torso(him.frame, 0.5), 4, 13, 0.3), him.body,
                 onBack(slate,
                        [&](cairo_t* sheet) {
                            weave(sheet, "medallions", thread, 52);
                            wire(sheet, {{0, 0}, {0, 330}}, 3, darker(slate, 0.6));
                            braid(sheet, {{-150, 206}, {0, 210}, {150, 206}}, 30, wine, silver);
                        }),
                 kBodyPart, {.fold = 8});
    // Behind his back he holds what nobody was to read.
    const Brocade silk{slate, thread, "medallions", 46};
    const Border border{wine, silver, 0.14, "key"};
    for (int slip = 0; slip < 9; ++slip) {
        // The step of 0.698 is a ninth of a full turn, so the nine slips form a closed ring, 14 to
        // either side and 12 in depth. A change in their number needs a new step.
        const double around = slip * 0.698, aside = std::cos(around) * 14, z = 66 + std::sin(around) * 12;
        // The slips run 38 left for every 142 down. Shifting each by 0.27 down for every 1 across
        // is at right angles to that, so the bundle's ends are cut square.
        him.clay.add(tube({{{172 + aside, 276 + aside * 0.27, z}, 4.6}, {{134 + aside, 418 + aside * 0.27, z}, 4.6}}),
                     {},
                     [=](const Spot& spot) {
                         // Each slip is dark at the same three heights, and together these marks
                         // read as cords tied round the bundle.
                         for (const double cord : {0.42, 0.54, 0.78})
                             if (std::abs(spot.along - cord) < 0.016) return wine;
                         return bamboo;
                     },
                     30 + slip, {});
    }
    const auto arm = [&](Side side, const Space& elbow, Point grip, double lean, int part) {
        const bool left = side == Side::left;
        // The grip comes first and the sleeve is then led to wherever the fist lands, so moving a
        // hand means changing `grip` alone.
        const Stance fist = holding(grip, {{0, 0}, 0.84, 0, -14, lean, 62}, left);
        robeSleeve(him.clay, {{him.shoulder(side), 32}, {elbow, 31, 12}, {{fist.at.x, fist.at.y, 56}, 23, 26}}, silk,
                   border, part);
        addHand(him.clay, {Gesture::fist, left, false, him.face.skin}, fist, part + 10);
    };
    // Both grips lie on the bundle's middle line, which passes x = 145.8 at y = 374 and x = 158.6
    // at y = 326. They have to move with the slips.
    arm(Side::left, {28, 322, 10}, {147, 374}, 104, 10);
    arm(Side::right, {264, 308, 10}, {160, 326}, -76, 12);
    him.draw();
    // Fur and beard are painted straight onto the picture and must wait for him.draw(), or the
    // figure would cover them.
    fur(cr, {{92, 186}, {112, 190}, {142, 194}, {176, 192}, {200, 184}},
        {{26, 230}, {62, 276}, {142, 292}, {220, 272}, {256, 222}}, rgb(0x7c7e8a), 12);
    beard(cr, head, him.face.hair, {.chin = 46, .wide = 13, .lip = 18, .locks = 3});
}

// One row for each portrait, with its drawing function last. A new one needs a row here to be
// found through legends().
constexpr Role kLegends[] = {
    {"吕布", {154, 142}, 106, luBu}, {"诸葛亮", {144, 205}, 118, zhugeLiang}, {"司马懿", {140, 146}, 88, simaYi}};

}  // namespace

// A view of the table and not a copy. The table lasts as long as the program, so callers may keep
// the span.
std::span<const Role> legends() {
    return kLegends;
}

}  // namespace art::inked

/*
 * Paints seven heroes, one function each, and offers them in a table that pairs a name with its
 * painter and a scene. A painter describes the face, lets a Figure stand, and then hangs headgear
 * and dress on the figure's clay through the stances that standing gave it. Whatever is painted on
 * the canvas before him.draw() ends up behind the hero, and whatever is painted after it lies over
 * him. Six of the seven gather their near arms in a second Clay, front, which is drawn later
 * still. Cairo keeps no depth between such calls, so their order is the picture's layering.
 */
#include <cmath>
#include <tuple>

#include "Air.h"
#include "Armour.h"
#include "Cast.h"
#include "Costume.h"
#include "Scenes.h"
#include "Trappings.h"

namespace art::inked {
namespace {

// The cup and the drumstick are placed first and the hands are worked out from them, so moving
// either one takes its fist, its sleeve and the rings along. The order of painting is figure, fur,
// beard, crown, the laden arms, the spilt wine and last the rings.
void dongZhuo(cairo_t* cr, const Hero&) {
    const Color silk = rgb(0x4a2656), gold = rgb(0xe4b048), black = rgb(0x2a1e22), wine = rgb(0xb01c38),
                skin = rgb(0xe8b48c), roast = rgb(0xb8622a), bone = rgb(0xf4ead4);
    stepBack(cr, 0.94, 152);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.5,
                .width = 1.26,
                .jaw = 1.28,
                .chin = 1.1,
                .nose = 1.3,
                .brow = 1.6,
                .cheek = 1.5,
                .tall = 0.94,
                .hook = -0.8,
                .slant = 0.6,
                .raise = 0.6,
                .open = 0.8,
                .lookX = 1,
                .lookY = 0.5,
                .smile = 2,
                .smirk = 0.5,
                .mouth = 1};
    him.face.marks = [&](cairo_t* face) {
        // Fat runs down his chin.
        for (const auto& [x, y, size] :
             {std::tuple{20.0, 52.0, 5.0}, {-30.0, 34.0, 6.0}, {32.0, 26.0, 7.0}, {-12.0, 60.0, 4.0}})
            fill(face, oval(x, y, size, size * 0.6, -0.5), rgb(0xfff4d0).alpha(0.85));
        for (const double side : {-1.0, 1.0}) glow(face, side * 28, 18, 16, rgb(0xd84a34).alpha(0.4));
    };
    him.frame = {.broad = 1.1, .deep = 1.5, .belly = 1.3};
    him.stand({150, 150}, 1.08, 8, 10, -10, 4, 6, 0);
    him.resizeHead(1.26);
    // A reference and not a copy: chins, hat, beard and crown are all placed through the figure's
    // own stance, with whatever resizeHead left in it.
    const Stance& head = him.head;
    him.addBust();
    // Two chins more than other men.
    for (const auto& [y, wide, back, part] : {std::tuple{68.0, 38.0, 10.0, 40}, {82.0, 42.0, 4.0, 41}})
        him.clay.add(turned(smoothed({{y - 16, 0.1, 0.1, back},
                                      {y - 13, wide * 0.55, wide * 0.6, back},
                                      {y, wide, wide, back},
                                      {y + 12, wide * 0.8, wide * 0.86, back},
                                      {y + 19, wide * 0.4, wide * 0.5, back},
                                      {y + 21, 0.1, 0.1, back}})),
                     head, skin, part, {.fold = 2});
    comb(him, -42, 4, 4);
    // A ring gives a height, two radii and a shift in depth, and heights grow downwards. The first
    // ring is 0.1 wide and lies just one unit above the next, -104 against -103, so the hat is
    // closed by a nearly flat lid instead of staying open at the top.
    him.clay.add(turned({{-104, 0.1, 0.1, -14}, {-103, 18, 20, -14}, {-90, 24, 26, -14}, {-66, 28, 32, -10}}, 2.6),
                 head, gold, 7, {.gloss = 1});
    robe(him, {silk, mix(silk, gold, 0.6), "medallions", 46}, 0.1,
         [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 22); });
    him.draw();
    // Two edges of five points, the upper one first, both running from left to right. The pelt
    // comes after draw() because it has to cover the robe at the shoulders, and its spots in turn
    // come after it.
    fur(cr, {{76, 250}, {106, 272}, {150, 284}, {194, 270}, {226, 244}},
        {{34, 316}, {86, 346}, {150, 358}, {212, 344}, {262, 306}}, rgb(0xd49a48), 11);
    // A leopard's, with its rosettes.
    for (const auto& [x, y, size] : {std::tuple{74.0, 300.0, 7.0},
                                     {96.0, 322.0, 8.0},
                                     {100.0, 290.0, 7.0},
                                     {126.0, 336.0, 7.0},
                                     {130.0, 306.0, 8.0},
                                     {154.0, 322.0, 7.5},
                                     {180.0, 334.0, 7.0},
                                     {180.0, 300.0, 7.5},
                                     {206.0, 314.0, 8.0},
                                     {220.0, 286.0, 7.0}}) {
        // Each rosette is a dark oval with a lighter one on top, so the dark shows as a ring. At
        // size 8 the dark is 8 by 6.4 and the light 4 by 2.88, moved a little right and up, which
        // makes the ring thicker at the lower left. In the other order the light one would vanish.
        fill(cr, oval(x, y, size, size * 0.8, 0.3), rgb(0x4a2a22));
        fill(cr, oval(x + 1, y - 0.5, size * 0.5, size * 0.36, 0.3), rgb(0xa8682c));
    }
    beard(cr, head, black, {.chin = 30, .wide = 8, .lip = 10, .locks = 1});

    // Gold on gold: the crown that he gave himself.
    const Line plaque =
        on(head,
           {{-14, -66, 26}, {-17, -84, 16}, {-8, -92, 12}, {0, -112, 8}, {8, -92, 12}, {17, -84, 16}, {14, -66, 26}});
    cel(cr, plaque, lighter(gold, 0.2), {4, {1, 1, 1, 0.9}, 2.6});
    const Point ruby = head(0, -82, 20), left = head(-50, -84, -14), right = head(50, -84, -14);
    for (const Point& end : {left, right}) {
        // The side is read from the picture: an end that lands left of the ruby gets its root at
        // -24, the other at 24, so each rod runs 26 outwards from the plaque. This holds as long
        // as the head's turn keeps the -50 end left of the ruby.
        const Point root = head(end.x < ruby.x ? -24 : 24, -84, -12);
        rod(cr, {root, end}, 7, 4, gold), bead(cr, end.x, end.y, 5, rgb(0x2fa878));
    }
    bead(cr, ruby.x, ruby.y, 6, rgb(0xd8243c));
    // What he spills would feed a village.
    Clay front(cr);
    const Stance cup{{62, 214}, 1.1, 0, -16, -24, 150};
    // The grip lies at (66, 224), that is 4 right of and 10 below the cup's own place. The sleeve
    // then ends at drinks.at but at depth 110, behind the hand's 150, so the hand comes out before
    // the cloth.
    const Stance drinks = holding({{cup.at.x + 4, cup.at.y + 10}, 1.04, 180, -62, 40, 150});
    reach(front, {{{62, 330, 20}, 42, 8}, {{-6, 380, 60}, 39, 20}, {{drinks.at.x, drinks.at.y, 110}, 25, 40}}, silk,
          gold, 2, "medallions");
    addHand(front, {Gesture::fist, false, false, skin}, drinks, 5);
    // The rings do not simply run downwards. They start in the middle at -46, go out to 28 at -45
    // and climb to the rim at -52, so the drink stands a little below the rim. spot.along counts
    // from that first ring, which is why its first 0.16 is coloured as wine and the rest as gold.
    front.add(turned(smoothed({{-46, 0.1, 0.1},
                               {-45, 28, 28},
                               {-52, 34, 34},
                               {-50, 36, 36},
                               {-30, 33, 33},
                               {-14, 18, 18},
                               {-8, 8, 8},
                               {18, 8, 8},
                               {26, 18, 18},
                               {32, 22, 22},
                               {33, 0.1, 0.1}})),
              cup, [=](const Spot& spot) { return spot.along < 0.16 ? wine : gold; }, 7, {.gloss = 1});
    // A drumstick, and not the first.
    const Stance leg{{246, 236}, 1.2, 0, 0, 14, 130};
    // The fist closes round the bone 36 down from the middle of the meat, wherever the leg's turn
    // and size carry that point. The true here and the true in this hand's gesture further down
    // belong together, as in the file's other holds: both choose the other hand, so change them as
    // a pair.
    const Stance eats = holding({{leg(0, 36, 0).x, leg(0, 36, 0).y}, 1.04, 180, -62, -60, 150}, true);
    front.add(turned(smoothed({{-62, 0.1, 0.1},
                               {-60, 16, 16},
                               {-44, 32, 30},
                               {-24, 34, 32},
                               {-4, 22, 22},
                               {12, 11, 11},
                               {18, 0.1, 0.1}})),
              leg, roast, 20, {.gloss = 1});
    // The bone starts at 0, inside the meat that reaches down to 18, so no gap opens where they
    // meet. Its last two points swing 5 to either side and are thicker, 9 and 8 against 6, which
    // makes the knuckle.
    front.add(tube({{{0, 0, 0}, 6}, {{0, 60, 0}, 6}, {{-5, 66, 0}, 9}, {{5, 68, 0}, 8}}), leg, bone, 21, {});
    reach(front, {{{238, 330, 20}, 42, 4}, {{306, 390, 60}, 38, 10}, {{eats.at.x, eats.at.y, 110}, 25, 30}}, silk, gold,
          10, "medallions");
    addHand(front, {Gesture::fist, true, false, skin}, eats, 13);
    front.draw(3);
    const Line spill = closedCurve({{24, 194, sharp},
                                    {8, 184},
                                    {-2, 208},
                                    {6, 262},
                                    {0, 330},
                                    {6, 450, sharp},
                                    {18, 450, sharp},
                                    {12, 380},
                                    {18, 322},
                                    {14, 262},
                                    {16, 222},
                                    {36, 208, sharp}});
    // The stream is painted over the finished cup and sleeve. Its lower end is at 450, past the
    // picture's height of 420, so it runs out of the frame and no end of it has to be shaped.
    cel(cr, spill, wine, {4, {1, 0.7, 0.7, 0.8}, 2.8});
    for (const auto& [x, y, size] : {std::tuple{16.0, 164.0, 6.0}, {34.0, 150.0, 4.6}, {4.0, 146.0, 4.0}})
        bead(cr, x, y, size, wine);
    // Both hands full, and a ring on every finger.
    const Color stones[] = {rgb(0xd8243c), rgb(0x2fa878), rgb(0x3a7ad0), rgb(0xf0ece0)};
    // Four fingers to a hand, one stone for each i, so the count must not pass the size of stones.
    // The two hands mirror each other: x goes 15, 4, -7, -18 on the cup's hand and -15, -4, 7, 18
    // on the other. The places are in the hand's own measure and turn with it.
    for (int i = 0; i < 4; ++i)
        for (const auto& [hand, x] : {std::pair{drinks, 15.0 - i * 11}, {eats, i * 11 - 15.0}}) {
            const Point ring = hand(x, -60, 3);
            bead(cr, ring.x, ring.y, 6.4, gold), bead(cr, ring.x, ring.y, 4, stones[i]);
        }
}

// The cloak is painted first and stays behind him; wings, tassel and sword go flat over the
// finished figure, and the two arms come last so that the fist can cover the sword's grip.
void yuanShao(cairo_t* cr, const Hero&) {
    const Color gold = rgb(0xe6b850), brown = rgb(0x7a3c1c), white = rgb(0xf2ead8), black = rgb(0x2c2222),
                wine = rgb(0x7c2230);
    Figure him(cr);
    him.face = {.skin = rgb(0xf2cda6),
                .hair = black,
                .age = 0.35,
                .width = 0.97,
                .jaw = 0.98,
                .nose = 1.08,
                .brow = 0.8,
                .hook = 0.6,
                .slant = -0.2,
                .raise = 1.1,
                .open = 0.5,
                .lookX = 0.5,
                .lookY = 0.5,
                .smile = 0.3,
                .smirk = 0.3};
    // Waxed every morning.
    him.face.marks = [black](cairo_t* skin) {
        // One half is described and mirrored by side. It begins 1 to 2 away from the middle, which
        // leaves a narrow parting under the nose. The colour is captured by value, so the closure
        // stored in the face depends on no local variable.
        for (const double side : {-1.0, 1.0})
            fill(skin,
                 closedCurve({{side * 1, 33, sharp},
                              {side * 12, 33.5},
                              {side * 25, 31, sharp},
                              {side * 13, 37},
                              {side * 2, 36, sharp}}),
                 black);
    };
    him.frame = {.broad = 0.96, .deep = 1.1};
    him.stand({176, 142}, 0.94, -36, 16, -6, 26, 2, 6);
    const Stance& head = him.head;
    // A cloak that has never seen rain, thrown back for all to see its lining.
    cloak(cr,
          closedCurve({{196, 196, sharp},
                       {250, 200},
                       {292, 226},
                       {318, 300, sharp},
                       {318, 440, sharp},
                       {20, 440, sharp},
                       {8, 330},
                       {44, 240},
                       {110, 200, sharp}}),
          rgb(0x94283a), {{{52, 260}, {34, 340}, {30, 436}}, {{280, 240}, {292, 340}, {290, 436}}}, gold, "medallions");
    // The cloak is already on the canvas, while the bust and all that follows is merely gathered
    // in clay until draw(). That is what puts the cloak behind him.
    him.addBust();
    him.clay.add(cap(him.face, -34, 30, 6), head, [=](const Spot& spot) { return spot.along > 0.86 ? white : gold; }, 6,
                 {.gloss = 1});
    him.clay.add(
        turned({{-112, 0.1, 0.1, -8}, {-110, 4, 4, -8}, {-94, 6, 6, -8}, {-82, 15, 16, -8}, {-66, 28, 32, -8}}), head,
        gold, 7, {.gloss = 1});
    // Painted from the bottom up: plates over the whole breast, then a belt from 176 to 204 that
    // hides the rows beneath it, then a wire along each of its edges to cover the cut.
    him.wear(brown, 0, [&](cairo_t* sheet) {
        plates(sheet, gold, wine, 20, 330, 16);
        fill(sheet, {{-150, 176}, {150, 176}, {150, 204}, {-150, 204}}, wine);
        wire(sheet, {{-150, 176}, {150, 176}}, 4), wire(sheet, {{-150, 204}, {150, 204}}, 4);
    });
    him.draw();
    fur(cr, {{112, 200}, {136, 212}, {158, 216}, {184, 212}, {208, 200}},
        {{70, 236}, {108, 258}, {156, 268}, {204, 258}, {248, 234}}, white, 11);
    beard(cr, head, black, {.chin = 34, .wide = 9, .locks = 3});
    // A phoenix spreads its wings round the helmet; the tassel is longer than his spear has ever been.
    const Point knob = head(0, -106, -8);
    // The strands start at the knob and take their sideways places from it, but their heights are
    // the picture's own: 14, 22 and 74 in the first. If the head moves up or down, these heights
    // have to be set anew, or the tassel bends differently.
    hank(cr,
         {{{knob, {knob.x + 30, 14}, {knob.x + 78, 22}, {knob.x + 112, 74}}, 22},
          {{knob, {knob.x + 28, 6}, {knob.x + 84, 6}, {knob.x + 124, 44}}, 22},
          {{knob, {knob.x + 28, 22}, {knob.x + 66, 38}, {knob.x + 90, 98}}, 22}},
         wine);
    bead(cr, knob.x, knob.y, 6, gold);
    for (const double side : {-1.0, 1.0})
        for (const int i : {3, 2, 1, 0}) {
            // The feathers go from the farthest to the nearest, so each lies over the one before
            // it. For i = 3 the tip is at 86 out and 118 up, for i = 0 at 62 out and 46 up, and
            // all four share one root. Width grows inwards from 17 to 20, and odd ones are white.
            const double out = 62 + i * 8, up = -34 - i * 24;
            feather(
                cr,
                {head(side * 26, -38, 42), head(side * (out * 0.8), up * 0.8 - 12, 24), head(side * out, up - 12, 0)},
                20 - i, i % 2 ? white : gold, rgb(0xb88a3a));
        }
    const Line beak = on(head, {{0, -74, 46}, {-9, -52, 52}, {0, -30, 58}, {9, -52, 52}});
    cel(cr, beak, gold, {3, {1, 1, 1, 0.8}, 2.6});
    const Point jewel = head(0, -50, 56);
    bead(cr, jewel.x, jewel.y, 6, rgb(0xc8243a));
    // One hand on a sword that is there to be leaned on, the other has heard enough.
    const Stance sword{{200, 390}, 1, 0, 0, 6};
    cel(cr, inPlace(sword, {{-15, 0}, {15, 0}, {13, 80}, {-13, 80}}), wine, {5, {}, 3.2});
    cel(cr, inPlace(sword, {{-8, -64}, {8, -64}, {8, 0}, {-8, 0}}), wine, {3, {}, 3});
    // The guard comes after scabbard and grip because both end at 0, and its band from -10 to 11
    // covers that seam. The scabbard reaches 80 below 390 and so leaves the picture at the bottom.
    cel(cr,
        closedCurve(
            inPlace(sword, {{-38, -10, sharp}, {0, -4}, {38, -10, sharp}, {34, 6, sharp}, {0, 11}, {-34, 6, sharp}})),
        gold, {5, {1, 1, 1, 0.8}, 3});
    const Point pommel = sword(0, -72, 0);
    bead(cr, pommel.x, pommel.y, 13, gold), bead(cr, pommel.x, pommel.y, 6, rgb(0xc8243a));
    Clay front(cr);
    const Space right = him.shoulder(Side::right), left = him.shoulder(Side::left);
    reach(front, {{right, 32}, {{70, 364, 50}, 30, 6}, {{58, 290, 90}, 20, 30}}, brown, gold, 2);
    // The plates follow the upper arm of the sleeve just laid, but their elbow is 4 nearer, 54
    // against 50, and they are 37 thick where the cloth is 32 and 30. That keeps them outside the
    // cloth; an elbow that moves has to move in both calls.
    armPlates(front, right, {70, 364, 54}, 37, gold, white, 8);
    addHand(front, {Gesture::open, false, true, him.face.skin}, {{56, 282}, 1.02, 10, 10, -10, 92}, 4);
    // The grip runs from -64 to 0, so -36 puts the fist near its middle. The place is asked of the
    // sword, and the hand follows when the sword is moved or tilted.
    const Stance fist = holding({sword(0, -36, 0), 0.9, 180, -50, -78, 92}, true);
    reach(front, {{left, 32}, {{306, 352, 40}, 30}, {{fist.at.x, fist.at.y, 90}, 20}}, brown, gold, 12);
    armPlates(front, left, {306, 352, 44}, 37, gold, white, 18);
    addHand(front, {Gesture::fist, true, true, him.face.skin}, fist, 14);
    front.draw(2.8);
}

// Unlike the other heroes he has no second clay: rope, knots and bare arms all go into the
// figure's own, so they are drawn together with the chest. Horns, beard and necklace are laid over
// it afterwards.
void mengHuo(cairo_t* cr, const Hero&) {
    const Color skin = rgb(0xb87a50), black = rgb(0x241a1c), horn = rgb(0xecdcb8), red = rgb(0xc83a24),
                rope = rgb(0xe8c888), hide = rgb(0xd08a34);
    stepBack(cr, 0.88, 150);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.35,
                .width = 1.16,
                .jaw = 1.25,
                .chin = 1.2,
                .nose = 1.35,
                .brow = 1.7,
                .cheek = 0.5,
                .tall = 0.94,
                .hook = -1,
                .slant = 0.2,
                .raise = 0.8,
                .open = 0,
                .smile = 1.6,
                .mouth = 1.9,
                .beard = 0.5};
    him.face.marks = [=](cairo_t* face) {
        for (const double side : {-1.0, 1.0})
            for (const double y : {12.0, 19.0})
                stroke(face, curve({{side * 16, y}, {side * 28, y + 1}, {side * 42, y - 5}}), 4.6, rgb(0xf4ecd8));
        fill(face, closedCurve({{0, -44, sharp}, {5, -30}, {0, -14, sharp}, {-5, -30}}), red);
    };
    him.frame = {.broad = 1.05, .deep = 1.2, .belly = 1.25};
    him.stand({124, 150}, 1.06, 8, 14, -16, -8, 0, -6);
    him.resizeHead(1.3);
    const Stance& head = him.head;
    for (int i = 0; i < 9; ++i) {
        // Odd locks fall to the right, even ones to the left, and i / 2 drops the half, so two
        // share a height: 100, 100, 130, 130 and so on, with the ninth alone at 220 on the left.
        // The 124 repeats the x given to stand and must change with it. Painted before the figure,
        // the hair stays behind it.
        const double side = i % 2 ? 1 : -1, y = 100 + (i / 2) * 30;
        lock(cr, {head(side * 30, -30, -24), {124 + side * 84, y}, {124 + side * (114 - i), y + 44}}, 38, black, 2);
    }
    him.addBust();
    him.clay.add(cap(him.face, -34, 6, 6), head, [=](const Spot& spot) { return spot.along > 0.78 ? red : hide; }, 6,
                 {});
    // The chest is bare because the garment is given the colour of the skin, and the muscles are
    // painted where others have plates or a belt.
    him.wear(skin, 0, [&](cairo_t* sheet) { muscles(sheet, skin); });
    // Caught seven times, let go seven times: here is the rope, count the knots.
    const Stance fist = holding({{254, 166}, 1.04, 180, -62, -50, 130}, true);
    // The rope's sideways place at a height. At 166, the height of the fist, the sine is 0 and the
    // rope is at 254, right in the grip; below that it sways between 249 and 259. Rope, knots and
    // frayed end all ask this one function, so they stay on one line.
    const auto hangs = [](double y) { return 254 + 5 * std::sin((y - 166) / 34); };
    const auto twisted = [=](double turns) {
        // The inner function copies turns, because it is called after twisted has returned. A
        // fifth of each turn is dark: with 34 turns, halfway along and at around 0, the sum is
        // 17.0 and the remainder 0 gives the dark colour, while 17.34 gives the plain rope. Adding
        // spot.around makes the stripes slant.
        return [=](const Spot& spot) {
            return std::fmod(spot.along * turns + spot.around * 2, 1.0) < 0.2 ? darker(rope, 0.5) : rope;
        };
    };
    // The three points written out are the short end, which curls over the top of the fist at
    // depths 134 to 126. The loop then adds twelve more, from 166 to 386, at depth 120, so the
    // rope passes behind the fingers, whose depth is 130.
    std::vector<Knot> line{{{236, 164, 134}, 5}, {{238, 144, 134}, 5}, {{251, 140, 126}, 5}};
    for (double y = 166; y < 400; y += 20) line.push_back({{hangs(y), y, 120}, 5});
    him.clay.add(tube(line), {}, twisted(34), 30, {});
    for (int i = 0; i < 7; ++i) {
        // Knots sit 27 apart from 209 to 371, which ends above the rope's last point at 386. Each
        // is two short pieces crossing, the second nearer at 128 to 133. Their part numbers run 31
        // to 37 and 41 to 47, so more than ten knots would make the two rows collide.
        const double y = 209 + i * 27, x = hangs(y);
        him.clay.add(tube({{{x + 5, y + 4, 122}, 5}, {{x - 5, y - 4, 122}, 5}}), {}, twisted(5), 31 + i, {});
        him.clay.add(tube({{{x - 7, y + 3, 128}, 5.4}, {{x, y, 133}, 5.4}, {{x + 7, y - 3, 128}, 5.4}}), {}, twisted(5),
                     41 + i, {});
    }
    // Arms and hands carry the body's own part number, so skin runs on into skin without a line
    // between them, except where an arm stands clear of the body. The wrist is taken from the
    // fist, so the two stay joined.
    bareLimb(him.clay, him.shoulder(Side::left), {312, 318, 30}, {fist.at.x, fist.at.y, 100}, 38, skin, kBodyPart);
    addHand(him.clay, {Gesture::fist, true, false, skin}, fist, kBodyPart);
    bareLimb(him.clay, him.shoulder(Side::right), {16, 400, 60}, {154, 372, 150}, 37, skin, kBodyPart);
    addHand(him.clay, {Gesture::point, false, false, skin}, {{152, 372}, 1.04, 180, -10, 74, 152}, kBodyPart);
    him.draw();
    // Five strands spread from the rope's end: x counts for a quarter at 390, a half at 402 and in
    // full at the tip. The strand for -14 ends 14 to the left at 412.4, the middle one straight
    // down at 418, so the tuft is longest in the middle.
    std::vector<Strand> frayed;
    for (const double x : {-14.0, 13.0, -8.0, 7.0, 0.0})
        frayed.push_back(
            {{{hangs(392) + x * 0.25, 390}, {hangs(392) + x * 0.5, 402}, {hangs(392) + x, 418 - std::abs(x) * 0.4}},
             6});
    hank(cr, frayed, rope);
    for (const double side : {-1.0, 1.0}) {
        // The horn is written at a larger size and shrunk towards its root at (30, -60), which
        // stays where it is. The tip written as (88, -140) lands at about (72, -124), on the left
        // or right by side. The grooves go through the same function, so they keep to the horn if
        // the shrinking is changed.
        const auto at = [&](double x, double y, double z) {
            return Space{side * (30 + (x - 30) * 0.72), -60 + (y + 60) * 0.8, z};
        };
        cel(cr,
            on(head, {at(30, -62, 10), at(62, -64, 6), at(92, -88, 0), at(88, -140, 0), at(106, -96, 0), at(96, -54, 0),
                      at(64, -36, 6), at(36, -40, 14)}),
            horn, {6, {}, 3.2});
        for (const auto& [x, y, dx, dy] : {std::tuple{56.0, -62.0, 2.0, 20.0},
                                           {66.0, -66.0, 7.0, 21.0},
                                           {76.0, -72.0, 12.0, 20.0},
                                           {84.0, -82.0, 15.0, 14.0}})
            stroke(cr, on(head, {at(x, y, 5), at(x + dx * 0.7, y + dy * 0.5, 6), at(x + dx, y + dy, 5)}, false), 3,
                   darker(horn, 0.45));
    }
    beard(cr, head, black, {.chin = 30, .wide = 26, .locks = 5});
    // The tigers of the south gave the teeth.
    const Line cord = curve({{94, 210}, {66, 238}, {84, 270}, {126, 286}, {168, 268}, {188, 236}, {162, 208}});
    shadeUnder(cr, oval(126, 276, 56, 22), 2, 6), wire(cr, cord, 5);
    for (int i = 1; i < 8; ++i) {
        // The seven teeth hang at 0.2 to 0.8 of the cord's points, which leaves both ends bare and
        // the index inside the line. Multiplying before dividing matters, since in whole numbers
        // (i + 1) / 10 alone would be 0 every time.
        const auto [x, y, edged] = cord[(cord.size() - 1) * (i + 1) / 10];
        // The fourth tooth is the middle one: it hangs straight and is 34 long. The outermost are
        // 25 long, and their tips lean 4.8 towards the middle, since aside is taken away from x
        // and is negative on the left.
        const double aside = (i - 4) * 1.6, drop = 34 - std::abs(i - 4) * 3.0;
        cel(cr,
            closedCurve(
                {{x - 7, y, sharp}, {x + 7, y, sharp}, {x + 6 - aside, y + drop * 0.6}, {x - aside, y + drop, sharp}}),
            horn, {3, {}, 2.8});
        bead(cr, x, y, 5.4, i % 2 ? red : kGold);
    }
}

// The near arm and the hilt are drawn after the figure, and the blade is painted flat after them,
// so the sabre lies over everything else.
void yanLiang(cairo_t* cr, const Hero& hero) {
    const Color plum = rgb(0x7a2f50), iron = rgb(0x6a6470), gold = rgb(0xe0a83c), black = rgb(0x1e181c),
                skin = hero.skin, red = rgb(0xc4382a);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.45,
                .width = 1.06,
                .jaw = 1.25,
                .chin = 1.3,
                .nose = 1.15,
                .brow = 1.8,
                .tall = 1.03,
                .hook = 0.5,
                .slant = 1,
                .open = 1,
                .pupil = 0.85,
                .smile = -0.8,
                .mouth = 0.4,
                .beard = 1};
    him.frame = {.broad = 1.1, .deep = 1.2};
    him.stand({180, 138}, 1.02, 12, -14, 10, -26, -8, -8);
    const Stance& head = him.head;
    him.addBust();
    helmet(him.clay, him.face, head, iron, gold, red, -112);
    him.wear(plum, 0, [&](cairo_t* sheet) {
        plates(sheet, iron, plum, 14, 330, 20);
        for (const double side : {-1.0, 1.0}) {
            const Line strap = {{side * 90, -22}, {0, 84}, {-side * 98, 195}};
            braid(sheet, strap, 21, red, gold);
        }
        // The straps cross at (0, 84), and the disc around (0, 75) is large enough to hide the
        // crossing. Its four circles shrink from 36 to 16, each covering the middle of the last,
        // so the ink is left as two thin rings. The belt comes afterwards, over the strap ends at
        // 195.
        disc(sheet, 0, 75, 36, kInk), disc(sheet, 0, 75, 31, gold), disc(sheet, 0, 75, 20, kInk),
            disc(sheet, 0, 75, 16, gold);
        braid(sheet, {{-160, 201}, {0, 202}, {160, 201}}, 28, red, gold);
    });
    // This arm belongs to the figure and not to the front. Its end is at 450, below the picture's
    // 420, so it needs no hand.
    him.arm(Side::left, {296, 330, 0}, {300, 450, 30}, plum, {26}, gold);
    pauldron(him.clay, him, Side::left, iron, gold, 12);
    him.draw();
    fullBeard(cr, head, black, 64);
    beard(cr, head, black, {.lip = 10, .locks = 0});
    // The red tassel that both armies look for.
    const Point knob = head(0, -104, -8);
    tassel(cr, knob, 60, red);
    bead(cr, knob.x, knob.y - 4, 6, gold);
    // You.
    Clay front(cr);
    const Stance fist = holding({{140, 320}, 1.05, 180, -52, 104, 130});
    const Space shoulder = him.shoulder(Side::right), elbow{4, 318, 80};
    reach(front, {{shoulder, 38}, {elbow, 34, 4}, {{fist.at.x, fist.at.y, 120}, 23, 8}}, plum, gold, 2);
    armPlates(front, shoulder, elbow, 43, iron, gold, 8);
    // Sabre and fist are placed by separate numbers here, and the hilt's upper end repeats 154,
    // 303. Whoever moves the sabre has to move all three. The hilt goes into the same clay as the
    // fist so that the fingers can close round it.
    const Stance sabre{{154, 303}, 1, 0, 0, 40};
    const Point pommel = sabre(0, 62, 0);
    front.add(tube({{{pommel.x, pommel.y, 120}, 8}, {{154, 303, 134}, 8}}), {}, red, 5, {});
    addHand(front, {Gesture::fist, false, false, skin}, fist, 4);
    front.draw(3);
    bead(cr, pommel.x, pommel.y, 12, gold);
    // Edge and back are two lines that end in the same point, (-4, -232), which brings the blade
    // to a tip when the strip between them is filled. Both start at -8, where the guard, painted
    // last, hides their open end.
    const Line edge = inPlace(sabre, {{13, -8}, {17, -60}, {24, -130}, {22, -180}, {-4, -232}}),
               back = inPlace(sabre, {{-9, -8}, {-8, -60}, {-4, -130}, {-4, -180}, {-4, -232}});
    const Line low = curve(edge), high = curve(back), ridge = between(low, high, 0.42);
    const Line blade = strip(low, high);
    // The whole blade is filled first, then the part from the ridge to the back is darkened. The
    // ridge lies 0.42 of the way from edge to back. Ridge line and contour follow the honing, so
    // that no fill covers them.
    fill(cr, blade, kSteel), fill(cr, strip(ridge, high), rgb(0x8494a6));
    honed(cr, blade, edge, between(low, high, 0.72), kSteel);
    stroke(cr, ridge, 3, darker(kSteel, 0.5));
    contour(cr, blade, 4);
    cel(cr, closedCurve(inPlace(sabre, {{-26, -4}, {0, -12}, {26, -4}, {24, 6}, {0, 2}, {-24, 6}})), gold,
        {5, {1, 1, 1, 0.8}, 3.4});
}

void wenChou(cairo_t* cr, const Hero& hero) {
    const Color mane = rgb(0x9c3420), teal = rgb(0x2c6a78), white = rgb(0xf4ead8), gold = rgb(0xd8a040),
                black = rgb(0x1c1620), iron = rgb(0x5a5060);
    Figure him(cr);
    // The blue is paint and not his skin: the hands further down use hero.skin, so the face stands
    // apart from them.
    him.face = {.skin = rgb(0x3f8290),
                .hair = mane,
                .age = 0.3,
                .width = 1.12,
                .jaw = 1.25,
                .chin = 1.25,
                .nose = 1.3,
                .brow = 0.2,
                .slant = 1.4,
                .open = 1.5,
                .pupil = 0.7,
                .lookX = 0.2,
                .smile = -0.6,
                .mouth = 1.9};
    him.face.marks = [=](cairo_t* skin) {
        // The mask that he paints before a battle: flames round the eyes, fangs at the mouth.
        for (const double side : {-1.0, 1.0}) {
            // Both helpers mirror a point by side, and the second also makes it a corner. One
            // description thus serves both halves of the mask; shapes that cross the middle, the
            // nose and the lozenge, stand after the loop so that they are painted once.
            const auto at = [&](double x, double y) { return Point{side * x, y}; };
            const auto edged = [&](double x, double y) { return Point{side * x, y, sharp}; };
            const Line flame = closedCurve(
                {edged(6, -10), at(16, -18), edged(24, -44), at(30, -22), edged(44, -34), at(38, -12), edged(9, -8)});
            fill(skin, flame, white), ring(skin, flame, 2.2);
            fill(skin, closedCurve({edged(8, -9), at(20, -17), edged(37, -26), at(26, -11)}), black);
            const Line cheek =
                closedCurve({edged(10, 12), at(22, 12), edged(44, 4), at(36, 24), edged(26, 40), at(22, 24)});
            fill(skin, cheek, rgb(0xc8302a)), ring(skin, cheek, 2.2);
        }
        const Line nose = closedCurve({{0, -30, sharp}, {5, -10}, {8, 20}, {0, 27}, {-8, 20}, {-5, -10}});
        fill(skin, nose, white);
        fill(skin, closedCurve({{0, -62, sharp}, {8, -46}, {0, -32, sharp}, {-8, -46}}), gold);
    };
    him.frame = {.broad = 0.9, .deep = 1.1};
    him.stand({124, 176}, 1.2, 4, 2, -14, -20, 0, -6);
    const Stance& head = him.head;
    // Each lock is given by its tip alone. The bend lies two thirds of the way from (120, 150) to
    // the tip and 6 higher: the tip (42, 40) gives about (68, 70.7). The root shifts by a fifth of
    // the tip's sideways distance, so the mane fans out instead of springing from one point.
    for (const auto& [x, y, wide] : {std::tuple{42.0, 40.0, 50.0},
                                     {84.0, 14.0, 50.0},
                                     {134.0, 10.0, 52.0},
                                     {182.0, 26.0, 52.0},
                                     {214.0, 66.0, 52.0},
                                     {10.0, 82.0, 50.0},
                                     {236.0, 124.0, 52.0},
                                     {-2.0, 134.0, 50.0},
                                     {240.0, 184.0, 54.0},
                                     {-4.0, 192.0, 50.0},
                                     {6.0, 250.0, 46.0}})
        lock(cr,
             {head((x - 120) * 0.2, -34 + (y - 130) * 0.1, -16), {(x * 2 + 120) / 3, (y * 2 + 150) / 3 - 6}, {x, y}},
             wide, mane, 3);
    him.addBust();
    comb(him, -42, 20, 7);
    armour(him, teal, iron, gold, 14, 20);
    armPlates(him.clay, him.shoulder(Side::right), {4, 440, 40}, 38, iron, gold, 51);
    him.draw();
    fur(cr, {{66, 290}, {96, 306}, {134, 312}, {176, 304}, {206, 284}},
        {{10, 330}, {66, 368}, {136, 380}, {200, 364}, {250, 320}}, rgb(0x4a3a44), 11);
    // The trident comes first.
    const Point low{148, 470}, high{234, 152};
    Clay front(cr);
    front.add(tube({{{low.x, low.y, 120}, 8}, {{high.x, high.y, 120}, 8}}), {}, bound(rgb(0x5a2a1c)), 2,
              {.gloss = 0.6});
    // Both hands were set on the pole from (148, 470) to (234, 152): at height 306 it passes x =
    // 192.3, and at 378 x = 172.9. Nothing works this out at run time, so when an end of the pole
    // moves, these two places have to be found again.
    const Stance fist = holding({{192, 306}, 1.08, 180, -62, -74, 150}, true);
    reach(front, {{{234, 330, 20}, 36, 4}, {{300, 400, 60}, 34, 8}, {{fist.at.x, fist.at.y, 110}, 23, 12}}, teal, gold,
          10);
    addHand(front, {Gesture::fist, true, false, hero.skin}, fist, 16);
    const Stance lower = holding({{173, 378}, 1.08, 180, -62, 66, 150});
    reach(front, {{{-6, 470, 50}, 34, 8}, {{50, 440, 80}, 30, 10}, {{lower.at.x, lower.at.y, 110}, 23, 12}}, teal, gold,
          20);
    addHand(front, {Gesture::fist, false, false, hero.skin}, lower, 26);
    front.draw(2.8);
    // The fork sits on the pole's upper end and leans 15 degrees, as the pole does: 86 across for
    // 318 up. It is painted after the arms, and the middle prong after the side ones, so it covers
    // their roots and the end of the wood.
    const Stance fork{high, 1.2, 0, 0, 15};
    const auto prong = [&](const Line& shape) {
        cel(cr, inPlace(fork, closedCurve(shape)), kSteel, {5, {1, 1, 1, 0.9}, 3.2});
    };
    for (const double side : {-1.0, 1.0})
        prong({{side * 2, -2, sharp},
               {side * 20, -8},
               {side * 26, -30},
               {side * 22, -84, sharp},
               {side * 38, -40},
               {side * 34, -6},
               {side * 14, 12, sharp}});
    prong({{-8, 12, sharp}, {-10, -40}, {0, -108, sharp}, {10, -40}, {8, 12, sharp}});
}

void chenGong(cairo_t* cr, const Hero& hero) {
    const Color violet = hero.cloth, cloth = darker(violet, 0.42), linen = rgb(0xf0e4cc), black = rgb(0x262028),
                gold = rgb(0xe8b850), paper = rgb(0xf0dcae);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.32,
                .width = 0.98,
                .nose = 1.06,
                .brow = 1.2,
                .cheek = -0.2,
                .hook = 0.3,
                .tilt = 0.5,
                .slant = 0.3,
                .arch = 1.3,
                .open = 0.95,
                .lookX = 0.4,
                .smile = 0.5,
                .smirk = 1.3};
    him.face.marks = [=](cairo_t* face) {
        // The moustache follows his smile.
        for (const double side : {-1.0, 1.0}) {
            // The side at positive x rises more: its end lies at 35 - 5 * 1.6 = 27, the other's at
            // 33.4. Both halves start at the same height under the nose, so the slant grows
            // outwards and goes with the smirk set above.
            const double up = side > 0 ? 5 : 1;
            fill(face,
                 closedCurve({{side * 1.5, 31, sharp},
                              {side * 10, 31},
                              {side * 19, 35 - up * 0.6},
                              {side * 27, 35 - up * 1.6, sharp},
                              {side * 18, 38 - up * 0.6},
                              {side * 9, 36},
                              {side * 1.5, 35, sharp}}),
                 black);
        }
    };
    him.stand({164, 150}, 1.2, 28, -2, 7, -16, 0, 4);
    const Stance& head = him.head;
    // The wind takes the ends of his cap.
    const Point knot = head(10, -50, -50);
    for (const auto& [x, y, dx, dy] : {std::tuple{50.0, -22.0, 112.0, -4.0}, {46.0, 14.0, 108.0, 42.0}})
        lock(cr, {knot, {knot.x + x, knot.y + y}, {knot.x + dx, knot.y + dy}}, 32, cloth, 1);
    // Head and neck are put in one by one here, where the other painters call addBust. That lets
    // the neck have a darker colour than the face; the robe supplies the rest of the body.
    addHead(him.clay, him.face, head);
    him.clay.add(neck(him.frame), him.body, darker(blush(hero.skin), 0.46), kBodyPart, {.fold = 2, .flesh = true});
    comb(him, -40, 24, 4);
    him.clay.add(cap(him.face, -48, -8, 7), head, [=](const Spot& spot) { return spot.along > 0.86 ? gold : cloth; }, 7,
                 {});
    him.clay.add(turned(smoothed({{-95, 0.1, 0.1, -27}, {-93, 15, 13, -27}, {-83, 22, 20, -25}, {-60, 25, 26, -18}})),
                 head, cloth, 8, {});
    // The pin is 38 long to each side, while the cap's knot is about 22 wide at that height, so
    // some 16 shows on either side and the middle is buried in the cloth.
    him.clay.add(tube({{{-38, -82, -24}, 2.8}, {{38, -80, -24}, 2.8}}), head, gold, 9, {.gloss = 1});
    robe(him, {violet, lighter(violet, 0.22), "medallions", 44}, 0.4,
         [&](cairo_t* sheet) { lapels(sheet, linen, kPaper, 22); });
    him.draw();
    stroke(cr, on(head, {{40, 22, 2}, {36, 36, 14}, {27, 50, 27}, {15, 62, 38}}, false), 3, rgb(0x6e2a1c));
    lock(cr, {head(-2, -44, 46), head(-20, -36, 54), head(-27, -14, 56), head(-20, 10, 56)}, 13, black, 2);
    const Point chin = head(0, 62, 48);
    // The roots are asked of the head and turn with it, while the other points are measured from
    // the chin in the picture. The beard therefore hangs downwards however the head is tilted, and
    // its middle strand is the longest.
    hank(cr,
         {{{head(-6, 55, 47), {chin.x - 5, chin.y + 4}, {chin.x + 6, chin.y + 24}}, 12},
          {{head(8, 55, 46), {chin.x + 8, chin.y + 4}, {chin.x + 9, chin.y + 24}}, 12},
          {{head(1, 53, 49), {chin.x + 2, chin.y + 7}, {chin.x + 11, chin.y + 33}}, 15}},
         black);

    // The whole land is in his sleeve, and the plan in his head.
    Clay front(cr);
    const Stance map{{222, 352}, 1.15, 0, 0, 38, 150};
    front.add(tube({{{0, -118, 0}, 6}, {{0, 118, 0}, 6}}), map, rgb(0x7a2c20), 10, {.gloss = 1});
    front.add(turned({{-122, 0.1, 0.1}, {-121, 9, 9}, {-112, 9, 9}, {-111, 0.1, 0.1}}), map, gold, 11, {.gloss = 1});
    front.add(turned({{-97, 0.1, 0.1}, {-96, 19, 19}, {96, 19, 19}, {97, 0.1, 0.1}}), map,
              [=](const Spot& spot) {
                  // The colour is chosen from the place on the roll. The bands at 81 to 91 from
                  // the middle are tested first, so they run unbroken round it. Then x splits the
                  // paper: -3 is plain, 7.5 falls on the dark line of the loose edge, and 12 is in
                  // its shade.
                  const double x = spot.at.x, y = spot.at.y;
                  if (std::abs(std::abs(y) - 86) < 5) return violet;
                  return std::abs(x - 7) < 1 ? darker(paper, 0.6) : x > 7 ? darker(paper, 0.2) : paper;
              },
              2, {});
    // The hand takes the middle of the roll. Its depth of 170 is 20 more than the roll's 150,
    // about the roll's own thickness of 19, so the fingers come to lie in front.
    const Stance fist = holding({map.at, 1.06, 142, -60, -52, 170}, true);
    reach(front, {{him.shoulder(Side::left), 24}, {{318, 410, 60}, 34, 8}, {{fist.at.x, fist.at.y, 140}, 24, 26}},
          violet, linen, 3, "medallions");
    addHand(front, {Gesture::fist, true, true, hero.skin}, fist, 5);
    const Stance finger{{66, 272}, 1.12, 24, 0, -4, 130};
    reach(front,
          {{him.shoulder(Side::right), 36}, {{14, 396, 60}, 30, 8}, {{finger.at.x, finger.at.y + 4, 110}, 24, 34}},
          violet, linen, 7, "medallions");
    addHand(front, {Gesture::point, false, true, hero.skin}, finger, 9);
    front.draw(2.6);
}

// The layers go from far to near: cloak, then the rider with his lance, then plume and feathers,
// then the horse over his lower body, then rein and near arm.
void gongsunZan(cairo_t* cr, const Hero& hero) {
    const Color white = rgb(0xf0ece6), silver = rgb(0xc4c8d4), violet = rgb(0x6a4494), black = rgb(0x2a2430),
                gold = rgb(0xd8b058), grey = rgb(0xb8b4c4);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.25,
                .width = 0.96,
                .jaw = 1,
                .chin = 0.86,
                .nose = 1.08,
                .brow = 1.5,
                .tall = 0.95,
                .hook = 0.7,
                .tilt = 0.5,
                .slant = 1,
                .open = 1,
                .lookX = -0.5,
                .smile = -0.2,
                .mouth = 0.88};
    // The upper lip covers half his teeth.
    him.face.marks = [lip = mix(hero.skin, rgb(0x9a4838), 0.45)](cairo_t* skin) {
        // The line between the lips serves twice. It is stroked while still open; then three
        // points going back from left to right turn it into the outline of the upper lip. Stroked
        // after the insert, it would run round the lip as well, and with the points in the other
        // order the outline would cross itself.
        Line mouth = curve({{16, 42}, {6, 40}, {0, 40.8}, {-6, 40}, {-16, 42}});
        stroke(skin, mouth, 2.2, kInk);
        mouth.insert(mouth.end(), {{-6, 34.6}, {0, 36}, {6, 34.6}});
        fill(skin, mouth, lip);
    };
    stepBack(cr, 0.92, 146);
    him.stand({206, 116}, 1.0, 34, 10, -14, 30, 0, -20);
    him.resizeHead(1.2);
    // These two are corrections by hand to what stand has set: the body goes 16 lower and the head
    // gets depth 30. They come before bust, helmet and armour, which are placed by those stances.
    him.body.at.y += 16;
    him.head.depth = 30;
    const Stance& head = him.head;
    cloak(cr,
          closedCurve({{196, 216, sharp},
                       {226, 172},
                       {244, 118},
                       {262, 78},
                       {290, 56},
                       {316, 10, sharp},
                       {326, 78},
                       {326, 108},
                       {340, 104, sharp},
                       {326, 160},
                       {350, 204, sharp},
                       {358, 340, sharp},
                       {238, 350, sharp}}),
          white,
          {{{220, 200}, {254, 124}, {282, 92}, {310, 40}},
           {{238, 206}, {268, 160}, {298, 124}, {334, 112}},
           {{256, 214}, {290, 186}, {340, 176}}},
          {0, 0, 0, 0}, "");
    him.addBust();
    helmet(him.clay, him.face, head, silver, gold, darker(silver, 0.4));
    armour(him, violet, white, violet, 20, 17);
    // The lance stands high in his far hand: they all see it.
    const Point tip{32, 62}, butt{71, 306};
    // The hand lies on the lance by its numbers: from (32, 62) to (71, 306) it passes x = 47.3 at
    // height 158. The spear head's -9 is the same slope in degrees, 39 across for 244 down, so all
    // three change together.
    const Stance grip = holding({{47, 158}, 0.92, 10, 0, -62, 30});
    him.clay.add(tube({{{tip.x, tip.y, 30}, 6}, {{butt.x, butt.y, 30}, 7}}), {}, bound(rgb(0x6a3020)), 31,
                 {.gloss = 0.6});
    him.arm(Side::right, {122, 220, 20}, {grip.at.x + 3, grip.at.y + 2, 30}, violet, {19}, gold);
    addHand(him.clay, {Gesture::fist, false, false, hero.skin}, grip, 30);
    him.draw();
    spearHead(cr, {tip, 1.4, 0, 0, -9}, kSteel);
    const Point knob = head(0, -98, -8);
    std::vector<Strand> tuft;
    // A y near 0 makes a strand that flies far and level, a large one a strand that ends sooner
    // and strays: for 1 the tip is 103 out, for 16 it is 88 out and 17.6 below the knob.
    for (const double y : {-14.0, 16.0, -7.0, 9.0, 1.0})
        tuft.push_back({{knob,
                         {knob.x + 30, knob.y - 8 + y * 0.7},
                         {knob.x + 68, knob.y + y},
                         {knob.x + 104 - std::abs(y), knob.y - 8 + y * 1.6}},
                        15});
    hank(cr, tuft, rgb(0xb03a48));
    for (const int i : {2, 1, 0})
        feather(cr, {head(36, -36, 6), head(46, -56 - i * 10, -22), head(44, -72 - i * 18, -58 + i * 4)}, 22 - i * 2,
                white, grey);
    const Steed steed{white, grey, violet, 0.8};
    const Stance mount{{118, 250}, 1.02, 74, 0, 36, 60};
    // The horse's neck widens from 36 to 116 and ends at 470, below the picture, so the animal
    // needs no body.
    horse(cr, mount, {{{136, 278, 0}, 36}, {{184, 306, 0}, 55}, {{208, 366, 0}, 82}, {{216, 470, 0}, 116}}, steed);
    const Stance fist = holding({{232, 318}, 0.95, 180, -60, -84, 100}, true);
    // The rein ends at the point given to the fist just above, so both must be changed together.
    // It is painted before the arm so that the hand covers its end.
    rein(cr, mount, steed, {232, 318});
    Clay front(cr);
    reach(front, {{{290, 228, 50}, 36}, {{316, 318, 90}, 28}, {{fist.at.x, fist.at.y, 96}, 20}}, violet, gold, 2);
    armPlates(front, {290, 224, 54}, {314, 312, 86}, 39, silver, gold, 5);
    addHand(front, {Gesture::fist, true, false, hero.skin}, fist, 6);
    front.draw(2.6);
}

// The face's middle and reach belong to the finished picture and are not worked out from the
// painter. After a change to stand, stepBack or resizeHead they have to be set again, or the small
// heads are cut in the wrong place. Names are compared exactly with the hero's.
constexpr Role kQun[] = {
    {"董卓", {150, 160}, 124, dongZhuo, sceneCapital},  {"袁绍", {178, 136}, 96, yuanShao, sceneHost},
    {"孟获", {126, 164}, 110, mengHuo, sceneElephants}, {"颜良", {174, 130}, 98, yanLiang, sceneHost},
    {"文丑", {126, 178}, 116, wenChou, sceneRiders},    {"陈宫", {168, 140}, 92, chenGong, sceneWalls},
    {"公孙瓒", {189, 137}, 86, gongsunZan, sceneRiders}};

}  // namespace

// The span looks into a constant table that lasts as long as the program, so a role found through
// it can still be used after the span is gone.
std::span<const Role> qunCast() {
    return kQun;
}

}  // namespace art::inked

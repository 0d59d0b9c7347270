/*
 * Paints eight portraits in flat and modelled layers on a cairo context, and lists them in one
 * constant table that wuCast() exposes. Whatever is painted later covers what came before, so
 * statement order inside a painter decides what lies in front. A painter sets the face, and the
 * frame if it needs one, calls stand(), gathers parts in the figure's clay, and then calls draw().
 * Props that belong behind the figure are painted before that draw(), and those in front after it.
 * The painters share no changing state; they work from the context, the hero's colours and their
 * own locals.
 */
#include <cmath>
#include <tuple>

#include "PortraitCast.h"
#include "PortraitCostume.h"

namespace art::inked {
namespace {

const Colour kSteel = rgb(0xd4dce4);

/// A shaft with a leaf-shaped blade at its upper end, drawn flat.
void spear(cairo_t* cr, Point low, Point high, Colour wood, double size = 1) {
    // The angle is measured from straight up, in degrees, with 57.3 standing for 180/pi. Because y
    // grows downward, low.y - high.y is positive for an upright shaft. From {250, 440} to {258,
    // 76} this is atan2(8, 364), about 1.3 degrees to the right.
    const double lean = std::atan2(high.x - low.x, low.y - high.y) * 57.3;
    // The wide pass goes down first and the narrower wood pass over it, leaving 2.2 * size showing
    // along both edges as an outline. Swapping the two would bury the wood.
    wire(cr, {low, high}, 10 * size), wire(cr, {low, high}, 5.6 * size, wood);
    // With its origin at the top of the shaft, the stance lets the blade be written in local
    // units: negative y runs on beyond the shaft, positive y back along it.
    const Stance tip{high, size, 0, 0, lean};
    Line blade;
    // The outline is smoothed in local units and only then mapped through tip, so the blade turns
    // with lean and scales with size.
    for (const Point& p : closedCurve({{-5, 2, sharp}, {-12, -24}, {0, -66, sharp}, {12, -24}, {5, 2, sharp}}))
        blade.push_back(tip(p.x, p.y, 0));
    cel(cr, blade, kSteel, {5, {1, 1, 1, 0.9}, 2.8});
    // Three strands start at one point just below the blade and fan out, since x grows by 1.4 on
    // the way down: the outer ones go from 12 to 16.8 off the shaft, the middle one stays at 0.
    for (const double x : {-12.0, 0.0, 12.0})
        lock(cr, {tip(0, 2, 0), tip(x, 18, 0), tip(x * 1.4, 42, 0)}, 11 * size, rgb(0xc8302a), 0);
}

// Only hero.metal is taken from the hero; the other colours are fixed here. The cloak is painted
// after the figure, so it hides the lower part of the body and the left arm.
void sunCe(cairo_t* cr, const Hero& hero) {
    const Colour red = rgb(0xb8302a), gold = rgb(0xe0a840), black = rgb(0x2a1a1c);
    Figure him(cr);
    him.face = {.skin = rgb(0xeab88e),
                .hair = black,
                .age = 0.1,
                .jaw = 1.1,
                .brow = 1.3,
                .slant = 0.45,
                .open = 0.85,
                .lookX = 0.4,
                .smile = 0.9,
                .smirk = 0.6,
                .mouth = 0.4};
    him.stand({168, 140}, 0.88, -38, 4, -8, -152, 0, 8);
    // The reference is taken after stand(), as in the other painters. Points mapped through head
    // then follow the pose, so keep stand() ahead of the first such use.
    const Stance& head = him.head;
    // These locks share their root and first bend and part only towards the ends. They are painted
    // before him.draw(), which puts them behind the head.
    for (const auto& [x, y] : {std::pair{26.0, 92.0}, {18.0, 130.0}, {46.0, 160.0}})
        lock(cr, {head(-4, -62, -54), {112, 84}, {70, y - 24}, {x, y}}, 26, black, 3);
    him.addBust();
    him.clay.add(cap(him.face, -40, 20, 5), head, combed(black), 6, {});
    him.wear(red, 0, nullptr, 6);
    him.arm(Side::left, {44, 300, 20}, {88, 372, 60}, red, {22}, gold);
    pauldron(him.clay, him, Side::left, hero.metal, gold, -14);
    // Come, if you dare.
    him.arm(Side::right, {262, 262, 20}, {248, 178, 70}, red, {21}, gold);
    pauldron(him.clay, him, Side::right, hero.metal, gold, -24);
    // Only the right side gets a hand: the left arm ends at {88, 372}, which the cloak painted
    // below covers.
    him.hand(Side::right, Gesture::pluck, 10, -10);
    him.draw();
    // The points are in head units, and z climbs from 4 at the temples to 50 at the middle, so the
    // band wraps round the forehead and turns with the head. It has to follow him.draw() or the
    // face would cover it.
    const Line band = on(head, {{-44, -34, 4}, {-34, -38, 32}, {0, -40, 50}, {34, -38, 32}, {44, -34, 4}}, false);
    wire(cr, band, 14), wire(cr, band, 9, red);
    // Two units further out than the band's middle point, so the jewel sits on the band under any
    // pose. Move both together.
    const Point jewel = head(0, -40, 52);
    bead(cr, jewel.x, jewel.y, 5, gold);
    // The little overlord's cloak.
    const Line cloak = closedCurve(
        {{96, 226, sharp}, {150, 240}, {212, 226, sharp}, {226, 300}, {214, 440, sharp}, {76, 440, sharp}, {84, 320}});
    cel(cr, cloak, darker(red, 0.35), {12, {}, 3.2});
    within(cr, cloak, [&] {
        for (const double x : {112.0, 146.0, 184.0})
            fill(cr,
                 closedCurve({{x, 250, sharp}, {x + 8, 340}, {x + 16, 440, sharp}, {x - 8, 440, sharp}, {x - 3, 340}}),
                 darker(red, 0.6));
        // Both rings are centred on {148, 330}. The points of the squiggle below stay within 18.5
        // of that centre, which keeps them inside the smaller ring of radius 23.
        for (const double r : {30.0, 23.0}) ring(cr, oval(148, 330, r, r), 3.4, gold);
        stroke(cr, curve({{134, 342}, {142, 318}, {156, 322}, {152, 338}, {164, 326}}), 6, gold);
    });
}

// The hero goes unnamed because all colours are fixed here, but the parameter must stay so that
// the function fits the painter slot in kWu.
void lvMeng(cairo_t* cr, const Hero&) {
    const Colour white = rgb(0xeeeae0), red = rgb(0x9a3428), skin = rgb(0xd8a276), black = rgb(0x261c22);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.3,
                .jaw = 1.08,
                .nose = 1.05,
                .brow = 1.2,
                .slant = 0.2,
                .open = 0.75,
                .lookX = 0.8,
                .smile = 0.3,
                .smirk = 0.3};
    him.frame = {.broad = 0.86};
    him.stand({136, 190}, 1.2, 56, 0, 0, 34);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -38, 30, 12, 1.15), head, white, 6, {.folds = {7, 0.2, 1.1, 0.06}});
    him.wear(
        red, 0, [&](cairo_t* sheet) { plates(sheet, rgb(0xb08a4a), red, 10, 330); }, 0);
    // The armoured body is finished here so that both halves of the cloak can be laid flat over
    // it.
    him.draw();
    // The cloak falls open over the armour.
    const Line near = closedCurve({{178, 150, sharp},
                                   {206, 196},
                                   {206, 252},
                                   {252, 292},
                                   {284, 350},
                                   {290, 440, sharp},
                                   {176, 440, sharp},
                                   {172, 360},
                                   {150, 300},
                                   {164, 250}});
    cel(cr, near, white, {16, {}, 3.4});
    within(cr, near, [&] {
        fill(cr, closedCurve({{196, 240, sharp}, {214, 320}, {220, 440, sharp}, {204, 440, sharp}, {200, 330}}),
             darker(white, 0.25));
        fill(cr, closedCurve({{222, 290, sharp}, {246, 360}, {256, 440, sharp}, {242, 440, sharp}, {234, 370}}),
             darker(white, 0.25));
    });
    const Line far =
        closedCurve({{92, 296, sharp}, {60, 310}, {36, 350}, {26, 440, sharp}, {92, 440, sharp}, {84, 370}});
    cel(cr, far, white, {10, {}, 3.4});
    // The figure's own clay is already on the canvas, so the raised arm needs a second one, drawn
    // last, to pass in front of the cloak.
    Clay front(cr);
    // The sleeve and its lining are both built from this one list, so a change to it keeps the two
    // fitting together.
    const std::vector<Hang> arm = {{{210, 420, 20}, 34, 6}, {{150, 400, 60}, 32, 16}, {{104, 326, 90}, 24, 36}};
    front.add(sleeve(arm), {}, white, 2, {.fold = 8, .folds = {6, 0.2, 1, 0.1}});
    front.add(inside(arm), {}, darker(red, 0.3), 3, {.shadeAt = -2});
    // The hand hangs from the projected lip, 84 units below and 14 to the right, so the finger
    // follows the head when the pose changes. The sleeve's last point, {104, 326}, is fixed and
    // must be moved by hand to match.
    const Point lip = head(0, 42, 56);
    addHand(front, {Gesture::point, true, false, skin}, {{lip.x + 14, lip.y + 84}, 1.02, 130, 0, -6, 110}, 4);
    front.draw(2.8);
}

void taishiCi(cairo_t* cr, const Hero& hero) {
    const Colour red = hero.cloth, gold = rgb(0xd8a440), black = rgb(0x241a20);
    // Two short halberds on his back.
    for (const double side : {-1.0, 1.0}) {
        // Flipping side swaps the ends across the back, so the shafts cross: one runs from {100,
        // 300} up to {216, 92}, the other from {200, 300} up to {104, 92}.
        const Point low{150 - side * 50, 300}, high{160 + side * 56, 92};
        wire(cr, {low, high}, 10), wire(cr, {low, high}, 5.6, rgb(0x6a2a1c));
        halberdHead(cr, {high, 0.62, 0, 0, side * 17}, kSteel);
    }
    // Upper half of the bowstring, painted before the figure so that it passes behind. The lower
    // half comes after him.draw(); both must meet at {144, 212}, where the string is drawn back.
    wire(cr, {{233, 50}, {144, 212}}, 2.4, kPaper);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.3,
                .jaw = 1.02,
                .brow = 1.2,
                .slant = 0.5,
                .open = 0.7,
                .lookX = -0.4,
                .smile = -0.1};
    him.stand({150, 146}, 0.74, -66, 10, -4, -34, 0, -4);
    const Stance& head = him.head;
    for (const double y : {170.0, 196.0})
        lock(cr, {head(0, -40, -56), {96, y - 34}, {64, y - 30}, {30, y}}, 13, rgb(0xd8a440), 1);
    him.addBust();
    him.clay.add(cap(him.face, -42, 18, 4), head, combed(black), 6, {});
    // The radii start at 0.1, which all but closes the knot at its top, and then swell to 18
    // before narrowing towards the head.
    him.clay.add(turned(smoothed({{-98, 0.1, 0.1, -20}, {-96, 12, 12, -20}, {-84, 18, 18, -20}, {-66, 16, 16, -18}})),
                 head, combed(black), 7, {});
    him.wear(
        red, 0, [&](cairo_t* sheet) { plates(sheet, gold, red, 34, 330, 16); }, 0);
    him.arm(Side::right, {50, 232, 40}, {128, 214, 90}, red, {17}, gold);
    pauldron(him.clay, him, Side::right, gold, red, 50);
    him.arm(Side::left, {222, 236, 60}, {262, 206, 90}, red, {17}, gold);
    him.draw();
    const Line brow = on(head, {{-44, -34, 4}, {-34, -38, 32}, {0, -40, 50}, {34, -38, 32}, {44, -34, 4}}, false);
    wire(cr, brow, 12), wire(cr, brow, 7.5, gold);
    beard(cr, head, black, {.chin = 26, .wide = 12, .lip = 8, .locks = 3});
    const Line bow = curve({{232, 48}, {258, 78}, {276, 130}, {284, 200}, {272, 272}, {250, 326}, {222, 356}});
    // The string goes down before the bow, so the bow covers its lower end.
    wire(cr, {{144, 212}, {223, 354}}, 2.4, kPaper);
    wire(cr, bow, 12), wire(cr, bow, 7.6, rgb(0x7a2c1c));
    // The arrow's tail at {138, 212} lies just behind the string's corner at {144, 212}, so the
    // string seems to hold it. The feather below is placed by the same spot.
    wire(cr, {{138, 212}, {290, 198}}, 6), wire(cr, {{138, 212}, {290, 198}}, 3, rgb(0xe0b878));
    feather(cr, {{164, 210}, {150, 206}, {134, 206}}, 10, rgb(0xf0e8d8), rgb(0xc0b8a8));
    // The fists get their own clay, drawn after bow and arrow, so the fingers close over them.
    // Their positions repeat the arm ends, {128, 214} and {262, 206}, to within a few units; shift
    // arm and fist together.
    Clay front(cr);
    addHand(front, {Gesture::fist, false, false, hero.skin}, {{124, 214}, 0.7, 150, 0, 78, 100}, 2);
    addHand(front, {Gesture::fist, true, false, hero.skin}, {{262, 208}, 0.7, 180, 0, 60, 100}, 3);
    front.draw(2.4);
}

void sunShangxiang(cairo_t* cr, const Hero& hero) {
    const Colour red = hero.cloth, gold = hero.metal, black = rgb(0x2a1a1e), veil = rgb(0xf08a7a);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = black,
                .iris = rgb(0x7a3a20),
                .woman = true,
                .age = 0.05,
                .jaw = 1.04,
                .brow = 1.5,
                .slant = 0.4,
                .open = 0.95,
                .lookX = -0.3,
                .smile = 0.5,
                .smirk = 0.8,
                .lips = rgb(0xc8303a)};
    her.frame = {.woman = true, .broad = 1.05};
    her.stand({158, 140}, 0.9, 26, -2, 8, 10);
    const Stance& head = her.head;
    // The third number is the lock's width. The last bend lies 56 above the end in all three, so
    // changing x or y shifts the tail without altering how it hangs.
    for (const auto& [x, y, wide] : {std::tuple{280.0, 150.0, 28.0}, {286.0, 196.0, 30.0}, {262.0, 228.0, 26.0}})
        lock(cr, {head(0, -72, -44), {226, 60}, {262, y - 56}, {x, y}}, wide, black, 3);
    // The torn veil.
    cel(cr,
        closedCurve({{206, 214, sharp},
                     {246, 232},
                     {284, 262, sharp},
                     {268, 270},
                     {288, 300, sharp},
                     {262, 298},
                     {270, 336, sharp},
                     {230, 300}}),
        veil, {6, {}, 2.8});
    her.addBust();
    her.clay.add(cap(her.face, -40, 16, 6), head, combed(black), 6, {});
    her.clay.add(turned(smoothed({{-90, 0.1, 0.1, -34}, {-88, 13, 13, -34}, {-80, 17, 17, -34}, {-70, 15, 15, -30}})),
                 head, gold, 7, {.gloss = 1});
    her.wear(
        red, 0,
        [&](cairo_t* sheet) {
            plates(sheet, gold, red, 66, 330, 15);
            // This panel covers the plates at the neck, so it must come after them. The ring on
            // the next line repeats the same points to edge it in gold; change both or the trim
            // leaves the cloth.
            fill(sheet, closedCurve({{-40, -30}, {-54, 30}, {0, 76}, {54, 30}, {40, -30}}), red);
            ring(sheet, closedCurve({{-40, -30}, {-54, 30}, {0, 76}, {54, 30}, {40, -30}}), 6, gold);
        },
        0);
    her.arm(Side::left, {252, 300, 30}, {196, 346, 100}, red, {18}, gold);
    pauldron(her.clay, her, Side::left, gold, red, 14);
    her.arm(Side::right, {54, 290, 30}, {74, 214, 100}, red, {18}, gold);
    pauldron(her.clay, her, Side::right, gold, red, 14);
    her.draw();
    const Line band = on(head, {{-44, -30, 8}, {-34, -36, 34}, {0, -38, 52}, {34, -36, 34}, {44, -30, 8}}, false);
    wire(cr, band, 11), wire(cr, band, 6.6, gold);
    const Point jewel = head(0, -38, 54);
    bead(cr, jewel.x, jewel.y, 5, red);
    // She bends the bow to string it.
    const Line bow =
        curve({{44, 40}, {30, 74}, {56, 118}, {74, 186}, {108, 262}, {168, 322}, {226, 366}, {262, 368}, {284, 348}});
    // The middle point, {196, 330}, is where the string is pulled towards the pinching hand at
    // {200, 346}. The string is painted before the bow, which then covers it where they cross.
    wire(cr, {{42, 46}, {196, 330}, {276, 354}}, 2.6, kPaper);
    wire(cr, bow, 14), wire(cr, bow, 9, rgb(0x8a2c1c));
    // Fractions of the way along the curve, paired about its middle. Multiplying by size() - 1
    // makes 1.0 the last point, so t must stay between 0 and 1. On a curve of 101 points, 0.16
    // picks point 16.
    for (const double t : {0.16, 0.44, 0.56, 0.84}) {
        const Point p = bow[static_cast<std::size_t>(t * (bow.size() - 1))];
        bead(cr, p.x, p.y, 5.6, gold);
    }
    // Drawn after the bow so that the hands grip over it; both sit close to the ends given to
    // her.arm() above.
    Clay front(cr);
    addHand(front, {Gesture::fist, false, true, hero.skin}, {{74, 222}, 0.84, 180, 0, 4, 110}, 2);
    addHand(front, {Gesture::pinch, true, true, hero.skin}, {{200, 346}, 0.84, 170, 0, -66, 110}, 3);
    front.draw(2.6);
}

void huangGai(cairo_t* cr, const Hero&) {
    const Colour grey = rgb(0x9a969a), linen = rgb(0xf0e6d0), red = rgb(0x8a2c24), skin = rgb(0xc88a5e);
    // What he hides before him lights his edge.
    glow(cr, 56, 250, 96, rgb(0xff9a30).alpha(0.75));
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = grey,
                .age = 0.85,
                .width = 1.04,
                .jaw = 1.12,
                .nose = 1.2,
                .brow = 1.7,
                .slant = 0.5,
                .open = 0.7,
                .lookX = 0.8,
                .smile = -0.1,
                .beard = 0.8};
    him.frame = {.broad = 1.12, .deep = 1.2, .belly = 1.1};
    him.stand({140, 132}, 0.86, 58, -2, 4, 168, 0, -6);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -38, 10, 4), head, red, 6, {.folds = {8, 0.2, 1.1, 0.06}});
    // The torso takes its colour from a function of the spot in body units, so cloth, stains and
    // scars bend with the body. The tests run from the outermost layer inwards, and the first to
    // match wins.
    him.clay.add(torso(him.frame), him.body,
                 [=](const Spot& spot) {
                     const double y = spot.at.y, x = spot.at.x;
                     if (y > 196) return y < 201 ? kInk : red;
                     // Gives 0 outside the strip, 1 on the linen and 2 on its inked edge, the
                     // outer 2.2 units. With half at 13, an offset of 10 gives 1, 12 gives 2 and
                     // 13 gives 0.
                     const auto bandage = [](double off, double half) {
                         return std::abs(off) < half ? std::abs(off) > half - 2.2 ? 2 : 1 : 0;
                     };
                     int cloth = 0;
                     // Two strips run nearly level and the third slants steeply. Taking the
                     // highest value lets an edge show through where strips cross. At x 0, y 132
                     // the offsets are 12, -18 and 66, giving 2, 0 and 0, so the spot is ink.
                     for (const int found : {bandage(y - 120 - x * 0.12, 13), bandage(y - 150 + x * 0.1, 13),
                                             bandage(y - 66 - x * 0.85, 14)})
                         cloth = std::max(cloth, found);
                     if (cloth == 2) return kInk;
                     // Stains are tested only on linen, so blood never spills onto skin or ink.
                     // The factor 1.4 flattens the circles: the first is 22 wide to either side
                     // but about 15.7 high.
                     if (cloth == 1)
                         return std::hypot(x + 34, (y - 122) * 1.4) < 22 || std::hypot(x - 26, (y - 150) * 1.4) < 14
                                    ? rgb(0xb8403a)
                                    : linen;
                     // The whip's marks.
                     const double mark = std::abs(std::fmod(std::abs(y * 0.8 + x * 0.5), 44) - 22);
                     // Negative z is the back, so the chest stays unmarked.
                     return spot.at.z < 0 && mark < 2 && y > 30 ? rgb(0x9a3028) : skin;
                 },
                 kBodyPart, {.fold = 8});
    him.bareArm(Side::left, {42, 300, -10}, {48, 356, -60}, kBodyPart);
    him.bareArm(Side::right, {248, 302, -10}, {236, 372, -40}, kBodyPart);
    him.draw();
    beard(cr, head, grey, {.chin = 46, .wide = 22, .lip = 16, .locks = 5});
    // One row makes one flame; add a row for another.
    for (const auto& [x, y, high] : {std::tuple{30.0, 262.0, 76.0}}) {
        // Largest first, so the smaller, paler shapes stay visible on top. They share a base, and
        // share sets the height: the tips reach y 186, about 210 and about 232.
        for (const auto& [share, colour] : {std::pair{1.0, rgb(0xd83a1e)}, {0.68, rgb(0xf58a28)}, {0.4, rgb(0xffe08a)}})
            fill(cr,
                 closedCurve({{x, y},
                              {x - 20 * share, y - high * 0.24 * share},
                              {x - 6 * share, y - high * 0.6 * share},
                              {x + 8, y - high * share, sharp},
                              {x + 10 * share, y - high * 0.5 * share},
                              {x + 19 * share, y - high * 0.2 * share}}),
                 colour);
    }
}

void ganNing(cairo_t* cr, const Hero&) {
    const Colour red = rgb(0xc0342a), skin = rgb(0xd89a68), black = rgb(0x2a1e1c), gold = rgb(0xe8b440),
                 wood = rgb(0x7a4a2a);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.25,
                .jaw = 1.12,
                .chin = 1.1,
                .nose = 1.05,
                .brow = 1.4,
                .slant = 0.4,
                .open = 0.7,
                .lookX = -0.1,
                .lookY = 0.5,
                .smile = 0.9,
                .smirk = 0.8,
                .mouth = 0.55,
                .beard = 0.15};
    him.face.marks = [](cairo_t* face) { stroke(face, curve({{-30, 4}, {-26, 16}, {-18, 26}}), 3, rgb(0x8f3a30)); };
    him.frame = {.broad = 1.06, .deep = 1.1};
    him.stand({142, 124}, 0.72, 14, 20, -8, -4, 12, -4);
    const Stance& head = him.head;
    // All three feathers spring from one point on the head. The bend takes the mean of x and 136,
    // so the one ending at 74 bends at 105.
    for (const auto& [x, y, colour] : {std::tuple{74.0, 30.0, red}, {104.0, 14.0, gold}, {134.0, 12.0, red}})
        feather(cr, {head(-6, -70, -20), {(x + 136) / 2, 46}, {x, y}}, 15, colour, darker(colour, 0.35));
    for (const auto& [x, y] : {std::pair{60.0, 150.0}, {72.0, 184.0}, {216.0, 170.0}})
        lock(cr, {head(x < 150 ? -34 : 34, -34, -20), {(x + 142) / 2, 110}, {x, y}}, 32, black, 2);
    him.addBust();
    him.clay.add(cap(him.face, -40, 10, 5), head, combed(black), 6, {});
    // Sash, open vest and bare chest are one surface coloured by position. The vest test must
    // precede the chest lines, or they would be drawn across the cloth.
    him.clay.add(torso(him.frame), him.body,
                 [=](const Spot& spot) {
                     const double y = spot.at.y, x = spot.at.x;
                     if (y > 200) return y < 204 ? kInk : rgb(0x3a4a6a);
                     // Distance past the edge of the vest's opening, which widens downwards. At y
                     // 100 the opening reaches 46 to either side; from there ink runs to 49.2,
                     // gold trim to 58, and red beyond.
                     const double edge = std::abs(x) - 40 - y * 0.06;
                     // Behind the body even a negative edge counts as vest, and the z tests keep
                     // ink and trim off the back, leaving it plain red.
                     if (edge > 0 || spot.at.z < 0)
                         return edge < 3.2 && spot.at.z > 0 ? kInk : edge < 12 && spot.at.z > 0 ? gold : red;
                     if (std::abs(x) < 1.4 && y > 44) return darker(skin, 0.5);
                     // The chest line lies at y 92 less a tenth of |x|, so it rises outwards: 90
                     // at 20 units from the middle. The gap of 6 to either side keeps it clear of
                     // the centre line.
                     return std::abs(y - 92 + std::abs(x) * 0.1) < 2 && std::abs(x) > 6 ? darker(skin, 0.6) : skin;
                 },
                 kBodyPart, {.fold = 8});
    him.bareArm(Side::right, {34, 236, 20}, {72, 296, 90});
    him.hand(Side::right, Gesture::fist, 180, 20);
    him.bareArm(Side::left, {240, 236, 30}, {262, 168, 70});
    him.hand(Side::left, Gesture::fist, 180, -10);
    him.draw();
    const Line band = on(head, {{-44, -32, 4}, {-34, -36, 32}, {0, -38, 50}, {34, -36, 32}, {44, -32, 4}}, false);
    wire(cr, band, 13), wire(cr, band, 8.4, red);
    // A curved blade over the shoulder, bells at the belt: one hears him before one sees him.
    cel(cr,
        closedCurve(
            {{262, 118, sharp}, {242, 84}, {204, 56}, {176, 50, sharp}, {198, 40}, {244, 58}, {276, 110, sharp}}),
        kSteel, {5, {1, 1, 1, 0.9}, 2.8});
    wire(cr, {{256, 126}, {284, 112}}, 10), wire(cr, {{256, 126}, {284, 112}}, 6, gold);
    // Belt and bells are placed from this projected point, so they follow the body when stand()
    // changes.
    const Point waist = him.body(0, 206, 60);
    wire(cr, curve({{waist.x - 66, waist.y - 4}, {waist.x, waist.y + 8}, {waist.x + 66, waist.y - 4}}), 12),
        wire(cr, curve({{waist.x - 66, waist.y - 4}, {waist.x, waist.y + 8}, {waist.x + 66, waist.y - 4}}), 7.6, wood);
    for (int i = -3; i <= 3; ++i) {
        // Subtracting i * i bends the row: the middle bell hangs 22 below the waist point and the
        // outermost, 54 to either side, only 13.
        const double x = waist.x + i * 18, y = waist.y + 22 - i * i;
        bead(cr, x, y, 9, gold);
        stroke(cr, {{x - 6, y + 3}, {x + 6, y + 3}}, 2.6), disc(cr, x, y + 5, 1.8, kInk);
    }
    // His foot is on the rail.
    const Line thigh =
        closedCurve({{166, 322}, {222, 310}, {262, 330}, {258, 392}, {222, 396}, {214, 364}, {176, 366}});
    cel(cr, thigh, rgb(0x3a4a6a), {9, {}, 3});
    cel(cr, closedCurve({{216, 378}, {262, 376}, {282, 392}, {280, 402}, {214, 402}}), rgb(0x4a2a20), {4, {}, 3});
    // Painted after the boot, whose sole reaches y 402, so the rail's top edge at 398 hides the
    // last 4 units and the foot seems to rest behind it.
    cel(cr, {{6, 398}, {294, 398}, {294, 440}, {6, 440}}, wood, {0, {}, 3.4});
    for (const double y : {408.0, 416.0}) stroke(cr, {{12, y}, {288, y + 1}}, 2, darker(wood, 0.5));
}

void chengPu(cairo_t* cr, const Hero& hero) {
    const Colour bronze = rgb(0xb27a3c), red = rgb(0x94302a), grey = rgb(0xb8b4b4);
    // The shaft goes down before the figure, which puts it behind the shoulder.
    spear(cr, {250, 440}, {258, 76}, rgb(0x5a2a1c));
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = grey,
                .age = 1,
                .jaw = 0.98,
                .nose = 1.2,
                .brow = 1.5,
                .cheek = -0.5,
                .slant = 0.6,
                .raise = 0.2,
                .open = 0.8,
                .lookX = -0.3,
                .smile = -0.5,
                .mouth = 0.45};
    him.stand({146, 132}, 0.74, 32, 0, -6, 18);
    const Stance& head = him.head;
    him.addBust();
    // The last stretch of the profile, past 0.87, turns red and forms the rim.
    him.clay.add(cap(him.face, -34, 22, 5.5), head, [=](const Spot& spot) { return spot.along > 0.87 ? red : bronze; },
                 6, {.gloss = 1});
    him.clay.add(turned(smoothed(
                     {{-110, 0.1, 0.1, -8}, {-108, 3, 3, -8}, {-94, 5, 5, -8}, {-78, 14, 15, -8}, {-66, 24, 28, -8}})),
                 head, red, 7, {});
    him.wear(
        red, 0.2,
        [&](cairo_t* sheet) {
            plates(sheet, bronze, red, 30, 190, 16);
            // The belt starts at 190, the same number that is passed to plates() above; keep the
            // two equal.
            fill(sheet, {{-160, 190}, {160, 190}, {160, 214}, {-160, 214}}, rgb(0x4a2a24));
        },
        5);
    him.arm(Side::left, {262, 280, 20}, {250, 232, 70}, red, {20}, bronze);
    pauldron(him.clay, him, Side::left, bronze, red, 16);
    // Placed on the spear: at y 236 the shaft is at x 254.5, and the fist at 256. Being part of
    // the figure's clay, it is painted over the shaft. Moving the spear means moving this and the
    // arm above.
    addHand(him.clay, {Gesture::fist, true, false, hero.skin}, {{256, 236}, 0.72, 190, 0, -10, 90}, 60);
    // In my day!
    him.arm(Side::right, {46, 276, 40}, {58, 206, 100}, red, {20, 10}, bronze);
    pauldron(him.clay, him, Side::right, bronze, red, 16);
    him.hand(Side::right, Gesture::point, 150, -8);
    him.draw();
    beard(cr, head, grey, {.chin = 92, .wide = 18, .lip = 54, .locks = 3, .wind = -8});
}

void luSu(cairo_t* cr, const Hero& hero) {
    const Colour robe = rgb(0xa4503a), sack = rgb(0xd8b478), black = rgb(0x2a2024), grain = rgb(0xf0d070);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.4,
                .width = 1.08,
                .jaw = 1.15,
                .chin = 1.15,
                .brow = 1.1,
                .cheek = 0.7,
                .slant = -0.4,
                .raise = 0.5,
                .open = 0.8,
                .smile = 0.8,
                .beard = 0.6};
    him.frame = {.broad = 1.02, .deep = 1.1, .belly = 1.2};
    him.stand({150, 136}, 0.82, 0, 0, -4, 0);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -40, 2, 4), head, black, 6, {});
    him.clay.add(
        turned(smoothed({{-96, 0.1, 0.1, -14}, {-95, 24, 22, -14}, {-82, 28, 26, -14}, {-58, 32, 38, -10}}), 3), head,
        black, 7, {});
    for (const double side : {-1.0, 1.0})
        him.clay.add(turned({{-4, 0.1, 0.1}, {-3.6, 40, 11}, {3.6, 40, 11}, {4, 0.1, 0.1}}, 2.4),
                     {head(side * 66, -66, -20), head.size, 0, 10, side * 8.0}, black, 8, {});
    him.wear(robe, 0.4, [&](cairo_t* sheet) { lapels(sheet, hero.trim, kPaper, 20); });
    him.draw();
    // A sack on each arm, and both to give away.
    Clay arms(cr), hands(cr);
    for (const bool left : {false, true}) {
        // The figure's left is the viewer's right, hence +1. Adding left, which counts as 0 or 1,
        // to the part numbers keeps the two sides apart: 10 and 11 for sleeves, 12 and 13 for
        // hands, 14 and 15 for cuffs.
        const double side = left ? 1 : -1;
        arms.add(sleeve({{{150 + side * 98, 270, 0}, 30, 6},
                         {{150 + side * 116, 350, 60}, 28, 20},
                         {{150 + side * 64, 384, 100}, 22, 20}}),
                 {}, robe, 10 + left, {.fold = 8, .folds = {6, 0.2, 1, 0.1}});
        addHand(hands, {Gesture::relaxed, left, false, hero.skin},
                {{150 + side * 96, 386}, 0.8, 180, 0, -side * 50, 110}, 12 + left);
        hands.add(sleeve({{{150 + side * 128, 386, 60}, 20, 6},
                          {{150 + side * 112, 392, 90}, 19, 10},
                          {{150 + side * 94, 388, 100}, 17, 16}}),
                  {}, hero.trim, 14 + left, {});
    }
    arms.draw(2.6);
    for (const double side : {-1.0, 1.0}) {
        // Mirrors x about the centre line at 150, so both sacks come from one set of numbers:
        // at(70, 250) is {220, 250} or {80, 250}.
        const auto at = [&](double x, double y) { return Point{150 + side * x, y}; };
        const Line bag = closedCurve({at(70, 250), at(104, 246), at(128, 270), at(138, 320), at(126, 366), at(82, 376),
                                      at(48, 360), at(42, 310), at(54, 270)});
        cel(cr, bag, sack, {12, {}, 3.2});
        within(cr, bag, [&] {
            fill(cr, closedCurve({at(90, 262), at(98, 310), at(90, 360), at(84, 310)}), darker(sack, 0.25));
            // The sign is symmetrical about 88, with the box from 66 to 110 and the bars from 74
            // to 102, so mirroring leaves it unchanged.
            const Line word = {at(66, 296), at(110, 296), at(110, 340), at(66, 340)};
            ring(cr, word, 3, rgb(0xa8342a));
            for (const double y : {306.0, 318.0, 330.0}) stroke(cr, {at(74, y), at(102, y)}, 4, rgb(0xa8342a));
            stroke(cr, {at(88, 300), at(88, 336)}, 4, rgb(0xa8342a));
        });
        cel(cr,
            closedCurve({at(66, 254), at(60, 232), at(78, 238), at(90, 226), at(100, 238), at(116, 232), at(108, 254)}),
            sack, {4, {}, 2.8});
        wire(cr, curve({at(64, 256), at(88, 262), at(110, 254)}), 8),
            wire(cr, curve({at(64, 256), at(88, 262), at(110, 254)}), 4.6, rgb(0xa8342a));
        for (int i = 0; i < 6; ++i) {
            // The remainder repeats every three grains, so x steps through 58, 51, 44 and starts
            // again while y keeps falling by 7, from 372 to 407.
            const Point p = at(58 - i % 3 * 7.0, 372 + i * 7.0);
            disc(cr, p.x, p.y, 3.6, kInk), disc(cr, p.x, p.y, 2.4, grain);
        }
    }
    hands.draw(2.6);
    beard(cr, head, black, {.chin = 34, .wide = 24, .lip = 12, .locks = 5});
}

// Rows pair a name with its painter. The point lies within 10 units across and 2 down of the
// position that painter gives to stand(), so check it whenever a figure is moved.
constexpr Role kWu[] = {{"孙策", {164, 140}, 82, sunCe},      {"吕蒙", {128, 188}, 108, lvMeng},
                        {"太史慈", {154, 144}, 72, taishiCi}, {"孙尚香", {152, 138}, 84, sunShangxiang},
                        {"黄盖", {130, 130}, 82, huangGai},   {"甘宁", {140, 122}, 72, ganNing},
                        {"程普", {140, 130}, 74, chengPu},    {"鲁肃", {150, 134}, 80, luSu}};

}  // namespace

// The span refers to a constant array that lasts for the whole program, so callers may keep it.
// Roles appear in table order.
std::span<const Role> wuCast() {
    return kWu;
}

}  // namespace art::inked

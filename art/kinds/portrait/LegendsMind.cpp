/*
 * Paints five portraits with cairo, one function for each, and lists them in a table that
 * counsel() hands out. A painter sets a Figure's face and frame, poses it with stand(), then piles
 * bust, hair, robe, sleeves and props into the figure's clay, which him.draw() puts on the sheet
 * in one go. Paint laid straight on cr before that call ends up behind the figure, and paint laid
 * after it in front. Where hands must lie over such later paint, a second Clay is filled and drawn
 * after it, so the order of calls decides what covers what.
 */
#include <cmath>
#include <numbers>
#include <tuple>

#include "Air.h"
#include "Cast.h"
#include "Costume.h"
#include "Pattern.h"
#include "Scenes.h"

namespace art::inked {
namespace {

// The arms are needed twice, once with the body and once over the table, so one lambda builds them
// into whichever Clay it is given. The table is painted between the two drawings.
void zhouYu(cairo_t* cr, const Hero& hero) {
    const Color red = rgb(0xb02a2c), white = rgb(0xf6ece0), gold = rgb(0xe4b452), black = kDarkHair,
                silver = rgb(0xdccbb4), lacquer = rgb(0x4a1c1c);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.15,
                .jaw = 0.94,
                .nose = 0.95,
                .brow = 1.2,
                .tilt = 0.6,
                .slant = 0.35,
                .arch = 1.5,
                .open = 0.85,
                .lookX = 0.85,
                .lookY = -0.1,
                .smile = 0.25,
                .smirk = 1.3};
    him.frame = {.broad = 0.86};
    // A wrong note makes him turn his eyes, not his head.
    him.stand({126, 150}, 1.14, 30, -8, -12, 22, 0, -8);
    // Points made with head(x, y, z) go from the head's own measure to the sheet. They have to be
    // computed after stand(), or they would belong to a head that has not been posed yet.
    const Stance& head = him.head;
    // The tuples give only where each lock ends and how wide it is; its path is derived from that.
    // For 306, 104 the lock leaves the back of the head, passes 196, 112.4 and 246, 90, and ends
    // at 306, 104, so it dips and then lifts before its tip. Drawn before the figure, the locks
    // stream out from behind him.
    for (const auto& [x, y, wide] :
         {std::tuple{306.0, 104.0, 30.0}, {304.0, 142.0, 34.0}, {310.0, 60.0, 26.0}, {290.0, 178.0, 32.0}})
        lock(cr, {head(10, -34, -54), {196, y * 0.6 + 50}, {246, y - 14}, {x, y}}, wide, black, 3);
    him.addBust();
    comb(him, -44, 12, 4);
    him.clay.add(
        turned({{-98, 0.1, 0.1, -24}, {-96, 10, 10, -24}, {-86, 17, 17, -24}, {-70, 18, 18, -22}, {-62, 14, 14, -20}}),
        head, combed(black), 7, {});
    // The crown is wider than the topknot inside it, 21 against 17 or so at the same height, and
    // starts lower, at -92 against -98, so a little hair shows above it. The 0.1 radii at both
    // ends draw the profile almost to a point and so close the shape.
    him.clay.add(turned(smoothed({{-92, 0.1, 0.1, -24},
                                  {-91, 15, 15, -24},
                                  {-82, 21, 21, -24},
                                  {-76, 19, 19, -23},
                                  {-68, 24, 24, -22},
                                  {-67, 0.1, 0.1, -22}})),
                 head, gold, 8, {.gloss = 1});
    // The pin runs at height -80, through the crown, and reaches 34 to each side. The crown is at
    // most 24 wide there, so 10 is left sticking out at either end.
    him.clay.add(tube({{{-34, -80, -24}, 2.8}, {{34, -80, -24}, 2.8}}), head, gold, 9, {.gloss = 1});
    const Brocade silk{white, silver, "waves", 30};
    robe(him, silk, 0.4, [&](cairo_t* sheet) { lapels(sheet, red, gold, 22); });
    const Border border{red, gold, 0.16, "vine"};
    // Each hand is placed by its own numbers close to the last point of its sleeve, for example
    // 76, 314 beside 72, 316. Nothing links the two, so a wrist that moves needs its hand moved as
    // well.
    const auto arms = [&](Clay& clay) {
        robeSleeve(clay, {{him.shoulder(Side::right), 33}, {{-4, 340, 40}, 32, 10}, {{72, 316, 90}, 19, 34}}, silk,
                   border, 10);
        addHand(clay, {Gesture::pluck, false, true, hero.skin}, {{76, 314}, 0.98, 176, -30, 124, 100}, 12);
        robeSleeve(clay, {{him.shoulder(Side::left), 33}, {{312, 364, 60}, 33, 14}, {{262, 308, 120}, 19, 56}}, silk,
                   border, 20);
        addHand(clay, {Gesture::point, true, true, hero.skin}, {{261, 304}, 1.04, 16, 0, -6, 130}, 22);
    };
    arms(him.clay);
    him.draw();

    // The table of strings: its lacquer, thirteen marks of shell, seven strings, and the one that sounds.
    const Line cloth = {{-10, 396}, {310, 380}, {310, 440}, {-10, 440}};
    cel(cr, cloth, red, {0, {}, 3.2});
    // The weave is clipped to the cloth, and the boards painted next cover the upper part of it,
    // so only the strip below them stays visible.
    within(cr, cloth, [&] { weave(cr, "medallions", gold.alpha(0.8), 46); });
    cel(cr, {{-10, 346}, {310, 326}, {310, 390}, {-10, 410}}, lacquer, {0, {}, 3.4});
    cel(cr, {{-10, 340}, {310, 320}, {310, 376}, {-10, 396}}, rgb(0x7a3222), {0, {}, 2.4});
    // The marks follow the slope of the table. Its edge rises 20 over a width of 320, which is
    // 1.94 for a step of 31, so the last mark, at i = 9, lands at 295, 372.5 and keeps the same
    // distance from the edge as the first.
    for (int i = 0; i < 10; ++i) disc(cr, 16 + i * 31, 390 - i * 1.94, 2.8, kPaper);
    // The strings lie 6 apart and thicken from 1.4 to 2.36 towards the viewer. The middle one, i =
    // 3, is the brighter one. The last starts at y 382 on the left, still above the board's lower
    // edge at 396.
    for (int i = 0; i < 7; ++i)
        wire(cr, {{-10, 346 + i * 6.0}, {310, 326 + i * 6.0}}, 1.4 + i * 0.16, i == 3 ? rgb(0xfff2c0) : rgb(0xe8cfa0));

    // Hands and sleeves lie on it.
    Clay before(cr);
    // The same arms once more, now above the table and its strings. The numbers must match the
    // first drawing exactly, which is why both go through the one lambda; otherwise the sleeves
    // would break where the two meet.
    arms(before);
    // With antialiasing on, the edge of the clip below would leave half-covered pixels, and a
    // faint seam would run across the sleeves where the second drawing joins the first.
    cairo_set_antialias(cr, CAIRO_ANTIALIAS_NONE);
    // The clip starts 2 above the table's far edge, 338 against 340 on the left and 318 against
    // 320 on the right. Above it the first drawing of the arms stays as it is; below it the second
    // one covers the table.
    within(cr, {{-10, 338}, {310, 318}, {310, 440}, {-10, 440}}, [&] { before.draw(2.6); });
    shine(cr, {290, 240}, 130, rgb(0xff8a2a).alpha(0.4));
}

// The figure, jar and cup are modelled together in one clay, so they can overlap by depth. The
// label, the spilling wine and the loose hair are painted flat on top afterwards.
void guoJia(cairo_t* cr, const Hero& hero) {
    const Color blue = rgb(0x34628e), thread = rgb(0x5b8cb8), white = rgb(0xeef0ee), silver = rgb(0xd4dce2),
                black = kDarkHair, skin = hero.skin, gold = kGold, glazed = rgb(0x3a2420), wine = rgb(0xb82840),
                clay = rgb(0xa8683c);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.2,
                .jaw = 0.94,
                .chin = 0.86,
                .nose = 0.6,
                .brow = 0.85,
                .cheek = 0.1,
                .tilt = -0.1,
                .slant = -0.3,
                .raise = 0.4,
                .arch = 1,
                .open = 0.6,
                .wink = 0.85,
                .lookX = 0.35,
                .lookY = 0,
                .wide = 0.3};
    // Wine and fever, and nights without sleep.
    him.face.marks = [&](cairo_t* face) {
        // One calm line for a mouth; a corner of it knows better.
        const Color lip = mix(skin, rgb(0xb84a48), 0.5);
        // A soft patch in the skin's own colour, laid twice to make it denser, clears the place
        // for the mouth. It has to come before the lips, or it would veil them.
        for (const double x : {-4.0, 4.0}) glow(face, x, 42, 9, skin), glow(face, x, 42, 9, skin);
        fill(face, closedCurve({{-9, 41.6, sharp}, {-3, 39}, {1, 40}, {5, 38.4}, {12, 37.6, sharp}, {2, 43}}), lip);
        fill(face, closedCurve({{-7, 42.4, sharp}, {2, 43}, {10, 39.6, sharp}, {6, 47}, {-2, 47.4}}),
             lighter(lip, 0.2));
        stroke(face, curve({{-10, 41.4}, {-1, 42.8}, {7, 41}, {13, 36}}), 2.6, darker(skin, 0.85));
        // A nose that one line says.
        for (const double x : {-5.0, 5.0}) glow(face, x, 24, 9, skin), glow(face, x, 24, 9, skin);
        stroke(face, curve({{-4, 26}, {0, 27.6}, {4, 26}}), 1.8, darker(skin, 0.7));
        // Flush and shadow are written for one side only, and side mirrors them: the line under
        // the eye runs from 12 to 27 on one half and from -12 to -27 on the other.
        for (const double side : {-1.0, 1.0}) {
            glow(face, side * 26, 18, 14, rgb(0xe0405a).alpha(0.2));
            stroke(face, curve({{side * 12, 8}, {side * 19, 10.5}, {side * 27, 7}}), 3.4, rgb(0x7a5a8a).alpha(0.3));
        }
    };
    him.frame = {.broad = 0.84, .deep = 0.9, .belly = 0.74};
    him.stand({168, 142}, 1.12, 14, -2, 19, 10, -6, 9);
    const Stance& head = him.head;
    // The end point also decides which side of the head a lock grows from: x above 150 roots it at
    // 30, otherwise at -34, as for the one ending at 92. For 286, 240 the path goes through 247.3,
    // 170 and 294, 205.
    for (const auto& [x, y, wide] :
         {std::tuple{286.0, 240.0, 34.0}, {258.0, 238.0, 34.0}, {300.0, 200.0, 30.0}, {92.0, 262.0, 32.0}})
        lock(cr, {head(x > 150 ? 30 : -34, -30, -26), {(x * 2 + 170) / 3, 170}, {x + 8, (y + 170) / 2}, {x, y}}, wide,
             black, 3);
    him.addBust();
    comb(him, -56, 18, 5, 0);
    // Two robes: the white one hangs open, the blue one has slipped from his shoulder.
    robe(him, {white, silver, "clouds", 36}, 0.4, [&](cairo_t* sheet) {
        // The two edges start 50 apart at the neck and share their last point, -14, 176, so the
        // opening narrows to nothing at the waist. The braids below run along the same two lines
        // and stay on the hem if the curves change.
        const Line left = curve({{24, -26}, {22, 20}, {8, 90}, {-14, 176}}),
                   right = curve({{-26, -26}, {-28, 30}, {-24, 100}, {-14, 176}});
        const Line open = strip(left, right);
        fill(sheet, open, skin);
        // Clipped to the opening, so the shading of chest and ribs may overshoot its edges without
        // staining the white robe.
        within(sheet, open, [&] {
            fill(sheet, closedCurve({{-30, -30}, {-26, 40}, {-12, 176}, {-10, 176}, {-14, 90}, {-14, 20}}),
                 blush(skin));
            stroke(sheet, curve({{2, 12}, {12, 4}, {26, 6}}), 2.6, darker(skin, 0.5));
            stroke(sheet, curve({{-4, 12}, {-14, 6}, {-28, 10}}), 2.6, darker(skin, 0.5));
            stroke(sheet, curve({{-2, 44}, {-5, 80}, {-10, 120}}), 2.2, darker(skin, 0.35));
            for (const double y : {66.0, 84.0, 102.0})
                stroke(sheet, curve({{2, y}, {10, y + 4}, {18, y + 2}}), 1.8, darker(skin, 0.25));
        });
        // A bead of jade on a cord.
        wire(sheet, curve({{20, -20}, {12, 44}, {-3, 88}, {-16, 44}, {-24, -20}}), 1.8, rgb(0x8a2a2a));
        bead(sheet, -3, 92, 7, rgb(0x4ab89a));
        // The trim comes after the cord of the pendant, so it hides the places where the cord goes
        // under the robe.
        for (const Line& edge : {left, right}) braid(sheet, edge, 12, silver, rgb(0x6a8098));
        // The blue robe is laid over the white one and leaves shoulder and chest free. The braid
        // further down retraces this edge with points of its own, for example -30, 196 beside -30,
        // 200, so both need changing together.
        const Line slipped = {{-160, -40}, {-62, -40}, {-48, 40},  {-46, 120},
                              {-30, 200},  {160, 230}, {160, 340}, {-160, 340}};
        fill(sheet, closedCurve(slipped), blue);
        within(sheet, closedCurve(slipped), [&] { weave(sheet, "medallions", thread, 44); });
        braid(sheet, curve({{-62, -40}, {-48, 40}, {-46, 120}, {-30, 196}, {40, 216}, {160, 226}}), 17, rgb(0x1e3c5c),
              gold);
    });
    // Colours, pattern and size repeat those of the blue cloth on the sheet above, so sleeve and
    // robe look cut from one piece.
    const Brocade silk{blue, thread, "medallions", 44};
    const Border hem{rgb(0x1e3c5c), gold, 0.16, "key"};
    // His arm lies round the jar; it holds him up.
    him.clay.add(turned(smoothed({{-66, 0.1, 0.1},
                                  {-65, 26, 26},
                                  {-56, 27, 27},
                                  {-50, 22, 22},
                                  {-40, 30, 30},
                                  {-16, 54, 54},
                                  {16, 62, 62},
                                  {60, 56, 56},
                                  {100, 40, 40}})),
                 {{222, 384}, 1.15, 0, -14, 8, 110},
                 [=](const Spot& spot) {
                     // The jar is coloured from the mouth down by how far along its profile a spot
                     // lies: first the striped red cover, then a patterned band, then the glaze.
                     // The tests run in that order, so each one only sees what the ones before it
                     // let through.
                     if (spot.along < 0.2)
                         return mix(rgb(0xb8282c), rgb(0x7a1a20), step(std::sin(spot.around * 150), 0.6));
                     // Adding along to around slants the pattern. At along 0.25, around 0.50 gives
                     // 30.0, whose remainder 0 is ink, while around 0.52 gives 30.6, whose
                     // remainder 0.6 is gold. About three tenths of the band is ink.
                     if (spot.along < 0.27)
                         return std::fmod(spot.around * 30 + spot.along * 60, 1.0) < 0.3 ? kInk : gold;
                     // The glaze has run.
                     const double low = 0.6 + 0.06 * std::sin(spot.around * 38) + 0.05 * std::sin(spot.around * 63 + 2);
                     // The two sines move the lower rim of the glaze between 0.49 and 0.71 of the
                     // profile. Above the rim the jar is glazed, just past it comes a thin ink
                     // line, and 0.008 further on the bare clay begins.
                     return mix(glazed, mix(kInk, clay, step(spot.along - low - 0.008, 0.006)),
                                step(spot.along - low, 0.006));
                 },
                 40, {.gloss = 1});
    robeSleeve(him.clay, {{him.shoulder(Side::left), 33}, {{312, 330, 120}, 32, 12}, {{268, 318, 200}, 20, 40}}, silk,
               hem, 60);
    addHand(him.clay, {Gesture::relaxed, true, true, skin}, {{268, 316}, 0.98, 186, -24, 236, 206}, 62);
    // The cup is fuller than his hand is steady.
    const Stance cup{{88, 248}, 1.04, 0, -16, -34, 150};
    // The cup's stance is fixed before the hand because three things hang on it: the fist that
    // holds it, the cup itself, and the lip from which the wine runs. Moving the cup moves all of
    // them, but not the sleeve, whose wrist has its own numbers.
    robeSleeve(him.clay, {{him.shoulder(Side::right), 33}, {{6, 350, 60}, 32, 14}, {{57, 275, 146}, 20, 28}}, silk, hem,
               50);
    addHand(him.clay, {Gesture::fist, false, true, skin}, holding({{cup.at.x, cup.at.y}, 0.98, 180, -62, 52, 150}), 52);
    // The profile does not simply run downwards. It begins with the surface of the wine at -46,
    // climbs to the rim at -52, and only then goes down the outside to stem and foot. That is why
    // the first 0.16 of the way is coloured as wine and the rest as the cup.
    him.clay.add(turned(smoothed({{-46, 0.1, 0.1},
                                  {-45, 24, 24},
                                  {-52, 29, 29},
                                  {-50, 31, 31},
                                  {-34, 28, 28},
                                  {-18, 14, 14},
                                  {-10, 6, 6},
                                  {34, 5, 5},
                                  {38, 14, 14},
                                  {42, 15, 15},
                                  {43, 0.1, 0.1}})),
                 cup, [=](const Spot& spot) { return spot.along < 0.16 ? wine : rgb(0x7ac0b0); }, 54, {.gloss = 1});
    him.draw();
    // "Wine", should anyone doubt it.
    cairo_save(cr);
    // Cairo applies the last of these calls to the points first. The label's centre, 73, 362, is
    // moved to the origin, then scaled, turned, and set down at 186, 392. Done in another order,
    // the label would swing away from the jar instead of turning in place.
    cairo_translate(cr, 186, 392), cairo_rotate(cr, 0.12), cairo_scale(cr, 0.9, 0.9), cairo_translate(cr, -73, -362);
    cel(cr, {{50, 336}, {96, 336}, {96, 388}, {50, 388}}, rgb(0xc8302a), {0, {}, 2.6});
    // The strokes use the label's own coordinates, before the transform. They stay between 56 and
    // 90 across, which leaves 6 to the label's edge on both sides for a brush 3.8 wide.
    for (const Line& brush : {Line{{66, 348}, {90, 348}}, Line{{69, 356}, {69, 378}}, Line{{87, 356}, {87, 378}},
                              Line{{69, 356}, {87, 356}}, Line{{69, 367}, {87, 367}}, Line{{69, 377}, {87, 377}},
                              Line{{75, 348}, {75, 362}}, Line{{82, 348}, {82, 362}}, Line{{58, 348}, {62, 352}},
                              Line{{56, 358}, {60, 362}}, Line{{56, 378}, {63, 368}}})
        stroke(cr, brush, 3.8, rgb(0xf8e8c0));
    // From here on points are sheet coordinates again. Without this the stream and the hair would
    // be drawn shifted and tilted like the label.
    cairo_restore(cr);
    // A point on the cup's rim, given in the cup's own measure: 26 to the side and 12 forward make
    // a radius of 28.6, next to the 29 of the profile at its top. The whole stream is built from
    // this point and follows the cup.
    const Point lip = cup(-26, -49, 12);
    // What runs over the lip gathers in one thread.
    const Line stream = closedCurve({{lip.x + 9, lip.y - 7, sharp},
                                     {lip.x - 3, lip.y + 5},
                                     {lip.x - 5, lip.y + 40},
                                     {lip.x - 4, lip.y + 130, sharp},
                                     {lip.x - 8, lip.y + 40},
                                     {lip.x - 11, lip.y + 10},
                                     {lip.x - 5, lip.y - 3, sharp}});
    fill(cr, stream, wine), ring(cr, stream, 1.3, darker(wine, 0.4));
    stroke(cr, curve({{lip.x - 3, lip.y}, {lip.x - 8, lip.y + 14}, {lip.x - 6.6, lip.y + 60}}), 1.5, rgb(0xffd8dc));
    // Nobody has combed him today: strands fall from a parting, and two of them over his face.
    for (const double side : {-1.0, 1.0}) {
        // Strands of one side are collected first and handed to hank() together, so they are drawn
        // as one body of hair. They begin at x 0, on the parting, and side only mirrors the points
        // after that. The first row on the left runs through 0, -77 and -28, -64.8 and -46, -26 to
        // -47, 20.
        std::vector<Strand> strands;
        for (const auto& [top, z, crown, temple, low] : {std::tuple{-77.0, -10.0, -24.0, -36.0, 20.0},
                                                         {-77.0, 12.0, -4.0, -18.0, 44.0},
                                                         {-70.0, 30.0, 16.0, 2.0, 26.0},
                                                         {-59.0, 45.0, 34.0, 19.0, 52.0},
                                                         {-56.0, 52.0, 50.0, 36.0, 8.0}})
            strands.push_back({{head(0, top, z), head(side * 28, top * 0.4 - 34, crown), head(side * 46, -26, temple),
                                head(side * 47, low, temple - 8)},
                               25});
        hank(cr, strands, black);
    }
    lock(cr, {head(2, -58, 46), head(-20, -52, 54), head(-37, -28, 46), head(-40, 16, 42)}, 11, black, 2);
    lock(cr, {head(2, -58, 46), head(22, -46, 52), head(38, -16, 43), head(41, 22, 34)}, 12, black, 2);
}

// The map divides the drawing. The hair at his back and the figure with his right sleeve go under
// it; the left sleeve and both hands go over it in a second clay, and the firelight comes after
// them.
void luXun(cairo_t* cr, const Hero& hero) {
    const Color night = rgb(0x1f4c5e), thread = rgb(0x3c7c8a), gold = rgb(0xe8b04a), black = rgb(0x2a1c20),
                paper = rgb(0xf0dcae), ember = rgb(0xff8a2a), red = rgb(0xb8282c);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.05,
                .jaw = 0.96,
                .nose = 0.9,
                .brow = 0.8,
                .tilt = 0.3,
                .slant = 0.25,
                .open = 0.95,
                .lookX = -0.35,
                .lookY = -0.35,
                .smile = 0.6,
                .smirk = 0.5};
    him.frame = {.broad = 0.94};
    him.stand({134, 150}, 1.14, -14, -14, 12, -14, -8, 6);
    const Stance& head = him.head;
    const Point nape = head(-30, -30, -40);
    // Painted straight on the sheet before the figure is drawn, so the tail of hair hangs behind
    // his shoulder. The strands share one root at the nape and fan out to end at heights 176, 214
    // and 246.
    hank(cr,
         {{{nape, {62, 146}, {36, 186}, {-8, 176}}, 34},
          {{nape, {74, 166}, {58, 222}, {14, 246}}, 34},
          {{nape, {68, 156}, {48, 206}, {-4, 214}}, 36}},
         black);
    him.addBust();
    comb(him, -44, 16, 5);
    him.clay.add(turned({{-96, 0.1, 0.1, -22}, {-94, 10, 10, -22}, {-84, 17, 17, -20}, {-62, 16, 16, -16}}), head,
                 combed(black), 7, {});
    // A crown as narrow as his rank, which nobody believes yet.
    him.clay.add(turned(smoothed({{-92, 0.1, 0.1, -18},
                                  {-91, 17, 25, -18},
                                  {-84, 21, 27, -18},
                                  {-70, 20, 23, -17},
                                  {-62, 25, 26, -16},
                                  {-61, 0.1, 0.1, -16}})),
                 head, rgb(0x3f9a86), 8, {.gloss = 1});
    him.clay.add(tube({{{-46, -78, -18}, 2.4}, {{46, -78, -18}, 2.4}}), head, gold, 9, {.gloss = 1});
    robe(him, {night, thread, "clouds", 40}, 0.4, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 20); });
    const Brocade cloth{night, thread, "clouds", 40};
    const Border border{rgb(0x7a1f22), gold, 0.15, "key"};
    // This hand is used in two places: its position ends the sleeve here, and the hand itself is
    // added only after the map is painted. Kept in one constant, sleeve and fist still meet
    // although the paper lies between them.
    const Stance crumples = holding({{36, 340}, 1.05, 180, -66, 84, 100});
    robeSleeve(
        him.clay,
        {{him.shoulder(Side::right), 36, 6}, {{-20, 392, 40}, 32, 16}, {{crumples.at.x, crumples.at.y, 90}, 22, 30}},
        cloth, border, 10);
    him.draw();
    for (const double side : {-1.0, 1.0})
        lock(cr, {head(side * 16, -50, 44), head(side * 38, -26, 42), head(side * 42, 14, 34), head(side * 37, 54, 34)},
             9, black, 3);

    // The map: a river, mountains, and the camps that stand as close as beads on a cord.
    const Line map = closedCurve({{20, 292, sharp},
                                  {84, 302},
                                  {164, 288, sharp},
                                  {176, 312},
                                  {164, 334},
                                  {180, 356},
                                  {170, 410, sharp},
                                  {90, 418},
                                  {14, 408, sharp},
                                  {26, 344}});
    shadeUnder(cr, map);
    cel(cr, map, paper, {8, {}, 3});
    // River, hills, camps and scorching all run past the paper's edge in places; the clip cuts
    // them off along its outline.
    within(cr, map, [&] {
        fill(cr, closedCurve({{10, 286}, {50, 290}, {40, 420}, {0, 420}}), darker(paper, 0.16));
        for (const double off : {0.0, 5.0, 10.0})
            stroke(cr, curve({{20, 346 + off}, {64, 332 + off}, {100, 366 + off}, {140, 354 + off}, {184, 376 + off}}),
                   3.4, rgb(0x5a92a8));
        // Each hill is drawn twice, full size and then half size inside itself, with the line
        // thinning from 3.4 to 2.0.
        for (const auto& [x, y] :
             {std::pair{58.0, 316.0}, {74.0, 322.0}, {44.0, 322.0}, {134.0, 396.0}, {150.0, 402.0}})
            for (const double s : {1.0, 0.5})
                stroke(cr, curve({{x - 10 * s, y + 8}, {x - 2, y - 8 * s}, {x + 3, y - 3 * s}, {x + 10 * s, y + 8}}),
                       2.8 * s + 0.6, rgb(0x5a4230));
        const Line road = curve({{88, 330}, {112, 340}, {132, 326}, {156, 332}, {178, 322}});
        wire(cr, road, 2, red);
        // The tents stand on every sixth point of the sampled road, so their spacing follows the
        // curve and changes with its shape. The red triangle sits inside the black one and leaves
        // a dark rim.
        for (std::size_t k = 0; k < road.size(); k += 6) {
            const Point& p = road[k];
            fill(cr, {{p.x - 6, p.y + 4}, {p.x, p.y - 8}, {p.x + 6, p.y + 4}}, kInk);
            fill(cr, {{p.x - 4, p.y + 3}, {p.x, p.y - 5}, {p.x + 4, p.y + 3}}, red);
        }
        // What the fire has reached of it.
        const Line edge = curve({{166, 284}, {178, 312}, {166, 334}, {182, 358}, {172, 414}});
        // The widths go from 40 down to 7 along the same edge, so each stroke covers the middle of
        // the one before and leaves its outer part as a band: scorched, brown, charred, glowing.
        // In the reverse order only the widest would be seen.
        for (const auto& [reach, color] :
             {std::pair{40.0, rgb(0xc88a48)}, {28.0, rgb(0x8a4a22)}, {17.0, rgb(0x3a1a14)}, {7.0, ember}})
            wire(cr, edge, reach, color);
    });
    // These flames are painted after the clip has ended, so they can rise beyond the paper.
    for (const auto& [x, y, high] : {std::tuple{170.0, 336.0, 44.0}, {172.0, 304.0, 30.0}, {176.0, 366.0, 30.0}})
        blaze(cr, {x, y}, high * 0.7, high, 6);

    // One hand holds it, over the other stands the fire.
    Clay front(cr);
    robeSleeve(front, {{{252, 290, 10}, 32, 4}, {{292, 392, 50}, 30, 20}, {{268, 336, 110}, 22, 60}}, cloth, border,
               30);
    addHand(front, {Gesture::open, true, false, hero.skin}, {{272, 328}, 1.02, -64, 8, -78, 130}, 32);
    // The fist closes over the edge of the map at the place where the sleeve underneath it ends.
    addHand(front, {Gesture::fist, false, true, hero.skin}, crumples, 6);
    front.draw(2.6);
    const Point fire{226, 306};
    // All that is light here comes from it.
    shine(cr, {fire.x - 14, fire.y - 60}, 170, rgb(0xff9a3c).alpha(0.62));
    shine(cr, {178, 338}, 60, ember.alpha(0.4));
    // The flame is painted after the light it casts, so the glow colours hands, face and map but
    // does not tint the fire itself. The light's centre, 212, 246, is derived from the foot of the
    // flame and moves with it.
    blaze(cr, fire, 84, 190, 22);
    for (const auto& [x, y, r] :
         {std::tuple{206.0, 200.0, 2.6}, {250.0, 176.0, 3.2}, {236.0, 150.0, 2.2}, {262.0, 210.0, 2.0}})
        disc(cr, x, y, r, rgb(0xffc860));
}

/// A twig with its leaves, dried or fresh.
void herb(cairo_t* cr, Point root, Point tip, Color leaf, double size) {
    // The bend is always towards larger x, whichever way the twig points. From 264, 290 to 246,
    // 186 with size 24, the middle moves from 255 to 264.6.
    const Point middle{(root.x + tip.x) / 2 + size * 0.4, (root.y + tip.y) / 2};
    const Line stem = curve({root, middle, tip});
    rod(cr, stem, 3.4, 1.6, darker(leaf, 0.3));
    // The first leaves sit at the fourth point, so the foot of the stem stays bare, and a stem of
    // three points or fewer gets none. The step is odd, so i changes between odd and even each
    // time, and that is what alternates the two leaf colours.
    for (std::size_t i = 3; i < stem.size(); i += 3) {
        const Point& p = stem[i];
        for (const double side : {-1.0, 1.0}) {
            // The direction is that of the whole twig, not of the stem at this point, so leaves on
            // one side are parallel. Each pair spreads 0.9 radians, about 52 degrees, to either
            // side.
            const double a = std::atan2(tip.y - root.y, tip.x - root.x) + side * 0.9;
            // Measures from the leaf's foot, in units of size and turned to its direction. With
            // size 24 the tip is 24 away, and the two flanks at 0.6 and 0.4 radians bulge about
            // 5.6 to each side.
            const auto at = [&](double r, double off) {
                return Point{p.x + std::cos(a + off) * r * size, p.y + std::sin(a + off) * r * size};
            };
            Point end = at(1, 0);
            end.sharp = true;
            cel(cr, closedCurve({{p.x, p.y, sharp}, at(0.6, -0.4), end, at(0.6, 0.4)}),
                i % 2 ? leaf : lighter(leaf, 0.2), {1.6, {}, 1.9});
        }
    }
}

// The hero passed in is not used: the skin is set in the face and read back from there for the
// hands, so one change recolours them all. Herbs, upper staff and gourd are drawn before the
// figure and the needle hand after it.
void huaTuo(cairo_t* cr, const Hero&) {
    const Color moss = rgb(0x6f7a4a), thread = rgb(0x848f5a), white = rgb(0xeae6de), gourd = rgb(0xd89a3a),
                linen = rgb(0xdccda6), brown = rgb(0x6a4428), red = rgb(0xb8282c);
    Figure him(cr);
    him.face = {.skin = rgb(0xe8b890),
                .hair = white,
                .age = 1,
                .width = 1.02,
                .jaw = 0.94,
                .nose = 1.3,
                .brow = 0.5,
                .cheek = -0.2,
                .slant = -0.3,
                .raise = 0.9,
                .open = 1.75,
                .wink = 0.06,
                .pupil = 1.25,
                .lookX = -1.2,
                .lookY = -0.4,
                .smile = 0.55,
                .smirk = 0.5,
                .beard = 0.5};
    him.frame = {.broad = 0.9, .deep = 1.2, .belly = 0.8};
    him.stand({160, 150}, 1.32, 14, 0, 12, 20, 0, 4);
    const Stance& head = him.head;
    // A gourd of medicine hangs on the staff over his shoulder, above what he dug today.
    for (const auto& [x, y, leaf] :
         {std::tuple{246.0, 186.0, rgb(0x5a8a4a)}, {296.0, 176.0, rgb(0x8a6a9a)}, {270.0, 168.0, rgb(0x7aa052)}})
        herb(cr, {264, 290}, {x, y}, leaf, 24);
    Clay behind(cr);
    behind.add(tube({{{262, 230, 0}, 7}, {{252, 14, 0}, 6}}), {}, rgb(0x7a4a26), 2, {.gloss = 0.4});
    // The gourd gets its shape from the narrow place at -4, radius 15, between bulges of 24 and
    // 36. The red cord drawn after it is meant for that waist: at scale 1.2 it lies near y 87 and
    // reaches about 18 to either side of x 262.
    behind.add(turned(smoothed({{-62, 0.1, 0.1},
                                {-61, 5, 5},
                                {-50, 6, 6},
                                {-42, 17, 17},
                                {-28, 24, 24},
                                {-12, 18, 18},
                                {-4, 15, 15},
                                {8, 28, 28},
                                {28, 36, 36},
                                {48, 30, 30},
                                {58, 14, 14},
                                {60, 0.1, 0.1}})),
               {{262, 92}, 1.2, 0, 0, 8}, gourd, 3, {.gloss = 1});
    behind.draw(3);
    braid(cr, curve({{236, 86}, {262, 94}, {286, 90}}), 8, red, kGold);
    him.addBust();
    him.clay.add(cap(him.face, -38, 8, 4.5), head, linen, 6, {.folds = {8, 0.1, 1.1, 0.06}});
    him.clay.add(turned({{-90, 0.1, 0.1, -26}, {-88, 13, 13, -26}, {-78, 20, 20, -26}, {-64, 20, 22, -22}}), head,
                 linen, 7, {});
    const Brocade cloth{moss, thread, "bamboo", 34};
    const Border border{brown, rgb(0xd8b878), 0.12, "vine"};
    robe(him, cloth, 0.15, [&](cairo_t* sheet) { lapels(sheet, linen, kPaper, 20); });
    // The lower half of the staff stands in front of the robe, while the upper half was already
    // drawn behind him. Both pass x 262 with a radius near 7, and they overlap from y 216 to 230,
    // so the staff reads as one piece.
    him.clay.add(tube({{{274, 440, 90}, 7}, {{262, 216, 90}, 7}}), {}, rgb(0x7a4a26), 10, {.gloss = 0.4});
    // Both sleeves here start from fixed points and not from the figure's shoulders, so they do
    // not follow if the pose given to stand() changes.
    robeSleeve(him.clay, {{{250, 300, 30}, 34, 6}, {{300, 416, 60}, 30, 16}, {{286, 372, 80}, 23, 30}}, cloth, border,
               11);
    addHand(him.clay, {Gesture::fist, true, true, him.face.skin}, holding({{268, 330}, 1.12, 180, -60, -70, 110}, true),
            14);
    // This sleeve ends without a hand. The hand is added near its wrist in the front clay, so that
    // it can be drawn over the needle.
    robeSleeve(him.clay, {{{70, 300, 40}, 34, 6}, {{20, 410, 80}, 32, 24}, {{76, 340, 100}, 22, 60}}, cloth, border, 4);
    him.draw();
    beard(cr, head, white, {.chin = 92, .wide = 34, .lip = 44, .locks = 7, .wind = 6});
    // Brows like brushes: one helps to look, the other to aim.
    for (const auto& [side, up] : {std::pair{-1.0, 0.0}, {1.0, 17.0}}) {
        // The value up lifts the whole brow, and its top the most. With 17 the three heights go
        // from -9, -17, -10 to -19.2, -34, -23.6; with 0 the brow stays at rest. The last point
        // hangs from the end of the brow in sheet units.
        const Point root = head(side * 6, -9 - up * 0.6, 52), top = head(side * 24, -17 - up, 46),
                    end = head(side * 42, -10 - up * 0.8, 34);
        lock(cr, {root, top, end, {end.x + side * 8, end.y + 20}}, 19, white, 3);
    }
    Clay front(cr);
    addHand(front, {Gesture::pinch, false, true, him.face.skin}, {{78, 336}, 1.16, 150, 0, 6, 110}, 8);
    // The needle takes all the light there is.
    const Point eye{60, 286}, tip{92, 74}, grip{69, 226};
    // The golden grip has to lie on the line of the needle: at y 226 that line passes x 69.06,
    // hence 69. If either end of the needle moves, the grip must be worked out anew. Both are
    // drawn before the front clay, so the fingers close over them.
    rod(cr, {eye, tip}, 9, 5, {1, 1, 1});
    rod(cr, {eye, grip}, 15, 10, kGold);
    front.draw(2.8);
    glow(cr, tip.x, tip.y, 40, rgb(0xfff4c0).alpha(0.8)), shine(cr, tip, 110, rgb(0xfff2c0).alpha(0.5));
    for (int i = 0; i < 4; ++i) {
        // Every line passes through the tip, so four of them give eight rays. Even ones, upright
        // and level, reach 30; the diagonals reach 14.
        const double a = i * std::numbers::pi / 4, r = i % 2 ? 14 : 30;
        stroke(cr,
               {{tip.x - std::cos(a) * r, tip.y - std::sin(a) * r}, {tip.x + std::cos(a) * r, tip.y + std::sin(a) * r}},
               4, {1, 1, 1});
    }
}

// Figure and cup come first, then the long beard, then the fish, and last the splash, which covers
// the fish's tail so that it seems to leap out of the cup. The hero passed in is not used.
void zuoCi(cairo_t* cr, const Hero&) {
    const Color violet = rgb(0x4c4290), thread = rgb(0x7a6cc4), white = rgb(0xeceaf0), gold = rgb(0xe8c060),
                wine = rgb(0xc02c4c), deep = rgb(0x2c2458), jade = rgb(0x8ac8c0);
    Figure him(cr);
    him.face = {.skin = rgb(0xe8c4a4),
                .hair = white,
                .age = 1,
                .width = 1.04,
                .jaw = 0.92,
                .nose = 1.35,
                .brow = 1.8,
                .cheek = 0.2,
                .slant = -0.3,
                .raise = 0.4,
                .arch = 1.6,
                .open = 1.2,
                .wink = 0,
                .lookX = 0.3,
                .smile = 1,
                .smirk = 0.8,
                .mouth = 0.5,
                .hairline = 9};
    him.face.marks = [](cairo_t* skin) {
        glow(skin, 0, 18, 14, rgb(0xe0506a).alpha(0.6));
        for (const double side : {-1.0, 1.0}) glow(skin, side * 27, 20, 13, rgb(0xe0506a).alpha(0.4));
    };
    him.frame = {.broad = 0.78, .deep = 0.9};
    him.stand({120, 178}, 1.14, -16, 2, -11, -8, 0, -4);
    const Stance& head = him.head;
    // Ends left of 120 grow from the left of the head, the others from the right. The second point
    // is pulled halfway towards the middle: for 28, 178 it is 74, 164.
    for (const auto& [x, y] : {std::pair{28.0, 178.0}, {22.0, 214.0}, {40.0, 244.0}, {206.0, 206.0}, {196.0, 232.0}})
        lock(cr, {head(x < 120 ? -32 : 32, 0, -14), {x * 0.5 + 60, y - 14}, {x, y}}, 30, white, 3);
    him.addBust();
    him.clay.add(
        turned({{-100, 0.1, 0.1, -10}, {-98, 10, 10, -10}, {-88, 17, 17, -10}, {-74, 17, 17, -10}, {-64, 12, 12, -10}}),
        head, combed(white), 7, {});
    him.clay.add(tube({{{-38, -92, -8}, 3}, {{38, -78, -8}, 3}}), head, rgb(0x7a4a26), 8, {});
    const Brocade cloth{violet, thread, "clouds", 42};
    const Border border{deep, gold, 0.14, "key"};
    robe(him, cloth, 0.1, [&](cairo_t* sheet) { lapels(sheet, deep, white, 20); });
    robeSleeve(him.clay, {{him.shoulder(Side::right), 32}, {{0, 400, 40}, 32, 16}, {{50, 366, 110}, 20, 50}}, cloth,
               border, 20);
    addHand(him.clay, {Gesture::two, false, true, him.face.skin}, {{52, 362}, 0.98, 10, 0, 4, 130}, 22);
    // Hand and cup share this stance and move together, but the fish and the splash have fixed
    // places on the sheet and would have to be moved by hand.
    const Stance cup{{236, 352}, 1, 0, -16, 6, 150};
    robeSleeve(him.clay, {{him.shoulder(Side::left), 32}, {{304, 420, 60}, 32, 14}, {{280, 380, 110}, 20, 40}}, cloth,
               border, 30);
    addHand(him.clay, {Gesture::fist, true, true, him.face.skin}, holding({cup.at, 0.98, 180, -62, -66, 150}, true),
            32);
    him.clay.add(turned(smoothed({{-46, 0.1, 0.1},
                                  {-45, 24, 24},
                                  {-52, 32, 32},
                                  {-50, 35, 35},
                                  {-34, 31, 31},
                                  {-18, 14, 14},
                                  {-10, 6, 6},
                                  {18, 6, 6},
                                  {27, 15, 15},
                                  {31, 19, 19},
                                  {32, 0.1, 0.1}})),
                 cup, [=](const Spot& spot) { return spot.along < 0.16 ? wine : jade; }, 34, {.gloss = 1});
    him.draw();
    std::vector<Strand> hairs;
    // The outer strands come first and the middle one last. The middle one is also the longest,
    // falling 134 from its root against 84 for the outermost. The tips drift right by 16 to 32,
    // more on the left side than on the right, so the beard gathers towards its end as if blown.
    for (const double side : {-1.0, 1.0, -0.7, 0.7, -0.4, 0.4, 0.0}) {
        const Point root = head(side * 20, 66 - std::abs(side) * 16, 42);
        hairs.push_back({{root,
                          {root.x + side * 8 + 2, root.y + 40},
                          {root.x + 8, root.y + 84},
                          {root.x - side * 8 + 24, root.y + 134 - std::abs(side) * 50}},
                         16});
    }
    hank(cr, hairs, white);
    // A white patch over the chin covers the roots of the strands, which start between 50 and 66
    // in the head's measure, so no skin shows between them.
    fill(cr,
         on(head, {{-21, 50, 42}, {-10, 56, 42}, {0, 62, 42}, {10, 56, 42}, {21, 50, 42}, {14, 72, 42}, {-14, 72, 42}}),
         white);
    // The long hair of the chin is already there, so chin and locks are zero in this call and only
    // the lip is given a length.
    beard(cr, head, white, {.chin = 0, .lip = 60, .locks = 0, .wind = 8});

    // Who asks him for fish gets one.
    const Color scales = rgb(0xf0802c), belly = rgb(0xfff0d0);
    // Bends the fish: points are written for a straight body along y, head at the negative end,
    // then pushed sideways by a sine, enlarged by 1.15 and moved to 238, 192. The eye at 1, -68
    // lands near 222, 114. Every part goes through here, so fins and scales bend with the body.
    const auto at = [&](double x, double y, bool edged = false) {
        return Point{238 + (x + 15 * std::sin(y / 42)) * 1.15, 192 + y * 1.15, edged};
    };
    // The back fin and the tail are painted before the body, which then covers their bases and
    // hides the join.
    cel(cr,
        closedCurve({at(20, -52, sharp), at(42, -40), at(50, -14, sharp), at(40, -2), at(36, 16, sharp), at(16, 14)}),
        darker(scales, 0.2), {4, {}, 2.8});
    // The lowest tip, at 84, comes to y 288.6 on the sheet. The splash painted later spans 267 to
    // 313 and hides it.
    cel(cr,
        closedCurve({at(-8, 44, sharp), at(-18, 62), at(-34, 84, sharp), at(-8, 76), at(4, 70), at(16, 80),
                     at(38, 82, sharp), at(20, 60), at(8, 44, sharp)}),
        darker(scales, 0.2), {4, {}, 2.8});
    const Line body = closedCurve({at(-7, -92, sharp), at(4, -90), at(19, -70), at(28, -36), at(23, 6), at(8, 48),
                                   at(-8, 48), at(-22, 6), at(-28, -36), at(-20, -68), at(-10, -82, sharp)});
    cel(cr, body, scales, {0, {}, 3});
    // The scales are woven over belly and back alike, then a plain patch covers them on the head,
    // which must stay smooth. The line after it follows the patch's lower edge as the gill.
    within(cr, body, [&] {
        fill(cr, closedCurve({at(-40, -96), at(-12, -80), at(-13, -40), at(-9, 6), at(-2, 52), at(-40, 52)}), belly);
        weave(cr, "waves", darker(scales, 0.35).alpha(0.8), 17);
        fill(cr, closedCurve({at(-40, -110), at(40, -110), at(34, -56), at(14, -46), at(-8, -46), at(-36, -56)}),
             scales);
        stroke(cr, curve({at(30, -60), at(13, -46), at(-8, -46), at(-30, -58)}), 4);
    });
    // The paint inside the body has covered the inner half of its outline, so the outline is drawn
    // again.
    contour(cr, body, 3);
    cel(cr, closedCurve({at(-4, -36, sharp), at(-16, -26), at(-36, -4, sharp), at(-14, -8), at(0, -22)}), scales,
        {4, {}, 2.6});
    const Point eye = at(1, -68), lips = at(-3, -90);
    // Lips and eye are stacked from large to small: ink first, then colour, so what remains of the
    // ink is the rim, 2.4 wide at the sides of the mouth and 1.8 round the eye.
    fill(cr, oval(lips.x, lips.y, 8.4, 6, -0.3), kInk), fill(cr, oval(lips.x, lips.y, 6, 3.8, -0.3), rgb(0x8a2418));
    disc(cr, eye.x, eye.y, 8.6, kInk), disc(cr, eye.x, eye.y, 6.8, kPaper), disc(cr, eye.x - 1.6, eye.y - 1, 3.4, kInk);
    // It leaves the wine in uproar.
    cel(cr, closedCurve({{203, 304}, {195, 292}, {183, 284}, {178, 274}, {187, 270}, {196, 279}, {206, 290},
                         {215, 293}, {219, 284}, {217, 272}, {224, 267}, {229, 275}, {230, 290}, {240, 296},
                         {248, 289}, {249, 278}, {257, 275}, {260, 284}, {261, 292}, {270, 288}, {277, 276},
                         {288, 270}, {293, 278}, {283, 288}, {274, 304}, {238, 313}}),
        wine, {4, {1, 0.8, 0.85, 0.9}, 2.8});
    for (const auto& [x, y, r] : {std::tuple{290.0, 236.0, 5.4},
                                  {222.0, 252.0, 3.8},
                                  {260.0, 260.0, 4.8},
                                  {190.0, 238.0, 5.0},
                                  {288.0, 120.0, 4.4},
                                  {206.0, 96.0, 4.0},
                                  {258.0, 66.0, 3.6}})
        bead(cr, x, y, r, wine);
}

// Each row ties a name to its painter. The point lies within 8 units on either axis of the one
// that painter gives to stand(), so a figure that is moved there should have its row checked too.
// Only the first row names a scene; the others leave that last member at its default.
constexpr Role kCounsel[] = {{"周瑜", {128, 148}, 108, zhouYu, sceneFireships},
                             {"郭嘉", {164, 148}, 106, guoJia},
                             {"陆逊", {142, 152}, 86, luXun},
                             {"华佗", {158, 146}, 124, huaTuo},
                             {"左慈", {124, 172}, 110, zuoCi}};

}  // namespace

// The span only points into the table. That is sound because the table lives as long as the
// program; an array local to this function would leave callers with a dangling view.
std::span<const Role> counsel() {
    return kCounsel;
}

}  // namespace art::inked

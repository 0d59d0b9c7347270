/*
 * Paints a face turned towards negative x, on a head whose proportions come from buildOf and whose
 * expression comes from moodOf. drawFaceOnHead is the way in: it lays the ear, the skin and the
 * clipped shading, draws the outline, and then calls the helpers for marks, nose, mouth, eyes and
 * brows, which paint over what is there. The mood bends lids, brows and mouth, while the hero's
 * sex, age and kind of face choose between variants in the helpers. Lower features multiply their
 * heights by the build's length and outer ones their widths by its width, so a new feature needs
 * the same factors to stay in place.
 */
#include <algorithm>
#include <map>

#include "PortraitHero.h"

namespace art::inked {
namespace {

/// What a mood does to a face. Brows rise at their outer end with `slant`; the mouth's corners with `smile`.
struct Mood {
    // y grows downwards, so a positive `browHeight` presses the brows onto the eyes and a negative
    // one lifts them. `open` is a factor on the height of both lids. `smile` is read for a shut
    // mouth; the open shapes have their corners built in.
    double slant, browHeight, open, smile;
    enum Mouth { shut, teeth, laugh, gasp } mouth;
};

// A mood that is not in the table gets the calm face, so the "calm" entry has to stay: `at` would
// throw without it. Some drawing code also compares hero.mood with a name directly, so renaming a
// mood here means renaming it there too.
Mood moodOf(const Hero& hero) {
    static const std::map<std::string, Mood> moods = {
        {"calm", {3, 0, 0.85, 0.5, Mood::shut}},  {"fierce", {10, 4, 1.12, -2.5, Mood::teeth}},
        {"proud", {5, -1, 0.7, 0.5, Mood::shut}}, {"sly", {6, 0, 0.6, 3, Mood::shut}},
        {"smile", {1, -2, 0.8, 3.2, Mood::shut}}, {"grim", {8, 3, 0.75, -3, Mood::shut}},
        {"laugh", {3, -3, 0.55, 4, Mood::laugh}}, {"sad", {-4, -1, 0.75, -2, Mood::shut}},
        {"gentle", {0, -2, 0.9, 2, Mood::shut}},  {"weary", {-2, 0, 0.6, -1, Mood::shut}},
        {"keen", {7, 2, 0.95, 0, Mood::shut}},    {"startled", {-2, -6, 1.3, -1, Mood::gasp}},
    };
    const auto found = moods.find(hero.mood);
    return found != moods.end() ? found->second : moods.at("calm");
}

// The skull above the eyes keeps its heights whatever the build, and only the points from the
// cheeks down stretch with `l`. The near jaw takes just 0.4 of a change in `j`, the far one all of
// it: j = 0.5 leaves 0.8 of the near side and half of the far side. `c` spreads the chin. At y =
// 58 * l it reaches from -23 to 15 with c = j = 1, but only from -17 to 6.5 with c = 0.5.
Line headLine(const Build& b) {
    const double w = b.width, l = b.length, j = b.jaw, c = b.chin;
    return closedCurve({{-26 * w, -56},
                        {-40 * w, -28},
                        {-41 * w, -11},
                        {-38 * w, 2},
                        {-39.5 * w, 15},
                        {-35 * w * (0.6 + 0.4 * j), 36 * l},
                        {-11 - 12 * c, 58 * l},
                        {-10 - 5 * c, 65 * l},
                        {-8 + 7 * c, 66 * l},
                        {-2 + 17 * c * j, 58 * l},
                        {33 * w * j, 35 * l},
                        {43 * w, 8},
                        {47 * w, -22},
                        {36 * w, -58},
                        {4, -72}});
}

// Both eyes come from this one routine. `x` turns a share of the way from inner to outer corner
// into a coordinate, and `side` is -1 where the outer corner lies to the left, so lashes and lid
// run outwards on either side.
void drawEye(cairo_t* cr, const Hero& hero, const Mood& mood, Point inner, Point outer) {
    const double side = outer.x > inner.x ? 1 : -1;
    const double width = std::abs(outer.x - inner.x);
    const double size = hero.woman ? 1.32 : 1;
    const double high = 6.6 * mood.open * size, low = 3.4 * mood.open * size;
    auto x = [&](double t) { return inner.x + (outer.x - inner.x) * t; };
    const Line upper = curve({inner, {x(0.3), inner.y - high * 0.95}, {x(0.66), outer.y - high * 0.8 + 1}, outer});
    const Line lower = curve({inner, {x(0.35), inner.y + low * 0.8}, {x(0.72), outer.y + low + 0.5}, outer});
    // The lower lid is appended backwards so that the outline goes out along one lid and home
    // along the other; in its own order the area would cross itself.
    Line white = upper;
    white.insert(white.end(), lower.rbegin(), lower.rend());

    fill(cr, white, rgb(0xfbf3e4));
    // The clip is what lets the lids cut the iris. A calm man's lids stand less than 5.61 + 2.89 =
    // 8.5 apart, but his iris is 10.4 across.
    within(cr, white, [&] {
        // The smaller iris of a startled or fierce hero leaves white showing around it, which
        // makes the stare.
        const double iris = (hero.woman ? 6.2 : 5.2) * (hero.mood == "startled" || hero.mood == "fierce" ? 0.82 : 1);
        // The shift of -1.2 is not mirrored, so both eyes look the same way.
        const double cx = x(0.5) - 1.2, cy = (inner.y + outer.y) / 2 - 0.6;
        disc(cr, cx, cy, iris, kInk);
        disc(cr, cx, cy + 1.6, iris * 0.62, mix(rgb(0x6b3a1e), hero.plume, hero.woman ? 0.35 : 0.15));
        disc(cr, cx, cy, iris * 0.42, kInk);
        // The lid's shadow is the lid's own curve, 2 lower. It lies over the iris, and the
        // highlight comes after it to stay bright.
        stroke(cr, moved(upper, 0, 2), 3.2, darker(hero.skin, 0.6).alpha(0.55));
        disc(cr, cx - 1.9, cy - 2.2, 1.6, {1, 1, 1});
    });
    // The upper lid carries the expression: it runs on past the corner.
    Line lid = {{inner.x - side * 1.5, inner.y + 1.5},
                {x(0.3), inner.y - high},
                {x(0.68), outer.y - high * 0.78 + 0.6},
                {x(1.0), outer.y - 0.4},
                {outer.x + side * width * (hero.woman ? 0.24 : 0.03), outer.y - (hero.woman ? 3 : 0)}};
    stroke(cr, curve(lid), hero.woman ? 4.4 : 3.9);
    // Sample 10 of the lower lid serves as its height near x(0.35). This ties the line to how
    // densely `curve` samples, so check it if that changes.
    stroke(cr, curve({{x(0.35), lower[10].y + 0.4}, {x(0.72), outer.y + low + 0.9}, {x(1), outer.y + 0.4}}), 1.5,
           darker(hero.skin, 0.75));
    if (hero.woman) {
        stroke(cr, {{x(0.86), outer.y - 2}, {outer.x + side * 4.5, outer.y - 6.5}}, 1.8);
        stroke(
            cr,
            moved(curve({{x(0.45), inner.y - high}, {x(0.8), outer.y - high * 0.6}, {x(1.2), outer.y - 3}}), 0, -2.4),
            3, rgb(0xd0485a).alpha(0.55));
    } else {
        stroke(cr, curve({{x(0.15), inner.y - high - 1.5}, {x(0.6), outer.y - high - 2.5}, {x(1.05), outer.y - 4.5}}),
               1.3, darker(hero.skin, 0.6));
    }
    if (hero.age == Age::old) {
        for (const double drop : {4.5, 7.5})
            stroke(cr,
                   curve({{x(0.15), inner.y + low + drop - 2},
                          {x(0.55), outer.y + low + drop},
                          {x(0.95), outer.y + low + drop - 3}}),
                   1.4, darker(hero.skin, 0.5));
        stroke(cr, {{outer.x + side * 3, outer.y}, {outer.x + side * 8, outer.y + 3}}, 1.4, darker(hero.skin, 0.55));
    }
}

// The corners arrive by value, so the mood can move them here without touching the caller's. A
// fierce brow (slant 10, browHeight 4) drops 4.5 + 4 = 8.5 at the inner end and rises 7.5 - 1.6 =
// 5.9 at the outer one. Top and bottom edge end in the same outer point, which tapers the brow,
// while at the inner end they are the full `thick` apart.
void drawBrow(cairo_t* cr, const Hero& hero, const Mood& mood, Point inner, Point outer) {
    const double dx = outer.x - inner.x;
    const double thick = (hero.woman ? 2.2 : hero.age == Age::young ? 6 : 5.2) * hero.brows;
    inner.y += mood.slant * 0.45 + mood.browHeight;
    outer.y += -mood.slant * 0.75 + mood.browHeight * 0.4;
    const double arch = hero.woman ? 3.2 : 2.2;
    const Line top = curve({{inner.x, inner.y - thick * 0.35},
                            {inner.x + dx * 0.55, (inner.y + outer.y) / 2 - arch - thick * 0.6},
                            {outer.x, outer.y}});
    const Line bottom = curve({{inner.x + dx * 0.03, inner.y + thick * 0.65},
                               {inner.x + dx * 0.5, (inner.y + outer.y) / 2 - arch + thick * 0.5},
                               {outer.x, outer.y}});
    Line area = top;
    area.insert(area.end(), bottom.rbegin(), bottom.rend());
    const Colour hair = hero.age == Age::old ? hero.hairColour : darker(hero.hairColour, 0.3);
    fill(cr, area, hair);
    if (hero.age == Age::old) {
        contour(cr, area, 1.5);
        // Long brows hang over the eye's corner.
        tress(cr,
              curve({{outer.x - dx * 0.25, outer.y - 1},
                     {outer.x + dx * 0.12, outer.y + 2},
                     {outer.x + dx * 0.2, outer.y + 17}}),
              curve({{outer.x - dx * 0.3, outer.y + 3},
                     {outer.x - dx * 0.02, outer.y + 6},
                     {outer.x + dx * 0.2, outer.y + 17}}),
              hair, 1, 1.4);
    } else if (hero.brows > 1.2) {
        // Bristles for heavy brows that are not old. The shares become samples 3, 7, 10 and 14 of
        // a line that runs 0.3 of the way between the two edges, so the roots lie inside the brow;
        // the line has to have at least 15 points.
        for (const double t : {0.2, 0.4, 0.6, 0.8}) {
            const Point root = between(top, bottom, 0.3)[static_cast<std::size_t>(t * 18)];
            stroke(cr, {root, {root.x + dx * 0.2, root.y - 6 * hero.brows}}, 2.4, hair);
        }
    }
}

/// Women and boys have soft features: short strokes, wide eyes.
bool isSoft(const Hero& hero) {
    return hero.woman || hero.face == "boy";
}

// The shadow beside the bridge is painted for everybody, at half strength on soft faces. Those
// then return early: a woman keeps just the stroke round the tip, a boy also gets a hint of bridge
// and nostril. Others get the heavy profile, its tip and nostril widened by `big`.
void drawNose(cairo_t* cr, const Hero& hero, double l) {
    const Colour line = darker(hero.skin, 0.82), shade = darker(hero.skin, 0.3);
    const double big = isSoft(hero) ? 0.74 : hero.face == "broad" || hero.face == "round" ? 1.2 : 1;
    const double tip = 23 * l;
    fill(cr,
         closedCurve(
             {{-15, -6, sharp}, {-13, 10}, {-6 * big, tip - 2}, {-8, tip + 4}, {-19, tip + 4, sharp}, {-19, 12}}),
         shade.alpha(isSoft(hero) ? 0.4 : 0.8));
    if (isSoft(hero)) {
        if (!hero.woman) {
            stroke(cr, curve({{-19.5, -7}, {-18.5, 1}, {-20, 7}}), 1.8, line);
            stroke(cr, curve({{-10, tip - 2}, {-8, tip + 1}, {-10, tip + 3.6}}), 1.6, line);
        }
        stroke(cr, curve({{-22, tip - 5}, {-24.5, tip}, {-21, tip + 3}, {-16, tip + 2.6}}), 2, line);
        return;
    }
    stroke(cr, curve({{-19, -8}, {-18.5, 2}, {-22, 12}, {-26 * big, tip - 2}, {-24 * big, tip + 3}, {-18, tip + 4}}),
           2.9, line);
    stroke(cr, curve({{-18, tip + 4}, {-13, tip + 2.5}, {-9, tip + 4}}), 2.2, line);
    stroke(cr, curve({{-9, tip - 6}, {-4.5 * big, tip - 1}, {-7, tip + 4}}), 2.3, line);
}

// The open mouths are finished and returned from first, so the code at the end deals with shut
// ones alone. Everything hangs on `y`, which moves down with the length of the face.
void drawMouth(cairo_t* cr, const Hero& hero, const Mood& mood, double l) {
    const double y = 41.5 * l, up = mood.smile;
    const Colour line = darker(hero.skin, 0.85);
    const Colour lip = hero.woman ? rgb(0xc42b3a) : mix(hero.skin, rgb(0x8a4a34), 0.42);
    if (mood.mouth == Mood::gasp) {
        cel(cr, oval(-12, y + 3, 9, 6.5, -0.1), rgb(0x5c1518), {0, {}, 3});
        fill(cr, closedCurve({{-18, y - 1, sharp}, {-12, y - 3}, {-5, y - 1.4, sharp}, {-12, y + 0.6}}), rgb(0xf7efdd));
        return;
    }
    if (mood.mouth != Mood::shut) {
        const double drop = mood.mouth == Mood::laugh ? 11 : 9;
        const Line gap = mood.mouth == Mood::laugh ? closedCurve({{-28, y - 3, sharp},
                                                                  {-15, y - 1},
                                                                  {5, y - 4, sharp},
                                                                  {-2, y + drop * 0.7},
                                                                  {-14, y + drop},
                                                                  {-24, y + drop * 0.6}})
                                                   : closedCurve({{-28, y + 5, sharp},
                                                                  {-25, y - 2},
                                                                  {-14, y - 4},
                                                                  {0, y - 3},
                                                                  {6, y + 7, sharp},
                                                                  {-3, y + drop - 1},
                                                                  {-14, y + drop - 2},
                                                                  {-24, y + drop - 1}});
        // The dark hollow goes first and the teeth are laid into it under a clip, so their plain
        // rectangles may overshoot the lips.
        fill(cr, gap, rgb(0x5c1518));
        within(cr, gap, [&] {
            fill(cr, {{-32, y - 8}, {12, y - 8}, {12, y + 1.5}, {-32, y + 2}}, rgb(0xf7efdd));
            // Bared teeth get a lower row from y + 5. The upper row ends near y + 2, so a dark
            // slit of about 3 remains between them; a laugh has no lower row and stays dark there.
            if (mood.mouth == Mood::teeth)
                fill(cr, {{-32, y + 5}, {12, y + 5}, {12, y + 12}, {-32, y + 12}}, rgb(0xefe3cc));
            for (double x = -25; x < 6; x += 5.5)
                wire(cr, {{x, y - 8}, {x, y + (mood.mouth == Mood::teeth ? 12 : 2)}}, 0.8, line);
        });
        // The outline waits until the clip is over, since inside it the outer half of the line
        // would be cut away.
        contour(cr, gap, 2.6);
        return;
    }
    if (hero.woman) {
        fill(cr,
             closedCurve({{-23, y - up * 0.4, sharp},
                          {-18, y - 3.4},
                          {-14.5, y - 2.2},
                          {-10, y - 3.4},
                          {-3, y - up * 0.5, sharp},
                          {-9, y + 4.4},
                          {-15, y + 5},
                          {-20, y + 3.2}}),
             lip);
        stroke(cr, curve({{-24, y - up * 0.5}, {-15, y + 0.6}, {-2, y - up * 0.6}}), 1.8, darker(lip, 0.65));
        disc(cr, -15, y + 2.6, 1.1, {1, 0.85, 0.8, 0.8});
        return;
    }
    fill(cr,
         closedCurve({{-24, y, sharp}, {-17, y - 2.6}, {-8, y - 2.4}, {0, y, sharp}, {-8, y + 4.6}, {-17, y + 4.6}}),
         lip.alpha(0.7));
    // Subtracting `up` lifts the corners for a positive smile. For grim (-3) the near corner sinks
    // by 2.1 and the far one by 3.
    stroke(cr, curve({{-26, y - up * 0.7}, {-20, y + 0.8}, {-9, y + 0.9}, {3, y - up}}), 3, line);
    stroke(cr, curve({{-20, y + 7}, {-13, y + 8}, {-6, y + 6.6}}), 1.7, darker(hero.skin, 0.5));
}

// Nothing here is clipped to the head, so marks near its edge have to be placed with care. They
// are laid before nose, mouth and eyes, which cover them where they meet.
void drawMarks(cairo_t* cr, const Hero& hero, const Build& b) {
    const Colour crease = darker(hero.skin, 0.55);
    const double l = b.length;
    if (!hero.woman && hero.age != Age::young) stroke(cr, curve({{-3, 27 * l}, {5, 33 * l}, {7, 42 * l}}), 1.9, crease);
    if (hero.age == Age::old) {
        for (const double y : {-24.0, -30.0}) stroke(cr, curve({{-32, y + 1}, {-14, y - 2}, {14, y + 1}}), 1.7, crease);
        stroke(cr, curve({{22, 20}, {20, 34}, {12, 44}}), 2, crease);
    }
    if (hero.face == "gaunt")
        fill(cr, closedCurve({{26, 18, sharp}, {14, 30}, {12, 46, sharp}, {24, 38}}), darker(hero.skin, 0.3));
    if (hero.mood == "fierce" || hero.mood == "grim") {
        stroke(cr, {{-17, -8}, {-15, -18}}, 2, crease);
        stroke(cr, {{-10, -8}, {-10, -16}}, 1.7, crease);
    }
    if (hero.woman) {
        glow(cr, 16, 19, 14, rgb(0xe8514c).alpha(0.32));
        glow(cr, -31, 18, 8, rgb(0xe8514c).alpha(0.3));
        // Many ladies paint a flower on the brow: three petals, or a flame.
        const Colour rouge = rgb(0xc8263a);
        // The seed settles the choice, so a lady keeps her flower from one drawing to the next: 6
        // % 3 = 0 gives petals, 7 % 3 = 1 the flame, and 8 % 3 = 2 a bare brow.
        if (hero.dress != "peasant" && hero.seed % 3 == 0)
            for (const Point p : {Point{-14, -25}, Point{-17, -20.5}, Point{-11, -20.5}})
                disc(cr, p.x, p.y, 2.3, rouge);
        else if (hero.dress != "peasant" && hero.seed % 3 == 1)
            for (const double lean : {-5.0, 0.0, 5.0})
                fill(cr,
                     closedCurve({{-14, -18, sharp},
                                  {-16 + lean * 0.7, -24},
                                  {-14 + lean, lean == 0 ? -32.0 : -27.0, sharp},
                                  {-12 + lean * 0.7, -23}}),
                     rouge);
    }
    if (hero.extra == "warpaint")
        for (const double y : {14.0, 21.0, 28.0}) {
            // Each stripe has a long part on the far cheek and a short one at the near edge, with
            // the nose left free between them.
            stroke(cr, curve({{8, y}, {20, y + 1}, {33, y - 5}}), 4, rgb(0xd8402c));
            stroke(cr, {{-38, y - 3}, {-29, y}}, 3.6, rgb(0xd8402c));
        }
}

}  // namespace

// The order of the steps matters throughout, as each paints over the one before. The ear goes
// first so that the head's skin covers its root.
void drawFaceOnHead(cairo_t* cr, const Hero& hero) {
    const Build b = buildOf(hero);
    const Mood mood = moodOf(hero);
    const double w = b.width, l = b.length;
    const Colour shade = mix(darker(hero.skin, 0.3), rgb(0xa03c3c), 0.16);

    cel(cr, closedCurve({{40 * w, -10}, {49 * w, -14}, {54 * w, -2}, {50 * w, 14}, {43 * w, 22}, {39 * w, 12}}),
        hero.skin, {5, {}, 3});
    stroke(cr, curve({{45 * w, -6}, {50 * w, -3}, {45 * w, 8}}), 1.8, darker(hero.skin, 0.6));

    const Line head = headLine(b);
    fill(cr, head, hero.skin);
    within(cr, head, [&] {
        // Pushes the edge of the shade 8 further out on a woman's face, so that more of it lies in
        // the light.
        const double soft = hero.woman ? 8 : 0;
        // The shapes run on to x = 90, far outside the head, and rely on the clip to end at its
        // outline.
        fill(cr,
             closedCurve({{24 + soft, -80, sharp},
                          {28 + soft, -20},
                          {34 + soft, 4},
                          {25 + soft, 24 * l},
                          {13 + soft, 44 * l},
                          {-6, 60 * l},
                          {-20, 70 * l, sharp},
                          {90, 80, sharp},
                          {90, -80, sharp}}),
             shade);
        // The brow, the hair or the hat throws its shade on the forehead.
        fill(cr,
             closedCurve(
                 {{-60, -80, sharp}, {-60, -30, sharp}, {-30, -33}, {4, -38}, {40, -22, sharp}, {60, -80, sharp}}),
             shade);
        // A second, deeper tone along the far jaw and under the cheekbone gives the head its volume.
        const Colour deep = mix(darker(hero.skin, 0.5), rgb(0x7a2c3c), 0.25);
        fill(cr,
             closedCurve({{38 + soft, -14, sharp},
                          {41 + soft, 8},
                          {33 + soft, 30 * l},
                          {20 + soft, 50 * l},
                          {2, 64 * l},
                          {-10, 72 * l, sharp},
                          {90, 80, sharp},
                          {90, -14, sharp}}),
             deep.alpha(hero.woman ? 0.45 : 0.75));
        // The hollow under the cheekbone and the shade below the lip would harden a soft face, so
        // women and boys go without.
        if (!hero.woman && hero.face != "boy") {
            fill(cr, closedCurve({{31, 14, sharp}, {14, 22 * l}, {6, 36 * l, sharp}, {18, 34 * l}, {29, 28 * l}}),
                 deep.alpha(0.32));
            fill(cr, closedCurve({{-20, 49 * l, sharp}, {-12, 51 * l}, {-3, 48.5 * l, sharp}, {-12, 55 * l}}),
                 deep.alpha(0.4));
        }
        stroke(cr, curve({{-21, -6}, {-21, 4}, {-24, 14}}), 3.4, lighter(hero.skin, 0.55));
        stroke(cr, curve({{-2, 17}, {8, 19}, {17, 15}}), 4, lighter(hero.skin, 0.4).alpha(0.7));
        if (!hero.woman) {
            // Shades the sockets before the eyes are drawn, so that the whites lie on top.
            fill(cr, closedCurve({{-6, -9, sharp}, {8, -13}, {25, -8, sharp}, {20, -1}, {6, -2}}), shade.alpha(0.8));
            fill(cr, closedCurve({{-20, -8, sharp}, {-30, -11}, {-38, -6, sharp}, {-30, -1}}), shade.alpha(0.8));
        }
        fill(cr, closedCurve({{-38 * w, 8}, {-34 * w, 5}, {-31 * w, 14}, {-34 * w, 24}}), lighter(hero.skin, 0.45));
    });
    contour(cr, head, 3.5);

    drawMarks(cr, hero, b);
    drawNose(cr, hero, l);
    cairo_save(cr);
    // A narrow chin leaves less room for the mouth.
    cairo_translate(cr, -9, 0);
    // The moves by 9 make x = -9 the fixed point of the squeeze. A chin of 0.5 gives 0.45 + 0.25 =
    // 0.7, which brings a corner at -26 in to -9 - 0.7 * 17 = -20.9; from 1.1 on the mouth has its
    // full width. The restore below keeps the eyes and brows from being squeezed as well.
    cairo_scale(cr, std::min(1.0, 0.45 + 0.5 * b.chin), 1);
    cairo_translate(cr, 9, 0);
    drawMouth(cr, hero, mood, l);
    cairo_restore(cr);
    const double lift = hero.woman ? 3.5 : 3;  // how far the outer corner stands above the inner
    // The inner corners are fixed beside the nose and only the outer ones move with `w`. At w = 1
    // this eye is 16 wide and the far one 25, and its corner rises by just 0.7 of `lift`.
    drawEye(cr, hero, mood, {-20, 2}, {-36 * w, 2 - lift * 0.7});
    drawEye(cr, hero, mood, {-3, 2}, {22 * w, 2 - lift});
    drawBrow(cr, hero, mood, {-19.5, -12}, {-38 * w, -15});
    drawBrow(cr, hero, mood, {-5, -12}, {28 * w, -15});
}

}  // namespace art::inked

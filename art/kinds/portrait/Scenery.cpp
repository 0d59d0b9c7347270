/*
 * Paints the land behind a hero and the weather before him, in the colours and with the landmarks
 * of his faction. drawScenery goes from back to front: sky, orb, far ridge, landmark, near ground,
 * birds and clouds. One generator, seeded from the hero, is handed down through the helpers, so an
 * added, dropped or moved draw changes what comes after it. drawForeground has a generator of its
 * own and doesn't depend on the scenery having been drawn.
 */
#include "Scenery.h"

#include <cmath>
#include <map>
#include <random>

namespace art::inked {
namespace {

// The colours of a faction as 0xRRGGBB. The sky runs from top to low; a far ridge sinks into low
// and a near one into far, so each layer fades towards what lies behind it.
struct Sky {
    std::uint32_t top, low, sun, far, near;
};

// An unknown or empty faction gets the colours of "qun", which agrees with the last branch in
// drawScenery and drawForeground. That entry must stay, or at() throws. The map lives as long as
// the program, so the reference may be kept.
const Sky& skyOf(const Hero& hero) {
    static const std::map<std::string, Sky> skies = {
        {"wei", {0x17304f, 0xa8c4d6, 0xe9f1f2, 0x7695b0, 0x2c4a6c}},
        {"shu", {0x164436, 0xc3d9a4, 0xf4edc4, 0x74a57c, 0x205a43}},
        {"wu", {0x5a1218, 0xf0a04c, 0xffe2a0, 0xc4502f, 0x741c1c}},
        {"qun", {0x2f1a45, 0xd9a557, 0xf8dc94, 0x9a6a78, 0x4c2a52}},
    };
    const auto found = skies.find(hero.faction);
    return found != skies.end() ? found->second : skies.at("qun");
}

// Takes one number from the generator and maps it to one of 10000 steps from `from` up to, but not
// including, `to`: a raw 25000 between -8 and 8 gives 5000 steps, which is 0. The raw output of
// mt19937 is fixed by the standard, while the library's distributions may differ between
// platforms.
double dice(std::mt19937& random, double from, double to) {
    return from + (to - from) * (random() % 10000) / 10000.0;
}

void gradient(cairo_t* cr, Color top, Color low) {
    cairo_pattern_t* sky = cairo_pattern_create_linear(0, 0, 0, kHigh);
    // Below three quarters of the height the last colour simply goes on.
    cairo_pattern_add_color_stop_rgb(sky, 0, top.r, top.g, top.b);
    cairo_pattern_add_color_stop_rgb(sky, 0.75, low.r, low.g, low.b);
    cairo_set_source(cr, sky);
    cairo_paint(cr);
    cairo_pattern_destroy(sky);
}

/// A ridge of mountains that sinks into mist at its foot.
void ridge(cairo_t* cr, std::mt19937& random, double y, double height, double jagged, Color color, Color mist) {
    // The outline starts and ends on the bottom edge, beyond both sides of the picture, so the
    // ends of the ridge never show.
    Line line{{-20, kHigh, sharp}};
    // Peaks stand 32 apart and stray less than 8 either way on average spacing, so neighbours keep
    // at least 16 between them and the outline doesn't turn back.
    for (double x = -20; x <= kWide + 40; x += 32)
        line.push_back({x + dice(random, -8, 8), y - dice(random, 0, height), jagged > 0.5});
    line.push_back({kWide + 40, kHigh, sharp});
    const Line area = closedCurve(line);
    // Drops any path left over, which the fill would otherwise take in.
    cairo_new_path(cr);
    trace(cr, area);
    // The colour is full at the highest possible peak and has turned to mist 90 below the base
    // line.
    cairo_pattern_t* fade = cairo_pattern_create_linear(0, y - height, 0, y + 90);
    cairo_pattern_add_color_stop_rgb(fade, 0, color.r, color.g, color.b);
    cairo_pattern_add_color_stop_rgb(fade, 1, mist.r, mist.g, mist.b);
    cairo_set_source(cr, fade);
    cairo_fill(cr);
    cairo_pattern_destroy(fade);
    // A sharp ridge gets a dark flank under its peaks. The first and last points are the bottom
    // corners, and the outermost peaks are left out with them.
    if (jagged > 0.5)
        for (std::size_t i = 2; i + 2 < line.size(); ++i)
            fill(cr,
                 {{line[i].x, line[i].y},
                  {line[i].x + 16, line[i].y + 44},
                  {line[i].x + 3, line[i].y + 34},
                  {line[i].x - 2, line[i].y + 60}},
                 darker(color, 0.3).alpha(0.5));
}

/// The curled cloud of old prints.
void cloud(cairo_t* cr, double x, double y, double s, Color color) {
    const Line body = closedCurve({{x - 60 * s, y, sharp},
                                   {x - 34 * s, y - 9 * s},
                                   {x - 22 * s, y - 22 * s},
                                   {x - 4 * s, y - 18 * s},
                                   {x + 10 * s, y - 30 * s},
                                   {x + 28 * s, y - 16 * s},
                                   {x + 40 * s, y - 9 * s},
                                   {x + 74 * s, y, sharp},
                                   {x, y + 5 * s}});
    fill(cr, body, color);
    contour(cr, body, 1.5, darker(color, 0.45).alpha(0.7));
    for (const double dx : {-16.0, 14.0}) {
        Line swirl;
        // Twelve points wind inwards: the radius shrinks from 9 to 2.4 while the angle grows to
        // 6.6 radians, a little over one turn.
        for (int i = 0; i < 12; ++i)
            swirl.push_back(
                {x + (dx + std::cos(i * 0.6) * (9 - i * 0.6)) * s, y + (-11 + std::sin(i * 0.6) * (9 - i * 0.6)) * s});
        stroke(cr, curve(swirl), 1.8, darker(color, 0.45).alpha(0.7));
    }
}

void bambooStalks(cairo_t* cr, std::mt19937& random, Color color) {
    // The stalks leave the middle, from 46 to 214, free for the figure.
    for (const double x : {16.0, 46.0, 214.0, 246.0, 282.0}) {
        const double lean = dice(random, -10, 10), thick = dice(random, 5, 11);
        const Color c = mix(color, rgb(0x8fc08a), dice(random, 0, 0.45));
        for (int i = 0; i < 8; ++i) {
            // The lean is shared out over the eight pieces, so each starts where the one below or
            // above it ends, up to the gap for the joint. A piece is 52 long in steps of 56, and
            // the joint is drawn in the middle of the 4 left between them.
            const double y = i * 56 - 20, dx = lean * i / 8;
            wire(cr, {{x + dx, y}, {x + dx + lean / 8, y + 52}}, thick, c);
            wire(cr, {{x + dx - thick * 0.7, y + 54}, {x + dx + thick * 0.7, y + 54}}, 2, darker(c));
        }
        for (int i = 0; i < 5; ++i) {
            const double y = dice(random, 10, 230), a = dice(random, 0.3, 1.3) * (random() % 2 ? 1 : -1);
            for (const double turn : {-0.35, 0.0, 0.35}) {
                // Angle 0 points straight down and larger ones turn outwards: at 1 radian the tip
                // lies about 34 to the side and 18 below.
                const double ex = x + std::sin(a + turn) * 40, ey = y + std::cos(a + turn) * 34;
                fill(cr,
                     closedCurve({{x, y, sharp},
                                  {(x + ex) / 2 + 4, (y + ey) / 2 - 3},
                                  {ex, ey, sharp},
                                  {(x + ex) / 2 - 4, (y + ey) / 2 + 3}}),
                     darker(c, 0.2));
            }
        }
    }
}

void flame(cairo_t* cr, double x, double y, double s, double sway, Color outer, Color inner) {
    // k shrinks a tongue towards the foot they share: with s = 1 the outer one rises 92 and the
    // inner 55. sway moves the tip and is not scaled by s.
    const auto tongue = [&](double k, Color color) {
        fill(cr,
             closedCurve({{x - 16 * k * s, y, sharp},
                          {x - 20 * k * s, y - 26 * k * s},
                          {x - 2 * s, y - 48 * k * s},
                          {x + sway * k, y - 92 * k * s, sharp},
                          {x + 12 * k * s + sway * 0.3, y - 50 * k * s},
                          {x + 22 * k * s, y - 24 * k * s},
                          {x + 14 * k * s, y, sharp}}),
             color);
    };
    // The inner tongue must come second, as it lies wholly over the outer one's foot.
    tongue(1, outer);
    tongue(0.6, inner);
}

void riverWaves(cairo_t* cr, double y, Color color) {
    // Odd rows shift by 23, half of the 46 between discs. Rows are 22 apart and the discs 24 in
    // radius, so each row covers the lower part of the one above and leaves only its crests.
    for (int row = 0; row < 5; ++row)
        for (double x = (row % 2) * 23 - 10; x < kWide + 30; x += 46)
            for (int i = 0; i < 3; ++i) {
                // Largest first, with radii of 24, 16.5 and 9; the other way round the big disc
                // would hide the small ones.
                disc(cr, x, y + row * 22, 24 - i * 7.5, i % 2 ? lighter(color, 0.2) : mix(color, kInk, 0.08 * i));
            }
}

/// Steps of roof and wall that shrink upwards.
void pagoda(cairo_t* cr, double x, double y, double s, Color color) {
    for (int i = 0; i < 4; ++i) {
        // The storeys go up in steps of 30 while their half widths shrink from 34 to 16. A roof
        // reaches 31 above its floor, so the next wall overlaps it by 1 and no gap opens.
        const double w = (34 - i * 6) * s, top = y - i * 30 * s;
        fill(cr, {{x - w * 0.62, top}, {x - w * 0.58, top - 20 * s}, {x + w * 0.58, top - 20 * s}, {x + w * 0.62, top}},
             mix(color, kInk, 0.12));
        fill(cr,
             closedCurve({{x - w * 1.25, top - 22 * s, sharp},
                          {x - w * 0.7, top - 20 * s},
                          {x + w * 0.7, top - 20 * s},
                          {x + w * 1.25, top - 22 * s, sharp},
                          {x + w * 0.6, top - 31 * s},
                          {x - w * 0.6, top - 31 * s}}),
             color);
        disc(cr, x, top - 9 * s, 3.4 * s, rgb(0xffd98a));
    }
    // The spire starts a little below the top of the highest roof, which ends at 121.
    fill(cr, {{x - 3 * s, y - 118 * s}, {x, y - 146 * s}, {x + 3 * s, y - 118 * s}}, color);
}

}  // namespace

void gateTower(cairo_t* cr, double x, double y, double s, Color color) {
    // The foot goes 60 below y whatever the scale, so a smaller tower still reaches down as far.
    fill(cr, {{x - 44 * s, y + 60}, {x - 36 * s, y - 40 * s}, {x + 36 * s, y - 40 * s}, {x + 44 * s, y + 60}}, color);
    // Five blocks, 10 wide with gaps of 6. They start 2 below the top of the wall, so no seam
    // shows between.
    for (int i = 0; i < 5; ++i)
        fill(cr,
             {{x + (-38 + i * 16) * s, y - 38 * s},
              {x + (-38 + i * 16) * s, y - 49 * s},
              {x + (-28 + i * 16) * s, y - 49 * s},
              {x + (-28 + i * 16) * s, y - 38 * s}},
             color);
    pagoda(cr, x, y - 44 * s, s * 0.62, color);
}

void warship(cairo_t* cr, double x, double y, double s, Color color, Color sail) {
    const Line canvas = closedCurve({{x - 28 * s, y - 34 * s, sharp},
                                     {x - 36 * s, y - 76 * s},
                                     {x - 24 * s, y - 124 * s, sharp},
                                     {x + 26 * s, y - 116 * s, sharp},
                                     {x + 18 * s, y - 76 * s},
                                     {x + 26 * s, y - 34 * s, sharp}});
    // The order matters: the sail covers the mast, and the hull comes last and covers the mast's
    // foot.
    wire(cr, {{x - 4 * s, y}, {x - 4 * s, y - 138 * s}}, 4, color);
    fill(cr, canvas, sail);
    contour(cr, canvas, 2.2, color);
    // The battens climb by 16 on the left and 15 on the right, so they fan out slightly towards
    // the top.
    for (int i = 0; i < 5; ++i)
        stroke(cr, {{x - 34 * s, y - (46 + i * 16) * s}, {x + 24 * s, y - (46 + i * 15) * s}}, 2.4, color);
    fill(cr,
         closedCurve({{x - 58 * s, y - 30 * s, sharp},
                      {x, y - 20 * s},
                      {x + 58 * s, y - 36 * s, sharp},
                      {x + 40 * s, y + 8 * s, sharp},
                      {x - 40 * s, y + 8 * s, sharp}}),
         color);
}

void campBanner(cairo_t* cr, double x, double y, double s, Color pole, Color cloth) {
    // As with the gate tower, the foot of the pole is not scaled, only its height above y.
    wire(cr, {{x, y + 40}, {x, y - 130 * s}}, 3.5, pole);
    fill(cr,
         closedCurve({{x, y - 124 * s, sharp},
                      {x + 24 * s, y - 130 * s},
                      {x + 46 * s, y - 120 * s, sharp},
                      {x + 38 * s, y - 92 * s},
                      {x + 44 * s, y - 62 * s, sharp},
                      {x + 20 * s, y - 70 * s},
                      {x, y - 62 * s, sharp}}),
         cloth);
    stroke(cr, curve({{x + 8 * s, y - 108 * s}, {x + 24 * s, y - 112 * s}, {x + 36 * s, y - 104 * s}}), 2.5,
           lighter(cloth, 0.4));
}

namespace {

/// A column of smoke over a burnt town, thinner as it climbs.
void smoke(cairo_t* cr, double x, Color color) {
    cairo_new_path(cr);
    // Going up from y 268 to 38, the puffs shrink from 24 to 9 and stray further aside. x also
    // shifts the phase of the sway, so two columns don't bend alike.
    for (int i = 0; i < 11; ++i) {
        const double px = x + std::sin(i * 0.9 + x) * (6 + i * 1.6), py = 268 - i * 23;
        cairo_new_sub_path(cr);
        cairo_arc(cr, px, py, 24 - i * 1.5, 0, 6.2832);
    }
    setColor(cr, color);
    // All puffs are filled as one shape; filled one by one, a translucent colour would grow darker
    // where they overlap.
    cairo_fill(cr);
}

/// Sun or moon as on a print: bright in its middle, with strips of cloud that cross its lower half.
void orb(cairo_t* cr, std::mt19937& random, double x, double y, Color sun, Color low) {
    // drawScenery draws its halo and ring around the same radius of 104, so a change here must be
    // made there too.
    constexpr double r = 104;
    disc(cr, x, y, r, mix(sun, low, 0.24));
    glow(cr, x, y, r, lighter(sun, 0.35).alpha(0.85));
    // The strips may start or end beyond the disc; the clip cuts them at its rim.
    within(cr, oval(x, y, r, r), [&] {
        // From 18 to 96 below the centre the strips grow thicker, from 2.5 to 7.3.
        for (int i = 0; i < 7; ++i) {
            const double top = y + 18 + i * 13 + dice(random, -3, 3), from = x + dice(random, -130, -20),
                         long_ = dice(random, 70, 150), high = 2.5 + i * 0.8;
            fill(cr,
                 closedCurve({{from, top, sharp},
                              {from + long_ * 0.3, top - high},
                              {from + long_ * 0.7, top - high * 0.8},
                              {from + long_, top, sharp},
                              {from + long_ * 0.6, top + high * 0.9},
                              {from + long_ * 0.25, top + high * 0.7}}),
                 mix(sun, low, 0.5).alpha(0.55));
        }
    });
}

/// Birds that travel in a slanting line.
void flight(cairo_t* cr, double x, double y, int count, Color color) {
    for (int i = 0; i < count; ++i) {
        // Each bird is 0.09 smaller than the one before, so count must stay at 12 or less for the
        // size to remain above 0.
        const double s = 1 - i * 0.09, px = x + i * 15, py = y - i * 7 + (i % 2) * 3;
        fill(cr,
             closedCurve({{px - 9 * s, py - 5 * s, sharp},
                          {px - 4 * s, py - 4 * s},
                          {px, py, sharp},
                          {px + 5 * s, py - 5 * s},
                          {px + 10 * s, py - 7 * s, sharp},
                          {px + 5 * s, py - 1.5 * s},
                          {px + 1 * s, py + 3 * s},
                          {px - 4 * s, py - 1 * s}}),
             color);
    }
}

/// Rays of worn gold behind a card of high rarity.
void glory(cairo_t* cr, double x, double y) {
    for (int i = 0; i < 24; ++i) {
        // 24 steps of 0.2618 radians, 15 degrees, make a full round. Odd rays are thinner and
        // fainter. The points start 60 from the centre, where the orb, drawn later with a radius
        // of 104, covers them.
        const double a = i * 0.2618 + 0.05, spread = i % 2 ? 0.05 : 0.085;
        fill(cr,
             {{x + std::cos(a) * 60, y + std::sin(a) * 60},
              {x + std::cos(a - spread) * 420, y + std::sin(a - spread) * 420},
              {x + std::cos(a + spread) * 420, y + std::sin(a + spread) * 420}},
             rgb(0xffd978).alpha(i % 2 ? 0.28 : 0.5));
    }
}

}  // namespace

Color nearTone(const Hero& hero) {
    return rgb(skyOf(hero).near);
}
Color farTone(const Hero& hero) {
    return rgb(skyOf(hero).far);
}

void drawScenery(cairo_t* cr, const Hero& hero) {
    std::mt19937 random(hero.seed);
    const Sky& sky = skyOf(hero);
    const Color low = rgb(sky.low), far = rgb(sky.far), near = rgb(sky.near), sun = rgb(sky.sun);
    gradient(cr, rgb(sky.top), low);
    const double x = dice(random, 112, 168), y = dice(random, 136, 166);
    const double side = random() % 2 ? 258 : 34;  // where the landmark stands
    // Two times in three there is a landmark. Its side is drawn beforehand in either case, so the
    // numbers that follow don't depend on whether it stands there.
    const bool landmark = random() % 3 != 0;
    if (hero.showpiece) glory(cr, x, y);
    // The halo is built from four discs, 148 down to 115 in radius. Their strengths add up
    // inwards: next to the orb all four overlap and cover about 34 percent.
    for (int i = 4; i > 0; --i) disc(cr, x, y, 104 + i * 11, sun.alpha(0.1));
    orb(cr, random, x, y, sun, low);
    ring(cr, oval(x, y, 104, 104), hero.showpiece ? 5 : 2.2, hero.showpiece ? kGold : lighter(sun, 0.5));

    if (hero.faction == "wei") {
        ridge(cr, random, 250, 90, 1, far, low);
        if (landmark) gateTower(cr, side, 262, 1.05, mix(near, far, 0.3));
        // The near ridge comes after the tower, so that its foot sinks behind the hills.
        ridge(cr, random, 310, 90, 1, near, far);
    } else if (hero.faction == "shu") {
        ridge(cr, random, 270, 70, 0, far, low);
        if (landmark) pagoda(cr, side, 270, 1.25, mix(near, far, 0.4));
        bambooStalks(cr, random, near);
        ridge(cr, random, 330, 40, 0, near, far);
    } else if (hero.faction == "wu") {
        ridge(cr, random, 240, 30, 0, far, low);
        for (const double fx : {10.0, 44.0, 226.0, 262.0, 294.0})
            flame(cr, fx, 300, dice(random, 1.1, 1.9), dice(random, -16, 16), rgb(0xd83a1e), rgb(0xffb43a));
        if (landmark) warship(cr, side, 258, 1.1, near, mix(far, rgb(0xffd08a), 0.45));
        riverWaves(cr, 298, near);
    } else {
        ridge(cr, random, 262, 46, 0, far, low);
        // Two banners, 32 apart; the left one is the larger, at a scale of about 1.24 against
        // 1.05.
        if (landmark)
            for (const double dx : {-24.0, 8.0})
                campBanner(cr, side + dx, 280, 1.1 - dx * 0.006, near, mix(near, hero.plume, 0.4));
        for (const double sx : {26.0, 274.0}) smoke(cr, sx, near.alpha(0.42));
        ridge(cr, random, 320, 40, 0, near, far);
    }
    flight(cr, x - 92, y - 44, 5, mix(near, sun, 0.25));
    const Color vapour = mix(low, kPaper, 0.45);
    // Clouds keep off the landmark.
    if (!landmark || side > 150) cloud(cr, dice(random, 20, 60), dice(random, 226, 262), 1, vapour);
    // With a landmark just one of these two clouds is drawn, on the other side; without one, both
    // are. The place of the last cloud therefore depends on how many were drawn here.
    if (!landmark || side < 150) cloud(cr, dice(random, 240, 280), dice(random, 200, 240), 0.85, vapour);
    cloud(cr, dice(random, 210, 270), dice(random, 36, 60), 0.6, mix(rgb(sky.top), vapour, 0.5));
}

void drawForeground(cairo_t* cr, const Hero& hero) {
    // The offset gives the weather another sequence than the scenery has, though both come from
    // the same seed.
    std::mt19937 random(hero.seed + 7);
    // The faction's weather drifts before the hero: snow, leaves, sparks, dust.
    const int count = hero.showpiece ? 26 : 13;
    for (int i = 0; i < count; ++i) {
        // The flecks keep to a strip on either side, 4 to 66 or 232 to 296, and leave the middle
        // clear.
        const bool left = random() % 2;
        const double x = left ? dice(random, 4, 66) : dice(random, 232, 296), y = dice(random, 20, 400),
                     s = dice(random, 1.4, 3.4);
        // Drawn for snow as well, which doesn't use it, so the flecks take the same numbers in
        // each faction.
        const double a = dice(random, 0, 3.1);
        if (hero.faction == "wei")
            disc(cr, x, y, s, {1, 1, 1, 0.8});
        else if (hero.faction == "shu")
            fill(cr, oval(x, y, s * 2.6, s, a), rgb(0x9fd07c).alpha(0.9));
        else if (hero.faction == "wu")
            fill(cr, oval(x, y, s * 1.5, s * 0.8, a), rgb(0xffc44a).alpha(0.95));
        else
            fill(cr, oval(x, y, s, s * 0.8, a), rgb(0xf6cf72).alpha(0.8));
    }
    // Above 330 the dusk stays fully clear. Both stops have the same colour and differ only in
    // strength, so it darkens evenly towards the lower edge.
    cairo_pattern_t* dusk = cairo_pattern_create_linear(0, 330, 0, kHigh);
    cairo_pattern_add_color_stop_rgba(dusk, 0, 0.05, 0.03, 0.06, 0);
    cairo_pattern_add_color_stop_rgba(dusk, 1, 0.05, 0.03, 0.06, 0.55);
    cairo_set_source(cr, dusk);
    cairo_paint(cr);
    cairo_pattern_destroy(dusk);
}

}  // namespace art::inked

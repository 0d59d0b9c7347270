/*
 * Compares a picture's name with three fixed tables and adds a child to the backdrop for every row
 * that matches: drifting motes, a flock, or a loose piece that sways for ever. A name without rows
 * leaves the backdrop bare. The rows are plain data, so a new backdrop needs new rows but no new
 * code. Breathing and hovering stand apart from the tables: each animates one node that the caller
 * has already placed.
 */
#include "ui/Life.h"

#include <cmath>
#include <numbers>

#include "ui/Drift.h"
#include "ui/Flock.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// Places are points of the backdrop's picture, 1136 by 768.

enum class Moves { swings, waves, floats };

/// A piece of the backdrop that is loose.
struct Loose {
    std::string_view backdrop;
    const char* piece;
    Moves moves;
    Vec2 place;  ///< of the middle of its upper edge
    // A scale, 1 being the picture's own size.
    float size;
    Color light;
};

constexpr char kLantern[] = "life_lantern.png", kBanner[] = "life_banner.png";
constexpr Color kDusk{176, 164, 166}, kLamps{214, 206, 206}, kIndigo{190, 194, 206};
// The order of rows counts within a backdrop: it numbers the pieces from 0, and the number sets
// the pace and, for lanterns, the side on which the swing starts.
constexpr Loose kLoose[] = {
    {"bg_lacquer.png", kLantern, Moves::swings, {188, 653}, 1, kDusk},
    {"bg_lacquer.png", kLantern, Moves::swings, {948, 653}, 1, kDusk},
    {"treasury.png", kLantern, Moves::swings, {150, 651}, 0.85f, kLamps},
    {"treasury.png", kLantern, Moves::swings, {480, 651}, 0.85f, kLamps},
    {"treasury.png", kLantern, Moves::swings, {656, 651}, 0.85f, kLamps},
    {"treasury.png", kLantern, Moves::swings, {986, 651}, 0.85f, kLamps},
    {"beauty_hall.png", kLantern, Moves::swings, {355, 592}, 0.89f, kLamps},
    {"beauty_hall.png", kLantern, Moves::swings, {781, 592}, 0.89f, kLamps},
    {"banner_page.png", kBanner, Moves::waves, {131, 712}, 1, kIndigo},
    {"banner_page.png", kBanner, Moves::waves, {1005, 712}, 1, kIndigo},
    {"feast_hall.png", "life_ships.png", Moves::floats, {681, 384}, 0.6f, kWhite},
};

// One row makes one Drift. A backdrop with several kinds of motes has several rows, added in the
// order of the table.
struct Air {
    std::string_view backdrop;
    Drift::Look look;
};

constexpr Drift::Look dust(Color color, int count = 26) {
    return {.mote = "life_mote.png",
            .count = count,
            .from = {0, 60, 1136, 600},
            .way = {46, 34},
            .life = 11,
            .size = {9, 9},
            .color = color,
            .sway = 12};
}
/// Where the sun or moon stands over the water.
constexpr Drift::Look glints(float x, float horizon, Color color) {
    // `x` is the middle of the strip, 90 points to either side. With a horizon of 276 it reaches
    // from 8 up to 272, which keeps the glints' places 4 points below the horizon.
    return {.mote = "life_glint.png",
            .count = 34,
            .from = {x - 90, 8, 180, horizon - 12},
            .way = {14, 0},
            .life = 2.6f,
            .size = {92, 7},
            .color = color,
            .far = 0.35f,
            .sway = 4};
}
constexpr Drift::Look mist(float horizon, Color color) {
    // The band lies across the horizon, from 26 points below to 20 above: a horizon of 300 gives
    // 274 to 320. It is wider than the picture, from -60 to 1120.
    return {.mote = "life_mist.png",
            .count = 5,
            .from = {-60, horizon - 26, 1180, 46},
            .way = {110, 0},
            .life = 24,
            .size = {360, 44},
            .color = color,
            .glows = false};
}
constexpr Drift::Look sparks(float x, float y, float width, Color color) {
    // `x` is the middle and `y` the lower edge: a middle of 568 and a width of 260 give 438 to
    // 698.
    return {.mote = "life_mote.png",
            .count = 22,
            .from = {x - width / 2, y, width, 60},
            .way = {50, 330},
            .life = 6,
            .size = {9, 9},
            .color = color,
            .sway = 14};
}
constexpr Drift::Look embers(float x, float y, float width) {
    return sparks(x, y, width, {255, 150, 60});
}

constexpr Drift::Look twinkles(float x) {
    // Here `x` is the left edge, not the middle: 826 gives 826 to 1116.
    return {.mote = "particle_star.png",
            .count = 5,
            .from = {x, 20, 290, 90},
            .way = {},
            .life = 1.8f,
            .size = {30, 30},
            .color = {255, 236, 170},
            .turn = 40};
}

constexpr Color kGoldDust{255, 206, 130, 150}, kMoonlight{214, 232, 255, 190}, kSunlight{255, 214, 150, 200};
const Air kAir[] = {
    {"bg_lacquer.png", dust(kGoldDust)},
    {"treasury.png", dust(kGoldDust, 18)},
    // The gold catches the light.
    {"treasury.png", twinkles(20)},
    {"treasury.png", twinkles(826)},
    {"beauty_hall.png",
     {.mote = "particle_petal.png",
      .count = 16,
      .from = {60, 480, 1060, 160},
      .way = {-150, -380},
      .life = 11,
      .size = {18, 15},
      .color = {255, 206, 216, 230},
      .sway = 26,
      .turn = 400,
      .glows = false}},
    {"forge_hall.png", embers(568, 290, 260)},
    {"melt_hall.png", embers(426, 290, 200)},
    {"melt_hall.png", sparks(710, 290, 200, {120, 190, 255})},
    {"banner_page.png", dust({170, 200, 255, 130})},
    {"jade_page.png", dust({170, 255, 206, 150}, 34)},
    {"jade_page.png", mist(300, {150, 220, 190, 60})},
    {"iron_page.png", embers(568, 0, 1136)},
    {"stone_page.png", glints(568, 276, kMoonlight)},
    {"stone_page.png", mist(276, {170, 186, 196, 70})},
    {"ladder_page.png", glints(454, 138, kMoonlight)},
    {"ladder_page.png", mist(138, {170, 186, 196, 80})},
    {"soulbox_background.png", glints(568, 200, kMoonlight)},
    {"soulbox_background.png", mist(200, {130, 170, 200, 70})},
    {"adventure_hall.png", glints(568, 384, kSunlight)},
    {"adventure_hall.png", mist(384, {230, 160, 130, 70})},
    {"feast_hall.png", glints(341, 307, kSunlight)},
    {"feast_hall.png", mist(307, {210, 140, 120, 70})},
    {"levy_hall.png", glints(568, 307, kSunlight)},
    {"levy_hall.png", embers(568, 0, 1136)},
    {"store_street.png", mist(330, {230, 160, 150, 60})},
    {"store_street.png",
     {.mote = "particle_skylantern.png",
      .count = 9,
      .from = {40, 380, 1056, 60},
      .way = {50, 300},
      .life = 30,
      .size = {24, 24},
      .color = kWhite,
      .sway = 8,
      .glows = false}},
    // Clouds over the map.
    {"fb_map1.png",
     {.mote = "life_mist.png",
      .count = 3,
      .from = {-100, 80, 1000, 560},
      .way = {260, 20},
      .life = 30,
      .size = {380, 90},
      .color = {255, 252, 240, 120},
      .glows = false}},
};

struct Flight {
    std::string_view backdrop;
    Vec2 from, to;
    Seconds time;
};
// Each way starts 60 points left of the picture and ends 64 points right of it, so that the middle
// of the flock comes and goes out of sight.
constexpr Flight kFlights[] = {{"fb_map1.png", {-60, 420}, {1200, 560}, 44s},
                               {"adventure_hall.png", {-60, 560}, {1200, 640}, 50s},
                               {"stone_page.png", {-60, 600}, {1200, 660}, 54s},
                               {"ladder_page.png", {-60, 560}, {1200, 650}, 54s},
                               {"feast_hall.png", {-60, 500}, {1200, 610}, 50s}};

/// There and back for ever, from the one end on.
Action swaying(const Tween& there, const Tween& back) {
    // The second movement must end where the first began, or the piece would jump or wander off a
    // little with every round.
    return forever(sequence({there.ease(sineInOut), back.ease(sineInOut)}));
}

// `number` counts the pieces of this backdrop alone. One way of a swing takes 1.9, 2.13, 2.36 or
// 2.59 s for the numbers 0 to 3, and number 4 has the pace of 0 again.
void hang(Node& backdrop, const Loose& loose, int number) {
    // The anchor is the middle of the upper edge, so a lantern turns about the point it hangs from
    // and `place` holds for any size.
    auto& piece = backdrop.add<Sprite>(loose.piece).anchored(0.5f, 1).at(loose.place).scaled(loose.size);
    piece.tinted(loose.light);
    // Neighbours keep no step.
    const Seconds time = 1.9s + 0.23s * (number % 4);
    switch (loose.moves) {
        case Moves::swings:
            // Even numbers start at -3.5 and odd ones at 3.5. Both ends are read from this start
            // before the swing runs: number 0 goes to 3.5 and back to -3.5.
            piece.rotated(number % 2 ? 3.5f : -3.5f);
            return piece.run(swaying(rotateTo(time, -piece.rotation()), rotateTo(time, piece.rotation())));
        case Moves::waves:
            // The start equals the end of the way back, so that the first round has no jump
            // either.
            piece.setSkew({-1.2f, 0});
            return piece.run(swaying(skewTo(time * 1.4, 1.6f, 0), skewTo(time * 1.4, -1.2f, 0)));
        // These moves are relative and cancel out, which keeps the ship near its place: 12 right
        // and 2 down, then the same back.
        case Moves::floats: return piece.run(swaying(moveBy(time * 3, {12, -2}), moveBy(time * 3, {-12, 2})));
    }
}

}  // namespace

void enliven(Node& backdrop, std::string_view picture) {
    for (const Air& air : kAir)
        if (air.backdrop == picture) backdrop.add<Drift>(air.look);
    for (const Flight& flight : kFlights)
        if (flight.backdrop == picture) backdrop.add<Flock>(7).flies(flight.from, flight.to, flight.time);
    // Counts only the pieces that were hung, so the first one of every backdrop is number 0
    // wherever its row stands in the table.
    int number = 0;
    for (const Loose& loose : kLoose)
        if (loose.backdrop == picture) hang(backdrop, loose, number++);
}

void breathe(Node& portrait) {
    constexpr double kBreath = 4.6;
    constexpr float kRise = 0.008f, kWidth = 0.002f;
    // Finds the middle of the lower edge in the parent's space while the old anchor still holds.
    // Setting the anchor first would change what `toParent()` gives, and the portrait would shift.
    portrait.setPosition(portrait.toParent().apply({portrait.size().width / 2, 0}));
    portrait.setAnchor({0.5f, 0});
    // The scale of this moment is kept as the one at rest. A scale set later is overwritten at the
    // next step, so the size has to be final by now.
    portrait.every(0s, [&portrait, rest = portrait.scale()] {
        // Two who stand side by side keep no step.
        const double place = portrait.boxOnScreen().center().x / 300;
        // Runs from -1 to 1 and back in 4.6 s. Every 300 points across the screen shift it by one
        // radian, about 0.73 s.
        const auto chest = static_cast<float>(
            std::sin(portrait.engine().clock.now().count() / kBreath * 2 * std::numbers::pi + place));
        // The height stays between 1 and 1.016 of that at rest and never falls below it, while the
        // width goes from 0.998 to 1.002. A portrait 500 high rises by up to 8 points.
        portrait.setScale({rest.x * (1 + kWidth * chest), rest.y * (1 + kRise * (1 + chest))});
    });
}

void hover(Node& thing, float height, Seconds time) {
    // The movement is relative, so the thing's present place is one end of the way and not its
    // middle.
    const Tween up = moveBy(time, {0, height}).ease(sineInOut);
    thing.run(forever(sequence({up, up.reversed()})));
}

}  // namespace shanhe

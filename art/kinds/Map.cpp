/*
 * Paints a long scroll map in parts, a wide picture of mountain passes, and a short piece of
 * trodden road. The first two share the same brushwork for paper, rivers, mountains, pines and
 * mist, with a set of pigments to tell them apart. Things are painted from the back to the front,
 * since each covers what lies beneath it. Chance comes from seeded dice whose rolls are used up in
 * drawing order, so adding or moving one roll changes what is drawn after it.
 */
#include <algorithm>
#include <cmath>

#include "../Canvas.h"
#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"

// The campaign's map: a scroll of old paper with mountains, rivers and a road through sixteen cities. And the
// expedition's: mountain passes on silk.

namespace art {
namespace {

using namespace inked;

// The whole scroll is 3840 wide, in four parts of 960.
constexpr double kPart = 960, kParts = 4, kLength = kPart * kParts, kHeight = 768;

/// What the scroll is painted on and with.
struct Pigments {
    std::uint32_t ground, stain, edge;
    std::uint32_t peak, flank;
    double strength;  ///< of the colours on the mountains
    std::uint32_t water, current;
    // At 0 the mountains get no golden line at all.
    double gilt = 0;  ///< of the ridges
};
/// Ink and thin washes on old paper.
constexpr Pigments kPaper{0xe6d3a6, 0xcda968, 0x6a4120, 0x3d5d55, 0x7d8c62, 0.82, 0xb4bfa8, 0x8fa6a0};
/// Azurite and malachite on dark silk, as courts had their realms painted.
constexpr Pigments kSilk{0xa07438, 0x6a4422, 0x2a160c, 0x1a5ca0, 0x2f9a74, 1, 0x2f7f9c, 0x1f6486, 0.85};

/// A city's place on the scroll; 0 is the village where the road begins. The screen lays its buttons there.
Point cityAt(double number) {
    // Cities lie 200 apart, the odd ones 54 above the middle and the even ones 14 below it: 0 is
    // at (260, 398) and 1 at (460, 330). Fractions give places in between, and the easing makes
    // the way level at each city.
    const int whole = static_cast<int>(std::floor(number));
    const auto bend = [](int n) { return n % 2 ? -54.0 : 14.0; };
    const double t = number - whole;
    return {260 + 200 * number, kHeight / 2 + bend(whole) + (bend(whole + 1) - bend(whole)) * t * t * (3 - 2 * t)};
}

/// What would stand behind the name of a city that lies low, moved beside it.
double besideNames(double x, double halfWidth) {
    constexpr double kHalfName = 52;
    // The low cities are the even ones, 400 apart, so this finds the nearest of them. A thing at
    // 250 with a half width of 50 is closer to 260 than 102 and moves to 158; one exactly on the
    // name goes to the right.
    const double name = cityAt(2 * std::round((x - cityAt(0).x) / 400)).x, reach = kHalfName + halfWidth;
    return std::abs(x - name) < reach ? name + std::copysign(reach, x - name) : x;
}

Color paperAt(const Pigments& pigments, float x, float y) {
    // The place is the only input that varies, so neighbouring parts of the scroll meet without a
    // seam. The fibres are two noises, one drawn out along y and one along x, like a weave.
    const float stain = cloud(x / 210, y / 210, 41, 5),
                fibre = noise(x / 3, y / 40, 43) * 0.5f + noise(x / 26, y / 2, 44) * 0.5f;
    Color color = mix(rgb(pigments.ground), rgb(pigments.stain), smooth(0.35f, 0.75f, stain) * 0.75f);
    color = mix(color, rgb(0x8a6130), 0.07f * fibre);
    // The edges were held most and have darkened.
    const float edge = std::min(y, static_cast<float>(kHeight) - y) + 26 * (cloud(x / 60, y / 60, 47, 3) - 0.5f);
    return mix(color, rgb(pigments.edge), 0.55f * smooth(110, -10, edge));
}

/// Which lord's colours a stretch of land bears.
void tintRealms(cairo_t* cr) {
    constexpr struct {
        double x, y, radius;
        std::uint32_t color;
    } kRealms[] = {{500, 190, 420, 0xb0802c},  {1000, 250, 400, 0x7a5a8c}, {1500, 640, 380, 0x9a2c20},
                   {1800, 160, 460, 0x2c5a8c}, {2250, 610, 420, 0x2c7a4c}, {2400, 160, 320, 0x9a2c20},
                   {2850, 240, 460, 0x2c7a4c}, {3200, 640, 400, 0x9a2c20}, {3500, 200, 420, 0x2c5a8c}};
    for (const auto& realm : kRealms) glow(cr, realm.x, realm.y, realm.radius, rgb(realm.color).alpha(0.20));
}

/// A broad river between two banks, with the current in fine lines.
void river(cairo_t* cr, const Pigments& pigments, const Line& course, double width) {
    const Line way = curve(course);
    const auto trail = [&](double thickness, Color color) {
        cairo_new_path(cr);
        for (const Point& point : way) cairo_line_to(cr, point.x, point.y);
        cairo_set_line_width(cr, thickness);
        cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
        setColor(cr, color);
        cairo_stroke(cr);
    };
    // From wide to narrow, so that each trail leaves a border of the one before: a river of 40 is
    // laid at 47, 42.4, 40 and 24.8.
    trail(width + 7, rgb(0x6a4a2a).alpha(0.16));
    trail(width + 2.4, rgb(0x33454a).alpha(0.75));
    trail(width, rgb(pigments.water));
    trail(width * 0.62, rgb(pigments.current).alpha(0.5));
    // The fixed seed puts the ripples in the same places whenever the river is drawn, which the
    // parts of the map rely on.
    Dice dice(seedOf("current"));
    // The bound keeps way[i + k] inside the line. Each ripple takes four points, and its offset of
    // at most 0.36 of the width keeps it between the banks where the river runs mostly sideways.
    for (std::size_t i = 8; i + 16 < way.size(); i += 7) {
        const double side = dice.roll(-0.36f, 0.36f) * width;
        Line wave;
        for (std::size_t k = 0; k < 12; k += 3)
            wave.push_back({way[i + k].x, way[i + k].y + side + (k % 2 ? 1.5 : -1.5)});
        stroke(cr, curve(wave), 1.5, rgb(0x33545c).alpha(0.55));
    }
}

/// A peak in a few strokes: an ink ridge, washes of mineral green that thin out downwards, and the dry brush for rock.
void mountain(cairo_t* cr, const Pigments& pigments, double x, double foot, double width, double height, Dice& dice) {
    // The summit moves by up to a tenth of the width while both feet stay where they are.
    const double lean = dice.roll(-0.10f, 0.10f) * width;
    const double left = dice.roll(0.42f, 0.66f), right = dice.roll(0.36f, 0.62f);
    const Line ridge = curve({{x - width / 2, foot},
                              {x - width * 0.36, foot - height * left * 0.55},
                              {x - width * 0.23 + lean / 2, foot - height * left},
                              {x - width * 0.13 + lean, foot - height * 0.80},
                              {x + lean, foot - height},
                              {x + width * 0.10 + lean, foot - height * 0.88},
                              {x + width * 0.20 + lean / 2, foot - height * right},
                              {x + width * 0.35, foot - height * right * 0.62},
                              {x + width / 2, foot}});
    const auto shade = [&](Color top, Color middle, double reach) {
        // The wash starts at the summit and has faded out after `reach` of the height: with 0.95 a
        // mountain 100 high is clear 5 above its foot.
        cairo_pattern_t* wash = cairo_pattern_create_linear(0, foot - height, 0, foot - height * (1 - reach));
        cairo_pattern_add_color_stop_rgba(wash, 0, top.r, top.g, top.b, top.a);
        cairo_pattern_add_color_stop_rgba(wash, 0.5, middle.r, middle.g, middle.b, middle.a);
        cairo_pattern_add_color_stop_rgba(wash, 1, middle.r, middle.g, middle.b, 0);
        trace(cr, ridge);
        cairo_set_source(cr, wash);
        cairo_fill(cr);
        cairo_pattern_destroy(wash);
    };
    const Color ground = mix(rgb(pigments.ground), rgb(pigments.stain), 0.4);
    // A layer of the ground's own colour comes first, so that the mountains behind don't show
    // through the thin washes.
    shade(ground, ground.alpha(0.96), 1);
    shade(rgb(pigments.peak).alpha(pigments.strength), rgb(pigments.flank).alpha(pigments.strength * 0.67), 0.95);
    within(cr, ridge, [&] {
        for (int i = 0; i < 13; ++i) {
            // Strokes farther from the middle start lower, to follow the slopes: at 0.92 of the
            // height in the centre and at 0.41 for 0.34 to the side, less up to 12. Each runs down
            // and away from the summit.
            const double from = dice.roll(-0.34f, 0.34f),
                         top = foot - height * (0.92 - 1.5 * std::abs(from)) + dice.roll(0, 12);
            const double out = from > 0 ? 1 : -1, length = height * dice.roll(0.16f, 0.36f);
            stroke(cr,
                   curve({{x + lean + from * width, top},
                          {x + lean + from * width + out * 4, top + length / 2},
                          {x + lean + from * width + out * length * 0.35, top + length}}),
                   dice.roll(1.5f, 3.2f), kInk.alpha(0.42));
        }
    });
    // Comes after the clip is lifted, so that the full width of the ridge line shows. The line is
    // open, so the foot gets no ink.
    stroke(cr, ridge, 4.4, kInk.alpha(0.85));
    if (pigments.gilt > 0) stroke(cr, moved(ridge, 0, 4.5), 2.6, kGold.alpha(pigments.gilt));
}

void pine(cairo_t* cr, double x, double foot, double size) {
    stroke(cr, {{x, foot}, {x + size * 0.06, foot - size * 0.5}, {x, foot - size}}, size * 0.10, kInk.alpha(0.8));
    // Boughs go from the bottom up and get narrower: for a size of 100 the half width falls from
    // about 32 to 19.
    for (const double level : {0.42, 0.66, 0.90}) {
        const double half = size * (0.44 - level * 0.28);
        fill(cr, oval(x, foot - size * level, half, size * 0.10), rgb(0x35523c).alpha(0.85));
        stroke(cr,
               {{x - half, foot - size * level + 2},
                {x, foot - size * level - size * 0.06},
                {x + half, foot - size * level + 2}},
               1.6, kInk.alpha(0.7));
    }
}

void hamlet(cairo_t* cr, double x, double foot, double size) {
    // The middle house comes last and stands lower, so it covers the other two as the nearest.
    for (const double at : {-0.75, 0.7, 0.0}) {
        const double left = x + at * size, base = foot + (at == 0 ? size * 0.22 : 0);
        fill(cr,
             {{left - size * 0.34, base, sharp},
              {left - size * 0.34, base - size * 0.34, sharp},
              {left + size * 0.34, base - size * 0.34, sharp},
              {left + size * 0.34, base, sharp}},
             rgb(0xe9d9b4));
        const Line tiles{{left - size * 0.5, base - size * 0.32},
                         {left - size * 0.2, base - size * 0.66},
                         {left + size * 0.2, base - size * 0.66},
                         {left + size * 0.5, base - size * 0.32}};
        fill(cr, tiles, rgb(0x4a4a50));
        ring(cr, tiles, 1.3, kInk);
        stroke(cr, {{left, base}, {left, base - size * 0.22}}, size * 0.14, rgb(0x5a2a18));
    }
}

/// Long curls of mist, as painters lay them between far things.
void mist(cairo_t* cr, double x, double y, double length) {
    for (int i = 0; i < 3; ++i) {
        // Each of the three curls is shorter than the last, lies 11 lower and starts further
        // right: a length of 200 gives half widths of 100, 76 and 52.
        const double left = x + i * length * 0.16, half = length * (0.5 - i * 0.12), at = y + i * 11 - 11;
        const Line band = oval(left, at, half, 8.5);
        fill(cr, band, rgb(0xefe2c0).alpha(0.62));
        stroke(cr, curve({{left - half * 0.9, at + 4}, {left, at + 8}, {left + half * 0.95, at + 3}}), 1.5,
               rgb(0x5a4a3a).alpha(0.5));
    }
}

void trodden(cairo_t* cr, const Line& way) {
    const auto trail = [&](double width, Color color, double dash) {
        cairo_new_path(cr);
        for (const Point& point : way) cairo_line_to(cr, point.x, point.y);
        // The round caps add 4.5 to each dash of 13, so the gap of 9.75 looks like 5.25.
        const double dashes[] = {dash, dash * 0.75};
        if (dash > 0) cairo_set_dash(cr, dashes, 2, 0);
        cairo_set_line_width(cr, width);
        cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
        setColor(cr, color);
        cairo_stroke(cr);
        // The dash stays in the context until it is taken back, and would break up the next lines
        // drawn.
        cairo_set_dash(cr, nullptr, 0, 0);
    };
    trail(19, rgb(0x5a3a1c).alpha(0.35), 0);
    trail(14, rgb(0xf0dfb4), 0);
    trail(4.5, rgb(0xa02a18).alpha(0.85), 13);
}

void road(cairo_t* cr) {
    Line way;
    for (double at = 0; at <= 16; at += 0.04) {
        const Point place = cityAt(at);
        // The swing is zero at whole numbers, so the road still goes through each city while it
        // winds between them.
        way.push_back({place.x, place.y + 13 * std::sin(at * 2 * M_PI)});
    }
    trodden(cr, way);
}

/// All that is drawn on the scroll, in the order in which it covers itself. Mountains keep clear of the road.
void drawScroll(cairo_t* cr, bool withRoad) {
    tintRealms(cr);
    // Both rivers begin and end beyond the scroll, so their ends are out of sight.
    river(cr, kPaper,
          {{-80, 250},
           {260, 215},
           {620, 262},
           {980, 206},
           {1320, 150},
           {1700, 232},
           {2080, 200},
           {2460, 262},
           {2800, 190},
           {3200, 240},
           {3560, 196},
           {3960, 250}},
          24);
    river(cr, kPaper,
          {{-80, 640},
           {300, 585},
           {700, 640},
           {1120, 560},
           {1500, 610},
           {1880, 548},
           {2300, 602},
           {2720, 560},
           {3080, 640},
           {3480, 572},
           {3960, 620}},
          40);

    // One sequence serves peaks, pines, hamlets and mist. Each part of the map draws the whole
    // scroll again, and a mountain across a border fits only because the rolls come out the same.
    Dice dice(seedOf("peaks"));
    struct Peak {
        double x, foot, width, height;
    };
    std::vector<Peak> peaks;
    // Three rows: a far one along the top, a near one at the lower border, and small hills just
    // below the road.
    for (double x = 20; x < kLength; x += dice.roll(78, 150))
        peaks.push_back({x, dice.roll(128, 196), dice.roll(120, 210), dice.roll(70, 128)});
    for (double x = 60; x < kLength; x += dice.roll(90, 230))
        peaks.push_back({x, dice.roll(690, 780), dice.roll(150, 250), dice.roll(70, 120)});
    for (double x = 150; x < kLength; x += dice.roll(260, 420)) {
        Peak low{x, dice.roll(505, 530), dice.roll(90, 130), dice.roll(40, 58)};
        if (withRoad) {
            low.x = besideNames(x, low.width / 2);
        } else {
            // A chapter's stages have their stars there.
            low.foot += 20;
            low.height *= 0.6;
        }
        peaks.push_back(low);
    }
    // What stands lower is nearer and has to be painted later. The mountains take their own rolls
    // after this, in sorted order.
    std::ranges::sort(peaks, {}, &Peak::foot);
    for (const Peak& peak : peaks) mountain(cr, kPaper, peak.x, peak.foot, peak.width, peak.height, dice);

    for (double x = 40; x < kLength; x += dice.roll(46, 120)) {
        const bool isHigh = dice.roll(0, 1) < 0.5;
        // A chapter's stages have their stars where the low ones would stand.
        const double foot = isHigh ? dice.roll(268, 290) : dice.roll(500, 530) + (withRoad ? 0 : 20);
        // Only the low pines can stand behind a name, so the high ones keep their place.
        const double size = dice.roll(20, 34), at = withRoad && !isHigh ? besideNames(x, size) : x;
        pine(cr, at, foot, size);
        if (dice.roll(0, 1) < 0.6) pine(cr, at + size * 0.7, foot + 5, size * 0.8);
    }
    if (withRoad) road(cr);
    // Without a road the loop takes no rolls, so the mists after it fall differently than on the
    // map with a road.
    for (int i = 0; withRoad && i < 16; ++i) {
        // Halfway between two cities, by turns above and below the road.
        const Point place = cityAt(i + 0.5);
        hamlet(cr, place.x + dice.roll(-10, 10), place.y + (i % 2 ? 62 : -44), dice.roll(17, 23));
    }
    for (double x = 120; x < kLength; x += dice.roll(260, 420))
        mist(cr, x, dice.roll(0, 1) < 0.5 ? dice.roll(176, 210) : dice.roll(655, 700), dice.roll(150, 260));
}

/// A part of the scroll, counted from the left. Reads: frame, road (false for a piece of
/// open country).
void paintMap(cairo_t* cr, const Picture& picture) {
    // Frames count from 1, so frame 3 begins at 1920.
    const double left = kPart * (picture.params.value("frame", 1) - 1);
    Canvas canvas(cr, picture);
    // The paper is asked for in scroll coordinates by adding `left`, while the drawing below is
    // shifted by the same amount the other way; both have to agree.
    canvas.fill(canvas.all(), [left](float x, float y) { return paperAt(kPaper, x + static_cast<float>(left), y); });
    cairo_save(cr);
    cairo_translate(cr, -left, 0);
    drawScroll(cr, picture.params.value("road", true));
    cairo_restore(cr);
}

/// The passes that an expedition fights its way through, range behind range from the evening sun into the shade, with
/// a way left open in the middle.
void paintPasses(cairo_t* cr, const Picture& picture) {
    // Drawn larger than it is, so that its lines stay fine.
    constexpr double kFine = 0.58;
    constexpr struct {
        // Listed from the top down, so that nearer ranges cover farther ones. No foot lies between
        // 164 and 318, which leaves the band for the way open.
        double foot, height, width, haze;
    } kRanges[] = {{58, 70, 190, 0.12},  {108, 92, 230, 0.07}, {164, 84, 210, 0.03},
                   {318, 66, 190, 0.03}, {374, 96, 260, 0.03}, {446, 134, 320, 0}};
    // All measures below are for a picture 400 high: one of 1600 by 800 has a zoom of 2 and a
    // width of 800.
    const double zoom = picture.height / 400, width = picture.width / zoom, road = 200;
    // Stretches the paper's height to the picture's, so that both dark margins fall on its
    // borders.
    const float tall = static_cast<float>(kHeight / picture.height);
    Canvas canvas(cr, picture);
    canvas.fill(canvas.all(), [&](float x, float y) { return paperAt(kSilk, x * tall * 0.7f, y * tall); });
    // The name is the seed, so a picture looks the same each time and differently named ones get
    // their own mountains.
    Dice dice(seedOf(picture.name));
    cairo_save(cr);
    // Positions are divided by kFine and end up where they were, but fixed line widths are not:
    // the ridge's 4.4 shrinks to about 2.6.
    cairo_scale(cr, zoom * kFine, zoom * kFine);
    Line course;
    for (double x = -60; x < width + 120; x += 150)
        course.push_back({x / kFine, (road + 54 + dice.roll(-12, 12)) / kFine});
    river(cr, kSilk, course, 30);
    for (const auto& range : kRanges) {
        // Begins left of the picture and runs past its right side, so that no gap opens at the
        // borders. Each step is shorter than the range's nominal width, which makes the peaks
        // overlap.
        for (double x = dice.roll(-80, 0); x < width + 80; x += range.width * dice.roll(0.34f, 0.95f)) {
            const double size = dice.roll(0.55f, 1.12f);
            mountain(cr, kSilk, x / kFine, range.foot / kFine, range.width * size / kFine, range.height * size / kFine,
                     dice);
        }
        // The valleys lie in haze, the farther the deeper.
        wash(cr, {0, (range.foot - range.height) / kFine}, rgb(0xf0b868).alpha(0), {0, (range.foot + 6) / kFine},
             rgb(0xf0b868).alpha(range.haze));
        // Only the ranges above the way get mist.
        for (double x = dice.roll(0, 300); x < width && range.foot < road; x += dice.roll(300, 700))
            mist(cr, x / kFine, (range.foot - 8) / kFine, dice.roll(150, 260));
    }
    for (double x = 10; x < width; x += dice.roll(26, 110))
        pine(cr, x / kFine, (road + dice.roll(-34, -22)) / kFine, dice.roll(34, 58));
    cairo_restore(cr);
    // Back in the picture's own units. Each wash has an alpha of 0 at the middle and beyond, so
    // the warm light stays in the upper half and the dark in the lower.
    wash(cr, {0, 0}, rgb(0xff9a48).alpha(0.18), {0, picture.height / 2}, rgb(0xff9a48).alpha(0));
    wash(cr, {0, picture.height / 2}, rgb(0x10122c).alpha(0), {0, picture.height}, rgb(0x10122c).alpha(0.5));
}

/// The road from one stage to the next.
void paintTrail(cairo_t* cr, const Picture& picture) {
    // The margin of 12 leaves room for the round caps, which reach 9.5 past the ends of the widest
    // trail.
    const double w = picture.width, y = picture.height / 2;
    trodden(cr, curve({{12, y}, {w * 0.3, y - 7}, {w * 0.7, y + 7}, {w - 12, y}}));
}

constexpr Kind kKinds[] = {{"map", paintMap}, {"passes", paintPasses}, {"trail", paintTrail}};

}  // namespace

std::span<const Kind> mapKinds() {
    return kKinds;
}

}  // namespace art

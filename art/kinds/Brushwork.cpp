/*
 * Paints a title as brush calligraphy, with an optional glow behind it and an optional seal beside
 * it. The characters are tables of touches in a unit square: smoothed turns a stroke into a dense
 * curve, and sweep draws that curve as many thin hairs with dry gaps. paintBrushwork places all
 * characters and their ink drops in one mask, then lays down glow, gold and seal in that order.
 * Hair noise and drops both start from the canvas seed.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Text.h"
#include "Families.h"
#include "Script.h"
#include "Seal.h"

#include <map>
#include <stdexcept>
#include <vector>

namespace art {

namespace {

/// Where the brush passes in a character's square, and how broad it is pressed there.
struct Touch {
    // Coordinates are fractions of the square with y downwards, and may leave it, as 1.03 and
    // -0.05 do. The press is half the stroke's breadth: 0.06 in a 500 pixel square gives about 60
    // pixels.
    double x, y, press;
};
using Stroke = std::vector<Touch>;

/// The game's title, written stroke by stroke: no font has this hand.
const std::map<std::string, std::vector<Stroke>> kCharacters = {
    {"山",
     {{{0.47, 0.04, 0.020}, {0.51, 0.10, 0.070}, {0.52, 0.30, 0.062}, {0.50, 0.55, 0.058}, {0.49, 0.75, 0.050}},
      {{0.15, 0.36, 0.022},
       {0.19, 0.42, 0.060},
       {0.18, 0.58, 0.050},
       {0.14, 0.76, 0.056},
       {0.20, 0.815, 0.052},
       {0.48, 0.775, 0.042},
       {0.83, 0.735, 0.040}},
      {{0.81, 0.28, 0.020}, {0.86, 0.35, 0.070}, {0.855, 0.55, 0.060}, {0.84, 0.74, 0.058}, {0.80, 0.93, 0.012}}}},
    {"河",
     {{{0.09, 0.10, 0.012}, {0.15, 0.15, 0.048}, {0.21, 0.22, 0.052}, {0.20, 0.25, 0.020}},
      {{0.02, 0.36, 0.012}, {0.08, 0.40, 0.046}, {0.14, 0.46, 0.050}, {0.12, 0.49, 0.018}},
      {{0.03, 0.80, 0.020}, {0.08, 0.86, 0.060}, {0.14, 0.76, 0.046}, {0.21, 0.62, 0.026}, {0.29, 0.48, 0.005}},
      {{0.30, 0.22, 0.018},
       {0.36, 0.235, 0.050},
       {0.60, 0.19, 0.034},
       {0.88, 0.145, 0.046},
       {1.00, 0.15, 0.056},
       {1.03, 0.18, 0.016}},
      {{0.40, 0.37, 0.016}, {0.43, 0.43, 0.044}, {0.445, 0.53, 0.038}, {0.46, 0.64, 0.024}},
      {{0.43, 0.415, 0.020}, {0.56, 0.385, 0.030}, {0.655, 0.375, 0.046}, {0.645, 0.47, 0.038}, {0.62, 0.60, 0.020}},
      {{0.46, 0.60, 0.020}, {0.54, 0.585, 0.028}, {0.64, 0.565, 0.020}},
      {{0.79, 0.17, 0.030},
       {0.82, 0.30, 0.050},
       {0.83, 0.55, 0.054},
       {0.82, 0.80, 0.060},
       {0.79, 0.91, 0.050},
       {0.72, 0.88, 0.026},
       {0.61, 0.78, 0.004}}}},
    {"一",
     {{{0.00, 0.50, 0.016},
       {0.07, 0.55, 0.085},
       {0.20, 0.535, 0.062},
       {0.48, 0.49, 0.046},
       {0.78, 0.455, 0.060},
       {0.94, 0.46, 0.098},
       {1.02, 0.53, 0.020}}}},
    {"局",
     {{{0.20, 0.13, 0.020},
       {0.27, 0.15, 0.044},
       {0.50, 0.12, 0.034},
       {0.74, 0.085, 0.044},
       {0.81, 0.10, 0.060},
       {0.78, 0.20, 0.044},
       {0.74, 0.30, 0.022}},
      {{0.27, 0.345, 0.022}, {0.48, 0.315, 0.032}, {0.74, 0.285, 0.024}},
      {{0.21, 0.11, 0.020},
       {0.255, 0.20, 0.054},
       {0.24, 0.45, 0.056},
       {0.17, 0.68, 0.050},
       {0.06, 0.87, 0.026},
       {-0.05, 0.99, 0.004}},
      {{0.29, 0.51, 0.022},
       {0.50, 0.485, 0.034},
       {0.80, 0.435, 0.040},
       {0.90, 0.455, 0.064},
       {0.88, 0.62, 0.054},
       {0.84, 0.84, 0.058},
       {0.79, 0.93, 0.046},
       {0.71, 0.90, 0.022},
       {0.61, 0.81, 0.004}},
      {{0.36, 0.60, 0.014}, {0.385, 0.65, 0.038}, {0.40, 0.73, 0.032}, {0.415, 0.82, 0.020}},
      {{0.385, 0.635, 0.018}, {0.50, 0.61, 0.026}, {0.615, 0.595, 0.042}, {0.60, 0.68, 0.034}, {0.58, 0.775, 0.018}},
      {{0.41, 0.79, 0.018}, {0.50, 0.775, 0.024}, {0.60, 0.755, 0.016}}}},
};

/// Points close together on a smooth way through all touches.
Stroke smoothed(const Stroke& touches) {
    // A stroke of 5 touches has 4 gaps and so becomes 4 * 24 + 1 = 97 points.
    constexpr int steps = 24;
    Stroke way;
    // An index past the end gives the last touch again, so the final gap still has a fourth point.
    // The stroke must hold at least one touch.
    const auto at = [&](size_t i) { return touches[std::min(i, touches.size() - 1)]; };
    for (size_t i = 0; i + 1 < touches.size(); ++i) {
        const Touch a = at(i == 0 ? 0 : i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        for (int step = 0; step < steps; ++step) {
            const double t = step / static_cast<double>(steps);
            // A Catmull-Rom cubic: at t = 0 it equals q and towards t = 1 it reaches r, so the way
            // passes through the touches themselves. The member pointer lets x, y and press share
            // the formula.
            const auto curve = [&](double Touch::*part) {
                const double p = a.*part, q = b.*part, r = c.*part, s = d.*part;
                return 0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t +
                              (3 * q - p - 3 * r + s) * t * t * t);
            };
            // The cubic can swing below the touches it joins, so the floor keeps the press
            // positive and the hairs on their own sides.
            way.push_back({curve(&Touch::x), curve(&Touch::y), std::max(0.002, curve(&Touch::press))});
        }
    }
    // The steps end at t = 23/24, so the last touch has to be added by hand.
    way.push_back(touches.back());
    return way;
}

/// Draws every hair of the brush on its own. Hairs run dry towards the end of a fast stroke, the outer ones first.
void sweep(cairo_t* c, const Stroke& touches, double dryness, uint32_t seed) {
    constexpr int hairs = 64;
    const Stroke way = smoothed(touches);
    for (int hair = 0; hair < hairs; ++hair) {
        // Runs from -0.984 for hair 0 to 0.984 for hair 63, evenly about the middle of the brush.
        const double side = (hair + 0.5) / hairs * 2 - 1;
        double length = 0;
        bool down = false;
        for (size_t i = 0; i < way.size(); ++i) {
            const Touch& before = way[i == 0 ? 0 : i - 1];
            const Touch& after = way[std::min(i + 1, way.size() - 1)];
            const double dx = after.x - before.x, dy = after.y - before.y, step = std::hypot(dx, dy);
            // Without a direction there is no normal, and the division by step below would fail.
            if (step < 1e-9) continue;
            length += step / 2;
            const double fray =
                1 + 0.22 * (noise(static_cast<float>(length * 22), static_cast<float>(hair) * 0.12f, seed + 5) - 0.5);
            // (-dy, dx) / step is the unit normal of the way, so the hair runs beside the centre
            // line at its share of the press.
            const double x = way[i].x - dy / step * side * way[i].press * fray,
                         y = way[i].y + dx / step * side * way[i].press * fray;
            const double progress = static_cast<double>(i) / static_cast<double>(way.size());
            // With dryness 0.92, an outermost hair halfway along gets about 0.92 * 0.35 = 0.33,
            // and near the end 0.92. A middle hair ends near 0.51, so it breaks less often.
            const double thirst = dryness * std::pow(progress, 1.5) * (0.55 + 0.45 * std::abs(side));
            const bool wet = noise(static_cast<float>(length * 5), static_cast<float>(hair) * 0.55f, seed) > thirst;
            if (wet && down)
                cairo_line_to(c, x, y);
            else if (wet)
                cairo_move_to(c, x, y);
            down = wet;
            // Cairo strokes a path with a single width, so the hair is cut into short pieces to
            // follow the changing press. Stroking clears the path, hence the move back to the same
            // point.
            if (i % 6 == 5 && down) {
                // Hairs lie press * 2 / 64 apart and are drawn 1.9 times as broad, so wet
                // neighbours overlap into solid ink.
                cairo_set_line_width(c, way[i].press * 2 / hairs * 1.9 + 0.0015);
                cairo_stroke(c);
                cairo_move_to(c, x, y);
            }
        }
        cairo_stroke(c);
    }
}

/// The title in gold on its own dark ink. Reads: text, places, dry, glow, splatter, seal {text, place, height}.
void paintBrushwork(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const std::vector<std::string> text = characters(params.at("text"));
    const double dryness = params.value("dry", 0.92);
    Dice dice(canvas.seed());
    // Keeps the size of the last character drawn, which later scales glow and gilding for the
    // whole title.
    double size = 0;
    const Mask ink = canvas.shape([&](cairo_t* c) {
        for (size_t i = 0; i < text.size(); ++i) {
            const auto strokes = kCharacters.find(text[i]);
            if (strokes == kCharacters.end()) throw std::runtime_error("nobody has written \"" + text[i] + "\"");
            const auto& place = params.at("places").at(i);
            // With a 1600 by 900 picture, a place of 0.5, 0.5, 0.4 gives a 360 pixel square with
            // its corner at 620, 270.
            const double x = picture.width * place.at(0).get<double>(), y = picture.height * place.at(1).get<double>();
            size = picture.height * place.at(2).get<double>();
            cairo_save(c);
            cairo_translate(c, x - size / 2, y - size / 2);
            cairo_scale(c, size, size);
            // A block of 64 seeds per character keeps their strokes from repeating the same dry
            // gaps.
            uint32_t number = canvas.seed() + static_cast<uint32_t>(i) * 64;
            for (const Stroke& stroke : strokes->second) sweep(c, stroke, dryness, ++number);
            for (int drop = 0; drop < 26 * params.value("splatter", 1.0); ++drop) {
                const double angle = dice.roll(0, 6.2832f), away = dice.roll(0.35f, 0.62f);
                // Cubing the roll makes small drops common: radii run from 0.00007 to 0.0137 of
                // the square.
                cairo_arc(c, 0.5 + std::cos(angle) * away, 0.5 + std::sin(angle) * away * 0.9,
                          0.009 * std::pow(dice.roll(0.2f, 1.15f), 3.0), 0, 2 * M_PI);
                cairo_fill(c);
            }
            cairo_restore(c);
        }
    });
    const float unit = static_cast<float>(size);
    if (params.contains("glow")) canvas.halo(ink, colorNamed(params["glow"]), unit * 0.13f, 0, 0, 1.1f);
    gildScript(canvas, ink, materialNamed("sungold"), rgb(0x0c0303), unit);
    if (!params.contains("seal")) return;
    const auto& seal = params["seal"];
    const double tall = picture.height * seal.at("height").get<double>();
    // The place is the seal's centre. Two characters on a 90 pixel tall seal make it 45 wide, so
    // the text must not be empty.
    const double wide = tall / static_cast<double>(characters(seal.at("text")).size());
    stampSeal(canvas, seal.at("text"),
              {picture.width * seal.at("place").at(0).get<double>() - wide / 2,
               picture.height * seal.at("place").at(1).get<double>() - tall / 2, wide, tall},
              rgb(0xb01a12));
}

constexpr Kind kKinds[] = {{"brushwork", paintBrushwork}};

}  // namespace

std::span<const Kind> brushworkKinds() {
    return kKinds;
}

}  // namespace art

/*
 * Paints a landscape as a stack of named layers, each of which goes over what is already on the
 * canvas. A picture's parameters fix the mood, horizon, sun and seed once; the layers then read
 * this shared state, so light, mist and reflections agree between them. Some layers compute a
 * colour for each point from noise, others draw a shape into a mask and fill that. The caller's
 * list sets the order, and it matters: the sky covers the whole picture and the river covers
 * everything below the horizon.
 */
#include "../Canvas.h"
#include "../Noise.h"
#include "../Text.h"
#include "Families.h"
#include "Figures.h"

#include <algorithm>
#include <map>
#include <vector>

namespace art {

namespace {

/// The light of a landscape: the sky from top to horizon, the sun or moon, the rock and the mist between the hills.
struct Mood {
    Color top, upper, lower, horizon;
    // The sun's colour also marks the brightest edges and lamps; the halo's colour tints whatever
    // lies in its glow.
    Color sun, halo;
    // Distance mixes the first of these into the second.
    Color rock, mist;
};

// The colours stand in the order of Mood's fields: top, upper, lower, horizon, sun, halo, rock,
// mist. They all have one type, so a changed order of fields would still compile and paint wrong
// colours.
const std::map<std::string, Mood> kMoods = {
    {"ember",
     {rgb(0x0d0508), rgb(0x3a0a0c), rgb(0x9c2413), rgb(0xf09038), rgb(0xffdf9a), rgb(0xf0602a), rgb(0x0b0506),
      rgb(0x8f2a18)}},
    {"moon",
     {rgb(0x05070f), rgb(0x0e1a2d), rgb(0x24405a), rgb(0x7e97a0), rgb(0xf4f0dc), rgb(0x9fc0d0), rgb(0x05080e),
      rgb(0x35526a)}},
    {"dawn",
     {rgb(0x8fa09c), rgb(0xc0c0ac), rgb(0xe6d6b4), rgb(0xf4e2ba), rgb(0xd8482a), rgb(0xf0b080), rgb(0x27302f),
      rgb(0xe4d8bc)}},
    {"dusk",
     {rgb(0x1a1020), rgb(0x4a2236), rgb(0xa85040), rgb(0xf0b070), rgb(0xffe8b0), rgb(0xf09050), rgb(0x150b12),
      rgb(0xa0584a)}},
    {"jade",
     {rgb(0x0a1614), rgb(0x1c3a34), rgb(0x4f7f6c), rgb(0xc8d8a8), rgb(0xfff4c8), rgb(0xb8d8a0), rgb(0x07110e),
      rgb(0x5f8a78)}},
    {"scroll",
     {rgb(0xc9bb98), rgb(0xd8caa6), rgb(0xe4d8b8), rgb(0xeee4c8), rgb(0xc8482e), rgb(0xe8c89c), rgb(0x3a3a38),
      rgb(0xe2d7b9)}},
    {"granite",
     {rgb(0x12171d), rgb(0x2a343d), rgb(0x566670), rgb(0xa4b2b4), rgb(0xf2efdc), rgb(0xa9b9bc), rgb(0x0b0e12),
      rgb(0x6a7a82)}},
    {"lacquer",
     {rgb(0x0a0506), rgb(0x1c0b0b), rgb(0x35110e), rgb(0x5a2216), rgb(0xd8a860), rgb(0x8a3a1c), rgb(0x080405),
      rgb(0x40160f)}},
};

/// One row of hills. Heights and depths are parts of the picture's height.
struct Ridge {
    float base;      ///< where its foot stands
    float height;    ///< of its tallest peak
    float wave;      ///< breadth of a peak, as part of the picture's height
    float distance;  ///< 0 near and dark, 1 lost in the mist
    float valley;    ///< how far the hills give way in the middle
    uint32_t seed;
};

class Landscape {
 public:
    // Turns parts of the picture into its units; the sun's height and radius both count in picture
    // heights. At 1000 by 500 the defaults give a horizon at 300 and a sun at (500, 180) with
    // radius 75. An unknown mood throws, and so does a sun with fewer than three numbers.
    Landscape(cairo_t* cr, const Picture& picture)
        : canvas_(cr, picture), width_(canvas_.width()), height_(canvas_.height()) {
        const auto& params = picture.params;
        const auto mood = kMoods.find(params.value("mood", "ember"));
        if (mood == kMoods.end()) throw std::runtime_error("no mood of that name");
        mood_ = mood->second;
        // The seed falls back to the picture's name, so pictures that are to fit on top of each
        // other need the same explicit seed.
        seed_ = seedOf(params.value("seed", picture.name));
        banner_ = params.value("text", "帅");
        horizon_ = height_ * params.value("horizon", 0.60f);
        const auto sun = params.value("sun", std::vector<float>{0.5f, 0.36f, 0.15f});
        sunX_ = width_ * sun.at(0);
        sunY_ = height_ * sun.at(1);
        sunRadius_ = height_ * sun.at(2);
    }

    // Looks the layer up by name and calls the member function behind it. An unknown name throws,
    // and the layers before it are already painted by then.
    void paint(const std::string& layer) {
        static const std::map<std::string, void (Landscape::*)()> layers = {
            {"sky", &Landscape::sky},         {"far", &Landscape::far},           {"river", &Landscape::river},
            {"cliffs", &Landscape::cliffs},   {"bank", &Landscape::bank},         {"fleet", &Landscape::fleet},
            {"ships", &Landscape::ships},     {"mist", &Landscape::mist},         {"birds", &Landscape::birds},
            {"hero", &Landscape::hero},       {"fortress", &Landscape::fortress}, {"embers", &Landscape::embers},
            {"grain", &Landscape::paperGrain}};
        const auto found = layers.find(layer);
        if (found == layers.end()) throw std::runtime_error("no layer \"" + layer + "\"");
        (this->*found->second)();
    }

 private:
    // The clear sky in three bands between horizon and top. With the horizon at 300, y = 165 gives
    // t = 0.55, halfway from upper to lower. The power of 1.4 in the last band holds the horizon's
    // colour close to the horizon. Heights outside the sky are clamped.
    Color airAt(float y) const {
        const float t = std::clamp(y / horizon_, 0.0f, 1.0f);
        if (t < 0.35f) return mix(mood_.top, mood_.upper, t / 0.35f);
        if (t < 0.75f) return mix(mood_.upper, mood_.lower, (t - 0.35f) / 0.40f);
        return mix(mood_.lower, mood_.horizon, std::pow((t - 0.75f) / 0.25f, 1.4f));
    }

    // Distance in radii of the sun: 0 at its centre, 1 on its edge. The radius must not be zero.
    float fromSun(float x, float y) const { return std::hypot(x - sunX_, y - sunY_) / sunRadius_; }

    // Works from back to front: clear air, the glow, the sun's disc, clouds over it, and last the
    // lit rims of the clouds.
    Color skyAt(float x, float y) const {
        Color color = airAt(y);
        const float away = fromSun(x, y);
        const float u = x / height_, v = y / height_;
        // Washes of ink dragged sideways by the wind, bent by a slower current.
        const float bend = cloud(u * 1.5f, v * 2, seed_ + 2, 3);
        // Height counts almost four times as much as breadth here, which draws the washes out
        // sideways.
        const float wash = cloud(u * 2.2f + bend * 1.5f, v * 8 + bend * 2.5f, seed_ + 3, 6);
        const float ink = smooth(0.50f, 0.72f, wash);
        const float glow = std::exp(-std::max(0.0f, away - 0.9f) * 0.85f);
        color = mix(color, mood_.halo, glow * 0.75f);
        // The bounds are given in falling order, so the value falls too: 1 inside the sun, 0
        // outside, with a soft edge of 0.02 radii.
        const float disc = smooth(1.010f, 0.990f, away);
        const float low = smooth(-0.7f, 1.1f, (y - sunY_) / sunRadius_);
        const float spots = cloud(u * 7, v * 7, seed_ + 8, 6);
        const Color sunFace = mix(mood_.sun, mood_.halo, 0.22f * smooth(0.4f, 0.75f, spots) + 0.75f * low);
        color = mix(color, sunFace, disc);
        const Color cloudColor = mix(mix(mood_.top, mood_.upper, 0.5f), mood_.halo, 0.28f * glow * (1 - ink));
        // Over the disc the cover drops from 0.85 to 0.45, so the sun still shows through the
        // clouds.
        color = mix(color, cloudColor, ink * (0.85f - 0.40f * disc));
        // Edges of the clouds that the sun reaches.
        const float rim = smooth(0.44f, 0.50f, wash) * smooth(0.57f, 0.50f, wash);
        return mix(color, mood_.sun, rim * glow * 0.35f * (1 - disc));
    }

    void sky() {
        // Below the horizon each column repeats its colour from the horizon, so no part of the
        // picture stays empty.
        canvas_.fill(canvas_.all(), [&](float x, float y) { return skyAt(x, std::min(y, horizon_)); });
    }

    // The height of the crest at x; y grows downwards, so peaks are subtracted from the base. Six
    // rounds of noise, each finer and weaker, add up: the first three are folded into sharp
    // ridges, the others only roughen them. The weights sum to about 0.99, which keeps peaks
    // within the ridge's height.
    float skyline(const Ridge& ridge, float x) const {
        const float u = x / (height_ * ridge.wave);
        float sum = 0, weight = 0.55f, frequency = 1;
        for (int i = 0; i < 6; ++i) {
            const float n =
                noise(u * frequency + 13.7f * static_cast<float>(i), 0.5f, ridge.seed + static_cast<uint32_t>(i));
            sum += weight * (i < 3 ? 1 - std::abs(2 * n - 1) : n);
            weight *= 0.45f;
            frequency *= 2.3f;
        }
        // The hills give way below the sun and sink into the water there.
        const float side = std::abs(x - sunX_) / std::max(sunX_, width_ - sunX_);
        const float room = 1 - ridge.valley + ridge.valley * smooth(0.30f, 0.95f, side);
        // Where room falls below 0.12 the crest also sinks, by up to a quarter of the picture's
        // height. A valley of 1 leaves no room at the sun and sinks there fully; a valley of 0.55
        // leaves 0.45 and doesn't sink.
        return height_ * (ridge.base - ridge.height * room * std::pow(sum, 1.3f) + 0.25f * smooth(0.12f, 0.0f, room));
    }

    /// Folds in rock run down and outwards; how much light their sides catch that face the sun.
    static float foldLight(float u, float v, bool sunAtRight, uint32_t seed) {
        // The warp is computed once and shared by both samples below, so their difference comes
        // from the folds alone.
        const float warp = cloud(u * 2, v * 2, seed + 20, 3) * 1.4f;
        const auto fold = [&](float fx, float fy) {
            return cloud(fx * 7 + warp + fy * 1.3f, fy * 3.4f + warp, seed + 21, 5);
        };
        // Compares the fold a little towards the sun and upwards with the fold here. Level rock
        // gets 0.15, a rise of 0.05 gets 0.6, and a fall of 0.02 is clamped to 0.
        return std::clamp((fold(u + (sunAtRight ? 0.02f : -0.02f), v - 0.01f) - fold(u, v)) * 9 + 0.15f, 0.0f, 1.0f);
    }

    /// Ink laid wet at the crest that thins out downwards, with the dry strokes that stand for rock.
    void hills(const Ridge& ridge, float foot) {
        // The crest is worked out once for each column, because the noise is costly at every
        // point. Two spare entries let crest[i + 1] exist even at the right edge.
        std::vector<float> crest(static_cast<size_t>(width_) + 2);
        for (size_t i = 0; i < crest.size(); ++i) crest[i] = skyline(ridge, static_cast<float>(i));
        const Color rock = mix(mood_.rock, mood_.mist, ridge.distance);
        canvas_.fill(canvas_.all(), [&](float x, float y) -> Color {
            const size_t i = static_cast<size_t>(x);
            const float top = crest[i] + (crest[i + 1] - crest[i]) * (x - static_cast<float>(i));
            const float depth = y - top;
            // The 0.6 matches the soft edge in the last line of this function; a tighter limit
            // would cut that edge off.
            if (depth < -0.6f || y > foot * height_) return {0, 0, 0, 0};
            const float u = x / height_ / ridge.wave, v = y / height_ / ridge.wave;
            const float nearSun = std::exp(-fromSun(x, y) * 0.28f);
            const float light = foldLight(u, v, x < sunX_, ridge.seed) * (1 - ridge.distance * 0.6f);
            Color color = mix(rock, mood_.halo, light * (0.10f + 0.45f * nearSun));
            // The light clings to the crest and fades within a few units; the noise breaks it into
            // patches.
            const float crestLight = std::exp(-std::max(0.0f, depth) / 2.2f);
            color = mix(color, mood_.sun,
                        crestLight * nearSun * 0.7f * smooth(0.35f, 0.7f, cloud(x / 24, y / 24, ridge.seed + 25, 3)));
            // Mist starts at a quarter of this depth and is full at its end. For the farthest row,
            // with the horizon at 0.60 and a height of 500, the depth is (0.01 + 0.34 * 0.75) *
            // 500 = 132.5.
            const float veil = smooth(0.25f, 1.0f, depth / (height_ * (foot - ridge.base + ridge.height * 0.75f)));
            const float drift = cloud(x / height_ * 3, y / height_ * 11, ridge.seed + 30, 4);
            color = mix(color, mood_.mist,
                        std::clamp(veil * (0.35f + drift), 0.0f, 1.0f) * (0.25f + 0.6f * ridge.distance));
            const float soft = smooth(foot * height_, foot * height_ - height_ * 0.03f, y);
            return color.alpha(smooth(-0.6f, 0.6f, depth) * soft);
        });
    }

    void far() {
        const float foot = horizon_ / height_;
        // The paler row comes first so that the nearer one overlaps it. Both reach slightly below
        // the horizon, which leaves no gap above the river. Seeds lie 100 apart because a ridge
        // adds up to 30 to its own.
        hills({foot, 0.34f, 0.42f, 0.72f, 0.55f, seed_ + 100}, foot + 0.01f);
        hills({foot, 0.26f, 0.30f, 0.45f, 0.75f, seed_ + 200}, foot + 0.012f);
    }

    void cliffs() {
        const float foot = horizon_ / height_;
        // The foot lies below the horizon, so this layer belongs after the river, which would
        // cover it. The valley of 0.985 opens the view below the sun: the crest sinks past the
        // foot there and nothing is drawn.
        hills({foot + 0.06f, 0.66f, 0.46f, 0.10f, 0.985f, seed_ + 300}, foot + 0.065f);
    }

    /// The dark bank on our side of the water.
    void bank() {
        const float foot = horizon_ / height_;
        // The foot at 1.1 keeps the fade at the hills' lower end outside the picture.
        hills({foot + 0.28f, 0.74f, 0.40f, 0.0f, 1.0f, seed_ + 400}, 1.1f);
    }

    void river() {
        canvas_.fill(canvas_.all(), [&](float x, float y) -> Color {
            // Runs from 0 at the horizon to 1 at the lower edge, so the horizon has to lie above
            // that edge.
            const float depth = (y - horizon_) / (height_ - horizon_);
            if (depth < 0) return {0, 0, 0, 0};
            // Ripples are flat and fine at the horizon and grow towards us.
            const float stretch = 0.02f + depth * 0.16f;
            const float u = (x - width_ / 2) / height_,
                        ripple = cloud(u / stretch * 0.55f, std::log(0.03f + depth) * 16, seed_ + 40, 4);
            // The farther down the water, the higher the sky it mirrors: with the horizon at 300,
            // half depth shows the air at 165, shifted by the ripple. The mirror takes in the
            // clear air alone, without clouds or disc; the sun's path is added below.
            const float mirrorY = horizon_ * (1 - depth * 0.9f) + (ripple - 0.5f) * 70 * (0.3f + depth);
            Color color = mix(airAt(std::clamp(mirrorY, 0.0f, horizon_)), mood_.top, 0.25f + 0.5f * depth);
            const float path = std::abs(x - sunX_) / (sunRadius_ * (0.50f + depth * 0.8f));
            const float glitter = smooth(0.46f, 0.62f, ripple) * std::exp(-path * path * 1.2f);
            color = mix(color, mood_.sun, glitter * (0.85f - 0.45f * depth));
            color = mix(color, mood_.halo, 0.30f * std::exp(-path * path * 0.4f) * (1 - depth));
            color = mix(color, mood_.mist, std::exp(-depth * 16) * 0.55f);
            return color.alpha(1);
        });
    }

    /// A black shape with fire behind it and its broken mirror image in the water.
    void vessel(float x, float y, float size, float facing, float strength) {
        const Mask hull = canvas_.shape([&](cairo_t* c) { junk(c, x, y, size, facing); });
        Mask mirror = canvas_.shape([&](cairo_t* c) {
            // Moves the waterline to 0 and flips the ship there, squeezed to 0.55: a mast top 100
            // above the water shows 55 below it.
            cairo_translate(c, 0, y);
            cairo_scale(c, 1, -0.55);
            junk(c, x, 0, size, facing);
        });
        // Masks are measured in pixels of the canvas, so lengths in the picture's units are
        // multiplied by its scale.
        mirror = mirror.roughened(size * 0.07f * canvas_.scale(), size * 0.12f * canvas_.scale(), seed_);
        canvas_.fill(mirror, [&](float, float py) {
            return mood_.rock.alpha(0.55f * strength * smooth(y + size * 0.55f, y, py));
        });
        const Color body = mix(mood_.rock, mood_.mist, 1 - strength);
        canvas_.halo(hull, mood_.halo.alpha(0.35f), size * 0.05f);
        canvas_.fill(hull, [&](float px, float py) {
            const float cloth = cloud(px / size * 6, py / size * 22, seed_ + 50, 3);
            const float lift = smooth(y - size * 0.25f, y - size, py) * (0.15f + 0.45f * cloth);
            return mix(body, mood_.halo, lift * 0.5f);
        });
        const Mask lamp = canvas_.shape([&](cairo_t* c) {
            for (double place : {-0.40, -0.12, 0.22}) {
                // Lamps are mirrored along with the ship by `facing`. Their radius stays at 0.7
                // for sizes below 50, so distant ships keep visible lights.
                cairo_arc(c, x + facing * place * size, y - size * 0.17, std::max(0.7, size * 0.014), 0, 2 * M_PI);
                cairo_fill(c);
            }
        });
        canvas_.halo(lamp, mood_.halo, size * 0.03f, 0, 0, 2.5f);
        canvas_.fill(lamp, mood_.sun);
    }

    void fleet() {
        Dice dice(seed_ + 60);
        for (int i = 0; i < 13; ++i) {
            const float x = width_ * (0.24f + 0.04f * static_cast<float>(i)) + dice.roll(-10, 10);
            // Thirteen ships spread from 0.24 to 0.72 of the width; every third one, starting with
            // the first, faces the other way.
            vessel(x, horizon_ + 4 + dice.roll(0, 9), height_ * dice.roll(0.022f, 0.042f), i % 3 ? 1 : -1, 0.8f);
        }
    }

    void ships() {
        // From far to near: each ship is larger, lower and stronger than the one before and may
        // overlap it.
        vessel(width_ * 0.535f, horizon_ + height_ * 0.035f, height_ * 0.085f, -1, 0.92f);
        vessel(width_ * 0.345f, horizon_ + height_ * 0.060f, height_ * 0.125f, 1, 0.97f);
        vessel(width_ * 0.440f, horizon_ + height_ * 0.135f, height_ * 0.205f, 1, 1);
    }

    void mist() {
        canvas_.fill(canvas_.all(), [&](float x, float y) {
            const float u = x / height_, v = y / height_;
            const float wisp = cloud(u * 1.6f + cloud(u * 3, v * 5, seed_ + 71, 3), v * 9, seed_ + 70, 5);
            // A bell curve round the horizon: at a height of 500, mist 37.5 units away from it is
            // down to 0.37.
            const float band = std::exp(-std::pow((y - horizon_) / (height_ * 0.075f), 2.0f));
            const float glow = std::exp(-fromSun(x, y) * 0.25f);
            return mix(mood_.mist, mood_.halo, glow * 0.8f).alpha(band * smooth(0.36f, 0.75f, wisp) * 0.75f);
        });
    }

    void birds() {
        Dice dice(seed_ + 80);
        const Mask flock = canvas_.shape([&](cairo_t* c) {
            for (int i = 0; i < 9; ++i)
                bird(c, sunX_ - sunRadius_ * (0.55 + 0.17 * i + dice.roll(-0.08f, 0.08f)),
                     sunY_ + sunRadius_ * (0.05 - 0.08 * i + dice.roll(-0.08f, 0.08f)),
                     height_ * dice.roll(0.006f, 0.011f));
        });
        canvas_.fill(flock, mood_.rock);
    }

    void fortress() {
        const Mask gate = canvas_.shape([&](cairo_t* c) {
            tower(c, width_ * 0.5, horizon_ + height_ * 0.015, height_ * 0.17);
            tower(c, width_ * 0.36, horizon_ + height_ * 0.015, height_ * 0.10);
            tower(c, width_ * 0.64, horizon_ + height_ * 0.015, height_ * 0.10);
            cairo_rectangle(c, width_ * 0.25, horizon_ - height_ * 0.028, width_ * 0.5, height_ * 0.045);
            cairo_fill(c);
        });
        // Wall and foot dissolve in the haze over the water.
        canvas_.fill(gate, [&](float x, float y) {
            // The wall fades in from a quarter of the width to the left tower and out again behind
            // the right one.
            const float ends = smooth(width_ * 0.25f, width_ * 0.36f, x) * smooth(width_ * 0.75f, width_ * 0.64f, x);
            const Color stone =
                mix(mix(mood_.rock, mood_.mist, 0.25f), mood_.mist, smooth(horizon_ - 30, horizon_ + 10, y) * 0.7f);
            return stone.alpha(ends * smooth(horizon_ + height_ * 0.015f, horizon_ - height_ * 0.01f, y));
        });
    }

    /// The near rock on which a rider with his banner looks over the river, dark before the sun.
    void hero() {
        const Mask ground =
            canvas_
                .shape([&](cairo_t* c) {
                    // The path is given in parts of the picture. It runs out to 1.02 so that the
                    // cut sides lie beyond the edges, where their roughened outline doesn't show.
                    cairo_scale(c, width_, height_);
                    cairo_move_to(c, 0.50, 1.02);
                    cairo_curve_to(c, 0.53, 0.93, 0.555, 0.90, 0.56, 0.82);
                    cairo_curve_to(c, 0.565, 0.755, 0.58, 0.738, 0.63, 0.737);
                    cairo_curve_to(c, 0.72, 0.737, 0.80, 0.76, 0.85, 0.72);
                    cairo_curve_to(c, 0.90, 0.67, 0.95, 0.68, 1.02, 0.57);
                    cairo_line_to(c, 1.02, 1.02);
                    cairo_fill(c);
                })
                .roughened(height_ * 0.020f * canvas_.scale(), height_ * 0.06f * canvas_.scale(), seed_ + 90);
        // Stands him slightly lower than the rock's top at 0.737, so the ground, painted last,
        // covers the feet.
        const float x = width_ * 0.675f, y = height_ * 0.742f, size = height_ * 0.43f;
        const Mask figure = canvas_
                                .shape([&](cairo_t* c) {
                                    rider(c, x, y, size, -1);
                                    pine(c, width_ * 0.94, height_ * 0.67, height_ * 0.24, -1);
                                })
                                .roughened(0.7f * canvas_.scale(), 5 * canvas_.scale(), seed_ + 91);
        silhouette(figure, 1.6f, 0);
        const Mask name = canvas_
                              .shape([&](cairo_t* c) {
                                  inkPath(c, banner_, size * 0.17, x + size * 0.30, y - size * 0.865);
                                  cairo_fill(c);
                              })
                              .roughened(canvas_.scale(), 8 * canvas_.scale(), seed_ + 92);
        // Comes after the silhouette, which would otherwise paint over the name.
        canvas_.fill(name, mix(mood_.halo, mood_.sun, 0.55f).alpha(0.85f));
        silhouette(ground, 3.0f, 0.32f);
    }

    /// Nearly black, with the sun's fire along the edges that face it.
    void silhouette(const Mask& shape, float edge, float texture) {
        const Mask soft = shape.blurred(edge * canvas_.scale());
        canvas_.halo(shape, mood_.halo.alpha(0.45f), 7);
        canvas_.fill(shape, [&](float x, float y) {
            // The fill hands out positions in the picture's units, while the blurred mask is
            // sampled in pixels.
            const float px = x * canvas_.scale(), py = y * canvas_.scale(), step = canvas_.scale() * edge;
            // At least 1, so that the division below holds even at the sun's centre.
            const float dx = (sunX_ - x), dy = (sunY_ - y), away = std::max(1.0f, std::hypot(dx, dy));
            const float facing =
                soft.sample(px, py, true) - soft.sample(px + dx / away * step, py + dy / away * step, true);
            const float strokes =
                texture > 0 ? foldLight(x / height_ * 2.6f, y / height_ * 2.6f, x < sunX_, seed_ + 93) : 0.5f;
            const Color body = mix(mood_.rock, mood_.halo, strokes * texture * smooth(height_, height_ * 0.72f, y));
            const float fire = smooth(0.06f, 0.34f, facing) * (0.6f + 0.4f * strokes);
            // The fire counts twice: a weak one is a trace of halo colour, a strong one turns to
            // the sun's. At 0.5 half of the body remains under an even mix of both.
            return mix(body, mix(mood_.halo, mood_.sun, fire), fire);
        });
    }

    void embers() {
        Dice dice(seed_ + 95);
        const Mask sparks = canvas_.shape([&](cairo_t* c) {
            for (int i = 0; i < 120; ++i) {
                const double x = width_ * dice.roll(), y = height_ * dice.roll(0.15f, 1);
                cairo_save(c);
                cairo_translate(c, x, y);
                cairo_rotate(c, dice.roll(-1, 0));
                cairo_scale(c, 1 + dice.roll() * 1.8, 1);
                // The fourth power keeps most sparks small: a roll of 0.5 gives a radius of 0.52,
                // and the largest reaches 1.55.
                cairo_arc(c, 0, 0, 0.45 + 1.1 * std::pow(dice.roll(), 4.0), 0, 2 * M_PI);
                // Cairo fixes points as they are added, so the spark stays stretched and turned
                // although the matrix is restored before the fill.
                cairo_restore(c);
                cairo_fill(c);
            }
        });
        canvas_.halo(sparks, mood_.halo, 3, 0, 0, 3);
        canvas_.fill(sparks, mood_.sun.alpha(0.9f));
    }

    /// The tooth of the paper and darker borders bind the layers to one painting.
    void paperGrain() {
        canvas_.fill(canvas_.all(), [&](float x, float y) {
            // Two noises with their axes swapped give upright and lying fibres.
            const float fibre = 0.5f * noise(x / 1.2f, y / 7, seed_ + 97) + 0.5f * noise(x / 7, y / 1.2f, seed_ + 98);
            const float border = std::hypot((x / width_ - 0.5f) * 1.15f, y / height_ - 0.5f);
            // Black with varying cover, so it darkens whatever lies below and belongs at the end.
            // The middle gets the fibres alone, while the border adds about 0.6 in the corners.
            return Color{0, 0, 0, 0.08f * fibre + 0.62f * smooth(0.38f, 0.80f, border)};
        });
    }

    Canvas canvas_;
    Mood mood_;
    float width_, height_;
    float horizon_ = 0, sunX_ = 0, sunY_ = 0, sunRadius_ = 0;
    uint32_t seed_ = 0;
    std::string banner_;  ///< what the rider's banner says
};

/// A landscape from back to front. Reads: layers, mood, horizon, sun [x, y, radius] and seed; pictures that share the
/// last four fit on top of each other.
void paintLandscape(cairo_t* cr, const Picture& picture) {
    // One object serves all layers, so they share the same sun, mood and seed.
    Landscape landscape(cr, picture);
    for (const auto& layer : picture.params.at("layers")) landscape.paint(layer);
}

constexpr Kind kKinds[] = {{"landscape", paintLandscape}};

}  // namespace

std::span<const Kind> sceneryKinds() {
    return kKinds;
}

}  // namespace art

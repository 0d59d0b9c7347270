#pragma once

#include "../../Canvas.h"
#include "../../Noise.h"

#include <array>
#include <functional>
#include <span>
#include <vector>

/// A battle effect is an animation of light over ink. Each of its frames lays motifs on each other: flames, rings,
/// bolts, blades. A motif draws round the middle within a distance of about 1, y running down; the line of the list
/// gives its place, size, turn, colour and time.
namespace art::spell {

/// Light of a colour. It grows white-hot as it adds up.
struct Tint {
    float r = 1, g = 1, b = 1;
};
Tint tintNamed(const std::string& name);

inline Color solid(const Tint& tint, float brightness = 1) {
    return lit({tint.r, tint.g, tint.b, 1}, brightness);
}

/// Something small on its way: a spark, a petal, a splinter.
struct Speck {
    float x, y;
    float dx, dy;  ///< where it flies, as a unit vector
    float size;
    float turn;
    float light;  ///< 0 when it comes and goes
    uint32_t seed;
};

/// One motif of one frame.
struct Layer {
    const nlohmann::json& params;
    float t = 0;  ///< from 0 to 1 through the motif's own time
    bool loops = false;
    float strength = 1;
    uint32_t seed = 0;
    int frame = 1;

    float number(const char* name, float fallback) const { return params.value(name, fallback); }
    /// A number, or two between which it slides as time passes, fast at first.
    float sliding(const char* name, float fallback) const;
    Tint tint(const char* name = "color") const;
    /// Noise that drifts by (dx, dy) in the motif's time, and comes round again when it loops.
    float drifting(float x, float y, float dx, float dy, int octaves = 3) const;
    /// Reads: count, way ("out", "in", "up", "down", "round"), spread, reach, fall, life, grain, spin.
    std::vector<Speck> specks(int count) const;
};

class Frame {
 public:
    using Draw = std::function<void(cairo_t*)>;

    Frame(cairo_t* cr, const Picture& picture);

    /// Where the motif at hand is drawn; solid things are drawn here directly.
    cairo_t* ink() const { return cr_; }
    /// Half the frame in the motif's own measure.
    float halfWidth() const { return static_cast<float>(canvas_.width()) / 2 / unit_; }
    float halfHeight() const { return static_cast<float>(canvas_.height()) / 2 / unit_; }

    void begin(const Layer& layer);
    void end();

    /// Adds light pixel by pixel: `level(x, y)` is 1 for a bright one, more for a white-hot one.
    template <class Level>
    void shine(const Tint& tint, const Level& level);
    struct Glow {
        float core = 0;  ///< of the shape itself
        float halo = 0;  ///< round it
        float spread = 0.1f;
        /// The light stays behind the shape.
        bool behind = false;
        /// Where it shines more or less, if not everywhere alike.
        std::function<float(float x, float y)> where{};
    };
    /// Makes a drawn shape shine.
    void glow(const Tint& tint, const Draw& draw, const Glow& how);
    /// A coloured drawing as a vision: from ink through the tint to white heat.
    void conjure(const Tint& tint, const Draw& draw);
    /// Solid colour pixel by pixel.
    template <class Shade>
    void cover(const Shade& shade);

    /// Lays the light over what was drawn, and a shade of ink below both.
    void finish(float shade, float ends);

 private:
    struct Light {
        float r = 0, g = 0, b = 0;
    };
    struct Spot {
        float x, y;
    };
    Spot at(int x, int y) const;

    cairo_t* cr_;
    Canvas canvas_;
    Mask all_;
    float unit_;
    float strength_ = 1;
    cairo_matrix_t toFrame_{};
    cairo_matrix_t toMotif_{};
    std::vector<Light> light_;
    /// Of the motif at hand: what it draws hides only the light before it.
    std::vector<Light> fresh_;
};

/// A way of drawing, as lists name it in "draw".
struct Motif {
    const char* name;
    void (*draw)(Frame&, const Layer&);
};
std::span<const Motif> lightMotifs();
std::span<const Motif> forceMotifs();
std::span<const Motif> thingMotifs();
std::span<const Motif> dragonMotifs();
std::span<const Motif> rimMotifs();

inline Frame::Spot Frame::at(int x, int y) const {
    const double px = (x + 0.5) / canvas_.scale(), py = (y + 0.5) / canvas_.scale();
    return {static_cast<float>(toMotif_.xx * px + toMotif_.xy * py + toMotif_.x0),
            static_cast<float>(toMotif_.yx * px + toMotif_.yy * py + toMotif_.y0)};
}

template <class Level>
void Frame::shine(const Tint& tint, const Level& level) {
    for (int y = 0; y < all_.height(); ++y)
        for (int x = 0; x < all_.width(); ++x) {
            const Spot spot = at(x, y);
            const float bright = level(spot.x, spot.y) * strength_;
            if (bright <= 0.002f) continue;
            Light& light = fresh_[static_cast<size_t>(y) * all_.width() + x];
            light.r += tint.r * bright;
            light.g += tint.g * bright;
            light.b += tint.b * bright;
        }
}

template <class Shade>
void Frame::cover(const Shade& shade) {
    cairo_save(cr_);
    cairo_identity_matrix(cr_);
    cairo_scale(cr_, canvas_.scale(), canvas_.scale());
    canvas_.fill(all_, [&](float px, float py) {
        const Spot spot = at(static_cast<int>(px * canvas_.scale()), static_cast<int>(py * canvas_.scale()));
        Color color = shade(spot.x, spot.y);
        color.a *= strength_;
        return color;
    });
    cairo_restore(cr_);
}

}  // namespace art::spell

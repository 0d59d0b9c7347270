#pragma once

#include "Color.h"
#include "Kind.h"
#include "Mask.h"

#include <functional>

namespace art {

struct Material;

/// Paints a picture in masks: a shape is drawn once with Cairo and then filled, shaded or glowed pixel by pixel.
/// All lengths are in points; masks hold pixels.
class Canvas {
 public:
    using Draw = std::function<void(cairo_t*)>;
    using Shade = std::function<Color(float x, float y)>;

    Canvas(cairo_t* target, const Picture& picture);

    float width() const { return static_cast<float>(picture_.width); }
    float height() const { return static_cast<float>(picture_.height); }
    float scale() const { return scale_; }
    uint32_t seed() const { return seed_; }

    /// Whatever `draw` leaves on an empty sheet.
    Mask shape(const Draw& draw) const;
    Mask all() const { return {pixelWidth_, pixelHeight_, 1}; }

    void fill(const Mask& mask, const Shade& shade, cairo_operator_t how = CAIRO_OPERATOR_OVER);
    void fill(const Mask& mask, const Color& color);
    /// Light or shade that spreads from a shape by `radius`.
    void halo(const Mask& mask, const Color& color, float radius, float dx = 0, float dy = 0, float strength = 1);
    /// Fills the shape as a solid piece of the material whose edges are rounded over `bevel`; a negative one sinks it.
    void lay(const Mask& mask, const Material& material, float bevel);

 private:
    cairo_t* target_;
    const Picture& picture_;
    float scale_;
    int pixelWidth_;
    int pixelHeight_;
    uint32_t seed_;
};

}  // namespace art

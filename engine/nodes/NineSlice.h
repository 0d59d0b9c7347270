#pragma once

#include "nodes/Fluent.h"

namespace ink {

/// A picture that stretches without bending its corners: by default its middle third gives way.
class NineSlice : public Fluent<NineSlice> {
 public:
    NineSlice(Engine& engine, std::string_view picture, Size size = {});

    void show(std::string_view picture);
    /// The unbending border in points.
    NineSlice& border(float horizontal, float vertical) { return border_ = {horizontal, vertical}, *this; }
    const Frame& frame() const { return frame_; }

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    Frame frame_;
    Vec2 border_{-1, -1};
};

/// Draws a frame over a box, its corners kept.
void drawNineSlice(Renderer& renderer, const Frame& frame, const Rect& box, const Paint& paint, Vec2 border = {-1, -1});

}  // namespace ink

/*
 * Fills its box with one colour, multiplying both alphas: 128 under a paint of 200 gives 100 of
 * 255.
 */
#include "nodes/ColorLayer.h"

namespace ink {

ColorLayer::ColorLayer(Engine& engine, Color color) : Fluent(engine) {
    setAnchor({0, 0});
    setSize(screen());
    setColor(color);
}

void ColorLayer::draw(Renderer& renderer, const Paint& paint) {
    Paint look = paint;
    look.color.a = static_cast<std::uint8_t>(look.color.a * color().a / 255);
    renderer.fill(box(), look);
}

}  // namespace ink

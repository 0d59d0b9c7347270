/*
 * Lays written characters on a canvas in two manners: metal over a dark ground, and plain letters
 * with a wide dark edge.
 */
#include "Script.h"

#include "../Material.h"
#include "../Noise.h"

namespace art {

void gildScript(Canvas& canvas, const Mask& ink, const Material& material, const Color& ground, float size) {
    canvas.halo(ink, ground, size * 0.035f, 0, size * 0.012f, 2.6f);
    canvas.lay(ink, material, size * 0.012f);
    // Small words would lose their lower half.
    const float depth = size < 60 ? 0.2f : 0.5f;
    // The red-brown grows with y as a share of the canvas's height, not of the ink's.
    canvas.fill(ink, [&](float, float y) { return rgb(0x7a1c08, depth * smooth(0.42f, 0.95f, y / canvas.height())); });
}

void letterPlate(Canvas& canvas, const Canvas::Draw& path, double size) {
    constexpr Color letters = rgb(0xfff0ce), edge = rgb(0x401008);
    const auto stroked = [&](double width) {
        return canvas.shape([&](cairo_t* c) {
            path(c);
            cairo_fill_preserve(c);
            cairo_set_line_join(c, CAIRO_LINE_JOIN_ROUND);
            cairo_set_line_width(c, width);
            cairo_stroke(c);
        });
    };
    // Half of a stroke falls outside the path: at size 100 the edge stands out 9.5, the letters 1.
    const Mask around = stroked(size * 0.19);
    canvas.fill(around.moved(0, static_cast<float>(size) * 0.07f * canvas.scale()), edge);
    canvas.fill(around, edge);
    canvas.fill(stroked(size * 0.02), letters);
}

}  // namespace art

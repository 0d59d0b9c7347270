/*
 * Paints a seal: a light ground first, then a mask of paste from which a frame line and the signs
 * are cut, so that the ground shows in the cuts.
 */
#include "Seal.h"

#include "../Noise.h"
#include "../Text.h"

namespace art {

void stampSeal(Canvas& canvas, const std::string& text, const Box& box, const Color& color) {
    const std::vector<std::string> signs = characters(text);
    // Two signs in a height of 100 get cells of 50, centred at 25 and 75; without signs the loop
    // that uses this quotient does not run.
    const double cell = box.height / static_cast<double>(signs.size());
    // The paper shows through the cut signs, whatever the seal is stamped on.
    canvas.fill(canvas.shape([&](cairo_t* c) {
        roundBox(c, box.inset(box.width * 0.04), box.width * 0.08);
        cairo_fill(c);
    }),
                rgb(0xf2dfb6));
    Mask paste = canvas.shape([&](cairo_t* c) {
        roundBox(c, box, box.width * 0.1);
        cairo_fill(c);
        // From here on, strokes and fills take paste away, so the full square has to be filled
        // before.
        cairo_set_operator(c, CAIRO_OPERATOR_CLEAR);
        cairo_set_line_width(c, box.width * 0.035);
        roundBox(c, box.inset(box.width * 0.075), box.width * 0.05);
        cairo_stroke(c);
        for (size_t i = 0; i < signs.size(); ++i)
            inkPath(c, signs[i], std::min(cell, box.width) * 0.86, box.centerX(),
                    box.y + cell * (static_cast<double>(i) + 0.5));
        cairo_fill(c);
    });
    paste = paste.roughened(0.45f * canvas.scale(), 4 * canvas.scale(), canvas.seed());
    canvas.fill(paste, [&](float x, float y) {
        const float worn = smooth(0.26f, 0.38f, cloud(x / 5, y / 5, canvas.seed(), 4));
        return lit(color, 0.85f + 0.35f * cloud(x / 20, y / 20, canvas.seed() + 3, 3)).alpha(0.35f + 0.65f * worn);
    });
}

}  // namespace art

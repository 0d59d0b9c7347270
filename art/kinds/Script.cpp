#include "Script.h"

#include "../Material.h"
#include "../Noise.h"

namespace art {

void gildScript(Canvas& canvas, const Mask& ink, const Material& material, const Color& ground, float size) {
    canvas.halo(ink, ground, size * 0.035f, 0, size * 0.012f, 2.6f);
    canvas.lay(ink, material, size * 0.012f);
    // Small words would lose their lower half.
    const float depth = size < 60 ? 0.2f : 0.5f;
    canvas.fill(ink, [&](float, float y) {
        return withAlpha(rgb(0x7a1c08), depth * smooth(0.42f, 0.95f, y / canvas.height()));
    });
}

}  // namespace art

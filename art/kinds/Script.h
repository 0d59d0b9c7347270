#pragma once

#include "../Canvas.h"

namespace art {

struct Material;

/// Gives written characters of about `size` points their dark ground and a metal that deepens towards the foot.
void gildScript(Canvas& canvas, const Mask& ink, const Material& material, const Color& ground, float size);

/// The one lettering of buttons, whose words the game writes in the same way (`src/ui/Lettering.cpp`).
void letterPlate(Canvas& canvas, const Canvas::Draw& path, double size);

}  // namespace art

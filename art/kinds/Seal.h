#pragma once

#include "../Canvas.h"
#include "../Shapes.h"

#include <string>

namespace art {

/// Stamps the characters, one below the other, cut out of a square of worn seal paste.
void stampSeal(Canvas& canvas, const std::string& text, const Box& box, const Color& color);

}  // namespace art

#pragma once

#include "../Canvas.h"
#include "../Material.h"
#include "Ink.h"

#include <string>
#include <vector>

namespace art {

/// The right half of a figure that is the same on both sides, from its top to its foot. One that keeps away from the
/// middle is there twice.
using Half = inked::Line;

/// One closed line, or two for a figure that is there twice.
std::vector<inked::Line> whole(const Half& half);

struct Ornament {
    Half half;
    /// The metal of the insignia itself unless the part has one of its own.
    const char* material = nullptr;
};

/// What tokens, medals and cups are made of: metal with the ink line that all figures of the game have, and enamel.
/// The picture's middle is (0, 0), its top edge at -1 and its foot at 1.
class Insignia {
 public:
    Insignia(cairo_t* cr, const Picture& picture);

    /// What `draw` fills, in the insignia's own measure.
    Mask shape(const Canvas::Draw& draw) const;
    /// The area of a closed line, wider or, with a negative `grow`, narrower by that much.
    Mask area(const inked::Line& line, double grow = 0) const;

    /// Solid metal. `edge` is the same shape a little wider, for the ink.
    void metal(const Mask& body, const Mask& edge, const std::string& material, double bevel = 0.045);
    void metal(const Ornament& part);
    /// A coloured ground sunk into what lies there, with light in its middle and a fine line along its edge.
    void enamel(const inked::Line& body, double rim, const std::string& material);
    /// What `draw` fills, standing out from the ground.
    void sign(const Canvas::Draw& draw, const std::string& material);

    float points(double units) const { return static_cast<float>(units * unit_); }

    Canvas canvas;
    const nlohmann::json& params;
    /// The metal of parts that have none of their own.
    const std::string rim;

 private:
    const double unit_;
};

/// Fills one character, a little heavier than the font has it.
void boldInk(cairo_t* c, const std::string& character, double size, double x, double y);

}  // namespace art

/*
 * Builds metal, enamel and raised signs from masks drawn in a measure of its own, where half the
 * picture's height is 1. Lines become masks through the area and shape methods, and the painting
 * methods stack those masks on the shared canvas, from the ink underneath to the light on top.
 * Each call paints over what is already there, so callers work from the back to the front.
 */
#include "Insignia.h"

#include "../Noise.h"
#include "../Text.h"

#include <cmath>

namespace art {

namespace {

const Color kInk = rgb(0x140a0a);

}  // namespace

// The first point decides, so the half must not be empty: right of the middle means two figures.
// Otherwise the mirrored points are added in reverse, without those on the axis, which would be
// there twice: (0,-1), (0.5,0), (0,1) becomes four points.
std::vector<inked::Line> whole(const Half& half) {
    Half other = half;
    for (auto& point : other) point.x = -point.x;
    if (half.front().x > 0) return {inked::closedCurve(half), inked::closedCurve(other)};
    inked::Line line = half;
    for (auto point = other.rbegin(); point != other.rend(); ++point)
        if (point->x < 0) line.push_back(*point);
    return {inked::closedCurve(line)};
}

// `params` refers to the picture's own, so the picture has to outlive the insignia.
Insignia::Insignia(cairo_t* cr, const Picture& picture)
    : canvas(cr, picture),
      params(picture.params),
      rim(picture.params.value("rim", "gold")),
      unit_(picture.height / 2) {}

Mask Insignia::shape(const Canvas::Draw& draw) const {
    return canvas.shape([&](cairo_t* c) {
        cairo_translate(c, canvas.width() / 2, canvas.height() / 2);
        // Both axes take the same unit, so circles stay round and a wide picture reaches beyond -1
        // and 1 sideways.
        cairo_scale(c, unit_, unit_);
        draw(c);
    });
}

Mask Insignia::area(const inked::Line& line, double grow) const {
    return shape([&](cairo_t* c) {
        inked::trace(c, line);
        cairo_fill_preserve(c);
        // The stroke straddles the line and only half of it counts on either side, hence the
        // doubling. For a `grow` of -0.1 the clearing stroke is 0.2 wide and eats 0.1 into the
        // area.
        cairo_set_line_width(c, 2 * std::abs(grow));
        if (grow < 0) cairo_set_operator(c, CAIRO_OPERATOR_CLEAR);
        cairo_stroke(c);
    });
}

void Insignia::metal(const Mask& body, const Mask& edge, const std::string& material, double bevel) {
    canvas.halo(edge, {0, 0, 0, 0.6f}, 1.6f, 0, 1);
    canvas.fill(edge, kInk);
    canvas.lay(body, materialNamed(material), points(bevel));
}

void Insignia::metal(const Ornament& part) {
    constexpr double kLine = 0.035;
    // What the player hasn't got shows no jewels either.
    const std::string material = part.material && !params.value("dull", false) ? part.material : rim;
    for (const auto& line : whole(part.half)) {
        if (material == "ink")
            canvas.fill(area(line), kInk);
        else
            metal(area(line), area(line, kLine), material);
    }
}

void Insignia::enamel(const inked::Line& body, double rimWidth, const std::string& material) {
    canvas.fill(area(body, -rimWidth), kInk);
    // Ends 0.025 further in than the ink, which stays visible as a dark seam around the ground.
    const Mask ground = area(body, -rimWidth - 0.025);
    canvas.lay(ground, materialNamed(material), points(-0.04));
    const Mask soft = ground.blurred(points(0.26) * canvas.scale());
    canvas.fill(ground, [&](float x, float y) {
        // The blurred mask is low near the edge and high in the middle. Shadow and light both
        // reach zero at 0.6, so they meet without a step.
        const float depth = smooth(0.5f, 0.98f, soft.sample(x * canvas.scale(), y * canvas.scale(), true));
        return depth < 0.6f ? Color{0, 0, 0, 0.75f * (0.6f - depth)} : Color{1, 0.9f, 0.7f, 0.5f * (depth - 0.6f)};
    });
    Mask line = area(body, -rimWidth - 0.075);
    canvas.fill(line.without(area(body, -rimWidth - 0.09)), rgb(0xffdf9a, 0.55f));
}

void Insignia::sign(const Canvas::Draw& draw, const std::string& material) {
    const Mask body = shape(draw);
    // Burnt into wood rather than standing out from it.
    if (material == "ink") return canvas.fill(body, rgb(0x2a120a));
    canvas.halo(body, kInk.alpha(0.9f), points(0.035), 0, 0, 6);
    canvas.lay(body, materialNamed(material), points(0.022));
}

void boldInk(cairo_t* c, const std::string& character, double size, double x, double y) {
    inkPath(c, character, size, x, y);
    cairo_fill_preserve(c);
    cairo_set_line_width(c, size * 0.035);
    cairo_stroke(c);
}

}  // namespace art

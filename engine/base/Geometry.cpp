/*
 * Combines, inverts and applies flat transforms, in which x becomes a * x + c * y + tx and y
 * becomes b * x + d * y + ty.
 */
#include "base/Geometry.h"

namespace ink {

// The inner one acts first: a move by 5 inside a scale of 2 moves by 10.
Transform Transform::operator*(const Transform& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
}

Transform Transform::inverted() const {
    const float determinant = a * d - b * c;
    // One that flattens everything, as scale 0 does, can't be undone; the result sends all points
    // to the origin.
    if (std::abs(determinant) < 1e-9f) return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

Rect Transform::box(const Rect& rect) const {
    // All four are needed, since a turn can make any corner the outermost.
    const Vec2 corners[] = {apply({rect.x, rect.y}), apply({rect.right(), rect.y}), apply({rect.x, rect.top()}),
                            apply({rect.right(), rect.top()})};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace ink

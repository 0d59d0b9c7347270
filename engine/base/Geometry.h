/*
 * Small value types for 2D layout: points, sizes, boxes, colours and affine transforms. They own
 * nothing and are meant to be copied. Because y grows upwards, a Rect's x and y are its lower left
 * corner, and right() and top() are worked out from them on each call. Comparisons are exact,
 * field by field, so floats that differ by a rounding step are unequal.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace ink {

/// Points, origin bottom left, y upwards.
struct Vec2 {
    float x = 0;
    float y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0;
    float height = 0;

    friend Size operator*(Size size, float factor) { return {size.width * factor, size.height * factor}; }
    bool operator==(const Size&) const = default;
    Vec2 vec() const { return {width, height}; }
};

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    Size size() const { return {width, height}; }
    // The edges belong to the box, on all four sides.
    bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    bool contains(const Rect& o) const { return o.x >= x && o.y >= y && o.right() <= right() && o.top() <= top(); }
    // Strict, unlike contains(): boxes that merely touch don't overlap. With one from x 0 to 10
    // and another starting at x 10, the test 10 < 10 fails, though both contain a point on the
    // shared edge.
    bool overlaps(const Rect& o) const { return x < o.right() && o.x < right() && y < o.top() && o.y < top(); }
    bool operator==(const Rect&) const = default;
};

struct Color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    std::uint8_t a = 255;

    bool operator==(const Color&) const = default;
};

inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};

/// A plane transform: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Transform {
    // The defaults are the identity, so a fresh transform leaves points where they are.
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// First `inner`, then this.
    Transform operator*(const Transform& inner) const;
    /// All zero when the transform flattens the plane.
    Transform inverted() const;
    /// The upright box around a transformed one.
    Rect box(const Rect& rect) const;
};

}  // namespace ink

/*
 * Paints a round emblem from a picture's parameters: first an optional ground looked up by name,
 * then a list of signs in the order given, later ones over earlier ones. signNamed finds each sign
 * across the five families, and placed gives it a transform of its own around the sign's draw
 * call. With a ground, the circular clip set before the signs holds for all of them. An unknown
 * ground or sign name ends the painting with an exception.
 */
#include "Emblem.h"

#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

namespace art {

namespace emblem {

// Keeps the given half, then walks it backwards with x negated, so the outline runs on round the
// left side. Points on the axis are not repeated: {0,-10}, {5,0}, {0,10} gains just {-5,0}.
Line symmetrical(const Line& half) {
    Line whole = half;
    for (auto point = half.rbegin(); point != half.rend(); ++point)
        if (point->x != 0) whole.push_back({-point->x, point->y, point->sharp});
    return whole;
}

// Cairo applies the last transform first: draw's points are scaled, then turned about their own
// origin, then moved, so x and y are not scaled by size.
void placed(cairo_t* cr, double x, double y, double size, double turn, const std::function<void()>& draw) {
    cairo_save(cr);
    cairo_translate(cr, x, y);
    cairo_rotate(cr, turn * std::numbers::pi / 180);
    cairo_scale(cr, size, size);
    draw();
    cairo_restore(cr);
}

// The first match in this family order wins, so a name repeated in a later family is never
// reached.
const Sign& signNamed(const std::string& name) {
    for (const auto family : {armsSigns, natureSigns, thingSigns, featureSigns, wealthSigns})
        for (const Sign& sign : family())
            if (name == sign.name) return sign;
    throw std::runtime_error("no sign \"" + name + "\"");
}

namespace {

struct Ground {
    std::uint32_t light, dark, sign;
    enum { rays, swirl, waves, peaks } motif;
};

const std::map<std::string, Ground> kGrounds = {
    {"fire", {0xf7a13a, 0x7e1712, 0xffd27a, Ground::rays}},
    {"ice", {0xbfe6f5, 0x1f4f86, 0xf2fcff, Ground::peaks}},
    {"thunder", {0xb9a4f2, 0x2b2160, 0xe8deff, Ground::rays}},
    {"poison", {0xb4d05a, 0x2c4a1c, 0xe2f0a0, Ground::swirl}},
    {"earth", {0xd9b27a, 0x5a3a20, 0xf2dcae, Ground::peaks}},
    {"life", {0xbfe08a, 0x1d6a4a, 0xeaf7c4, Ground::rays}},
    {"steel", {0xb8c4cf, 0x2f3d4e, 0xe9f0f5, Ground::rays}},
    {"gold", {0xfbdc8a, 0x9a5a14, 0xfff2c4, Ground::rays}},
    {"blood", {0xe0604a, 0x4a0d14, 0xf59a80, Ground::swirl}},
    {"shadow", {0x9a78c0, 0x251736, 0xcdb2e6, Ground::swirl}},
    {"water", {0x8fd0d8, 0x17506a, 0xcdf0f2, Ground::waves}},
    {"night", {0x5a6f9c, 0x121a34, 0x9ab0d8, Ground::swirl}},
};

void drawMotif(cairo_t* cr, const Ground& ground) {
    const Color sign = rgb(ground.sign);
    switch (ground.motif) {
        // Fourteen steps of 0.4488 radians make a full circle; each wedge is 0.2 wide. The tips at
        // 70 pass the ground's edge at 48 and rely on drawGround to cut them there.
        case Ground::rays:
            for (int i = 0; i < 14; ++i) {
                const double a = i * 0.4488, spread = 0.1;
                fill(cr,
                     {{0, 0},
                      {std::cos(a - spread) * 70, std::sin(a - spread) * 70},
                      {std::cos(a + spread) * 70, std::sin(a + spread) * 70}},
                     sign.alpha(0.28));
            }
            break;
        case Ground::swirl:
            for (int arm = 0; arm < 5; ++arm) {
                Line line;
                for (int i = 0; i < 16; ++i) {
                    const double a = arm * 1.2566 + i * 0.16, r = 10 + i * 3.2;
                    line.push_back({std::cos(a) * r, std::sin(a) * r});
                }
                stroke(cr, line, 7, sign.alpha(0.3));
            }
            break;
        case Ground::waves:
            // Odd rows start at -48 instead of -60, half of the 24 step, so the waves interlock.
            // Each wave is three rings with radii 11, 7 and 3.
            for (int row = 0; row < 5; ++row)
                for (double x = (row % 2) * 12 - 60; x < 70; x += 24)
                    for (double r = 11; r > 2; r -= 4) ring(cr, oval(x, row * 11 + 4, r, r), 1.6, sign.alpha(0.35));
            break;
        case Ground::peaks:
            for (const double x : {-38.0, 6.0, 40.0})
                fill(cr, {{x - 34, 50}, {x, 2 - std::abs(x) * 0.3}, {x + 34, 50}}, sign.alpha(0.26));
            break;
    }
}

void drawGround(cairo_t* cr, const std::string& name) {
    const auto found = kGrounds.find(name);
    if (found == kGrounds.end()) throw std::runtime_error("no ground \"" + name + "\"");
    const Ground& ground = found->second;
    const Line edge = oval(0, 0, 48, 48);
    const Color light = rgb(ground.light), dark = rgb(ground.dark);
    fill(cr, edge, dark);
    within(cr, edge, [&] {
        glow(cr, 0, -6, 58, light);
        drawMotif(cr, ground);
    });
    ring(cr, oval(0, 0, 46, 46), 4, darker(dark, 0.5));
}

/// Reads: ground, and signs, each with its "sign", "at" (from the middle, in hundredths), size (1 fills the picture),
/// turn (degrees), mirrored, color.
void paintEmblem(cairo_t* cr, const Picture& picture) {
    cairo_translate(cr, picture.width / 2, picture.height / 2);
    // Width scales both axes, so a picture that is not square still gets a round ground.
    cairo_scale(cr, picture.width / 100, picture.width / 100);
    const auto& params = picture.params;
    if (params.contains("ground")) {
        drawGround(cr, params["ground"]);
        cairo_arc(cr, 0, 0, 48, 0, 2 * std::numbers::pi);
        cairo_clip(cr);
    }
    for (const auto& line : params.at("signs")) {
        const Sign& sign = signNamed(line.at("sign"));
        const auto at = line.value("at", std::vector<double>{0, 0});
        placed(cr, at.at(0), at.at(1), line.value("size", 0.74), line.value("turn", 0.0), [&] {
            // Flipped inside placed, before the turn takes effect, so a mirrored sign still turns
            // the same way.
            if (line.value("mirrored", false)) cairo_scale(cr, -1, 1);
            sign.draw(cr, parseColor(line.value("color", ""), sign.color));
        });
    }
}

constexpr Kind kKinds[] = {{"medallion", paintEmblem}};

}  // namespace

}  // namespace emblem

std::span<const Kind> emblemKinds() {
    return emblem::kKinds;
}

}  // namespace art

#pragma once

#include <cmath>
#include <cstdint>
#include <string_view>

namespace art {

inline uint32_t seedOf(std::string_view text) {
    uint32_t hash = 2166136261u;
    for (unsigned char c : text) hash = (hash ^ c) * 16777619u;
    return hash;
}

/// A number between 0 and 1 that belongs to a grid point.
inline float grain(int x, int y, uint32_t seed) {
    uint32_t h = seed + static_cast<uint32_t>(x) * 0x9E3779B1u + static_cast<uint32_t>(y) * 0x85EBCA77u;
    h = (h ^ (h >> 15)) * 0x2C1B3C6Du;
    h = (h ^ (h >> 12)) * 0x297A2D39u;
    return static_cast<float>((h ^ (h >> 15)) & 0xFFFFFF) / 16777216.0f;
}

/// std::floor for numbers that fit into an int: it would be a call for every point of a picture.
inline int below(float value) {
    const int whole = static_cast<int>(value);
    return whole - (static_cast<float>(whole) > value);
}

/// Smooth noise between 0 and 1 with features of about one unit.
inline float noise(float x, float y, uint32_t seed) {
    const int ix = below(x), iy = below(y);
    float u = x - static_cast<float>(ix), v = y - static_cast<float>(iy);
    u = u * u * u * (u * (u * 6 - 15) + 10);
    v = v * v * v * (v * (v * 6 - 15) + 10);
    const float top = grain(ix, iy, seed) * (1 - u) + grain(ix + 1, iy, seed) * u;
    const float bottom = grain(ix, iy + 1, seed) * (1 - u) + grain(ix + 1, iy + 1, seed) * u;
    return top * (1 - v) + bottom * v;
}

/// Several octaves of noise, still between 0 and 1: clouds, paper, worn metal.
inline float cloud(float x, float y, uint32_t seed, int octaves = 5) {
    float sum = 0, weight = 0.5f, total = 0;
    for (int i = 0; i < octaves; ++i) {
        sum += weight * noise(x, y, seed + static_cast<uint32_t>(i) * 101u);
        total += weight;
        weight *= 0.5f;
        // Turning the lattice between octaves hides its rows and columns.
        const float turned = 1.6f * x + 1.2f * y;
        y = 1.6f * y - 1.2f * x;
        x = turned;
    }
    return sum / total;
}

inline float smooth(float from, float to, float value) {
    float t = (value - from) / (to - from);
    t = t < 0 ? 0 : t > 1 ? 1 : t;
    return t * t * (3 - 2 * t);
}

/// The few random numbers that a picture's ornaments need, the same in every build.
class Dice {
 public:
    explicit Dice(uint32_t seed) : seed_(seed) {}
    float roll(float from = 0, float to = 1) { return from + (to - from) * grain(++count_, 7, seed_); }

 private:
    uint32_t seed_;
    int count_ = 0;
};

}  // namespace art

#include "Mask.h"

#include "Noise.h"

#include <algorithm>
#include <cmath>

namespace art {

namespace {

/// One running average along a row or column; three in sequence come close to a Gaussian.
void average(const float* from, float* to, int count, size_t step, int radius) {
    const float share = 1.0f / static_cast<float>(2 * radius + 1);
    auto value = [&](int i) { return from[static_cast<size_t>(std::clamp(i, 0, count - 1)) * step]; };
    float sum = 0;
    for (int i = -radius; i <= radius; ++i) sum += value(i);
    for (int i = 0; i < count; ++i) {
        to[static_cast<size_t>(i) * step] = sum * share;
        sum += value(i + radius + 1) - value(i - radius);
    }
}

}  // namespace

Mask::Mask(int width, int height, float value)
    : width_(width), height_(height), values_(static_cast<size_t>(width) * height, value) {}

float Mask::sample(float x, float y, bool clamp) const {
    if (clamp) {
        x = std::clamp(x, 0.0f, static_cast<float>(width_ - 1));
        y = std::clamp(y, 0.0f, static_cast<float>(height_ - 1));
    }
    const int ix = static_cast<int>(std::floor(x)), iy = static_cast<int>(std::floor(y));
    const float u = x - static_cast<float>(ix), v = y - static_cast<float>(iy);
    auto get = [&](int px, int py) {
        if (clamp) return at(std::min(px, width_ - 1), std::min(py, height_ - 1));
        return px < 0 || py < 0 || px >= width_ || py >= height_ ? 0.0f : at(px, py);
    };
    return (get(ix, iy) * (1 - u) + get(ix + 1, iy) * u) * (1 - v) +
           (get(ix, iy + 1) * (1 - u) + get(ix + 1, iy + 1) * u) * v;
}

Mask Mask::blurred(float radius) const {
    const int box = static_cast<int>(std::lround(radius * 0.6f));
    if (box < 1) return *this;
    Mask a = *this, b(width_, height_);
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height_; ++y) average(&a.at(0, y), &b.at(0, y), width_, 1, box);
        for (int x = 0; x < width_; ++x) average(&b.at(x, 0), &a.at(x, 0), height_, static_cast<size_t>(width_), box);
    }
    return a;
}

Mask Mask::moved(float dx, float dy) const {
    Mask result(width_, height_);
    for (int y = 0; y < height_; ++y)
        for (int x = 0; x < width_; ++x)
            result.at(x, y) = sample(static_cast<float>(x) - dx, static_cast<float>(y) - dy);
    return result;
}

Mask Mask::roughened(float amount, float wave, uint32_t seed) const {
    Mask result(width_, height_);
    for (int y = 0; y < height_; ++y)
        for (int x = 0; x < width_; ++x) {
            const float px = static_cast<float>(x), py = static_cast<float>(y);
            const float dx = cloud(px / wave, py / wave, seed, 3) - 0.5f;
            const float dy = cloud(px / wave, py / wave, seed + 17, 3) - 0.5f;
            result.at(x, y) = sample(px + dx * 2 * amount, py + dy * 2 * amount);
        }
    return result;
}

Mask& Mask::times(const Mask& other) {
    for (size_t i = 0; i < values_.size(); ++i) values_[i] *= other.values_[i];
    return *this;
}

Mask& Mask::without(const Mask& other) {
    for (size_t i = 0; i < values_.size(); ++i) values_[i] *= 1 - other.values_[i];
    return *this;
}

}  // namespace art

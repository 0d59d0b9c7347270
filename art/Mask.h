#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace art {

/// How far each pixel belongs to a shape: what a brush can blur, roughen and light.
class Mask {
 public:
    Mask(int width, int height, float value = 0);

    int width() const { return width_; }
    int height() const { return height_; }
    float& at(int x, int y) { return values_[static_cast<size_t>(y) * width_ + x]; }
    float at(int x, int y) const { return values_[static_cast<size_t>(y) * width_ + x]; }
    const float* row(int y) const { return &values_[static_cast<size_t>(y) * width_]; }
    /// Between pixels; outside the mask the nearest edge counts when `clamp` is set, else nothing.
    float sample(float x, float y, bool clamp = false) const;

    Mask blurred(float radius) const;
    Mask moved(float dx, float dy) const;
    /// Pushes every edge about by up to `amount` pixels in waves of `wave` pixels, as a hand or age would.
    Mask roughened(float amount, float wave, uint32_t seed) const;
    Mask& times(const Mask& other);
    Mask& without(const Mask& other);

 private:
    int width_;
    int height_;
    std::vector<float> values_;
};

}  // namespace art

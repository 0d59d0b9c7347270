/*
 * Holds coverage as a grid of floats and derives new masks from it. Blurring runs box averages
 * along rows and columns, while moving and roughening read the old mask at shifted points through
 * sample. These leave the mask as it is and return another, whereas times and without change it in
 * place.
 */
#include "Mask.h"

#include "Noise.h"

#include <algorithm>
#include <cmath>

namespace art {

namespace {

/// A running average along a row; three in sequence come close to a Gaussian.
void average(const float* from, float* to, int count, int radius) {
    // With radius 1 each of three values counts a third. Beyond the ends the outermost value
    // repeats, so a shape that touches the border doesn't fade there.
    const float share = 1.0f / static_cast<float>(2 * radius + 1);
    auto value = [&](int i) { return from[std::clamp(i, 0, count - 1)]; };
    float sum = 0;
    for (int i = -radius; i <= radius; ++i) sum += value(i);
    for (int i = 0; i < count; ++i) {
        to[i] = sum * share;
        // The window slides by one: a value enters, another leaves, and the cost stays the same
        // for any radius. The two rows must not be the same memory, as the leaving value may lie
        // where a result is already written.
        sum += value(i + radius + 1) - value(i - radius);
    }
}

/// The same along all columns at once, as memory is read by rows.
void averageDown(const Mask& from, Mask& to, int radius) {
    const float share = 1.0f / static_cast<float>(2 * radius + 1);
    const int width = from.width();
    auto row = [&](int y) { return from.row(std::clamp(y, 0, from.height() - 1)); };
    // One running sum for each column, so a whole row is finished before the next is touched.
    std::vector<float> sums(static_cast<size_t>(width));
    for (int y = -radius; y <= radius; ++y)
        for (int x = 0; x < width; ++x) sums[x] += row(y)[x];
    for (int y = 0; y < from.height(); ++y) {
        const float *next = row(y + radius + 1), *last = row(y - radius);
        float* out = &to.at(0, y);
        for (int x = 0; x < width; ++x) {
            out[x] = sums[x] * share;
            sums[x] += next[x] - last[x];
        }
    }
}

/// Whether a part of the mask holds nothing at all, or lies whole within the shape.
bool isEven(const Mask& mask, int left, int top, int right, int low) {
    // The right and low bounds are inclusive. Outside the mask counts as empty, so a full area
    // that reaches over the border is not even, but an empty one is.
    const bool inside = left >= 0 && top >= 0 && right < mask.width() && low < mask.height();
    left = std::max(left, 0), top = std::max(top, 0);
    right = std::min(right, mask.width() - 1), low = std::min(low, mask.height() - 1);
    const float first = mask.at(left, top);
    if (first != 0 && (first != 1 || !inside)) return false;
    for (int y = top; y <= low; ++y)
        if (!std::all_of(mask.row(y) + left, mask.row(y) + right + 1, [=](float value) { return value == first; }))
            return false;
    return true;
}

}  // namespace

Mask::Mask(int width, int height, float value)
    : width_(width), height_(height), values_(static_cast<size_t>(width) * height, value) {}

float Mask::sample(float x, float y, bool clamp) const {
    if (clamp) {
        x = std::clamp(x, 0.0f, static_cast<float>(width_ - 1));
        y = std::clamp(y, 0.0f, static_cast<float>(height_ - 1));
    }
    // Rounds down for negative numbers too: -0.25 lies between pixels -1 and 0 with u at 0.75,
    // where a plain cast would give pixel 0 and a negative weight.
    const int ix = below(x), iy = below(y);
    const float u = x - static_cast<float>(ix), v = y - static_cast<float>(iy);
    auto get = [&](int px, int py) {
        if (clamp) return at(std::min(px, width_ - 1), std::min(py, height_ - 1));
        return px < 0 || py < 0 || px >= width_ || py >= height_ ? 0.0f : at(px, py);
    };
    return (get(ix, iy) * (1 - u) + get(ix + 1, iy) * u) * (1 - v) +
           (get(ix, iy + 1) * (1 - u) + get(ix + 1, iy + 1) * u) * v;
}

Mask Mask::blurred(float radius) const {
    // A radius of 5 gives a box of 3, which averages 7 pixels; three passes then spread an edge by
    // up to 9. Below about 0.83 the box is 0 and the mask comes back unchanged.
    const int box = static_cast<int>(std::lround(radius * 0.6f));
    if (box < 1) return *this;
    Mask a = *this, b(width_, height_);
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height_; ++y) average(a.row(y), &b.at(0, y), width_, box);
        averageDown(b, a, box);
    }
    return a;
}

Mask Mask::moved(float dx, float dy) const {
    Mask result(width_, height_);
    // Each pixel looks back to where its value came from, so a positive dx moves the shape right
    // and a positive dy down. What enters from outside is empty.
    for (int y = 0; y < height_; ++y)
        for (int x = 0; x < width_; ++x)
            result.at(x, y) = sample(static_cast<float>(x) - dx, static_cast<float>(y) - dy);
    return result;
}

Mask Mask::roughened(float amount, float wave, uint32_t seed) const {
    Mask result(width_, height_);
    auto pushed = [&](int x, int y) {
        const float px = static_cast<float>(x), py = static_cast<float>(y);
        // Cloud minus a half lies within 0.5 of 0, so doubled and multiplied by amount the push
        // stays within amount. The other seed for dy keeps the two directions from moving
        // together.
        const float dx = cloud(px / wave, py / wave, seed, 3) - 0.5f;
        const float dy = cloud(px / wave, py / wave, seed + 17, 3) - 0.5f;
        return sample(px + dx * 2 * amount, py + dy * 2 * amount);
    };
    // Far from any edge a push changes nothing, and the noise for it costs more than all else.
    constexpr int tile = 16;
    // One pixel more than the longest push, since sample also reads the next pixel: an amount of
    // 2.5 gives 4.
    const int reach = static_cast<int>(std::ceil(amount)) + 1;
    for (int top = 0; top < height_; top += tile)
        for (int left = 0; left < width_; left += tile) {
            const int right = std::min(left + tile, width_), low = std::min(top + tile, height_);
            const bool even = isEven(*this, left - reach, top - reach, right + reach, low + reach);
            for (int y = top; y < low; ++y)
                for (int x = left; x < right; ++x) result.at(x, y) = even ? at(x, y) : pushed(x, y);
        }
    return result;
}

// Keeps what both masks cover. They must have the same size, as values are paired by index.
Mask& Mask::times(const Mask& other) {
    for (size_t i = 0; i < values_.size(); ++i) values_[i] *= other.values_[i];
    return *this;
}

// Cuts the other shape out, softly at soft edges: 0.8 without 0.25 leaves 0.6. The sizes must
// match here too.
Mask& Mask::without(const Mask& other) {
    for (size_t i = 0; i < values_.size(); ++i) values_[i] *= 1 - other.values_[i];
    return *this;
}

}  // namespace art

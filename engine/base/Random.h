#pragma once

#include <cstdint>
#include <iterator>
#include <random>

namespace ink {

/// The one source of chance for pictures and play. Not for secrets.
class Random {
 public:
    explicit Random(std::uint64_t seed = std::random_device{}()) : engine_(seed) {}

    /// A whole number from `low` to `high`, both included.
    int between(int low, int high) { return std::uniform_int_distribution<int>(low, high)(engine_); }
    /// Any of these, of which there must be some.
    template <typename Items>
    const auto& oneOf(const Items& items) {
        return *std::next(std::begin(items), between(0, static_cast<int>(std::size(items)) - 1));
    }
    float real(float low = 0, float high = 1) { return std::uniform_real_distribution<float>(low, high)(engine_); }

 private:
    std::mt19937_64 engine_;
};

}  // namespace ink

#pragma once

#include <cstdint>

namespace sound {

/// Small and the same on every machine, which the standard distributions aren't: a build always yields the same sounds.
class Random {
 public:
    explicit Random(std::uint32_t seed) : state_(seed * 2654435761u + 0x9e3779b9u) {
        if (state_ == 0) state_ = 1;
    }

    /// From -1 to 1.
    double next() {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return state_ / 2147483648.0 - 1;
    }

 private:
    std::uint32_t state_;
};

}  // namespace sound

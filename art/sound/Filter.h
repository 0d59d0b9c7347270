#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Note.h"

namespace sound {

/// A state-variable filter: low, band and high pass at once, and stable while its frequency moves.
class Filter {
 public:
    explicit Filter(double hz, double sharpness = 0.7) { tune(hz, sharpness); }

    void tune(double hz, double sharpness) {
        g_ = std::tan(std::numbers::pi * std::min(hz, 0.45 * kRate) / kRate);
        k_ = 1 / sharpness;
        a_ = 1 / (1 + g_ * (g_ + k_));
    }

    void feed(double in) {
        const double v3 = in - s2_;
        const double v1 = a_ * (s1_ + g_ * v3);
        low = s2_ + g_ * v1;
        s1_ = 2 * v1 - s1_;
        s2_ = 2 * low - s2_;
        band = k_ * v1;
        high = in - band - low;
    }

    double low = 0;
    double band = 0;  ///< Unity gain at the centre.
    double high = 0;

 private:
    double g_ = 0;
    double k_ = 1;
    double a_ = 1;
    double s1_ = 0;
    double s2_ = 0;
};

}  // namespace sound

#pragma once

#include <algorithm>

namespace shanhe {

/// The price that a player asks for a token: up to ten steps above and below what it is worth, of a hundredth each, or
/// of one where a hundredth is less.
class PriceStepper {
 public:
    explicit PriceStepper(int base) : base_(base), price_(base) {}

    int price() const { return price_; }
    void step(int by) {
        if (std::abs(steps_ + by) > kMost) return;
        // At a price of 1 a step down counts all the same.
        steps_ += by;
        const int target = base_ * (100 + steps_) / 100;
        price_ = base_ * (100 + steps_) <= 100 * 100 ? std::max(1, price_ + by) : target;
    }

 private:
    static constexpr int kMost = 10;

    int base_;
    int price_;
    int steps_ = 0;
};

}  // namespace shanhe

#pragma once

namespace shanhe {

class Rules;

struct RevivalPrice {
    /// How many of the cards aren't free.
    int paid = 0;
    int yuanbao = 0;
};
/// What it costs to bring back `cards` fallen ones. The free revivals come first; every one that was ever bought makes
/// the next dearer.
RevivalPrice revivalPrice(const Rules& rules, int cards, int free, int bought);

}  // namespace shanhe

#pragma once

#include "base/Value.h"
#include "ui/Panel.h"

namespace ink {
class Label;
}

namespace shanhe {

/// How far a tier has come: so many cups of those that lie between it and the next.
struct TierSpan {
    int done = 0;
    int whole = 0;

    /// Tiers count from the best: 1 is the legend, which has no end. `ends` are the cups that end each of the others,
    /// the lowest first. A list with gaps or equal neighbours gives no span.
    static TierSpan of(int tier, int lowest, int cup, const ink::Value& ends);
};

/// The cup that stands for a ranked tier.
class TierEmblem : public Panel {
 public:
    using Panel::Panel;

    void show(int tier, int cup, const ink::Value& ends);

    /// The number or word on the cup jumps into its place.
    void strikeMark();

    static constexpr ink::Size kSize{250, 316};
    /// The cup's middle.
    static constexpr ink::Vec2 kCup{0, 22};

 private:
    ink::Label* mark_ = nullptr;
};

}  // namespace shanhe

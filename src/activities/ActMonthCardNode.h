#pragma once

#include <array>

#include "activities/ActivityPanel.h"

namespace shanhe {

/// The month card and the lifetime card, and what each pays a day.
class ActMonthCardNode : public ActivityPanel {
 public:
    ActMonthCardNode(Game& game, const Value& data);

 private:
    struct Card {
        Label* days = nullptr;
        Button* button = nullptr;
    };
    void addCard(int index);
    void redraw();
    void updateButtonMonth(int index);
    void tap(int index);
    /// 0 not owned, 1 today's pay waits, 2 it is claimed.
    int stateOf(int index) const;

    std::array<Card, 2> cards_;
};

}  // namespace shanhe

#pragma once

#include "activities/ActivityPanel.h"
#include "nodes/ScrollView.h"

namespace shanhe {

/// The month's calendar with a reward a day. Days that were missed can be made up for a price.
class ComboSignMonthNode : public ActivityPanel {
 public:
    ComboSignMonthNode(Game& game, const Value& data);

 private:
    void addFeaturedCard();
    void addDays();
    /// Stamps the days that are signed by now; tells the last that wasn't stamped before, 0 for none.
    int stamp();
    /// Brings the day's row into view.
    void reveal(int day);
    void redraw();
    /// Signs today, or makes up a day that was missed.
    void sign();
    /// The button takes no touch for a second.
    void rest();
    bool isSigned(int day) const { return content_["reqs"][day].toInt() == 1; }
    /// Whether a day up to this one is still to be signed.
    bool hasMissed(int upTo) const;

    std::vector<Node*> days_;
    ScrollView& calendar_;
    Button& sign_;
    Timer resting_;
    Group& price_;
    Label& priceLabel_;
};

}  // namespace shanhe

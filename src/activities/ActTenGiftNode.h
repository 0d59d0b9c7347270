#pragma once

#include "activities/ActivityPanel.h"

namespace shanhe {

/// Ten draws at once earn shards of the week's card, or of the week's skill.
class ActTenGiftNode : public ActivityPanel {
 public:
    enum class Kind { cards, skills };

    ActTenGiftNode(Game& game, const Value& data, Kind kind);

 private:
    void addPlate(float height, float y);
    /// Who or what this week brings.
    void addStage();
    void addWeeks();
    void redraw();

    const Kind kind_;
    /// Shards for each ten draws.
    int hcount_ = 0;
    Label& count_;
    Button& claim_;
};

}  // namespace shanhe

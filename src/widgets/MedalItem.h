#pragma once

#include <string>

#include "nodes/Sprite.h"
#include "rules/Records.h"
#include "widgets/IconPress.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// A medal in the ring of its level. Medal 15 is the cup of the ranked matches.
class MedalItem : public ink::Fluent<MedalItem> {
 public:
    MedalItem(Game& game, const MedalRecord& medal, OnIcon callback = {});

    ink::Rect getEqpBoundingBox() const { return frame_.boxInParent(); }
    ink::Size getEqpContentSize() const { return frame_.size(); }

    /// Shows on `parent` the medal's name and what it or its next level is given for.
    static InfoBox& showMedal(Game& game, ink::Node& parent, const MedalRecord& medal);
    /// With its level, except for the cup, which shows its own.
    static std::string getName(const Game& game, const MedalRecord& medal);
    static std::string getDesc(const Game& game, const MedalRecord& medal);

    static constexpr int kCup = 15;

 private:
    void addCup(Game& game, int lvl);

    ink::Sprite& frame_;
};

/// The place of a division among all, 1 for the highest. Its cup shows the number below that.
int cupRank(const Game& game, int lvl);

}  // namespace shanhe

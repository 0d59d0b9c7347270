#pragma once

#include "nodes/Label.h"
#include "rules/SkillRules.h"

namespace shanhe {

struct Game;

/// What a card's skill is called and does. Its origin is the lower left corner of the heading; the description hangs
/// below.
class SkillRow : public ink::Fluent<SkillRow> {
 public:
    enum class Kind { talent, enchanted };

    /// A ranked battle hides the level.
    SkillRow(Game& game, Kind kind, const SkillInfo& skill, bool isPaiweisai = false, float width = 200);

    ink::Label& tt;
    ink::Label& name;

    /// How far the description reaches below the heading.
    float depth() const;

 private:
    ink::Label* description_ = nullptr;
};

}  // namespace shanhe

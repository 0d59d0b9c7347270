#pragma once

#include "nodes/Sprite.h"
#include "rules/SkillRules.h"
#include "widgets/IconPress.h"

namespace shanhe {

struct Game;

/// How a skill is drawn.
enum SkillType {
    SKILL_LITTLE = 1,  ///< in a small frame
    SKILL_BIG = 2,     ///< in a large one, with rarity and level
    SKILL_HERO = 3,    ///< a lord's skill
    SKILL_STORE = 4,   ///< in a large frame with its rarity
    SKILL_LIU = 5,     ///< round
};

/// The file of a skill's picture; an unknown skill shows the first one's.
std::string skillPicture(ink::Engine& engine, int skillId);

class SkillItem : public ink::Fluent<SkillItem> {
 public:
    SkillItem(Game& game, SkillType type, const SkillInfo& skill, OnIcon callback = {}, bool canDrag = false);

    const SkillInfo skilldata;

    ink::Rect getSkillBoundingBox() const { return block_->boxInParent(); }
    ink::Size getSkillContentSize() const { return block_->size(); }
    /// The part of its size that a pressed icon keeps.
    SkillItem& setPressScale(float scale);
    /// Makes it the picture of the skill's shards.
    SkillItem& setHun();

 private:
    void addBadges(Game& game, SkillType type);

    Game& game_;
    const SkillType type_;
    const OnIcon callback_;
    ink::Sprite* block_ = nullptr;
    ink::Sprite* rarity_ = nullptr;
};

}  // namespace shanhe

#pragma once

#include <functional>
#include <optional>

#include "battle/playback/SkillPlayer.h"
#include "rules/FightData.h"
#include "ui/Button.h"

namespace shanhe {

/// Both sides' lords on their panels, and the skills that they may use.
class Lords {
 public:
    Lords(SkillPlayer& player, std::function<void(int slot)> onSkill) : player_(player), onSkill_(std::move(onSkill)) {}

    void addPanels();
    /// Builds a side's lord from what is known of him and lets him enter.
    void onEmbattle(int chair, std::function<void()> onTap, Done done);
    bool areBothHere() const;

    enum class Use { none, locked, usedUp, waits, ready };
    /// Whether the player may use a skill now.
    Use canUse(int slot) const;
    /// What may be used now shines; the locked ones show their lock.
    void enableHeroSkills(bool show);
    /// How often each side may still use its skills, as the server counts them.
    void setUses(const Value& herocd);
    void setButtonsEnabled(bool enabled);

    /// A lord has fallen: nothing of him remains.
    void hide(int chair);

 private:
    struct Slot {
        ink::Ref<ink::Button> bg;
        ink::Ref<ink::Node> img, btn, lock;
        /// Uses left; nothing without a skill.
        std::optional<int> times;
    };

    void addHealth(int chair, CardItem& lord);
    void addSkills(int chair);
    const LordSkill& skill(int chair, int slot) const;

    SkillPlayer& player_;
    std::function<void(int slot)> onSkill_;
    ByChair<FromOne<Slot, kLordSkillSlots>> slots_;
};

}  // namespace shanhe

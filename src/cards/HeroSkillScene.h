#pragma once

#include <array>
#include <vector>

#include "core/PushCenter.h"
#include "nodes/TableView.h"
#include "rules/SkillRules.h"
#include "tutorial/FeatureScene.h"

namespace shanhe {

/// The skills that the lord himself casts, in a column for each of his three slots, and what the chosen one does.
class HeroSkillScene : public FeatureScene {
 public:
    HeroSkillScene(Game& game, const ink::Value& params);

 protected:
    void layOut() override;

 private:
    void load();
    void addHeads();
    void fillRow(ink::Group& row, int index);
    void addSkill(ink::Group& row, const SkillInfo& skill, ink::Vec2 place);
    void choose(const SkillInfo& skill);
    void showDetails(const SkillInfo& skill);

    EventListener news_;
    std::array<std::vector<SkillInfo>, 3> slots_;
    int chosen_ = 0;
    ink::TableView* list_ = nullptr;
    ink::Node* details_ = nullptr;
};

}  // namespace shanhe

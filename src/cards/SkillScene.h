#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/PushCenter.h"
#include "nodes/TableView.h"
#include "rules/SkillRules.h"
#include "tutorial/FeatureScene.h"
#include "ui/Tabs.h"

namespace shanhe {

class SkillManagerLayer;

/// Every skill that cards can carry, owned or not. A tap makes one out of its shards, or opens all that there is about
/// it.
class SkillScene : public FeatureScene {
 public:
    SkillScene(Game& game, const ink::Value& params);

 protected:
    void layOut() override;

 private:
    enum class From { start, samePlace };

    void addTabs();
    void addFilters();
    void reloadSkills(From from = From::start);
    void addSkill(ink::Node& row, const SkillInfo& skill, ink::Vec2 place);
    void tapSkill(const SkillInfo& skill);
    void open(const SkillInfo& skill);
    void close();

    EventListener news_;
    std::optional<bool> owned_;
    /// Empty for all.
    std::string trigger_;
    std::vector<SkillInfo> skills_;
    Tabs tabs_{[this](int) { reloadSkills(); }};
    ink::TableView* list_ = nullptr;
    ink::Ref<SkillManagerLayer> manager_;
};

}  // namespace shanhe

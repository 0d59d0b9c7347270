#pragma once

#include <functional>
#include <string_view>

#include "core/PushCenter.h"
#include "rules/SkillRules.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// Everything about one skill over the whole screen: what it does, who should carry it, and its next level.
class SkillManagerLayer : public Layer {
 public:
    static constexpr std::string_view DELETE = "delete";
    using Callback = std::function<void(std::string_view event)>;

    /// Hears DELETE when the player goes back; whoever opened the layer then removes it.
    SkillManagerLayer(Game& game, const SkillInfo& skill, Callback callback);
    /// The skill of an event, as a record: it stays as the event told it, whatever the player makes of his own.
    SkillManagerLayer(Game& game, const LayerArgs& args);

 private:
    void build();
    ink::Node& addPanel(const std::string& title, int column);
    void addDescription(ink::Node& panel, const std::string& heading, int lvl, float top) const;
    void showSummary();
    void showAnalysis();
    void addRecommended(ink::Node& row, int id, ink::Vec2 place);
    void showPreview();
    void addPrice(ink::Node& panel, const CostList& costs);
    void becomeOwned();
    void openSources();
    void levelUp();

    SkillInfo skill_;
    const Callback callback_;
    /// Whether the screen follows what becomes of the player's skill.
    const bool follows_;
    /// An event's page raises it once.
    bool hasRaised_ = false;
    EventListener news_;
    ink::Node* summary_ = nullptr;
    ink::Node* preview_ = nullptr;
};

}  // namespace shanhe

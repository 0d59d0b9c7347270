#pragma once

#include "ui/Layer.h"
#include "widgets/CardData.h"

namespace shanhe {

/// One card in full, over the whole screen: its numbers, its skills, and what they become once it is transformed. Any
/// touch besides its buttons closes it, then `closed` runs.
class ShowCardInfoLayer : public Layer {
 public:
    ShowCardInfoLayer(Game& game, const CardData& card, std::function<void()> closed = {});

 private:
    void build();
    void addNumbers(ink::Node& panel) const;
    void addSkill(ink::Node& panel, const std::optional<SkillInfo>& skill, bool talent, float y) const;
    void addButtons(ink::Node& panel);
    void showSources();

    const CardData plain_;
    CardData transformed_;
    bool showsTransformed_ = false;
    ink::Node* content_ = nullptr;
};

}  // namespace shanhe

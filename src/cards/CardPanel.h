#pragma once

#include "nodes/Label.h"
#include "rules/CardRules.h"

namespace shanhe {

struct Game;
class CardItem;
class SkillRow;

/// The talent of an ascended card stands out.
void markAscended(SkillRow& row);

/// A card's numbers and skills, on a board whose left edge is its origin.
class CardPanel : public ink::Fluent<CardPanel> {
 public:
    static constexpr ink::Size kSize{316, 470};

    /// Health and attack of a transformed card are red.
    CardPanel(Game& game, const CardInfo& card, bool transformed = false);

    /// Points out what the last step has changed.
    void celebrateLevel();
    void celebrateStar(const CardInfo& before);

 private:
    void addHead(const CardInfo& card);
    void addSkillIcon(const std::optional<SkillInfo>& skill, const char* frame, float x);
    void addValue(const char* caption, const std::string& value, ink::Color color, int column, int row);
    /// How far down they reach.
    float addSkills();

    Game& game_;
    const CardInfo card_;
    CardItem* head_ = nullptr;
};

}  // namespace shanhe

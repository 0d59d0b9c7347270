#pragma once

#include <map>

#include "nodes/Label.h"
#include "nodes/TableView.h"
#include "rules/CardRules.h"
#include "teams/TeamEditor.h"
#include "widgets/DragHand.h"
#include "widgets/FilterBar.h"

namespace shanhe {

/// Which skill each card carries besides its own. The player drags skills from the list below onto the cards above, or
/// off a card to free them. Saves every skill with its card: {`cid`, `ccid`}.
class SkillEditLayer : public TeamEditor {
 public:
    SkillEditLayer(Game& game, int teamno, OnClosed closed);

 private:
    class CardCell;
    enum class From { list, card };

    ink::Value result() override;
    void showCard(CardCell& cell, int index);
    void showSkill(ink::Group& cell, const SkillInfo& skill);
    void reloadRankS();

    void lift(const SkillInfo& skill, From from);
    void drop(const SkillInfo& skill, From from, int index);
    /// Tells why not when the card can't carry it.
    bool attach(int skill, CardInfo& card);
    void detach(int skill);
    void scrollAtEdges();
    void holdLists(bool still);
    /// The index of the card that the player means, 0 for none: he aims with what he carries, which floats above his
    /// finger, or with the finger itself.
    int aimedAt(ink::Vec2 finger) const;
    int cardAt(ink::Vec2 place) const;
    void highlight(int index);
    SkillInfo& skill(int cid);

    std::vector<CardInfo> allcards_;
    std::vector<SkillInfo> allskills_;
    /// The cids of the skills that pass the filters.
    std::vector<int> scroll_;
    ink::TableView& cards_;
    ink::TableView& skills_;
    FilterBar& filters_;
    ink::Label& empty_;
    DragHand& hand_;
};

}  // namespace shanhe

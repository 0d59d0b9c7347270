#pragma once

#include <array>

#include "prototype/tcgobj.h"
#include "widgets/CardItem.h"

namespace shanhe {

/// A card with its talent skill and its enchant skill on panels beside it.
class tcgwdcardinfo : public tcgobj {
 public:
    tcgwdcardinfo(Game& game, const CardInfo& baseinfo);

    /// Puts the panels where the screen has room.
    void autolayout();

 private:
    /// 1 is the talent skill.
    ink::Node& createSkillDesc(int index, const std::optional<SkillInfo>& skill);

    CardItem& m_carditem;
    std::array<ink::Node*, 2> m_skillwidget;
};

/// The popup that tells everything of a card.
class tcgwdcardoriginfo : public tcgobj {
 public:
    tcgwdcardoriginfo(Game& game, const CardInfo& baseinfo);
};

}  // namespace shanhe

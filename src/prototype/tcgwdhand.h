#pragma once

#include "prototype/tcgobj.h"
#include "widgets/CardItem.h"

namespace shanhe {

/// A card in the player's hand.
class tcgwdhandcard : public tcgobj {
 public:
    tcgwdhandcard(Game& game, CardData baseinfo);

    CardItem& carditem() const { return *m_carditem; }
    ink::Rect getCardBoundingBox() const { return m_carditem->getCardBoundingBox(); }
    /// It lies in the fan: its shadow goes, its glow comes.
    void rest();

 private:
    CardItem* m_carditem;
    ink::Node* flameBorder_ = nullptr;
};

/// A card in the other hand, face down.
class tcgwdcardback : public tcgobj {
 public:
    tcgwdcardback(Game& game, CardData baseinfo);

    const CardData dataCard;
};

}  // namespace shanhe

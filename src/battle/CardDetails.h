#pragma once

#include "battle/playback/Board.h"

namespace shanhe {

class FightingScene;

/// What a card or a lord can do, for a player who touches him.
class CardDetails {
 public:
    explicit CardDetails(FightingScene& fight) : fight_(fight) {}

    /// A card of the hand comes nearer, with its skills beside it.
    void liftFromHand(CardItem& card);
    void hideSkills(CardItem& card);
    /// A card with the numbers printed on it, and what it suffers from.
    void show(const CardItem& card);
    /// `over` says what it lies on, and goes with: the battle unless given.
    void showCard(CardData card, ink::Node* over = nullptr);
    void showHero(int chair);
    bool areOpen() const { return m_carddetails_ || layerBg_; }
    /// The battle is over: what is open goes, and nothing opens any more.
    void close();

 private:
    FightingScene& fight_;
    /// The open popups.
    ink::Ref<ink::Node> m_carddetails_, layerBg_;
    bool isClosed_ = false;
};

}  // namespace shanhe

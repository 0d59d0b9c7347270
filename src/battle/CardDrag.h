#pragma once

#include "battle/playback/Board.h"

namespace shanhe {

class FightingScene;

/// The player's finger on the board: it picks cards up, brings them in, merges them, or opens their details.
class CardDrag {
 public:
    explicit CardDrag(FightingScene& fight) : fight_(fight) {}

    void listen();
    /// The board takes no touches for as long as a copy of this is kept.
    [[nodiscard]] Done hold();

    /// Whatever is picked up goes back to its place, even under a finger that is still down.
    void cancel();
    /// A card of the field at once, without a landing: it may strike, and comes back to where it began.
    void putBack();
    /// The room refuses what was asked for: that card goes back, and none that is held by now.
    void refuse();
    /// Asks for what was dropped while a message played.
    void sendDropped();

 private:
    struct Held {
        /// Nowhere for a card of the player's hand.
        Place lane;
        ink::Vec2 place;
        ink::Seconds since{0};
        bool isDragged = false;
        bool isToldOfKindlings = false;
        bool isAskedFor = false;
    };

    bool pickUpAt(ink::Vec2 finger);
    bool pickUpFromHand(ink::Vec2 finger);
    bool pickUpFromField(ink::Vec2 finger);
    void pickUp(CardItem& card, Place lane);

    void move(const ink::Touch& touch);
    void dragFromHand(CardItem& card, ink::Vec2 finger);
    void aim(const CardItem& card, ink::Vec2 finger);
    void hideAim();

    void release(const ink::Touch& touch);
    bool isShortTap(const ink::Touch& touch) const;
    bool tellNewcomer();
    bool enterWar(const CardItem& card, ink::Vec2 finger);
    bool merge(const CardItem& card, ink::Vec2 finger);
    /// Asks the room; the card stays where it is until the answer.
    bool ask(const char* command, Value data);
    bool send(const char* command, Value data);

    FightingScene& fight_;
    /// Of the board's `servantSelected`, and without meaning when there is none.
    Held held_;
    /// A card under the finger that can't be picked up now: a tap opens its details.
    ink::Ref<CardItem> looked_;
    struct {
        const char* command = nullptr;
        Value data{};
    } dropped_;
    ink::Ref<ink::Node> arrow_;
    int holds_ = 0;
};

}  // namespace shanhe

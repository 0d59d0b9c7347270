#pragma once

#include <vector>

#include "battle/playback/Board.h"

namespace shanhe {

/// The fans in which both sides' cards wait.
class Hands {
 public:
    explicit Hands(Board& board) : board_(board) {}

    struct Spot {
        ink::Vec2 place;
        float rotation;
    };
    /// Where the cards of a hand of that size lie, from left to right.
    std::vector<Spot> calcCardPos(int count, int chair) const;

    /// Fans a hand out again.
    void relayoutWaitingCards(int chair, Done done);
    /// Cards fly from the deck into a hand. Those of a starting hand lie in a row until the player has chosen.
    void dealCardsWaiting(int chair, const std::vector<SharedCard>& cards, bool startingHand, Done done);
    /// The others close ranks around a card that leaves.
    void closeRanks(int chair, std::size_t without, ink::Seconds time);
    /// The place in a hand of the card with this number; nothing when it isn't there.
    std::optional<std::size_t> find(int chair, int seq) const;
    void removeAll(int chair);

    /// Lets the player's cards glow while it is his turn.
    void showPlayable(bool playable);

 private:
    void dealToPlayer(const std::vector<SharedCard>& cards, ink::Seconds between, const Done& arrived);
    void moveTo(const Spot& spot, ink::Node& card, ink::Seconds time, std::function<void()> then = {}) const;
    void showFlame(ink::Node& card) const;
    void showNumbers(CardItem& card) const;

    Board& board_;
    bool playable_ = true;
};

}  // namespace shanhe

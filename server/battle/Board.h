#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/Random.h"
#include "server/battle/Team.h"

namespace shanhe::server {

enum class Whom;

/// One side of the board.
struct Side {
    static constexpr std::size_t kMostInHand = 6;

    Fighter lord;
    std::vector<LordSkill> skills;  // by slot
    std::array<Fighter*, kLanes> lanes{};
    std::vector<Fighter*> hand;
    std::vector<Fighter*> deck;
    std::vector<Fighter*> grave;
    int cost = 0;  // cards that may still enter in this turn

    // For the stars of a stage.
    int deaths = 0;
    int entered = 0;
    int casts = 0;

    /// Nobody for a lane that is free or doesn't exist.
    Fighter* on(int lane) const {
        return lane >= 1 && lane <= kLanes ? lanes[static_cast<std::size_t>(lane - 1)] : nullptr;
    }
    std::vector<Fighter*> field() const;
    bool hasRoom() const { return hand.size() < kMostInHand; }
    bool hasCards() const { return !hand.empty() || !deck.empty() || !field().empty(); }
};

/// Who stands where.
class Board {
 public:
    /// Shuffles both decks.
    Board(const std::array<Team, 2>& teams, ink::Random& random);
    Board(const Board& other);

    Side& side(int chair) { return sides_[static_cast<std::size_t>(chair - 1)]; }
    const Side& side(int chair) const { return sides_[static_cast<std::size_t>(chair - 1)]; }
    Side& own(const Fighter& fighter) { return side(fighter.chair); }
    Side& foes(const Fighter& fighter) { return side(otherChair(fighter.chair)); }
    Fighter* opposite(const Fighter& card) { return foes(card).on(card.stand); }

    void put(Fighter& card, int lane);
    void take(const Fighter& card);
    /// A card that no deck held.
    Fighter& add(Fighter card);
    /// The card as it was in the deck.
    void renew(Fighter& card) const;
    /// Attack and health of a side's cards on average, as they were in the deck.
    Fighter average(int chair) const;

    /// Whom a skill reaches.
    std::vector<Fighter*> choose(Fighter& caster, Whom whom, ink::Random& random);
    /// Whom an attack strikes.
    Fighter& target(const Fighter& attacker);

 private:
    std::vector<std::unique_ptr<Fighter>> cards_;
    std::vector<Fighter> printed_;  // by seq
    std::array<Side, 2> sides_;
};

}  // namespace shanhe::server

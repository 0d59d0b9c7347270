#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/Random.h"
#include "server/battle/FightLog.h"
#include "server/battle/Team.h"

namespace shanhe::server {

/// One side of the board.
struct Side {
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

    bool hasCards() const;
    Fighter* on(int lane) const { return lanes[static_cast<std::size_t>(lane - 1)]; }
};

/// The rules of a battle: whose turn it is, what he may do, and what comes of it. Chair 1 moves first.
class Battle {
 public:
    static constexpr int kMostInHand = 6;
    static constexpr int kFirstCards = 3;
    static constexpr int kCardsOfTurn = 2;
    static constexpr int kEntries = 2;
    /// Then the lord who is worse off falls.
    static constexpr int kLongest = 30;

    Battle(const std::array<Team, 2>& teams, ink::Random random, bool watched);

    const Side& side(int chair) const { return sides_[static_cast<std::size_t>(chair - 1)]; }
    int turn() const { return turn_; }
    int round() const { return round_; }

    /// The chair that has won, or 0.
    int winner() const { return winner_; }
    /// 1: the other lord fell. 2: the other side has no cards left.
    int wincond() const { return wincond_; }

    /// Tells who leads the sides.
    void lordsEnter();
    /// Into the hand, as far as it takes them.
    std::vector<const Fighter*> deal(int chair, int count);
    /// These three do nothing and say so when the rules forbid it.
    bool enter(int seq, int lane);
    bool merge(int from, int to);
    bool castLordSkill(int slot);
    /// The attacks of whoever's turn it is.
    void fight();
    /// Hands the turn to the other side.
    void passTurn();
    void giveUp(int chair);

    FightLog log;

 private:
    Side& own(int chair) { return sides_[static_cast<std::size_t>(chair - 1)]; }
    Side& foes(const Fighter& fighter) { return own(otherChair(fighter.chair)); }

    Fighter& targetOf(const Fighter& attacker);
    void attack(Fighter& attacker);
    /// Removes who fell, until nobody does.
    void settle();
    void fall(Fighter& card);
    void end(int winner, int wincond);

    std::vector<std::unique_ptr<Fighter>> cards_;
    std::array<Side, 2> sides_;
    ink::Random random_;
    int turn_ = 1;
    int round_ = 1;
    int winner_ = 0;
    int wincond_ = 0;
};

}  // namespace shanhe::server

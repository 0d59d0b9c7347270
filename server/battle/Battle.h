#pragma once

#include <array>
#include <set>
#include <vector>

#include "server/battle/Combat.h"

namespace shanhe::server {

/// The rules of a battle: whose turn it is, what he may do, and who wins. Chair 1 moves first.
class Battle {
 public:
    static constexpr int kFirstCards = 3;
    static constexpr int kCardsOfTurn = 2;
    static constexpr int kEntries = 2;
    /// Then the lord who is worse off falls.
    static constexpr int kLongest = 30;

    /// The skills outlive the battle.
    Battle(const std::array<Team, 2>& teams, const SkillRules& skills, ink::Random random, bool watched);

    Battle(const Battle& other);

    const Side& side(int chair) const { return board_.side(chair); }
    int turn() const { return turn_; }
    int round() const { return round_; }
    /// The chair that has won, or 0.
    int winner() const { return winner_; }
    /// 1: the other lord fell. 2: the other side has no cards left.
    int wincond() const { return wincond_; }

    /// Tells who leads the sides, and who stands there already.
    void lordsEnter();
    /// Into the hand, as far as it takes them.
    std::vector<const Fighter*> deal(int chair, int count);
    /// Puts the other cards of the hand back for as many new ones, and says how many.
    int exchange(int chair, const std::set<int>& kept);
    // Moves of whoever's turn it is. Those that the rules forbid do nothing and give false.
    bool enter(int seq, int lane);
    /// The first card joins the second, which comes back stronger and in full health.
    bool merge(int from, int to);
    bool canMerge(int from, int to) const;
    bool castLordSkill(int slot);
    bool canCast(int slot) const;
    /// Whether the lord whose turn it is has used his skill of this turn.
    bool hasCast() const { return hasCast_; }
    void fight();

    /// Hands the turn to the other side.
    void passTurn();
    void giveUp(int chair);

    FightLog log;

 private:
    void judge();

    ink::Random random_;
    Board board_;
    Combat combat_;
    int turn_ = 1;
    int round_ = 1;
    int winner_ = 0;
    int wincond_ = 0;
    bool hasCast_ = false;  // a lord uses one skill a turn
};

}  // namespace shanhe::server

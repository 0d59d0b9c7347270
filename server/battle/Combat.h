#pragma once

#include <functional>

#include "server/battle/Board.h"
#include "server/battle/FightLog.h"

namespace shanhe {
class SkillRules;
}

namespace shanhe::server {

/// What the fighters do to each other: attacks, the damage of skills, marks and deaths.
class Combat {
 public:
    struct Blow {
        int damage = 0;
        int sid = 0;  // the skill that strikes, 0 for a plain attack
        bool isAttack = false;
        bool pierces = false;
        bool isDodged = false;
        int look = 0;  // as the client is to show it, when not as the skill
    };

    Combat(Board& board, FightLog& log, ink::Random& random, const SkillRules& skills)
        : board(board), log(log), random(random), skills(skills) {}
    /// One that goes on where another stands, on a copy of its board.
    Combat(Board& board, FightLog& log, ink::Random& random, const Combat& other)
        : board(board), log(log), random(random), skills(other.skills), turn_(other.turn_) {}

    /// A card begins to count on the field.
    void arrive(Fighter& card);
    /// A side's attacks and what its cards do each turn.
    void fight(int chair);
    /// Ends what lasts no longer than this turn.
    void endTurn();
    bool lordFell() const;
    /// A lord fell, or a side has no cards left.
    bool isDecided() const;

    /// The damage that got through.
    int hurt(Fighter& source, Fighter& target, const Blow& blow);
    void heal(Fighter& source, Fighter& target, int health, int sid);
    /// By thousandths of the attack that he came with; gives the change.
    int changeAttack(Fighter& source, Fighter& target, int thousandths, int sid);
    void lay(Fighter& source, Fighter& target, const Laid& laid);
    void lift(Fighter& target, const std::function<bool(const Laid&)>& which);
    void attack(Fighter& attacker, int extra = 0, int sid = 0);
    /// Somebody else stands in a card's place.
    void replace(Fighter& old, Fighter& fresh, int sid);
    /// Off the field, wherever to.
    void leave(Fighter& card);
    /// Cards without health fall, until there are none.
    void settle();
    void tellGraves();
    /// Shows anew what lies on a card.
    void tellMarks(Fighter& card);

    /// The turn with which something ends that lasts for so many of the enemy's turns.
    int turnAfter(int turns) const;
    bool happens(int thousandths) { return random.between(1, 1000) <= thousandths; }

    Board& board;
    FightLog& log;
    ink::Random& random;
    const SkillRules& skills;

 private:
    void tell(Fighter& source, Fighter& target, const Laid& laid);
    void strikeBack(Fighter& target, Fighter& attacker, int dealt);
    void suffer(Fighter& card);
    void wakeUp(Fighter& card);
    bool survives(Fighter& card);
    void fall(Fighter& card);

    int turn_ = 1;
};

}  // namespace shanhe::server

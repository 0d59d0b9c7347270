#pragma once

#include <vector>

#include "server/battle/Marks.h"

namespace shanhe::server {

inline constexpr int kLanes = 5;

constexpr int otherChair(int chair) {
    return 3 - chair;
}
/// A place as messages name it: 1 to 6 are the first chair's lord and lanes, 7 to 12 the second's. Stand 0 is the lord.
constexpr int position(int chair, int stand) {
    return (chair - 1) * (kLanes + 1) + stand + 1;
}

/// A skill that a fighter brings along.
struct OwnSkill {
    int id = 0;
    int lvl = 1;
};

/// A card or a lord in a battle.
struct Fighter {
    int seq = 0;  // its name in this battle
    int cid = 0;  // and in its owner's collection
    int id = 0;
    int lvl = 1;
    int star = 0;
    int zhanli = 0;
    std::vector<OwnSkill> skills = {};  // a card's talent stands first

    int hp = 0;
    int hpBase = 0;
    int hpMax = 0;
    int attack = 0;
    int attackOrigin = 0;

    int chair = 0;
    int stand = 0;  // 0 for a lord, else the lane; of no meaning for a card off the field

    std::vector<Laid> marks = {};
    bool isMerged = false;
    bool isSummoned = false;     // a soldier or a sheep belongs to no deck
    bool wasSpared = false;      // death takes him the next time
    int wound = 0;               // attack that he lacks when he enters again
    Fighter* changed = nullptr;  // who the sheep was

    bool isLord() const { return stand == 0; }
    int place() const { return position(chair, stand); }

    bool has(Mark mark) const;
    /// The amounts of a mark; nothing of his own skills while he is silenced.
    int sum(Mark mark) const;
    /// The skill that a mark comes from, 0 without it.
    int sourceOf(Mark mark) const;
    bool canBeAimedAt() const { return !has(Mark::Sneak) && !has(Mark::PlayDead); }
    bool canAct() const { return hp > 0 && !has(Mark::Frozen) && !has(Mark::PlayDead); }
};

}  // namespace shanhe::server

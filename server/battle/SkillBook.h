#pragma once

#include <span>

#include "server/battle/Marks.h"

namespace shanhe::server {

enum class Whom {
    Self,
    Front,        // the enemy card opposite
    BesideFront,  // and its neighbours
    Enemies,
    Enemy,  // a random one
    TwoEnemies,
    ThreeEnemies,
    BestEnemy,
    Neighbours,
    Neighbour,  // the stronger one
    Others,     // of his own side
    Other,      // a random one
    Allies,     // himself too
    Wounded,    // the ally who lost most
    Best,       // the strongest ally
    Lord,
    FoeLord,
};

/// What a skill does to one of those it reaches. Most take one of the skill's two percentages.
enum class What {
    Harm,        // of the caster's attack
    Bleed,       // damage of the target's own health
    Heal,        // of the target's health
    Toughen,     // more health
    Strengthen,  // more attack
    Weaken,      // less attack; as long as the mark lasts, if there is one
    Lay,         // the mark
    Slay,        // who has no more than this of his health
    Behead,      // the same; hurts him otherwise
    Freeze,      // with this chance, or surely
    Sheep,       // the same
    Summon,      // a soldier
    Recall,      // the best of the fallen to the hand
    Return,      // or to the field
    Reborn,      // he comes back at once
    Feign,       // or in his next turn
    Devour,      // takes over what they have
    Expel,       // to the hand
    Scatter,     // all that he gained
    Purify,
    Command,  // he attacks, and harder
    Grow,     // three times at most
};

/// These come before a death and not after it.
constexpr bool defiesDeath(What what) {
    return what == What::Reborn || what == What::Feign;
}

inline constexpr int kThisTurn = -1;

struct Deed {
    int skill;
    Whom whom;
    What what;
    int number = 0;  // 1 or 2: which of the skill's percentages
    Mark mark = Mark::None;
    int turns = 0;  // how many of the enemy's turns the mark lasts; 0 for ever
};

/// In the order in which they happen. A skill's name, percentages and moment stand in the tables.
std::span<const Deed> deedsOf(int skill);

}  // namespace shanhe::server

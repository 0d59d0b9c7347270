#pragma once

namespace shanhe::server {

/// What a skill leaves on a card or lord.
enum class Mark {
    None,

    // States.
    Taunt,       // attacks go to him
    Sneak,       // nobody aims at him until he has attacked
    PlayDead,    // the same, and he does nothing before his next turn
    Silence,     // his own skills are of no use
    Charm,       // attacks pass him by
    Confusion,   // may attack a neighbour
    Frozen,      // doesn't act
    Burning,     // loses health in each of his turns
    Poison,      // the same, and adds up
    Seal,        // can't transform
    Aimed,       // attacks go to him and hurt more
    Duel,        // he and the card opposite attack only each other
    Challenged,  // who is that card
    Immune,      // to spells and restraints
    Invincible,  // to everything
    Shield,      // takes so much damage

    // His own skills.
    Keen,        // attacks hurt more
    Opening,     // the first one does
    Pierce,      // attacks pass armour and shields
    Mounted,     // no harm comes from attacking
    Swift,       // attacks before the others
    Twice,       // attacks again
    Pursuit,     // strikes once more after an attack
    Leech,       // heals by attacking
    Fury,        // grows with each turn
    Hunger,      // grows when an enemy falls
    Rage,        // grows when attacked
    Thorns,      // hurts attackers
    Chill,       // weakens attackers
    Armour,      // takes so much less from an attack
    GoldArmour,  // takes less from everything
    Dodge,
    Ward,       // his side takes less from spells
    Sturdy,     // neither poisoned nor burnt
    Awe,        // weakens whoever stands opposite
    Lamp,       // his lord takes less
    Guard,      // takes a part of his lord's damage
    LastStand,  // hits harder in this turn
};

constexpr bool isOwnSkill(Mark mark) {
    return mark >= Mark::Keen;
}
/// Restraints and harm that a purification takes off.
constexpr bool isBad(Mark mark) {
    return mark >= Mark::Charm && mark <= Mark::Aimed;
}

/// A mark on somebody.
struct Laid {
    Mark mark = Mark::None;
    int sid = 0;     // the skill that it comes from
    int amount = 0;  // thousandths, or points of health for shields, poison and fire
    int until = 0;   // the turn that it ends with; 0 for never
    int attack = 0;  // the change of his attack that ends then
};

/// How the client names a mark: as a state or as a buff. What has neither has no look of its own.
struct MarkName {
    int state = 0;
    int buf = 0;
};
MarkName nameOf(const Laid& laid);

}  // namespace shanhe::server

#pragma once

#include <optional>
#include <vector>

#include "base/Value.h"
#include "battle/playback/Place.h"

namespace shanhe {

/// One step of a battle as the server computed it. Which fields it has depends on its `id`: a record of its own kind
/// (2000 and more), or else the skill that is cast.
struct FightRecord {
    int id = 0;
    Place caster;
    /// The first of `targets`, which only casts have more of.
    Place target;
    std::vector<Place> targets;
    /// The skill that caused it, 0 for none.
    int sid = 0;
    int buf = 0;
    int state = 0;

    // The numbers after the step; those that the server didn't send stay as they are.
    std::optional<int> hp, hpBase, hpMax;
    std::optional<int> attack, attackOrigin;

    int damage = 0;
    int block = 0;
    bool ispure = false;
    bool isDoublehit = false;
    bool bDodge = false;

    struct Detail {
        int sid = 0;
        int buf = 0;
    };
    /// What absorbed or evaded the blow, and what shaped it.
    std::vector<Detail> blockdetails;
    std::vector<Detail> attackdetails;
    /// What was removed. States that are there, even none, count in place of buffs.
    std::optional<std::vector<int>> rmstate;
    std::vector<int> rmbuf;

    /// The card or lord that enters, and all else that few records have.
    ink::Value data;
    /// The board is built anew after a lost connection: looks without numbers.
    bool isReconn = false;

    static FightRecord from(const ink::Value& value);
    /// The place that most records are about: the target, or the caster of those without one.
    Place affected() const { return target ? target : caster; }
};

/// What causes the damage of poison, in place of a skill.
inline constexpr int kPoisonDamage = 11600;

/// Steps that begin together.
using ServerTimeline = std::vector<FightRecord>;

}  // namespace shanhe

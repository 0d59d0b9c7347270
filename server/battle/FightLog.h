#pragma once

#include <utility>
#include <vector>

#include "base/Value.h"
#include "rules/FightData.h"
#include "server/battle/Fighter.h"

namespace shanhe::server {

using ink::Value;

/// Steps that follow one another, each the records that start together.
using Fight = std::vector<Value::List>;

/// The kinds of records.
enum class Record {
    Attack = 2001,
    Hit = 2003,       // the damage of an attack
    SkillHit = 2004,  // and of a skill
    Buff = 3001,
    Numbers = 3002,  // also ends states
    State = 3003,
    StateEnds = 3004,
    StateActs = 3005,
    Leave = 4001,
    Enter = 4002,
    BackToHand = 4006,
    Graves = 5000,
    NoTarget = 6000,
};

/// `sid` of a card that leaves or enters in a merge.
inline constexpr int kMergeResult = 4004;
inline constexpr int kMergeSource = 4005;

/// What happened in a battle, written down for the client to play back.
class FightLog {
 public:
    /// A battle that nobody watches needs no records.
    explicit FightLog(bool watched) : watched_(watched) {}

    /// The next record begins a fight of its own.
    void part() { next_ = Next::Fight; }
    /// The next record waits for those before it.
    void step() {
        if (next_ == Next::Record) next_ = Next::Step;
    }

    /// With the numbers of the target, or of the caster when there is none, as they are by now.
    void add(Record kind, const Fighter& caster, const Fighter* target, Value::Map more = {});
    void add(Record kind, const Fighter& caster, Value::Map more = {}) { add(kind, caster, nullptr, std::move(more)); }
    void add(Value record);
    /// A skill is used; the client shows it by the skill's id.
    void cast(int skill, const Fighter& caster, const std::vector<Fighter*>& targets);

    /// The fights since the last call.
    std::vector<Fight> take();

 private:
    enum class Next { Record, Step, Fight };

    const bool watched_;
    Next next_ = Next::Fight;
    std::vector<Fight> fights_;
};

/// A card as the hand and the field show it.
Value cardValue(const Fighter& card);
/// A lord as he enters.
Value lordValue(const Fighter& lord, const std::vector<LordSkill>& skills);
/// For each of a lord's skills 1, or 0 while it is locked.
Value openSlots(const std::vector<LordSkill>& skills);

}  // namespace shanhe::server

#pragma once

#include <cstddef>
#include <vector>

#include "rules/DungeonLine.h"

namespace shanhe {

/// Where a battle record puts a card.
inline constexpr int kTeamAtWar = 1;
inline constexpr int kTeamWaiting = 2;
/// The stand of a side's lord in the client's calls; records write it as 0.
inline constexpr int kHeroStand = -1;
/// The card that a transformed card becomes.
inline constexpr int kSheep = 103;

/// The campaign stage whose clearing opens a lord-skill slot, as the battle tells it.
constexpr Stage lvlOpenFunction(int slot) {
    return {4, slot};
}

inline constexpr std::size_t kLordSkillSlots = 3;

struct LordSkill {
    int times = 1;
    int id = 0;  // 0 for an empty slot
    int lvl = 1;
    bool lock = false;
    bool operator==(const LordSkill&) const = default;
};

struct Lord {
    int id = 0;
    int hp = 0;
    int hpOrigin = 0;
    int hpMax = 0;
    int lvl = 0;
    std::vector<LordSkill> skills;  // by slot
};

/// A side's lord at the moment he enters a battle. His cards come with later records.
struct LordFightData {
    Lord hero;
    Value equip;  // nil when the record has none
};

/// From a record's `info`, `lock` and `equps`. Without a `lock` list every slot is open.
LordFightData makeFightData(const Value& record);

}  // namespace shanhe

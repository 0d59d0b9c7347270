#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

using ink::Value;

/// What a player owns and what the tables price it with. The game server writes these records; `cid` names one owned
/// object, `id` its row in the tables. `from` reads any form in which a record arrives, `value` writes one back.

struct CardRecord {
    int cid = 0;  // 0: a card not owned
    int id = 0;
    int lvl = 1;
    int star = 0;
    int sid = 0;   // the card's own talent skill
    int slvl = 1;  // and the level it has at star 0
    int scid = 0;  // cid of the attached skill, 0 when none

    static CardRecord from(const Value& value);
    Value value() const;
    bool operator==(const CardRecord&) const = default;
};

struct SkillRecord {
    int cid = 0;
    int id = 0;
    int lvl = 1;
    int ccid = 0;  // cid of the card that carries it, 0 when none

    static SkillRecord from(const Value& value);
    Value value() const;
    bool operator==(const SkillRecord&) const = default;
};

struct EqupRecord {
    int cid = 0;
    int id = 0;
    int lvl = 1;
    int star = 0;

    static EqupRecord from(const Value& value);
    Value value() const;
    bool operator==(const EqupRecord&) const = default;
};

struct TokenRecord {
    int cid = 0;
    int lvl = 1;
    bool canuse = false;  // held tokens are neither counted nor offered

    static TokenRecord from(const Value& value);
    Value value() const;
    bool operator==(const TokenRecord&) const = default;
};

struct MedalRecord {
    int cid = 0;
    int id = 0;
    int lvl = 0;
    int count = 0;

    static MedalRecord from(const Value& value);
    Value value() const;
    bool operator==(const MedalRecord&) const = default;
};

/// One reward, price or grant: so much of a kind ("coin", "yuanbao", …) or of one card, skill, token or piece of
/// equipment of that kind ("hun" and "sm" and "em" are the shards of the three).
struct RewardItem {
    std::string kind;
    int id = 0;  // 0 for the kinds that are one pot
    long long count = 0;
    std::string op{};  // "del" in prices, "c" in grants, mostly empty

    static RewardItem from(const Value& value);
    Value value() const;
    static bool hasId(const std::string& kind);
    bool operator==(const RewardItem&) const = default;
};

using RewardList = std::vector<RewardItem>;
using CostList = std::vector<RewardItem>;

RewardList rewardsFrom(const Value& list);
Value rewardsValue(const RewardList& rewards);

/// Bonuses of a token or a piece of equipment for a whole team.
struct FightBonusRow {
    int ca = 0;  // card attack
    int ch = 0;  // card health
    int hh = 0;  // lord health

    static FightBonusRow from(const Value& value);
    FightBonusRow& operator+=(const FightBonusRow& other);
    bool operator==(const FightBonusRow&) const = default;
};

/// A row of a level, tier or rank table. The last row of a table may be open-ended.
struct RangeRow {
    int s = 0;
    std::optional<int> e;
    RewardList bonus;

    static RangeRow from(const Value& value);
    bool holds(int number) const { return number >= s && (!e || number <= *e); }
};

/// A number for each rarity, 1 to 4.
using ByRarity = std::array<int, 4>;

struct CountBonusRow {
    int count = 0;
    RewardList bonus;

    static CountBonusRow from(const Value& value);
};

}  // namespace shanhe

#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "rules/Holdings.h"
#include "rules/Records.h"

namespace shanhe {

class TableFile;
class Texts;

/// A number of a skill at a level: first + level × growth.
struct Growing {
    double first = 0;
    double growth = 0;
    double at(int lvl) const { return first + lvl * growth; }
};

/// A row of the skill table.
struct SkillConfRow {
    int id = 0;
    int xiyoudu = 0;
    int klass = 0;         // 1 physical, 2 magic, 3 restraint, 4 support
    std::string subclass;  // what it does: "damage", "heal", "taunt" …
    std::string who;       // to whom: "front", "allies", "lord" …
    std::string t;         // when: "jinchang", "beidong", "huihe", "wangyu", or "shoudong" for a lord skill
    int sl = 1;            // level at which it begins
    int zhanli = 0;        // power a level
    int pos = 0;           // a lord skill's slot, 1 to 3
    int order = 0;         // and its place in the slot
    int profession = 0;    // kProfessionNpc keeps a skill out of the collections
    Growing v1, v2;        // whole numbers of the description
    Growing pv1, pv2;      // tenths of a per cent
    std::vector<int> peidai;
    Value chuchu;  // where it can be got, by the ids of the sources
    std::vector<std::string> plists;
};

/// What a screen shows of a skill.
struct SkillInfo {
    int cid = 0;
    int id = 0;
    int lvl = 1;
    int ccid = 0;
    int zhanli = 0;
    int xiyoudu = 0;
    int klass = 0;
    std::string subclass;
    std::string t;
    int pos = 0;
    int smcount = 0;

    bool operator==(const SkillInfo&) const = default;
};

/// Why a card with this talent can't have the other skill as well: the key of the words, or nothing when it can.
std::string_view checkSkillSuperposition(int cardTianfuId, int skillItemId);

class SkillRules {
 public:
    static constexpr int kHighestLvl = 10;

    explicit SkillRules(const TableFile& table);

    const std::map<int, SkillConfRow>& data() const { return data_; }
    /// Throws for an id that the table doesn't hold.
    const SkillConfRow& conf(int id) const;

    SkillRecord base(int id) const;
    SkillRecord baselvl(int id, int lvl) const;
    /// `own` counts the shards; without it there are none.
    SkillInfo info(const SkillRecord& record, const Holdings* own = nullptr) const;
    bool isheroskill(int id) const { return conf(id).t == "shoudong"; }
    int getxiyoudu(int id) const { return conf(id).xiyoudu; }
    static int getlimitlvl() { return kHighestLvl; }

    CostList calhecheng(int id) const;
    /// From a level to the next; the shards always stand second. Empty at the highest level.
    CostList calshengji(int id, int lvl) const;
    bool canshengji(int, int lvl) const { return lvl < kHighestLvl; }
    /// Universal shards that stand in for one missing shard.
    int hechengduihuan(int id) const;

    /// The description with its numbers for a level.
    std::string skillDesc(int lvl, int id, const Texts& texts) const;
    /// The same from a text that the caller holds: "#d", "@d" and "$d" mark the numbers.
    std::string fill(std::string text, int lvl, int id) const;

 private:
    struct LevelCost {
        int s = 0;
        int e = 0;
        int coin = 0;
        int sm = 0;
    };

    std::map<int, SkillConfRow> data_;
    ByRarity hecheng_{};
    ByRarity duihuan_{};
    std::map<int, std::vector<LevelCost>> shengjicost_;
};

}  // namespace shanhe

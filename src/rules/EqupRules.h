#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "rules/Holdings.h"
#include "rules/Records.h"

namespace shanhe {

class TableFile;
class Texts;

struct EqupConfRow {
    int id = 0;
    int layoutPos = 0;   // slot: 1 weapon, 2 armour, 3 book
    int profession = 0;  // kingdom
    int zhanli = 0;
};

/// What a screen shows of a piece of equipment.
struct EqupInfo {
    int cid = 0;
    int id = 0;
    int pos = 0;
    int profession = 0;
    int star = 0;
    int lvl = 1;  // within the tier
    int jie = 1;
    int zhanli = 0;
    int xiyoudu = 2;
    int emcount = 0;

    bool operator==(const EqupInfo&) const = default;
};

class EqupRules {
 public:
    static constexpr int kHighestStar = 7;

    explicit EqupRules(const TableFile& table);

    const std::map<int, EqupConfRow>& data() const { return data_; }
    /// Throws for an id that the table doesn't hold.
    const EqupConfRow& conf(int id) const;

    EqupRecord base(int id) const;
    /// `own` counts the shards; without it there are none.
    EqupInfo info(const EqupRecord& record, const Holdings* own = nullptr) const;

    /// The bonus of a placed piece; nothing at a star without a row.
    FightBonusRow caladdUpgrade(int id, int star) const;
    /// What the piece adds when its whole suit is worn; the star doesn't matter.
    FightBonusRow caltaoaddUpgrade(int id, int star = 0) const;
    /// Three pieces of one suit.
    static bool istaozhuang(const std::vector<int>& ids);
    static bool havevalidid(const std::vector<int>& ids);

    CostList calhecheng(int id) const;
    /// From a star to the next; empty at the last star.
    CostList calstar(int id, int star) const;
    static bool canshengxing(const EqupRecord& record) { return record.star < kHighestStar; }

    std::string getEqpDesc(int star, int id, const Texts& texts) const;

 private:
    static int suit(int id);

    struct StarCost {
        int coin = 0;
        int em = 0;
    };

    std::map<int, EqupConfRow> data_;
    int hecheng_ = 0;
    std::vector<StarCost> shengxingcost_;
    std::map<int, std::vector<FightBonusRow>> taozhuang_;              // by suit and slot
    std::map<std::pair<int, int>, std::map<int, FightBonusRow>> pos_;  // by suit and slot, then star
};

}  // namespace shanhe

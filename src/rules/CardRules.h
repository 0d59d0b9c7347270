#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "rules/SkillRules.h"

namespace shanhe {

class TableFile;

inline constexpr int kProfessionNpc = 5;
inline constexpr int kFeiShengStar = 8;

/// A row of the card table.
struct CardConfRow {
    int id = 0;
    int profession = 0;  // 1 Wei, 2 Shu, 3 Wu, 4 Qun, kProfessionNpc
    int xiyoudu = 0;
    int jie = 0;
    std::string gender;
    int hp0 = 0, hp1 = 0, hpstar = 0;  // at level 1, gained a level, gained a star
    int attack0 = 0, attack1 = 0, attackstar = 0;
    int sid = 0, slvl = 1;  // talent skill; 0 for none
    int feishengsid = 0;    // takes its place at the last star
    std::vector<int> peidai, feishengpeidai;
    Value chuchu;
};

/// What a screen shows of a card.
struct CardInfo {
    int cid = 0;
    int id = 0;
    int lvl = 1;
    int star = 0;
    int hp = 0;
    int attack = 0;
    int zhanli = 0;
    int xiyoudu = 0;
    int jie = 0;
    int profession = 0;
    int slvl = 1;
    int huncount = 0;
    std::optional<SkillInfo> s1;  // talent
    std::optional<SkillInfo> s2;  // attached

    bool operator==(const CardInfo&) const = default;
};

/// Where a card's art stands in a frame.
struct Crop {
    static constexpr float kWidth = 540, kHeight = 756;  ///< of the art at scale 1

    float scale = 1;
    float x = 0;
    float y = 0;
    float rotate = 0;
};

struct CardArt {
    Crop teamClip;    // full face
    Crop warClip;     // card on the field
    Crop heroClip;    // lord in battle
    Crop avatarClip;  // round avatar
    Crop headClip;    // head crop
    Crop showpos;     // card management screen
};

class CardRules {
 public:
    static constexpr int kHighestLvl = 13;

    CardRules(const TableFile& table, const TableFile& levels, const TableFile& art, const SkillRules& skill);

    /// The cards that players can own, in order.
    const std::vector<int>& ids() const { return ids_; }
    const std::map<int, CardConfRow>& data() const { return data_; }
    /// Throws for an id that the table doesn't hold.
    const CardConfRow& conf(int id) const;
    const CardArt& art(int id) const;

    CardRecord base(int id) const;
    /// `f` gives the attached skill and the shards. The additions are whole per cent.
    CardInfo info(const CardRecord& record, const Holdings* f = nullptr, int addhp = 0, int addattack = 0) const;
    /// The card transformed.
    static CardInfo mix(CardInfo card);

    int getxiyoudu(int id) const { return conf(id).xiyoudu; }
    int getprofession(int id) const { return conf(id).profession; }
    /// Quality 1 to 7, and whether it is the upper half of it ("+1").
    static int color(int lvl) { return (lvl - 1) / 2 + 1; }
    static int colorlvl(int lvl) { return (lvl - 1) % 2; }
    /// The highest card level that a player level allows, 0 when no row does.
    int maxlvl(int userLvl) const;
    /// The player level at which cards may pass `cap`; for the highest cap, its own.
    int userLvlBeyond(int cap) const;

    CostList calhecheng(int id) const;
    /// From a star to the next; the shards always stand second. Empty at the last star.
    CostList calstar(int id, int star) const;
    CostList calshengji(int id, int lvl) const;
    static bool canshengji(const CardRecord& record) { return record.lvl < kHighestLvl; }
    static bool canshengxing(const CardRecord& record) { return record.star < kFeiShengStar - 1; }
    static bool canfeisheng(const CardRecord& record) { return record.star == kFeiShengStar - 1; }
    static int getlimitstar() { return kFeiShengStar; }
    static int getlimitlvl() { return kHighestLvl; }
    /// Universal shards that stand in for one missing shard.
    int hechengduihuan(int id) const;

 private:
    struct StarCost {
        int coin = 0;
        int hun = 0;
    };
    struct LevelCost {
        int jinjiedan = 0;
        int jianghun = 0;
        int coin = 0;
    };
    struct LevelCap {
        int s = 0;
        int e = 0;
        int maxlvl = 0;
    };

    const SkillRules& skill_;
    std::vector<int> ids_;
    std::map<int, CardConfRow> data_;
    ByRarity hecheng_{};
    ByRarity duihuan_{};
    std::map<int, std::vector<StarCost>> shengxingcost_;
    std::map<int, std::vector<LevelCost>> shengjicost_;
    std::vector<LevelCap> lvlmax_;
    CardArt defaultArt_;
    std::map<int, CardArt> art_;
};

}  // namespace shanhe

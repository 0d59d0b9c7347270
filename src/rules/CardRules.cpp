/*
 * Loads the card tables and answers what a card is worth, how its art is cropped and what its
 * upgrades cost. The constructor checks the rows while reading them, so the later lookups can
 * index by star, level and rarity directly. info() turns a record of the player's into the values
 * for the screen, with skills from the SkillRules, which are held by reference and must outlive
 * this object. The cost methods return lists and take nothing from the player. Most lookups go
 * through conf(), which throws for an unknown card, while art() falls back to the shared crops.
 */
#include "rules/CardRules.h"

#include <algorithm>
#include <stdexcept>

#include "rules/TableReader.h"

namespace shanhe {

namespace {

// Whole numbers, rounded towards zero: 105 raised by 10 per cent gives 105 + 10 = 115.
int raised(int value, int percent) {
    return value + value * percent / 100;
}

// A missing scale reads as 1, since onField() divides by it.
Crop cropFrom(const Value& crop) {
    return {
        .scale = static_cast<float>(crop["scale"].number(1)),
        .x = static_cast<float>(crop["x"].number()),
        .y = static_cast<float>(crop["y"].number()),
        .rotate = static_cast<float>(crop["rotate"].number()),
    };
}

/// On the field numbers cover a card's lower half: the head comes into the upper one, and no side of the art into
/// sight.
Crop onField(const Crop& head) {
    // The art is made a little smaller than in the head crop, but not narrower than the shield:
    // 106 / 540 is the least scale. room is how far it may move sideways before an edge shows; the
    // max keeps it from falling below zero, which clamp couldn't take.
    constexpr float kShield = 106, kUp = 32, kShare = 0.86f;
    const float scale = std::max(kShare * head.scale, kShield / Crop::kWidth), share = scale / head.scale,
                room = std::max(0.0f, (Crop::kWidth * scale - kShield) / 2);
    // A head crop of scale 0.5 at x 100, y -50 gets scale 0.43 and share 0.86. room is (232.2 -
    // 106) / 2 = 63.1, so x is cut from 86 to 63.1, and y becomes 32 - 43 = -11.
    return {
        .scale = scale, .x = std::clamp(head.x * share, -room, room), .y = kUp + head.y * share, .rotate = head.rotate};
}

/// A card's own crops over those that hold for all.
CardArt artFrom(const Value& crops, CardArt art) {
    // art starts as a copy of the given defaults, and only the crops that the row names replace
    // them.
    const auto read = [&](const char* name, Crop& crop) {
        if (crops.has(name)) crop = cropFrom(crops[name]);
    };
    read("teamClip", art.teamClip);
    read("warClip", art.warClip);
    read("heroClip", art.heroClip);
    read("avatarClip", art.avatarClip);
    read("headClip", art.headClip);
    read("showpos", art.showpos);
    // A card with its own avatar but no field crop gets one derived from that avatar, as the
    // shared field crop was not chosen for its art. The avatar must have been read before this.
    if (crops.has("avatarClip") && !crops.has("warClip")) art.warClip = onField(art.avatarClip);
    return art;
}

}  // namespace

CardRules::CardRules(const TableFile& table, const TableFile& levels, const TableFile& art, const SkillRules& skill)
    : skill_(skill), defaultArt_(artFrom(art.at({"crops"}), {})) {
    for (const auto& row : table.rows({"data"})) {
        const CardConfRow card{
            .id = row.integer("id"),
            .profession = row.within("profession", 1, kProfessionNpc),
            .xiyoudu = row.within("xiyoudu", 1, 4),
            .jie = row.integer("jie"),
            .gender = row.text("gender"),
            .hp0 = row.integer("hp0"),
            .hp1 = row.integer("hp1"),
            .hpstar = row.integer("hpstar", 0),
            .attack0 = row.integer("attack0"),
            .attack1 = row.integer("attack1"),
            .attackstar = row.integer("attackstar", 0),
            .sid = row.integer("sid", 0),
            .slvl = row.integer("slvl", 1),
            .feishengsid = row.integer("feishengsid", 0),
            .peidai = row.integers("peidai"),
            .feishengpeidai = row.integers("feishengpeidai"),
            .chuchu = row["chuchu"],
        };
        // Finds a wrong skill id while loading and names its column, rather than when the card is
        // first shown.
        const auto mustHaveSkill = [&](const char* column, int id) {
            if (!skill.data().contains(id)) row.fault(column, "no skill " + std::to_string(id));
        };
        // Cards of this profession stay out of ids() and may do without a talent. For the others
        // both talents must exist.
        if (card.profession != kProfessionNpc) {
            ids_.push_back(card.id);
            mustHaveSkill("sid", card.sid);
            mustHaveSkill("feishengsid", card.feishengsid);
        }
        for (const int id : card.peidai) mustHaveSkill("peidai", id);
        for (const int id : card.feishengpeidai) mustHaveSkill("feishengpeidai", id);
        if (!data_.emplace(card.id, card).second) row.fault("id", "stands here twice");
    }
    // The table may list the cards in any order; ids() promises them sorted.
    std::ranges::sort(ids_);

    hecheng_ = table.byRarity("hecheng");
    duihuan_ = table.byRarity("hechengduihuan");
    for (int rarity = 1; rarity <= 4; ++rarity) {
        const auto name = std::to_string(rarity);
        auto& stars = shengxingcost_[rarity];
        for (const auto& row : table.rows({"confs", "shengxingcost", name.c_str()})) {
            // Each row must carry the star that is its index, so that calstar() can use the star
            // as the index.
            if (row.integer("star") != static_cast<int>(stars.size()))
                row.fault("star", "stars run from 0 without a gap");
            stars.push_back({row.integer("coin"), row.integer("hun")});
        }
        // A row holds the price of leaving its star, so the last one, 7, pays for the step to 8.
        if (stars.size() != kFeiShengStar) table.fault("confs.shengxingcost." + name, "needs stars 0 to 7");
        auto& lvls = shengjicost_[rarity];
        for (const auto& row : table.rows({"confs", "shengjicost", name.c_str()})) {
            // Here the index is the level less 1, as calshengji() expects.
            if (row.integer("lvl") != static_cast<int>(lvls.size()) + 1)
                row.fault("lvl", "levels run from 1 without a gap");
            lvls.push_back({row.integer("jinjiedan", 0), row.integer("jianghun"), row.integer("coin")});
        }
        // The highest level, 13, has no row, because nothing follows it.
        if (lvls.size() != kHighestLvl - 1) table.fault("confs.shengjicost." + name, "needs levels 1 to 12");
    }
    for (const auto& row : levels.rows({"confs", "lvlmax"})) {
        lvlmax_.push_back({row.integer("s"), row.integer("e"), row.within("maxlvl", 1, kHighestLvl)});
    }
    // Each card starts from the shared crops, which the initialiser list has already read.
    art.at({"data"}).each([&](auto&, const Value& row) { art_[row["id"].toInt()] = artFrom(row, defaultArt_); });
}

const CardConfRow& CardRules::conf(int id) const {
    const auto found = data_.find(id);
    if (found == data_.end()) throw std::out_of_range("卡牌" + std::to_string(id) + "的稀有度没有配置");
    return found->second;
}

const CardArt& CardRules::art(int id) const {
    const auto found = art_.find(id);
    return found == art_.end() ? defaultArt_ : found->second;
}

// The card as it is when new: level 1, no stars, its own talent, no attached skill and no cid.
CardRecord CardRules::base(int id) const {
    const auto& row = conf(id);
    return {.cid = 0, .id = id, .lvl = 1, .star = 0, .sid = row.sid, .slvl = row.slvl, .scid = 0};
}

// Without holdings the shard count is 0 and the attached skill is left out, even if the record
// names one.
CardInfo CardRules::info(const CardRecord& record, const Holdings* f, int addhp, int addattack) const {
    const auto& row = conf(record.id);
    // Level 1 adds nothing, hence lvl - 1. With hp0 100, hp1 10 and hpstar 20, a card at level 3
    // and star 2 has 100 + 20 + 40 = 160, and an addition of 10 per cent makes it 176.
    CardInfo card{
        .cid = record.cid,
        .id = record.id,
        .lvl = record.lvl,
        .star = record.star,
        .hp = raised(row.hp0 + row.hp1 * (record.lvl - 1) + row.hpstar * record.star, addhp),
        .attack = raised(row.attack0 + row.attack1 * (record.lvl - 1) + row.attackstar * record.star, addattack),
        .zhanli = 0,
        .xiyoudu = row.xiyoudu,
        .jie = row.jie,
        .profession = row.profession,
        .slvl = record.slvl,
        .huncount = f == nullptr ? 0 : f->gethun(record.id),
        .s1 = {},
        .s2 = {},
    };
    // Half of hit points and attack together; each skill that is found adds its own share below.
    card.zhanli = (card.hp + card.attack) / 2;

    // A record from an older server may lack the talent.
    int talent = record.sid != 0 ? record.sid : row.sid;
    // At the last star the second talent replaces even the one in the record. A card without a
    // second talent keeps the first.
    if (record.star >= kFeiShengStar && row.feishengsid != 0) talent = row.feishengsid;
    if (talent != 0) {
        // Each star raises the talent by a level: slvl 1 at star 3 asks for level 4.
        card.s1 = skill_.info(skill_.baselvl(talent, record.slvl + record.star), f);
        card.zhanli += card.s1->zhanli;
    }
    // The record may name a skill that the holdings don't have; the card is then shown without s2.
    const auto* attached = f == nullptr || record.scid == 0 ? nullptr : f->get_my_skill_by_cid(record.scid);
    if (attached != nullptr) {
        card.s2 = skill_.info(*attached, f);
        card.zhanli += card.s2->zhanli;
    }
    return card;
}

CardInfo CardRules::mix(CardInfo card) {
    const int attack = card.attack * 6 / 5;
    const int hp = card.hp * 6 / 5;
    // Uses the old values, so it must come before they are overwritten. Attack 101 becomes 121 and
    // hit points 200 become 240, which adds 20 + 40 = 60. The gain counts in full here, not by
    // half as in info().
    card.zhanli += (attack - card.attack) + (hp - card.hp);
    card.attack = attack;
    card.hp = hp;
    return card;
}

int CardRules::maxlvl(int userLvl) const {
    int highest = 0;
    for (const auto& row : lvlmax_) {
        // Both ends of a range belong to it, and where ranges overlap the later row wins.
        if (userLvl >= row.s && userLvl <= row.e) highest = row.maxlvl;
    }
    return highest;
}

int CardRules::userLvlBeyond(int cap) const {
    int lvl = 0;
    for (const auto& row : lvlmax_) {
        lvl = row.s;
        // Expects rows whose caps rise. With caps 3 from level 1 and 5 from level 11, a cap of 3
        // gives 11; a cap of 5 finds nothing higher and gives the last row's start, also 11.
        if (row.maxlvl > cap) break;
    }
    return lvl;
}

CostList CardRules::calhecheng(int id) const {
    // Rarities run from 1 to 4 and the array from 0. The constructor has checked the range.
    return {{.kind = "hun", .id = id, .count = hecheng_[static_cast<std::size_t>(getxiyoudu(id) - 1)], .op = {}}};
}

CostList CardRules::calstar(int id, int star) const {
    const auto& costs = shengxingcost_.at(getxiyoudu(id));
    // Out of range means that there is no next star, and the empty list tells the caller so.
    if (star < 0 || star >= static_cast<int>(costs.size())) return {};
    const auto& cost = costs[static_cast<std::size_t>(star)];
    return {{.kind = "coin", .id = 0, .count = cost.coin, .op = "del"},
            {.kind = "hun", .id = id, .count = cost.hun, .op = "del"}};
}

CostList CardRules::calshengji(int id, int lvl) const {
    const auto& costs = shengjicost_.at(getxiyoudu(id));
    if (lvl < 1 || lvl > static_cast<int>(costs.size())) return {};
    const auto& cost = costs[static_cast<std::size_t>(lvl - 1)];
    CostList list;
    // This entry is left out when it costs nothing, so the places of the other two shift: look
    // them up by kind, not by position.
    if (cost.jinjiedan > 0) list.push_back({.kind = "jinjiedan", .id = 0, .count = cost.jinjiedan, .op = "del"});
    list.push_back({.kind = "jianghun", .id = 0, .count = cost.jianghun, .op = "del"});
    list.push_back({.kind = "coin", .id = 0, .count = cost.coin, .op = "del"});
    return list;
}

int CardRules::hechengduihuan(int id) const {
    return duihuan_[static_cast<std::size_t>(getxiyoudu(id) - 1)];
}

}  // namespace shanhe

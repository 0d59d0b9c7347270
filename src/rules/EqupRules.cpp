/*
 * Loads the equipment tables, checks them against each other and answers for a piece's looks,
 * bonuses and costs. The constructor reads the pieces first, then costs and bonuses, and only then
 * checks that every piece has its rows. Later lookups lead from an id through conf and suit to a
 * slot and suit, which are the keys of both bonus tables.
 */
#include "rules/EqupRules.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "core/Texts.h"
#include "rules/TableReader.h"

namespace shanhe {

namespace {

constexpr int kLevelsOfTier = 4;

}  // namespace

EqupRules::EqupRules(const TableFile& table) : hecheng_(table.at({"confs", "hecheng"}).toInt()) {
    for (const auto& row : table.rows({"data"})) {
        const EqupConfRow equp{
            .id = row.integer("id"),
            .layoutPos = row.within("layoutPos", 1, 3),
            .profession = row.within("profession", 1, 4),
            .zhanli = row.integer("zhanli"),
        };
        if (!data_.emplace(equp.id, equp).second) row.fault("id", "stands here twice");
    }
    if (hecheng_ <= 0) table.fault("confs.hecheng", "missing");
    for (const auto& row : table.rows({"confs", "shengxingcost"})) {
        shengxingcost_.push_back({row.integer("coin"), row.integer("em")});
    }
    // One cost for each step, so seven rows for stars 0 to 6; the highest star has no next.
    if (shengxingcost_.size() != kHighestStar) table.fault("confs.shengxingcost", "needs stars 0 to 6");
    for (const auto& row : table.rows({"confs", "taozhuangconf"})) {
        // Suits are numbered from 1 by the order of the rows, so moving a row in the table gives
        // its bonus to another suit.
        auto& suit = taozhuang_[static_cast<int>(taozhuang_.size()) + 1];
        row.value().each([&](auto&, const Value& bonus) { suit.push_back(FightBonusRow::from(bonus)); });
    }
    for (const auto& row : table.rows({"confs", "posconf"})) {
        pos_[{row.within("taozhuang", 1, 4), row.within("layoutPos", 1, 3)}][row.within("star", 0, kHighestStar)] =
            FightBonusRow::from(row.value());
    }
    // Has to run after all the tables are read. Stars 0 to 7 make eight rows for each slot of a
    // suit.
    for (const auto& [id, equp] : data_) {
        const auto name = "piece " + std::to_string(id);
        const auto rows = pos_.find({suit(id), equp.layoutPos});
        if (rows == pos_.end() || rows->second.size() != kHighestStar + 1) {
            table.fault("confs.posconf", name + " needs a bonus for stars 0 to 7");
        }
        // Indexing creates an empty list for a suit without a row, and its size of 0 is reported
        // here as well.
        if (taozhuang_[suit(id)].size() != 3) table.fault("confs.taozhuangconf", name + " needs a bonus for its suit");
    }
}

const EqupConfRow& EqupRules::conf(int id) const {
    const auto found = data_.find(id);
    if (found == data_.end()) throw std::out_of_range("装备id" + std::to_string(id) + "没有配置");
    return found->second;
}

EqupRecord EqupRules::base(int id) const {
    return {.cid = 0, .id = conf(id).id, .lvl = 1, .star = 0};
}

// Levels count on through tiers of four: level 6 is shown as level 2 of tier 2. Strength grows by
// the base value with each star, so star 0 has it once and star 7 eight times.
EqupInfo EqupRules::info(const EqupRecord& record, const Holdings* own) const {
    const auto& row = conf(record.id);
    return {
        .cid = record.cid,
        .id = record.id,
        .pos = row.layoutPos,
        .profession = row.profession,
        .star = record.star,
        .lvl = (record.lvl - 1) % kLevelsOfTier + 1,
        .jie = (record.lvl - 1) / kLevelsOfTier + 1,
        .zhanli = row.zhanli * (record.star + 1),
        .xiyoudu = 2,
        .emcount = own == nullptr ? 0 : own->getem(record.id),
    };
}

// Ids go in threes: 1 to 3 are suit 1, 4 to 6 suit 2, and everything from 10 up is suit 4.
int EqupRules::suit(int id) {
    return std::min(4, (id - 1) / 3 + 1);
}

FightBonusRow EqupRules::caladdUpgrade(int id, int star) const {
    const auto rows = pos_.find({suit(id), conf(id).layoutPos});
    if (rows == pos_.end()) {
        throw std::out_of_range("装备id" + std::to_string(id) + "的加攻击力和血量的配置不正确");
    }
    // A missing star merely adds nothing, while a missing suit or slot above is an error in the
    // tables.
    const auto row = rows->second.find(star);
    return row == rows->second.end() ? FightBonusRow{} : row->second;
}

FightBonusRow EqupRules::caltaoaddUpgrade(int id, int) const {
    // Slots count from 1, the list of bonuses from 0.
    const auto slot = static_cast<std::size_t>(conf(id).layoutPos - 1);
    const auto rows = taozhuang_.find(suit(id));
    if (rows == taozhuang_.end() || slot >= rows->second.size()) {
        throw std::out_of_range("套装装备id" + std::to_string(id) + "的加攻击力和血量的配置不正确");
    }
    return rows->second[slot];
}

bool EqupRules::istaozhuang(const std::vector<int>& ids) {
    // 0 marks an empty place and has to be ruled out by itself, since suit(0) gives 1 like a real
    // piece of the first suit.
    return ids.size() == 3 && std::ranges::all_of(ids, [&](int id) { return id != 0 && suit(id) == suit(ids[0]); });
}

bool EqupRules::havevalidid(const std::vector<int>& ids) {
    return std::ranges::any_of(ids, [](int id) { return id != 0; });
}

CostList EqupRules::calhecheng(int id) const {
    return {{.kind = "em", .id = conf(id).id, .count = hecheng_, .op = {}}};
}

CostList EqupRules::calstar(int id, int star) const {
    // The index is the star that the piece has now, so the highest star falls outside and costs
    // nothing.
    if (star < 0 || star >= static_cast<int>(shengxingcost_.size())) return {};
    const auto& cost = shengxingcost_[static_cast<std::size_t>(star)];
    return {{.kind = "coin", .id = 0, .count = cost.coin, .op = "del"},
            {.kind = "em", .id = conf(id).id, .count = cost.em, .op = "del"}};
}

std::string EqupRules::getEqpDesc(int star, int id, const Texts& texts) const {
    static constexpr std::array kGuo{"wieguo", "shuguo", "wuguo", "qunxiong"};
    const auto bonus = caladdUpgrade(id, star);
    // In the order of `profession`, which the constructor reads within 1 to 4; that keeps the
    // index inside the array.
    const auto guo = texts.getLanguage(kGuo[static_cast<std::size_t>(conf(id).profession - 1)]);
    switch (conf(id).layoutPos) {
        case 1: return texts.getLanguage("zengjiagongjili", {{"guo", guo}, {"percent", bonus.ca}});
        case 2: return texts.getLanguage("zengjiashengmingzhi", {{"guo", guo}, {"percent", bonus.ch}});
        default:
            return texts.getLanguage("zengjiafashang", {{"guo", guo}, {"percent", bonus.ca}, {"percent1", bonus.ch}});
    }
}

}  // namespace shanhe

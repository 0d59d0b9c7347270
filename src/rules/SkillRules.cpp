/*
 * Holds the skill table and answers what a skill is worth, what it costs and how its description
 * reads. The constructor checks each row and the level costs, so that later lookups by rarity can
 * index without a test of their own. Most questions start at conf, which throws for an unknown id.
 * Separately, checkSkillSuperposition decides whether a card's own skill and an attached one may
 * stand together.
 */
#include "rules/SkillRules.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "core/Texts.h"
#include "rules/TableReader.h"

namespace shanhe {

namespace {

constexpr std::array kTriggers{"jinchang", "beidong", "huihe", "wangyu", "shoudong"};

/// Replaces the first mark, or all of them.
void put(std::string& text, std::string_view mark, const std::string& number, bool all) {
    // The search goes on behind the inserted number, so what has just been put in is never
    // searched again.
    for (auto at = text.find(mark); at != std::string::npos; at = text.find(mark, at + number.size())) {
        text.replace(at, mark.size(), number);
        if (!all) return;
    }
}

}  // namespace

// Returns the name of the reason that forbids the pair, or an empty view when the two may be
// combined.
std::string_view checkSkillSuperposition(int cardTianfuId, int skillItemId) {
    static constexpr int kTaunts[] = {11, 12, 26, 48, 49}, kBursts[] = {23, 18};
    // Two skills clash only when both are in the same group: 11 and 48 do, 11 and 23 don't.
    // Generic because the groups differ in length.
    const auto both = [&](const auto& skills) {
        const auto has = [&](int id) { return std::ranges::find(skills, id) != std::end(skills); };
        return has(cardTianfuId) && has(skillItemId);
    };
    // Tested first, so that 11 with 11 is reported as the same skill and not as two of one group.
    if (cardTianfuId == skillItemId) return "fumojibunengxiangtong";
    if (both(kTaunts)) return "chaofengjinengbunengtongshi";
    if (both(kBursts)) return "baoqilianjibunengtongshi";
    return {};
}

SkillRules::SkillRules(const TableFile& table) {
    for (const auto& row : table.rows({"data"})) {
        // A column that is absent counts as 0, both for the first value and for its growth.
        const auto growing = [&](const char* first, const char* growth) {
            return Growing{row.number(first, 0), row.number(growth, 0)};
        };
        SkillConfRow skill{
            .id = row.integer("id"),
            .xiyoudu = row.within("xiyoudu", 1, 4),
            .klass = row.within("class", 1, 4),
            .subclass = row.text("subclass"),
            .who = row.text("who"),
            .t = row.text("t"),
            .sl = row.integer("sl", 1),
            .zhanli = row.integer("zhanli"),
            .pos = row.integer("pos", 0),
            .order = row.integer("order", 0),
            .profession = row.integer("profession", 0),
            .v1 = growing("v1", "v1p"),
            .v2 = growing("v2", "v2p"),
            .pv1 = growing("pv1", "pv1p"),
            .pv2 = growing("pv2", "pv2p"),
            .peidai = row.integers("peidai"),
            .chuchu = row["chuchu"],
            .plists = {},
        };
        row["plists"].each([&](const Value::Key&, const Value& sheet) { skill.plists.push_back(sheet.text()); });
        if (std::ranges::find(kTriggers, skill.t) == kTriggers.end()) row.fault("t", "no trigger " + skill.t);
        if (skill.t == "shoudong" && (skill.pos < 1 || skill.pos > 3))
            row.fault("pos", "a lord skill needs slot 1 to 3");
        // emplace keeps the row that came first, and the second one is only reported.
        if (!data_.emplace(skill.id, skill).second) row.fault("id", "stands here twice");
    }
    hecheng_ = table.byRarity("hecheng");
    duihuan_ = table.byRarity("hechengduihuan");
    for (int rarity = 1; rarity <= 4; ++rarity) {
        auto& costs = shengjicost_[rarity];
        for (const auto& row : table.rows({"confs", "shengjicost", std::to_string(rarity).c_str()})) {
            costs.push_back({row.integer("s"), row.integer("e"), row.integer("coin"), row.integer("sm")});
        }
        // The highest level needs no price, as nothing follows it. Rows for 1 to 10 and 12 to 20
        // would be reported for level 11, where calshengji would find no price.
        for (int lvl = 1; lvl < kHighestLvl; ++lvl) {
            if (std::ranges::none_of(costs, [&](const LevelCost& cost) { return lvl >= cost.s && lvl <= cost.e; })) {
                table.fault("confs.shengjicost." + std::to_string(rarity), "no cost at level " + std::to_string(lvl));
            }
        }
    }
}

const SkillConfRow& SkillRules::conf(int id) const {
    const auto found = data_.find(id);
    if (found == data_.end()) throw std::out_of_range("技能号" + std::to_string(id) + " 没有稀有度");
    return found->second;
}

SkillRecord SkillRules::base(int id) const {
    return {.cid = 0, .id = id, .lvl = conf(id).sl, .ccid = 0};
}

SkillRecord SkillRules::baselvl(int id, int lvl) const {
    auto record = base(id);
    // Only the upper end is capped; a level below 1 passes through unchanged.
    record.lvl = std::min(lvl, kHighestLvl);
    return record;
}

// Power grows in proportion to the level: a row with 30 gives 120 at level 4. Without a collection
// to ask, the shard count is 0.
SkillInfo SkillRules::info(const SkillRecord& record, const Holdings* own) const {
    const auto& row = conf(record.id);
    return {
        .cid = record.cid,
        .id = record.id,
        .lvl = record.lvl,
        .ccid = record.ccid,
        .zhanli = row.zhanli * record.lvl,
        .xiyoudu = row.xiyoudu,
        .klass = row.klass,
        .subclass = row.subclass,
        .t = row.t,
        .pos = row.pos,
        .smcount = own == nullptr ? 0 : own->getsm(record.id),
    };
}

CostList SkillRules::calhecheng(int id) const {
    // Rarities run from 1 to 4 and the array from 0 to 3, hence the step down by one.
    return {{.kind = "sm", .id = id, .count = hecheng_[static_cast<std::size_t>(getxiyoudu(id) - 1)], .op = {}}};
}

// The price of the step up from this level, with both ends of a row included. A level outside the
// rows gives an empty list, and where rows overlap the last one counts.
CostList SkillRules::calshengji(int id, int lvl) const {
    CostList cost;
    for (const auto& row : shengjicost_.at(getxiyoudu(id))) {
        if (lvl < row.s || lvl > row.e) continue;
        cost = {{.kind = "coin", .id = 0, .count = row.coin, .op = "del"},
                {.kind = "sm", .id = id, .count = row.sm, .op = "del"}};
    }
    return cost;
}

int SkillRules::hechengduihuan(int id) const {
    return duihuan_[static_cast<std::size_t>(getxiyoudu(id) - 1)];
}

// Fills the marks of a description with the skill's values at this level. Marks that the text
// doesn't have are passed over.
std::string SkillRules::fill(std::string text, int lvl, int id) const {
    const auto& row = conf(id);
    // Whole numbers read without a fraction part; 12.5 keeps it.
    const auto plain = [&](const Growing& growing) { return Value(growing.at(lvl)).text(); };
    // The values behind "@d" are shown as a tenth: 125 reads as 12.5.
    const auto tenth = [&](const Growing& growing) { return Value(growing.at(lvl) / 10).text(); };
    // The order matters: the first call uses up the first "#d", so the next call finds the second
    // one. With v1 at 12.5 and v2 at 30, "#d, #d, $d" becomes "12.5, 30, 30".
    put(text, "#d", plain(row.v1), false);
    put(text, "#d", plain(row.v2), false);
    put(text, "@d", tenth(row.pv1), false);
    put(text, "@d", tenth(row.pv2), false);
    // Repeats the second value wherever the text mentions it again, so all marks are replaced.
    put(text, "$d", plain(row.v2), true);
    return text;
}

std::string SkillRules::skillDesc(int lvl, int id, const Texts& texts) const {
    return fill(texts.getLanguage("skill_desc_" + std::to_string(id)), lvl, id);
}

}  // namespace shanhe

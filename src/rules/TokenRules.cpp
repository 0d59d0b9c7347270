/*
 * Loads the token levels with their prices, fight bonuses and shop items, and sorts a player's
 * tokens by level. Levels count from 1 while the lists count from 0, so lookups first check the
 * level and then go through index(). The grouping functions are static and need only the player's
 * tokens, not the table.
 */
#include "rules/TokenRules.h"

#include <algorithm>
#include <stdexcept>

#include "rules/TableReader.h"

namespace shanhe {

namespace {

// Needs a level of at least 1: level 0 would wrap round to a huge number, so callers test the
// lower bound first.
std::size_t index(int lvl) {
    return static_cast<std::size_t>(lvl - 1);
}

}  // namespace

TokenRules::TokenRules(const TableFile& table) {
    for (const auto& row : table.rows({"data"})) {
        const int lvl = row.integer("lvl");
        // Compared with the rows kept so far: the third row must be level 3. A wrong row is kept
        // too, so the rows after it are still measured by position.
        if (lvl != static_cast<int>(data_.size()) + 1) row.fault("lvl", "levels run from 1 without a gap");
        const auto name = std::to_string(lvl);
        data_.push_back({lvl, "token_name_" + name, "token_intro_" + name, row.integer("zhanli"), row.integer("buff")});
    }
    for (const auto& row : table.rows({"confs", "addFight"})) addFight_.push_back(FightBonusRow::from(row.value()));
    table.at({"confs", "price"}).each([&](auto&, const Value& price) { price_.push_back(price.toInt()); });
    if (data_.size() != kMaxLvl) table.fault("data", "needs levels 1 to 18");
    if (addFight_.size() != kMaxLvl) table.fault("confs.addFight", "needs levels 1 to 18");
    if (price_.size() != kMaxLvl) table.fault("confs.price", "needs levels 1 to 18");
    for (const auto& row : table.rows({"coinGift"})) {
        // The text keys follow the item's position in the shop, not the level that it sells.
        const auto name = std::to_string(coinGift_.size() + 1);
        coinGift_.push_back({row.within("lvl", 1, kMaxLvl), "tokengift_name_" + name, "tokengift_intro_" + name});
    }
}

const TokenConfRow& TokenRules::conf(int lvl) const {
    if (lvl < 1 || index(lvl) >= data_.size()) throw std::out_of_range("no token of level " + std::to_string(lvl));
    return data_[index(lvl)];
}

int TokenRules::price(int lvl) const {
    return lvl < 1 || index(lvl) >= price_.size() ? 0 : price_[index(lvl)];
}

FightBonusRow TokenRules::caladdUpgrade(int lvl) const {
    return lvl < 1 || index(lvl) >= addFight_.size() ? FightBonusRow{} : addFight_[index(lvl)];
}

bool TokenRules::havevalidid(const std::vector<int>& lvls) {
    // A 0 marks an empty place: {0, 0} gives false, {0, 5} true.
    return std::ranges::any_of(lvls, [](int lvl) { return lvl != 0; });
}

std::vector<TokenLevelGroup> TokenRules::getArrayByLvl(const Tokens& tokens) {
    std::vector<TokenLevelGroup> groups(kMaxLvl);
    for (int lvl = 1; lvl <= kMaxLvl; ++lvl) groups[index(lvl)].lvl = lvl;
    for (const auto& [cid, token] : tokens) {
        // A level outside the range has no group, and indexing with it would run past the list.
        if (token.lvl < 1 || token.lvl > kMaxLvl) continue;
        auto& group = groups[index(token.lvl)];
        ++group.cnt;
        group.cids.push_back(cid);
        // A token that can't be used stays in the total but not in the usable count, so the usable
        // ids are a subset of all ids.
        if (!token.canuse) continue;
        ++group.cntCanUse;
        group.cidsCanUse.push_back(cid);
    }
    return groups;
}

std::vector<TokenLevelGroup> TokenRules::getArrayCanUseByLvl(const Tokens& tokens, int lowest, int highest) {
    auto groups = getArrayByLvl(tokens);
    // Afterwards a group's position no longer tells its level; read it from `lvl`.
    std::erase_if(groups, [&](const TokenLevelGroup& group) {
        return group.cntCanUse == 0 || group.lvl < lowest || group.lvl > highest;
    });
    return groups;
}

std::vector<TokenRecord> TokenRules::getListCanUse(const Tokens& tokens, int lowest, int highest) {
    std::vector<TokenRecord> usable;
    for (const auto& [cid, token] : tokens) {
        // The tokens come out in the order of their ids, not of their levels.
        if (token.canuse && token.lvl >= lowest && token.lvl <= highest) usable.push_back(token);
    }
    return usable;
}

}  // namespace shanhe

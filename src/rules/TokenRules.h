#pragma once

#include <map>
#include <string>
#include <vector>

#include "rules/Records.h"

namespace shanhe {

class TableFile;

/// A token level. `name` and `intro` are text keys.
struct TokenConfRow {
    int lvl = 0;
    std::string name;
    std::string intro;
    int zhanli = 0;
    int buff = 0;
};

/// An item of the token shop: the token level that it sells. `name` and `intro` are text keys.
struct TokenGiftRow {
    int lvl = 0;
    std::string name;
    std::string intro;
};

/// A player's tokens of one level.
struct TokenLevelGroup {
    int lvl = 0;
    int cnt = 0;
    int cntCanUse = 0;
    std::vector<int> cids;
    std::vector<int> cidsCanUse;
};

class TokenRules {
 public:
    static constexpr int kMaxLvl = 18;
    /// What forge, furnaces and beauty hall take.
    static constexpr int kLowestWorked = 3, kHighestWorked = 12;

    explicit TokenRules(const TableFile& table);

    const std::vector<TokenConfRow>& data() const { return data_; }
    /// Throws for a level without a row.
    const TokenConfRow& conf(int lvl) const;
    const std::vector<TokenGiftRow>& coinGift() const { return coinGift_; }
    /// The price of one token in premium currency, 0 for a level without one.
    int price(int lvl) const;

    /// Nothing for a level without a row.
    FightBonusRow caladdUpgrade(int lvl) const;
    static bool havevalidid(const std::vector<int>& lvls);

    using Tokens = std::map<int, TokenRecord>;
    /// A group for every level, also for those that the player has none of.
    static std::vector<TokenLevelGroup> getArrayByLvl(const Tokens& tokens);
    /// The levels within the bounds that have a usable token.
    static std::vector<TokenLevelGroup> getArrayCanUseByLvl(const Tokens& tokens, int lowest = 1,
                                                            int highest = kMaxLvl);
    static std::vector<TokenRecord> getListCanUse(const Tokens& tokens, int lowest, int highest);

 private:
    std::vector<TokenConfRow> data_;
    std::vector<FightBonusRow> addFight_;
    std::vector<int> price_;
    std::vector<TokenGiftRow> coinGift_;
};

}  // namespace shanhe

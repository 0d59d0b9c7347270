#pragma once

#include <map>
#include <set>
#include <string>

#include "base/Value.h"
#include "player/Force.h"
#include "rules/Campaign.h"
#include "rules/Records.h"
#include "server/kept/ExchangeStores.h"
#include "server/kept/ExpeditionDay.h"
#include "server/kept/SoulBoard.h"
#include "server/kept/Travel.h"

namespace shanhe {
class Rules;
}

namespace shanhe::server {

using ink::Value;

/// Everything that the server keeps of one account on one server. Features change it; what changed is told to the
/// client and stored without their doing.
struct Player {
    explicit Player(const Rules& rules) : force(rules) {}

    static Player from(const Value& stored, const Rules& rules);
    Value value(const Rules& rules) const;

    /// An account that has never played here has no role yet.
    bool hasRole() const { return userinfo.has("userid"); }

    std::int64_t amount(std::string_view field) const { return userinfo[Value::Key(field)].integer(); }
    void add(std::string_view field, std::int64_t count) { userinfo.set(field, amount(field) + count); }
    /// Whether his level opens a feature's door.
    bool isReadyFor(std::string_view feature, const Rules& rules) const;
    std::string nickname() const { return userinfo["nickname"].text(); }
    /// The VIP level that others see of him.
    std::int64_t shownVip() const { return amount("hidevip") == 1 ? 0 : amount("vip"); }
    /// Shows or hides a red dot or a "new" badge.
    void flag(const std::string& tip, bool on);
    /// A lesson that is under way ends when the player has done what it teaches.
    void endLesson(const std::string& step);
    /// On how many days his month card pays, today among them.
    int monthCardDays(std::int64_t now) const;
    /// How often the player did what is allowed so many times a day, by a name for each. They begin anew at midnight.
    std::map<std::string, int>& today(std::int64_t now);

    std::string server;
    std::string account;
    Value userinfo = Value::map();
    Force force;
    Campaign campaign;
    std::map<std::string, int> tutinfo;
    std::set<std::string> tips;
    /// How often he did what tasks and medals ask for, and how far he has claimed the long tasks, by a name for each.
    std::map<std::string, int> deeds;
    std::map<std::string, int> claimed;
    /// How often he bought each product with real money, and the day on which his month card pays no more.
    std::map<std::string, int> bought;
    std::int64_t monthCardEnd = 0;
    Travels travels;
    ExpeditionDay expedition;
    ExchangeStores exchange;
    SoulBoard soulBox;
    /// When the next free draws are due, and how long the store's promises wait to be kept.
    Value draws = Value::map();
    /// What other features keep of him, by the feature's name.
    Value records = Value::map();

 private:
    std::int64_t day_ = 0;
    std::map<std::string, int> today_;
};

/// A collection as the client takes it over.
Value forceValue(const Force& force, const Rules& rules);
/// The same as the other side of a battle may see it.
Value fightingForce(const Force& force, const Rules& rules);

template <typename Item>
Value listValue(const Item& items) {
    Value::List list;
    for (const auto& item : items) list.emplace_back(item);
    return list;
}

template <typename Records>
Value recordsValue(const Records& records) {
    auto table = Value::map();
    for (const auto& [cid, record] : records) table.set(cid, record.value());
    return table;
}

/// For maps from texts to numbers.
template <typename Numbers>
Value numbersValue(const Numbers& numbers) {
    auto table = Value::map();
    for (const auto& [key, number] : numbers) table.set(key, number);
    return table;
}

}  // namespace shanhe::server

/*
 * Compares a price with what the player holds and marks its items as passed, failed or unchecked.
 * `isenough` picks the stock by kind; card and skill shards go through `covers`, which may fill a
 * gap with universal shards and list those as extras. Nothing is deducted here.
 */
#include "player/CostCheck.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

// Kinds that are read from the user under their own name. A kind that no branch below knows stays
// unchecked and counts as passed.
constexpr std::array kCurrencies{"coin", "yuanbao", "jianghun", "tianshu", "tianmingshi"};

/// Shards that universal ones can stand in for.
struct Shards {
    std::int64_t held;
    std::int64_t universal;
    const char* universalKind;
    int rate;  // universal shards for a missing one
};

bool covers(RewardItem& price, const Shards& shards, bool keduihuan, CostList& extras) {
    if (price.count <= shards.held) return true;
    // The division rounds down, so only whole exchanges count: for a price of 10 with 7 held at
    // rate 3, 9 universal shards are enough, but 8 / 3 + 7 gives just 9.
    if (!keduihuan || shards.universal / shards.rate + shards.held < price.count) return false;
    // Uses the full count, so the price may be lowered only afterwards: (10 - 7) * 3 = 9 extras,
    // then a count of 7.
    extras.push_back({.kind = shards.universalKind, .count = (price.count - shards.held) * shards.rate, .op = {}});
    price.count = shards.held;
    return true;
}

}  // namespace

PriceCheck isenough(const CostList& price, const User& user, const Force& force, const Rules& rules, bool keduihuan) {
    PriceCheck check;
    // A copy, since `covers` may lower its count and the entry then takes it over.
    for (auto item : price) {
        std::optional<bool> pass;
        if (item.kind == "hun") {
            const Shards cards{force.gethun(item.id), user.kawanneng, "kawanneng", rules.card.hechengduihuan(item.id)};
            pass = covers(item, cards, keduihuan, check.extras);
        } else if (item.kind == "sm") {
            const Shards skills{force.getsm(item.id), user.jiwanneng, "jiwanneng", rules.skill.hechengduihuan(item.id)};
            pass = covers(item, skills, keduihuan, check.extras);
        } else if (item.kind == "em") {
            pass = item.count <= force.getem(item.id);
        } else if (item.kind == "card" || item.kind == "skill") {
            throw std::logic_error("can not run this code");
        } else if (std::ranges::find(kCurrencies, item.kind) != kCurrencies.end()) {
            pass = item.count <= user.get(item.kind).integer();
        }
        check.ok = check.ok && pass.value_or(true);
        check.entries.push_back({std::move(item), pass});
    }
    return check;
}

}  // namespace shanhe

/*
 * Lays out a board of nine rewards, draws them one by one, and works out the points and bonuses
 * that go with it. renew() fills `rewards` and `drawn` side by side, draw() picks among the places
 * still open and marks one, and from() and value() must agree on the stored fields. Points and
 * bonuses are computed from the player's amounts at each call, not kept as balances.
 */
#include "server/kept/SoulBoard.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/kept/Calendar.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

constexpr char kSource[] = "hunxia";
constexpr int kLegend = 3, kPeerless = 4;

/// What fills a board up. The rest are shards of the heroes and skills that this box is a source of.
struct Common {
    const char* kind;
    int count;
};
constexpr Common kCommon[] = {{"coin", 20000},    {"jianghun", 2000}, {"kaquan", 5},    {"jinengquan", 5},
                              {"kawanneng", 100}, {"jiwanneng", 100}, {"jinjiedan", 50}};
constexpr int kCommonOnBoard = 4;

// Ids of one rarity whose row names this box as a source. take() needs at least one of them.
template <typename Items>
std::vector<int> offered(const Items& items, int rarity) {
    std::vector<int> ids;
    for (const auto& [id, row] : items) {
        if (row.xiyoudu == rarity && row.chuchu.has(kSource)) ids.push_back(id);
    }
    return ids;
}

/// Takes one out, so that a board holds nothing twice.
int take(std::vector<int>& ids, ink::Random& random) {
    const auto chosen = ids.begin() + random.between(0, static_cast<int>(ids.size()) - 1);
    const int id = *chosen;
    ids.erase(chosen);
    return id;
}

// Lots for one reward: 1 for the rarest shards, 3 for the next, 6 for the rest. A new board has 1
// + 2 * 3 + 2 * 1 + 4 * 6 = 33 lots, of which the four common rewards hold 24.
int weight(const RewardItem& reward, const Rules& rules) {
    const int rarity = reward.kind == "hun"  ? rules.card.getxiyoudu(reward.id)
                       : reward.kind == "sm" ? rules.skill.conf(reward.id).xiyoudu
                                             : 1;
    return rarity == kPeerless ? 1 : rarity == kLegend ? 3 : 6;
}

}  // namespace

SoulBoard SoulBoard::from(const Value& value) {
    SoulBoard box{.rewards = rewardsFrom(value["rewards"]),
                  .drawn = {},
                  .refreshes = value["refreshes"].toInt(),
                  .freeAt = value["freeAt"].integer()};
    value["drawn"].each([&](const Value::Key&, const Value& drawn) { box.drawn.push_back(static_cast<bool>(drawn)); });
    // draw() uses the same place for both lists, so they must be equally long: missing marks
    // become false, surplus ones go.
    box.drawn.resize(box.rewards.size());
    return box;
}

Value SoulBoard::value() const {
    return Value::map({{"rewards", rewardsValue(rewards)},
                       {"drawn", listValue(drawn)},
                       {"refreshes", refreshes},
                       {"freeAt", freeAt}});
}

void SoulBoard::renew(const Rules& rules, ink::Random& random) {
    rewards.clear();
    // The ids come by value, so taking from them shortens only this call's list. It must hold at
    // least `count` ids.
    const auto shards = [&](const char* kind, std::vector<int> ids, int count) {
        for (int i = 0; i < count; ++i) {
            const int id = take(ids, random);
            const auto whole = std::string_view(kind) == "hun" ? rules.card.calhecheng(id) : rules.skill.calhecheng(id);
            // Half the count of the first entry, rounded down: 25 gives 12.
            rewards.push_back({.kind = kind, .id = id, .count = whole.front().count / 2, .op = {}});
        }
    };
    shards("hun", offered(rules.card.data(), kPeerless), 1);
    shards("hun", offered(rules.card.data(), kLegend), 2);
    shards("sm", offered(rules.skill.data(), kPeerless), 2);
    std::vector<int> common(std::size(kCommon));
    std::iota(common.begin(), common.end(), 0);
    for (int i = 0; i < kCommonOnBoard; ++i) {
        const Common& item = kCommon[take(common, random)];
        rewards.push_back({.kind = item.kind, .count = item.count, .op = {}});
    }
    // Shuffles from the end, swapping each place with one at or before it. Otherwise the rarest
    // shards would always lie first.
    for (int last = static_cast<int>(rewards.size()) - 1; last > 0; --last)
        std::swap(rewards[static_cast<std::size_t>(last)], rewards[static_cast<std::size_t>(random.between(0, last))]);
    drawn.assign(rewards.size(), false);
}

std::size_t SoulBoard::draw(const Rules& rules, ink::Random& random) {
    std::vector<std::size_t> lots;
    for (std::size_t place = 0; place < rewards.size(); ++place) {
        // A place goes in once per lot: if weights 6 and 1 are left, the first has 6 chances in 7.
        if (!drawn[place]) lots.insert(lots.end(), static_cast<std::size_t>(weight(rewards[place], rules)), place);
    }
    const std::size_t place = random.oneOf(lots);
    drawn[place] = true;
    return place;
}

std::int64_t soulPoints(const Player& player) {
    // The division comes first: amounts of 257, 20 and 3 give 25 - 20 + 3 = 8.
    return player.amount("xiaohaoyuanbao") / 10 - player.amount("xiaohaohunling") + player.amount("hunling");
}

std::int64_t soulBonuses(const Player& player, const Rules& rules) {
    // With a constant of 10, amounts of 25 and 1 give 2 - 1 = 1.
    return player.amount("hunlingbuy") / rules.constant.integer("HUNXIA_TOTALBONUS_COUNT") -
           player.amount("hunlingreq");
}

RewardItem soulBonus(const Rules& rules, ink::Random& random) {
    auto heroes = offered(rules.card.data(), kPeerless);
    return {.kind = "card", .id = take(heroes, random), .count = 1, .op = {}};
}

std::int64_t nextFreeBoard(std::int64_t now) {
    constexpr int kOpens = 5;
    const auto monday = mondayOf(dayOf(now)), free = momentOf(monday, kOpens);
    // Monday 04:59 gives 05:00 of that day; Monday 05:00 sharp already gives the next week's.
    return now < free ? free : momentOf(monday + 7, kOpens);
}

void refreshSoulBox(Player& player, const Rules& rules, std::int64_t now) {
    player.flag("H:STORE:HUNLINGREQ", soulBonuses(player, rules) > 0);
    // A board with the default freeAt of 0 is flagged at once.
    player.flag("X:STORE:HUNXIA", now >= player.soulBox.freeAt);
}

}  // namespace shanhe::server

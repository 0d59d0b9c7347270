/*
 * Keeps the day's best token results for each board and fills the list up with invented
 * neighbours. Players' rows lie in shared state under the day, the board and the userid, while the
 * neighbours are computed anew at each reading and never stored. Reading ignores rows of another
 * day; the next entry clears them.
 */
#include "server/goods/LuckyList.h"

#include <algorithm>
#include <set>
#include <tuple>

#include "base/Random.h"
#include "server/company/Neighbours.h"
#include "server/kept/Calendar.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kShared[] = "luckylists";
constexpr std::size_t kMostRows = 50;

// Smaller is better: a higher level comes first, then fewer attempts, then the earlier time.
auto merit(const Value& row) {
    return std::tuple(-row["lvl"].toInt(), row["currentcnt"].toInt(), row["time"].integer());
}

/// The same ones through the whole day, each from the hour of his luck on.
void addNeighbours(const World& world, const std::string& board, int from, bool tellsAttempts,
                   std::vector<Value>& rows) {
    constexpr int kLucky = 9;
    const auto now = world.control.now();
    const auto day = dayOf(now);
    // The seed depends on nothing but the day and the board, so each reading rolls the same
    // neighbours.
    std::uint64_t seed = static_cast<std::uint64_t>(day);
    for (const char letter : board) seed = seed * 31 + static_cast<unsigned char>(letter);
    ink::Random random(seed);
    std::set<int> known;
    for (int i = 0; i < kLucky; ++i) {
        const int number = random.between(1, kNeighbours), attempts = random.between(1, 6);
        // From level 3, attempts of 6 and a roll of 3 give 3 + 9 / 2 + 1 = 8; the least possible
        // is 4.
        const int lvl = std::min(TokenRules::kMaxLvl, from + (attempts + random.between(0, 3)) / 2 + 1);
        const auto time = startOf(day) + random.between(0, kDay - 1);
        // Skips come after all the rolls of a round, so a neighbour whose hour hasn't come doesn't
        // change the rolls of the next.
        if (time > now || !known.insert(number).second) continue;
        auto& row = rows.emplace_back(
            Value::map({{"nickname", neighbour(number, world.rules).nickname}, {"lvl", lvl}, {"time", time}}));
        if (tellsAttempts) row.set("currentcnt", attempts);
    }
}

}  // namespace

Value luckyList(const World& world, const std::string& board, int from, bool tellsAttempts) {
    std::vector<Value> rows;
    const Value& kept = world.shared[kShared];
    if (kept["day"].integer() == dayOf(world.control.now()))
        kept["boards"][Value::Key(board)].each([&](auto&, const Value& row) { rows.push_back(row); });
    addNeighbours(world, board, from, tellsAttempts, rows);
    // Sorting comes before the cut, so the best rows stay. Being stable, it keeps players ahead of
    // neighbours on a tie.
    std::ranges::stable_sort(rows, {}, merit);
    if (rows.size() > kMostRows) rows.resize(kMostRows);
    return Value(std::move(rows));
}

void enterLuckyList(Action& action, const std::string& board, const Player& player, int lvl, int attempts) {
    Value& kept = action.edit(kShared);
    const auto day = dayOf(action.now());
    if (kept["day"].integer() != day) kept = Value::map({{"day", day}, {"boards", Value::map()}});
    auto row = Value::map({{"nickname", player.nickname()}, {"lvl", lvl}, {"time", action.now()}});
    if (attempts > 0) row.set("currentcnt", attempts);
    Value& rows = kept.child("boards").child(Value::Key(board));
    const Value::Key key(player.userinfo["userid"].text());
    // An equal result later in the day has a worse merit through its time, so the earlier row
    // stays.
    if (!rows.has(key) || merit(row) < merit(rows[key])) rows.set(key, std::move(row));
}

}  // namespace shanhe::server

#include <algorithm>
#include <array>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/goods/TokenPurse.h"
#include "server/world/Features.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kTwoTokens = 2010;
constexpr int kTokensDiffer = 2011;
constexpr int kHighestToken = 2012;
constexpr int kMostAtOnce = 99;

/// How many levels two tokens rise when luck joins them, by its share of a hundred tries. A token is worth two of the
/// level below, so that a try brings back a little less than it costs.
struct Luck {
    int share;
    int rise;
};
constexpr std::array kLucks{Luck{45, 0}, Luck{33, 1}, Luck{16, 2}, Luck{6, 3}};
/// Above it luck can raise a token by one level only, and takes none either.
constexpr int kLuckUpTo = 12;

int rise(int lvl, ink::Random& random) {
    if (lvl > kLuckUpTo) return 1;
    int place = random.between(0, 99);
    for (const Luck& luck : kLucks) {
        if (place < luck.share) return luck.rise;
        place -= luck.share;
    }
    return 0;
}

Value join(Call& call) {
    const int lvl = call.data["lvl1"].toInt();
    if (lvl != call.data["lvl2"].toInt()) return refused(kTokensDiffer);
    if (lvl >= TokenRules::kMaxLvl) return refused(kHighestToken);
    if (!takeTokens(call.player, lvl, 2)) return refused(kTwoTokens);
    const bool common = call.data["type"].text() == "common";
    const int risen = common ? 1 : rise(lvl, call.world.random);
    auto reply =
        Value::map({{"ok", true}, {"type", common ? "common" : "luck"}, {"result", risen > 0}, {"oldlvl", lvl}});
    if (risen > 0) {
        giveTokens(call.player, lvl + risen);
        reply.set("lvl", lvl + risen);
    }
    return reply;
}

/// A token breaks into two of the level below.
Value decompose(Call& call) {
    const int lvl = call.data["lvl"].toInt(), count = call.data["count"].toInt();
    if (lvl <= 1 || count < 1 || count > kMostAtOnce || !takeTokens(call.player, lvl, count)) return refused(kNoTokens);
    giveTokens(call.player, lvl - 1, 2 * count);
    return Value::map({{"ok", true}, {"finished", count}, {"lvl", lvl - 1}});
}

Value buy(Call& call) {
    const auto& rules = call.world.rules;
    const int item = call.data["id"].toInt(), count = call.data["num"].toInt();
    const auto& goods = rules.token.coinGift();
    if (item < 1 || item > static_cast<int>(goods.size()) || count < 1 || count > kMostAtOnce)
        return refused(kNoTokens);
    const int lvl = goods[static_cast<std::size_t>(item - 1)].lvl;
    const RewardItem price{.kind = "yuanbao", .count = std::int64_t{rules.token.price(lvl)} * count};
    if (const int code = pay(call.player, {price}, rules)) return refused(code);
    giveTokens(call.player, lvl, count);
    return Value::map({{"ok", true}, {"id", item}, {"num", count}});
}

}  // namespace

void addTokens(Features& features) {
    features["force#tokencompound"] = join;
    features["force#tokendecomposes"] = decompose;
    features["force#tokenbuy"] = buy;
}

}  // namespace shanhe::server

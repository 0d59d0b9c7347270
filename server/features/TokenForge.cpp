/*
 * Lets a player stake a token on a chain of attempts that can raise its level, leave it or destroy
 * it. A house keeps its state in a book among the player's records: the token's cid and places,
 * the workshop's enterlvl, the last reply as context, and the failures. enter picks the workshop,
 * strengthen without a cid locks a token and makes the first attempt, and strengthen with its cid
 * goes on. The token is given back after ten attempts, at the highest level, or by release, leave
 * or a new start.
 */
#include "base/Log.h"
#include "rules/Rules.h"
#include "server/goods/LuckyList.h"
#include "server/goods/TokenLuck.h"
#include "server/goods/TokenPurse.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// Two houses strengthen tokens by the same rules: one token goes through a chain of attempts, locked meanwhile.
struct House {
    const char* name;
    const char* news;
    /// How many failures earn a sure success; 0 for none.
    int patience;
    /// Every workshop of the forge has a board of its own, which tells how many attempts it took.
    bool hasBoards;
};
constexpr House kForge{"forge", "FORGE_GET_LVL_8_ABOVE", 20, true};
constexpr House kBeauties{"beauty", "BH_GET_LVL_8_ABOVE", 0, false};

constexpr int kLowest = TokenRules::kLowestWorked, kHighest = TokenRules::kHighestWorked;
constexpr int kMostAttempts = 10;
constexpr int kNewsFrom = 8;
/// Coins for a level's price, when its token is lost or doesn't rise.
constexpr int kConsolation = 10, kPresent = 3;

bool isWorkshop(int lvl) {
    return lvl >= kLowest && lvl <= kHighest;
}

std::string boardOf(const House& house, int workshop) {
    // Workshop 3 of the forge gives "forge#3", while the other house has the single board
    // "beauty".
    return house.hasBoards ? ink::join(house.name, '#', workshop) : std::string(house.name);
}

/// Keys are kept as texts.
Value::Key keyOf(int workshop) {
    return std::to_string(workshop);
}

Value& bookOf(Call& call, const House& house) {
    return call.player.records.child(house.name);
}

/// The token in the house comes back as it is: into the bag, and to the teams that carried it.
void takeBack(Player& player, Value& book) {
    // Without a cid the token was lost or is already back, so only the context is left to clear.
    if (book.has("cid")) {
        unlockToken(player, book["cid"].toInt());
        putBack(player.force, book["cid"].toInt(), book["places"]);
    }
    // enterlvl and failures stay: the player is still in the workshop, and his failures count on.
    book.remove("cid");
    book.remove("context");
}

/// False when he has no usable token of that level.
bool handIn(Player& player, Value& book, int lvl) {
    // The former token goes back first, as the book has room for one cid and would otherwise leave
    // that one locked.
    takeBack(player, book);
    const auto locked = lockTokens(player, lvl);
    if (locked.empty()) return false;
    book.set("cid", locked.front()).set("places", placesOf(player.force, locked.front())).set("enterlvl", lvl);
    return true;
}

Value failures(const Value& book, const House& house) {
    // Failures are kept for each workshop, not for each token, and enterlvl selects the count.
    const int count = book["failures"][keyOf(book["enterlvl"].toInt())].toInt();
    return Value::map({{"failcnt", count}, {"maxfail", house.patience}});
}

void lose(Call& call, Value& book, Value& result, const House& house) {
    const int lvl = result["oldlvl"].toInt(), workshop = book["enterlvl"].toInt();
    // Widened before the multiplication, so a high price can't overflow an int. A price of 500
    // gives 5000 coins.
    const std::int64_t coins = std::int64_t{call.world.rules.token.price(lvl)} * kConsolation;
    call.player.force.deltoken(book["cid"].toInt());
    call.player.add("coin", coins);
    result.set("bonuscoin", coins);
    // Only a lost token counts as a failure; one that keeps its level doesn't.
    if (house.patience > 0) book.child("failures").set(keyOf(workshop), book["failures"][keyOf(workshop)].toInt() + 1);
}

void rise(Call& call, Value& book, Value& result, const House& house, const TokenLuck& luck) {
    TokenRecord token = owned(call.player.force.get_my_token_by_cid(book["cid"].toInt()));
    const int lvl = std::exchange(token.lvl, luck.lvl);
    call.player.force.addtoken(token);
    result.set("lvl", luck.lvl);
    // An unchanged level earns coins, three times its price, and ends here, without board or news.
    if (luck.lvl == lvl) {
        const std::int64_t coins = std::int64_t{call.world.rules.token.price(luck.lvl)} * kPresent;
        call.player.add("coin", coins);
        result.set("award", coins);
        return;
    }
    const int workshop = book["enterlvl"].toInt();
    enterLuckyList(call.action, boardOf(house, workshop), call.player, luck.lvl,
                   house.hasBoards ? result["currentcnt"].toInt() : 0);
    if (luck.lvl < kNewsFrom) return;
    announceSoon(call.action, house.news,
                 Value::list({namedIn(call.player).set("scenelvl", workshop).set("tokenlvl", luck.lvl)}));
}

template <const House& house>
Value strengthen(Call& call) {
    Player& player = call.player;
    Value& book = bookOf(call, house);
    if (call.data.has("cid")) {
        // A chain goes on only with the token that is in the house; a stale cid, as after a loss,
        // is refused.
        if (!book.has("cid") || book["cid"].toInt() != call.data["cid"].toInt()) return refused(kTooFewTokens);
    } else {
        const int lvl = call.data["lvl"].toInt();
        if (!isWorkshop(lvl) || !handIn(player, book, lvl)) return refused(kTooFewTokens);
    }
    // Read after handIn, which may have changed enterlvl and cleared the context. With no context
    // the count starts from 0, so this is attempt 1.
    const int workshop = book["enterlvl"].toInt(), attempts = book["context"]["currentcnt"].toInt() + 1;
    const int lvl = owned(player.force.get_my_token_by_cid(book["cid"].toInt())).lvl;
    const bool sure = house.patience > 0 && book["failures"][keyOf(workshop)].toInt() >= house.patience;
    const TokenLuck luck = strengthenToken(lvl, call.world.random, sure);

    auto result = Value::map({{"bonus", luck.bonus},
                              {"oldlvl", lvl},
                              {"cid", book["cid"]},
                              {"currentcnt", attempts},
                              {"maxcnt", kMostAttempts}});
    // After 20 failures the next attempt is sure, and only that one sets the count back. A success
    // by luck leaves it, so the failures needn't come in a row.
    if (sure) book.child("failures").set(keyOf(workshop), 0);
    if (luck.lvl == 0) {
        lose(call, book, result, house);
        // The token is deleted by now, so there is nothing to unlock or put back, and takeBack
        // must not find a cid.
        book.remove("cid");
    } else {
        rise(call, book, result, house, luck);
    }
    if (house.patience > 0) result.set("failcnt", failures(book, house)["failcnt"]);
    if (!house.hasBoards && luck.lvl > 0) result.set("bhlvl", luck.lvl);
    if (attempts == kMostAttempts || luck.lvl == TokenRules::kMaxLvl) takeBack(player, book);
    // Stored after takeBack, which removes the context, so that comeBack still finds the result of
    // the last attempt.
    book.set("context", result);
    return result;
}

/// What the player finds when he comes back, also after a reply that never reached him.
template <const House& house>
Value comeBack(Call& call) {
    const Value& book = call.player.records[house.name];
    if (!book.has("enterlvl")) return Value::map();
    // In a workshop for whose level he has no token left nothing waits for him.
    const bool hasToken = book.has("cid") || usableTokens(call.player, book["enterlvl"].toInt()) > 0;
    return Value::map({{"reenterok", hasToken}, {"enterlvl", book["enterlvl"]}, {"context", book["context"]}});
}

template <const House& house>
Value enter(Call& call) {
    const char* field = house.hasBoards ? "lvl" : "bhlvl";
    const int lvl = call.data[field].toInt();
    if (!isWorkshop(lvl) || usableTokens(call.player, lvl) == 0) return refused(kTooFewTokens);
    Value& book = bookOf(call, house);
    takeBack(call.player, book);
    // No token is locked yet; that waits for the first attempt.
    book.set("enterlvl", lvl);
    return Value::map({{field, lvl}});
}

template <const House& house>
Value release(Call& call) {
    // Unlike leave, this keeps enterlvl, so comeBack can still lead him to the workshop.
    takeBack(call.player, bookOf(call, house));
    return Value::map();
}

template <const House& house>
Value leave(Call& call) {
    Value& book = bookOf(call, house);
    takeBack(call.player, book);
    book.remove("enterlvl");
    return Value::map();
}

Value tellFailures(Call& call) {
    const int lvl = call.data["lvl"].toInt();
    // A makeshift book lets failures answer for the level asked about, whichever workshop he is
    // in.
    return failures(Value::map({{"enterlvl", lvl}, {"failures", call.player.records[kForge.name]["failures"]}}),
                    kForge);
}

template <const House& house>
Value tellLuck(Call& call) {
    return Value::map({{"listdata", luckyList(call.world, boardOf(house, call.data["lvl"].toInt()),
                                              call.data["lvl"].toInt(kLowest), house.hasBoards)}});
}

}  // namespace

void addTokenForge(Features& features) {
    features["force#reenterforge"] = comeBack<kForge>;
    features["force#enterforge"] = enter<kForge>;
    features["force#forge"] = strengthen<kForge>;
    features["force#unforge"] = release<kForge>;
    features["force#leaveforge"] = leave<kForge>;
    features["force#forgefailcnt"] = tellFailures;
    features["force#getforgerank"] = tellLuck<kForge>;

    features["force#reenterbhforge"] = comeBack<kBeauties>;
    features["force#enterbhforge"] = enter<kBeauties>;
    features["force#bhforge"] = strengthen<kBeauties>;
    features["force#unbhforge"] = release<kBeauties>;
    features["force#leavebhforge"] = leave<kBeauties>;
    features["force#getbeautifulhouserank"] = tellLuck<kBeauties>;
}

}  // namespace shanhe::server

/*
 * Lets two players swap yuanbao and tokens. A question waits under its asker in the shared
 * requests; accepting it writes one entry for each of the two into the shared trades, each naming
 * the other as partner. From then on offer, lock and confirm work on both entries through Table,
 * and goods move only when the second side confirms. The two entries must come and go together, so
 * cancel, confirm, the regular watch and abandonTrade remove them as a pair.
 */
#include "server/features/TokenTrade.h"

#include <stdexcept>

#include "rules/Rules.h"
#include "server/company/Neighbours.h"
#include "server/contests/Rooms.h"
#include "server/goods/Purse.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Calendar.h"
#include "server/world/Features.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// What each trader has on the table, by his userid: {partner, yuanbao, token, locked, changed, confirmed}. Nobody owns
/// less for it until both have confirmed; then everything changes hands at once.
constexpr char kTrades[] = "trades";
/// Whom each asker has asked, by both userids: {until, refused}. Until then the question isn't put to him again.
constexpr char kRequests[] = "traderequests";
// Serves twice: for how long a question can be answered, and for how long a refusal keeps the same
// asker from asking again.
constexpr int kPatience = 30;

constexpr int kAway = 2053;
constexpr int kLapsed = 2054;
constexpr int kChanged = 2055;
constexpr int kBusy = 2057;

std::string uidOf(const Player& player) {
    return player.userinfo["userid"].text();
}

Value message(const char* name, Value data) {
    return Value::map({{"name", name}, {"data", std::move(data)}});
}

// Players and the computer's neighbours are both brought into this one shape, so the client
// needn't tell them apart.
Value party(const Value& uid, const std::string& nickname, const Value& avatar, const Value& lvl) {
    return Value::map(
        {{"uid", uid},
         {"data", Value::map({{"userinfo", Value::map({{"nickname", nickname}, {"avatar", avatar}, {"lvl", lvl}})}})}});
}
Value party(const Player& player) {
    const Value& info = player.userinfo;
    return party(info["userid"], player.nickname(), info["avatar"], info["lvl"]);
}
Value party(const Neighbour& one) {
    return party(one.uid, one.nickname, one.avatar, one.lvl);
}

const Value& tableOf(const World& world, const Player& player) {
    return world.shared[kTrades][uidOf(player)];
}

/// Neither in a battle nor in a trade.
bool isFree(const World& world, const Player& player) {
    // Checked when the question is put and again for both when it is accepted, since either may
    // have begun something else in between.
    return !isFighting(world, player) && tableOf(world, player).isNil();
}

// Asking somebody.

Value request(Call& call) {
    const std::string uid = call.data["uid"].text();
    // The asker learns of a refusal through the same message that a real decline sends, and the
    // reply itself says only that it didn't work.
    const auto refusedFor = [&](Value who) {
        call.tell(call.player, message("transaction#p2pcancel", Value::map({{"user", std::move(who)}})));
        return Value::map({{"ok", false}});
    };
    // The computer's players turn every trade down at once; no question is stored for them.
    if (const int number = neighbourNumber(uid)) return refusedFor(party(neighbour(number, call.world.rules)));
    const Player* other = call.world.players.byId(uid);
    if (!other || other == &call.player || other->server != call.player.server || !hasArrived(call.world, *other))
        return refused(kAway);
    if (!isFree(call.world, *other)) return refused(kBusy);

    // Only questions that haven't run out are carried over, so the asker's old ones vanish when
    // the new map is stored below. A return before that leaves the record as it was.
    Value open = Value::map();
    call.world.shared[kRequests][uidOf(call.player)].each([&](const Value::Key& to, const Value& question) {
        if (isAhead(question["until"].integer(), kPatience, call.action.now())) open.set(to, question);
    });
    // A refused question is still kept here until its time is up, and answers for the other player
    // without disturbing him.
    if (open[uid]["refused"]) return refusedFor(party(*other));
    // He has the question before him already.
    if (open.has(uid)) return Value::map({{"ok", true}});
    open.set(uid, Value::map({{"until", call.action.now() + kPatience}}));
    call.edit(kRequests).set(uidOf(call.player), std::move(open));
    call.tell(*other, message("transaction#p2presponse",
                              Value::map({{"transid", uidOf(call.player)}, {"fromuser", party(call.player)}})));
    return Value::map({{"ok", true}});
}

/// Whoever still waits for this player's answer.
const Player* takeRequest(Call& call) {
    const std::string asker = call.data["transid"].text();
    // Held by value, because the entry is removed before its time is looked at.
    const Value question = call.world.shared[kRequests][asker][uidOf(call.player)];
    if (question.isNil() || question["refused"]) return nullptr;
    // Removed even if it has run out, so a question can be answered once. A refused one never gets
    // this far and goes on blocking the asker.
    call.edit(kRequests).child(asker).remove(uidOf(call.player));
    return isAhead(question["until"].integer(), kPatience, call.action.now()) ? call.world.players.byId(asker)
                                                                              : nullptr;
}

Value accept(Call& call) {
    const Player* asker = takeRequest(call);
    if (!asker || !hasArrived(call.world, *asker) || !isFree(call.world, *asker) || !isFree(call.world, call.player)) {
        // A reply that refuses would bring the request back, and the asker couldn't send another.
        call.tell(call.player, message("transaction#p2paccept", refused(kLapsed)));
        return {};
    }
    // Run once for each side, so that either can find the other through partner. Both get the same
    // users in the same order, the asker first.
    const auto sitDown = [&](const Player& player, const Player& partner) {
        call.edit(kTrades).set(uidOf(player), Value::map({{"partner", uidOf(partner)}}));
        call.action.places().searches.erase(&player);
        call.tell(player,
                  message("transaction#p2pstart",
                          Value::map(
                              {{"users", Value::map({{"fromuser", party(*asker)}, {"touser", party(call.player)}})}})));
    };
    sitDown(*asker, call.player);
    sitDown(call.player, *asker);
    return Value::map();
}

Value decline(Call& call) {
    if (const Player* asker = takeRequest(call)) {
        // Puts back the entry that takeRequest has just removed, now as a refusal, with the time
        // counted from the answer: asked at 1000 and declined at 1020, it holds until 1050.
        call.edit(kRequests)
            .child(uidOf(*asker))
            .set(uidOf(call.player), Value::map({{"until", call.action.now() + kPatience}, {"refused", true}}));
        call.tell(*asker, message("transaction#p2pcancel", Value::map({{"user", party(call.player)}})));
    }
    // An answer would tell him that he was refused himself.
    return {};
}

// At the table.

/// The two sides of the player's own trade.
struct Table {
    // The members are set in the order of their declaration: other is looked up through partner,
    // so partner has to stay first. The caller must be in a trade, which is why cancel checks that
    // before it builds a Table.
    explicit Table(Call& call)
        : partner(owned(call.world.players.byId(tableOf(call.world, call.player)["partner"].text()))),
          own(call.edit(kTrades).child(uidOf(call.player))),
          other(call.edit(kTrades).child(uidOf(partner))) {}

    const Player& partner;
    // Both refer to the entries in the shared trades, so writing here changes the trade even
    // through a const Table. They mustn't be used once leaveTable has removed the entries.
    Value& own;
    Value& other;
};

/// The reply, which the partner hears too.
Value toBoth(Call& call, const Table& table, Value data) {
    // Both sides get the same data, so the uid tells each client whose move it was.
    data.set("uid", call.player.userinfo["userid"]);
    call.tell(table.partner, message(call.name.c_str(), data));
    return data;
}

void requireOpen(const Table& table) {
    // Only the player's own lock counts: he may still change his offer after the partner has
    // locked, which is what the changed time is for.
    if (table.own["locked"]) throw std::runtime_error("the offer is locked");
}

Value offerOf(const Value& side) {
    // A side that has offered no tokens yet has no table there, and is shown with an empty one.
    return Value::map(
        {{"yuanbao", side["yuanbao"].integer()}, {"token", side["token"].isTable() ? side["token"] : Value::map()}});
}

/// Whether he still owns what he offers: 0, or what is missing.
int missing(const Player& player, const Value& side) {
    if (side["yuanbao"].integer() > player.amount("yuanbao")) return kNoYuanbao;
    const auto groups = TokenRules::getArrayByLvl(player.force.getalltokens());
    int code = 0;
    side["token"].each([&](const Value::Key& lvl, const Value& count) {
        // Levels count from 1 and groups from 0, so level 3 is found at index 2.
        const auto& group = groups.at(static_cast<std::size_t>(lvl.number() - 1));
        // Compares with the tokens that can be used, not with all he has of the level.
        if (count.toInt() > group.cntCanUse) code = kTooFewTokens;
    });
    return code;
}

Value offer(Call& call) {
    constexpr std::size_t kMostKinds = 10;
    constexpr int kMostOfKind = 99;
    // One request replaces either the yuanbao or the whole set of tokens; the other half of the
    // offer stays as it was.
    const Table table(call);
    requireOpen(table);
    if (call.data["type"].text() == "yuanbao") {
        const auto amount = call.data["num"].integer(-1);
        if (amount < 0) throw std::out_of_range("an offer of less than nothing");
        table.own.set("yuanbao", amount);
    } else {
        auto tokens = Value::map();
        call.data["tokens"].each([&](const Value::Key&, const Value& entry) {
            const int lvl = entry["lvl"].toInt(), count = entry["cnt"].toInt();
            // A level named twice is turned away, because the second count would overwrite the
            // first.
            if (lvl < 1 || lvl > TokenRules::kMaxLvl || count < 1 || count > kMostOfKind || tokens.has(lvl))
                throw std::out_of_range("an offer of tokens that there aren't");
            tokens.set(lvl, count);
        });
        if (tokens.size() > kMostKinds) throw std::out_of_range("an offer of too many kinds");
        table.own.set("token", std::move(tokens));
    }
    // Looks at the whole side, so the half that this request didn't touch is checked again too.
    if (const int code = missing(call.player, table.own)) return refused(code);
    // Whoever has locked already may be about to agree.
    if (table.other["locked"]) table.own.set("changed", call.action.now());
    return toBoth(call, table, Value::map({{"exchangedata", offerOf(table.own)}}));
}

Value lock(Call& call) {
    const Table table(call);
    requireOpen(table);
    table.own.set("locked", true);
    // Sends the offer along once more, so both see exactly what has been locked.
    return toBoth(call, table, Value::map({{"exchangedata", offerOf(table.own)}}));
}

Value unlock(Call& call) {
    const Table table(call);
    table.own.set("locked", false);
    // Whoever had agreed had agreed to something else.
    for (Value* side : {&table.own, &table.other}) side->set("confirmed", false);
    return toBoth(call, table, Value::map());
}

void leaveTable(Action& action, const Player& one, const Player& other) {
    // An entry left behind would keep its player from ever counting as free.
    for (const Player* player : {&one, &other}) action.edit(kTrades).remove(uidOf(*player));
}

// Counts on missing having found nothing for this side, since the result of takeTokens isn't
// looked at.
void handOver(Player& from, Player& to, const Value& side) {
    from.add("yuanbao", -side["yuanbao"].integer());
    to.add("yuanbao", side["yuanbao"].integer());
    side["token"].each([&](const Value::Key& key, const Value& count) {
        const int lvl = static_cast<int>(key.number());
        takeTokens(from, lvl, count.toInt());
        giveTokens(to, lvl, count.toInt());
    });
}

Value confirm(Call& call) {
    constexpr int kTimeToLook = 3;
    const Table table(call);
    if (!table.own["locked"] || !table.other["locked"]) throw std::runtime_error("the offers aren't locked");
    // Only the partner's late changes matter: if he changed his offer at 1000, this player is
    // refused until 1002 and can confirm from 1003.
    if (call.action.now() < table.other["changed"].integer() + kTimeToLook) return refused(kChanged);
    table.own.set("confirmed", true);
    // The first to confirm waits here; the second goes on and carries out the exchange.
    if (!table.other["confirmed"]) return toBoth(call, table, Value::map({{"state", "wait"}}));

    Player& partner = call.edit(table.partner);
    // Taken out before leaveTable, which removes the entries that table.own and table.other refer
    // to.
    const Value given = table.own, taken = table.other;
    leaveTable(call.action, call.player, partner);
    // One of them has spent elsewhere what he offered.
    if (missing(call.player, given) || missing(partner, taken)) {
        for (const Player* player : {&call.player, &partner})
            call.tell(*player, message("p2pstarting#cancel", Value::map()));
        return {};
    }
    // Both sides were checked before the first move, so nobody can pay with what he is only about
    // to receive.
    handOver(call.player, partner, given);
    handOver(partner, call.player, taken);
    // The sides are gone by now; toBoth needs only the partner, who belongs to the world and not
    // to the trade.
    return toBoth(call, table, Value::map({{"state", "ok"}}));
}

Value cancel(Call& call) {
    const Value who = Value::map({{"uid", call.player.userinfo["userid"]}});
    // The partner may have been quicker.
    if (tableOf(call.world, call.player).isNil()) return who;
    // The Table ends with this line, but the partner it refers to lives on in the world.
    const Player& partner = Table(call).partner;
    leaveTable(call.action, call.player, partner);
    call.tell(partner, message("p2pstarting#cancel", who));
    return who;
}

/// Who is at this table has gone.
void clear(Action& action, const std::string& uid) {
    // Read before the entry goes, as it is the only way from here to the partner.
    const std::string other = action.world.shared[kTrades][uid]["partner"].text();
    Value& trades = action.edit(kTrades);
    trades.remove(uid);
    if (!trades.has(other)) return;
    trades.remove(other);
    if (const Player* partner = action.world.players.byId(other))
        action.tell(*partner, message("p2pstarting#exitp2p", Value::map({{"uid", Value(uid).integer()}})));
}

void watch(Action& action) {
    // A copy, because clear removes entries while this loop runs.
    const Value trades = action.world.shared[kTrades];
    trades.each([&](const Value::Key& uid, const Value&) {
        const Player* player = action.world.players.byId(uid.text());
        if (!player || !action.world.connectionOf(*player)) clear(action, uid.text());
    });
}

}  // namespace

bool isTrading(const World& world, const Player& player) {
    return !tableOf(world, player).isNil();
}

void abandonTrade(Action& action, const Player& player) {
    if (!tableOf(action.world, player).isNil()) clear(action, uidOf(player));
    // Questions that he had before him are gone, and may be asked again.
    const Value requests = action.world.shared[kRequests];
    // Goes through a copy for the same reason. Refusals he gave are dropped as well; questions he
    // put to others stay.
    requests.each([&](const Value::Key& asker, const Value& open) {
        if (open.has(uidOf(player))) action.edit(kRequests).child(asker).remove(uidOf(player));
    });
}

void addTokenTrade(Features& features) {
    features["transaction#p2prequest"] = request;
    features["transaction#p2paccept"] = accept;
    features["transaction#p2pcancel"] = decline;
    features["p2pstarting#exchange"] = offer;
    features["p2pstarting#lock"] = lock;
    features["p2pstarting#unlock"] = unlock;
    features["p2pstarting#confirm"] = confirm;
    features["p2pstarting#cancel"] = cancel;
    // Runs without a request, and so ends trades whose player has lost his connection and can't
    // cancel.
    features.clockworks["trades"] = watch;
}

}  // namespace shanhe::server

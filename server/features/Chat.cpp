/*
 * Carries the players' chat and makes the world seem inhabited. A request to speak is checked,
 * paid for where needed and said in its channel; a letter to a neighbour also queues an answer
 * under "owed". The clockwork later takes what is due from that queue and from "news", and adds
 * chatter of its own, timed by the shared "chat" record.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/company/Neighbours.h"
#include "server/contests/LadderRanks.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kNoLevel = 1016;
constexpr int kWorldLvl = 15;

Value speak(Call& call) {
    constexpr std::size_t kLongest = 36;
    constexpr int kCheapest = 5;
    const std::string text = call.data["text"].text();
    // Emptiness and length are settled before the words are judged, and all of this before any
    // channel takes payment.
    if (text.empty() || !isLine(text, kLongest)) return refused(kBroken);
    if (!judgeText(text)["accepted"]) return refused(kRudeWords);
    Player& player = call.player;
    Value line = lineOf(player, text);
    switch (static_cast<ChatChannel>(call.data["ch"].toInt())) {
        case ChatChannel::world: {
            if (player.amount("lvl") < kWorldLvl) return refused(kNoLevel);
            // The request names the price, but never less than 5 is charged: 3 becomes 5, and 8
            // stays 8.
            const int price = std::max(kCheapest, call.data["wordcost"].toInt());
            if (const int code = pay(player, {{.kind = "yuanbao", .count = price}}, call.world.rules))
                return refused(code);
            say(call.action, ChatChannel::world, std::move(line));
            break;
        }
        case ChatChannel::group:
            if (player.amount("bpid") <= 0) return refused(kNoGroup);
            say(call.action, ChatChannel::group, std::move(line));
            break;
        case ChatChannel::alone: {
            const std::string to = call.data["recvuid"].text();
            const int number = neighbourNumber(to);
            const Player* other = call.world.players.byId(to);
            // The receiver must be a neighbour or a known player, and not the sender. Past this
            // line a missing other means number isn't zero, which the nickname below relies on.
            if ((!number && !other) || other == &player) return refused(kPlayerGone);
            line.set("recvuid", call.data["recvuid"])
                .set("nickname1", other ? other->nickname() : neighbour(number, call.world.rules).nickname);
            say(call.action, ChatChannel::alone, std::move(line));
            if (number) {
                // Only neighbours owe an answer; from and to are already the answer's own
                // directions, as answerLetters reads them.
                sayLater(call.action, "owed", call.world.random.between(3, 8),
                         Value::map({{"from", number}, {"to", player.userinfo["userid"]}}));
            }
            break;
        }
        default: return refused(kClosed);
    }
    return Value::map();
}

/// The neighbours answer who writes to them.
void answerLetters(Action& action) {
    for (const Value& one : takeDue(action, "owed")) {
        const Player* player = action.world.players.byId(one["to"].text());
        // The player may no longer be found when the answer falls due; it is then dropped, not
        // queued again.
        if (!player) continue;
        Value line = lineOf(neighbour(one["from"].toInt(), action.world.rules), freshWords(action, "answers"));
        say(action, ChatChannel::alone,
            line.set("recvuid", player->userinfo["userid"]).set("nickname1", player->nickname()));
    }
}

int anyLegend(World& world) {
    std::vector<int> legends = world.rules.card.ids();
    // The list is a copy, so thinning it out leaves the card rules untouched.
    std::erase_if(legends, [&](int id) { return world.rules.card.getxiyoudu(id) != 3; });
    return world.random.oneOf(legends);
}

// Each of the four kinds of news is equally likely. The ladder news names whoever holds the drawn
// rank instead of who.
void tellNews(Action& action, const Neighbour& who) {
    auto& world = action.world;
    Value news = namedIn(who);
    switch (world.random.between(1, 4)) {
        case 1:
            news.set("gettype", "yuanbao").set("getcnt", 10).set("chuanqilist", Value::list({anyLegend(world)}));
            return announce(action, "GET_CHUANSHUO_CARD", Value::list({news}));
        case 2: {
            // Whoever looks finds him there.
            const int rank = world.random.between(1, 10);
            const int number = neighbourNumber(defenderOf(world, rank).who["uid"].text());
            // Zero means that the rank isn't held by a neighbour; nothing is announced this time.
            if (number == 0) return;
            news = namedIn(neighbour(number, world.rules)).set("rank", rank);
            return announce(action, "TIANTI_TOP10", Value::list({news}));
        }
        case 3: {
            int last = 2;
            while (last < 16 && world.rules.constant.fubenLvlLock(last + 1) <= who.lvl) ++last;
            news.set("gtype", "putong").set("gidx", world.random.between(2, last));
            return announce(action, "FINISH_DAGUAN", Value::list({news}));
        }
        default:
            news.set("cardid", who.avatar).set("lvl", world.rules.card.maxlvl(who.lvl));
            return announce(action, "CARD_FEISHENG", Value::list({news}));
    }
}

/// Now and then somebody says something to the world, or something happens to him.
void chatter(Action& action) {
    auto& world = action.world;
    // With nobody online the time in "chat" isn't moved on, so it grows old; the check for a long
    // silence below depends on that.
    if (std::ranges::none_of(world.online, [](const auto& one) { return !one.second.expired(); })) return;
    const Value& chat = world.shared["chat"];
    // next is copied as a number, so it still holds the old time after the record is edited.
    const std::int64_t now = action.now(), next = chat["next"].integer();
    if (isAhead(next, 600, now)) return;
    Value& edited = action.edit("chat");
    if (edited.isNil()) edited = Value::map();
    // Set before the return below, so a first or long overdue round only sets the next time. If
    // next is 1000 and now is 1700, nobody speaks and the new time lies between 1740 and 1850; at
    // 1500 somebody would have spoken.
    edited.set("next", now + world.random.between(40, 150));
    // Nobody speaks into a room that the player has only just entered.
    if (next == 0 || next < now - 600) return;
    const Neighbour who = neighbour(world.random.between(1, kNeighbours), world.rules);
    // One round in three brings news, the others plain talk.
    if (world.random.between(1, 3) == 1) return tellNews(action, who);
    say(action, ChatChannel::world, lineOf(who, freshWords(action, "worldTalk")));
}

}  // namespace

void addChat(Features& features) {
    features["msg#chat"] = speak;
    features["user#uinfo"] = [](Call& call) {
        Value person = personOf(call.world, call.data["uid"].text());
        return person ? Value::map({{"uinfo", std::move(person)}}) : refused(kPlayerGone);
    };
    features.clockworks["chatter"] = [](Action& action) {
        deliverWaiting(action);
        answerLetters(action);
        // news lives until its round of the loop ends, so the pointer from c_str stays valid
        // during the call.
        for (const Value& news : takeDue(action, "news")) announce(action, news["kind"].str().c_str(), news["details"]);
        chatter(action);
    };
}

}  // namespace shanhe::server

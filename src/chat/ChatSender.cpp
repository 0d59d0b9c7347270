/*
 * Takes what the player typed through a chain of checks to the server. press() tests the waiting
 * time, the words and the group, and fixes price and place; judge() waits for the verdict on the
 * words. World lines then pass offerToWorld(), where the player must confirm the price, while
 * others go straight to send(). Place and price are handed from step to step, since place_ and
 * lines_ may change while an answer is awaited.
 */
#include "chat/ChatSender.h"

#include <algorithm>

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "core/WordServices.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/ChatLog.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/EditField.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kLongest = 36;
constexpr int kBasePrice = 5;
constexpr int kWorldLvl = 15;

/// Who repeats himself pays five times as much each time.
int priceOf(const std::vector<Value>& lines, const std::string& words, std::int64_t me) {
    // Only the player's own lines with exactly the same words count, and only among those given.
    // None or one of them costs 5, two cost 25, three 125.
    const auto said = std::ranges::count_if(
        lines, [&](const Value& line) { return line["uid"].integer() == me && line["text"].text() == words; });
    constexpr int kHighest = 1'000'000'000;
    std::int64_t price = kBasePrice;
    // The loop ends once the limit is passed, so the price can't overflow: twelve factors of 5
    // make 244,140,625, the thirteenth 1,220,703,125, which is then cut to the limit.
    for (auto i = said; i > 1 && price < kHighest; --i) price *= kBasePrice;
    return static_cast<int>(std::min<std::int64_t>(price, kHighest));
}

}  // namespace

ChatSender::ChatSender(Game& game, const std::vector<Value>& lines)
    : Layer(game),
      lines_(lines),
      field_(add<EditField>(text("shuru"))),
      button_(add<Button>(game, Plate::main, text("fasong"))),
      price_(add<Group>()) {
    sized(640, 60);
    field_.limit(kLongest).sized(430, 52).at(215, 30).named("chatInput").onReturn([this] { press(); });
    button_.at(556, 30).named("send").onTap([this] { press(); });
    price_.add<Sprite>("icon_yuanbao.png").scaled(0.7f).at(446, 42);
    price_.add<Label>(std::to_string(game.chatLog.worldPrice), 18).tinted({112, 58, 18}).at(446, 16).named("costChat");
}

void ChatSender::turnTo(const ChatPlace& place) {
    place_ = place;
    hidden(place.channel == ChatLog::kServer);
    const bool world = place.channel == ChatLog::kWorld;
    price_.hidden(!world);
    // Below level 15 the empty field already names the level that the world's channel asks for;
    // the refusal itself comes in offerToWorld().
    field_.placeholder(text(world && game.user.lvl < kWorldLvl ? "shijiefayandengji" : "shuru", {{"lvl", kWorldLvl}}));
}

void ChatSender::press() {
    const std::int64_t now = game.user.ostime();
    // Only world lines start a wait, but it is tested before the channel is looked at, so it holds
    // on the other channels too.
    if (now < timeCD_) return toast(text("liaotiancd"));
    if (place_.channel == ChatLog::kWorld) timeCD_ = now + game.rules.constant.integer("CHAT_CD");
    std::string words = trimmed(field_.value());
    if (words.empty()) return toast(text("qingshuruneirong"));
    if (place_.channel == ChatLog::kGroup && game.user.bpid <= 0) return toast(text("nishangweijiarujuntuan"));
    countDown();
    // The lines are another channel's as soon as the player turns to it.
    const int price = place_.channel == ChatLog::kWorld ? priceOf(lines_, words, game.user.userid) : 0;
    judge(std::move(words), price);
}

void ChatSender::countDown() {
    const auto tell = [this] {
        const std::int64_t left = std::max<std::int64_t>(timeCD_ - game.user.ostime(), 0);
        button_.titled(left > 0 ? join(text("fasong"), " ( ", left, " )") : text("fasong"));
        if (left == 0) countdown_.stop();
    };
    countdown_ = every(0.2s, tell);
    // Called after countdown_ is set, so that with nothing left to wait for, stop() reaches the
    // new timer. It also changes the button at once instead of after 0.2 seconds.
    tell();
}

void ChatSender::judge(std::string words, int price) {
    // The verdict only accepts or refuses; the words that go on are those handed in here,
    // unchanged.
    game.words.replaceSensitiveWords(
        words, guard(std::function([this, words, price, place = place_](const WordServices::Verdict& verdict) {
            if (!verdict.accepted) return toast(verdict.refusal(game.texts));
            // strSub() counts from 1; if the first 36 characters aren't the whole, the line is too
            // long.
            if (strSub(words, 1, kLongest) != words) return toast(text("shuruzifugeshi"));
            place.channel == ChatLog::kWorld ? offerToWorld(words, place, price) : send(words, place, 0);
        })));
}

void ChatSender::offerToWorld(const std::string& words, const ChatPlace& place, int price) {
    game.chatLog.worldPrice = price;
    if (game.user.yuanbao < price) return toast(text("yuanbaobuzu"));
    if (game.user.lvl < kWorldLvl) return toast(text("E1016"));
    createSureOrCancellayer(*this, text("quedingshijiefayan", {{"price", price}}),
                            [this, words, place, price](Answer answer) {
                                if (answer == Answer::ok) send(words, place, price);
                            });
}

void ChatSender::send(const std::string& words, const ChatPlace& place, int price) {
    Value line = Value::map({{"text", words}, {"ch", place.channel}, {"recvuid", place.uid}});
    // World lines cost at least 5, so a price of 0 marks a line of another channel, and the server
    // gets no cost for it.
    if (price > 0) line.set("wordcost", price);
    // The player may have typed something else while the words were judged or the price was asked;
    // that stays in the field.
    if (trimmed(field_.value()) == words) field_.setValue("");
    game.server.ask(*this, "msg#chat", std::move(line), [this, words](const Reply& reply) {
        // What wasn't said isn't lost.
        if (!reply && field_.value().empty()) field_.setValue(words);
    });
    game.services.reportChat(place.uid, price > 0 ? 4 : 1, words);
}

}  // namespace shanhe

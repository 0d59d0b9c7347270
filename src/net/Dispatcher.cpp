/*
 * Turns each message of the game server into changes of the player's state and calls on the
 * running screen. The constructor installs `handle` at the server link, and every message then
 * passes the same stages: error codes become toasts, a few names get an action of their own,
 * `sync` and the rest go into the state, and a live room's first message opens a battle. The
 * battle comes last, so its scene is entered after the state has taken in the message. Answers
 * that arrive later, from a toast or a dialog, check first that the dispatcher still exists.
 */
#include "net/Dispatcher.h"

#include <map>

#include "core/Channel.h"
#include "core/Events.h"
#include "core/Numbers.h"
#include "core/ServerClock.h"
#include "core/Texts.h"
#include "core/ZOrders.h"
#include "net/Reply.h"
#include "net/ScreenDesk.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "player/ChatLog.h"
#include "player/User.h"
#include "rules/Campaign.h"

namespace shanhe {

using ink::Value;

namespace {

/// Above every dialog, also the one that says that the connection is lost.
constexpr int kErrorOrder = zorder::kToast + 2;

constexpr int kTooLittleYuanbao = 2001;
constexpr int kTooLittleTili = 2005;

// These names have no '#', so `moduleOf` gives an empty module for them.
const std::map<std::string, int> kChatChannels{{"uchat", ChatLog::kWorld},
                                               {"syschat", ChatLog::kServer},
                                               {"bchat", ChatLog::kGroup},
                                               {"pchat", ChatLog::kPrivate}};

/// Rooms that begin without being asked for, and the scene that follows the battle.
const std::map<std::string, const char*> kLiveRooms{
    {"pvpfinalroom#initok", "ArenaScene"}, {"pvptraining#initok", "ArenaScene"}, {"pvprankroom#initok", "ArenaScene"},
    {"pvpscoreroom#initok", "ArenaScene"}, {"tutrankroom#initok", "ArenaScene"}, {"bzhallroom#initok", "ArenaScene"},
    {"aitestroom#initok", "MainScene"}};

}  // namespace

Dispatcher::Dispatcher(PlayerState player, ServerLink& server, PushCenter& bus, ScreenDesk& desk)
    : player_(player), server_(server), desk_(desk), updates_(player, bus, desk), events_(bus) {
    events_.on(event::kConnected, [this](const Value&) { updates_.startLogin(); });
    server_.setDispatcher([this](const Value& message) { handle(message); });
}

// The link's handler captures `this`, so it has to be taken away here, and the link must outlive
// the dispatcher.
Dispatcher::~Dispatcher() {
    server_.setDispatcher(nullptr);
}

void Dispatcher::handle(const Value& message) {
    const std::string name = message["name"].text();
    const std::string module = moduleOf(name);
    const Value& data = message["data"];

    // Who may not speak is told for how long.
    if (name != "heartbeat" && data["jinyantime"].integer() <= 0) showErrors(message);
    // A muted player's chat error skipped the toasts above; `act` tells it with the time that is
    // left.
    act(name, data, message);

    // Any message may carry `sync` beside its own data, so this doesn't depend on the name. For
    // "force#hecheng" the module passed along is "force".
    if (data.has("sync")) updates_.sync(data["sync"], module);
    // The two names tested here are applied directly and don't reach `load`. All others do, also
    // those that `act` has just dealt with.
    if (name == "fuben#attack") {
        player_.campaign.fuben.set_star(data["dg"].toInt(), data["xg"].toInt(), data["star"].toInt());
    } else if (name == "bangpai#enter") {
        player_.user.set("bpid", data["bpid"]);
        player_.user.set("name", data["mybpdata"]["name"]);
    } else {
        updates_.load(name, data);
    }
    startFight(name, message);
}

// Each code that isn't empty gets its own toast: "2005" shows the text stored under "E2005". The
// follow-up waits until the toast is gone, so the player can read the reason before another screen
// covers it.
void Dispatcher::showErrors(const Value& message) {
    const auto error = ReplyError::of(message);
    for (const std::string& code : {error.ofMessage, error.ofData}) {
        if (code.empty()) continue;
        desk_.toast(desk_.texts().getLanguage("E" + code), kErrorOrder,
                    [self = ink::Ref<Dispatcher>(this), error, asked = server_.asked()] {
                        // `asked` is the link's count from when the toast appeared. If it was 7
                        // then and is 8 now, something has been requested in the meantime, and the
                        // player counts as busy.
                        if (self) self->followUp(error, asked != self->server_.asked());
                    });
    }
}

// The offer for too little tili is requested even when the player is busy. The recharge scene
// opens only for an idle player, and only where the channel doesn't sell through the store. With
// both codes present, tili wins.
void Dispatcher::followUp(const ReplyError& error, bool isBusy) {
    if (error.has(kTooLittleTili)) {
        // The resource bar answers the reply with the offer to buy some.
        server_.send("store#enterbuytili");
    } else if (error.has(kTooLittleYuanbao) && !isBusy && !desk_.channel().sellsThroughStore()) {
        desk_.openScene("RechargeScene");
    }
}

// At most one branch runs, and a name without a branch does nothing here. An early return leaves
// only this method; `handle` goes on with the state.
void Dispatcher::act(const std::string& name, const Value& data, const Value& message) {
    if (name == "heartbeat") {
        if (data.has("t")) player_.clock.heartbeat(data["t"].integer());
    } else if (name == "msg#chat") {
        // The alert needs both an error and time left. With `err` 0 and `jinyantime` 120 nothing
        // is shown, and the same holds for an error with no time left.
        const auto left = data["jinyantime"].integer();
        if (data["err"].integer() == 0 || left <= 0) return;
        const Texts& texts = desk_.texts();
        desk_.alert(texts.getLanguage("jinyan", {{"time", longTime(left, texts)}}));
    } else if (const auto channel = kChatChannels.find(name); channel != kChatChannels.end()) {
        keepChatLine(channel->second, data["msg"]);
    } else if (name == "transaction#p2prequest") {
        if (data["ok"]) desk_.toast(desk_.texts().getLanguage("jiaoyi_yifasong"), zorder::kPopup);
    } else if (name == "transaction#p2presponse") {
        answerTrade(data);
    } else if (name == "transaction#p2pcancel") {
        const std::string partner = data["user"]["data"]["userinfo"]["nickname"].text();
        desk_.toast(desk_.texts().getLanguage("jiaoyi_jujue", {{"name", partner}}), zorder::kPopup);
    } else if (name == "transaction#p2pstart") {
        // The scene gets the whole message, not only `data`.
        desk_.openScene("TradingScene", message);
    } else if (name == "user#uinfo") {
        if (data["uinfo"].isTable()) desk_.showPlayer(data["uinfo"]);
    } else if (name == "cdkexchange") {
        if (!data["bonus"].empty()) desk_.showRewards(data["bonus"]);
    }
}

void Dispatcher::keepChatLine(int channel, const Value& line) {
    // The lines of the live streams' visitors are for that channel alone, and it shows no others.
    const bool fromStream = line["qudaoname"].text() == "Sorvane直播";
    // Comparing the two flags covers both exclusions: a stream line on the stream's channel and an
    // ordinary line elsewhere are kept, a mixed pair is dropped.
    if (line.isTable() && fromStream == desk_.channel().is("sorvane")) player_.chatLog.addmsg(channel, line);
}

void Dispatcher::answerTrade(const Value& data) {
    const auto answer = [self = ink::Ref<Dispatcher>(this), id = data["transid"]](bool agreed) {
        if (self)
            self->server_.send(agreed ? "transaction#p2paccept" : "transaction#p2pcancel",
                               Value::map({{"transid", id}}));
    };
    // Refuses at once, without a question, during the tutorial or when trade is switched off. The
    // asker still gets an answer, through the same callback that the dialog would use.
    if (desk_.showsTutorial() || !player_.accounts.isTradeOn()) return answer(false);
    const std::string asker = data["fromuser"]["data"]["userinfo"]["nickname"].text();
    desk_.ask(desk_.texts().getLanguage("jiaoyi_qingqiu", {{"name", asker}}), answer);
}

// The name must match an entry exactly; any other message leaves the running scene alone.
void Dispatcher::startFight(const std::string& name, const Value& message) {
    const auto room = kLiveRooms.find(name);
    if (room == kLiveRooms.end()) return;
    // The battle's first message isn't for the scene that it replaces.
    server_.clearHandler();
    Value start = message;
    // The scene gets the room without its event: "pvprankroom" for "pvprankroom#initok".
    start.set("msgheader", moduleOf(name));
    desk_.startFight(start, room->second);
}

}  // namespace shanhe

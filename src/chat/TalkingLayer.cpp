/*
 * Runs the chat window: a list of places to talk, the lines of the one shown, and the field to
 * write in. turnTo() is the centre of it; it sets shown_, fetches that place's lines from the log,
 * tells the sender and reloads both lists. Lines that arrive later come through onChatCast(),
 * which adds them only if they belong to shown_. The sender reads the same lines_ by reference to
 * work out its price, so what is shown here also decides what a repeated line costs.
 */
#include "chat/TalkingLayer.h"

#include <algorithm>

#include "chat/ChatSender.h"
#include "core/Events.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/ChatLog.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kWindow{880, 560};
constexpr float kTop = kWindow.height - 78, kFoot = 34;
/// More would only slow a long evening down; the log keeps fewer.
constexpr std::size_t kMostLines = 200;

/// The system tells the results of a match in more than one row.
bool isLong(const Value& line) {
    // These rows are made 100 high instead of 80.
    return line["ch"].toInt() == ChatLog::kServer && line["data"][1]["tp"].text() == "end";
}

}  // namespace

TalkingLayer::TalkingLayer(Game& game, const LayerArgs& args)
    : Popup(game, kWindow, args, "bamboo"),
      events_(game.bus),
      channels_(box.add<TableView>(Size{ChannelRow::kSize.width, 7 * ChannelRow::kSize.height})),
      talk_(box.add<TableView>(Size{TalkNode::kSize.width, kTop - kFoot - 76})),
      nothing_(box.add<Group>()),
      sender_(box.add<ChatSender>(game, lines_)) {
    named("chat").above(zorder::scene::kChatLayer);
    addTitle(text("liaotian"));
    const float talkX = kWindow.width - 30 - TalkNode::kSize.width / 2;
    box.add<NineSlice>("bamboo_field.png", Size{TalkNode::kSize.width + 16, talk_.size().height + 12})
        .at(talkX, kTop - talk_.size().height / 2);
    // Quiet channels leave most of the field empty.
    box.add<Sprite>("chat_land.png").anchored(0.5f, 0).faded(0.2f).at(talkX, kTop - talk_.size().height);
    talk_.above(1);
    channels_.at(26 + ChannelRow::kSize.width / 2, kTop - channels_.size().height / 2).cellSize(ChannelRow::kSize);
    channels_.cellCount([this] { return static_cast<int>(places_.size()); });
    channels_.onCell<ChannelRow>(
        [this, &game](ChannelRow& row, int index) {
            // Both tables count their rows from 1, the vectors from 0.
            const ChatPlace& place = places_[static_cast<std::size_t>(index - 1)];
            // A row is marked as shown by channel and uid together, as all private conversations
            // share one channel.
            row.show(place, place.sameAs(shown_.channel, shown_.uid), game.tips.hasflag(dotOf(place)),
                     [this](ChannelRow::Event event, const ChatPlace& chosen) { onChannel(event, chosen); });
        },
        game);
    talk_.at(talkX, kTop - talk_.size().height / 2).named("talk").cellSize([this](int index) {
        return Size{TalkNode::kSize.width, isLong(lines_[static_cast<std::size_t>(index - 1)]) ? 100 : 80.0f};
    });
    talk_.cellCount([this] { return static_cast<int>(lines_.size()); });
    talk_.onCell<TalkNode>(
        [this](TalkNode& row, int index) {
            row.show(lines_[static_cast<std::size_t>(index - 1)],
                     [this](TalkNode::Event event, const Value& line) { onLine(event, line); });
        },
        game, *this);
    nothing_.at(talk_.position()).above(1);
    nothing_.add<Sprite>("chat_empty.png").at(0, 74).faded(0.8f);
    nothing_.add<Label>(text("haimeiyourenshuohua"), 20).tinted({112, 72, 34}).at(0, -34);
    sender_.at(talkX - TalkNode::kSize.width / 2, kFoot);

    events_.on(event::kChat, [this](const Value& event) { onChatCast(event["data"]); });
    listPlaces();
    // An index out of range is brought to the nearest channel, so the window opens in any case.
    const int channel = std::clamp(args.index, ChatLog::kWorld, ChatLog::kPrivate);
    if (channel == ChatLog::kPrivate) {
        // The partner comes from the caller and need not be in the log yet; turnTo() adds him to
        // the list.
        turnTo({channel, args.data["uid"].integer(), args.data["nickname"].text()});
    } else {
        const auto place = std::ranges::find(places_, channel, &ChatPlace::channel);
        // The group's channel isn't listed for a player without a group; asked for it, the window
        // opens on the first place, the world's.
        turnTo(place == places_.end() ? places_.front() : ChatPlace(*place));
    }
}

// Builds the list anew from the log. The first two places are there in any case, so
// places_.front() can be relied on. A partner with whom nothing is logged drops out here.
void TalkingLayer::listPlaces() {
    places_ = {{ChatLog::kWorld, 0, text("shijiepindao")}, {ChatLog::kServer, 0, text("quanfupindao")}};
    if (game.user.bpid > 0) places_.push_back({ChatLog::kGroup, 0, text("juntuanpindao")});
    for (const auto& partner : game.chatLog.getpuid()) {
        places_.push_back({ChatLog::kPrivate, partner.uid, partner.nickname});
    }
}

// The key under which game.tips keeps the red dot of a place. The row asks for it and reloadChat()
// removes it, so both have to build it here.
std::string TalkingLayer::dotOf(const ChatPlace& place) const {
    return join("H:CHAT:", place.channel, ':', place.uid);
}

void TalkingLayer::turnTo(const ChatPlace& place) {
    shown_ = place;
    if (place.channel == ChatLog::kPrivate) {
        // A partner already listed keeps his position but takes the name given now; a new one goes
        // to the end.
        const auto known =
            std::ranges::find_if(places_, [&](const ChatPlace& one) { return one.sameAs(place.channel, place.uid); });
        if (known == places_.end()) {
            places_.push_back(place);
        } else {
            *known = place;
        }
    }
    lines_ = game.chatLog.getmsg(place.channel, place.uid);
    // Lines without a time count as said now and go last; the stable sort leaves equal times in
    // the log's order.
    std::ranges::stable_sort(lines_, {}, [now = game.user.ostime()](const Value& line) {
        return line.has("time") ? line["time"].integer() : now;
    });
    sender_.turnTo(place);
    reloadChat();
    // Comes after reloadChat(), which takes away the red dot; the other way round the row would
    // still be drawn with it.
    channels_.reloadDataInPos();
}

void TalkingLayer::reloadChat() {
    // What is on show counts as read. The event is pushed only if there was a dot to remove.
    if (game.tips.haskey(dotOf(shown_))) {
        game.tips.remove(dotOf(shown_));
        game.bus.pushEvent(event::kRedDotsChanged);
    }
    after(0s, [this] { showNewest(); });
}

void TalkingLayer::showNewest() {
    nothing_.hidden(!lines_.empty());
    talk_.reloadData();
    talk_.scrollToPercentVertical(100);
}

void TalkingLayer::onChatCast(const Value& line) {
    const int channel = line["ch"].toInt();
    const std::int64_t from = line["uid"].integer(), to = line["recvuid"].integer(), me = game.user.userid;
    // A private line belongs here if the partner shown said it, or if the player said it to him.
    // With partner 7 on show, a line from 8 to the player is left out, and so is one from the
    // player to 8. Public lines need only the right channel.
    const bool between = channel != ChatLog::kPrivate || from == shown_.uid || (from == me && to == shown_.uid);
    if (channel == shown_.channel && between) {
        lines_.push_back(line);
        // As the log tells it, where the stored line keeps the real name.
        if (from == me && (channel == ChatLog::kWorld || channel == ChatLog::kPrivate))
            lines_.back().set("nickname", ChatLog::kMe);
        if (lines_.size() > kMostLines) lines_.erase(lines_.begin());
        reloadChat();
    }
    // What follows concerns the list of places, which only a line addressed to the player can
    // change: it may bring a new partner.
    if (to != me) return;
    // The log stores the line only after everybody has heard of it.
    after(0s, [this, from, channel] {
        // The name is taken from the log, and a partner whom the log doesn't know isn't listed.
        if (channel == ChatLog::kPrivate && std::ranges::find(places_, from, &ChatPlace::uid) == places_.end()) {
            for (const auto& partner : game.chatLog.getpuid()) {
                if (partner.uid == from) places_.push_back({ChatLog::kPrivate, partner.uid, partner.nickname});
            }
        }
        channels_.reloadDataInPos();
    });
}

void TalkingLayer::onChannel(ChannelRow::Event event, const ChatPlace& place) {
    if (event == ChannelRow::Event::chosen) return turnTo(place);
    // The place is copied into the answer's handler, since the list may have changed by the time
    // the player decides.
    showConfirmLayer(*this, text("shanchusiliao", {{"name", place.nickname}}), [this, place](Answer answer) {
        if (answer != Answer::ok) return;
        game.chatLog.remove(place.uid);
        // The log has to forget the conversation first, or the partner would be listed again. The
        // window then turns to the world's channel, whichever place was shown before.
        listPlaces();
        turnTo(places_.front());
    });
}

void TalkingLayer::onLine(TalkNode::Event event, const Value& line) {
    if (event == TalkNode::Event::privatechat) {
        return turnTo({ChatLog::kPrivate, line["uid"].integer(), line["nickname"].text()});
    }
    // Looking at a player and asking him to trade differ only in the request's name; both tell him
    // by uid and server. The replies aren't used here.
    const char* request = event == TalkNode::Event::requestExchanging ? "transaction#p2prequest" : "user#uinfo";
    game.server.ask(*this, request, Value::map({{"uid", line["uid"]}, {"serverid", line["serverid"]}}),
                    [](const Reply&) {});
}

}  // namespace shanhe

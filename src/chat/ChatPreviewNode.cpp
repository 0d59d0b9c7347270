/*
 * Keeps a merged list of chat lines and shows it as a small table that follows the newest. The
 * constructor gathers the log's world, server and private lines, sorted by time; from then on
 * onChatCast() appends what the bus brings. Both ways end in showNewest(), which reloads the
 * table, and the table asks showLine() for each row. A tap on the strip opens the chat window
 * unless a link in a line has already opened something.
 */
#include "chat/ChatPreviewNode.h"

#include <algorithm>

#include "core/Events.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "player/ChatLog.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/RichLabel.h"
#include "widgets/Syschat.h"

namespace shanhe {
namespace {

constexpr Size kStrip{968, 118};
constexpr Size kRow{kStrip.width - 28, 36};
// Where the words begin, to the right of the channel's tag; a row leaves them 940 - 76 = 864.
constexpr float kWords = 76;
constexpr std::size_t kMostLines = 200;

struct Tag {
    const char* word;
    Color color;
};

// Whatever is neither the server's nor private gets the world's tag. Group lines would get it too,
// but they don't come here: loadHistory() doesn't ask for them and onChatCast() drops them.
Tag tagOf(int channel) {
    if (channel == ChatLog::kServer) return {"xitong", {255, 120, 90}};
    return channel == ChatLog::kPrivate ? Tag{"siliao", {230, 150, 255}} : Tag{"shijie", {130, 210, 255}};
}

}  // namespace

ChatPreviewNode::ChatPreviewNode(Game& game, const LayerArgs&)
    : Layer(game),
      events_(game.bus),
      list_(add<TableView>(Size{kRow.width, 3 * kRow.height})),
      nothing_(add<Label>(text("zanwuliaotian"), 30)) {
    sized(kStrip).scaled(0.5f).anchored(0.5f, 0.5f).named("chatPreview");
    add<NineSlice>("chat_strip.png", kStrip).at(box().center()).above(-1);
    list_.at(box().center()).cellSize(kRow).cellCount([this] { return static_cast<int>(messages_.size()); });
    list_.onCell([this](Group& row, int index) { showLine(row, messages_[static_cast<std::size_t>(index - 1)]); });

    nothing_.tinted({222, 196, 150}).at(box().center());

    TouchListener tap;
    tap.watchesInside = true;
    tap.ended = [this](const Touch& touch) {
        constexpr float kStray = 5;
        const bool isTap = std::abs(touch.moved().x) < kStray && std::abs(touch.moved().y) < kStray;
        // The flag is cleared at the end of every touch, tap or not, so that a link opened once
        // doesn't swallow a later tap.
        if (!std::exchange(hasOpened_, false) && isTap) openWindow();
    };
    setTouch(std::move(tap));

    events_.on(event::kChat, [this](const Value& event) { onChatCast(event["data"]); });
    loadHistory();
    after(0s, [this] { showNewest(); });
}

void ChatPreviewNode::loadHistory() {
    const auto take = [this](const std::vector<Value>& lines) {
        messages_.insert(messages_.end(), lines.begin(), lines.end());
    };
    take(game.chatLog.getmsg(ChatLog::kWorld));
    take(game.chatLog.getmsg(ChatLog::kServer));
    for (const auto& partner : game.chatLog.getpuid()) take(game.chatLog.getmsg(ChatLog::kPrivate, partner.uid));
    // The log gives its lines channel by channel, so they have to be merged. A line without a time
    // counts as said now and goes to the end; equal times keep the order in which they were taken.
    std::ranges::stable_sort(messages_, {}, [now = game.user.ostime()](const Value& line) {
        return line.has("time") ? line["time"].integer() : now;
    });
}

void ChatPreviewNode::onChatCast(const Value& line) {
    if (line["ch"].toInt() == ChatLog::kGroup) return;
    messages_.push_back(line);
    // The newest stand at the end, so the first is the one to go.
    if (messages_.size() > kMostLines) messages_.erase(messages_.begin());
    after(0s, [this] { showNewest(); });
}

void ChatPreviewNode::showNewest() {
    nothing_.hidden(!messages_.empty());
    list_.reloadData();
    list_.scrollToPercentVertical(100);
}

void ChatPreviewNode::showLine(Group& row, const Value& line) {
    row.removeChildren();
    const int channel = line["ch"].toInt();
    const Tag tag = tagOf(channel);
    const float middle = kRow.height / 2;
    row.add<Label>("[" + text(tag.word) + "]", 22).tinted(tag.color).anchored(0, 0.5f).at(4, middle);

    RichLabel::Look look{.fontSize = 22, .color = kWhite};
    SystemLine news;
    if (channel == ChatLog::kServer) {
        news = systemLine(*this, line);
        if (line["m_id"].toInt() == game.rules.constant.sysEvent("GM_NOTICE")) look.color = {255, 255, 0};
    } else {
        std::string words = ChatLog::words(line, game.texts.language());
        // A row is 36 high and has room for one line of text only.
        std::erase(words, '\n');
        const bool own = line["uid"].integer() == game.user.userid;
        news.markup = game.texts.getMarkup(
            "playermessage", {{"nickname", (own ? ChatLog::kMe : line["nickname"].text()) + ": "}, {"message", words}});
    }
    auto& label = row.add<RichLabel>(news.markup, look);
    label.cutTo(kRow.width - kWords).at(kWords, middle + label.size().height / 2);
    // What open() returns tells the strip's own touch handler whether this tap is already spent.
    if (news.onLink) label.onLink([this, open = news.onLink](const std::string& id) { hasOpened_ = open(id); });
}

void ChatPreviewNode::openWindow() {
    if (window_) return;
    window_ = Ref<Layer>(game.layers.open(game, "TalkingLayer", ownScene(), {.index = ChatLog::kWorld}));
}

}  // namespace shanhe

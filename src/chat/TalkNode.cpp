/*
 * Lays out one chat line as a row: face, level, name and time, then the words. show() clears the
 * row, keeps its own copy of the line and settles whose it is before addFace() and addWords() or
 * addNews() place anything, as they read own_ and middle_. A tap on the face either reports at
 * once or opens a small menu on the window, and both answer through the callback given to show().
 */
#include "chat/TalkNode.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "core/Texts.h"

#include "player/ChatLog.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/RichLabel.h"
#include "widgets/Syschat.h"

namespace shanhe {
namespace {

// Distances from the row's edge to the middle of the face and to the words: from the left for
// others, from the right for the player's own lines.
constexpr float kFaceX = 40, kWordsX = 92;
constexpr int kSystemAvatar = 37, kSystemLvl = 100;

std::string moment(const Value& time) {
    const std::tm date = localDate(time.integer());
    char text[32];
    std::snprintf(text, sizeof text, "%02d-%02d %02d:%02d:%02d", date.tm_mon + 1, date.tm_mday, date.tm_hour,
                  date.tm_min, date.tm_sec);
    return text;
}

}  // namespace

TalkNode::TalkNode(Game& game, Node& window) : Fluent(game.engine), Screen(game, *this), window_(window) {}

void TalkNode::show(const Value& line, Callback callback) {
    removeChildren();
    line_ = line;
    callback_ = std::move(callback);
    const bool news = line["ch"].toInt() == ChatLog::kServer;
    // The server's news get a face, a name and a level of their own, so that addFace() can treat
    // them like any player's line. Only the copy is changed, not the line that was handed in.
    if (news) line_.set("avatar", kSystemAvatar).set("nickname", text("xitongxiaoxi")).set("lvl", kSystemLvl);
    // News are never the player's own, whatever uid they carry, and so stay on the left.
    own_ = !news && line["uid"].integer() == game.user.userid;
    middle_ = size().height / 2;
    addFace(line_);
    news ? addNews() : addWords();
}

void TalkNode::addFace(const Value& line) {
    constexpr float kLevelBelow = 27;
    const float x = own_ ? size().width - kFaceX : kFaceX;
    add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, line["avatar"].toInt()),
                  [this](CardItem::Event event, const Touch&) {
                      if (event == CardItem::Event::showcard) tapFace();
                  })
        .scaled(0.6f)
        .at(x, middle_ + 6)
        .named("face");
    auto& level = add<NineSlice>("fb_progress.png", Size{52, 17}).at(x, middle_ - kLevelBelow).above(1);
    level.add<Label>("LV:" + line["lvl"].text(), 13).tinted(kFontColor).shrunkTo(46).at(level.box().center());

    const float top = middle_ + 27;
    auto& name = add<Label>(line["nickname"].text(), 15).tinted({112, 58, 18}).shrunkTo(220);
    auto& time = add<Label>(moment(line["time"]), 13).tinted({104, 76, 48});
    // Own lines are set from the right edge inwards, name first and then time, without the VIP
    // mark.
    if (own_) {
        name.anchored(1, 0.5f).at(size().width - kWordsX, top);
        time.anchored(1, 0.5f).at(name.position().x - name.size().width - 12, top);
        return;
    }
    name.anchored(0, 0.5f).at(kWordsX, top);
    // The place where the next piece begins; it moves on only if the VIP mark is shown, so the
    // time leaves no gap without it.
    float x2 = kWordsX + name.size().width + 10;
    if (const int vip = line["vip"].toInt(); vip > 0 && !game.channel.hidesVip()) {
        auto& mark = add<Label>(join("VIP", vip), 14).tinted({200, 40, 20});
        mark.anchored(0, 0.5f).at(x2, top);
        x2 += mark.size().width + 10;
    }
    time.anchored(0, 0.5f).at(x2, top);
}

void TalkNode::addWords() {
    constexpr float kWidest = 400;
    const std::string words = ChatLog::words(line_, game.texts.language());
    auto& label = add<Label>(words, 20);
    // The width is measured at size 20. Words wider than 400 are set again at 16 in a box that may
    // wrap, inside a bubble of fixed size.
    const bool wide = label.size().width > kWidest;
    const Size bubble = wide ? Size{kWidest, 56} : Size{std::max(label.size().width + 8, 30.0f), 47};
    // Taller than the line beside its name, it hangs from there.
    const float x = own_ ? size().width - kWordsX - 12 - bubble.width / 2 : kWordsX + 4 + bubble.width / 2;
    // The upper edge lies at middle_ + 16 for both heights, so a taller bubble only grows
    // downwards. Sideways, words 100 wide get a bubble of 108; in a row 640 wide its middle is at
    // 92 + 4 + 54 = 150, or at 640 - 92 - 12 - 54 = 482 for the player's own.
    const float y = middle_ + 16 - bubble.height / 2;
    add<NineSlice>(own_ ? "chat_bubble_own.png" : "chat_bubble.png",
                   Size{bubble.width + (own_ ? 48 : 32), bubble.height})
        .at(x, y);
    if (wide) label.fontSize(16).boxed({kWidest - 12, 46}, Align::center);
    label.tinted(own_ ? Color{64, 36, 16} : Color{255, 232, 150}).at(x, y).above(1).named("words");
}

void TalkNode::addNews() {
    constexpr float kWrap = 520, kBorder = 8;
    const SystemLine news = systemLine(*this, line_);
    const bool notice = line_["m_id"].toInt() == game.rules.constant.sysEvent("GM_NOTICE");
    auto& label =
        add<RichLabel>(news.markup, RichLabel::Look{.fontSize = 16, .color = notice ? Color{255, 255, 0} : kWhite});
    label.wrapped(kWrap).onLink(news.onLink).at(kWordsX, middle_ + 10).above(1).named("words");
    // Measured only after wrapping, since the plate is made to fit: 8 on each side and 4 more in
    // width.
    const Size words = label.size();
    add<NineSlice>("chat_bubble.png", Size{words.width + 2 * kBorder + 4, words.height + 2 * kBorder})
        .at(kWordsX + words.width / 2, middle_ + 10 - words.height / 2);
}

void TalkNode::tapFace() {
    // Nobody stands behind the server's news, so their face does nothing.
    if (line_["ch"].toInt() == ChatLog::kServer) return;
    // With himself the player can neither talk nor trade, so his own face skips the menu.
    own_ ? callback_(Event::showmsg, line_) : showOperation();
}

void TalkNode::showOperation() {
    constexpr float kStep = 56;
    const bool trades = game.switches.tokens;
    // Room for two buttons or three, 56 apart: at 186 they stand at 150, 94 and 38, at 130 at 94
    // and 38.
    const Size kBox{160, trades ? 186.0f : 130.0f};
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    const Vec2 face = child("face")->boxOnScreen().center();
    auto& layer = window_.add<Layer>(game).above(zorder::kPopup).named("operation");
    auto& box = layer.add<NineSlice>("fb_bordDi2.png", kBox);
    // The box opens to the right of the face; near the top or bottom of the screen it is moved so
    // that it stays wholly visible.
    box.at(face.x + 114, std::clamp(face.y, kBox.height / 2, screen().height - kBox.height / 2));
    box.scaled(0.1f).run(scaleTo(0.2s, 1).ease(sineOut));
    layer.onTapOutside(box, [&layer, &box] { layer.shrinkAway(box); });
    // The buttons hold copies of the callback and the line: the row may show another line while
    // the menu is open, and the choice must still concern the one that was tapped.
    const auto offer = [&](const char* key, float y, Event event) {
        box.add<Button>(game, Plate::other, text(key))
            .scaled(0.8f)
            .at(kBox.width / 2, y)
            .onTap([&layer, callback = callback_, line = line_, event] {
                layer.remove();
                callback(event, line);
            });
    };
    offer("chakanxinxi", kBox.height - 36, Event::showmsg);
    offer("siliao", kBox.height - 36 - kStep, Event::privatechat);
    if (trades) offer("qingqiujiaoyi", kBox.height - 36 - 2 * kStep, Event::requestExchanging);
}

}  // namespace shanhe

/*
 * Runs server news from right to left along a strip that slides in for the first text and out
 * after the last. onChatCast appends each text to headbar_, and scroll moves that group as a whole
 * until its end has passed the left edge. headbarwidth_ links the two: it is where the next text
 * is placed from, and 0 means that the strip is empty.
 */
#include "widgets/Marquee.h"

#include "core/Events.h"
#include "core/Game.h"
#include "player/ChatLog.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/RichLabel.h"
#include "widgets/Syschat.h"

namespace shanhe {
namespace {

constexpr float kHeight = 25, kParked = 55, kShown = -35;
constexpr float kPointsPerSecond = 90;

}  // namespace

Marquee::Marquee(Game& game)
    : Fluent(game.engine),
      Screen(game, *this),
      events_(game.bus),
      strip_(add<NineSlice>("main_guangbo.png", Size{game.engine.screen().width, kHeight}).at(0, kParked)),
      headbar_(strip_.add<Group>()) {
    events_.on(event::kChat, [this](const Value& event) { onChatCast(event["data"]); });
    every(0s, [this] { scroll(); });
}

void Marquee::onChatCast(const Value& line) {
    // Other channels are ignored, and so are server lines without an m_id, which is read further
    // down.
    if (line["ch"].toInt() != ChatLog::kServer || !line.has("m_id")) return;
    constexpr float kLead = 100, kGap = 40;
    const float width = strip_.size().width;
    const bool empty = headbarwidth_ == 0;
    // The first text starts at the strip's right edge, later ones a full strip behind the end of
    // the one before. On a strip of 960 the group stands at 860 and the first label at 100 in it.
    // If that is 300 wide, headbarwidth_ becomes 440 and the next label goes to 1400.
    const float offset = empty ? kLead : width;
    stopScroll_ = empty;
    if (empty) {
        headbar_.at(width - kLead, kHeight / 2);
        slideTo(kShown, 0.1s, [this] {
            stopScroll_ = false;
            // It comes out from behind the bar; nothing of that may cover the words.
            setOrder(1);
        });
    }
    const SystemLine news = systemLine(*this, line);
    const bool notice = line["m_id"].toInt() == game.rules.constant.sysEvent("GM_NOTICE");
    auto& label = headbar_.add<RichLabel>(
        news.markup, RichLabel::Look{.fontSize = 20, .color = notice ? Color{255, 255, 0} : kWhite});
    label.anchored(0, 0.5f).at(headbarwidth_ + offset, 0).onLink(news.onLink);
    headbarwidth_ += offset + label.size().width + kGap;
}

void Marquee::scroll() {
    if (stopScroll_) return;
    if (headbar_.position().x + headbarwidth_ < 0) {
        stopScroll_ = true;
        // Back to 0 before the strip has slid away, so news that comes meanwhile counts as the
        // first and calls it out again.
        headbarwidth_ = 0;
        headbar_.removeChildren();
        setOrder(0);
        return slideTo(kParked, 0.3s);
    }
    // The step is measured by the time passed, so the speed doesn't depend on the frame rate.
    headbar_.setPosition(headbar_.position() -
                         Vec2{kPointsPerSecond * static_cast<float>(engine().passed().count()), 0});
}

void Marquee::slideTo(float y, Seconds wait, std::function<void()> then) {
    // Drops a slide that is still under way together with its callback, so that two never pull at
    // the strip.
    strip_.stopActions();
    std::vector<Action> way{delay(wait), moveTo(1s, {0, y})};
    if (then) way.insert(way.end(), {delay(0.1s), call(std::move(then))});
    strip_.run(sequence(std::move(way)));
}

}  // namespace shanhe

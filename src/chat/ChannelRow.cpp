/*
 * Draws one entry of a channel list and turns a touch on it into an event. show() builds the plate
 * anew and hands it to makeMovable(), whose handlers add up the travel to the left and end in
 * release(). There the travel decides between chosen, pushed out and neither, and the callback
 * hears of the first two.
 */
#include "chat/ChannelRow.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "player/ChatLog.h"
#include "ui/Ui.h"

namespace shanhe {

ChannelRow::ChannelRow(Game& game) : Fluent(game.engine), game_(game) {}

void ChannelRow::show(const ChatPlace& place, bool shown, bool hot, Callback callback) {
    removeChildren();
    place_ = place;
    callback_ = std::move(callback);
    const Vec2 middle = box().center();
    const Size size{kSize.width - 4, kSize.height - 6};
    auto& plate = add<NineSlice>(shown ? "chat_channel_on.png" : "chat_channel.png", size).at(middle);
    plate.add<Label>(place.nickname, 19).tinted(kFontColor).shrunkTo(size.width - 24).at(plate.box().center());
    if (hot)
        dot_ = Ref<Node>(plate.add<Sprite>("tishihongdian.png").scaled(0.34f).at(size.width - 12, size.height - 10));
    makeMovable(plate);
}

void ChannelRow::makeMovable(Node& plate) {
    travel_ = 0;
    TouchListener touch;
    touch.began = [this](const Touch&) {
        if (dot_) dot_->remove();
        return true;
    };
    if (place_.channel == ChatLog::kPrivate) {
        // Each move adds a twentieth of its distance to the left: moves of 40 and 80 bring travel_
        // to 2 + 4 = 6. Public rows have no such handler, so their travel stays 0 and a touch can
        // only choose them.
        touch.moved = [this, &plate, middle = plate.position()](const Touch& touch) {
            const float left = -touch.moved().x;
            if (left <= 0) return;
            travel_ += left / 20;
            plate.run(moveTo(0.3s, middle - Vec2{travel_, 0}));
            plate.setOpacity(std::max(0.0f, 1 - travel_ / (kSize.width / 3)));
        };
    }
    touch.ended = [this, &plate](const Touch&) { release(plate, false); };
    touch.cancelled = [this, &plate](const Touch&) { release(plate, true); };
    plate.setTouch(std::move(touch));
}

// Travel up to 3 chooses the row, 10 or more pushes it out. The plate goes back to its place in
// either case; taking the row away is left to the callback.
void ChannelRow::release(Node& plate, bool byList) {
    constexpr float kTap = 3, kOut = 10;
    const float travel = std::exchange(travel_, 0);
    plate.stopActions();
    plate.run(moveTo(0.3s, box().center()));
    plate.setOpacity(1);
    // A list that began to scroll took the finger: the player wanted neither.
    if (byList || (travel > kTap && travel < kOut)) return;
    game_.engine.sound.play(game_.sounds.sfx("Click"));
    // The callback may lead to show() on this very row, which replaces callback_ and place_; hence
    // the copies.
    const auto call = callback_;
    call(travel >= kOut ? Event::pushedOut : Event::chosen, ChatPlace(place_));
}

}  // namespace shanhe

/*
 * Turns touches into taps and holds, and shows a picture to suit. `pressed_` follows the finger,
 * `held_` marks a touch already used up by its hold, and both help to decide on lifting whether it
 * was a tap. Drawing picks its frame by whether the button is enabled and pressed, and shrinks a
 * pressed one a little.
 */
#include "nodes/Button.h"

#include "nodes/NineSlice.h"
#include "nodes/Sprite.h"

namespace ink {

Button::Button(Engine& engine, ButtonLook look) : Fluent(engine) {
    setLook(std::move(look));
    TouchListener touch;
    touch.began = [this](const Touch&) {
        if (!enabled_) return true;
        held_ = false;
        press(true);
        if (hold_) {
            holding_ = after(holdTime_, [this] {
                // Marked before the callback, so that moving or lifting the finger afterwards
                // neither presses nor taps. With a hold time of 1 s, lifting after 0.5 s can still
                // tap, after 1.5 s it can't.
                held_ = true;
                press(false);
                hold_();
            });
        }
        return true;
    };
    touch.moved = [this](const Touch& touch) {
        if (enabled_ && !held_) press(hit(touch.place));
    };
    touch.ended = [this](const Touch& touch) {
        // An answer may have come while the finger was down: the tap was meant for what showed before.
        const bool counts = pressed_ && !held_ && !touch.covered;
        press(false);
        holding_.stop();
        if (counts) tap();
    };
    touch.cancelled = [this](const Touch&) {
        press(false);
        holding_.stop();
    };
    setTouch(std::move(touch));
}

Button& Button::onHold(Seconds time, std::function<void()> callback) {
    holdTime_ = time;
    hold_ = std::move(callback);
    return *this;
}

void Button::tap() {
    if (!enabled_ || !tap_) return;
    // The callback may replace itself.
    const auto callback = tap_;
    callback();
}

void Button::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (enabled) return;
    // A finger still down loses its press, so that lifting it now doesn't tap.
    press(false);
    holding_.stop();
}

void Button::setLook(ButtonLook look) {
    look_ = std::move(look);
    const auto load = [&](const std::string& picture) {
        return picture.empty() ? normal_ : findFrame(engine(), picture);
    };
    // Comes before the other two, since an empty name makes them fall back to this frame.
    normal_ = look_.normal.empty() ? Frame() : findFrame(engine(), look_.normal);
    pressedFrame_ = load(look_.pressed);
    disabled_ = load(look_.disabled);
    setSize(look_.size.width > 0 ? look_.size : normal_.size());
}

Label& Button::title() {
    if (!title_) {
        title_ = add<Label>();
        title_->setPosition(box().center());
    }
    return *title_;
}

void Button::setSize(Size size) {
    Node::setSize(size);
    // The constructor gets here through setLook(), before there is a title.
    if (title_) title_->setPosition(box().center());
}

void Button::press(bool pressed) {
    pressed_ = pressed;
}

void Button::visit(Renderer& renderer, const Paint& parent) {
    if (!pressed_) return Node::visit(renderer, parent);
    // Gives way under the finger. Only in the drawing, so that an action on its scale meanwhile ends where it should.
    constexpr float kGive = 0.94f;
    // Brings the centre back to where it was: at (100, 50) the shift is (6, 3), and 0.94 * 100 + 6
    // is 100 again.
    const Vec2 still = toParent().apply(box().center()) * (1 - kGive);
    Paint closer = parent;
    closer.transform = parent.transform * Transform{kGive, 0, 0, kGive, still.x, still.y};
    Node::visit(renderer, closer);
}

const Frame& Button::frame() const {
    // Being disabled outranks being pressed.
    return !enabled_ ? disabled_ : pressed_ ? pressedFrame_ : normal_;
}

void Button::draw(Renderer& renderer, const Paint& paint) {
    if (!frame()) return;
    if (look_.stretched && size() != frame().size()) {
        drawNineSlice(renderer, frame(), box(), paint);
    } else {
        renderer.draw(frame(), box(), paint);
    }
}

}  // namespace ink

#pragma once

#include <functional>

#include "nodes/Label.h"

namespace ink {

/// The pictures of a button's states; a missing one is the normal one.
struct ButtonLook {
    std::string normal{};
    std::string pressed{};
    std::string disabled{};
    /// Stretches the pictures to `size` with unbent corners.
    bool stretched = true;
    Size size{};
};

/// Calls back when a touch that began on it ends on it.
class Button : public Fluent<Button> {
 public:
    Button(Engine& engine, ButtonLook look);

    Button& onTap(std::function<void()> callback) { return tap_ = std::move(callback), *this; }
    /// After a press of this length; its release then does nothing more.
    Button& onHold(Seconds time, std::function<void()> callback);
    void tap();

    void setEnabled(bool enabled);
    bool enabled() const { return enabled_; }
    bool pressed() const { return pressed_; }
    void setLook(ButtonLook look);
    const ButtonLook& look() const { return look_; }

    /// The words on the button, in its middle.
    Label& title();
    std::string text() const override { return title_ ? title_->text() : std::string(); }

    void setSize(Size size) override;
    void visit(Renderer& renderer, const Paint& parent) override;

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    void press(bool pressed);
    const Frame& frame() const;

    ButtonLook look_;
    Frame normal_;
    Frame pressedFrame_;
    Frame disabled_;
    Ref<Label> title_;
    std::function<void()> tap_;
    std::function<void()> hold_;
    Seconds holdTime_{0};
    Timer holding_;
    bool enabled_ = true;
    bool pressed_ = false;
    bool held_ = false;
};

}  // namespace ink

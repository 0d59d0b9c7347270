#pragma once

#include "nodes/Button.h"

namespace ink {

/// A button that stays on or off.
class CheckBox : public Fluent<CheckBox, Button> {
 public:
    CheckBox(Engine& engine, std::string off, std::string on);

    /// Told when the player changed it.
    CheckBox& onChange(std::function<void(bool checked)> callback) { return change_ = std::move(callback), *this; }
    void setChecked(bool checked);
    bool checked() const { return checked_; }

 private:
    std::string off_;
    std::string on_;
    std::function<void(bool)> change_;
    bool checked_ = false;
};

}  // namespace ink

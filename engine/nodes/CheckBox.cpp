/*
 * A tap flips the state, swaps the button's picture and then calls the change callback; setting
 * the state from code swaps the picture but stays silent.
 */
#include "nodes/CheckBox.h"

namespace ink {

CheckBox::CheckBox(Engine& engine, std::string off, std::string on)
    : Fluent(engine, ButtonLook{off}), off_(std::move(off)), on_(std::move(on)) {
    onTap([this] {
        setChecked(!checked_);
        // The callback may replace itself.
        if (const auto change = change_) change(checked_);
    });
}

void CheckBox::setChecked(bool checked) {
    if (checked == checked_) return;
    checked_ = checked;
    setLook({checked ? on_ : off_});
}

}  // namespace ink

#pragma once

#include <array>

#include "nodes/Particles.h"
#include "ui/Ui.h"

namespace shanhe {

/// How active the player was today, and the two chests that this opens. The bar stays as it was when the popup opened;
/// a tap on a chest goes by what the server said last.
class ActivityBar : public Fluent<ActivityBar> {
 public:
    /// `today` is the popup's latest list of daily tasks.
    ActivityBar(Layer& popup, const Value& today, std::function<void(const Value& message)> opened);

 private:
    void show(int chest, const Value& state);
    void tap(int chest);
    void preview(int chest);

    Layer& popup_;
    Game& game_;
    const Value& today_;
    const std::function<void(const Value& message)> opened_;
    std::array<Button*, 2> chests_{};
};

}  // namespace shanhe

#pragma once

#include <array>

#include "nodes/Particles.h"
#include "nodes/ProgressBar.h"
#include "ui/Ui.h"

namespace shanhe {

/// How active the player was today, and the two chests that this opens.
class ActivityBar : public Fluent<ActivityBar> {
 public:
    /// `today` is the popup's latest list of daily tasks.
    ActivityBar(Layer& popup, const Value& today, std::function<void(const Value& today)> opened);

    /// Shows what `today` says by now.
    void refresh();

 private:
    void show(int chest, const Value& state);
    void tap(int chest);
    void preview(int chest);

    Layer& popup_;
    Game& game_;
    const Value& today_;
    const std::function<void(const Value& today)> opened_;
    Label& score_;
    ProgressBar& bar_;
    std::array<Button*, 2> chests_{};
};

}  // namespace shanhe

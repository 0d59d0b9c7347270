#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/ZOrders.h"
#include "scene/Node.h"

namespace shanhe {

class Screen;

struct ToastOptions {
    int order = zorder::kToast;
    /// The screen's centre unless given.
    std::optional<ink::Vec2> at{};
    /// Blocks every touch until it is gone.
    bool blocks = false;
    /// Longer for words that are news.
    ink::Seconds stay{0.3};
};

/// Words on the asker's own scene that grow in, stay for a moment, rise and are gone; then `after` runs, unless the
/// asker has gone too.
void showErrorWindow(Screen& asker, const std::string& words, std::function<void()> after = {},
                     ToastOptions options = {});

}  // namespace shanhe

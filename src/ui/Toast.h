#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/ZOrders.h"
#include "scene/Node.h"

namespace shanhe {

struct Game;

struct ToastOptions {
    int order = zorder::kToast;
    /// The screen's centre unless given.
    std::optional<ink::Vec2> at;
    /// Blocks every touch until it is gone.
    bool blocks = false;
};

/// Words that grow in, stay for a moment, rise and are gone; then `after` runs.
void showErrorWindow(Game& game, ink::Node& parent, const std::string& words, std::function<void()> after = {},
                     ToastOptions options = {});

}  // namespace shanhe

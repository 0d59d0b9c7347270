#pragma once

#include <functional>
#include <string_view>

#include "nodes/NineSlice.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// The hub's popups of tasks: a board that grows in over the dimmed hub, and shrinks away when the player touches what
/// lies around it.
class TaskPopup : public Layer {
 protected:
    TaskPopup(Game& game, const LayerArgs& args);

    /// Tells whoever opened the popup. He may take it away at once.
    void report(std::string_view event) const;

    static constexpr ink::Size kBoard{800, 544};
    ink::NineSlice& box;

 private:
    void shrink();

    const std::function<void(std::string_view)> callback_;
};

}  // namespace shanhe

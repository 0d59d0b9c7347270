#pragma once

#include <string_view>

#include "ui/Popup.h"

namespace shanhe {

/// The hub's popups of tasks.
class TaskPopup : public Popup {
 protected:
    TaskPopup(Game& game, const LayerArgs& args) : Popup(game, kBoard, args), args_(args) {}

    /// Tells whoever opened the popup. He may take it away at once.
    void report(std::string_view event) const { args_.report(event); }

    static constexpr ink::Size kBoard{800, 544};

 private:
    const LayerArgs args_;
};

}  // namespace shanhe

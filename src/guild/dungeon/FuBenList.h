#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "nodes/TableView.h"
#include "ui/Popup.h"

namespace shanhe {

/// All chapters of the army group's dungeon, which its officers open or begin anew for what the group has gathered.
class FuBenList : public Popup {
 public:
    /// `data` is the reply to "bangpai#fubenlist" with the player's group in `mybpdata`; `callback` hears "changed"
    /// when the server has answered.
    FuBenList(Game& game, const LayerArgs& args);

 private:
    void showRow(ink::Group& cell, int chapter);
    void act(const ink::Value& row);

    const std::function<void(std::string_view)> callback_;
    const bool isFought_;
    const std::int64_t activity_;
    std::vector<ink::Value> rows_;
};

}  // namespace shanhe

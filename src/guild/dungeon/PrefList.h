#pragma once

#include <functional>
#include <string_view>

#include "ui/Popup.h"

namespace shanhe {

/// Whose equipment the player asks for when the group shares out the dungeon's shards.
class PrefList : public Popup {
 public:
    /// `data` is the reply to "bangpai#getpref". `callback` hears "ownchange" with each change: the server then tells
    /// the group's scene to begin anew, which it shouldn't do under the player's finger. "nochange" takes that back.
    PrefList(Game& game, const LayerArgs& args);

 private:
    void show(const ink::Value& reply);
    void addKingdom(int kingdom);
    void toggle(int kingdom);

    const std::function<void(std::string_view)> callback_;
    ink::Value reply_;
    ink::Group& rows_;
};

}  // namespace shanhe

#pragma once

#include "activities/ActivityPanel.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// Makes a mode of the game known, with what it pays and the way there: as a panel among the limited events, or alone
/// over the hub.
class ActvivePublicityNode : public Layer {
 public:
    /// `tag` is the page, 1 to 5.
    ActvivePublicityNode(Game& game, int tag, std::function<void(std::string_view)> close);
    /// Alone: `data` holds the `tag`.
    ActvivePublicityNode(Game& game, const LayerArgs& args);

 private:
    void build(int tag);
    void go(int tag);

    Node* page_ = nullptr;
};

}  // namespace shanhe

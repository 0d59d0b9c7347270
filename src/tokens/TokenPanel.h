#pragma once

#include "ui/Ui.h"

namespace shanhe {

/// A page of the token hub, beside its tabs. It is there as long as the hub, mostly unseen.
class TokenPanel : public Layer {
 public:
    explicit TokenPanel(Game& game) : Layer(game) {}

    /// Shows what the player owns now; the hub calls it whenever the page comes into view.
    virtual void reset() = 0;

 protected:
    static constexpr Size kRoom{760, 530};

    /// The middle of the room that the tabs and the bar leave.
    Vec2 middle() const {
        constexpr float kTabs = 178, kFoot = 18;
        return {(size().width + kTabs) / 2, kFoot + kRoom.height / 2};
    }
};

}  // namespace shanhe

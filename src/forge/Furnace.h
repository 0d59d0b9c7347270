#pragma once

#include <array>
#include <functional>

#include "nodes/Sprite.h"
#include "ui/Panel.h"

namespace shanhe {

/// The furnace, whose fire tells how luck stands: red at first, golden when it turns, white when it is near. Needs the
/// sheets "forge_node" and "forge_success".
class Furnace : public Panel {
 public:
    explicit Furnace(Game& game);

    Furnace& onPress(std::function<void()> pressed);

    /// 0 to 2.
    void setHeat(int heat);
    /// Works on a token for two seconds, then answers with a flash or with smoke.
    void forge(bool success, std::function<void()> done);

 private:
    void flare();
    void choke();

    std::array<ink::Sprite*, 3> fires_{};
    std::array<ink::Sprite*, 2> eyes_{};
    ink::Sprite* light_ = nullptr;
    ink::Node* flames_ = nullptr;
    int heat_ = -1;
};

}  // namespace shanhe

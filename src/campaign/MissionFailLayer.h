#pragma once

#include "ui/SubLayers.h"

namespace shanhe {

/// A battle is lost: what was asked for, how to do better, and the ways to grow stronger. It reports "refight",
/// "return", "teach", "strength" or "close" and stays until whoever opened it takes it away.
class MissionFailLayer : public Layer {
 public:
    MissionFailLayer(Game& game, const LayerArgs& args);

 private:
    void addWays(ink::Node& board, float bottom);
    void close(std::string_view event);

    const ink::Value data_;
    const std::function<void(std::string_view)> onClose_;
};

}  // namespace shanhe

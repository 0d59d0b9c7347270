#pragma once

#include "ui/SubLayers.h"

namespace shanhe {

/// A battle is won: the stars, the experience and the rewards, and where to go from here. It reports "refight",
/// "continue" or "close" and stays until whoever opened it takes it away.
class MissionSuccessLayer : public Layer {
 public:
    MissionSuccessLayer(Game& game, const LayerArgs& args);
    ~MissionSuccessLayer() override;

 private:
    void raiseBanners(ink::Vec2 title);
    void addConditions(const std::vector<std::string>& conditions);
    void addExperience(float y);
    void addRewards(float y);
    void addButtons(float y);
    void close(std::string_view event);

    const ink::Value data_;
    const std::function<void(std::string_view)> onClose_;
    ink::Node* board_ = nullptr;
    bool canDel_ = false;
};

}  // namespace shanhe

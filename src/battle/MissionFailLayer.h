#pragma once

#include "battle/PvpResultLayer.h"

namespace shanhe {

/// A lost battle against the computer: what was asked for, a tip, and the ways on. A touch beside the buttons leaves.
class MissionFailLayer : public Layer {
 public:
    MissionFailLayer(FightingScene& fight, OnResultClosed onClose);

 private:
    void addWay(const char* caption, const char* event, ink::Vec2 fromMiddle);

    const OnResultClosed onClose_;
};

}  // namespace shanhe

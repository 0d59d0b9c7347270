#pragma once

#include <functional>
#include <string>

#include "ui/Layer.h"

namespace shanhe {

class FightingScene;

/// Told how the player left the result.
using OnResultClosed = std::function<void(std::string event)>;

/// The end of a battle between two players: the winner steps forward. The first touch closes it.
class PvpResultLayer : public Layer {
 public:
    PvpResultLayer(FightingScene& fight, bool bwin, OnResultClosed onClose);

 private:
    void showPlayer(FightingScene& fight, ink::Node& stage, int chair, bool won);
};

}  // namespace shanhe

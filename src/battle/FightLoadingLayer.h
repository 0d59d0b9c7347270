#pragma once

#include <functional>

#include "nodes/Label.h"
#include "nodes/ProgressBar.h"
#include "ui/Layer.h"
#include "ui/Spark.h"

namespace shanhe {

class FightingScene;

/// Covers the board while the battle's pictures are read, one sheet a frame. Two players are shown to each other;
/// alone, the player gets a tip.
class FightLoadingLayer : public Layer {
 public:
    /// `done` comes with the last sheet, before this fades.
    FightLoadingLayer(FightingScene& fight, std::function<void()> done);

 private:
    void showTip();
    void showPlayers();
    /// Slides in and gives the opponent's time of arrival.
    void showPlayer(int chair);
    void runProgress(bool versus);
    void updateImage();

    FightingScene& fight_;
    const std::function<void()> done_;
    ink::Timer frames_;
    ink::ProgressBar* bar_ = nullptr;
    ink::Label* percent_ = nullptr;
    ink::Ref<Spark> runner_;
};

}  // namespace shanhe

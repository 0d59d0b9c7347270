#pragma once

#include "core/PushCenter.h"
#include "nodes/NineSlice.h"
#include "ui/Scene.h"

namespace shanhe {

/// The hub: the lord's own figures, and the way back to the title screen.
class MainScene : public Scene {
 public:
    MainScene(Game& game, const ink::Value& params);

 protected:
    void onEnter() override;
    void onExit() override;

 private:
    void showAccount();

    EventListener events_;
    ink::NineSlice& plate_;
    ink::Ref<ink::Node> account_;
    int tili_ = 0;
};

}  // namespace shanhe

#pragma once

#include "core/PushCenter.h"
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
    void showFigures();

    EventListener events_;
    ink::Ref<ink::Node> figures_;
};

}  // namespace shanhe

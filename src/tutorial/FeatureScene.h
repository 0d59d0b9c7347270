#pragma once

#include <string>
#include <vector>

#include "nodes/Sprite.h"
#include "tutorial/BaseScene.h"

namespace shanhe {

class SideBar;

/// A feature's own screen: its background, the resource bar, the way back and its rules. The rest is built one frame
/// after the player came, so that the change of scenes isn't held up.
class FeatureScene : public BaseScene {
 public:
    struct Look {
        std::string background = "bg_lacquer.png";
        /// The text that the help button shows; empty for a screen without one.
        std::string help{};
        /// Animations that are in memory as long as the scene is.
        std::vector<std::string> sheets{};
        Lessons lessons = Lessons::given;
    };

    FeatureScene(Game& game, std::string name, Look look);
    ~FeatureScene() override;

 protected:
    void onEnter() override;
    void onExit() override;
    /// Builds what is particular to the screen. It lies below the bar and its buttons.
    virtual void layOut() = 0;
    /// The player wants back: to where he came from, unless there is something to leave here first.
    virtual void goBack();

    ink::Sprite* backdrop = nullptr;
    SideBar* sideBar = nullptr;

 private:
    const Look look_;
};

}  // namespace shanhe

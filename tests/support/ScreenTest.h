#pragma once

#include <gtest/gtest.h>

#include "app/Script.h"
#include "core/Switches.h"
#include "game/Application.h"
#include "support/CapturedLog.h"
#include "support/OffScreen.h"
#include "ui/Scene.h"
#include "ui/Ui.h"

namespace shanhe {

/// The whole game without a server, in an empty scene where a test hangs what it looks at.
class ScreenTest : public testing::Test {
 protected:
    ScreenTest() {
        game.engine.show(std::make_unique<Scene>(game, "TestScene"));
        script.step();
        game.switches.skipCheckFunc = false;
        game.switches.newTeach = false;
    }

    Scene& scene() { return dynamic_cast<Scene&>(*game.engine.scene()); }
    Vec2 center() { return scene().box().center(); }
    auto counted() {
        return [this] { ++calls; };
    }
    void tapOutside() {
        script.tapAt(4, 4);
        script.step(1s);
    }

    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    Application application{offScreen(folder)};
    Game& game = application.game();
    ink::Script script{game.engine};
    int calls = 0;
};

}  // namespace shanhe

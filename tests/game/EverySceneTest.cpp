#include "core/SceneStack.h"
#include "core/Texts.h"
#include "game/SceneList.h"
#include "support/GameTest.h"
#include "tutorial/FeatureScene.h"

namespace shanhe {
namespace {

/// Parameterized by the language.
class EverySceneTest : public GameTest, public testing::WithParamInterface<const char*> {
 protected:
    EverySceneTest() : GameTest(240, 160, false, true) {}
};

/// A scene that throws goes back where it came from, so the player would never see it.
TEST_P(EverySceneTest, Opens) {
    game.game().texts.setLanguage(GetParam());
    enterHub();
    for (const std::string& name : sceneNames()) {
        // It needs a battle; the stage shows it without one, under the same name.
        if (name == "FightingScene") continue;
        game.enterScene(name);
        script.step(2s);
        game.world().engine.draw();
        EXPECT_EQ(game.runningName(), name == "FightStage" ? "FightingScene" : name);
    }
    for (const std::string& line : log.lines()) EXPECT_EQ(line.find("no picture"), line.npos) << line;
}

INSTANTIATE_TEST_SUITE_P(InBothScripts, EverySceneTest, testing::Values("cn", "tw"),
                         [](const auto& info) { return info.param; });

class BrokenScene : public FeatureScene {
 public:
    explicit BrokenScene(Game& game) : FeatureScene(game, "BrokenScene", {}) {}

 private:
    void layOut() override { throw std::runtime_error("a picture with words is missing"); }
};

TEST_F(GameTest, ABrokenSceneLeadsBackWhereItCameFrom) {
    enterHub();
    game.enterScene("CardScene");
    script.step(0.5s);
    game.game().backStack.pushRunning();
    game.world().engine.show(std::make_unique<BrokenScene>(game.game()));
    script.step(0.5s);
    EXPECT_EQ(game.runningName(), "CardScene");
    EXPECT_TRUE(log.has("a picture with words is missing"));
}

}  // namespace
}  // namespace shanhe

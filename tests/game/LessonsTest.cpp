#include "GameTest.h"
#include "core/Game.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"
#include "server/Player.h"
#include "tutorial/BaseScene.h"
#include "tutorial/LessonBook.h"
#include "ways/FeaturePopup.h"

namespace shanhe {
namespace {

struct Shape {
    int width, height;
};

/// Somebody who owns everything takes every lesson again, on screens of several shapes.
class LessonsTest : public GameTest, public testing::WithParamInterface<Shape> {
 protected:
    LessonsTest() : GameTest(GetParam().width, GetParam().height, true, true) {}

    void SetUp() override {
        enterHub();
        server.change(kUser, [](server::Player& player) {
            for (const char* chest : {"s1-1", "s1-2"}) player.campaign.fuben.set(chest, -1);
        });
        // Nothing but what the test asks for.
        Game& world = game.game();
        for (const auto& [step, value] : world.tutorial.flags()) world.tutorialconf.rest(step);
    }
    BaseScene* scene() { return dynamic_cast<BaseScene*>(game.world().engine.scene()); }

    /// Taps what the hand points at and reads what is said, until nothing is left.
    void follow(const Lesson& lesson) {
        scene()->teach(lesson.steps, std::string(lesson.flag));
        const BaseScene* taught = scene();
        script.until(
            [&] {
                if (scene() != taught || (!taught->teaches() && !taught->isTutorial())) return true;
                if (script.find("naming")) return scene()->removeTutorial(), false;
                if (const auto* hand = script.find("hand")) {
                    const ink::Vec2 tip = hand->boxOnScreen().center();
                    script.tapAt(tip.x, tip.y);
                } else if (script.find("dialogue")) {
                    script.step(0.3s);
                    script.tap("dialogue");
                } else if (script.find("rewards")) {
                    script.tapAt(20, 20);
                }
                return false;
            },
            60s);
    }
};

TEST_P(LessonsTest, EveryHandFindsWhatItPointsAt) {
    for (const Lesson& lesson : lessonBook()) {
        const std::string name = ink::join(lesson.scene, " ", lesson.flag);
        game.enterScene(std::string(lesson.scene));
        ASSERT_TRUE(untilScene(std::string(lesson.scene))) << name;
        script.step(1.2s);
        if (!lesson.when.empty()) globalPopOpenFunc(game.game(), *scene(), {"skill_hero", "words"});
        follow(lesson);
        EXPECT_FALSE(log.has("rests")) << name << "\n" << script.tree();
        if (log.has("rests")) return;
    }
}

INSTANTIATE_TEST_SUITE_P(Shapes, LessonsTest, testing::Values(Shape{240, 160}, Shape{284, 160}, Shape{256, 192}),
                         [](const auto& shape) { return ink::join("Shape", shape.param.width); });

}  // namespace
}  // namespace shanhe

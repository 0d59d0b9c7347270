/*
 * Records scenes on a SceneStack and checks where going back leads. FakeScenes replaces the real
 * scenes: it notes the scene entered with its data, and lets a test set the running scene, its
 * data and the tutorial flag. The fixture hands the stack the current role through a function, so
 * a test can change accounts after the stack is built.
 */
#include <gtest/gtest.h>

#include "core/SceneStack.h"
#include "core/Scenes.h"

using namespace shanhe;

namespace {

struct FakeScenes : Scenes {
    void enterScene(const std::string& name, const ink::Value& params) override {
        running = name;
        entered = name + "(" + params.text() + ")";
    }
    void run() override {}
    bool has(std::string_view) const override { return true; }
    std::string runningName() const override { return running; }
    ink::Value runningData() const override { return data; }
    bool showsTutorial() const override { return tutorial; }

    std::string running = "MainScene";
    std::string entered;
    ink::Value data;
    bool tutorial = false;
};

struct BackStack : testing::Test {
    FakeScenes scenes;
    std::string role = "lord_1";
    SceneStack stack{scenes, [this] { return role; }};
};

TEST_F(BackStack, LeadsBackPastWhatIsOver) {
    // Five pushes leave two useful entries. FightingScene is passed over at once, the second
    // StoreScene takes the place of the first, and CardScene, being the running scene, is never
    // returned to. Going back therefore gives Store(new), Force(team) and then the hub.
    stack.pushBack("ForceScene", "team");
    stack.pushBack("StoreScene", "old");
    stack.pushBack("CardScene", "card");
    stack.pushBack("StoreScene", "new");
    stack.pushBack("FightingScene", "over");
    EXPECT_EQ(stack.getLastSceneData(), ink::Value("new"));

    scenes.running = "CardScene";
    EXPECT_TRUE(stack.popLast());
    EXPECT_EQ(scenes.entered, "StoreScene(new)");
    EXPECT_TRUE(stack.popLast());
    EXPECT_EQ(scenes.entered, "ForceScene(team)") << "the card scene was dropped from below the store";
    EXPECT_TRUE(stack.popLast());
    EXPECT_EQ(scenes.entered, "MainScene()");
}

TEST_F(BackStack, AnotherAccountStartsInTheHub) {
    scenes.running = "StoreScene";
    scenes.data = "tab";
    stack.pushRunning();
    scenes.running = "LoginScene";
    // The entry was recorded under lord_1, so for lord_2 it no longer counts and the hub is
    // entered instead of StoreScene(tab).
    role = "lord_2";
    stack.popLast();
    EXPECT_EQ(scenes.entered, "MainScene()");
}

TEST_F(BackStack, StaysInTheHubWhenNothingWasEverRecorded) {
    // During the tutorial the push records nothing, and popLast reports false. In the hub it then
    // enters nothing, while from another scene it still leads to the hub.
    scenes.tutorial = true;
    stack.pushBack("StoreScene");
    EXPECT_FALSE(stack.popLast());
    EXPECT_EQ(scenes.entered, "");
    scenes.running = "StoreScene";
    EXPECT_FALSE(stack.popLast());
    EXPECT_EQ(scenes.entered, "MainScene()");
}

}  // namespace

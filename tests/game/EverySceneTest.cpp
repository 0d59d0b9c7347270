#include <filesystem>
#include <fstream>
#include <set>

#include "base/Utf8.h"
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

std::set<std::string> signsOf(const std::filesystem::path& texts) {
    std::set<std::string> signs;
    for (const auto& file : std::filesystem::directory_iterator(texts)) {
        std::ifstream stored(file.path());
        const std::string words(std::istreambuf_iterator<char>(stored), {});
        for (const auto sign : ink::utf8::characters(words)) signs.emplace(sign);
    }
    return signs;
}

/// What a reader of this language never finds in its texts, but one of the other does.
std::set<std::string> foreignSigns(const std::string& language) {
    auto simplified = signsOf(std::filesystem::path(folders::kData) / "text");
    auto traditional = signsOf(std::filesystem::path(folders::kTraditional) / "text_tw");
    auto& own = language == "cn" ? simplified : traditional;
    auto& other = language == "cn" ? traditional : simplified;
    for (const std::string& sign : own) other.erase(sign);
    return other;
}

/// A scene that throws goes back where it came from, so the player would never see it.
TEST_P(EverySceneTest, Opens) {
    game.game().texts.setLanguage(GetParam());
    enterHub();
    std::set<std::string> foreign = foreignSigns(GetParam());
    // The telephone's region reads the same for everybody.
    for (const char* sign : {"國", "陸"}) foreign.erase(sign);
    for (const std::string& name : sceneNames()) {
        // It needs a battle; the stage shows it without one, under the same name.
        if (name == "FightingScene") continue;
        game.enterScene(name);
        script.step(2s);
        game.world().engine.draw();
        EXPECT_EQ(game.runningName(), name == "FightStage" ? "FightingScene" : name);
        if (name == "GalleryScene") continue;
        const std::string tree = script.tree();
        for (const auto sign : ink::utf8::characters(tree))
            EXPECT_FALSE(foreign.contains(std::string(sign))) << name << " shows " << sign;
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

#include "rules/Rules.h"
#include "store/reveal/ResultLayer.h"
#include "support/GameTest.h"
#include "tutorial/BaseScene.h"

namespace shanhe {
namespace {

using ink::Value;

class RevealTest : public GameTest {
 protected:
    RevealTest() {
        game.enterScene("RevealStage");
        script.step(0.3s);
        game.world().engine.sound.onPlay = [this](const std::string& file) { sounds.push_back(file); };
    }

    /// A draw's entries, each at a place of its own.
    static Value drawn(const std::vector<std::string>& rewards) {
        auto entries = Value::list();
        for (const std::string& reward : rewards)
            entries.add(ink::parseJson(reward).set("index", static_cast<int>(entries.size()) + 1));
        return entries;
    }
    static Value cards(int count) {
        return drawn(std::vector<std::string>(count, R"({"t": "card", "card": {"id": 3}})"));
    }

    void reveal(
        const Value& entries, std::function<bool()> again = [] { return false; }) {
        auto& scene = dynamic_cast<BaseScene&>(*game.world().engine.scene());
        scene.add<ResultLayer>(scene, DrawResult::from(entries, testRules()),
                               ResultLayer::Again{std::move(again), {"zc_yuanbao.png", 200}}, [this] { ++closed; });
    }
    bool isOpen() const { return script.find("reveal"); }
    void tapBeside() {
        script.step(0.5s);
        script.tapAt(20, 320);
        script.step(0.1s);
    }

    std::vector<std::string> sounds;
    int closed = 0;
};

TEST_F(RevealTest, EachResultIsOneRewardAndShowsWhatWasDrawn) {
    const struct {
        const char* entries;
        const char* reward;
        int id;
        bool isCard, isUniversal;
    } cases[] = {
        {R"([{"index": 1, "t": "kawanneng", "kawanneng": 40, "id": 23}])", "kawanneng", 23, true, true},
        {R"([{"index": 1, "t": "card", "card": {"id": 7}}, {"index": 1, "t": "hun", "hun": {"id": 22, "count": 10}}])",
         "hun", 22, true, false},
        {R"([{"index": 1, "t": "jiwanneng", "jiwanneng": 40, "id": 10}])", "jiwanneng", 10, false, true},
        {R"([{"index": 1, "t": "sm", "sm": {"id": 10, "count": 3}}])", "sm", 10, false, false},
        {R"([{"index": 1, "t": "card", "card": {"id": 987654}}])", "card", 987654, true, false},
    };
    for (const auto& row : cases) {
        const auto results = DrawResult::from(ink::parseJson(row.entries), testRules());
        ASSERT_EQ(results.size(), 1u) << row.entries;
        EXPECT_EQ(results[0].reward.kind, row.reward);
        EXPECT_EQ(results[0].id, row.id);
        EXPECT_EQ(results[0].isCard, row.isCard);
        EXPECT_EQ(results[0].isUniversal(), row.isUniversal);
    }
}

TEST_F(RevealTest, EveryRarityHasAllItsLights) {
    // One card and one skill of each, the last of them turned into universal shards.
    for (const int id : {3, 4, 7, 1}) {
        reveal(drawn({ink::join(R"({"t": "hun", "hun": {"id": )", id, R"(, "count": 5}})")}));
        script.step(3.5s);
        tapBeside();
    }
    for (const int id : {5, 1, 3, 10}) {
        reveal(drawn({ink::join(R"({"t": "jiwanneng", "jiwanneng": 5, "id": )", id, "}")}));
        script.step(3.5s);
        tapBeside();
    }
    EXPECT_EQ(closed, 8);
    EXPECT_FALSE(log.has("picture") || log.has("sheet") || log.has("sound"));
}

TEST_F(RevealTest, TenResultsSoundTenTimesAndFillTwoRows) {
    reveal(cards(10));
    ink::Script hasty(game.world().engine, 0.1s);
    hasty.step(30s);
    EXPECT_TRUE(script.find("again"));
    EXPECT_EQ(std::ranges::count(sounds, "sfxGain1Card.ogg"), 10);
    const auto icons = script.findAll("drawn");
    ASSERT_EQ(icons.size(), 10u);
    EXPECT_EQ(std::ranges::count_if(icons, [](const ink::Node* icon) { return icon->position().y > 320; }), 5);
}

TEST_F(RevealTest, SkippingShowsAllAtOnceAndNothingComesAfter) {
    auto& scene = dynamic_cast<BaseScene&>(*game.world().engine.scene());
    scene.teach({lesson::pointAt("reveal/back")});
    reveal(cards(5));
    script.step(3.5s);
    tapBeside();
    EXPECT_TRUE(isOpen()) << "a tap closed it before the end";
    EXPECT_FALSE(script.find("hand"));
    tap("跳过动画");
    EXPECT_TRUE(script.until([&] { return script.find("hand"); })) << "the lesson goes on when he has seen what he got";
    scene.endLesson();
    scene.removeTutorial();
    const auto heard = sounds.size();
    script.step(4s);
    EXPECT_EQ(sounds.size(), heard);
    EXPECT_EQ(script.findAll("drawn").size(), 5u);
    for (const ink::Node* icon : script.findAll("drawn")) EXPECT_NEAR(icon->position().y, 280, 0.1);
    tapBeside();
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(scene.isTutorial());
}

TEST_F(RevealTest, AnIconTellsMoreAndTheRevealStays) {
    reveal(drawn({R"({"t": "kawanneng", "kawanneng": 40, "id": 23})"}));
    script.step(4s);
    script.tapAt(480, 320);
    script.step(0.5s);
    EXPECT_TRUE(script.find("resourceInfo"));
    EXPECT_TRUE(isOpen());
}

TEST_F(RevealTest, AgainReplacesItUnlessRefusedAndARewardedOneHasNoAgain) {
    bool grants = false;
    reveal({}, [&] { return grants; });
    script.step(1s);
    tap("again");
    EXPECT_TRUE(isOpen());
    grants = true;
    tap("again");
    script.step();
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(closed, 0);
    reveal({}, nullptr);
    script.step(0.5s);
    EXPECT_FALSE(script.find("again"));
}

TEST_F(RevealTest, HurriedTapsNeverPayForAnotherDraw) {
    int draws = 0;
    reveal(cards(1), [&] { return ++draws, true; });
    ASSERT_TRUE(script.until([&] { return script.find("again"); }));
    for (int i = 0; i < 12; ++i) {
        script.tap("again");
        script.step(0.2s);
    }
    EXPECT_EQ(draws, 0);
    EXPECT_TRUE(isOpen());
    script.step(1s);
    script.tap("again");
    EXPECT_EQ(draws, 1);
}

TEST_F(RevealTest, TheSceneCanBeLeftAtAnyMoment) {
    for (double moment = 0.1; moment < 3.5; moment += 0.3) {
        reveal(cards(moment < 2 ? 1 : 2));
        script.step(ink::Seconds(moment));
        game.enterScene("RevealStage");
        script.step(0.3s);
        EXPECT_FALSE(isOpen());
    }
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(log.size(), 0u);
}

}  // namespace
}  // namespace shanhe

/*
 * Plays the five scripted lessons from start to victory by doing what the teacher points at, once
 * for each of two window sizes. A lesson is started by a request to the server, whose answer opens
 * the battle. Its texts must then appear in their order, and at the end the player must be back in
 * the hub, where the next lesson begins.
 */
#include "FightTest.h"
#include "core/Texts.h"
#include "net/ServerLink.h"

namespace shanhe {
namespace {

/// The scripted battles, played by what they point at.
class BattleLessonsTest : public FightTest, public testing::WithParamInterface<Shape> {
 protected:
    BattleLessonsTest() : FightTest(GetParam().width, GetParam().height) {}

    // The request names chapter 1 for all lessons. Only the battle itself is told the lesson's own
    // big number, which is 0 for the first four.
    void enterLesson(int big, int small) {
        Game& world = game.game();
        world.server.ask(
            *Scene::running(world), "tutfubenroom#start", Value::map({{"dg", 1}, {"xg", small}}),
            [&world, big, small](const Reply& reply) {
                shanhe::enterBattle(world, reply.message, {.room = "tutfubenroom", .big = big, .small = small},
                                    "MainScene");
            },
            "tutfubenroom#initok");
        ASSERT_TRUE(untilScene("FightingScene"));
        ASSERT_TRUE(script.until([this] { return script.find("teacher"); }));
        fight()->board.speedSkill = kBrisk;
    }
    bool says(const char* key) { return script.shows(game.game().texts.getLanguage(key)); }
};

TEST_P(BattleLessonsTest, EachIsPlayedByWhatItPointsAt) {
    struct Lesson {
        int big, small;
        std::vector<const char*> words;
    };
    const Lesson lessons[] = {
        {0, 1, {"tut1_1", "tut1_2", "tut1_3", "tut1_4"}},
        {0, 2, {"tut2_1", "tut2_2", "tut2_3", "tut2_4", "tut2_5", "tut2_6", "tut2_7"}},
        {0, 3, {"tut3_1", "tut3_2", "tut3_3"}},
        {0, 4, {"tut4_1", "tut4_2", "tut4_3", "tut4_4", "tut4_5", "tut4_6", "tut4_7"}},
        {1, 5, {"tut5_1", "tut5_2", "tut5_3", "tut5_4", "tut5_5"}},
    };
    enterHub();
    for (const Lesson& lesson : lessons) {
        SCOPED_TRACE(lesson.small);
        enterLesson(lesson.big, lesson.small);
        for (const char* words : lesson.words) {
            // A round takes at most one step of the lesson, and only while the wanted words are
            // missing. They are looked for again after the reading pause, as time alone may bring
            // them; a step taken then would skip past them.
            ASSERT_TRUE(script.until(
                [&] {
                    // What a card does is read.
                    if (!says(words) && script.find("cardInfo")) script.step(3s);
                    if (!says(words)) takeLesson();
                    return says(words);
                },
                40s))
                << words << script.tree();
        }
        followLesson();
        if (lesson.small == 4) {
            EXPECT_TRUE(script.until([this] { return game.runningName() != "FightingScene"; }, 40s))
                << "the transformed hero's blow decides the battle";
        }
        playOn();
        // The fourth lesson has left the battle by now, so the victory panel is tapped only where
        // it shows.
        if (shows("victory")) tap("continue");
        ASSERT_TRUE(untilScene("MainScene"));
    }
    EXPECT_FALSE(log.has("failed"));
}

INSTANTIATE_TEST_SUITE_P(Windows, BattleLessonsTest, testing::Values(Shape{240, 160}, Shape{284, 160}));

}  // namespace
}  // namespace shanhe

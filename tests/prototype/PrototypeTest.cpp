/*
 * Plays a whole recorded battle through the real fighting scene, off screen. A server room first
 * fights the battle by itself, its messages are written to a JSON file, and the application is
 * started with a setting that points to that file. The script then drives the engine until the
 * board is idle, and the board is compared with the records. A second test uses the same board to
 * run a hand-made timeline on one object.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "app/Script.h"
#include "game/Application.h"
#include "prototype/TCGFightingScene.h"
#include "prototype/tcgpos.h"
#include "scene/Engine.h"
#include "server/battle/RandomTeam.h"
#include "server/battle/Room.h"
#include "support/CapturedLog.h"
#include "support/OffScreen.h"

namespace shanhe {
namespace {

using ink::Value;
using namespace std::chrono_literals;

// World places run from 1 to 12, the second player's after the first's six: his place 1 is 7 and
// his place 6 is 12. Seen from chair 2 the halves change over, so world 7 is view 1 and world 1 is
// view 7. Place 7 of player 2 wraps round to world 1.
static_assert(tcgpos::convertworld2playerandpos(12) == tcgpos::Place{2, 6});
static_assert(tcgpos::convertplayer2world(2, 1) == 7 && tcgpos::convertplayer2world(2, 7) == 1);
static_assert(tcgpos::convertworld2viewpos(2, 7) == 1 && tcgpos::convertworld2viewpos(2, 1) == 7);

/// A battle of the computer against itself, as its room tells it.
Value battle(int chair) {
    // The fixed seed gives the same teams and the same battle in every run.
    ink::Random random(7);
    // Cards that enter from a hand aren't played, so some stand there from the start.
    const auto team = [&random] {
        // The inner name hides the namespace member, hence the qualified calls. Both teams draw
        // from the one generator, so they come out of different draws.
        server::Team team = server::randomTeam(random);
        for (int lane = 1; lane <= 4; ++lane) team.cards[static_cast<std::size_t>(lane)].stand = lane;
        return team;
    };
    server::Room room({.header = "FubenRoom", .chair = chair, .teams = {team(), team()}, .forces = {}, .stage = {}},
                      testRules().skill, random);
    room.start(0);
    // With auto on, no player has to answer, and waking the room is enough to carry it on to its
    // end.
    room.hear("auto", {}, 0);
    while (!room.isOver()) room.hear("wake", {}, 0);
    return Value(room.record());
}

struct PrototypeTest : testing::Test {
    tcgfightlayer& open(Value messages) {
        const auto file = folder.path() / "battle.json";
        std::ofstream(file) << ink::toJson(messages);
        StartOptions options = offScreen(folder, 96, 64);
        // The scene finds the battle through this setting, so the file has to be written before
        // the application is built.
        options.settings = {"battle=" + file.string()};
        application = std::make_unique<Application>(options);
        application->enterScene("TCGFightingScene");
        script = std::make_unique<ink::Script>(application->game().engine, 0.0625s);
        // The scene is asked for only after a step has run. The cast is to a reference, so any
        // other scene throws here instead of giving a null board.
        script->step();
        return dynamic_cast<TCGFightingScene&>(*application->game().engine.scene()).playlayer();
    }

    // Members are destroyed from the last to the first: the script, which uses the engine, goes
    // before the application, and the application before the folder with its files.
    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    std::unique_ptr<Application> application;
    std::unique_ptr<ink::Script> script;
};

/// RECORD=FILE keeps the battle, to be looked at.
TEST_F(PrototypeTest, PlaysABattleToItsLastMessage) {
    // From the other chair, where every place has another number.
    constexpr int chair = 2;
    const Value messages = battle(chair);
    if (const char* file = std::getenv("RECORD")) std::ofstream(file) << ink::toJson(messages);
    tcgfightlayer& board = open(messages);
    EXPECT_FALSE(board.isIdle());
    EXPECT_TRUE(script->until([&] { return board.isIdle(); }, 600s)) << "a record was never reported";
    std::set<int> entered;
    messages.each([&](const Value::Key&, const Value& message) {
        // Only messages whose name ends in #fight are searched; their data is a list of timelines,
        // and a timeline is a list of records.
        if (!message["name"].str().ends_with("#fight")) return;
        message["data"].each([&](const Value::Key&, const Value& timeline) {
            timeline.each([&](const Value::Key&, const Value& record) {
                if (record["id"].toInt() == 4002)
                    entered.insert(tcgpos::convertworld2viewpos(chair, record["caster"].toInt()));
            });
        });
    });
    // The checks below would pass for an empty set, so this makes sure that there is something to
    // check.
    EXPECT_GT(entered.size(), 4u);
    for (const int place : entered) {
        ASSERT_TRUE(board.getCardObj(place)) << place;
        EXPECT_TRUE(board.getCardObj(place)->visible()) << place;
        // A card that has finished its moves must be back exactly on its own place.
        EXPECT_EQ(board.getCardObj(place)->position(), board.getKengPos(place)) << place;
    }
    EXPECT_FALSE(log.has("failed"));
}

TEST_F(PrototypeTest, AnUnknownStepEndsItsTrackAlone) {
    struct Player : tcgobj {
        using tcgobj::tcgobj;
        // Counts the calls, since the end must be told once for the whole timeline and not once
        // for each track.
        void onAllActionComplete() override { ++ended; }
        int ended = 0;
    };
    auto& object = open(battle(1)).add<Player>(application->game());
    const tcgstep hides{.typeSeq = "HIDE"}, unknown{.typeSeq = "DANCE"}, waits{.typeSeq = "DELAY", .time = 0.3};
    // The throw comes from the third track, yet the others still run. The longest lasts 0.3 + 0.3
    // = 0.6 seconds: after 0.2 nothing has ended, after 1.2 everything has, and the object was
    // hidden by the first track.
    EXPECT_THROW(object.runTimeLine({{waits, hides}, {}, {unknown}, {waits, waits}}), std::runtime_error);
    script->step(0.2s);
    EXPECT_EQ(object.ended, 0);
    script->step(1s);
    EXPECT_EQ(object.ended, 1);
    EXPECT_FALSE(object.visible());
}

}  // namespace
}  // namespace shanhe

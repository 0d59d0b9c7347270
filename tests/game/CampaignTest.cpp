/*
 * Checks the campaign map with its normal, elite and strategy lines: what is open, where a battle
 * leads back to, what is asked of the server, and how a lost connection and the first lessons are
 * handled. Most tests set stars and levels directly in the client's copy and then open the map
 * anew, as if coming from a battle, by passing the battle's result as scene parameters. Where the
 * server itself must know of the progress, its player is edited instead and the client is waited
 * for.
 */
#include "campaign/MissionScene.h"
#include "campaign/ShowSmallMissionLayer.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "rules/Campaign.h"
#include "rules/Rules.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using ink::Value;

class CampaignTest : public GameTest {
 protected:
    using GameTest::GameTest;

    void enterMap(const Value& params = {}) {
        if (game.runningName().empty() || game.runningName() == "LoginScene") enterHub();
        // The reference turns empty once the old scene is gone. Without this wait, going from one
        // map to the next would find the old map's back button and tap on a dying scene.
        const ink::Ref<ink::Node> old(game.world().engine.scene());
        game.enterScene("MissionScene", params);
        ASSERT_TRUE(script.until([&] { return !old && script.find("back"); }));
        script.step(1.2s);
    }
    /// Clears a line's stages up to this one.
    void clear(DungeonLine& line, Stage last) {
        // Walks over a copy, because set changes the line during the loop. Pairs compare by
        // chapter first: up to {3, 2} stages 2-4 and 3-2 count, 3-3 doesn't. Only stages the line
        // already lists are touched.
        for (const auto& [key, star] : std::map(line.entries())) {
            int dg = 0, xg = 0;
            if (std::sscanf(key.c_str(), "%d-%d", &dg, &xg) == 2 && std::pair(dg, xg) <= std::pair(last.dg, last.xg))
                line.set(key, 7);
        }
    }
    // The button must be on the screen: a missing one isn't checked for, and a node of another
    // type throws.
    bool isOpen(const std::string& button) { return dynamic_cast<ink::Button&>(*script.find(button)).enabled(); }
    Campaign& campaign() { return game.world().campaign; }
    /// What was asked of the server under this name last.
    std::string asked(const char* name) {
        // Waits for the first request of this name only. If one has come before, the latest so far
        // is returned at once.
        EXPECT_TRUE(script.until([&] { return !server.requests(name).empty(); })) << name;
        const auto requests = server.requests(name);
        return requests.empty() ? "" : ink::toJson(requests.back().content["data"]);
    }
};

TEST_F(CampaignTest, FromTheHubIntoABattleAndBack) {
    enterHub();
    tap("zhuchangjing_fb");
    tap("chapter1");
    tap("stage1");
    tap("fight");
    ASSERT_TRUE(untilScene("FightingScene"));
    // Opens the map as a lost battle at 1-1 would on its way back. The first tap on back then
    // leaves the chapter, the second the map.
    enterMap(
        Value::map({{"fightheader", "fubenroom"}, {"big", 1}, {"small", 1}, {"winner", 2}, {"eventFrom", "return"}}));
    EXPECT_TRUE(script.find("stage1")) << "the chapter is open again";
    tap("back");
    tap("back");
    EXPECT_TRUE(untilScene("MainScene"));
}

TEST_F(CampaignTest, UnclaimedTasksBridgeTheLevelsToTheNextChapter) {
    enterHub();
    server.change(kUser, [this](server::Player& player) {
        clear(player.campaign.fuben, {3, 2});
        player.userinfo.set("lvl", 4);
    });
    // The edit was made on the server, and the map must not open before the client has heard of
    // it.
    ASSERT_TRUE(script.until([&] { return game.world().user.lvl == 4; }));
    enterMap();
    EXPECT_FALSE(isOpen("chapter4"));
    tap("tasks");
    EXPECT_TRUE(script.until([&] { return script.find("mainTasks"); })) << script.tree();
}

TEST_F(CampaignTest, OtherLinesFollowTheNormalOne) {
    enterHub();
    // Set in the client alone, which is enough here, as the map judges by the client's own copy.
    game.world().user.lvl = 5;
    clear(campaign().fuben, {1, 2});
    enterMap();
    tap("tab2");
    EXPECT_TRUE(shows(game.game().texts.getLanguage("dengjidadaoxjijiesuo1")));
    clear(campaign().fuben, {3, 2});
    enterMap();
    EXPECT_FALSE(isOpen("chapter4")) << "it waits for level 6";
    tap("tab2");
    script.step(1.2s);
    EXPECT_TRUE(isOpen("chapter1"));
    EXPECT_FALSE(isOpen("chapter2")) << "the elite chapter before it isn't cleared";
    clear(campaign().jyfuben, {3, 4});
    enterMap(Value::map({{"idxMission", 2}}));
    const auto& map = *game.world().engine.scene();
    // Chapter 3 is the last one cleared on the normal line, so the list must stop where its middle
    // is still in view.
    EXPECT_TRUE(map.boxOnScreen().contains(script.find("chapter3")->boxOnScreen().center()))
        << "the list doesn't go past what is open";
}

TEST_F(CampaignTest, EveryBattleComesBackToItsPlace) {
    // The first five fields are what the battle reports. The last three are where the map must
    // stand afterwards: the line's tab, the open chapter and the chosen stage. After 2-1, winner 1
    // moves on to stage 2, while winner 2 stays at stage 1.
    struct Case {
        const char* room;
        int big, small, winner;
        const char* event;
        int tab, chapter, current;
    };
    constexpr Case kCases[] = {
        {"fubenroom", 2, 1, 1, "continue", 1, 2, 2},   {"fubenroom", 2, 2, 1, "close", 1, 2, 2},
        {"fubenroom", 2, 1, 2, "return", 1, 2, 1},     {"jyfubenroom", 3, 1, 1, "close", 2, 3, 2},
        {"zwfubenroom", 2, 1, 2, "strength", 3, 2, 1}, {"tutfubenroom", 1, 5, 2, "close", 3, 1, 1},
        {"tutfubenroom", 0, 4, 1, "close", 1, 0, 1},   {"replay", 2, 1, 1, "close", 1, 2, 1},
    };
    enterHub();
    // Clears the normal line far enough for the chapters in the table to be reachable.
    clear(campaign().fuben, {4, 4});
    for (const Case& battle : kCases) {
        SCOPED_TRACE(ink::join(battle.room, ' ', battle.big, '-', battle.small, ' ', battle.event));
        enterMap(Value::map({{"fightheader", battle.room},
                             {"big", battle.big},
                             {"small", battle.small},
                             {"winner", battle.winner},
                             {"eventFrom", battle.event}}));
        const auto& scene = dynamic_cast<MissionScene&>(*game.world().engine.scene());
        EXPECT_EQ(scene.getSceneData()["idxMission"].toInt(), battle.tab);
        const auto* chapter = dynamic_cast<ShowSmallMissionLayer*>(scene.child("chapter"));
        ASSERT_TRUE(chapter);
        EXPECT_EQ(chapter->big, battle.chapter);
        EXPECT_EQ(chapter->visit().cursmall, battle.current);
    }
}

TEST_F(CampaignTest, WhoeverIsSentToALineGetsThere) {
    enterHub();
    game.game().backStack.pushBack("MissionScene", Value::map({{"idxMission", 3}}));
    enterMap(Value::map({{"idxMission", 2}, {"source", Value::map({{"index", 1}})}}));
    EXPECT_EQ(game.runningData()["idxMission"].toInt(), 2);
    EXPECT_TRUE(shows("需通关普通第二章"));
    EXPECT_FALSE(isOpen("enter1")) << "the server would refuse the battle";
    clear(campaign().fuben, {3, 2});
    enterMap(Value::map({{"idxMission", 2}, {"source", Value::map({{"index", 3}})}}));
    EXPECT_TRUE(shows("需通关精英第二章"));
    enterMap(Value::map({{"fightheader", "replay"}, {"big", 1}, {"small", 1}}));
    EXPECT_EQ(game.runningData()["idxMission"].toInt(), 3) << "where the replay was chosen";
}

TEST_F(CampaignTest, FightingAgainStaysOnItsLine) {
    enterHub();
    // Enters the map with the wish to fight the same stage again. The stage is given twice: as the
    // battle's result and inside the original data of the battle.
    const auto again = [&](const char* room, int big, int small) {
        const Value stage = Value::map({{"big", big}, {"small", small}});
        enterMap(Value::map({{"fightheader", room},
                             {"big", big},
                             {"small", small},
                             {"winner", 2},
                             {"eventFrom", "refight"},
                             {"fightOriData", Value::map({{"data", stage}})}}));
    };
    // The refusal keeps the client on the map, so that the next round can start from there. Only
    // the request that was sent matters.
    server.refuse("jyfubenroom#start", 2005);
    again("jyfubenroom", 1, 1);
    EXPECT_EQ(asked("jyfubenroom#start"), R"({"dg":1,"xg":1})");
    server.refuse("tutfubenroom#start", 2005);
    again("tutfubenroom", 1, 5);
    EXPECT_EQ(asked("tutfubenroom#start"), R"({"dg":1,"xg":5})")
        << "the strategy line's first stage, still without a star";
    // With a star on the strategy line's 1-1, the same lesson 1-5 is no longer fought again as a
    // lesson but as that stage, in the line's own room.
    campaign().zwfuben.set_star(1, 1, 1);
    server.refuse("zwfubenroom#start", 2005);
    again("tutfubenroom", 1, 5);
    EXPECT_EQ(asked("zwfubenroom#start"), R"({"dg":1,"xg":1})");
}

TEST_F(CampaignTest, ARefusedBattleLeavesThePanelAsItWas) {
    enterMap();
    tap("chapter1");
    server.refuse("fubenroom#getfubenconf", 2007);
    tap("stage1");
    script.step(1s);
    EXPECT_FALSE(script.find("stagePanel"));
    server.heal();
    tap("stage1");
    server.refuse("fubenroom#start", 2007);
    tap("fight");
    // Used only to wait: healing the server before the request has arrived would let the battle
    // begin.
    asked("fubenroom#start");
    script.step(1s);
    server.heal();
    tap("teams");
    tap("challenge");
    EXPECT_TRUE(untilScene("FightingScene"));
}

TEST_F(CampaignTest, WhoMaySweep) {
    struct Case {
        int star, vip;
        bool cleared, sweeps;
    };
    // Seven stars are enough without any vip level, three need vip 4, and without the second stage
    // neither helps.
    constexpr Case kCases[] = {{7, 0, true, true}, {3, 3, true, false}, {3, 4, true, true}, {7, 9, false, false}};
    enterHub();
    for (const Case& player : kCases) {
        SCOPED_TRACE(ink::join(player.star, ' ', player.vip, ' ', player.cleared));
        game.world().user.vip = player.vip;
        campaign().fuben.set_star(1, 1, player.star);
        // What counts as cleared is set on stage 1-2, not on 1-1, the stage to be swept.
        campaign().fuben.set_star(1, 2, player.cleared ? 1 : -1);
        // Otherwise the request from an earlier case would count for this one.
        server.forgetRequests();
        server.refuse("fubenroom#sao1", 2005);
        enterMap();
        tap("chapter1");
        tap("stage1");
        tap("sweep1");
        script.step(0.3s);
        // Until gives false when the time runs out, so for those who may not sweep, half a second
        // without a request is the expected result.
        EXPECT_EQ(script.until([&] { return !server.requests("fubenroom#sao1").empty(); }, 0.5s), player.sweeps);
    }
}

TEST_F(CampaignTest, ALostConnectionLeadsBackToTheBattle) {
    enterHub();
    // A failed ASSERT in here leaves only the lambda, and the test itself goes on.
    const auto loseConnection = [this] {
        server.cutConnections();
        tap("queding");
        ASSERT_TRUE(untilScene("LoginScene"));
        tap("start");
        // The player comes back to where he was.
        ASSERT_TRUE(untilScene("MissionScene")) << script.tree();
    };
    const auto openStage = [this] {
        // The first time the player is still in the hub. After a lost connection he is already on
        // the map.
        if (game.runningName() == "MainScene") tap("zhuchangjing_fb");
        tap("chapter1");
        tap("stage1");
        ASSERT_TRUE(script.until([this] { return script.find("fight"); }));
    };
    openStage();
    loseConnection();
    // Taken before the first battle. Three starts follow, two of them cut off, and together they
    // may cost the stamina of a single one.
    const int before = game.world().user.caltili();
    // While the board loads, and in the middle of the battle.
    for (const ink::Seconds into : {0.1s, 12.0s}) {
        openStage();
        tap("fight");
        ASSERT_TRUE(untilScene("FightingScene"));
        script.step(into);
        loseConnection();
    }
    openStage();
    tap("fight");
    ASSERT_TRUE(untilScene("FightingScene"));
    EXPECT_EQ(game.world().user.caltili(), before - game.world().rules.constant.integer("FUBEN_BEGIN_TILI"))
        << "it is the same battle";
}

class CampaignLessonTest : public CampaignTest {
 protected:
    // The third argument switches on the lessons, which the other campaign tests go without.
    CampaignLessonTest() : CampaignTest(240, 160, true) {}
};

TEST_F(CampaignLessonTest, TheDeedPassesTheLessonAndOpensTheNext) {
    enterHub();
    const Tutorial& tutorial = game.world().tutorial;
    const auto winPrologue = [this](int stage) {
        server.change(kUser, [stage](server::Player& player) { player.campaign.tutfuben.set_star(1, stage, 7); });
    };
    for (const int stage : {1, 2, 3}) {
        const std::string step = ink::join("tut_1_", stage);
        // Doesn't wait: the lesson must be open as soon as the one before it has passed. The win
        // is set on the server, so passing is waited for.
        EXPECT_TRUE(tutorial.isopen(step));
        winPrologue(stage);
        EXPECT_TRUE(script.until([&] { return tutorial.ispass(step); })) << step;
    }
    EXPECT_TRUE(tutorial.isopen("fuben_1_1"));
}

}  // namespace
}  // namespace shanhe

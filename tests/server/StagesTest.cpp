/*
 * Checks the campaign around its battles on a running server: sweeps, stamina, tries, chests and
 * replays, besides medals and hints that follow from a player's state. A test logs in with play,
 * edits the player directly on the server and then asks as a client would. Messages are read in
 * order, so the sync that an edit causes has to be taken before the next request.
 */
#include "TestClient.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

Value stage(int dg, int xg) {
    return Value::map({{"dg", dg}, {"xg", xg}});
}

/// What the campaign gives beside its battles.
class StagesTest : public ServerTest {
 protected:
    void change(const std::function<void(Player&)>& edit) {
        server->change(kUser, edit);
        // An unread sync would be taken for the reply to the next ask. The edit therefore has to
        // change something that the server sends.
        EXPECT_EQ(receive()["name"], Value("sync"));
    }
    int refusal(const std::string& name, Value data = stage(1, 1)) { return ask(name, std::move(data))["err"].toInt(); }
};

TEST_F(StagesTest, SweepsAreForThoseWhoKnowTheStage) {
    play();
    // Stars are bits: 3 is 1 + 2, two of them, and 7 is 1 + 2 + 4, all of them.
    constexpr int kTwoStars = 3, kAllStars = 7;
    const struct {
        const char* room;
        int star, vip;
        bool allowed;
    } cases[] = {
        {"fubenroom", -1, 4, false},       {"fubenroom", kTwoStars, 3, false},   {"fubenroom", kTwoStars, 4, true},
        {"fubenroom", kAllStars, 0, true}, {"zwfubenroom", kTwoStars, 3, false}, {"zwfubenroom", kAllStars, 0, true},
        {"jyfubenroom", -1, 4, false},     {"jyfubenroom", 1, 0, true},
    };
    // With all stars even vip 0 may sweep; with two, fubenroom refuses vip 3 and allows 4. A star
    // of -1 is refused even at vip 4, and in jyfubenroom one star is enough at vip 0.
    for (const auto& [room, star, vip, allowed] : cases) {
        change([&](Player& player) {
            for (auto* line : {&player.campaign.fuben, &player.campaign.zwfuben, &player.campaign.jyfuben}) {
                line->set_star(1, 1, star);
            }
            player.campaign.fuben.set_star(1, 2, 1);
            player.userinfo.set("vip", vip).set("fujiatili", player.amount("fujiatili") + 1);
        });
        const auto reply = ask(std::string(room) + "#sao1", stage(1, 1));
        EXPECT_EQ(reply["err"].toInt() == 0, allowed) << room << ' ' << star << ' ' << vip;
        EXPECT_EQ(!reply["bonus"].empty(), allowed);
    }
}

TEST_F(StagesTest, AVictoryTakesNoStaminaThatIsntThere) {
    play();
    send("fubenroom#start", stage(1, 1));
    ASSERT_EQ(receive()["data"]["err"].toInt(), 0);
    // He left the battle and spent all he had before he came back to it.
    server->change(kUser, [this](Player& player) {
        // tiliend is the time when stamina is full again, at 300 seconds a point. This puts it two
        // points beyond the whole BASE_TILI, so nothing is left. No sync is read here, because
        // playToTheEnd skips other messages.
        player.userinfo.set("tiliend", server->now() + 300 * testRules().constant.integer("BASE_TILI") + 600);
    });
    ASSERT_EQ(playToTheEnd("fubenroom")["winner"].toInt(), 1);
    EXPECT_GE(ask("loading#loadplayerinfo")["userinfo"]["fujiatili"].toInt(), 0);
}

TEST_F(StagesTest, GrantedStaminaFillsUpWhatWouldGrowBack) {
    play();
    const auto now = server->now();
    change([now](Player& player) { player.userinfo.set("tiliend", now + 300 * 30).set("fujiatili", 10); });
    auto user = ask("loading#loadplayerinfo")["userinfo"];
    // 30 points were missing and 10 stood on top, so 20 are still missing and nothing is on top.
    // The 60 added below fill those 20 and leave 40.
    EXPECT_EQ(user["tiliend"].integer(), now + 300 * 20);
    EXPECT_EQ(user["fujiatili"].toInt(), 0);
    change([](Player& player) { player.add("fujiatili", 60); });
    user = ask("loading#loadplayerinfo")["userinfo"];
    EXPECT_LE(user["tiliend"].integer(), server->now());
    EXPECT_EQ(user["fujiatili"].toInt(), 40) << "what is left stands on top";
}

TEST_F(StagesTest, TheCupMedalStandsWhereThePlayerDoes) {
    play();
    const auto lvl = [this] { return ask("loading#loadmedal")["medalinfo"][15]["lvl"].toInt(); };
    EXPECT_EQ(lvl(), 0) << "not a cup yet";
    const Value& ends = testRules().table("pvprankconf")["duan"];
    // Reaching the end of a step already counts for the next: the cup at ends[3] gives level 4.
    // The values go down, so the medal has to fall with the player too.
    for (const int climbed : {20, 3, 0}) {
        change(
            [&](Player& player) { player.records.child("pvprank").set("cup", climbed ? ends[climbed].toInt() : 1); });
        EXPECT_EQ(lvl(), climbed + 1);
    }
}

TEST_F(StagesTest, TheCupStandsFirstInEveryTeam) {
    play();
    const auto medals = [this](int teamno) {
        std::vector<int> cids;
        // change serves only to read here, so no sync is awaited.
        server->change(kUser, [&](Player& player) { cids = player.force.getTeamMedal(teamno); });
        return cids;
    };
    EXPECT_EQ(medals(1), std::vector{15}) << "before any is won";
    const struct {
        Value sent;
        std::vector<int> kept;
    } cases[]{{Value::list({15, 0, 4}), {15, 0, 4}},
              {Value::list({0, 3, 4}), {15, 3, 4}},
              {Value::list({3, 4, 5}), {15, 3, 4}},
              {Value::list({3, 15, 4}), {15, 3, 4}}};
    // 15 takes the place of a leading 0, comes to the front from further back, or pushes the
    // others along until the last one, 5, falls out.
    for (const auto& [sent, kept] : cases) {
        ask("force#setteammedal", Value::map({{"teamno", 2}, {"medals", sent}}));
        EXPECT_EQ(medals(2), kept) << ink::toJson(sent);
    }
}

TEST_F(StagesTest, NothingCallsToALockedDoor) {
    play();
    const auto calls = [this](int lvl) {
        bool found = false;
        change([&](Player& player) {
            player.userinfo.set("lvl", lvl).set("coin", 1000000);
            for (const auto& [cid, skill] : player.force.getallskills()) player.force.addsm(skill.id, 1000);
        });
        // A second call, so that the tips are looked at once the first change is finished. M
        // follows L, so the range between the two bounds holds exactly the keys that begin with
        // H:SKILL.
        server->change(kUser, [&](Player& player) {
            found = player.tips.lower_bound("H:SKILL") != player.tips.lower_bound("H:SKILM");
        });
        return found;
    };
    EXPECT_FALSE(calls(4));
    EXPECT_TRUE(calls(5));
}

TEST_F(StagesTest, AChapterWaitsForItsLevel) {
    play();
    change([](Player& player) {
        for (int xg = 1; xg <= player.campaign.fuben.get_dg_xg_count(1); ++xg) player.campaign.fuben.set_star(1, xg, 7);
    });
    // All stars in chapter 1 are not enough while the level is too low.
    EXPECT_EQ(refusal("fubenroom#start", stage(2, 1)), 2007);
    change([](Player& player) { player.userinfo.set("lvl", testRules().constant.fubenLvlLock(2)); });
    send("fubenroom#start", stage(2, 1));
    EXPECT_EQ(receive()["data"]["err"].toInt(), 0);
}

TEST_F(StagesTest, ATenfoldSweepLastsAsLongAsTheStamina) {
    play();
    change([&](Player& player) {
        player.campaign.fuben.set_star(1, 1, 7);
        player.campaign.fuben.set_star(1, 2, 7);
        // Leaves 20 points. Three runs at 6 take 18, and the remaining 2 can't pay for another.
        player.userinfo.set("tiliend", server->now() + 300 * (testRules().constant.integer("BASE_TILI") - 20));
    });
    const auto swept = ask("fubenroom#sao10", stage(1, 1));
    EXPECT_EQ(swept["totalbonus"].size(), 3u) << "each run costs 6";
    EXPECT_EQ(ask("fubenroom#sao1", stage(1, 1))["err"].toInt(), 2005);
}

TEST_F(StagesTest, EliteTriesAreCountedAndSold) {
    play();
    change([](Player& player) { player.campaign.jyfuben.set_star(1, 1, 7); });
    EXPECT_EQ(ask("jyfubenroom#enterroom")["count"].toInt(), 30);
    // Three tries are sold at once and 30 is the limit: at 30, 29 and 28 they would go over it,
    // and at 27 they fit.
    for (int tries = 0; tries < 3; ++tries) {
        EXPECT_FALSE(ask("jyfubenroom#enterroom")["canbuy"]) << "three more have no room";
        EXPECT_EQ(refusal("jyfubenroom#buy", {}), 2014);
        EXPECT_EQ(ask("jyfubenroom#sao1", stage(1, 1))["err"].toInt(), 0);
    }
    EXPECT_TRUE(ask("jyfubenroom#enterroom")["canbuy"]);
    const auto bought = ask("jyfubenroom#buy");
    EXPECT_EQ(bought["count"].toInt(), 30);
    EXPECT_FALSE(bought["canbuy"]);
    EXPECT_EQ(bought["sync"]["userinfo"]["yuanbao"].toInt(), 490);
    server->advance(std::chrono::hours(24));
    EXPECT_EQ(ask("jyfubenroom#enterroom")["count"].toInt(), 30) << "a new day";
}

TEST_F(StagesTest, AChestOpensOnce) {
    play();
    EXPECT_EQ(refusal("fubenroom#req", Value::map({{"dg", 1}, {"index", 1}})), 2007);
    // 1 means that the chest can be opened, and opening it leaves 0. The refusals tell the other
    // states apart: 2007 before it is earned, 2008 once it is taken.
    change([](Player& player) { player.campaign.fuben.set("s1-1", 1); });
    const auto opened = ask("fubenroom#req", Value::map({{"dg", 1}, {"index", 1}}));
    EXPECT_FALSE(opened["bonus"].empty());
    EXPECT_EQ(opened["sync"]["fubeninfo"]["s1-1"], Value(0));
    EXPECT_EQ(refusal("fubenroom#req", Value::map({{"dg", 1}, {"index", 1}})), 2008);
}

TEST_F(StagesTest, EveryStageHasAClearToWatch) {
    play();
    for (const std::string room : {"fubenroom", "zwfubenroom"}) {
        // The player has never fought on this stage, so the single replay can't be his own.
        const auto replay = ask(room + "#replay", stage(4, 2))["replay"];
        ASSERT_EQ(replay.size(), 1u) << room;
        EXPECT_TRUE(replay[1]["jingdian"]);
        auto wanted = stage(4, 2);
        ask(room + "#play", wanted.set("id", replay[1]["id"]));
        // ask has taken the reply to #play; the replay itself follows as separate messages up to
        // replay#gameover.
        const auto start = receive();
        EXPECT_EQ(start["name"], Value("replay#initok"));
        EXPECT_TRUE(start["data"]["islookon"]);
        Value last;
        while (last["name"].text() != "replay#gameover") last = receive();
        EXPECT_EQ(last["data"]["winner"].toInt(), 1);
    }
}

}  // namespace
}  // namespace shanhe::server

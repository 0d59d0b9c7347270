/*
 * Plays a group's shared dungeon with two members, in a world inside the test and without
 * connections. change() edits the group through an Action and keeps it, while ask() and send()
 * pass requests by name as a client would. The group pays for chapters out of its huoyuedu, and
 * what a boss has lost is stored with the group, so each member meets the same wounds. A battle
 * itself runs in bpfubenroom until a gameresult message ends it. Daily limits are tested by moving
 * the clock with control.advance().
 */
#include "server/company/GuildDungeon.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "TestWorld.h"
#include "server/company/Neighbours.h"

namespace shanhe::server {
namespace {

Value index(int dg) {
    return Value::map({{"index", dg}});
}
Value stage(int dg, int xg) {
    return Value::map({{"dg", dg}, {"xg", xg}});
}

/// Liu Bei leads a group, to which Sun Quan belongs. Both have strong teams.
struct GuildDungeonTest : testing::Test, TestWorld {
    // liu and sun stand at the end of the struct but are initialised before this body runs. Both
    // get the first neighbour's force, which wins the battles below when the computer plays it.
    // The group does not exist yet; the first change() makes it.
    GuildDungeonTest() {
        for (Player* player : {&liu, &sun}) {
            player->force = neighbourForce(neighbour(1, world.rules), world.rules);
            player->userinfo.set("lvl", 80);
        }
        change([this](Action& action, Guild& guild) {
            joinGuild(action, guild, uidOf(liu), Guild::kLeader);
            joinGuild(action, guild, uidOf(sun));
        });
    }

    static std::string uidOf(const Player& player) { return player.userinfo["userid"].text(); }
    void change(const std::function<void(Action&, Guild&)>& edit) {
        Action action(world);
        // The edit works on a copy, or on a new group with 5000 activity if there is none. Nothing
        // lasts until keepGuild() hands the copy to the action and keep() succeeds.
        Guild guild = guildById(world, kId).value_or(Guild{.id = kId, .name = "桃园", .huoyuedu = 5000});
        edit(action, guild);
        keepGuild(action, guild);
        ASSERT_TRUE(action.keep());
    }
    /// Somebody takes this much from a chapter's boss, in hundredths.
    void strike(Player& player, int dg, int share) {
        change([&](Action& action, Guild& guild) {
            // The dungeon is read out of the group, so a blow counts only once keepIn() has
            // written it back; change() then keeps the group.
            auto dungeon = GuildDungeon::of(guild);
            // The share is one of the present boss's full health, not of what is left: 40 takes
            // two fifths of the whole, whatever came before.
            const int health = bossHealth(world.rules, dg, dungeon.chapter(dg).boss);
            strikeBoss(action, guild, dungeon, uidOf(player), dg, health * share / 100);
            dungeon.keepIn(guild);
            const auto told = action.takeMessages(&player == &liu ? sun : liu);
            EXPECT_EQ(told.size(), 1u) << "the others' open pages show it";
        });
    }
    int refusal(Player& player, const std::string& name, Value data = {}) {
        // An answer without err reads as 0, so 0 means that the request was granted.
        return ask(player, name, std::move(data))["err"].toInt();
    }
    int healthLeft(Player& player) {
        // This and progress() look at the first chapter only: the health of the boss whose turn it
        // is, and the percentage done.
        return ask(player, "bangpai#getfubenconf", Value::map({{"dg", 1}}))["guandata"]["hero"]["hp"].toInt();
    }
    int progress(Player& player) { return ask(player, "bangpai#enterfuben")["fubenlist"][1]["progress"].toInt(); }
    /// Lets the computer play for him to the end.
    Value result(Player& player) {
        auto messages = send(player, "bpfubenroom#auto");
        // Up to 200 turns of five seconds are played. If no result comes, the empty Value reads as
        // winner 0, and the caller's check fails.
        for (int turn = 0; turn < 200; ++turn) {
            for (const Value& message : messages) {
                if (message["name"].text() == "bpfubenroom#gameresult") return message["data"];
            }
            control.advance(std::chrono::seconds(5));
            messages = send(player, "bpfubenroom#wake");
        }
        return {};
    }

    static constexpr std::int64_t kId = 500;
    const int pay = world.rules.constant.integer("BPFUBEN_COIN_BONUS");
    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
};

TEST_F(GuildDungeonTest, OfficersPayForChaptersOnce) {
    EXPECT_TRUE(ask(sun, "bangpai#enterfuben")["fubenlist"].empty());
    // The refusals differ by reason: no officer, a chapter before its turn, a chapter that does
    // not exist, one already open, and a reset before the chapter is done.
    EXPECT_EQ(refusal(sun, "bangpai#fubenopen", index(1)), 2044);
    EXPECT_EQ(refusal(liu, "bangpai#fubenopen", index(2)), 2095);
    EXPECT_EQ(refusal(liu, "bangpai#fubenopen", index(19)), 2007);
    EXPECT_EQ(refusal(liu, "bangpai#fubenopen", index(1)), 0);
    EXPECT_EQ(refusal(liu, "bangpai#fubenopen", index(1)), 2096);
    EXPECT_EQ(refusal(liu, "bangpai#fubenreset", index(1)), 2094);
    // The first chapter cost 1000 of the 5000, and the refused requests cost nothing.
    EXPECT_EQ(ask(liu, "bangpai#fubenlist")["huoyuedu"].toInt(), 4000);
    // The second chapter costs 1200, so 1199 is just too little.
    change([](Action&, Guild& guild) { guild.huoyuedu = 1199; });
    EXPECT_EQ(refusal(liu, "bangpai#fubenopen", index(2)), 2091);
    // With 1200 the next chapter could be paid, which the last boss waits for; with less, progress
    // would stop at 99.
    change([](Action&, Guild& guild) { guild.huoyuedu = 1200; });
    for (int boss = 1; boss <= GuildDungeon::kBosses; ++boss) strike(sun, 1, 100);
    EXPECT_EQ(progress(liu), 100);
    EXPECT_EQ(refusal(liu, "bangpai#fubenreset", index(1)), 0);
    EXPECT_EQ(progress(liu), 0);
}

TEST_F(GuildDungeonTest, MembersShareTheBossesWounds) {
    ask(liu, "bangpai#fubenopen", index(1));
    const int health = healthLeft(liu);
    strike(liu, 1, 40);
    // Whole numbers round the blow and the health, hence the tolerance of 2.
    EXPECT_NEAR(healthLeft(sun), health * 0.6, 2);

    // He begins, logs in anew, and goes on. The others' open pages show it each time.
    for (const std::string request : {"bangpai#start", "login#login", "bangpai#start"}) {
        // The action is built by hand because the messages to Liu have to be looked at before it
        // is kept.
        Action action(world);
        const Value first = stage(1, 1);
        Call call{action, world, action.edit(sun), request, first};
        ASSERT_EQ(world.features.requests.at(request)(call)["err"].toInt(), 0);
        EXPECT_EQ(action.takeMessages(liu).size(), 1u) << request;
        ASSERT_TRUE(action.keep());
        const Value seen = ask(liu, "bangpai#enterfuben")["fubenlist"][1];
        // While he fights, the chapter names him. Logging in anew ends that fight and clears the
        // name until he starts again.
        EXPECT_EQ(seen["uinfo"]["uid"].text(), request == "bangpai#start" ? uidOf(sun) : "");
    }
    EXPECT_EQ(ask(liu, "bangpai#fubenlist")["uid"].text(), uidOf(sun));
    EXPECT_EQ(refusal(liu, "bangpai#start", stage(1, 1)), 2092) << "one at a time";
    const auto coin = sun.amount("coin");
    const Value won = result(sun);
    ASSERT_EQ(won["winner"].toInt(), 1);
    EXPECT_EQ(won["mybonus"][1]["coin"].toInt(), pay);
    EXPECT_EQ(sun.amount("coin"), coin + pay);
    // One boss of three has fallen, which makes 33 percent.
    EXPECT_EQ(progress(liu), 33);
    EXPECT_EQ(guildById(world, kId)->logs[1]["t"].toInt(), 5);
    EXPECT_EQ(refusal(liu, "bangpai#start", stage(1, 1)), 2093) << "he has fallen";

    // The two starts above cost him one fight, not two, so two more are granted today and the next
    // is refused. mycount tells how many are left.
    for (int fight = 2; fight <= 3; ++fight) {
        ASSERT_EQ(refusal(sun, "bangpai#start", stage(1, 2)), 0);
        send(sun, "bpfubenroom#lose");
    }
    EXPECT_EQ(refusal(sun, "bangpai#start", stage(1, 2)), 2006);
    EXPECT_EQ(ask(sun, "bangpai#enterfuben")["mycount"].toInt(), 0);
    control.advance(std::chrono::hours(24));
    EXPECT_EQ(ask(sun, "bangpai#enterfuben")["mycount"].toInt(), 3);
}

TEST_F(GuildDungeonTest, TheLastBossHoldsOutUntilTheNextChapterCanBePaid) {
    const auto gather = [this](int activity) { change([=](Action&, Guild& guild) { guild.huoyuedu = activity; }); };
    ask(liu, "bangpai#fubenopen", index(1));
    // One less than the next chapter's price, so the first two bosses fall as usual but the third
    // does not.
    gather(1199);
    strike(sun, 1, 100);
    strike(sun, 1, 100);
    int before = progress(sun);
    strike(sun, 1, 100);
    EXPECT_GT(progress(sun), before) << "every battle tells";
    // Each of these blows is worth a full boss, and still the chapter stays one percent short.
    for (int battle = 0; battle < 100; ++battle) strike(sun, 1, 100);
    EXPECT_EQ(progress(sun), 99);
    gather(1200);
    // Once the price is there, a hundredth of his health is enough to finish him.
    strike(sun, 1, 1);
    EXPECT_EQ(progress(sun), 100);
}

TEST_F(GuildDungeonTest, TheDaysTasksStayAsTheyBegan) {
    const auto isOffered = [this] {
        // Number 16 is the task that depends on the dungeon. The list is asked for anew at each
        // call, so a change during the day would be seen.
        const auto tasks = ask(sun, "dialytask#enter")["tasks"].items();
        return std::ranges::any_of(tasks, [](const Value& task) { return task["index"].toInt() == 16; });
    };
    const auto sleep = [this] { control.advance(std::chrono::hours(24)); };
    sleep();
    EXPECT_FALSE(isOffered()) << "there is nobody to fight";
    ask(liu, "bangpai#fubenopen", index(1));
    // The chapter is open now, but today's list was made without it; the task appears tomorrow.
    EXPECT_FALSE(isOffered());
    sleep();
    EXPECT_TRUE(isOffered());
    // 4000 activity is left after the opening, so the third boss falls as well. The task stays
    // until the day ends, though nobody is left to fight.
    for (int boss = 1; boss <= GuildDungeon::kBosses; ++boss) strike(liu, 1, 100);
    EXPECT_TRUE(isOffered());
    sleep();
    EXPECT_FALSE(isOffered());
}

TEST_F(GuildDungeonTest, WhoeverIsThrownOutFightsForHimself) {
    ask(liu, "bangpai#fubenopen", index(1));
    ASSERT_EQ(refusal(sun, "bangpai#start", stage(1, 1)), 0);
    change([&](Action& action, Guild& guild) { leaveGuild(action, guild, uidOf(sun)); });
    EXPECT_FALSE(ask(liu, "bangpai#enterfuben")["fubenlist"][1].has("uinfo")) << "the way is free";
    const auto coin = sun.amount("coin");
    // The battle goes on and pays him as usual, but the group's boss loses nothing by it, as the
    // progress below shows.
    ASSERT_EQ(result(sun)["winner"].toInt(), 1);
    EXPECT_EQ(sun.amount("coin"), coin + pay);
    EXPECT_EQ(progress(liu), 0);
    EXPECT_EQ(refusal(sun, "bangpai#enterfuben"), 2042);
    EXPECT_EQ(refusal(sun, "bangpai#start", stage(1, 1)), 2042);
}

TEST_F(GuildDungeonTest, ShardsGoToThoseWhoAsked) {
    ask(liu, "bangpai#fubenopen", index(1));
    const auto wish = [&](Player& player, int kingdom) {
        // One wish for each of four kingdoms, counted from 1. All messages are returned, since the
        // push after the answer matters too.
        auto wishes = Value::list({false, false, false, false});
        return send(player, "bangpai#setpref", Value::map({{"mypref", wishes.set(kingdom, true)}}));
    };
    const auto answers = wish(liu, 2);
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_EQ(answers[1]["name"].text(), "bangpai#reload") << "his client passes over this one";
    wish(sun, 2);
    const auto letters = [](const Player& player) { return player.records["mail"].size(); };
    const std::size_t before = letters(sun);
    for (int boss = 1; boss <= GuildDungeon::kBosses; ++boss) strike(sun, 1, 100);
    // The finished chapter brought 20 shards for the kingdom both had asked for. Shared between
    // two that makes 10 each, sent in a single letter.
    ASSERT_EQ(letters(sun), before + 1);
    // Shu's weapon.
    EXPECT_EQ(sun.records["mail"][1]["bonus"], rewardsValue({{.kind = "em", .id = 4, .count = 10}}));

    Value left = ask(sun, "bangpai#getpref");
    // fenpei counts who asked for each kingdom and totalem what is still in store: the second
    // kingdom's 20 are gone, the others untouched.
    EXPECT_EQ(left["fenpei"], Value::list({0, 2, 0, 0}));
    EXPECT_EQ(left["totalem"], Value::list({20, 0, 20, 20}));
    EXPECT_EQ(left["em"][7].toInt(), 20);
    // A wish also reaches what is already in store: as the only one to ask, he gets all 20 at
    // once, without another battle.
    wish(sun, 3);
    EXPECT_EQ(letters(sun), before + 2) << "nobody else wanted these";
    EXPECT_EQ(ask(sun, "bangpai#getpref")["totalem"][3].toInt(), 0);
}

TEST_F(GuildDungeonTest, TheComputersLordsFightToo) {
    change([&](Action& action, Guild& guild) { leaveGuild(action, guild, uidOf(sun)); });
    constexpr int kFirst = 1;
    {
        // change() edits the test's own group only, so the computer's group goes through the same
        // steps here.
        Action action(world);
        Guild guild = *guildById(world, kFirst);
        joinGuild(action, guild, uidOf(sun));
        keepGuild(action, guild);
        ASSERT_TRUE(action.keep());
    }
    ASSERT_EQ(ask(sun, "bangpai#enterfuben")["fubenlist"].size(), 1u) << "the leader has opened the first chapter";
    // 600 steps of six minutes make 60 hours. The world ticks after each step, so the computer's
    // lords can act many times along the way.
    for (int step = 0; step < 600; ++step) {
        control.advance(std::chrono::minutes(6));
        world.tick();
    }
    // Sun has not fought at all, so two bosses of three are the work of the others.
    EXPECT_EQ(progress(sun), 66) << "the last boss is left to him";
}

}  // namespace
}  // namespace shanhe::server

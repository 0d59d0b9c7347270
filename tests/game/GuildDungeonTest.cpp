/*
 * Plays the guild scene as a member of a neighbour's group and checks what the open page does when
 * a battle, a refusal, a pushed message or a new day changes things under it. The tests begin with
 * enterGroup, which puts the player into the group on the server before the scene opens. From
 * there they set answers or refusals, tap, and wait with script.until for a node, a text or a
 * count of requests. A count taken before a step and compared after it shows whether the page has
 * asked the server again.
 */
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "player/User.h"
#include "server/company/Neighbours.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

/// A member of a group that the computer leads.
class GuildDungeonTest : public GameTest {
 protected:
    void enterGroup() {
        enterHub();
        // Group and level change in one call, so level 80 on the client is the sign that the whole
        // change has been made.
        server.change(kUser, [](server::Player& player) {
            player.force = server::neighbourForce(server::neighbour(1, testRules()), testRules());
            player.userinfo.set("lvl", 80);
        });
        ASSERT_TRUE(script.until([&] { return game.world().user.lvl == 80; }));
        game.game().server.send("bangpai#kuaisushenqing");
        ASSERT_TRUE(script.until([&] { return !server.requests("bangpai#kuaisushenqing").empty(); }));
        game.enterScene("ArmyGroupScene");
        tap("gonghuifuben");
        // A failed ASSERT leaves only this method; the test that called it goes on. With go1
        // there, a test may tap a chapter at once.
        ASSERT_TRUE(script.until([&] { return script.find("go1"); })) << script.tree();
    }
    void challenge() {
        tap("go1");
        tap("challenge");
        ASSERT_TRUE(untilScene("FightingScene"));
    }
    /// Lets the computer play on until the player is back with his group.
    void fightOn() {
        game.game().server.send("bpfubenroom#auto");
        // The condition itself moves the server's clock: 5 s pass with each look, so the battle
        // gets on faster than the script's own time.
        const auto isBack = [&] {
            server.advance(5s);
            return game.runningName() == "ArmyGroupScene";
        };
        ASSERT_TRUE(script.until(isBack, 900s));
    }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
    void tell(const char* name, Value data = Value::map()) {
        server.push(Value::map({{"name", name}, {"data", std::move(data)}}), kUser);
    }
};

TEST_F(GuildDungeonTest, ABattleLeadsBackToTheDungeon) {
    enterGroup();
    // Taken before the enemy's board opens, so that the comparison after the refusal shows whether
    // the board has touched the player's own cards.
    const Value own = game.world().force.getallcards().begin()->second.value();
    const std::size_t cards = game.world().force.getallcards().size();
    server.refuse("bangpai#start", 2092);
    tap("go1");
    tap("challenge");
    EXPECT_TRUE(shows("有成员正在这里作战，请稍候"));
    EXPECT_EQ(game.world().force.getallcards().begin()->second.value(), own) << "the enemy's board shows a copy";
    EXPECT_EQ(game.world().force.getallcards().size(), cards);
    server.heal();
    // The scene still hears its own messages.
    tap("challenge");
    ASSERT_TRUE(untilScene("FightingScene"));
    // Read inside the battle and before fightOn, so the difference afterwards is the bonus alone,
    // and the request count below covers only the return.
    const auto coin = game.world().user.coin;
    const std::size_t before = asked("bangpai#enterfuben");
    fightOn();
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    EXPECT_EQ(game.world().user.coin, coin + game.world().rules.constant.integer("BPFUBEN_COIN_BONUS"));
    ASSERT_TRUE(script.until([&] { return script.find("go1"); })) << "the dungeon's page, not the first one";
    EXPECT_EQ(asked("bangpai#enterfuben"), before + 1);
}

TEST_F(GuildDungeonTest, ThePageOutlivesWhatLayOverIt) {
    enterGroup();
    // go1 must be found again after either popup, so closing one may not take the page along.
    for (const auto& [button, popup] : {std::pair("jianglishenqing", "wishes"), std::pair("go1", "enemyBoard")}) {
        tap(button);
        tapAway(popup);
        script.step(0.5s);
        EXPECT_TRUE(script.find("go1")) << popup;
    }
}

TEST_F(GuildDungeonTest, TheOpenPageFollowsTheOthers) {
    enterGroup();
    const auto chapters = [](const Value& rows) { return Value::map({{"mycount", 3}, {"fubenlist", rows}}); };
    const auto row = [](int progress) { return Value::map({{"progress", progress}}); };
    // The news below carries no data. The page can learn of the 100% only by asking again, so the
    // answer has to be in place first.
    server.answer("bangpai#enterfuben", chapters(Value::list({row(100), row(0)})));
    tell("bangpai#fubennews");
    EXPECT_TRUE(shows("100%"));
    tap("go1");
    script.step(0.5s);
    EXPECT_EQ(asked("bangpai#getfubenconf"), 0u) << "nobody is left to fight there";
    tap("go2");
    // The finished first chapter asked for nothing and the second, at 0, asks once, so the total
    // is 1.
    EXPECT_TRUE(script.until([&] { return asked("bangpai#getfubenconf") == 1; }));
}

TEST_F(GuildDungeonTest, ANewDayBringsNewTriesAndWorship) {
    enterGroup();
    // Set before the clock moves, because the page asks when the day changes; mycount 2 then reads
    // as 2/3.
    server.answer("bangpai#enterfuben", Value::map({{"mycount", 2}, {"fubenlist", Value::list()}}));
    server.advance(24h);
    EXPECT_TRUE(shows("剩余挑战次数：2/3"));

    tap("gonghuixinxi");
    tap("gonghuidongtai");
    ASSERT_TRUE(script.until([&] { return script.find("guildLog"); }));
    const std::size_t before = asked("bangpai#enter");
    server.advance(24h);
    // Waits until the client's clock has followed the server's to within a minute. Without this
    // the next check could pass merely because the client had not yet noticed the new day.
    ASSERT_TRUE(script.until([&] { return game.world().user.ostime() > server.now() - 60; }));
    // Here until is meant to run out: a whole second without a new request. The request comes once
    // the log is closed.
    EXPECT_FALSE(script.until([&] { return asked("bangpai#enter") > before; }, 1s)) << "what he reads stays";
    tapAway("guildLog");
    EXPECT_TRUE(script.until([&] { return asked("bangpai#enter") > before; }));
}

TEST_F(GuildDungeonTest, WhoeverIsThrownOutInBattleComesBackToNoGroup) {
    enterGroup();
    challenge();
    // A bpid of 0 stands for no group. It changes during the battle, so the scene to which he
    // returns must not rely on what it knew before.
    server.change(kUser, [](server::Player& player) { player.userinfo.set("bpid", 0).set("bpname", ""); });
    tell("bangpai#reload");
    fightOn();
    EXPECT_TRUE(script.until([&] { return script.find("ApplyItem"); })) << script.tree();
    EXPECT_FALSE(script.find("gonghuifuben"));
}

TEST_F(GuildDungeonTest, WishesPassOverTheirOwnEcho) {
    enterGroup();
    tap("jianglishenqing");
    server.refuse("bangpai#setpref", 2044);
    tap("wish2");
    // The first getpref belongs to the opening of the popup, the second to the refusal. The wait
    // also lasts until the popup has stopped asking, or the next tap would be lost.
    ASSERT_TRUE(script.until([&] {
        return asked("bangpai#getpref") == 2 && !game.world().server.isAsking(*script.find("wishes"));
    })) << "a tap while it asks counts for nothing";
    server.heal();
    tap("wish2");
    ASSERT_TRUE(script.until([&] { return asked("bangpai#getpref") == 3; }));
    // wish2 sets the second of four flags. The refused try has left no trace, or the flag would
    // have been switched back to false.
    EXPECT_EQ(server.requests("bangpai#setpref").back().content["data"]["mypref"],
              Value::list({false, true, false, false}));
    // Taking the echo for news would rebuild the scene within this second, and the popup would be
    // gone.
    script.step(1s);
    EXPECT_TRUE(script.find("wishes")) << "the scene hasn't begun anew";
    const std::size_t before = asked("bangpai#enter");
    tell("bangpai#reload");
    EXPECT_TRUE(script.until([&] { return asked("bangpai#enter") > before; })) << "the next one counts";
}

TEST_F(GuildDungeonTest, WhoeverIsThrownOutWhileHeWishesSeesIt) {
    enterGroup();
    tap("jianglishenqing");
    server.refuse("bangpai#setpref", 2042);
    // Refused and held together: the refusal waits on the server while the reload overtakes it.
    server.hold("bangpai#setpref");
    tap("wish2");
    ASSERT_TRUE(script.until([&] { return asked("bangpai#setpref") == 1; }));
    server.change(kUser, [](server::Player& player) { player.userinfo.set("bpid", 0).set("bpname", ""); });
    tell("bangpai#reload");
    // The client must know that it has no group before heal(), or the test would not cover a wish
    // that ends after the expulsion.
    ASSERT_TRUE(script.until([&] { return game.world().user.bpid == 0; }));
    script.step(0.5s);
    server.heal();
    EXPECT_TRUE(script.until([&] { return script.find("ApplyItem"); })) << script.tree();
}

TEST_F(GuildDungeonTest, TheWarShowsWhenTheServerOpensIt) {
    enterGroup();
    tap("gonghuizhan");
    script.step(1s);
    EXPECT_EQ(asked("bangpai#enterhall"), 0u);

    const auto uid = game.world().user.userid;
    // Builds the hall's answer; only the relay's list varies, and a userid in it means that this
    // player has signed up.
    const auto hall = [&](const Value& relay) {
        return Value::map({{"state", 1}, {"baominglist", Value::map({{"pvp", Value::list()}, {"arena", relay}})}});
    };
    tell("bangpai#enterhall", hall(Value::list()));
    ASSERT_TRUE(script.until([&] { return script.find("arena"); }));
    server.refuse("bangpai#baoming", 2044);
    // The sign-up is refused, yet the hall now lists him. The text can therefore come only from
    // asking the hall again, not from the tap itself.
    server.answer("bangpai#enterhall", hall(Value::list({uid})));
    tap("arena");
    ASSERT_TRUE(shows("已报名")) << "the page follows the server also after a refusal";
    tap("pvp");
    script.step(0.5s);
    // Still the one refused request: whoever is in the relay's list can't sign up for the other
    // fight.
    EXPECT_EQ(asked("bangpai#baoming"), 1u);

    tell("bangpai#enterhall", Value::map({{"state", 2}, {"cancel", true}}));
    ASSERT_TRUE(shows("报名人数不足，本轮会战取消"));
    // Only the arena list has a name in it, so seeing that name without choosing a list shows
    // which one opens first.
    server.answer("bangpai#baominglist",
                  Value::map({{"arena", Value::list({Value::map({{"nickname", "车轮手"}, {"lvl", 9}})})}}));
    tap("dianjichakan");
    EXPECT_TRUE(shows("车轮手")) << "it begins with the relay";
}

}  // namespace
}  // namespace shanhe

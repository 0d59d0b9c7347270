/*
 * Plays the token screens against a real test server: the bag, the plain and the lucky joining of
 * two tokens, breaking, and the shop. A test sets what the player owns on the server, waits until
 * the game has heard of it, taps as a player would, and then compares the words and sockets on
 * screen with the requests that the server noted. Held, refused or prepared answers let a test
 * look at the moment between a request and its answer.
 */
#include <algorithm>
#include <map>

#include "core/Switches.h"
#include "player/Force.h"
#include "player/User.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using ink::join, ink::Node, ink::Value;

constexpr char kJoin[] = "force#tokencompound", kBreak[] = "force#tokendecomposes";

class TokensTest : public GameTest {
 protected:
    /// Enters the token hub with nothing but these tokens, by level and count.
    void open(int tab, std::vector<std::pair<int, int>> tokens) {
        enterHub();
        own(std::move(tokens));
        game.enterScene("TokenScene", Value::map({{"tab", tab}}));
        ASSERT_TRUE(script.until([&] { return script.find("tabBag"); })) << script.tree();
    }
    void own(std::vector<std::pair<int, int>> tokens) {
        server.change(kUser, [&](server::Player& player) {
            // The loop walks a separate copy, because deltoken takes entries out of the force
            // meanwhile.
            const auto before = player.force.getalltokens();
            for (const auto& [cid, token] : before) player.force.deltoken(cid);
            for (const auto& [lvl, count] : tokens) server::giveTokens(player, lvl, count);
        });
        // He may own as many others until the news comes.
        std::map<int, int> expected(tokens.begin(), tokens.end());
        // Compares level by level, so {9: 2, 12: 1} has to match exactly. Name each level once and
        // with a count above zero: the map keeps only the first of two equal levels, and held
        // never contains an empty one, so the wait could not succeed.
        ASSERT_TRUE(script.until([&] {
            std::map<int, int> held;
            for (const auto& [cid, token] : game.world().force.getalltokens()) ++held[token.lvl];
            return held == expected;
        }));
    }
    /// The words on a node inside another one; nothing where either isn't seen.
    std::string words(const char* outer, const char* inner) {
        Node* node = script.find(outer);
        Node* child = node ? node->child(inner) : nullptr;
        return child && child->visible() ? child->text() : "";
    }
    // Counts from the start of the test, not since the last call.
    std::size_t asked(const char* request) { return server.requests(request).size(); }
    bool holds(const char* socket, int lvl) {
        Node* node = script.find(socket);
        return node && node->child(join("token", lvl));
    }
    // The socket has to be on screen, as its node is used directly; holds() just answers false
    // without one.
    bool isEmpty(const char* socket) { return script.find(socket)->children().empty(); }
};

TEST_F(TokensTest, TheBagCountsWhatCanBeUsedAndKeepsItsSelection) {
    open(1, {{9, 2}, {12, 1}});
    EXPECT_EQ(words("token9", "count"), "x2");
    EXPECT_EQ(words("token1", "count"), "");
    EXPECT_TRUE(script.shows("战斗加成 : 主公加血0.1%"));
    tap("token12");
    EXPECT_TRUE(shows("战斗加成 : 主公加血1.2%，卡牌加血3.0%"));
    EXPECT_FALSE(script.shows("卡牌加攻"));
    server.change(kUser, [](server::Player& player) { server::lockTokens(player, 9, 2); });
    // The lock is made on the server, so the bag is looked at only after both tokens of level 9
    // are locked in the game too.
    ASSERT_TRUE(script.until([&] {
        const auto& tokens = game.world().force.getalltokens();
        return std::ranges::count_if(tokens, [](const auto& entry) { return !entry.second.canuse; }) == 2;
    }));
    tap("tabFurnace");
    EXPECT_TRUE(shows("敬请期待！"));
    EXPECT_FALSE(script.find("bag"));
    tap("tabBag");
    EXPECT_EQ(words("token9", "count"), "") << "all are locked";
    // Level 12 is still selected after the visit to the other tab.
    EXPECT_TRUE(script.shows("主公加血1.2%"));
}

TEST_F(TokensTest, TwoTokensBecomeOne) {
    open(3, {{17, 3}, {4, 1}, {18, 2}});
    tap("work");
    EXPECT_TRUE(shows("请先放入两枚令牌"));
    tap("level4");
    tap("level4");
    EXPECT_TRUE(isEmpty("right_TT")) << "there is only one";
    // Level 4 lies in the left socket, so this fills the right one and leaves no room for level
    // 18.
    tap("level17");
    tap("level18");
    EXPECT_TRUE(shows("没有空位可以放入令牌！"));
    tap("work");
    EXPECT_TRUE(shows("两枚令牌的等级必须相同"));
    tap("left_TT");
    tap("level17");
    // Three were owned and two lie in the sockets.
    EXPECT_EQ(words("level17", "count"), "x1");
    // Without the hold, the answer could arrive before the emptied sockets and the unchanged list
    // are checked.
    server.hold(kJoin);
    tap("work");
    ASSERT_TRUE(script.until([&] { return asked(kJoin) == 1; }));
    EXPECT_TRUE(isEmpty("left_TT") && isEmpty("right_TT"));
    EXPECT_EQ(words("level17", "count"), "x1") << "what was sent stays off the list";
    server.release(kJoin);
    EXPECT_TRUE(shows("成功合成18级令牌！"));
    EXPECT_TRUE(holds("result", 18));
    // The two owned before and the one just made.
    EXPECT_EQ(words("level18", "count"), "x3");

    tap("level18");
    tap("level18");
    tap("work");
    EXPECT_TRUE(shows("令牌已达到最高等级"));
    tap("tabBag");
    tap("tabCommon");
    EXPECT_TRUE(isEmpty("left_TT") && isEmpty("result"));
    // Only the valid pair was sent. Empty sockets, unequal levels and the highest level were
    // turned down without asking the server.
    EXPECT_EQ(asked(kJoin), 1u);
}

TEST_F(TokensTest, LuckIsShownWhereverThePlayerLooksAndARefusalAlone) {
    open(2, {{5, 6}});
    // Fills both sockets and answers the question that follows; each call needs empty sockets at
    // its start.
    const auto join = [&](const char* answer = "queding") {
        tap("level5");
        tap("level5");
        tap("work");
        tap(answer);
    };
    join("quxiao");
    EXPECT_TRUE(holds("left_TT", 5) && holds("right_TT", 5));
    // Cancelling left both tokens in place, so they are taken out by hand for the next round.
    tap("left_TT");
    tap("right_TT");

    server.refuse(kJoin, 2010);
    join();
    EXPECT_TRUE(shows("请先放入两枚令牌"));
    // Gives a result window the time to appear, so that its absence means something.
    script.step(0.5s);
    EXPECT_FALSE(script.find("luckyResult"));
    server.heal();

    // Prepared answers settle the outcome, which would otherwise be left to luck.
    const auto answer = [](bool won) {
        return Value::map({{"ok", true}, {"type", "luck"}, {"result", won}, {"oldlvl", 5}, {"lvl", 8}});
    };
    server.answer(kJoin, answer(false));
    join();
    EXPECT_TRUE(shows("很遗憾，合成失败了！"));
    EXPECT_TRUE(isEmpty("result"));
    tap("ok");
    script.step(0.5s);

    server.answer(kJoin, answer(true));
    server.hold(kJoin);
    join();
    // The refused, the lost and this request make three; the cancelled one was never sent.
    ASSERT_TRUE(script.until([&] { return asked(kJoin) == 3; }));
    tap("tabBag");
    server.release(kJoin);
    EXPECT_TRUE(shows("恭喜您成功合成了8级令牌！"));
    script.step(0.5s);
    script.tapAt(4, 4);
    script.step(0.5s);
    EXPECT_FALSE(script.find("luckyResult"));
    EXPECT_EQ(game.world().engine.sheets.users("store_take_blu.plist"), 0);
}

TEST_F(TokensTest, TokensBreakIntoTwo) {
    open(4, {{1, 1}, {3, 2}});
    tap("work");
    EXPECT_TRUE(shows("请选择令牌和数量"));
    tap("level1");
    tap("work");
    EXPECT_TRUE(shows("1级令牌不可以再分解了"));
    tap("center_TT");
    tap("level3");
    tap("work");
    tap("最大");
    tap("确定");
    ASSERT_TRUE(shows("成功分解获得4块2级令牌！"));
    EXPECT_TRUE(holds("result1", 2) && holds("result2", 2));
    // The request carries the tokens to break, not those gained: two of level 3 give four of level
    // 2.
    EXPECT_EQ(server.requests(kBreak)[0].content["data"]["count"].toInt(), 2);
    EXPECT_FALSE(script.find("level3"));
    tap("result1");
    EXPECT_TRUE(isEmpty("result1"));
}

TEST_F(TokensTest, TheShopSellsWhatIsChosenAndConfirmed) {
    enterHub();
    server.change(kUser, [](server::Player& player) { player.userinfo.set("yuanbao", 200); });
    ASSERT_TRUE(script.until([&] { return game.world().user.yuanbao == 200; }));
    const std::size_t before = game.world().force.getalltokens().size();
    ASSERT_TRUE(game.game().layers.open(game.game(), "TokenShopLayer", *game.world().engine.scene()));
    EXPECT_TRUE(shows("主公生命+0.1%"));
    // These taps leave the number at 3, and it stays while items change: item11 costs 3 x 5120 =
    // 15360, item4 costs 3 x 40 = 120, which leaves 80 of 200.
    tap("-");
    tap("+");
    tap("+");
    tap("item11");
    tap("buy");
    EXPECT_TRUE(shows("15360"));
    tap("quxiao");
    tap("item4");
    tap("buy");
    tap("queding");
    ASSERT_TRUE(shows("购买成功"));
    EXPECT_EQ(game.world().force.getalltokens().size(), before + 3);
    EXPECT_EQ(game.world().user.yuanbao, 80);
    // Asks for 99, far more than 80 can pay. The request still goes out, and the refusal is shown.
    tap("most");
    tap("buy");
    tap("queding");
    ASSERT_TRUE(script.until([&] { return asked("force#tokenbuy") == 2; }));
    EXPECT_EQ(server.requests("force#tokenbuy")[1].content["data"]["num"].toInt(), 99);
    EXPECT_TRUE(shows("元宝不足"));
}

TEST_F(TokensTest, TheHubLeadsHereWhereTheOperatorWantsIt) {
    enterHub();
    tap("zhuchangjing_lp");
    ASSERT_TRUE(untilScene("TokenScene"));
    tap("back");
    ASSERT_TRUE(untilScene("MainScene"));
    game.world().switches.tokens = false;
    // Enters the hub anew so that it is built with the switch off. The other button proves that
    // the hub is there when this one is missing.
    game.enterScene("MainScene");
    script.step(1s);
    EXPECT_TRUE(script.find("zhuchangjing_zb"));
    EXPECT_FALSE(script.find("zhuchangjing_lp"));
}

}  // namespace
}  // namespace shanhe

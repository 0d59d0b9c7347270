/*
 * Tests what can be done with tokens: storing them in the warehouse, buying and selling on the
 * market, trading with a partner, and wearing them in a team. The market tests enter a scene,
 * touch named wares and buttons, and check the client's tokens or the last request. In the trading
 * tests `sitDown` starts a trade with a push from the server; after that `partner` pushes the
 * other side's moves, while canned answers reply to the player's own. Holding a reply back puts
 * the events in a chosen order, which is how the late cases are made.
 */
#include "core/SceneStack.h"
#include "nodes/Button.h"
#include "nodes/ScrollView.h"
#include "player/Force.h"
#include "player/User.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

/// A player with two tokens of each of the lowest three levels.
class TokenMarketTest : public GameTest {
 protected:
    void enter(const char* scene, const char* awaited) {
        enterHub();
        game.enterScene(scene);
        ASSERT_TRUE(sees(awaited)) << script.tree();
        script.step(0.5s);
    }
    bool sees(const std::string& name) {
        return script.until([&] { return script.find(name); });
    }
    // Waits for the text as well, for nodes that exist before their words are right.
    bool sees(const std::string& name, const std::string& words) {
        return script.until([&] { return script.find(name) && script.find(name)->text() == words; });
    }
    /// What the client asked for last, as soon as it has.
    Value asked(const char* request) {
        EXPECT_TRUE(script.until([&] { return !server.requests(request).empty(); })) << request;
        const auto all = server.requests(request);
        return all.empty() ? Value() : all.back().content["data"];
    }
    // Counts the tokens of one level that are free to use, by asking for the range from that level
    // to itself. No group means none are left, which is 0.
    int usable(int lvl) {
        const auto groups = TokenRules::getArrayCanUseByLvl(game.world().force.getalltokens(), lvl, lvl);
        return groups.empty() ? 0 : groups.front().cntCanUse;
    }
    ink::Vec2 middleOf(const char* name) { return script.find(name)->boxOnScreen().center(); }
    void dragTo(const char* what, ink::Vec2 to) {
        const ink::Vec2 from = middleOf(what);
        script.drag(from.x, from.y, to.x, to.y);
    }
};

TEST_F(TokenMarketTest, TokensAreDraggedIntoTheWarehouseAndTakenBack) {
    enter("InventoryScene", "slot7");
    // A drop on another token of the bag is no move: no count is asked for, and the carried
    // picture disappears.
    dragTo("bag2", middleOf("bag3"));
    EXPECT_FALSE(script.find("countPicker"));
    EXPECT_FALSE(script.find("replica"));
    dragTo("bag2", middleOf("slot7"));
    // One press raises the count to two, the whole stock of this level, so nothing usable is left
    // after the confirmation.
    tap("+");
    tap("确定");
    ASSERT_TRUE(script.until([&] { return usable(2) == 0; }));
    EXPECT_EQ(asked("force#addwarehouse")["idx"].toInt(), 7);
    EXPECT_FALSE(script.find("replica"));
    ASSERT_TRUE(script.until([&] { return script.find("slot7") && script.find("slot7")->child("count"); }));
    tap("slot7");
    EXPECT_TRUE(shows("是否把2级令牌放入背包"));
    tap("确定");
    // The first confirmation answers the question, the second the count. Without a press on + a
    // single token comes back, and the other stays in the warehouse.
    tap("确定");
    EXPECT_TRUE(script.until([&] { return usable(2) == 1 && script.find("bag2"); }));
}

TEST_F(TokenMarketTest, NoRoomShowsTheSlotsOfAnother) {
    enter("InventoryScene", "slot7");
    server.refuse("force#getwarehouse", 500);
    tap("room2");
    // The slots of room 1 must go even though room 2 couldn't be loaded. Otherwise tokens could be
    // dropped into slots that belong to a different room.
    EXPECT_TRUE(script.until([&] { return !script.find("slot7"); }));
    server.heal();
    tap("room1");
    EXPECT_TRUE(sees("slot7"));
}

TEST_F(TokenMarketTest, WhatIsBoughtLeavesTheMarket) {
    enter("TokenExchangeScene", "ware1");
    // Makes sure that the price is no obstacle, so the refusal below is the one that the test has
    // set.
    server.change(kUser, [](server::Player& player) { player.userinfo.set("yuanbao", 1000000); });
    tap("ware1");
    tap("act");
    server.refuse("transaction#buysell", 2052);
    tap("确定");
    EXPECT_TRUE(shows("这枚令牌已经售出或下架"));
    // After a refusal the offer stays open, which lets the same button be used again once the
    // server answers normally.
    EXPECT_TRUE(script.find("act"));
    server.heal();
    tap("act");
    tap("确定");
    EXPECT_TRUE(script.until([&] { return !script.find("act"); }));

    tap("我的令牌");
    tap("ware1");
    // More presses than needed: the price stops at 1 and doesn't reach 0. Two presses upwards then
    // make the 3 that the question names.
    for (int press = 0; press < 5; ++press) tap("-");
    EXPECT_EQ(script.find("price")->text(), "1");
    for (int press = 0; press < 2; ++press) tap("+");
    tap("act");
    tap("确定");
    EXPECT_TRUE(shows("以3元宝的总价出售1枚1级令牌？"));
    tap("确定");
    EXPECT_TRUE(shows("令牌已成功发布售卖到市场"));
    // Takes the offer back from the player's own sales, after which that list is empty.
    tap("我的售卖");
    tap("ware1");
    tap("act");
    tap("确定");
    EXPECT_TRUE(shows("您没有正在出售的令牌"));
}

TEST_F(TokenMarketTest, WhoBuysSeveralStaysWhereHeWas) {
    auto offers = Value::list();
    for (int cid = 1; cid <= 90; ++cid) offers.add(Value::map({{"cid", cid}, {"uid", 5}, {"lvl", 1}, {"price", cid}}));
    // Fixed answers keep the list the same after the purchase, so a change of the offset can only
    // come from the client.
    server.answer("transaction#getallsell", Value::map({{"selltoken", std::move(offers)}}));
    server.answer("transaction#buysell", Value::map({{"ok", true}}));
    enter("TokenExchangeScene", "ware1");
    // The reference is used again after the purchase and after the change of tabs, so the client
    // has to refill this list and keep the node.
    const auto& wares = dynamic_cast<ink::ScrollView&>(*script.find("wares"));
    script.drag(489, 100, 489, 400);
    script.step(2s);
    const auto place = wares.offset().y;
    tap("ware60");
    tap("act");
    tap("确定");
    ASSERT_TRUE(script.until([&] { return !script.find("act"); }));
    // Shows that the list stands well below its top. At the top an equal offset would prove
    // nothing.
    EXPECT_GT(wares.percent().y, 10);
    EXPECT_EQ(wares.offset().y, place);
    tap("我的令牌");
    EXPECT_EQ(wares.percent().y, 0) << "another list begins at its top";
}

TEST_F(TokenMarketTest, TheMarketIsLeftWhileItSpringsBack) {
    enter("TokenExchangeScene", "ware1");
    script.drag(489, 100, 489, 605);
    // Just 0.1 seconds after the drag the list is still on its way back, and the touch on the tab
    // has to count all the same.
    script.step(0.1s);
    script.tap("我的售卖");
    EXPECT_TRUE(shows("您没有正在出售的令牌"));
}

TEST_F(TokenMarketTest, WhatSomebodyBuysLeavesTheSales) {
    enter("TokenExchangeScene", "ware1");
    int sold = 0;
    server.change(kUser, [&](server::Player& player) {
        // Locks one token of level 3 and keeps its cid, then records it as on sale for 20. The
        // second change needs this cid, so it can't come before the first.
        sold = server::lockTokens(player, 3, 1).at(0);
        player.records.child("sales").set(sold, 20);
    });
    tap("我的售卖");
    EXPECT_TRUE(sees("ware1"));
    // The token alone is removed, as if it had been bought; the list that stands open has to drop
    // the offer by itself.
    server.change(kUser, [&](server::Player& player) { player.force.deltoken(sold); });
    EXPECT_TRUE(shows("您没有正在出售的令牌"));
}

/// The partner is played by the test.
class TradingSceneTest : public TokenMarketTest {
 protected:
    static constexpr int kPartner = 7;

    void sitDown() {
        // One test sits down twice and is back in the main scene by then, so the hub isn't entered
        // a second time.
        if (game.runningName() != "MainScene") enterHub();
        me = game.world().user.userid;
        const auto party = [](std::int64_t uid, const char* name) {
            const auto info = Value::map({{"nickname", name}, {"lvl", 9}, {"avatar", 1}});
            return Value::map({{"uid", uid}, {"data", Value::map({{"userinfo", info}})}});
        };
        push("transaction#p2pstart",
             Value::map(
                 {{"users", Value::map({{"fromuser", party(kPartner, "孟获")}, {"touser", party(me, "诸葛")}})}}));
        ASSERT_TRUE(untilScene("TradingScene"));
        // By default the player's own moves are answered with `wait`. Tests that need another
        // outcome set their answer after this call, because it would be overwritten here.
        for (const char* own : {"exchange", "lock", "confirm"})
            server.answer(std::string("p2pstarting#") + own, Value::map({{"uid", me}, {"state", "wait"}}));
        script.step(0.5s);
    }
    void push(const char* name, Value data) {
        server.push(Value::map({{"name", name}, {"data", std::move(data)}}), kUser);
    }
    // Adds the partner's uid to the data, by which the client tells his moves from the player's
    // own. The default argument is a fresh map for each call.
    void partner(const char* does, Value data = Value::map()) { push(does, data.set("uid", kPartner)); }
    bool canTrade() { return dynamic_cast<ink::Button&>(*own("trade")).enabled(); }
    // Looks among the children of the player's own side, so a node of the same name elsewhere
    // isn't taken for his.
    ink::Node* own(const char* name) { return script.find("own")->child(name); }
    std::int64_t me = 0;
};

TEST_F(TradingSceneTest, OneAnswerIsEnoughForWhoeverAsksAgain) {
    enterHub();
    const auto asker = Value::map({{"data", Value::map({{"userinfo", Value::map({{"nickname", "孟获"}})}})}});
    // The same request for a trade arrives three times. One cancel must be enough to answer it,
    // with no further question underneath.
    for (int time = 0; time < 3; ++time)
        push("transaction#p2presponse", Value::map({{"transid", kPartner}, {"fromuser", asker}}));
    ASSERT_TRUE(sees("取消"));
    script.step(1s);
    tap("取消");
    EXPECT_EQ(asked("transaction#p2pcancel")["transid"].toInt(), kPartner);
    EXPECT_FALSE(script.find("取消"));
}

TEST_F(TradingSceneTest, NobodyTradesBeforeBothHaveLocked) {
    sitDown();
    server.answer("p2pstarting#exchange",
                  Value::map({{"uid", me}, {"exchangedata", Value::map({{"token", Value::map({{3, 1}})}})}}));
    tap("bag3");
    tap("确定");
    ASSERT_TRUE(sees("offer3"));
    EXPECT_EQ(asked("p2pstarting#exchange")["tokens"][1]["lvl"].toInt(), 3);
    const auto hoard = Value::map({{"yuanbao", 250}, {"token", Value::map({{5, 2}, {40, 1}})}});
    partner("p2pstarting#exchange", Value::map({{"exchangedata", hoard}}));
    ASSERT_TRUE(sees("offer5"));
    partner("p2pstarting#lock");
    ASSERT_TRUE(shows("已锁定"));
    // The partner has locked but the player hasn't, so one lock doesn't suffice.
    EXPECT_FALSE(canTrade());
    server.answer("p2pstarting#lock", Value::map({{"uid", me}}));
    tap("锁定");
    ASSERT_TRUE(script.until([&] { return canTrade(); }));
    partner("p2pstarting#unlock");
    EXPECT_TRUE(script.until([&] { return !canTrade(); })) << "the offer may change under him";
    // The player's own lock has outlasted the partner's unlock: trading is possible again without
    // another touch on his side.
    partner("p2pstarting#lock");
    ASSERT_TRUE(script.until([&] { return canTrade(); }));
    tap("bag1");
    EXPECT_TRUE(shows("已经锁定后，不能再修改交易物品！"));
    script.step(2s);
    tap("交易");
    EXPECT_TRUE(shows("等待对方确认交易..."));
    partner("p2pstarting#confirm", Value::map({{"state", "ok"}}));
    // Comes after the trade has gone through and must no longer undo it. The 250 received are what
    // the partner had offered.
    partner("p2pstarting#cancel");
    ASSERT_TRUE(sees("received", "250"));
    EXPECT_FALSE(script.shows("等待对方确认交易..."));
    tap("leaveTrade");
    EXPECT_TRUE(untilScene("MainScene"));
}

TEST_F(TradingSceneTest, ARefusedOfferGoesBackToWhatTheServerHolds) {
    sitDown();
    server.refuse("p2pstarting#exchange", 2001);
    // The reply is held back while the lock is touched, so the lock has to wait for the offer's
    // outcome. When the refusal arrives, the amount falls back to 0 and the lock isn't sent.
    server.hold("p2pstarting#exchange");
    type("amount", "400");
    tap("锁定");
    server.release("p2pstarting#exchange");
    EXPECT_TRUE(shows("元宝不足"));
    EXPECT_TRUE(script.until([&] { return own("amount")->text() == "0"; }));
    EXPECT_TRUE(server.requests("p2pstarting#lock").empty()) << "he would lock what he doesn't see";
    EXPECT_TRUE(shows("锁定"));
}

TEST_F(TradingSceneTest, WhoCallsATradeOffReadsWhatBecameOfIt) {
    for (const bool isTooLate : {false, true}) {
        sitDown();
        partner("p2pstarting#exchange", Value::map({{"exchangedata", Value::map({{"yuanbao", 250}})}}));
        partner("p2pstarting#lock");
        tap("锁定");
        ASSERT_TRUE(script.until([&] { return canTrade(); }));
        server.hold("p2pstarting#cancel");
        tap("back");
        tap("确定");
        asked("p2pstarting#cancel");
        // The button is closed as soon as the player has called the trade off, before the server
        // has answered.
        EXPECT_FALSE(canTrade());
        if (isTooLate) {
            // Here the partner's confirmation overtakes the reply to the cancel. The trade then
            // counts as done, and the player leaves it by the button of the result instead of
            // reading that it was cancelled.
            partner("p2pstarting#confirm", Value::map({{"state", "ok"}}));
            ASSERT_TRUE(sees("leaveTrade"));
        }
        script.step(2s);
        EXPECT_FALSE(script.shows("取消")) << "nobody knows yet";
        server.release("p2pstarting#cancel");
        if (isTooLate) {
            tap("leaveTrade");
        } else {
            EXPECT_TRUE(shows("当前交易已经取消！"));
        }
        ASSERT_TRUE(untilScene("MainScene"));
        // Restores the server for the second round, which must not begin with the cancel still
        // held.
        server.heal();
    }
}

TEST_F(TradingSceneTest, OnlyWholeNumbersAreAmounts) {
    sitDown();
    for (const char* words : {"-5", "1.5", "五"}) {
        type("amount", words);
        // A touch elsewhere ends the input, and the text that isn't a whole number falls back to 0
        // without a request.
        tap("partner");
        EXPECT_EQ(own("amount")->text(), "0") << words;
    }
    EXPECT_TRUE(server.requests("p2pstarting#exchange").empty());
}

TEST_F(TradingSceneTest, ASumThatHeLacksIsNeitherOfferedNorLocked) {
    sitDown();
    // One more than he owns. The client finds this out by itself, so neither the offer nor the
    // lock reaches the server.
    type("amount", std::to_string(game.world().user.yuanbao + 1));
    tap("锁定");
    EXPECT_TRUE(shows("元宝不足"));
    script.step(0.5s);
    EXPECT_EQ(own("amount")->text(), "0");
    EXPECT_TRUE(server.requests("p2pstarting#exchange").empty());
    EXPECT_TRUE(server.requests("p2pstarting#lock").empty());
}

TEST_F(TradingSceneTest, AnEmptyTradeEndsOnceHoweverOftenItIsCancelled) {
    sitDown();
    // Two scenes lie on the stack, so a trade that ended twice would go back past `SkillScene` to
    // `CardScene`. The three seconds at the end give such a second return time to show itself.
    game.game().backStack.pushBack("CardScene", {});
    game.game().backStack.pushBack("SkillScene", {});
    partner("p2pstarting#lock");
    ASSERT_TRUE(shows("已锁定"));
    tap("锁定");
    EXPECT_TRUE(shows("交易双方都没有放入物品，此次交易取消！"));
    partner("p2pstarting#cancel");
    partner("p2pstarting#cancel");
    ASSERT_TRUE(untilScene("SkillScene"));
    script.step(3s);
    EXPECT_EQ(game.runningName(), "SkillScene");
}

TEST_F(TokenMarketTest, ATeamTakesTokensByDragAndKeepsWhatTheServerRefuses) {
    enter("ForcesScene", "editTokens");
    tap("editTokens");
    ASSERT_TRUE(sees("shelf3"));
    script.step(0.5s);
    // Drops a token on a slot, waits for the information that opens with it, and closes that with
    // a touch in the corner, so that the next drag meets the editor.
    const auto carry = [&](const char* token, const char* slot) {
        // It lands above the finger.
        dragTo(token, middleOf(slot) - ink::Vec2{0, 90});
        ASSERT_TRUE(sees("tokenInfo"));
        script.step(0.5s);
        script.tapAt(4, 4);
        script.step(0.5s);
    };
    carry("shelf3", "tokenSlot2");
    // One level for each of the six slots, with 0 for an empty one; slot 2 is the second entry.
    // The wait below makes sure that the reply has come before the next request is refused.
    EXPECT_EQ(asked("force#setteamtoken")["lvls"], Value::list({0, 3, 0, 0, 0, 0}));
    ASSERT_TRUE(script.until([&] { return game.world().force.getTeamTokenLvls(1).size() == 6; }));
    server.refuse("force#setteamtoken", 2009);
    carry("shelf1", "tokenSlot2");
    // The refused token of level 1 must not stay in the slot: the level 3 token that the server
    // holds is shown again.
    EXPECT_TRUE(sees("worn3"));
    server.heal();
    tap("tokenSlot2");
    // A touch on the filled slot takes its token off. Built with parentheses, the vector has six
    // zeros, not a single 6.
    EXPECT_TRUE(script.until([&] { return game.world().force.getTeamTokenLvls(1) == std::vector<int>(6); }));
    tap("back");
    EXPECT_TRUE(sees("editTokens"));
}

}  // namespace
}  // namespace shanhe

/*
 * Buys in the treasury and claims VIP gifts through taps, and compares what the player sees with
 * what the server was asked. An order and its credit travel apart: the server's news can raise the
 * yuanbao and make an open treasury fetch its prices again before the order itself is answered.
 * Held answers are used to reach such moments, and counted requests show that nothing is ordered
 * or claimed twice. VipTest builds on RechargeTest and adds helpers that read the gift pages.
 */
#include "channels/Payments.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/Host.h"
#include "nodes/Button.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

constexpr char kPrices[] = "api/recharge/rechargeprice", kOrder[] = "test_recharge_succ";

class RechargeTest : public GameTest {
 protected:
    void openRecharge() {
        enterHub();
        tap("addYuanbao");
        ASSERT_TRUE(untilScene("RechargeScene"));
    }
    User& user() { return game.world().user; }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
};

// The first purchase brings 300 and another 300, hence 600. Afterwards the same offer promises an
// extra 30 only. Of the 300 points for the next level 100 are reached, so 200 are missing.
TEST_F(RechargeTest, APurchaseIsCreditedAndTheFirstDoubleIsGone) {
    openRecharge();
    const auto yuanbao = user().yuanbao;
    ASSERT_TRUE(shows("立得300元宝，另送300元宝（限购一次）"));
    tap("gold_002");
    ASSERT_TRUE(shows("测试充值成功"));
    EXPECT_TRUE(shows("立得300元宝，另送30元宝")) << script.tree();
    EXPECT_EQ(user().yuanbao, yuanbao + 600);
    EXPECT_TRUE(script.shows("100/300"));
    EXPECT_TRUE(script.shows("200")) << "to the next level";
}

// The card needs the server's consent before it is ordered. Two taps lead to one question, and the
// order still goes out for card_002 although the card has left the list in the meantime.
TEST_F(RechargeTest, TheLifetimeCardIsSoldOnceWhateverTheListSaysMeanwhile) {
    openRecharge();
    server.hold("user#canbuydayueka");
    tap("card_002");
    tap("card_002");
    ASSERT_TRUE(script.until([&] { return asked("user#canbuydayueka") == 1; }));
    EXPECT_EQ(asked(kOrder), 0u);
    // The list loses the card while its buyer waits.
    server.answer(
        kPrices,
        Value::list({Value::map({{"id", "gold_003"}, {"count", 7}, {"count1", 1}, {"price", "68"}, {"currency", "$"}}),
                     Value::map({{"id", "gold_999"}, {"count", 1}})}));
    // The coin doesn't matter. Any change to the player makes the server send news, and on these
    // the open screen asks for the price list again.
    server.change(kUser, [](server::Player& player) { player.add("coin", 1); });
    ASSERT_TRUE(shows("7元宝"));
    EXPECT_TRUE(script.shows("68 $"));
    EXPECT_FALSE(script.shows("终身月卡"));
    // An id that the game doesn't know is left out, while gold_003 is shown with the server's
    // count and price.
    EXPECT_FALSE(script.find("gold_999"));
    server.heal();
    ASSERT_TRUE(shows("测试充值成功"));
    ASSERT_EQ(asked(kOrder), 1u);
    EXPECT_EQ(server.requests(kOrder).front().content["goodsid"].text(), "card_002");

    tap("card_002");
    EXPECT_TRUE(shows("您已拥有终身月卡，不必再次购买"));
    EXPECT_EQ(asked(kOrder), 1u);
}

// The second tap is on another offer, so an order that is under way blocks all offers and not just
// its own.
TEST_F(RechargeTest, AnotherTapIsNoSecondOrder) {
    openRecharge();
    server.hold(kOrder);
    tap("gold_001");
    tap("gold_002");
    ASSERT_TRUE(script.until([&] { return asked(kOrder) == 1; }));
    server.release(kOrder);
    ASSERT_TRUE(shows("测试充值成功"));
    EXPECT_EQ(asked(kOrder), 1u);
}

TEST_F(RechargeTest, WhoLeavesIsCreditedAllTheSame) {
    openRecharge();
    const auto yuanbao = user().yuanbao;
    server.hold(kOrder);
    tap("gold_001");
    // The server's news overtake its answer to the order.
    ASSERT_TRUE(script.until([&] { return asked(kPrices) == 2; }));
    EXPECT_EQ(user().yuanbao, yuanbao + 120);
    tap("back");
    ASSERT_TRUE(untilScene("MainScene"));
    server.release(kOrder);
    EXPECT_TRUE(shows("测试充值成功"));
    script.step(2s);
    // After the player has left, the news no longer fetch prices, so the count stays at 2.
    EXPECT_EQ(asked(kPrices), 2u) << "nobody looks at the list";
}

// A missing price list doesn't close the screen: the VIP level shows, and the offers appear
// without a tap once the server answers again.
TEST_F(RechargeTest, WithoutAPriceListThePlayerReadsSoAndSeesItWhenItComes) {
    server.refuse(kPrices, 500);
    openRecharge();
    ASSERT_TRUE(shows("价目表暂时取不到，请稍后再来"));
    EXPECT_TRUE(script.shows("VIP0"));
    tap("back");
    ASSERT_TRUE(untilScene("MainScene"));
    tap("addYuanbao");
    ASSERT_TRUE(shows("价目表暂时取不到，请稍后再来"));
    server.heal();
    EXPECT_TRUE(script.until([&] { return script.find("gold_001"); }));
    EXPECT_FALSE(script.shows("价目表暂时取不到，请稍后再来"));

    // Unlike the refusal above, this is a proper answer with an error inside. It is told to the
    // player and must not replace the list he already sees.
    server.answer(kPrices, Value::map({{"err", 1}}));
    server.change(kUser, [](server::Player& player) { player.add("coin", 1); });
    EXPECT_TRUE(shows("get price err"));
    EXPECT_TRUE(script.find("gold_001")) << "the screen keeps what it had";
}

TEST_F(RechargeTest, EachChannelIsPaidInItsOwnWay) {
    openRecharge();
    Game& running = game.game();
    // Channel and platform together choose the order request. The channel is a Value because the
    // number 12 and the text "12" must be told apart, and a row without a goodsid expects
    // gold_002.
    const struct {
        Value channel;
        const char* platform;
        const char* order;
        const char* goodsid = "gold_002";
    } cases[]{{"sorvane", "mac", kOrder},
              {"sorvane", "android", "api/recharge/wx_unified_order"},
              {"google", "android", "google_unified_order"},
              {"appstore", "ios", "ios_unified_order"},
              {"dodivavizerez", "windows", "dodivavizerez_unified_order"},
              {"qihoopc", "windows", "qihoo_unified_order"},
              {12, "windows", "qihoo_unified_order"},
              {"steam", "windows", "steam_unified_order", "2002"},
              {"pellicor", "android", "tavrel_unified_order"},
              {"rongyao", "android", "rongyao_unified_order"},
              {"huawei", "android", "huawei_unified_order"}};
    for (const auto& [channel, platform, order, goodsid] : cases) {
        running.channel.replace(channel);
        running.host.platform = platform;
        server.forgetRequests();
        // While an order is under way another tap is ignored, so the one from the previous case
        // has to end first.
        ASSERT_TRUE(script.until([&] { return !running.payments.isOrdering(); }));
        tap("gold_002");
        ASSERT_TRUE(script.until([&] { return asked(order) == 1; })) << channel.text() << " on " << platform;
        EXPECT_EQ(server.requests(order).front().content["goodsid"].text(), goodsid) << order;
    }
    server.forgetRequests();
    running.channel.replace("12");
    tap("gold_002");
    script.step(1s);
    EXPECT_EQ(asked("qihoo_unified_order"), 0u) << "the text isn't the number";
}

// Treasury and VIP store lead to each other. From each scene the test goes through both in either
// order, and every "back" must undo one step until the first scene is reached again.
TEST_F(RechargeTest, EveryScreenLeadsToTheTreasuryAndGetsThePlayerBack) {
    enterHub();
    // Screens that wait for the server take no touches yet.
    const auto isReady = [&](const std::string& scene) {
        const auto* running = game.world().engine.scene();
        return game.runningName() == scene && script.find("vip") && !running->child("blklayer") &&
               !running->child("layerModal");
    };
    const auto enter = [&](const char* button, const std::string& scene) {
        tap(button);
        ASSERT_TRUE(script.until([&] { return isReady(scene); })) << scene << " behind " << button;
    };
    for (const char* scene : {"MissionScene", "AdventureScene", "CardScene", "SkillScene", "HeroSkillScene",
                              "EquipmentScene", "ForcesScene", "StoreScene", "MainScene"}) {
        game.enterScene(scene);
        ASSERT_TRUE(script.until([&] { return isReady(scene); })) << scene;
        enter("addYuanbao", "RechargeScene");
        enter("vip", "VipStoreScene");
        enter("back", "RechargeScene");
        enter("back", scene);
        enter("vip", "VipStoreScene");
        enter("addYuanbao", "RechargeScene");
        enter("back", "VipStoreScene");
        enter("back", scene);
    }
}

class VipTest : public RechargeTest {
 protected:
    // Sets level and claimed gifts on the server and waits until the level has reached the client.
    // Only then is the scene entered, so it opens with the new state.
    void openPages(int vip, std::initializer_list<int> claimed = {}, const Value& params = {}) {
        enterHub();
        server.change(kUser, [&](server::Player& player) {
            player.userinfo.set("vip", vip);
            for (const int level : claimed) player.claimed["vip:" + std::to_string(level)] = 1;
        });
        ASSERT_TRUE(script.until([&] { return user().vip == vip; }));
        game.enterScene("VipStoreScene", params);
        ASSERT_TRUE(script.until([&] { return script.find("pages"); }));
        script.step(0.5s);
    }
    /// The level whose page the player sees.
    int page() {
        // Each page has a claim button with its level in the name. The pages lie side by side, so
        // the visible one is that whose button starts between 0 and 960 on the screen; 0 means
        // none does.
        for (int level = 1; level <= 15; ++level) {
            const auto* button = script.find("claim" + std::to_string(level));
            const float x = button ? button->boxOnScreen().x : -1;
            if (x > 0 && x < 960) return level;
        }
        return 0;
    }
    // The button must exist, since the pointer is followed without a check; a node of another type
    // makes the cast throw.
    bool claimable(int level) {
        return dynamic_cast<ink::Button&>(*script.find("claim" + std::to_string(level))).enabled();
    }
};

// Level 5 with gift 4 taken: after gift 5 the book turns to 3 and skips 4, which can still be
// reached by hand but not claimed.
TEST_F(VipTest, GiftsAreClaimedFromTheHighestDown) {
    openPages(5, {4});
    EXPECT_EQ(page(), 5);
    const auto coin = user().coin;
    // However often the answer is repeated, the 15000 coins may be added only once, and a single
    // request may go out.
    server.repeat("viplibao#req", 2);
    tap("claim5");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    EXPECT_EQ(user().coin, coin + 15000);
    EXPECT_FALSE(claimable(5));
    script.step(3s);
    EXPECT_EQ(page(), 3) << "the next whose gift waits";
    EXPECT_EQ(server.requests("viplibao#req").size(), 1u);
    tap("btn_right.png");
    script.step(1s);
    EXPECT_EQ(page(), 4);
    EXPECT_FALSE(claimable(4));
}

// A refusal for another reason leaves the button usable. If the gift turns out to be taken
// already, the button goes dark and no rewards are shown.
TEST_F(VipTest, ARefusedGiftCanBeClaimedAgainUnlessItIsTaken) {
    openPages(2);
    server.refuse("viplibao#req", 2007);
    tap("claim2");
    ASSERT_TRUE(shows("此功能尚未开启"));
    EXPECT_TRUE(claimable(2));
    server.heal();
    // From another device.
    server.change(kUser, [](server::Player& player) { player.claimed["vip:2"] = 1; });
    tap("claim2");
    ASSERT_TRUE(script.until([&] { return asked("viplibao#req") == 2 && !claimable(2); }));
    script.step(1s);
    EXPECT_FALSE(claimable(2));
    EXPECT_FALSE(script.find("rewards"));
}

TEST_F(VipTest, OpensWhereItIsSentAndWithoutAnAnswerToo) {
    // The index in the parameters wins over the player's level: he has level 2 and sees page 9,
    // whose gift he can't claim yet.
    openPages(2, {}, Value::map({{"index", 9}}));
    EXPECT_EQ(page(), 9);
    EXPECT_FALSE(claimable(9));
    EXPECT_TRUE(script.shows("开启6倍战斗速度"));
    server.refuse("viplibao#enter", 500);
    game.enterScene("VipStoreScene");
    // Lets the change of scene begin. Otherwise the wait could find the "pages" of the scene being
    // left.
    script.step();
    ASSERT_TRUE(script.until([&] { return script.find("pages"); }));
    tap("back");
    EXPECT_TRUE(untilScene("MainScene"));
}

}  // namespace
}  // namespace shanhe

/*
 * Plays the exchange stores through the real game against a local server, by tapping goods, store
 * tabs and the refresh button. The tests compare what the screen says, what the client holds and
 * what the server keeps for the player. Counting the requests tells a tap the client stopped from
 * one the server turned down. Refused, held or fixed answers bring about the cases that ordinary
 * play seldom meets.
 */
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;
using server::Player;

constexpr char kExchange[] = "pvphall#duihuanshangdianduihuan";

class ExchangeTest : public GameTest {
 protected:
    // Fills the purse on the server once the player is in the hub, then waits for the first goods.
    // The ttbi pays in the tt store, for tests that go on there.
    void enterStore(int coins) {
        enterHub();
        server.change(kUser, [&](Player& player) {
            player.userinfo.set("pvpcoin", coins);
            player.userinfo.set("ttbi", 1000);
        });
        tap("zhuchangjing_dhsc");
        ASSERT_TRUE(script.until([&] { return script.find("goods1"); }));
    }
    // A missing node gives a word no test expects, so a comparison fails instead of reading
    // through null.
    std::string words(const char* name) { return script.find(name) ? script.find(name)->text() : "nothing"; }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
    /// Has the player come to the goods of this store?
    bool sells(const char* currency) {
        // Only the start is compared, because the amount follows the currency's name in the same
        // label.
        return script.until([&] { return words("balance").starts_with(currency); });
    }
    // Reads the server's record rather than the client's copy. The number is that of the button,
    // so lot(5) belongs to exchange5.
    Value lot(int number) {
        Value goods;
        server.change(kUser, [&](Player& player) { goods = player.exchange["pvphall"].value()["lots"][number]; });
        return goods;
    }
};

TEST_F(ExchangeTest, GoodsAreHadOnceForTheStoresOwnCoins) {
    enterStore(100);
    EXPECT_FALSE(game.world().tips.hasflag("X:DUIHUANSHANGDIAN:PVPHALLSHOP"));
    EXPECT_TRUE(game.world().tips.hasflag("X:DUIHUANSHANGDIAN:TTSHOP"));
    EXPECT_EQ(lot(5)["goods"]["t"], Value("em")) << "equipment begins every row";
    tap("exchange1");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    // The first lot costs 40 of the 100 coins. The fifth costs 40 more, and the 20 left don't pay
    // for the second.
    EXPECT_EQ(game.world().user.pvpcoin, 60);
    EXPECT_EQ(words("balance"), "我的竞技币：60");
    script.step(3s);
    tap("exchange1");
    script.step(0.5s);
    // The second tap on the sold lot sent nothing.
    EXPECT_EQ(asked(kExchange), 1u);
    tap("exchange5");
    ASSERT_TRUE(script.until([&] { return words("balance") == "我的竞技币：20"; }));
    script.step(3s);
    tap("exchange2");
    EXPECT_TRUE(shows("兑换所需的货币不足"));
    EXPECT_FALSE(lot(2)["sold"]);
}

TEST_F(ExchangeTest, AStoreTakesNineteenPressesADay) {
    enterStore(0);
    server.refuse(kExchange, 2019);
    for (std::size_t press = 1; press <= 19; ++press) {
        // The press must have reached the server and its answer must be back before the next one,
        // or the count would depend on timing. Refused presses count towards the nineteen.
        tap("exchange1");
        ASSERT_TRUE(script.until(
            [&] { return asked(kExchange) == press && !game.world().server.isAsking(*script.find("exchangeStore")); }));
    }
    tap("exchange1");
    script.step(0.5s);
    EXPECT_EQ(asked(kExchange), 19u);
    tap("tt");
    ASSERT_TRUE(sells("我的天梯币"));
    tap("exchange1");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); })) << "each store counts for itself";
}

TEST_F(ExchangeTest, NobodyBuysWhatIsNotOnShow) {
    enterStore(1000);
    server.hold("tt#duihuanshangdian");
    tap("tt");
    tap("exchange1");
    // The tt goods haven't come and the old ones are no longer for sale, so neither store may
    // receive a purchase.
    EXPECT_EQ(asked("tt#duihuanshangdianduihuan") + asked(kExchange), 0u);
    tap("yuanzheng");
    ASSERT_TRUE(sells("我的远征币"));
    server.release("tt#duihuanshangdian");
    script.step(1s);
    EXPECT_TRUE(sells("我的远征币")) << "the late list belongs to another store";

    server.refuse("bangpai#duihuanshangdian", 2007);
    tap("bangpai");
    EXPECT_TRUE(shows("此功能尚未开启"));
    tap("refresh");
    EXPECT_TRUE(shows("兑换所需的货币不足"));
    EXPECT_EQ(asked("yuanzheng#duihuanshangdianrefresh"), 1u) << "the goods on show are still to be had";

    // The goods were renewed between the look and the choice.
    tap("pvphall");
    ASSERT_TRUE(sells("我的竞技币"));
    // Ends the term of the goods on the server only. The client still shows the old ones, and
    // choosing from them must cost nothing and mark nothing as sold.
    server.change(kUser, [](Player& player) { player.exchange["pvphall"].until = 0; });
    tap("exchange1");
    script.step(1s);
    EXPECT_EQ(words("balance"), "我的竞技币：1000");
    EXPECT_FALSE(lot(1)["sold"]);
}

TEST_F(ExchangeTest, AStoreWhoseFirstListWasRefusedCanBeAskedAgain) {
    enterHub();
    // The refusal has to stand before the store opens, so enterStore, which waits for goods, can't
    // be used here.
    server.refuse("pvphall#duihuanshangdian", 2007);
    tap("zhuchangjing_dhsc");
    ASSERT_TRUE(shows("此功能尚未开启"));
    server.heal();
    tap("refresh");
    EXPECT_TRUE(script.until([&] { return script.find("goods1"); }));
    EXPECT_EQ(asked("pvphall#duihuanshangdianrefresh"), 0u) << "there was nothing yet to renew for a price";
}

TEST_F(ExchangeTest, GoodsAreRenewedByTimeAndForAPrice) {
    enterStore(1000);
    tap("refresh");
    // The first renewal took 20 of 1000 coins, and the next would cost 40.
    ASSERT_TRUE(script.until([&] { return words("refreshPrice") == "40"; }));
    EXPECT_EQ(game.world().user.pvpcoin, 980);
    tap("refresh");
    EXPECT_TRUE(shows("今日次数已用完"));
    tap("exchange1");
    ASSERT_TRUE(script.until([&] { return static_cast<bool>(lot(1)["sold"]); }));
    server.advance(6h);
    ASSERT_TRUE(script.until([&] { return !lot(1)["sold"]; }, 60s)) << "the layer asks by itself";
}

TEST_F(ExchangeTest, AClockThatIsAheadAsksOnceASecond) {
    constexpr char kList[] = "pvphall#duihuanshangdian";
    enterStore(0);
    // Every answer is the same, with no goods and a refreshtime of 1, so asking again brings
    // nothing that would end the asking.
    server.answer(kList, Value::map({{"items", Value::list()}, {"refreshtime", 1}, {"refreshprice", 20}}));
    const std::size_t before = asked(kList);
    server.advance(6h);
    ASSERT_TRUE(script.until([&] { return asked(kList) > before; }));
    script.step(3s);
    // Three seconds at one request a second, with two to spare for those at the edges.
    EXPECT_LE(asked(kList), before + 5);
}

}  // namespace
}  // namespace shanhe

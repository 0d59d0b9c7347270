#include "player/User.h"
#include "support/GameTest.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

class StaminaTest : public GameTest {
 protected:
    /// In the hub, under as many bars.
    void enterWithBars(int count) {
        enterHub();
        for (int i = 0; i < count; ++i) game.world().engine.scene()->add<SideBar>(game.game());
        script.step();
    }
    User& user() { return game.world().user; }
};

TEST_F(StaminaTest, APurchaseTellsThePriceOfTheNextUntilTheDayIsOver) {
    enterWithBars(2);
    EXPECT_FALSE(script.find("arrow")) << "the hub needs no drawer";
    const auto yuanbao = user().yuanbao;
    tap("addTili");
    ASSERT_TRUE(shows("花费20元宝，购买60点体力"));
    EXPECT_EQ(script.findAll("addlayer").size(), 1u) << "one popup, however many bars";
    EXPECT_TRUE(script.shows("今日还可购买 1/1 次"));
    tap("buy");
    ASSERT_TRUE(shows("花费40元宝，购买60点体力"));
    EXPECT_TRUE(shows("体力已补充"));
    EXPECT_EQ(user().fujiatili, 60);
    EXPECT_EQ(user().yuanbao, yuanbao - 20);

    tap("buy");
    EXPECT_TRUE(script.shows("今日还可购买 0/1 次"));
    EXPECT_EQ(server.requests("store#buytili").size(), 1u);
    script.tapAt(4, 300);
    EXPECT_FALSE(script.find("addlayer"));

    server.advance(24h);
    tap("addTili");
    EXPECT_TRUE(shows("花费20元宝，购买60点体力"));
}

TEST_F(StaminaTest, ASilentServerIsToldOfAndItsLateOfferStillCounts) {
    enterWithBars(1);
    server.hold("store#enterbuytili");
    tap("addTili");
    EXPECT_TRUE(shows("网络异常，请检查网络后重试。"));
    server.release("store#enterbuytili");
    EXPECT_TRUE(shows("花费20元宝，购买60点体力"));
}

TEST_F(StaminaTest, ARefusedOfferHasItsWordsAndNoMore) {
    enterWithBars(1);
    server.refuse("store#enterbuytili", 2007);
    tap("addTili");
    EXPECT_TRUE(shows("此功能尚未开启"));
    EXPECT_FALSE(script.find("addlayer"));
}

}  // namespace
}  // namespace shanhe

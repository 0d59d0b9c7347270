#include "core/Game.h"
#include "net/ServerLink.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ReplayTest = GameTest;

TEST_F(ReplayTest, AStageIsWonAndWatchedAgain) {
    enterHub();
    server.change(kUser, [](server::Player& player) {
        player.userinfo.set("nickname", "常山赵子龙");
        for (auto [cid, card] : player.force.getallcards()) {
            card.lvl = 13;
            player.force.addcard(card);
        }
    });
    tap("zhuchangjing_fb");
    tap("chapter1");
    tap("stage1");
    tap("fight");
    ASSERT_TRUE(untilScene("FightingScene"));
    game.game().server.send("fubenroom#auto");
    const auto wonOrLost = [&] {
        server.advance(std::chrono::seconds(5));
        if (script.find("story")) script.tapAt(480, 600);
        return script.find("continue") != nullptr;
    };
    ASSERT_TRUE(script.until(wonOrLost, ink::Seconds(600)));
    tap("continue");
    ASSERT_TRUE(untilScene("MissionScene"));
    ASSERT_TRUE(script.until([&] { return script.find("levelPopup") != nullptr; })) << "the first stage pays a level";
    script.step(1s);
    script.tapAt(4, 4);

    tap("stage1");
    tap("指点迷津");
    ASSERT_TRUE(shows("水镜先生"));
    EXPECT_TRUE(script.shows("常山赵子龙"));
    tap("观看");
    ASSERT_TRUE(untilScene("FightingScene"));
    EXPECT_TRUE(script.until([&] { return game.runningName() == "MissionScene"; }, ink::Seconds(900)));
}

}  // namespace
}  // namespace shanhe

/*
 * Plays a launch from a channel, rewarded videos and a separate arena connection through the
 * game's own buttons and calls, then compares what the server was asked with what the player sees.
 * Channel, switches and prepared answers are changed between plays of the same running game. The
 * collected outcomes and the log of requests carry over, so a later expectation counts on the
 * earlier steps of its test.
 */
#include "channels/ChannelServices.h"
#include "core/Channel.h"
#include "core/Host.h"
#include "core/Switches.h"
#include "support/GameTest.h"
#include "ui/Ui.h"
#include "ways/AdUtils.h"
#include "ways/ArenaSock.h"

namespace shanhe {
namespace {

using ChannelPlayTest = GameTest;

TEST_F(ChannelPlayTest, ALaunchedPlayerNeedsOnlyTheStartButton) {
    Host& host = game.world().host;
    host.channel = "dodivavizerez";
    // Set before the game runs, since the login is made from it: auth_key goes out as token and
    // the channel as qudao. The content is compared whole, so one more field would fail too.
    host.launchArgs = Value::map({{"uid", "dodivavizerez_815"}, {"auth_key", "key"}});
    game.world().accounts.checkTerms(true);
    game.run();
    tap("start");
    ASSERT_TRUE(untilScene("MainScene")) << script.tree();
    const auto exchange = server.requests("drovik_native_check_login");
    ASSERT_EQ(exchange.size(), 1u);
    EXPECT_EQ(exchange[0].content,
              Value::map({{"token", "key"}, {"uid", "dodivavizerez_815"}, {"qudao", "dodivavizerez"}}));
}

TEST_F(ChannelPlayTest, AVideoPausesTheHeartAndItsOrderCarriesTheAction) {
    enterHub();
    server.answer("ad_unified_order", Value::map({{"err", 0}, {"out_trade_no", "n1"}}));
    game.world().switches.testAd = true;
    // Gathers each outcome with a space behind it, so that the number of callbacks shows as well
    // as their words.
    std::string results;
    const auto play = [&] {
        playReward(game.game(), Value::map({{"name", "store#buytiliad"}}),
                   [&](const auto& how) { results += how + ' '; });
    };
    play();
    ASSERT_TRUE(script.until([&] { return script.find("video"); }));
    ASSERT_TRUE(script.until([&] { return results == "ok "; }));
    EXPECT_FALSE(script.find("video"));
    // Once the heart has resumed, the pause before it can be counted without waiting.
    ASSERT_TRUE(script.until([&] { return !server.requests("resumeheart").empty(); }));
    EXPECT_EQ(server.requests("pauseheart").size(), 1u);
    EXPECT_TRUE(server.requests("store#buytiliad").empty());
    // The action travels as JSON text inside the order, not as a nested map, so a string is
    // compared.
    EXPECT_EQ(server.requests("ad_unified_order")[0].content["senddata"], Value(R"({"name":"store#buytiliad"})"));

    // These channels have videos without an order; the client asks for the reward itself.
    game.game().channel.replace("oppo");
    play();
    ASSERT_TRUE(script.until([&] { return !server.requests("store#buytiliad").empty(); }));
    // Without a phone there is no video, and the game goes on.
    game.world().switches.testAd = false;
    play();
    // Three outcomes: "ok ", "ok " and an empty word with its space, which gives the two spaces at
    // the end.
    EXPECT_EQ(results, "ok ok  ");
    EXPECT_FALSE(script.find("video"));

    game.game().channel.replace("vivo");
    server.answer("ad_unified_order", Value::map({{"err", 3}, {"msg", "今日次数已用完"}}));
    play();
    EXPECT_TRUE(shows("今日次数已用完"));
    server.refuse("ad_unified_order", 500);
    play();
    EXPECT_TRUE(shows("广告接口网络请求失败"));
    // Neither failed order called back, so the text is the same as before them.
    EXPECT_EQ(results, "ok ok  ");
}

TEST_F(ChannelPlayTest, ASecondConnectionHasATickOfItsOwnAndItsLossLeadsToTheHub) {
    enterHub();
    game.enterScene("GalleryScene");
    ASSERT_TRUE(untilScene("GalleryScene"));
    const auto& ports = server.ports();
    game.world().config.set(ink::join(R"(battleServers.arena={"ip": "127.0.0.1", "id": "2", "portLogin": )",
                                      ports.login, R"(, "portMsg": )", ports.game, "}"));
    auto& sock = game.world().engine.scene()->add<ArenaSock>(game.game());
    std::string log;
    const auto connect = [&] {
        // Emptied for every attempt, so that each expected text starts with "connected".
        log.clear();
        sock.connect({.onConnected = [&] { log += "connected "; },
                      .onConnectFailure = [&] { log += "failure "; },
                      .onClosed = [&] { log += "closed "; },
                      .onShake = [&] { log += "shake "; }},
                     ArenaSock::Pvp);
    };
    // Unanswered ticks leave the connection open but silent, and only the client can end it.
    server.hold("tick");
    connect();
    ASSERT_TRUE(script.until([&] { return log == "connected shake closed "; }, 60s)) << "silence is an end, too";
    server.heal();
    connect();
    ASSERT_TRUE(script.until([&] { return log == "connected shake "; })) << log;
    ASSERT_TRUE(script.until([&] { return server.requests("tick").size() > 1; }));
    EXPECT_FALSE(server.requests("tick")[0].content.has("data"));
    server.cut("tick");
    ASSERT_TRUE(script.until([&] { return log == "connected shake closed "; })) << log;
    // Sending after the loss brings up the message whose button leads to the hub.
    sock.send(Value::map({{"name", "attack"}}));
    ASSERT_TRUE(shows("竞技场网络连接失败！"));
    tap("disconnected");
    EXPECT_TRUE(untilScene("MainScene"));
}

}  // namespace
}  // namespace shanhe

/*
 * Drives a live server link from both ends: the tests write the peer's messages themselves, let
 * whole seconds pass and compare what came out. Results gather in two places, the log that the
 * callbacks append to and the desk's record of what the player is told. Both are emptied as they
 * are taken, so an expectation covers what happened since the one before. say() ends with a
 * heartbeat, which is why many expected logs close with "scene:heartbeat".
 */
#include "Connected.h"
#include "base/Log.h"
#include "core/Events.h"

namespace shanhe {
namespace {

struct ServerLinkTest : Connected {
    ServerLinkTest() { connect(); }

    ServerLink::Handler recording() {
        return {.onContent = [this](const std::string&,
                                    const Value& message) { log += "scene:" + message["name"].text() + ' '; },
                .onClosed = [this] { log += "closed "; }};
    }
    std::string took() { return std::exchange(log, ""); }

    struct Screen : ink::Watched {};
    // On the heap so that a test can end the scene early: what is bound to a Watched object is no
    // longer called once that object is gone.
    std::unique_ptr<Screen> scene = std::make_unique<Screen>();
    std::string log;
};

TEST_F(ServerLinkTest, RequestsTellOfTheDeviceAndHeartbeatsDoNot) {
    server.send("force#hecheng");
    const Value request = this->request();
    EXPECT_EQ(request["name"].text(), "force#hecheng");
    EXPECT_TRUE(request["data"].isList());
    // A desktop has no lasting id of its own.
    for (const char* field : {"deviceid", "adudid", "openudid", "token"})
        EXPECT_EQ(request[field].text(), "liu") << field;
    EXPECT_EQ(request["display"], ink::parseJson(R"({"width": 1138.5, "height": 640})"));
    EXPECT_TRUE(request["display"]["height"].isInteger());
    EXPECT_TRUE(request["localtime"]["dt"].has("yday"));
    EXPECT_EQ(request["version"].text(), "1.2");
    EXPECT_EQ(request["language"].text(), "cn");
    EXPECT_FALSE(request.has("ip"));

    pass(1);
    EXPECT_EQ(this->request(), Value::map({{"name", "heartbeat"},
                                           {"data", Value::map({{"t", clock.unixSeconds()}})},
                                           {"ext_os", "windows"},
                                           {"qudao", "tarnwick"}}));
}

TEST_F(ServerLinkTest, DeliversToTheStateTheListenersAndOneMore) {
    server.setHandler(*scene, recording());
    EventListener listener(bus);
    listener.on(event::kData, [this](const Value& event) {
        // Reading user.lvl here, not the message, proves that the sync was applied to the state
        // before the bus told of it.
        if (event["data"]["name"].text() != "heartbeat") log += "bus:" + std::to_string(user.lvl) + ' ';
    });
    listener.on(event::kTutorial, [this](const Value&) { log += "tutorial "; });

    constexpr char kPush[] = R"({"name": "a#b", "data": {"sync": {"userinfo": {"lvl": 9}}}})";
    say({kPush});
    EXPECT_EQ(took(), "bus:9 scene:a#b tutorial scene:heartbeat tutorial ");

    // Who cares for a message hears it until he is gone, and no refusal.
    auto layer = std::make_unique<Screen>();
    server.hear(*layer, "a#b",
                [this](const Value& data) { log += "heard:" + data["sync"]["userinfo"]["lvl"].text() + ' '; });
    // The refusal reaches bus and scene but adds no "heard"; the same name without err then logs
    // "heard:9" between the two.
    say({R"({"name": "a#b", "err": "1002"})", kPush});
    layer.reset();
    say({kPush});
    EXPECT_EQ(took(),
              "bus:9 scene:a#b tutorial bus:9 heard:9 scene:a#b tutorial scene:heartbeat tutorial "
              "bus:9 scene:a#b tutorial scene:heartbeat tutorial ");
}

TEST_F(ServerLinkTest, AnAnswerReachesWhoAskedHoweverManyMessagesComeBetween) {
    server.setHandler(*scene, recording());
    const auto note = [this](std::string who) {
        return [this, who](const Reply& reply) {
            const char* outcomes[] = {"done", "refused", "silent"};
            log += who + ':' + outcomes[static_cast<int>(reply.outcome)] + reply.data()["n"].text() + ' ';
        };
    };
    auto layer = std::make_unique<Screen>();
    Screen other;
    // Requests of one name are answered in the order they were asked. The first a#b reply, n = 1,
    // is used up by the layer that is gone and leaves no trace, n = 2 goes to "first", the refusal
    // 1002 to "second", and the last a#b finds nobody waiting and goes to the scene.
    server.ask(*layer, "a#b", {}, note("gone"));
    server.ask(*scene, "a#b", {}, note("first"));
    server.ask(*scene, "a#b", {}, note("second"));
    // The last argument names the message that counts as the answer. room#start with err "0"
    // therefore goes to the scene, while data.err 1001 still refuses one of the two requests and
    // room#initok completes the other.
    server.ask(other, "room#start", {}, note("battle"), "room#initok");
    server.ask(other, "room#start", {}, note("battle"), "room#initok");
    EXPECT_TRUE(server.isAsking(other));
    layer.reset();
    pass(1);
    say({R"({"name": "push"})", R"({"name": "a#b", "data": {"n": 1}})", R"({"name": "a#b", "data": {"n": 2}})",
         R"({"name": "room#start", "err": "0"})", R"({"name": "room#start", "data": {"err": 1001}})",
         R"({"name": "a#b", "err": "1002"})", R"({"name": "room#initok", "data": {"n": 3}})", R"({"name": "a#b"})"});
    EXPECT_EQ(took(),
              "scene:push first:done2 scene:room#start battle:refused second:refused battle:done3 scene:a#b "
              "scene:heartbeat ");
    EXPECT_FALSE(server.isAsking(other));
}

TEST_F(ServerLinkTest, WhoeverAsksInVainHearsOfIt) {
    const auto note = [this](const Reply& reply) { log += reply ? "done " : "in vain "; };
    server.ask(*scene, "a#b", {}, note);
    // say({}) keeps the connection itself alive, so that what runs out in the 15th second is the
    // request and not the link.
    for (int second = 0; second < 14; ++second) {
        pass(1);
        say({});
    }
    EXPECT_EQ(took() + desk.took(), "");
    pass(1);
    EXPECT_EQ(took() + desk.took(), "in vain toast " + texts.getLanguage("wangluoyichang") + '\n');
    EXPECT_FALSE(server.isAsking(*scene)) << "he may ask again";
    // The request that ran out still has a claim, behind the newer one: the first reply logs
    // "second", the next one "done" for the old request, and the third finds nobody.
    server.ask(*scene, "a#b", {}, [this](const Reply&) { log += "second "; });
    say({R"({"name": "a#b"})", R"({"name": "a#b"})", R"({"name": "a#b"})"});
    EXPECT_EQ(took(), "second done ") << "a late reply is still welcome";

    server.ask(*scene, "a#b", {}, note);
    peer->close();
    ASSERT_TRUE(ink::test::pollUntil(loop, [this] { return !server.isConnected(); }));
    server.ask(*scene, "a#b", {}, note);
    pass(1);
    EXPECT_EQ(took() + desk.took(), "in vain in vain lost\n");
    pass(20);
    EXPECT_EQ(took(), "");
}

TEST_F(ServerLinkTest, ABattleTakesTheMessageThatBeginsItFromTheScene) {
    server.setHandler(*scene, recording());
    // Nobody asked for this message. It opens the battle through the desk, and the scene's log
    // stays empty, even of the usual heartbeat.
    say({R"({"name": "pvprankroom#initok", "data": {}})"});
    EXPECT_EQ(took(), "");
    EXPECT_EQ(desk.took(), "fight pvprankroom ArenaScene\n");
}

TEST_F(ServerLinkTest, AFaultEndsItsMessageAlone) {
    std::string errors;
    const ink::log::Capture capture([&](auto, std::string_view line) { errors += line; });
    auto handler = recording();
    // The capture copies the old callback before the assignment replaces it, so record is the
    // plain one and does not call itself.
    handler.onContent = [this, record = handler.onContent](const std::string& session, const Value& message) {
        if (message["name"].text() == "bad") throw std::runtime_error("oops");
        record(session, message);
    };
    server.setHandler(*scene, handler);
    // MessagePack never uses the byte 0xc1, 7 is well formed but no map, and the third body is
    // empty. They go first, so the messages after them show that the link reads on.
    write("\xc1");
    write(ink::toMessagePack(7));
    write("");
    say({R"({"name": "bad"})", R"({"err": "0"})", R"([])",
         R"({"name": "applied", "data": {"sync": {"force": [{"op": "u", "t": "teamedit", "teamno": 9, "teamcard": [1]}]}}})"});
    EXPECT_EQ(took(), "scene: scene: scene:heartbeat ") << "what the state can't take reaches no screen";
    EXPECT_NE(errors.find("oops"), errors.npos);
    EXPECT_NE(errors.find("无法解析数据"), errors.npos);
}

TEST_F(ServerLinkTest, ASceneThatIsGoneHearsNothing) {
    server.setHandler(*scene, recording());
    scene.reset();
    say({R"({"name": "a"})"});
    peer->close();
    EXPECT_TRUE(ink::test::pollUntil(loop, [this] { return desk.log == "lost\n"; }));
    EXPECT_EQ(took(), "");
}

TEST_F(ServerLinkTest, SilenceIsShownThenEndsTheConnection) {
    server.setHandler(*scene, recording());
    say({});
    took();
    pass(6);
    EXPECT_FALSE(desk.weak);
    pass(1);
    EXPECT_TRUE(desk.weak);
    say({});
    pass(1);
    EXPECT_FALSE(desk.weak);

    took();
    // The second above counts too: 1 + 14 = 15 silent seconds leave the link open, and the 16th
    // closes it.
    pass(14);
    EXPECT_TRUE(server.isConnected());
    EXPECT_EQ(desk.took(), "");
    pass(1);
    EXPECT_FALSE(server.isConnected());
    EXPECT_EQ(desk.took(), "lost\n");
    EXPECT_EQ(took(), "closed ");
    pass(20);
    EXPECT_EQ(desk.took(), "") << "told once";

    // Clearing this flag plays a new scene that has not shown the loss yet. After disconnect()
    // below, the same step brings no further notice.
    desk.saysLost = false;
    pass(1);
    EXPECT_EQ(desk.took(), "lost\n") << "the next scene says it too";
    server.disconnect();
    desk.saysLost = false;
    pass(20);
    EXPECT_EQ(desk.took(), "");
}

TEST_F(ServerLinkTest, WhoeverLeavesIsToldOfNoLoss) {
    server.setHandler(*scene, recording());
    server.disconnect();
    pass(20);
    EXPECT_EQ(desk.took(), "");
    EXPECT_EQ(took(), "");
    EXPECT_THROW(server.send("x"), std::logic_error);
}

TEST_F(ServerLinkTest, TellsWhyThereIsNoConnection) {
    auto handler = recording();
    handler.onRefused = [this](int code) { log += "refused" + std::to_string(code) + ' '; };
    handler.onConnectFailure = [this] { log += "failure "; };
    server.setHandler(*scene, handler);
    server.connect("127.0.0.1", listener.port(), {}, "");
    peer.emplace(listener.accept());
    peer->write(packFrame("403 no"));
    peer->close();
    EXPECT_TRUE(ink::test::pollUntil(loop, [this] { return log == "refused403 closed "; })) << log;
    EXPECT_EQ(desk.took(), "lost\n");

    desk.saysLost = false;
    // The temporary listener is gone at the end of this statement, which leaves a port where
    // nobody listens.
    const auto nobody = ink::test::Listener().port();
    server.connect("127.0.0.1", nobody, {}, "");
    EXPECT_TRUE(ink::test::pollUntil(loop, [this] { return log == "refused403 closed failure "; })) << log;
    EXPECT_EQ(desk.took(), "lost\n");
}

}  // namespace
}  // namespace shanhe

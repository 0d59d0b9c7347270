#include "TestClient.h"
#include "server/Player.h"

namespace shanhe::server {
namespace {

Value stage(int dg, int xg) {
    return Value::map({{"dg", dg}, {"xg", xg}});
}

class BattleTest : public ServerTest {
 protected:
    /// The next message of a room with this command; what comes before it is passed over.
    Value await(const std::string& command) {
        while (true) {
            auto message = receive();
            if (message.isNil() || message["name"].text().ends_with("#" + command)) return message["data"];
        }
    }
    /// Lets the computer play for the player.
    Value playToTheEnd(const std::string& room) {
        send(room + "#auto");
        std::optional<Value> result;
        while (!result && !closed) {
            server->advance(std::chrono::seconds(60));
            auto message = receive();
            if (message["name"].text() == room + "#gameresult") result = message["data"];
        }
        return result.value_or(Value());
    }
};

TEST_F(BattleTest, AVictoryRaisesThePlayer) {
    play();
    server->change(kUser, [](Player& player) {
        for (auto [cid, card] : player.force.getallcards()) {
            card.lvl = 13;
            player.force.addcard(card);
        }
    });
    EXPECT_EQ(receive()["name"], Value("sync"));
    const auto panel = ask("fubenroom#getfubenconf", stage(1, 1));
    EXPECT_EQ(panel["conditionWin"].size(), 3u);
    EXPECT_GT(panel["guandata"]["force"]["_cards"].size(), 0u);

    const auto started = ask("fubenroom#start", stage(1, 1));
    EXPECT_EQ(started["err"].toInt(), 0);
    EXPECT_EQ(await("initok")["mychairid"].toInt(), 1);
    const auto result = playToTheEnd("fubenroom");
    EXPECT_EQ(result["winner"].toInt(), 1);
    EXPECT_EQ(result["lvl1"].toInt(), 2) << "the first stage pays the first level";
    EXPECT_EQ(result["sync"]["fubeninfo"]["1-1"], result["star"]);
    EXPECT_GT(result["sync"]["userinfo"]["kaquan"].toInt(), 0) << "for the first clearing";
    EXPECT_EQ(ask("fubenroom#start", stage(2, 2))["err"].toInt(), 2007) << "2-1 isn't cleared";
}

TEST_F(BattleTest, EveryLineHasItsRoom) {
    play();
    for (const std::string room : {"fubenroom", "jyfubenroom", "zwfubenroom", "tutfubenroom"}) {
        EXPECT_EQ(ask(room + "#start", stage(1, 1))["err"].toInt(), 0) << room;
        await("deal");
        send(room + "#lose");
        const auto result = await("gameresult");
        EXPECT_EQ(result["winner"].toInt(), 2) << room;
        EXPECT_TRUE(result["bonus"].empty());
        EXPECT_FALSE(result.has("sync"));
    }
}

}  // namespace
}  // namespace shanhe::server

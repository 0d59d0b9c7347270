#include "TestClient.h"
#include "server/Player.h"

namespace shanhe::server {
namespace {

/// Several players on one server.
class ArenaTest : public ServerTest {
 protected:
    struct Somebody {
        std::unique_ptr<MsgClient> link;
        std::deque<Value> heard;
        bool isGone = false;
        std::string account;
    };

    Somebody& join(const std::string& account) {
        if (accounts(ink::join("login?id=", account))["code"].toInt() == 1000) server->addAccount(account, kPassword);
        EXPECT_EQ(login(account), 200);
        EXPECT_EQ(enter(), 200);
        if (ask("login#login")["err"].toInt() != 0) ask("login#reg");
        server->change(account, [](Player& player) { player.userinfo.set("lvl", 10); });
        auto& one = *people.emplace_back(std::make_unique<Somebody>());
        one.account = account;
        one.link = std::move(game);
        one.link->setHandler(
            {.onConnected = {},
             .onConnectFailure = {},
             .onClosed = [&one] { one.isGone = true; },
             .onShake = {},
             .onErr = {},
             .onContent = [&one](auto&,
                                 const std::string& text) { one.heard.push_back(ink::parseMessagePack(text)); }});
        return one;
    }
    static void tell(Somebody& one, const std::string& name, Value data = Value::map()) {
        one.link->send(ink::toMessagePack(Value::map({{"name", name}, {"data", std::move(data)}})));
    }
    /// The next message of this name; the clock runs a little faster meanwhile.
    Value await(Somebody& one, const std::string& name) {
        std::optional<Value> found;
        const auto isHere = [&] {
            while (!found && !one.heard.empty()) {
                if (one.heard.front()["name"].text() == name) found = one.heard.front()["data"];
                one.heard.pop_front();
            }
            return found.has_value();
        };
        EXPECT_TRUE(waitFor(isHere)) << one.account << " waits for " << name;
        return found.value_or(Value());
    }
    Value ask(Somebody& one, const std::string& name, Value data = Value::map()) {
        tell(one, name, std::move(data));
        return await(one, name);
    }
    using ServerTest::ask;

    std::vector<std::unique_ptr<Somebody>> people;
};

Value index(int number) {
    return Value::map({{"index", number}});
}

TEST_F(ArenaTest, TwoWhoWaitMeetAndTheOneCutOffComesBack) {
    auto& liu = join("liubei01");
    auto& cao = join("caocao01");
    for (auto* one : {&liu, &cao}) {
        EXPECT_EQ(ask(*one, "pvprank#enter")["duanwei"].toInt(), 21);
        ask(*one, "pvprank#readyfight");
    }
    const auto seen = await(liu, "pvprankroom#initok");
    const int chair = seen["mychairid"].toInt();
    EXPECT_EQ(await(cao, "pvprankroom#initok")["mychairid"].toInt(), 3 - chair);
    EXPECT_EQ(seen["duanwei"], Value::list({21, 21}));

    // Both keep their cards, and the first moves.
    for (auto* one : {&liu, &cao}) {
        const auto cards = await(*one, "pvprankroom#deal")["cards"];
        auto seqs = Value::list();
        cards.each([&](auto&, const Value& card) { seqs.add(card["cardinfo"]["seq"]); });
        tell(*one, "pvprankroom#reset", Value::map({{"seqs", seqs}}));
    }
    EXPECT_TRUE(await(liu, "pvprankroom#deal")["confirmok"]);

    cao.link->close();
    auto& again = join("caocao01");
    ask(again, "loading#loadhotpoint");
    server->advance(std::chrono::seconds(3));
    EXPECT_EQ(await(again, "pvprankroom#initok")["mychairid"].toInt(), 3 - chair);
    await(again, "pvprankroom#loadcontext");

    tell(again, "pvprankroom#lose");
    const auto won = await(liu, "pvprankroom#gameresult");
    EXPECT_TRUE(won["win"]);
    EXPECT_GT(won["addcup"].toInt(), 0);
    EXPECT_FALSE(await(again, "pvprankroom#gameresult")["win"]);

    const auto after = ask(liu, "pvprank#enter");
    EXPECT_EQ(after["cup"], won["cup"]);
    EXPECT_EQ(after["todaywin"].toInt(), 1);
    EXPECT_EQ(ask(liu, "pvprank#readyfight")["err"].toInt(), 2021) << "he rests";
    EXPECT_FALSE(ask(liu, "pvprank#req", index(1))["bonus"].empty());
    EXPECT_EQ(ask(liu, "pvprank#req", index(1))["err"].toInt(), 2008);
    EXPECT_EQ(ask(liu, "pvprank#req", index(2))["err"].toInt(), 2007);

    // Others may watch it.
    const auto replays = ask(again, "pvprank#replay")["replay"];
    ASSERT_EQ(replays.size(), 1u);
    tell(again, "pvprank#play", Value::map({{"id", replays[1]["id"]}}));
    EXPECT_TRUE(await(again, "pvpreplay#initok")["islookon"]);
    await(again, "pvpreplay#gameresult");
}

TEST_F(ArenaTest, WhoWaitsAloneMeetsTheComputer) {
    auto& liu = join("liubei01");
    // A search ends with whatever leads away from it.
    for (const char* way : {"pvptrainingroom#cancelfight", "pvptrainingroom#leave", "pvphall#enter", "pvprank#enter"}) {
        ask(liu, "pvptrainingroom#readyfight");
        ask(liu, way);
        server->advance(std::chrono::seconds(10));
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        loop.poll();
        EXPECT_TRUE(liu.heard.empty()) << way;
    }
    const auto before = ask(liu, "loading#loadplayerinfo")["userinfo"];
    ask(liu, "pvptrainingroom#readyfight");
    server->advance(std::chrono::seconds(10));
    EXPECT_EQ(await(liu, "pvptraining#initok")["playerheros"].size(), 2u);
    EXPECT_NE(ask(liu, "fubenroom#start", Value::map({{"dg", 1}, {"xg", 1}}))["err"].toInt(), 0) << "he is busy";
    tell(liu, "pvptraining#lose");
    EXPECT_FALSE(await(liu, "pvptraining#gameresult")["bonus"].empty()) << "every match pays";
}

}  // namespace
}  // namespace shanhe::server

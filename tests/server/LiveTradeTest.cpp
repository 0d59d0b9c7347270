/*
 * Plays out trades between two connected players on a running server, from the invitation to the
 * moment when the goods change hands. sitDown() carries the invitation through: Liu asks, Sun gets
 * a question with a transid, Sun accepts with it, and both are told to start. After that either
 * side makes offers, locks and confirms, and the goods move once both have confirmed. Many tests
 * compare wealth() with what it was before, and some move the server's clock where waiting times
 * matter.
 */
#include <algorithm>

#include "SeveralClients.h"
#include "server/goods/TokenPurse.h"

namespace shanhe::server {
namespace {

/// Two players at one table. Each owns two tokens of the levels 1 to 3.
class LiveTradeTest : public SeveralClients {
 protected:
    void SetUp() override {
        liu = &join("liubei01");
        sun = &join("sunquan1");
        before = wealth();
    }

    // The Player belongs to the server, so the function runs inside change() and only its result
    // comes out. That result must be default-constructible, and change() has to have run the
    // function before it returns. In here the parameter look hides the method of the same name.
    template <typename Look>
    auto look(const Somebody& one, Look look) {
        decltype(look(std::declval<Player&>())) seen{};
        server->change(one.account, [&](Player& player) { seen = look(player); });
        return seen;
    }
    std::int64_t yuanbao(const Somebody& one) {
        return look(one, [](Player& player) { return player.amount("yuanbao"); });
    }
    int tokens(const Somebody& one, int lvl) {
        return look(one, [lvl](Player& player) {
            return TokenRules::getArrayByLvl(player.force.getalltokens())[static_cast<std::size_t>(lvl - 1)].cntCanUse;
        });
    }
    /// What each of the two has: yuanbao, and the tokens of the three levels.
    using Wealth = std::array<std::array<std::int64_t, 4>, 2>;
    // Liu's row comes first. Each starts as 500, 2, 2, 2.
    Wealth wealth() {
        const auto of = [this](const Somebody& one) {
            return std::array<std::int64_t, 4>{yuanbao(one), tokens(one, 1), tokens(one, 2), tokens(one, 3)};
        };
        return {of(*liu), of(*sun)};
    }

    Value uidOf(const Somebody& one) {
        return look(one, [](Player& player) { return player.userinfo["userid"]; });
    }
    void sitDown() {
        EXPECT_TRUE(ask(*liu, "transaction#p2prequest", Value::map({{"uid", uidOf(*sun)}}))["ok"]);
        const Value question = await(*sun, "transaction#p2presponse");
        tell(*sun, "transaction#p2paccept", Value::map({{"transid", question["transid"]}}));
        for (Somebody* one : {liu, sun})
            EXPECT_EQ(await(*one, "transaction#p2pstart")["users"]["touser"]["uid"], uidOf(*sun));
    }

    // Both hear what one of them does.
    Value both(Somebody& one, const std::string& name, Value data = Value::map()) {
        Value reply = ask(one, name, std::move(data));
        // The other side hears of a success under the same name. The message has to be taken up
        // here, or a later await() for that name would find this old one; after a refusal no such
        // message is expected, and waiting for it would be in vain.
        if (reply["err"].toInt() == 0) await(&one == liu ? *sun : *liu, name);
        return reply;
    }
    Value offerYuanbao(Somebody& one, std::int64_t num) {
        return both(one, "p2pstarting#exchange", Value::map({{"type", "yuanbao"}, {"num", num}}));
    }
    Value offerTokens(Somebody& one, int lvl, int cnt) {
        return both(
            one, "p2pstarting#exchange",
            Value::map({{"type", "token"}, {"tokens", Value::list({Value::map({{"lvl", lvl}, {"cnt", cnt}})})}}));
    }
    int errorOf(Somebody& one, const std::string& name) { return ask(one, name)["err"].toInt(); }

    Somebody* liu = nullptr;
    Somebody* sun = nullptr;
    Wealth before{};
};

TEST_F(LiveTradeTest, WhatBothHaveConfirmedChangesHandsAtOnce) {
    sitDown();
    EXPECT_NE(offerYuanbao(*liu, 501)["err"].toInt(), 0);
    EXPECT_NE(offerYuanbao(*liu, -5)["err"].toInt(), 0);
    EXPECT_NE(offerTokens(*sun, 3, 3)["err"].toInt(), 0);
    offerYuanbao(*liu, 120);
    offerTokens(*liu, 1, 2);
    // A new offer takes the place of the old one.
    offerTokens(*liu, 2, 1);
    offerTokens(*sun, 3, 2);
    EXPECT_NE(errorOf(*liu, "p2pstarting#confirm"), 0) << "nothing is locked";
    // The yuanbao offer survived the two token offers: yuanbao and tokens are replaced separately.
    EXPECT_EQ(both(*liu, "p2pstarting#lock")["exchangedata"]["yuanbao"].toInt(), 120);
    EXPECT_NE(offerYuanbao(*liu, 1)["err"].toInt(), 0);
    both(*sun, "p2pstarting#lock");
    EXPECT_EQ(both(*liu, "p2pstarting#confirm")["state"].text(), "wait");
    EXPECT_EQ(wealth(), before);
    EXPECT_EQ(both(*sun, "p2pstarting#confirm")["state"].text(), "ok");
    // Liu gives 120 yuanbao and one token of level 2 and gets two of level 3: 500 - 120 = 380, 2 -
    // 1 = 1, 2 + 2 = 4. Sun's row is the mirror: 620, 3 and 0.
    EXPECT_EQ(wealth(), (Wealth{{{380, 2, 1, 4}, {620, 2, 3, 0}}}));
    EXPECT_NE(errorOf(*liu, "p2pstarting#confirm"), 0) << "it is over";
    EXPECT_EQ(errorOf(*liu, "p2pstarting#cancel"), 0);
}

TEST_F(LiveTradeTest, TheLargestTradeFitsAMessage) {
    constexpr int kKinds = 10, kMost = 99;
    for (Somebody* one : {liu, sun}) {
        // They own at least 100 of each level, so the refusal of 100 comes from the limit of 99 in
        // an offer and not from a lack of tokens.
        server->change(one->account, [](Player& player) {
            for (int lvl = 1; lvl <= kKinds; ++lvl) giveTokens(player, lvl, kMost + 1);
        });
    }
    sitDown();
    EXPECT_NE(offerTokens(*liu, 1, kMost + 1)["err"].toInt(), 0);
    auto all = Value::list();
    for (int lvl = 1; lvl <= kKinds; ++lvl) all.add(Value::map({{"lvl", lvl}, {"cnt", kMost}}));
    for (Somebody* one : {liu, sun}) {
        both(*one, "p2pstarting#exchange", Value::map({{"type", "token"}, {"tokens", all}}));
        both(*one, "p2pstarting#lock");
    }
    // Sun's offer came after Liu had locked, so without this pause Liu's confirmation could be
    // refused as too early.
    server->advance(std::chrono::seconds(5));
    both(*liu, "p2pstarting#confirm");
    EXPECT_EQ(both(*sun, "p2pstarting#confirm")["state"].text(), "ok") << "both hear of every token";
}

TEST_F(LiveTradeTest, NobodyAgreesToAnOfferThatChangedUnderHim) {
    sitDown();
    offerTokens(*liu, 3, 2);
    offerYuanbao(*sun, 100);
    both(*liu, "p2pstarting#lock");
    both(*sun, "p2pstarting#lock");
    both(*sun, "p2pstarting#confirm");
    both(*liu, "p2pstarting#unlock");
    offerTokens(*liu, 1, 1);
    both(*liu, "p2pstarting#lock");
    // However slow this machine is.
    server->advance(-std::chrono::minutes(1));
    // The clock was set back, so however long the steps took, the waiting time that Liu's change
    // started can't be over.
    EXPECT_EQ(errorOf(*sun, "p2pstarting#confirm"), 2055) << "he can't have looked at it yet";
    EXPECT_EQ(both(*liu, "p2pstarting#confirm")["state"].text(), "wait") << "the old consent counts no more";
    EXPECT_EQ(wealth(), before);
    server->advance(std::chrono::minutes(2));
    EXPECT_EQ(both(*sun, "p2pstarting#confirm")["state"].text(), "ok");
    // Only the last token offer counts: one of level 1 comes over, and the two of level 3 stay
    // with Liu.
    EXPECT_EQ(tokens(*sun, 1), 3);
    EXPECT_EQ(tokens(*sun, 3), 2);
}

TEST_F(LiveTradeTest, WhoHasLockedHasTimeToLookAtEveryLaterChange) {
    sitDown();
    offerTokens(*liu, 3, 1);
    // Sun's lock comes before Liu's second offer, so it doesn't show that he has seen it.
    both(*sun, "p2pstarting#lock");
    offerTokens(*liu, 1, 1);
    both(*liu, "p2pstarting#lock");
    EXPECT_EQ(both(*liu, "p2pstarting#confirm")["state"].text(), "wait");
    // However slow this machine is.
    server->advance(-std::chrono::minutes(1));
    EXPECT_EQ(errorOf(*sun, "p2pstarting#confirm"), 2055);
    EXPECT_EQ(wealth(), before);
}

TEST_F(LiveTradeTest, NobodyIsAskedTwiceAtATime) {
    auto& cao = join("caocao01");
    for (int turn = 0; turn < 3; ++turn) {
        for (Somebody* one : {sun, &cao})
            EXPECT_TRUE(ask(*liu, "transaction#p2prequest", Value::map({{"uid", uidOf(*one)}}))["ok"]);
    }
    for (Somebody* one : {sun, &cao}) {
        const Value question = await(*one, "transaction#p2presponse");
        // The answer to the heartbeat comes after whatever was sent before it, so a second
        // question would be in heard by now.
        ask(*one, "heartbeat");
        EXPECT_TRUE(std::ranges::none_of(
            one->heard, [](const Value& message) { return message["name"].text() == "transaction#p2presponse"; }));
        tell(*one, "transaction#p2paccept", Value::map({{"transid", question["transid"]}}));
        // By the time Cao accepts, Liu sits with Sun, so Cao gets just an answer to his own
        // request and no start.
        await(*one, one == sun ? "transaction#p2pstart" : "transaction#p2paccept");
    }
}

TEST_F(LiveTradeTest, WhatWasSpentMeanwhileEndsTheTrade) {
    sitDown();
    offerYuanbao(*liu, 400);
    both(*liu, "p2pstarting#lock");
    both(*sun, "p2pstarting#lock");
    server->change(liu->account, [](Player& player) { player.userinfo.set("yuanbao", 100); });
    both(*sun, "p2pstarting#confirm");
    // tell() and not both(): this confirmation isn't followed by the usual message to the other
    // side, since both get a cancel instead.
    tell(*liu, "p2pstarting#confirm");
    for (Somebody* one : {liu, sun}) await(*one, "p2pstarting#cancel");
    EXPECT_EQ(yuanbao(*liu), 100);
    EXPECT_EQ(yuanbao(*sun), 500);
    // The cancelled trade has released both, or they couldn't sit down again.
    sitDown();
}

TEST_F(LiveTradeTest, WhoeverIsCutOffLosesNothingAndKeepsNobodyWaiting) {
    // The last step is Liu's confirmation. Sun's, which would move the goods, is left out, so in
    // each of the six rounds wealth must stay as it was.
    const std::vector<std::function<void()>> steps{
        [this] { offerTokens(*liu, 2, 2); }, [this] { offerYuanbao(*sun, 50); },
        [this] { both(*liu, "p2pstarting#lock"); }, [this] { both(*sun, "p2pstarting#lock"); },
        [this] { both(*liu, "p2pstarting#confirm"); }};
    for (std::size_t done = 0; done <= steps.size(); ++done) {
        sitDown();
        for (std::size_t i = 0; i < done; ++i) steps[i]();
        // Each of them in turn.
        Somebody*& gone = done % 2 == 0 ? liu : sun;
        Somebody& left = gone == liu ? *sun : *liu;
        gone->link->close();
        await(left, "p2pstarting#exitp2p");
        EXPECT_NE(errorOf(left, "p2pstarting#confirm"), 0);
        // gone refers to the member liu or sun itself, so the new connection is what the next
        // round's sitDown() uses.
        gone = &join(gone->account);
        EXPECT_EQ(wealth(), before) << "cut off after step " << done;
    }
}

TEST_F(LiveTradeTest, WhoIsBusyOrUnwillingIsLeftInPeace) {
    const Value toSun = Value::map({{"uid", uidOf(*sun)}}), toLiu = Value::map({{"uid", uidOf(*liu)}});
    EXPECT_TRUE(ask(*liu, "transaction#p2prequest", toSun)["ok"]);
    const Value question = Value::map({{"transid", await(*sun, "transaction#p2presponse")["transid"]}});
    tell(*sun, "transaction#p2pcancel", question);
    EXPECT_EQ(await(*liu, "transaction#p2pcancel")["user"]["uid"], uidOf(*sun));
    EXPECT_EQ(ask(*sun, "transaction#p2paccept", question)["err"].toInt(), 2054);
    sun->heard.clear();
    EXPECT_FALSE(ask(*liu, "transaction#p2prequest", toSun)["ok"]) << "he has just refused";
    EXPECT_EQ(await(*liu, "transaction#p2pcancel")["user"]["uid"], uidOf(*sun));
    ask(*sun, "heartbeat");
    EXPECT_TRUE(sun->heard.empty()) << "and isn't asked again";

    // After 31 seconds Sun's refusal no longer holds Liu's requests back.
    server->advance(std::chrono::seconds(31));
    sitDown();
    auto& cao = join("caocao01");
    EXPECT_EQ(ask(cao, "transaction#p2prequest", toLiu)["err"].toInt(), 2057);
    both(*sun, "p2pstarting#cancel");
    EXPECT_TRUE(ask(cao, "transaction#p2prequest", toLiu)["ok"]);
    liu->link->close();
    // The server notices the closed connection at some later point, so Cao keeps asking until the
    // answer changes.
    EXPECT_TRUE(waitFor([&] { return ask(cao, "transaction#p2prequest", toLiu)["err"].toInt() == 2053; }));
}

TEST_F(LiveTradeTest, WhoSitsDownLooksForNoMatchAnyMore) {
    server->change(liu->account, [](Player& player) { player.userinfo.set("lvl", 40); });
    EXPECT_EQ(ask(*liu, "pvprank#readyfight")["err"].toInt(), 0);
    sitDown();
    EXPECT_NE(ask(*liu, "pvprank#readyfight")["err"].toInt(), 0);
    // Had Liu still been looking for a match, this tick could act on it; the offer that follows
    // shows that the table still stands.
    server->advance(std::chrono::minutes(1));
    server->tick();
    EXPECT_EQ(offerYuanbao(*liu, 1)["err"].toInt(), 0);
}

TEST_F(LiveTradeTest, ARequestThatLapsedMayBeRepeated) {
    auto& cao = join("caocao01");
    const auto request = [&](Somebody& from, const Somebody& to) {
        EXPECT_TRUE(ask(from, "transaction#p2prequest", Value::map({{"uid", uidOf(to)}}))["ok"]);
    };
    const auto accept = [&](Somebody& one) {
        const Value question = await(one, "transaction#p2presponse");
        tell(one, "transaction#p2paccept", Value::map({{"transid", question["transid"]}}));
    };
    request(*liu, *sun);
    request(cao, *liu);
    // Liu sits down with Cao while his own request to Sun is still open, which makes Sun's
    // acceptance fail.
    accept(*liu);
    await(cao, "transaction#p2pstart");
    accept(*sun);
    EXPECT_EQ(await(*sun, "transaction#p2paccept")["err"].toInt(), 2054) << "he trades with another";
    ask(cao, "p2pstarting#cancel");
    request(*liu, *sun);
    accept(*sun);
    await(*liu, "transaction#p2pstart");
}

TEST_F(LiveTradeTest, NobodySitsDownWhileHeIsLoading) {
    EXPECT_TRUE(ask(*liu, "transaction#p2prequest", Value::map({{"uid", uidOf(*sun)}}))["ok"]);
    const Value question = await(*sun, "transaction#p2presponse");
    // The fixture's own client logs in to Liu's account and stops after login#login, while his
    // request to Sun is still open.
    login(liu->account);
    enter();
    ask("login#login");
    const Value asker = Value::map({{"transid", question["transid"]}});
    EXPECT_EQ(ask(*sun, "transaction#p2paccept", asker)["err"].toInt(), 2054);
}

}  // namespace
}  // namespace shanhe::server

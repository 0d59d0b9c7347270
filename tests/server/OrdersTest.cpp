/*
 * Posts purchases to the server's web side while the same player is connected to the game, and
 * checks what reaches his account. order() builds the body from what the game reports about the
 * player, and post() sends it and waits for the reply. Test purchases are credited at once;
 * requests for other ways of paying get an answer but leave the balance alone.
 */
#include "TestClient.h"

namespace shanhe::server {
namespace {

struct Orders : ServerTest {
    Value post(const std::string& path, const Value& body) {
        std::optional<ink::HttpReply> reply;
        const auto call =
            http.send(ink::HttpRequest::json(ink::join("http://127.0.0.1:", server->ports().web, "//", path), body),
                      [&](const ink::HttpReply& came) { reply = came; });
        // call stays in scope until the wait is over. Without a reply the test fails, and an empty
        // reply is parsed so that callers still get a Value.
        EXPECT_TRUE(waitFor([&] { return reply.has_value(); })) << path;
        return ink::parseJsonOr(reply.value_or(ink::HttpReply()).body);
    }
    /// What the game sends for a product, with an amount that it has no say in.
    Value order(const char* goodsid) {
        return Value::map({{"uid", account()["userid"]},
                           {"roleName", account()["nickname"]},
                           {"zoneId", kOpenServer},
                           {"goodsid", goodsid},
                           {"count", 999999},
                           {"amount", 0}});
    }
    Value account() { return ask("loading#loadplayerinfo")["userinfo"]; }
    // A reply without err counts as -1, so it can't pass for success.
    int buy(const char* goodsid) { return post("test_recharge_succ", order(goodsid))["err"].toInt(-1); }
};

TEST_F(Orders, ATestPurchaseIsCreditedByTheServersOwnList) {
    play();
    const auto before = account()["yuanbao"].integer();
    ASSERT_EQ(buy("gold_002"), 0);
    const Value news = receive()["data"]["sync"]["userinfo"];
    EXPECT_EQ(news["yuanbao"].integer(), before + 600) << "the first one is double";
    // 300 points: the first two levels take 50 and 150.
    EXPECT_EQ(news["vip"].toInt(), 2);
    EXPECT_EQ(news["vipexp"].toInt(), 100);

    ASSERT_EQ(buy("gold_002"), 0);
    // 600 from the first purchase and 330 from the second, which isn't doubled.
    EXPECT_EQ(receive()["data"]["sync"]["userinfo"]["yuanbao"].integer(), before + 930);
    ASSERT_EQ(buy("card_002"), 0);
    receive();
    EXPECT_NE(buy("card_002"), 0) << "the lifetime card is bought once";
}

TEST_F(Orders, NobodyIsCreditedWhoIsntKnownToPlay) {
    play();
    const auto before = account()["yuanbao"].integer();
    // Built while the player is connected, because order() asks the game for his account; it is
    // used again after the connection is gone.
    const Value good = order("gold_001");
    for (const auto& [field, value] : std::initializer_list<std::pair<const char*, Value>>{
             {"uid", 1}, {"roleName", "别人"}, {"zoneId", "2"}, {"goodsid", "gold_999"}, {"goodsid", Value()}}) {
        // Works on a copy of good, so each round has one wrong field.
        EXPECT_NE(post("test_recharge_succ", Value(good).set(field, value))["err"].toInt(), 0) << field;
    }
    EXPECT_EQ(account()["yuanbao"].integer(), before);

    // The wait below repeats an order and not a test purchase, which would credit him as long as
    // he counts as playing.
    game.reset();
    // The server learns of it when it reads from the connection next.
    EXPECT_TRUE(waitFor([&] { return post("google_unified_order", good)["err"].toInt() != 0; }));
    EXPECT_NE(post("test_recharge_succ", good)["err"].toInt(), 0);
}

TEST_F(Orders, OtherPaymentsStayOrders) {
    play();
    const auto before = account()["yuanbao"].integer();
    const Value body = order("gold_003");
    EXPECT_EQ(post("api/recharge/wx_unified_order", body)["msg"].text(), "OK");
    EXPECT_EQ(post("ios_unified_order", body)["product_id"].text(), "shanhe.ios.gold.68");
    EXPECT_EQ(fetch(server->ports().web, "payment").status, 200);
    EXPECT_EQ(post("qihoo_unified_order", body)["pay_url"].text(),
              ink::join("http://127.0.0.1:", server->ports().web, "/payment"));
    EXPECT_NE(post("google_notify", Value::map({{"profileid", "1"}}))["err"].toInt(), 0) << "no service vouches for it";
    EXPECT_EQ(account()["yuanbao"].integer(), before);
}

}  // namespace
}  // namespace shanhe::server

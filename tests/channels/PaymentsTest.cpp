/*
 * Plays whole purchases through the payment routes, with the web API and the stores' libraries
 * acted by the test. A purchase usually runs in stages: an order request leaves, reply() answers
 * it, the library is called with the order's number, phone.answer() gives its verdict, and a
 * notice may follow to the web API. Each stage starts only when the one before has been answered,
 * so the tests must keep that order. What the caller hears gathers in outcome, whose exact text
 * also shows that nothing was said twice.
 */
#include "ChannelFixture.h"
#include "channels/Payments.h"

namespace shanhe {
namespace {

struct PaymentsTest : ChannelFixture {
    // Cuts behind ":7778/", slash included. The slash that most expected paths still begin with is
    // therefore a second one in the address: "...:7778//ios_notify" gives "/ios_notify", while an
    // address with a single slash gives a path without any.
    std::string path() const { return sent.url.substr(sent.url.find(":7778/") + 6); }
    Value body() const { return ink::parseJson(sent.body); }

    const Value payInfo = Value::map(
        {{"count", 60}, {"amount", 6}, {"goodsid", "gold_001"}, {"goodsName", "元宝"}, {"describe", "六十元宝"}});
    std::string outcome;
    const Payments::Failed failed = [this] { outcome += "failed "; };
    const Payments::Result result = [this](const std::string& said) { outcome += said + ' '; };
    Payments payments{surroundings, services};
};

TEST_F(PaymentsTest, ATestPurchaseTellsThePlayerThenTheCaller) {
    on("windows");
    const auto buy = [&] {
        payments.TestRechargeSucc(payInfo, [this](bool paid) { outcome += paid ? "paid " : "unpaid "; });
    };
    buy();
    EXPECT_EQ(path(), "/test_recharge_succ");
    EXPECT_EQ(
        body(),
        ink::parseJson(R"({"roleName": "刘备", "amount": 6, "count": 60, "grade": 12, "channel": "tarnwick", "uid": 7,
        "zoneId": "3", "goodsid": "gold_001", "goodsName": "元宝", "describe": "六十元宝", "os": "windows"})"));
    reply(R"({"err": 0})");
    EXPECT_EQ(desk.took(), "toast 测试充值成功\n");
    EXPECT_EQ(outcome, "") << "the words are still there";
    desk.endToasts();
    EXPECT_EQ(outcome, "paid ");

    // Success needs an err of 0 that was really read: another number, a missing err and an
    // unreadable answer all bring the failure toast.
    for (const char* refusal : {R"({"err": 2007})", "{}", "no JSON"}) {
        buy();
        reply(refusal);
        EXPECT_EQ(desk.took(), "toast 测试充值失败\n") << refusal;
    }
    buy();
    reply(R"({"err": 0})", 500);
    EXPECT_EQ(desk.took(), "") << "no answer, no words";
}

TEST_F(PaymentsTest, EveryRouteFailsWithItsOrderAndKeepsToItsPlatform) {
    // Each route must ask for its order at its own path and report one failure for a refusal, for
    // unreadable JSON and for a bad status, even when the body of the last says err 0.
    // tavrelSdkPay gets an empty result function, which a failed order must not need.
    const struct {
        const char* platform;
        const char* path;
        std::function<void()> pay;
    } kRoutes[] = {
        {"android", "/google_unified_order", [&] { payments.googlePaySDK(payInfo, result, failed); }},
        {"ios", "/ios_unified_order", [&] { payments.iosPay(payInfo, result, failed); }},
        {"windows", "/dodivavizerez_unified_order", [&] { payments.dodivavizerezPaySDK(payInfo, result, failed); }},
        {"windows", "/qihoo_unified_order", [&] { payments.qihoopcPaySDK(payInfo, result, failed); }},
        {"windows", "/steam_unified_order", [&] { payments.steamPaySDK(payInfo, result, failed); }},
        {"android", "/tavrel_unified_order", [&] { payments.tavrelSdkPay(payInfo, {}, failed); }},
        {"ios", "/quick_unified_order", [&] { payments.getPayOrder(payInfo, result, failed); }},
    };
    for (const auto& route : kRoutes) {
        SCOPED_TRACE(route.path);
        on(route.platform);
        for (const auto& [answer, status] :
             {std::pair(R"({"err": 1})", 200), std::pair("[", 200), std::pair(R"({"err": 0})", 404)}) {
            outcome.clear();
            route.pay();
            EXPECT_EQ(path(), route.path);
            reply(answer, status);
            EXPECT_EQ(outcome, "failed ") << answer;
        }
        // The mac check below isn't meant for this route. The std::string is needed because == on
        // two const char* would compare addresses and not letters.
        if (route.path == std::string("/ios_unified_order")) continue;
        on("mac");
        route.pay();
        EXPECT_TRUE(waiting.empty());
    }
    EXPECT_EQ(phone.called, "");
}

TEST_F(PaymentsTest, GoogleIsToldWhoPaysAndTheWebApiWhatWasPaid) {
    on("android", "google");
    payments.googlePaySDK(payInfo, result, failed);
    reply(R"({"err": 0, "out_trade_no": "n1"})");
    EXPECT_EQ(phone.called, host.androidPackage + ".AppActivity.googlePaySdk");
    EXPECT_EQ(phone.record["accountId"].text() + ' ' + phone.record["profileId"].text(), "3liu n1");
    phone.answer(R"({"accountId": "3liu", "profileId": "n1"})");
    EXPECT_EQ(outcome, R"({"accountId": "3liu", "profileId": "n1"} )");
    // The caller hands the library's answer back as it came. The notice renames its fields to
    // lower case and sends a missing googleorder as an empty text.
    payments.googlePayNotify(R"({"accountId": "3liu", "profileId": "n1"})");
    EXPECT_EQ(path(), "/google_notify");
    EXPECT_EQ(body(),
              ink::parseJson(R"({"accountid": "3liu", "profileid": "n1", "googleorder": "", "os": "android"})"));
}

TEST_F(PaymentsTest, TheAppStoresPurchaseIsReportedBeforeItCounts) {
    on("ios", "appstore");
    // Takes one purchase up to the library's verdict; what follows is up to the caller. The copy
    // of payInfo is needed because the original is const.
    const auto pay = [&](const char* answer) {
        payments.iosPay(Value(payInfo).set("goodsid2", "apple6"), result, failed);
        EXPECT_EQ(body()["goodsid2"].text(), "apple6");
        reply(R"({"err": 0, "out_trade_no": "n2", "product_id": "apple6"})");
        phone.answer(answer);
    };
    pay(R"({"result": "0"})");
    EXPECT_EQ(desk.took(), "toast " + texts.getLanguage("zhifushibai") + '\n');
    pay(R"({"result": "1", "product_id": "apple6", "bundle_id": "b", "transaction_id": "t"})");
    EXPECT_EQ(path(), "/ios_notify");
    EXPECT_EQ(body()["out_trade_no"].text() + body()["transaction_id"].text(), "n2t");
    // An unreadable answer to the notice leaves the caller without a word. The next purchase shows
    // that a readable one is enough, even with err 9, and that result may be the number 1 as well
    // as the text "1".
    reply("no JSON");
    EXPECT_EQ(outcome, "");
    pay(R"({"result": 1})");
    reply(R"({"err": 9})");
    EXPECT_EQ(outcome, "SUCCESS ");
}

TEST_F(PaymentsTest, AWeChatBillHasThirtyDigitsAtMost) {
    on("android");
    payments.paySDK(result, payInfo);
    EXPECT_EQ(path(), "api/recharge/wx_unified_order") << "one slash only";
    EXPECT_FALSE(body().has("paramBillNo"));
    // This route is told of success by msg and not by err, and the fields of the answer go on to
    // the library.
    reply(R"({"msg": "OK", "prepay_id": "p", "sign": "s"})");
    EXPECT_EQ(phone.record["prepay_id"].text() + phone.record["sign"].text(), "ps");
    EXPECT_FALSE(phone.records.at("onChargeRequest").entries().contains("virtualCurrencyAmount"))
        << "there is none, and null isn't none";
    // "3liu", ten digits of the time, one to three of chance.
    EXPECT_EQ(phone.record["paramBillNo"].text().size(), 30u);
    phone.answer("paid");
    EXPECT_EQ(outcome, "paid ");

    on("ios");
    payments.paySDK(result, payInfo);
    reply(R"({"msg": "OK"})");
    EXPECT_EQ(phone.called + phone.record["goodsid"].text(), "AppController.hdPaygold_001");
}

TEST_F(PaymentsTest, TheAggregatedServiceGetsTextsInsideATextOnAndroidAndATableOnIos) {
    on("android", 32);
    payments.getPayOrder(payInfo, result, failed);
    EXPECT_EQ(path(), "/quick_unified_order");
    reply(R"({"err": 0, "out_trade_no": "n6"})");
    EXPECT_EQ(phone.took(), "QuickSdkWrapper.pay talkingData.onCreateOrder ");
    EXPECT_EQ(phone.records.at("onCreateOrder"),
              ink::parseJson(R"({"currencyType": "CNY", "accountId": "332liu", "orderId": "n6", "total": 6})"));
    // orderInfo and userinfo are JSON texts inside the argument, so each must be parsed again
    // before its fields can be compared. On ios the same fields lie side by side in one table.
    const Value& argument = phone.records.at("pay");
    EXPECT_EQ(ink::parseJson(argument["orderInfo"].str()),
              ink::parseJson(R"({"payCount": 60, "payAmount": 6, "payGoodsId": "gold_001", "payGoodsName": "元宝",
                                 "payDescribe": "六十元宝", "payExtra": "n6"})"));
    const Value role = ink::parseJson(argument["userinfo"].str());
    EXPECT_EQ(role["gameRoleName"].text() + role["partyName"].text(), "刘备无军团");
    EXPECT_FALSE(role.has("isCreateRole"));
    phone.answer("pay", R"({"eventType": "success"})");
    EXPECT_EQ(phone.took(), "talkingData.onOrderPaySucc ");
    // The order still succeeds here, but the library can't be called, so the player gets the
    // failure toast.
    phone.able = false;
    payments.getPayOrder(payInfo, {}, failed);
    reply(R"({"err": 0, "out_trade_no": "n7"})");
    EXPECT_EQ(desk.took(), "toast " + texts.getLanguage("zhifushibai") + '\n');

    phone.able = true;
    on("ios", 32);
    payments.getPayOrder(payInfo, result, failed);
    reply(R"({"err": 0, "out_trade_no": "n8"})");
    const Value& merged = phone.records.at("quickSDKPay");
    EXPECT_EQ(merged["payExtra"], Value("n8"));
    EXPECT_EQ(merged["gameUserLevel"], Value("12"));
    EXPECT_FALSE(merged.has("zhanli"));
}

TEST_F(PaymentsTest, OnlyAWebPageOpensForAPayment) {
    on("windows", 12);
    host.launchArgs.set("uid", "q1");
    // All three orders succeed with err 0; what differs is the page. The file address and the
    // empty one must be dropped without opening anything.
    for (const char* page : {"file:///etc/passwd", "https://pay.example/a?b=1", ""}) {
        payments.qihoopcPaySDK(payInfo, result, failed);
        EXPECT_EQ(body()["channel"], Value(12));
        EXPECT_EQ(body()["qid"].text(), "q1");
        reply(ink::toJson(Value::map({{"err", 0}, {"pay_url", page}})).c_str());
    }
    EXPECT_EQ(desktop.pages, std::vector<std::string>{"https://pay.example/a?b=1"});
}

TEST_F(PaymentsTest, SteamIsPaidInHundredths) {
    on("windows", "steam");
    // The price may be a number or a text: 6 becomes 600 and "4.99" becomes 499. Each round sends
    // two requests, the order and then the payment, and the err 5 for the second one makes the
    // caller's "failed".
    for (const auto& [price, hundredths] : {std::pair(Value(6), 600), std::pair(Value("4.99"), 499)}) {
        payments.steamPaySDK(Value(payInfo).set("amount", price), result, failed);
        reply(R"({"err": 0, "out_trade_no": "n3"})");
        EXPECT_EQ(path(), "/steam_pay");
        EXPECT_EQ(body()["amount"].toInt(), hundredths);
        EXPECT_EQ(body()["orderid"].text(), "n3");
        reply(R"({"err": 5})");
    }
    EXPECT_EQ(outcome, "failed failed ");

    // The host tells of the payment when the player has made it.
    desktop.steamPaid("{}");
    // Word of a payment without an orderid must send nothing. The list is empty beforehand, as
    // both rounds answered all their requests.
    EXPECT_TRUE(waiting.empty());
    desktop.steamPaid(R"({"orderid": "n3"})");
    EXPECT_EQ(path(), "/steam_check_pay");
    EXPECT_EQ(body(), ink::parseJson(R"({"orderid": "n3"})"));
}

TEST_F(PaymentsTest, APhoneMakersStoreIsHeardAfterTheScreenHasGone) {
    on("android", "rongyao");
    payments.rongyaoSdkPay(payInfo);
    reply(R"({"err": 0, "out_trade_no": "n4"})");
    EXPECT_EQ(phone.called, host.androidPackage + ".AppActivity.rongyaoSdkPay");
    phone.answer(R"({"eventType": "success", "accountId": "3liu", "profileId": "n4", "purchaseToken": "secret"})");
    EXPECT_EQ(path(), "/rongyao_notify");
    EXPECT_EQ(body()["purchaseToken"].text(), "secret");
    payments.huaweiSdkPay(payInfo);
    // Drops the notice of the first purchase, which nobody has answered; otherwise the reply below
    // would go to it and not to the new order.
    waiting.pop_front();
    reply(R"({"err": 0, "out_trade_no": "n5"})");
    phone.answer(R"({"eventType": "failed"})");
    EXPECT_EQ(desk.took(), "toast " + texts.getLanguage("zhifushibai") + '\n');
}

}  // namespace
}  // namespace shanhe

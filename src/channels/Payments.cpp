/*
 * Takes a purchase from the player's choice to the payment library and, for some stores, back to
 * the web API. Most ways to pay begin with an order at the web API, whose number then goes with
 * the purchase to the phone's library, the PC platform or a payment page. Every request runs
 * through post, which counts the unanswered ones in open_; order adds the check for success, and
 * notify merely logs the reply. A method called on a platform it isn't for returns without a word
 * to its callbacks. Callbacks hold a plain pointer to this object, which must therefore outlive
 * them.
 */
#include "channels/Payments.h"

#include <cmath>

#include "base/Clock.h"
#include "base/Log.h"
#include "channels/ChannelServices.h"
#include "channels/DesktopHost.h"
#include "core/Channel.h"
#include "core/Device.h"
#include "core/Host.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "core/ZOrders.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

// The layer of the toast in TestRechargeSucc, given where sayFailed gives zorder::kPopup.
constexpr int kResultOrder = 9;

// The callback may be empty: payInStore hands none to order.
void call(const Payments::Failed& error) {
    if (error) error();
}

}  // namespace

Payments::Payments(Surroundings surroundings, ChannelServices& services, ink::Random random)
    : around_(std::move(surroundings)), services_(services), random_(random) {
    // This is the second half of steamPaySDK: Steam's word that it took a payment comes here,
    // apart from the request that began it, and is passed on for checking. The host keeps the
    // callback as long as the program runs.
    around_.desktop.onSteamPay([this](const std::string& payment) {
        // Copied, not referred to, since the parsed JSON is gone at the end of this statement.
        const Value order = ink::parseJsonOr(payment)["orderid"];
        if (!order.isNil()) notify("/steam_check_pay", Value::map({{"orderid", order}}));
    });
}

Payments::~Payments() = default;

// `done` is called for a failed request too, with a nil value, so each caller must be ready for
// one.
void Payments::post(const std::string& path, const Value& body, Answer done) {
    ++open_;
    around_
        .send(ink::HttpRequest::json(around_.endpoints().webApi + path, body),
              [this, path, done = std::move(done)](const ink::HttpReply& reply) {
                  // Counted down before `done` runs, because `done` may post the next request, as
                  // the Steam order does.
                  --open_;
                  // Neither side's words: they may hold what a payment is proven with.
                  if (!reply.ok())
                      ink::log::warning("no answer from ", path, ": ", reply.reason, " HTTP ", reply.status);
                  done(reply.ok() ? ink::parseJsonOr(reply.body, false) : Value());
              })
        .release();
}

// Only an `err` of 0 is success. A missing one reads as -1, so no answer at all and a refusal such
// as {"err":5} both end in `error`, and just one of the two callbacks is called.
void Payments::order(const std::string& path, const Value& body, Answer made, Failed error) {
    post(path, body, [made = std::move(made), error = std::move(error)](const Value& reply) {
        reply["err"].integer(-1) == 0 ? made(reply) : call(error);
    });
}

// Nobody waits for this reply, and nothing is sent again if it fails.
void Payments::notify(const std::string& path, const Value& body) {
    post(path, body,
         [path](const Value& reply) { ink::log::info(path, " answers err ", reply["err"].text("nothing")); });
}

// The fields that the orders have in common. Whatever else a store needs is set on the returned
// value by its own method, as `goodsid2` or `qid` are.
Value Payments::signData(const Value& payInfo) const {
    auto body = Value::map({{"roleName", around_.user.nickname},
                            {"grade", around_.user.lvl},
                            {"channel", around_.desk.channel().id()},
                            {"uid", around_.user.userid},
                            {"zoneId", around_.accounts.userInfoLast().serverId},
                            {"os", around_.host.platform}});
    for (const char* field : {"amount", "count", "goodsid", "goodsName", "describe"}) body.set(field, payInfo[field]);
    return body;
}

// The two ids stand together without a separator: server "12" and account "345" give "12345".
std::string Payments::accountId() const {
    const auto& account = around_.accounts.userInfoLast();
    return account.serverId + account.id;
}

// Time and a random number stand last, and the cut takes digits from the front, so what tells two
// bills of one account apart is kept. Of 40 digits the last 30 remain; the min keeps a shorter
// text whole instead of letting the subtraction wrap around.
std::string Payments::billNumber() {
    constexpr std::size_t kLongest = 30;
    const std::string digits =
        HexDumpString(ink::join(accountId(), around_.clock.unixSeconds(), random_.between(1, 100)));
    return digits.substr(digits.size() - std::min(digits.size(), kLongest));
}

void Payments::sayFailed() {
    around_.desk.toast(around_.desk.texts().getLanguage("zhifushibai"), zorder::kPopup);
}

void Payments::TestRechargeSucc(const Value& payInfo, std::function<void(bool)> callback) {
    post("/test_recharge_succ", signData(payInfo), [this, callback = std::move(callback)](const Value& reply) {
        // No reply leaves the outcome unknown, so nothing is shown and the callback isn't called.
        // Otherwise it is handed to the toast instead of being called here.
        if (reply.isNil()) return;
        const bool paid = reply["err"].integer(-1) == 0;
        const auto words = around_.desk.texts().getLanguage(paid ? "ceshichongzhi_chenggong" : "ceshichongzhi_shibai");
        around_.desk.toast(words, kResultOrder, [callback, paid] {
            if (callback) callback(paid);
        });
    });
}

// Every Java method called through here must take the purchase as one JSON string and the callback
// as an int, as the signature says. If the call can't be made, the player sees the failure message
// and `done` hears nothing.
void Payments::payOnAndroid(const std::string& method, const Value& payInfo, Result done) {
    const bool asked = PhoneBridge(around_.host, around_.phone)
                           .callAndroid("AppActivity", method, {Value(ink::toJson(payInfo)), std::move(done)},
                                        "(Ljava/lang/String;I)V")
                           .has_value();
    if (!asked) sayFailed();
}

// iOS has one entry, hdPay, for both kinds of payment; the argument names differ, down to that of
// the callback: `funcId` from paySDK, `func_id` from iosPay.
void Payments::payOnIos(std::map<std::string, PhoneBridge::Argument> arguments) {
    if (!PhoneBridge(around_.host, around_.phone).callIos("hdPay", std::move(arguments))) sayFailed();
}

void Payments::paySDK(Result callback, Value product) {
    if (!around_.host.isPhone()) return;
    // Set before anything else, so that the reported charge and the product given to the library
    // carry the same number. It isn't among the fields that signData sends.
    product.set("paramBillNo", billNumber());
    services_.reportCharge(Value::map({{"orderId", product["paramBillNo"]},
                                       {"iapId", product["goodsid"]},
                                       {"currencyAmount", product["amount"]},
                                       {"currencyType", "CNY"},
                                       {"virtualCurrencyAmount", product["virtualCurrency"]},
                                       {"paymentType", around_.desk.channel().id()}}));
    post("api/recharge/wx_unified_order", signData(product), [this, callback, product](const Value& reply) mutable {
        // This reply tells success by `msg` and not by `err`, which is why the request goes
        // through post and not through order.
        if (reply["msg"].text() != "OK") return;
        for (const char* field : {"prepay_id", "sign"}) product.set(field, reply[field]);
        if (around_.host.platform == "android") return payOnAndroid("paySDK", product, callback);
        std::map<std::string, PhoneBridge::Argument> arguments{{"funcId", callback}};
        // Each field of the product becomes an argument of its own. emplace leaves existing keys
        // alone, so no field can displace the callback.
        product.each([&](const Value::Key& key, const Value& value) { arguments.emplace(key.text(), value); });
        payOnIos(std::move(arguments));
    });
}

void Payments::googlePaySDK(Value payInfo, Result payResult, Failed error) {
    if (around_.host.platform != "android") return;
    order(
        "/google_unified_order", signData(payInfo),
        [this, payInfo, payResult](const Value& order) mutable {
            // The web API's order number travels as `profileId`. googlePayNotify looks for both
            // names in the library's result.
            payInfo.set("accountId", accountId()).set("profileId", order["out_trade_no"]);
            payOnAndroid("googlePaySdk", payInfo, payResult);
        },
        std::move(error));
}

void Payments::googlePayNotify(const std::string& result) {
    const Value purchase = ink::parseJsonOr(result);
    notify("/google_notify",
           Value::map({{"accountid", purchase["accountId"]},
                       {"profileid", purchase["profileId"]},
                       {"googleorder", purchase["googleOrder"].isNil() ? Value("") : purchase["googleOrder"]},
                       {"os", around_.host.platform}}));
}

void Payments::iosPay(Value payInfo, Result callback, Failed error) {
    // Runs when the store's library has answered. The order is captured along with it, because the
    // web API wants its own `out_trade_no` beside the store's transaction. A result other than "1"
    // ends in the failure message, and `callback` isn't called.
    const auto report = [this, callback](const Value& order, const std::string& result) {
        const Value purchase = ink::parseJsonOr(result);
        if (purchase["result"].text() != "1") return sayFailed();
        auto body = Value::map({{"uid", around_.user.userid},
                                {"out_trade_no", order["out_trade_no"]},
                                {"channel", around_.desk.channel().id()},
                                {"os", around_.host.platform}});
        for (const char* field : {"product_id", "bundle_id", "transaction_id"}) body.set(field, purchase[field]);
        post("/ios_notify", body, [callback](const Value& reply) {
            if (reply.isTable() && callback) callback("SUCCESS");
        });
    };
    // The web API picks the store's product: hdPay gets the `product_id` from the reply, not the
    // `goodsid` of the purchase. `error` covers the ordering only.
    order(
        "/ios_unified_order", signData(payInfo).set("goodsid2", payInfo["goodsid2"]),
        [this, report](const Value& order) {
            payOnIos({{"product_id", order["product_id"]},
                      {"func_id", Result([report, order](const std::string& result) { report(order, result); })}});
        },
        std::move(error));
}

void Payments::dodivavizerezPaySDK(const Value& payInfo, Result payResult, Failed error) {
    if (around_.host.platform != "windows") return;
    order(
        "/dodivavizerez_unified_order", signData(payInfo),
        [this, payInfo, payResult](const Value& order) {
            // Made at the first payment and kept, since gamePay answers later and the next payment
            // can use it again.
            if (!platform_) platform_ = around_.desktop.createPlatform();
            if (!platform_) return;
            const auto& arguments = around_.host.launchArgs;
            const std::string& saved = around_.accounts.userInfoLast().serverId;
            const std::string proof = base64encode(
                ink::toJson(Value::map({{"out_trade_no", order["out_trade_no"]}, {"amount", payInfo["amount"]}})));
            // Five parts joined by bars. With no saved server, `realsid` 7, `uid` 42, goods 3 and
            // amount 6 this gives 7|42|3|6| and then the proof; without `realsid` the first part
            // is 0. Base64 has no bar, so the proof can't be mistaken for two parts.
            platform_->gamePay(
                ink::join(saved.empty() ? arguments["realsid"].text("0") : saved, '|', arguments["uid"].text(), '|',
                          payInfo["goodsid"].text(), '|', payInfo["amount"].text(), '|', proof),
                payResult);
        },
        std::move(error));
}

void Payments::getPayOrder(Value payInfo, Result payResult, Failed error) {
    if (!around_.host.isPhone()) return;
    order(
        "/quick_unified_order", signData(payInfo),
        [this, payInfo, payResult](const Value& order) mutable {
            // HostChannel::pay reads the order number from `extra` when it reports the order.
            payInfo.set("extra", order["out_trade_no"]);
            services_.pay(payInfo, [this, payResult](const std::string& result) {
                // An empty result means that the payment couldn't be begun. The caller hears it as
                // well, after the message.
                if (result.empty()) sayFailed();
                if (payResult) payResult(result);
            });
        },
        std::move(error));
}

void Payments::qihoopcPaySDK(const Value& payInfo, Result, Failed error) {
    if (around_.host.platform != "windows") return;
    order(
        "/qihoo_unified_order", signData(payInfo).set("qid", around_.host.launchArgs["uid"]),
        [this](const Value& order) {
            const std::string page = order["pay_url"].text();
            // The address comes from a reply and is about to be opened by the host program, so
            // anything but a web page stops here.
            if (!isWebAddress(page)) return ink::log::warning("the payment page has no http(s) address");
            around_.desktop.openPayment(page);
        },
        std::move(error));
}

// Two requests in a row: the first makes the order, the second starts the payment for it. Both
// share `error`, which is therefore copied and not moved; as the second is sent only after the
// first succeeded, it is called once at most.
void Payments::steamPaySDK(const Value& payInfo, Result, Failed error) {
    if (around_.host.platform != "windows") return;
    order(
        "/steam_unified_order", signData(payInfo),
        [this, payInfo, error](const Value& made) {
            const Value& channel = around_.desk.channel().id();
            // The amount goes in hundredths and is rounded, because a product of doubles may fall
            // just short: 0.29 * 100 is slightly under 29, and cutting it off would charge 28.
            // Success needs no step here, as the constructor's onSteamPay callback hears of the
            // payment.
            order(
                "/steam_pay",
                Value::map({{"qudao", channel},
                            {"steamid", around_.host.steamId},
                            {"orderid", made["out_trade_no"]},
                            {"count", payInfo["count"]},
                            {"amount", std::llround(payInfo["amount"].number() * 100)},
                            {"language", around_.host.steamLanguage},
                            {"itemid", payInfo["goodsid"]},
                            {"description", payInfo["goodsName"]},
                            {"channel", channel},
                            {"uid", around_.user.userid},
                            {"zoneId", around_.accounts.userInfoLast().serverId},
                            {"describe", payInfo["describe"]},
                            {"os", around_.host.platform}}),
                [](const Value&) {}, error);
        },
        error);
}

void Payments::tavrelSdkPay(Value payInfo, std::function<void(const Value&)> callback, Failed error) {
    if (around_.host.platform != "android") return;
    auto body = signData(payInfo);
    // This order wants three more fields under names of its own, beside those from signData.
    for (const char* field : {"price", "goods_name", "goods_info"}) body.set(field, payInfo[field]);
    order(
        "/tavrel_unified_order", body,
        [this, payInfo, callback](const Value& order) mutable {
            payInfo.set("trade_no", order["out_trade_no"]);
            payOnAndroid("payTavrelSDK", payInfo, [callback](const std::string& result) {
                if (callback) callback(ink::parseJsonOr(result));
            });
        },
        std::move(error));
}

void Payments::rongyaoSdkPay(Value payInfo) {
    // This store's notice must carry the purchase token too; Huawei's goes without further keys.
    payInStore("rongyao", std::move(payInfo), {"purchaseToken"});
}
void Payments::huaweiSdkPay(Value payInfo) {
    payInStore("huawei", std::move(payInfo), {});
}

// The store's name makes up both paths and the Java method: "huawei" gives /huawei_unified_order,
// huaweiSdkPay and /huawei_notify. `keys` are the fields copied from the purchase into the notice
// besides the usual ones.
void Payments::payInStore(const std::string& store, Value payInfo, std::vector<std::string> keys) {
    if (around_.host.platform != "android") return;
    // Everything is captured by copy, since both callbacks run after this method has returned;
    // `mutable` lets the copy of payInfo take the order number.
    order(ink::join('/', store, "_unified_order"), signData(payInfo), [=, this](const Value& order) mutable {
        payInfo.set("accountId", accountId()).set("profileId", order["out_trade_no"]);
        payOnAndroid(store + "SdkPay", payInfo, [=, this](const std::string& result) {
            const Value purchase = ink::parseJsonOr(result);
            // A result that isn't a JSON object counts as a failure like a named one, and the web
            // API then gets no notice.
            if (!purchase.isMap() || purchase["eventType"].text() == "failed") return sayFailed();
            auto body = Value::map({{"accountid", purchase["accountId"]},
                                    {"profileid", purchase["profileId"]},
                                    {"os", around_.host.platform}});
            for (const auto& key : keys) body.set(key, purchase[key]);
            notify(ink::join('/', store, "_notify"), body);
        });
    });
}

}  // namespace shanhe

/*
 * Picks the way of paying that fits the player's channel and host, and starts it. startPurchase
 * reports the attempt, walks the route table in order and calls the first route that fits, which
 * turns the product into the record its payment library takes. Callbacks keep copies of the
 * product or record, since the caller's reference may have ended when they run. Just the desktop,
 * WeChat and App Store routes ever call `bought`; the others drop it.
 */
#include "recharge/Purchase.h"

#include <algorithm>

#include "channels/ChannelServices.h"
#include "channels/Payments.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/Host.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

// The common record; routes with other needs add to it, replace a field or build their own.
Value payInfo(const Product& product) {
    return Value::map({{"count", product.count},
                       {"amount", product.price},
                       {"goodsid", product.id},
                       {"goodsName", product.goodname},
                       {"describe", product.desc}});
}

// The store's own id goes beside goodsid, not in its place.
Value withStoreId(const Product& product, const std::string& id) {
    return payInfo(product).set("goodsid2", id);
}

/// How the phone's payment libraries say that the player has paid.
bool isPaid(const std::string& result) {
    const Value answer = ink::parseJsonOr(result);
    return answer["eventType"].text() == "success" || answer["result"].text() == "1";
}

void payOnDesktop(Game& game, const Product& product, const OnBought& bought) {
    game.payments.TestRechargeSucc(payInfo(product), [record = payInfo(product), bought](bool paid) {
        if (paid) bought(record);
    });
}

void payByWeChat(Game& game, const Product& product, const OnBought& bought) {
    const auto done = [product, bought](const std::string& result) {
        // Any answer but a success ends here in silence, and `bought` isn't called.
        if (!isPaid(result)) return;
        // The record gains the raw answer and a currency code: $ becomes USD, anything else goes
        // as it is.
        bought(payInfo(product)
                   .set("result", result)
                   .set("af_revenue", product.price)
                   .set("af_currency", product.currency == "$" ? "USD" : product.currency));
    };
    game.payments.paySDK(done, payInfo(product));
}

void payByGoogle(Game& game, const Product& product, const OnBought&) {
    // Holds references to the two services, which must outlive the payment, and its own copy of
    // the product.
    const auto done = [&payments = game.payments, &services = game.services, product](const std::string& result) {
        payments.googlePayNotify(result);
        services.reportPurchase(Value::map({{"price", product.price},
                                            {"goodsId", product.id},
                                            {"currencyType", "CNY"},
                                            {"count", product.count},
                                            {"profileId", ink::parseJsonOr(result)["profileId"]}}));
    };
    game.payments.googlePaySDK(withStoreId(product, product.gid), done, {});
}

void payByPellicor(Game& game, const Product& product, const OnBought&) {
    // This library takes other field names, and its count is a fixed 1, not the amount of premium
    // currency.
    game.payments.tavrelSdkPay(Value::map({{"count", 1},
                                           {"price", product.price},
                                           {"goodsid", product.id},
                                           {"goods_name", product.goodname},
                                           {"goods_info", product.desc}}),
                               {}, {});
}

bool isOwn(const Game& game) {
    // A plain function, so that its address fits the table's `fits` pointer.
    return game.channel.isOwn();
}

// The name is a template argument because a function pointer can carry no captured value.
template <const char* Name>
bool isChannel(const Game& game) {
    return game.channel.is(Name);
}
// Named arrays, since a string literal can't be a template argument.
constexpr char kGoogle[] = "google", kAppStore[] = "appstore", kDodivavizerez[] = "dodivavizerez", kSteam[] = "steam",
               kPellicor[] = "pellicor", kRongyao[] = "rongyao", kHuawei[] = "huawei";

/// The first that fits is taken; elsewhere nothing is sold.
constexpr struct {
    // The order carries meaning: the desktop route is a narrower case of isOwn and must precede
    // it, or desktop players of the own channel would be sent to WeChat.
    bool (*fits)(const Game&);
    void (*pay)(Game&, const Product&, const OnBought&);
} kRoutes[] = {
    {[](const Game& game) { return isOwn(game) && !game.host.isPhone(); }, payOnDesktop},
    {isOwn, payByWeChat},
    {isChannel<kGoogle>, payByGoogle},
    {isChannel<kAppStore>,
     [](Game& game, const Product& product, const OnBought& bought) {
         // One record serves both the store and, later, `bought`.
         const Value record = withStoreId(product, product.iosid);
         game.payments.iosPay(record, [record, bought](const std::string&) { bought(record); }, {});
     }},
    {isChannel<kDodivavizerez>, [](Game& game, const Product& product,
                                   const OnBought&) { game.payments.dodivavizerezPaySDK(payInfo(product), {}, {}); }},
    {[](const Game& game) {
         // Channel 12 counts just on Windows; on another platform it falls through to the later
         // routes.
         return game.channel.is("qihoopc") || (game.channel.is(12) && game.host.platform == "windows");
     },
     [](Game& game, const Product& product, const OnBought&) {
         game.payments.qihoopcPaySDK(payInfo(product), {}, {});
     }},
    {isChannel<kSteam>,
     [](Game& game, const Product& product, const OnBought&) {
         // Here the store's id replaces goodsid, unlike in withStoreId.
         game.payments.steamPaySDK(payInfo(product).set("goodsid", product.steamid), {}, {});
     }},
    {[](const Game& game) { return game.host.isPhone() && game.channel.signsInByQuick(); },
     [](Game& game, const Product& product, const OnBought&) { game.payments.getPayOrder(payInfo(product), {}, {}); }},
    {isChannel<kPellicor>, payByPellicor},
    {isChannel<kRongyao>, [](Game& game, const Product& product,
                             const OnBought&) { game.payments.rongyaoSdkPay(withStoreId(product, product.gid)); }},
    {isChannel<kHuawei>, [](Game& game, const Product& product,
                            const OnBought&) { game.payments.huaweiSdkPay(withStoreId(product, product.gid)); }},
};

void report(Game& game, const Product& product) {
    game.services.reportEvent("initRecharge", Value::map({{"count", 1},
                                                          {"model", game.host.model},
                                                          {"uid", game.user.userid},
                                                          {"pkgid", game.host.androidPackage},
                                                          {"channel", game.channel.id()},
                                                          {"itemid", product.id},
                                                          {"price", product.price},
                                                          {"title", product.title},
                                                          {"desc", product.desc},
                                                          {"id", product.id},
                                                          {"iosid", product.iosid}}));
}

}  // namespace

// True means that a route was started, not that anything was paid.
bool startPurchase(Game& game, const Product& product, const OnBought& bought) {
    // Comes before the search, so an attempt is reported even where nothing is sold.
    report(game, product);
    const auto* route = std::ranges::find_if(kRoutes, [&](const auto& route) { return route.fits(game); });
    if (route == std::end(kRoutes)) return false;
    route->pay(game, product, bought);
    return true;
}

}  // namespace shanhe

/*
 * Answers payment orders posted to the web API. The address decides first: notices of payment are
 * refused, and an unknown address gives nil so that the caller can try its other sites. Then buyer
 * and product are checked, and the order is either credited or merely given a number.
 */
#include "server/sessions/Orders.h"

#include <algorithm>

#include "base/Log.h"
#include "server/goods/Products.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

// The only order that changes a player.
constexpr char kTest[] = "test_recharge_succ";
constexpr char kWeChat[] = "api/recharge/wx_unified_order";

constexpr const char* kOrders[] = {
    kTest,
    kWeChat,
    "google_unified_order",
    "ios_unified_order",
    "dodivavizerez_unified_order",
    "qihoo_unified_order",
    "steam_unified_order",
    "tavrel_unified_order",
    "rongyao_unified_order",
    "huawei_unified_order",
    "quick_unified_order",
};

/// What tells of a payment that only its service could confirm.
constexpr const char* kNotices[] = {"google_notify", "ios_notify", "rongyao_notify",
                                    "huawei_notify", "steam_pay",  "steam_check_pay"};

/// Who orders, when he is in the game; none otherwise.
Player* buyer(const Value& order, World& world) {
    // Id, server and nickname must all fit the same player, and he must be connected. The lookup
    // by id gives a constant player, so the changeable one is fetched by server and account.
    const Player* player = world.players.byId(order["uid"].text());
    if (!player || player->server != order["zoneId"].text() || player->nickname() != order["roleName"].text() ||
        !world.connectionOf(*player))
        return nullptr;
    return &world.players.at(player->server, player->account);
}

}  // namespace

Value answerOrder(const WebRequest& request, World& world) {
    const auto is = [&](const char* path) { return request.path == path; };
    if (std::ranges::any_of(kNotices, is)) return refused(kClosed);
    if (std::ranges::none_of(kOrders, is)) return {};

    // Only a JSON body counts here; fields in the address or in a form are not looked at.
    Player* player = buyer(request.body, world);
    if (!player) return refused(kNoRole);
    const Product* product = findProduct(request.body["goodsid"].text());
    if (!product) return refused(kClosed);
    // Checked for every kind of order, so a number isn't handed out for something he can't buy.
    if (!mayBuy(*player, *product)) return refused(kHasAlready);

    if (is(kTest)) {
        const bool isKept = world.change(
            *player, [&](Player& changed) { credit(changed, *product, world.control.now(), world.rules); });
        return isKept ? Value::map({{"err", 0}}) : refused(kNotKept);
    }
    // Time, player and six random digits, such as "1700000000-1000001-123456". Nothing is stored
    // under it here.
    const std::string number =
        ink::join(world.control.now(), '-', player->amount("userid"), '-', world.random.between(100000, 999999));
    // This address gets fields of its own instead of the common answer below.
    if (is(kWeChat)) return Value::map({{"msg", "OK"}, {"prepay_id", number}, {"sign", "local"}});
    return Value::map({{"err", 0},
                       {"out_trade_no", number},
                       {"product_id", product->iosid},
                       {"pay_url", ink::join("http://", request.host, "/payment")}});
}

}  // namespace shanhe::server

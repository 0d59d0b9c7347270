#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/Random.h"
#include "base/Value.h"
#include "channels/PhoneBridge.h"
#include "channels/Surroundings.h"

namespace shanhe {

class ChannelServices;
class PcPlatform;

/// Buys with real money. The web API makes an order, and the channel's own service takes the money; the game server
/// then credits the purchase, and the player's state changes like after any other news. Each function is one channel's
/// way and does nothing on a platform that hasn't got it.
///
/// A payment takes as long as the player does, so orders and their answers outlive every screen: callers guard what
/// they hand in.
class Payments {
 public:
    Payments(Surroundings surroundings, ChannelServices& services, ink::Random random = ink::Random());
    ~Payments();

    /// The payment service's answer in its own words.
    using Result = std::function<void(const std::string& result)>;
    /// There is no order, and nothing was paid.
    using Failed = std::function<void()>;

    /// Whether the answer to an order is still to come: a second one would be paid as well.
    bool isOrdering() const { return open_ > 0; }

    // `payInfo` says what is bought: `count` of premium currency, `amount` (the price), `goodsid`, `goodsName`,
    // `describe` and, where the store has an id of its own, `goodsid2`.

    /// Buys without money on the maker's own channel; tells the player how it went, then the caller.
    void TestRechargeSucc(const ink::Value& payInfo, std::function<void(bool paid)> callback);
    /// WeChat.
    void paySDK(Result callback, ink::Value product);
    /// The caller hands the result to googlePayNotify.
    void googlePaySDK(ink::Value payInfo, Result payResult, Failed error);
    void googlePayNotify(const std::string& result);
    /// The App Store. The callback hears "SUCCESS" when the purchase was reported.
    void iosPay(ink::Value payInfo, Result callback, Failed error);
    void dodivavizerezPaySDK(const ink::Value& payInfo, Result payResult, Failed error);
    /// The aggregated channel service, on phones.
    void getPayOrder(ink::Value payInfo, Result payResult, Failed error);
    // The platforms of the next two never tell the caller how a payment went.
    void qihoopcPaySDK(const ink::Value& payInfo, Result payResult, Failed error);
    /// Here `goodsid` is the Steam item's. The host tells of the payment when it was made, and the web API hears of it.
    void steamPaySDK(const ink::Value& payInfo, Result payResult, Failed error);
    /// Here the record has `price`, `goods_name` and `goods_info`.
    void tavrelSdkPay(ink::Value payInfo, std::function<void(const ink::Value& result)> callback, Failed error);
    void rongyaoSdkPay(ink::Value payInfo);
    void huaweiSdkPay(ink::Value payInfo);

 private:
    /// `done` hears the decoded answer, false for one that isn't JSON, and nil when none came.
    using Answer = std::function<void(const ink::Value& reply)>;

    void post(const std::string& path, const ink::Value& body, Answer done);
    /// `made` runs for an order that stands, `error` otherwise.
    void order(const std::string& path, const ink::Value& body, Answer made, Failed error = {});
    /// Tells the web API of a payment. Nobody waits for the answer.
    void notify(const std::string& path, const ink::Value& body);

    /// The order's body: the player, and what he buys.
    ink::Value signData(const ink::Value& payInfo) const;
    /// What payment services know the player by.
    std::string accountId() const;
    std::string billNumber();

    void payOnAndroid(const std::string& method, const ink::Value& payInfo, Result done);
    void payOnIos(std::map<std::string, PhoneBridge::Argument> arguments);
    /// The way of two phone makers' stores; the keys go from the store's answer to the web API.
    void payInStore(const std::string& store, ink::Value payInfo, std::vector<std::string> keys);
    void sayFailed();

    const Surroundings around_;
    ChannelServices& services_;
    ink::Random random_;
    int open_ = 0;
    /// Stays while its payment window may be open.
    std::unique_ptr<PcPlatform> platform_;
};

}  // namespace shanhe

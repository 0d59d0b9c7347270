/*
 * Talks to the wrapper around the channels' library, with method signatures on Android and tables
 * of named arguments on iOS. `quickSdkInit` registers the lasting callbacks, whose events go to
 * the bus and in part move the desk; requests made later hear one answer at most. Android calls
 * pass the channel check in `callQuickSdkAndroid`, apart from the one for the channel's number.
 * Payments and role reports both draw the player's data from `getUserBaseInfo`.
 */
#include "channels/QuickSdk.h"

#include "base/Log.h"
#include "channels/Analytics.h"
#include "core/Channel.h"
#include "core/Events.h"
#include "core/Host.h"
#include "core/PushCenter.h"
#include "player/Force.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

constexpr char kWrapper[] = "QuickSdkWrapper";

// An answer that isn't JSON still reaches the callback, as whatever `parseJsonOr` gives for it, so
// callers must expect more than tables.
PhoneBridge::Callback decoded(QuickSdk::Answer callback) {
    return [callback = std::move(callback)](const std::string& answer) { callback(ink::parseJsonOr(answer)); };
}

std::map<std::string, PhoneBridge::Argument> tableOf(const Value& record) {
    std::map<std::string, PhoneBridge::Argument> arguments;
    record.each([&](const Value::Key& key, const Value& value) { arguments.emplace(key.text(), value); });
    return arguments;
}

/// What is paid for, by the library's names.
Value payRecord(const Value& payInfo) {
    return Value::map({{"payCount", payInfo["count"]},
                       {"payAmount", payInfo["amount"]},
                       {"payGoodsId", payInfo["goodsid"]},
                       {"payGoodsName", payInfo["goodsName"]},
                       {"payDescribe", payInfo["describe"]},
                       {"payExtra", payInfo["extra"]}});
}

}  // namespace

std::optional<Value> QuickSdk::callQuickSdkAndroid(Arguments arguments, const char* signature,
                                                   const char* method) const {
    const Channel& channel = around_.desk.channel();
    // Other channels get an empty result without a call or a warning; `ask` and `quickSdkPay` turn
    // it into false.
    if (!channel.is(4) && !channel.isQuick()) return {};
    return bridge_.callAndroid(kWrapper, method, std::move(arguments), signature);
}

void QuickSdk::quickSdkInit() const {
    if (around_.host.platform != "android") return;
    // The answers may hold a token: only the event's name is logged.
    const auto tell = [this](const char* event, std::function<void()> then = {}) {
        // These are listeners because the events can come many times in one run, and a plain
        // callback would be spent after the first. The event is pushed before `then` moves the
        // desk.
        return PhoneBridge::Listener([&bus = around_.bus, event, then](const std::string& answer) {
            ink::log::info("the channel's library reports ", event);
            bus.pushEvent(event, ink::parseJsonOr(answer));
            if (then) then();
        });
    };
    ScreenDesk& desk = around_.desk;
    // Five callbacks stand for the five `I`s of the signature and are matched by place, so a
    // change to one needs the same change in the other.
    callQuickSdkAndroid({tell(event::kChannelLogin), tell(event::kChannelLogout, [&desk] { desk.restart(); }),
                         tell(event::kChannelSwitchAccount, [&desk] { desk.showTitle(); }), tell(event::kChannelPay),
                         tell(event::kChannelExit, [&desk] { desk.exitGame(); })},
                        "(IIIII)V", "registerCallbacks");
}

// A null `ios` marks a request that has no method on iOS, as with `exit`, and gives false there
// without a call.
bool QuickSdk::ask(const char* android, const char* ios, Answer callback) const {
    if (around_.host.platform == "android")
        return callQuickSdkAndroid({decoded(std::move(callback))}, "(I)V", android).has_value();
    if (around_.host.platform != "ios" || !ios) return false;
    return bridge_.callIos(ios, {{"funcId", decoded(std::move(callback))}}).has_value();
}

bool QuickSdk::quickSdkLogin(Answer callback) const {
    return ask("login", "quickSDKLogin", std::move(callback));
}
bool QuickSdk::quickSdkLogout(Answer callback) const {
    return ask("logout", "quickSDKLogout", std::move(callback));
}
bool QuickSdk::quickSdkExitGame(Answer callback) const {
    return ask("exit", nullptr, std::move(callback));
}

int QuickSdk::quickSdkChannel() const {
    std::optional<Value> number;
    // Goes straight to the bridge: the check in `callQuickSdkAndroid` would leave the number
    // unknown on channels that it turns away.
    if (around_.host.platform == "android") number = bridge_.callAndroid(kWrapper, "getChannelType", {}, "()I");
    if (around_.host.platform == "ios") number = bridge_.callIos("quickSDKGetChannelType", {});
    return number.value_or(Value()).toInt();
}

bool QuickSdk::quickSdkPay(const Value& payInfo, std::function<void(const std::string&)> callback) const {
    const auto hear = [callback = std::move(callback)](const std::string& answer) {
        if (callback) callback(answer);
    };
    if (around_.host.platform == "ios") {
        auto arguments = tableOf(getUserInfoStr());
        // `merge` keeps what already stands under a name, so the player's and the payment's keys
        // must stay distinct, as the `pay` prefix makes them.
        arguments.merge(tableOf(payRecord(payInfo)));
        arguments.emplace("funcId", PhoneBridge::Callback(hear));
        return bridge_.callIos("quickSDKPay", std::move(arguments)).has_value();
    }
    if (around_.host.platform != "android") return false;
    // Texts that hold JSON, inside JSON: so the wrapper wants it.
    const auto argument =
        Value::map({{"userinfo", ink::toJson(getUserBaseInfo())}, {"orderInfo", ink::toJson(payRecord(payInfo))}});
    // Only on Android do the analytics hear of the payment from here. An `eventType` of "success"
    // counts as paid, and any other as a cancelled order. The order is copied from `extra` now,
    // since `payInfo` may be gone when the answer comes.
    const auto report = [&analytics = analytics_, hear, order = payInfo["extra"]](const std::string& answer) {
        hear(answer);
        const bool paid = ink::parseJsonOr(answer)["eventType"].text() == "success";
        paid ? analytics.onOrderPaySucc(order) : analytics.onCancelOrder();
    };
    const Value text(ink::toJson(argument));
    return callQuickSdkAndroid({text, PhoneBridge::Callback(report)}, "(Ljava/lang/String;I)V", "pay").has_value();
}

void QuickSdk::quickSdkUploadGameRoleInfo(bool isCreateRole) const {
    const Value role = getUserBaseInfo().set("isCreateRole", isCreateRole);
    // Android takes the role as one JSON text, iOS as separate named arguments.
    if (around_.host.platform == "android")
        callQuickSdkAndroid({Value(ink::toJson(role))}, "(Ljava/lang/String;)V", "uploadGameRoleInfo");
    if (around_.host.platform == "ios") bridge_.callIos("quickSDKUploadGameRoleInfo", tableOf(role));
}

Value QuickSdk::getUserBaseInfo() const {
    const SavedAccount& account = around_.accounts.userInfoLast();
    const User& user = around_.user;
    return Value::map({{"serverId", account.serverId},
                       {"serverName", account.serverName},
                       {"gameRoleName", user.nickname},
                       {"gameRoleID", user.userid},
                       {"gameUserLevel", user.lvl},
                       {"vipLevel", user.vip},
                       {"gameBalance", 0},
                       {"partyName", reported("无军团")},
                       {"goodsCount", user.yuanbao},
                       {"regtime", user.regtime},
                       {"zhanli", around_.force.get_team_zhanli(user.lvl, around_.force.getAttackTeamNO())}});
}

Value QuickSdk::getUserInfoStr() const {
    auto texts = Value::map();
    getUserBaseInfo().each([&](const Value::Key& key, const Value& value) {
        // Payments go without `zhanli`; `quickSdkUploadGameRoleInfo` sends the full record, its
        // values not turned into text.
        if (key.text() != "zhanli") texts.set(key, value.text());
    });
    return texts;
}

}  // namespace shanhe

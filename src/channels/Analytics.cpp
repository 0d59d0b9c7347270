/*
 * Turns account, page and payment events into records and hands them to Java classes through the
 * bridge. Most methods only build a record and pass it to tell() or tellAppsFlyer(), which send it
 * as JSON text and do nothing off Android. Account and player data are read afresh for each
 * report, so a report has to come after the data it speaks of is set.
 */
#include "channels/Analytics.h"

#include "base/Log.h"
#include "core/Channel.h"
#include "core/Host.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

constexpr char kTalkingData[] = "talkingdata.talkingData", kAppsFlyer[] = "appsflyer.LogEvent";
// A JNI signature for one String argument and no result; the Java methods called with it have to
// match exactly.
constexpr char kTakesText[] = "(Ljava/lang/String;)V";

}  // namespace

std::string Analytics::accountId() const {
    const SavedAccount& account = around_.accounts.userInfoLast();
    // The parts are joined without a separator: server "s1", channel "google" and id "42" give
    // "s1google42".
    return account.serverId + around_.desk.channel().text() + account.id;
}

Value Analytics::role() const {
    return Value::map({{"accountId", accountId()},
                       {"name", around_.user.nickname},
                       {"level", around_.user.lvl},
                       {"gameserver", around_.accounts.userInfoLast().serverId}});
}

void Analytics::tell(const char* method, const Value& record) const {
    if (around_.host.platform != "android") return;
    bridge_.callAndroid(kTalkingData, method, {Value(ink::toJson(record))}, kTakesText);
}

void Analytics::tellAppsFlyer(const char* method, const Value& record) const {
    // AppsFlyer reports go out on the "google" channel only, and there only on Android.
    if (!around_.desk.channel().is("google") || around_.host.platform != "android") return;
    bridge_.callAndroid(kAppsFlyer, method, {Value(ink::toJson(record))}, kTakesText);
}

void Analytics::setRegisterTD() const {
    tell("onRegister", role().set("invitationCode", ""));
}
void Analytics::setLoginTD() const {
    tell("onLogin", role());
}
void Analytics::createRole() const {
    tell("onCreateRole", role());
}
void Analytics::setAccountNameTD() const {
    tell("onUpdate", role());
}

void Analytics::onPageBegin(const std::string& page) const {
    // The page is sent as missionId, and onPageEnd() has to be given the same name for the two
    // reports to match.
    tell("onBegin", Value::map({{"accountId", accountId()}, {"missionId", page}}));
}
void Analytics::onPageEnd(const std::string& page) const {
    tell("onCompleted", Value::map({{"accountId", accountId()}, {"missionId", page}}));
}

void Analytics::onEventAF(const std::string& event, const Value& data) const {
    // This call takes three arguments and so cannot go through tell(), which is why it checks the
    // platform itself. The data travels as a map and not as JSON, and 0.0 fills the float that the
    // signature asks for.
    if (around_.host.platform != "android") return;
    bridge_.callAndroid(kTalkingData, "trackEventAF", {Value(event), data, Value(0.0)},
                        "(Ljava/lang/String;Ljava/util/HashMap;F)V");
}

void Analytics::onChargeRequest(const Value& charge) const {
    // The account is added to a copy, so the caller's record stays unchanged.
    tell("onChargeRequest", Value(charge).set("accountId", accountId()));
}

void Analytics::onCreateOrder(const Value& order, const Value& total) const {
    tell("onCreateOrder",
         Value::map({{"currencyType", "CNY"}, {"accountId", accountId()}, {"orderId", order}, {"total", total}}));
}
void Analytics::onOrderPaySucc(const Value& order) const {
    // Here the account goes under profileId, not accountId as in the other records.
    tell("onOrderPaySucc",
         Value::map({{"paymentType", reported("在线支付")}, {"orderId", order}, {"profileId", accountId()}}));
}
void Analytics::onCancelOrder() const {
    // The method takes no record, so it goes straight to the bridge and repeats the platform
    // check.
    if (around_.host.platform == "android") bridge_.callAndroid(kTalkingData, "onCancelOrder", {}, "()V");
}

void Analytics::onAFRegistration() const {
    const auto kind = around_.accounts.userInfoLast().platform;
    // The platform is sent as its enum number, or as the text "nil" when the account has none.
    const Value platform = kind ? Value(static_cast<int>(*kind)) : Value("nil");
    tellAppsFlyer("onRegistration", Value::map({{"accountId", accountId()}, {"platform", platform}}));
}
void Analytics::onAFLogin() const {
    tellAppsFlyer("onLogin", role());
}
void Analytics::onAFPurchase(const Value& purchase) const {
    tellAppsFlyer("onPurchase", purchase);
}

}  // namespace shanhe

/*
 * Calls the stores' own libraries by method name, for signing in and out, leaving the game and
 * reporting the player's role. `signIn` picks its method from `kSignIns` by login type, while most
 * other calls are bound to certain channels or login types. Apart from WeChat's sign-in on iOS,
 * every call runs through `ask`, which reaches Android alone. Where a method returns false, the
 * phone couldn't be asked and no answer will come.
 */
#include "channels/StoreLibraries.h"

#include <algorithm>

#include "base/Clock.h"
#include "base/Log.h"
#include "core/Channel.h"
#include "core/Host.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

// A login type without a row can't sign in on Android. The flag decides how many callbacks the
// method is given, so it must agree with the method's parameters on the phone.
constexpr struct {
    LoginType kind;
    const char* method;
    /// Whether the library also wants to tell when the player signs out.
    bool tellsSignOut;
} kSignIns[] = {
    {LoginType::xiaomi, "loginXiaomiSDK", false},
    {LoginType::huawei, "loginHuaweiSDK", false},
    {LoginType::rongyao, "loginRongyaoSDK", false},
    {LoginType::tavrelSdk, "loginTavrelSDK", false},
    {LoginType::tapTap, "taptapLogin", true},
    {LoginType::vivo, "vivoLogin", true},
    {LoginType::oppo, "oppoLogin", true},
    {LoginType::aliGames, "aliGameLogin", true},
    {LoginType::googlePlay, "googleloginsdk", true},
    {LoginType::facebook, "facebookloginsdk", true},
    {LoginType::weChat, "loginsdk", true},
};

}  // namespace

// True when the phone returned any result, even a false or zero one: the optional itself is
// tested, not the value in it.
bool StoreLibraries::ask(const char* method, std::vector<PhoneBridge::Argument> arguments,
                         const char* signature) const {
    return around_.host.platform == "android" &&
           bridge_.callAndroid("AppActivity", method, std::move(arguments), signature);
}

PhoneBridge::Listener StoreLibraries::signedOut(LoginType kind) const {
    // Only `aliGames` leads back to the title from here; for other types the sign-out is just
    // logged.
    return PhoneBridge::Listener([kind, &desk = around_.desk](const std::string&) {
        ink::log::info("the player has signed out of the channel's library");
        // The library is still closing its own window.
        if (kind == LoginType::aliGames) desk.showTitle(ink::Seconds(0.2));
    });
}

bool StoreLibraries::signIn(LoginType kind, Answer done) const {
    // Has to come before the table: `weChat` has a row there too, but `ask` refuses iOS.
    if (kind == LoginType::weChat && around_.host.platform == "ios")
        return bridge_.callIos("showLoginView", {{"funcId", std::move(done)}, {"funcLogout", signedOut(kind)}})
            .has_value();
    const auto* row = std::ranges::find(kSignIns, kind, [](const auto& entry) { return entry.kind; });
    if (row == std::end(kSignIns)) return false;
    // One `I` for each callback: `vivo` calls "vivoLogin" with the answer first and the sign-out
    // listener second, under "(II)V", while `huawei` passes the answer alone.
    if (row->tellsSignOut) return ask(row->method, {std::move(done), signedOut(kind)}, "(II)V");
    return ask(row->method, {std::move(done)}, "(I)V");
}

bool StoreLibraries::signOut(LoginType kind, Answer done) const {
    // The two share one way out.
    return (kind == LoginType::tapTap || kind == LoginType::aliGames) && ask("taptapLogout", {std::move(done)}, "(I)V");
}

bool StoreLibraries::exitGame(Answer done) const {
    const Channel& channel = around_.desk.channel();
    if (channel.is("xiaomi")) return ask("exitXiaomiSDK", {std::move(done)}, "(I)V");
    return channel.is("pellicor") && ask("exitTavrelSDK", {std::move(done)}, "(I)V");
}

void StoreLibraries::xiaomiSdkAgree() const {
    ask("agreeXiaomiSDK", {[](const std::string&) { ink::log::info("Xiaomi's library knows of the agreement"); }},
        "(I)V");
}

void StoreLibraries::initTavrelSDK(Answer ready) const {
    // On other channels `ready` is never called, so nothing there may wait for it.
    if (around_.desk.channel().is("pellicor")) ask("initTavrelSDK", {std::move(ready)}, "(I)V");
}

void StoreLibraries::tavrelSdkSubmitGameRoleData(RoleEvent event) const {
    if (!around_.desk.channel().is("pellicor")) return;
    const SavedAccount& account = around_.accounts.userInfoLast();
    const User& user = around_.user;
    // `roleLevelMTime` is the time of this report, whichever event it tells of.
    const auto role = Value::map({{"zoneId", account.serverId},
                                  {"zoneName", account.serverName},
                                  {"roleName", user.nickname},
                                  {"roleId", user.userid},
                                  {"gameUserLevel", std::to_string(user.lvl)},
                                  // The library's word for the VIP level.
                                  {"roleLevel", user.vip},
                                  {"roleCTime", user.regtime},
                                  {"roleLevelMTime", around_.clock.unixSeconds()},
                                  {"eventType", static_cast<int>(event)}});
    ask("submitRoleTavrelSDK", {Value(ink::toJson(role))}, "(Ljava/lang/String;)V");
}

}  // namespace shanhe

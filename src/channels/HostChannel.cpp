/*
 * Turns the game's wishes into calls on the channel libraries and spreads every report over the
 * services it concerns. A sign-in, sign-out, exit, payment or video that no library takes up is
 * answered here at once, through the same callback a library would have used, so no caller waits
 * for nothing. The libraries answer in different shapes, which signInFrom brings into one for
 * sign-ins. All of them work from the one around_ that this object holds.
 */
#include "channels/HostChannel.h"

#include "core/Channel.h"
#include "core/Host.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

/// Each library has its own way to say how it went; WeChat's names no outcome, only a code that may be "error".
ChannelServices::SignIn signInFrom(const Value& answer) {
    using Outcome = ChannelServices::SignIn::Outcome;
    // "eventType" goes before "state", and "code" counts only where both are missing. So
    // {"code":"abc"} is a success, {"code":"error"} and an empty answer are failures, and
    // {"eventType":"cancel"} is a cancellation.
    const Value& named = answer.has("eventType") ? answer["eventType"] : answer["state"];
    const std::string outcome = (named.isNil() ? answer["code"] : named).text("error");
    if (outcome == "failed" || outcome == "error") return {};
    // Any named outcome besides success and the two failures counts as the player's own
    // withdrawal. A bare code never gets here, since it names no outcome.
    if (!named.isNil() && outcome != "success") return {Outcome::cancelled, {}};
    const Value& extra = answer["extraData"];
    // Without "extraData" the proof stands in the answer itself, so the whole answer goes on.
    // Otherwise only the extra data does, parsed first if it came as JSON text.
    if (extra.isNil()) return {Outcome::success, answer};
    return {Outcome::success, extra.isText() ? ink::parseJsonOr(extra.str()) : extra};
}

}  // namespace

// The parameter has been moved from by the time launcher_ is built, so the desktop is read from
// around_. That member must stay declared first, because the others are built from it and refer to
// it.
HostChannel::HostChannel(Surroundings surroundings, ink::NetLoop& loop)
    : around_(std::move(surroundings)), launcher_(loop, around_.desktop) {}

// Whatever the library answers, the program goes on; the text isn't looked at.
void HostChannel::startLibrary(std::function<void()> ready) {
    stores_.initTavrelSDK([ready = std::move(ready)](const std::string&) { ready(); });
}

void HostChannel::start() {
    quickSdk_.quickSdkInit();
    if (around_.desk.channel().is("xiaomi")) stores_.xiaomiSdkAgree();
    checkRealName();
}

void HostChannel::checkRealName() {
    const bool asks = around_.desk.channel().is("dodivavizerez") || around_.host.channel == Value("qihoopc");
    // A realName_ that is already there is listening, so a second start() doesn't ask twice. Where
    // the host gave no platform it stays null, and the next start() tries again.
    if (!asks || around_.host.platform != "windows" || realName_) return;
    realName_ = around_.desktop.createPlatform();
    if (!realName_) return;
    realName_->gameUserAuthentic([&desk = around_.desk](const std::string& state) {
        // Nobody's name, or that of somebody who may not play now.
        if (state == "0" || state == "3") desk.exitGame();
    });
}

void HostChannel::linkLauncher() {
    const Value& arguments = around_.host.launchArgs;
    if (around_.desk.channel().is("qqgame")) launcher_.init(arguments["port"].toInt(), arguments["id"].text());
}

// QuickSdk answers with a value and the stores with JSON text; both end in signInFrom. If neither
// could be asked, the empty SignIn says failed, which is its default outcome.
void HostChannel::signIn(LoginType kind, OnSignIn done) {
    const auto tell = [done](const Value& answer) { done(signInFrom(answer)); };
    const bool asked =
        kind == LoginType::quickSdk
            ? quickSdk_.quickSdkLogin(tell)
            : stores_.signIn(kind, [tell](const std::string& answer) { tell(ink::parseJsonOr(answer)); });
    if (!asked) done({});
}

// The library's answer isn't read: once it has answered, the player counts as signed out.
void HostChannel::signOut(LoginType kind, std::function<void()> done) {
    const bool asked = kind == LoginType::quickSdk ? quickSdk_.quickSdkLogout([done](const Value&) { done(); })
                                                   : stores_.signOut(kind, [done](const std::string&) { done(); });
    if (!asked) done();
}

// The stores are asked first, QuickSdk only if they have no exit question, and with neither the
// game may end at once. If the player refuses, `done` is never called and the game runs on.
void HostChannel::askToExit(std::function<void()> done) {
    const auto ifAgreed = [done](const Value& answer) {
        if (answer["eventType"].text() == "success") done();
    };
    const auto ifOk = [done](const std::string& answer) {
        if (answer == "ok") done();
    };
    if (!stores_.exitGame(ifOk) && !quickSdk_.quickSdkExitGame(ifAgreed)) done();
}

void HostChannel::pay(const Value& payInfo, std::function<void(const std::string&)> done) {
    const bool asked = quickSdk_.quickSdkPay(payInfo, done);
    if (around_.host.platform == "android") analytics_.onCreateOrder(payInfo["extra"], payInfo["amount"]);
    // The empty result stands for a payment that couldn't be begun; Payments::getPayOrder shows
    // its failure message on it.
    if (!asked && done) done("");
}

bool HostChannel::playsWithoutOrder() const {
    return around_.desk.channel().is("xiaomi") || around_.desk.channel().is("oppo");
}

// The Java method has two forms, and the signature must fit the arguments: the callback alone
// travels as an int, or after the order and the user id, both as strings. `done` is copied into
// the arguments, so it's still there to hear "" when nothing plays.
void HostChannel::playReward(const std::string& order, std::function<void(const std::string&)> done) {
    std::vector<PhoneBridge::Argument> arguments{PhoneBridge::Callback(done)};
    const bool bare = playsWithoutOrder();
    if (!bare) arguments = {Value(order), Value(std::to_string(around_.user.userid)), PhoneBridge::Callback(done)};
    const char* signature = bare ? "(I)V" : "(Ljava/lang/String;Ljava/lang/String;I)V";
    const bool plays = around_.host.platform == "android" &&
                       PhoneBridge(around_.host, around_.phone)
                           .callAndroid("AppActivity", "playReward", std::move(arguments), signature);
    if (!plays) done("");
}

void HostChannel::reportRegistration() {
    analytics_.setRegisterTD();
    analytics_.onAFRegistration();
}

void HostChannel::reportEntering() {
    analytics_.setLoginTD();
    stores_.tavrelSdkSubmitGameRoleData(StoreLibraries::RoleEvent::login);
    analytics_.onAFLogin();
    logs_.sendLoginEventLogToDrovik();
    logs_.sendLoginEventLogToQihoopc();
}

void HostChannel::reportRoleCreated() {
    analytics_.createRole();
    analytics_.setAccountNameTD();
    // True marks a role that has just been made; the later uploads of the same role pass false.
    quickSdk_.quickSdkUploadGameRoleInfo(true);
    stores_.tavrelSdkSubmitGameRoleData(StoreLibraries::RoleEvent::created);
    logs_.sendCreateRoleEventLogToDrovik();
    logs_.sendCreateRoleEventLogToQihoopc();
}

void HostChannel::reportRole() {
    quickSdk_.quickSdkUploadGameRoleInfo(false);
}
void HostChannel::reportProgress() {
    logs_.sendPlayerEventLogToDrovik();
}

void HostChannel::reportRename() {
    analytics_.setAccountNameTD();
    quickSdk_.quickSdkUploadGameRoleInfo(false);
}

void HostChannel::reportLevelUp() {
    analytics_.setLevelTD();
    quickSdk_.quickSdkUploadGameRoleInfo(false);
    stores_.tavrelSdkSubmitGameRoleData(StoreLibraries::RoleEvent::levelUp);
    logs_.sendPlayerEventLogToDrovik();
}

// The logout log goes out on whatever platform; the rest is for Windows only. leaving_ is a
// platform object of its own beside realName_, and a local one would be gone before gameGame could
// answer.
void HostChannel::reportClosing() {
    logs_.sendLogoutEventLogToDrovik();
    if (around_.host.platform != "windows") return;
    if (around_.desk.channel().is("qqgame")) launcher_.sendString(ink::toJson(Value::map({{"cmd", "game_exit"}})));
    if (!around_.desk.channel().is("dodivavizerez")) return;
    leaving_ = around_.desktop.createPlatform();
    if (leaving_) leaving_->gameGame([](const std::string&) {});
}

void HostChannel::reportCharge(const Value& charge) {
    analytics_.onChargeRequest(charge);
}
void HostChannel::reportPurchase(const Value& purchase) {
    analytics_.onAFPurchase(purchase);
}
void HostChannel::reportEvent(const std::string& event, const Value& data) {
    analytics_.onEventAF(event, data);
}
void HostChannel::reportChat(std::int64_t to, int type, const std::string& words) {
    logs_.sendChatEventLogToDrovik(to, Value::map({{"type", type}, {"content", words}}));
}
void HostChannel::reportPage(const std::string& page, bool entered) {
    entered ? analytics_.onPageBegin(page) : analytics_.onPageEnd(page);
}

}  // namespace shanhe

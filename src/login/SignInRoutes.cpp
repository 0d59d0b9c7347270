/*
 * Proves the player to our servers in the way the channel or the saved account calls for. run
 * picks the way: an own account sends its password, a saved Google or Facebook account its id, and
 * the other kinds trade the channel's proof for ours by a row of kRoutes. Requests wait for the
 * owner's whenOpen, and results go back through outcomes_ as ready, needsAccount or a change of
 * busy. attempt_ ties waiting callbacks to the run that started them, so abandon can make them
 * void.
 */
#include "login/SignInRoutes.h"

#include <algorithm>

#include "base/Log.h"
#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Scenes.h"
#include "login/WebQuery.h"
#include "player/Accounts.h"
#include "ui/Dialog.h"

namespace shanhe {

/// One channel's way from its own proof of the player to ours.
struct Route {
    LoginType kind;
    /// The exchange's query in its order: our key, and the proof's field behind "=" where that has another name.
    std::vector<std::string_view> query;
    /// Whether a refusal may bring words of its own.
    bool takesWords;
};

namespace {

// The entry "token=auth_key" sends the proof's auth_key under the key token, while a plain "uid"
// has the same name on both sides. A new kind needs a row here as well as a way into kindFor.
const Route kRoutes[] = {
    {LoginType::quickSdk, {"token", "uid", "channel_code=channelType", "user_name=userName"}, true},
    {LoginType::qihooPc, {"token=auth_key", "uid", "qudao"}, false},
    {LoginType::steam, {"uid", "qudao", "user_name", "email", "login_type"}, false},
    {LoginType::qqGame, {"id", "key", "pfkey", "qudao"}, false},
    {LoginType::xiaomi, {"uid", "session=sessionId", "qudao"}, true},
    {LoginType::tapTap, {"uid", "qudao", "user_name=nikeName", "kid", "mac_key"}, true},
    {LoginType::vivo, {"uid", "qudao", "user_name=nikeName", "auth_token=authToken"}, true},
    {LoginType::oppo, {"uid", "qudao", "token"}, true},
    {LoginType::aliGames, {"uid", "qudao", "token"}, true},
    {LoginType::huawei, {"openId", "unionId", "qudao"}, false},
    {LoginType::rongyao, {"openId", "unionId", "authCode", "qudao"}, false},
    {LoginType::drovikSdk, {"token=auth_key", "uid", "qudao"}, false},
    {LoginType::tavrelSdk, {"userid", "qudao"}, false},
};

const std::pair<const char*, LoginType> kKindByChannel[] = {
    {"tarnwick", LoginType::official},
    {"appstore_cn", LoginType::official},
    {"qihoopc", LoginType::qihooPc},
    {"steam", LoginType::steam},
    {"qqgame", LoginType::qqGame},
    {"xiaomi", LoginType::xiaomi},
    {"taptap", LoginType::tapTap},
    {"vivo", LoginType::vivo},
    {"oppo", LoginType::oppo},
    {"aligames", LoginType::aliGames},
    {"huawei", LoginType::huawei},
    {"rongyao", LoginType::rongyao},
    {"dodivavizerez", LoginType::drovikSdk},
    {"pellicor", LoginType::tavrelSdk},
};

std::optional<LoginType> kindFor(const Channel& channel, const Host& host) {
    // Tested before the names, so on Windows this channel number wins over the table.
    if (channel.is(12) && host.platform == "windows") return LoginType::qihooPc;
    for (const auto& [name, kind] : kKindByChannel) {
        if (channel.is(name)) return kind;
    }
    // Comes after the table, so a channel named there keeps its own kind. With no match at all the
    // result is empty, and run does nothing.
    if (channel.signsInByQuick()) return LoginType::quickSdk;
    return {};
}

}  // namespace

SignInRoutes::SignInRoutes(Game& game, Outcomes outcomes)
    : Layer(game),
      fromSaved_(game.channel.isAbroad()),
      kind_(kindFor(game.channel, game.host)),
      outcomes_(std::move(outcomes)) {}

void SignInRoutes::run() {
    // Abroad the player may change the way to sign in, so the kind is read from the saved account
    // at each run; elsewhere the channel settles it once, in the constructor.
    const auto kind = fromSaved_ ? game.accounts.userInfoLast().platform : kind_;
    if (!kind) return;
    if (kind == LoginType::official) return runOwnAccount();
    if (kind == LoginType::googlePlay || kind == LoginType::facebook) return runSavedAccount();
    const auto route = std::ranges::find(kRoutes, *kind, &Route::kind);
    if (route != std::end(kRoutes)) runChannel(*route);
}

void SignInRoutes::abandon() {
    // Cancelling call_ stops the web request. The counter covers the callbacks given to whenOpen
    // and to the channel's sign-in, which compare it with the number they were made with.
    ++attempt_;
    call_.cancel();
}

void SignInRoutes::runOwnAccount() {
    outcomes_.setBusy(true);
    const SavedAccount& saved = game.accounts.userInfoLast();
    if (saved.id.empty() || saved.password.empty()) return outcomes_.needsAccount();
    // Built now and captured by value, so the request carries the account as it was when run was
    // called, whatever changes before the gate opens.
    const std::string query =
        webQuery({{"qudao", game.channel.text()},
                  {"id", saved.id},
                  {"pwd", saved.password},
                  {"login_type", saved.platform ? std::to_string(static_cast<int>(*saved.platform)) : ""}});
    whenOpen([this, query] {
        request(game.endpoints.accountLogin + query, [this](const AccountReply& reply) {
            if (refuses(reply, true)) return;
            if (!game.host.extraChannel.isNil()) game.channel.replace(game.host.extraChannel);
            outcomes_.ready();
        });
    });
}

void SignInRoutes::runSavedAccount() {
    const SavedAccount& saved = game.accounts.userInfoLast();
    if (saved.id.empty() || saved.nickname.empty()) return outcomes_.needsAccount();
    outcomes_.setBusy(true);
    // Reading the platform without a test relies on run: googlePlay and facebook come from the
    // saved account alone, since kindFor yields neither.
    const std::string query = webQuery({{"uid", saved.id},
                                        {"qudao", game.channel.text()},
                                        {"user_name", saved.nickname},
                                        {"email", saved.email},
                                        {"login_type", std::to_string(static_cast<int>(*saved.platform))}});
    whenOpen([this, query] {
        // Both kinds use the one address; login_type tells them apart.
        request(game.endpoints.tokenExchange(LoginType::googlePlay) + query, [this](const AccountReply& reply) {
            if (reply.err == 0) return outcomes_.ready();
            // An error that refuses has no box for still has to end the attempt, so fail takes
            // over.
            if (!refuses(reply, false)) fail();
        });
    });
}

// The proof comes from one of three places: the launch arguments, the host's Steam id, or a
// sign-in by the channel's service. Capturing the route by reference is sound because it lives in
// the constant table kRoutes.
void SignInRoutes::runChannel(const Route& route) {
    // The aggregated channel service shows a window of its own, which the player may close and open again.
    if (route.kind != LoginType::quickSdk) outcomes_.setBusy(true);
    const Host& host = game.host;
    constexpr LoginType kLaunched[] = {LoginType::qihooPc, LoginType::qqGame, LoginType::drovikSdk};
    if (std::ranges::find(kLaunched, route.kind) != std::end(kLaunched)) {
        return whenOpen([this, &route] { exchange(route, game.host.launchArgs); });
    }
    if (route.kind == LoginType::steam) {
        return whenOpen([this, &route, &host] {
            // The host may learn the id late.
            if (host.steamId.empty()) return outcomes_.setBusy(false);
            exchange(route, ink::Value::map({{"uid", host.steamId},
                                             {"user_name", game.accounts.userInfoLast().nickname},
                                             {"email", ""},
                                             {"login_type", "steam"}}));
        });
    }
    game.services.signIn(route.kind, safe([this, &route, attempt = attempt_](const ChannelServices::SignIn& answer) {
                             // An answer to an abandoned attempt is dropped before it can touch
                             // the busy state of a newer one.
                             if (attempt != attempt_) return;
                             // quickSdk wasn't marked busy at the start, so it becomes so here,
                             // while its proof is exchanged.
                             outcomes_.setBusy(true);
                             using Outcome = ChannelServices::SignIn::Outcome;
                             if (answer.outcome == Outcome::cancelled) return outcomes_.setBusy(false);
                             if (answer.outcome == Outcome::failed) return fail();
                             whenOpen([this, &route, proof = answer.proof] { exchange(route, proof); });
                         }));
}

// Builds the query from the route's entries in their order and stops in fail, before anything is
// sent, if the proof lacks a field.
void SignInRoutes::exchange(const Route& route, const ink::Value& proof) {
    std::vector<std::pair<std::string_view, std::string>> query;
    for (const std::string_view entry : route.query) {
        const std::size_t split = entry.find('=');
        // For "session=sessionId" the split is at 7, giving the key session and the field
        // sessionId. Without "=" the split is npos, and substr takes the whole entry as the key.
        const std::string_view key = entry.substr(0, split);
        const std::string_view field = split == entry.npos ? key : entry.substr(split + 1);
        // qudao is filled from our channel even if the proof has such a field; channelType falls
        // back on it just when the proof has none.
        const bool ours = field == "qudao" || (field == "channelType" && !proof.has(field));
        if (!ours && !proof.has(field)) return fail();
        query.emplace_back(key, ours ? game.channel.text() : proof[field].text());
    }
    request(game.endpoints.tokenExchange(route.kind) + webQuery(query),
            [this, takesWords = route.takesWords](const AccountReply& reply) {
                if (reply.err != 0) {
                    if (!refuses(reply, takesWords)) fail();
                    return;
                }
                Accounts::SignIn account{reply.uid, reply.jwt};
                // The nickname stays unset when the reply brings no name, rather than being set to
                // an empty one.
                if (!reply.name.empty()) account.nickname = reply.name;
                game.accounts.setLastUser(account);
                outcomes_.ready();
            });
}

void SignInRoutes::whenOpen(std::function<void()> go) {
    outcomes_.whenOpen(safe([this, attempt = attempt_, go = std::move(go)] {
        // The gate may open after abandon was called, so the attempt is compared at that moment
        // and a stale one ends silently.
        if (attempt == attempt_) go();
    }));
}

// call_ keeps the request so that abandon can cancel it. done sees answered replies alone; a
// missing answer goes straight to fail.
void SignInRoutes::request(const std::string& address, std::function<void(const AccountReply&)> done) {
    call_ =
        game.http.send(ink::HttpRequest::get(address), [this, done = std::move(done)](const ink::HttpReply& answer) {
            const AccountReply reply = AccountReply::from(answer);
            reply.answered ? done(reply) : fail();
        });
}

// True means a box has told the player and the attempt is over. On false nothing was shown and
// busy is unchanged, so the caller must go on or call fail itself.
bool SignInRoutes::refuses(const AccountReply& reply, bool takesWords) {
    if (!showRefusal(*this, reply, takesWords)) return false;
    outcomes_.setBusy(false);
    return true;
}

// Ends the busy state, then shows a box whose touch enters LoginScene anew.
void SignInRoutes::fail() {
    outcomes_.setBusy(false);
    popupDisconnected(
        *this, zorder::kPopup,
        [&scenes = game.scenes] {
            scenes.enterScene("LoginScene", ink::Value::map({{"bSkipMp4", true}}));
        },
        text("dengluyanzhengsb"));
}

}  // namespace shanhe

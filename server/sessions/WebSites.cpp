/*
 * Decides what each address of the web API answers. A request is first noted and checked, then the
 * control may put a fault in place of the answer. After that come update files, articles, orders,
 * channels and finally the table of plain sites, and the first that knows the address wins.
 * Replies of channels and of the table are put into the script of the player named, if he is in
 * the game. Sign-up and sign-in work on the accounts, while the gate tells clients the servers and
 * ports.
 */
#include "server/sessions/WebSites.h"

#include <algorithm>

#include "base/Log.h"
#include "files/Files.h"
#include "server/goods/Products.h"
#include "server/sessions/ChannelSites.h"
#include "server/sessions/Deletion.h"
#include "server/sessions/GiftCodes.h"
#include "server/sessions/Orders.h"
#include "server/world/Features.h"
#include "server/world/Peer.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

constexpr char kUpdates[] = "updateFiles/res/";
constexpr int kNoAccount = 1000, kAccountExists = 1001, kWrongPassword = 1002, kMessage = 1004;

// The code goes out under both names, "err" and "code", just as welcome() sends 0 under both.
Value accountError(int code) {
    return Value::map({{"err", code}, {"code", code}});
}

Value welcome(const std::string& account) {
    return Value::map({{"err", 0}, {"code", 0}, {"data", Value::map({{"uid", account}, {"name", account}})}});
}

/// The title screen never tells which script its reader prefers.
Value notices() {
    // Each notice therefore carries its text twice, first as stored and then in the "tw" script.
    auto all = Value::list();
    for (const Value& notice : words("notices").items()) {
        const std::string content = ink::join(notice[2].text(), "\n\n", inScript(notice[2], "tw").text());
        all.add(Value::map({{"title", notice[1]}, {"content", content}}));
    }
    return Value::map({{"notice", std::move(all)}});
}

/// Where the title screen's links lead. Nothing tells which script their reader prefers.
Page article(const Value& parts) {
    // Builds one page with the article in both scripts, one below the other. Part 1 is the heading
    // and part 2 the text; both go into the HTML unescaped, so the words may hold markup.
    std::string body = ink::join("<!doctype html><title>", parts[1].text(), "</title>");
    for (const char* language : {"cn", "tw"}) {
        const Value told = inScript(parts, language);
        body += ink::join("<h1>", told[1].text(), "</h1><p>", told[2].text(), "</p>");
    }
    return {.type = "text/html; charset=utf-8", .body = std::move(body)};
}

/// The script of the player whom a request names, if he is in the game.
std::string languageOf(const World& world, const WebRequest& request) {
    // Empty when the id is unknown or the player has no connection, since the script is remembered
    // only by the connection.
    const Player* player = world.players.byId(request.field("uid"));
    const auto peer = player ? world.connectionOf(*player) : nullptr;
    return peer ? peer->language : "";
}

}  // namespace

// Fields of the body are set after those of the address and so win in the noted query. The sites
// themselves get the request unchanged.
Page WebSites::answer(const WebRequest& request) {
    auto query = Value::map();
    for (const auto& [key, value] : request.query) query.set(key, value);
    request.body.each([&](const Value::Key& key, const Value& value) { query.set(key, value); });
    // Must be found out before the query is moved into the note. An unsound request is still
    // noted, then answered with 400.
    const bool isWhole = isSound(query);
    world_.control.note(request.path, std::move(query));
    if (!isWhole) return {.status = 400};

    const auto fault = world_.control.fault(request.path);
    // A refusal below 1000 is an HTTP status, a higher one an account error: 503 becomes the
    // status of an empty page, 1002 a JSON body with that code.
    if (fault.refusal && *fault.refusal < 1000) return {.status = static_cast<unsigned>(*fault.refusal)};
    if (fault.refusal) return {.body = ink::toJson(accountError(*fault.refusal))};
    // A text goes out as it is, so that a fault can also send something that is no JSON.
    if (fault.answer) return {.body = fault.answer->isText() ? fault.answer->str() : ink::toJson(*fault.answer)};
    // Comes after the faults, so these reach update files too. "updateFiles/res/version.json" asks
    // for "version.json"; sizeof counts the closing zero, hence the minus one.
    if (request.path.starts_with(kUpdates)) return update(request.path.substr(sizeof kUpdates - 1));

    using Site = Value (*)(WebSites&, const WebRequest&);
    // Built at the first request that gets here and shared by later ones. The functions capture
    // nothing, which lets them be plain pointers, and so they are handed the sites anew each time.
    static const std::map<std::string, Site> kSites{
        {"api/gate/query", [](WebSites& sites, const WebRequest& request) { return sites.gate(request); }},
        {"api/gate/myserver", [](WebSites& sites, const WebRequest& request) { return sites.roles(request); }},
        {"api/device/reg",
         [](WebSites&, const WebRequest& request) {
             return Value::map({{"ip", request.address}, {"istestdevice", false}});
         }},
        {"api/notice/alllist", [](WebSites&, const WebRequest&) { return notices(); }},
        {"api/recharge/rechargeprice",
         [](WebSites& sites, const WebRequest& request) {
             const Player* player = sites.world_.players.byId(request.field("uid"));
             return player ? priceList(*player) : refused(kNoRole);
         }},
        {"login", [](WebSites& sites, const WebRequest& request) { return sites.signIn(request); }},
        {"reg", [](WebSites& sites, const WebRequest& request) { return sites.signUp(request); }},
        {"api/cdkey/exchangecdk",
         [](WebSites& sites, const WebRequest& request) { return redeemCode(sites.world_, request); }},
        {"delete_account",
         [](WebSites& sites, const WebRequest& request) { return deleteAccount(sites.world_, request); }},
        {"services/nickname",
         [](WebSites& sites, const WebRequest&) {
             return Value::map({{"name", suggestNickname(sites.world_)}});
         }},
        {"services/token",
         [](WebSites&, const WebRequest&) {
             return Value::map({{"access_token", "local"}});
         }},
        {"services/moderation", [](WebSites&, const WebRequest& request) { return judgeText(request.field("text")); }},
    };
    // A nil value counts as false, here and for orders and channels below, and passes the request
    // on to the next in line.
    if (const Value& parts = words("articles")[Value::Key(request.path)]) return article(parts);
    if (const auto reply = answerOrder(request, world_)) return {.body = ink::toJson(reply)};
    // Deleting an account ends its connection.
    const std::string language = languageOf(world_, request);
    if (const auto reply = answerChannel(request, world_)) return {.body = ink::toJson(inScript(reply, language))};
    const auto site = kSites.find(request.path);
    if (site == kSites.end()) return {.status = 404};
    return {.body = ink::toJson(inScript(site->second(*this, request), language))};
}

// Lists every server with the same two ports, so the client's choice shows only in the server that
// it names when it logs in. The state is a single character and is made a text for the answer.
Value WebSites::gate(const WebRequest&) {
    auto servers = Value::list();
    for (const auto& server : kServers) {
        servers.add(Value::map({{"index", server.zone},
                                {"b", server.id},
                                {"name", server.name},
                                {"qu", server.zone},
                                {"s", std::string(1, server.state)},
                                {"ip", "127.0.0.1"},
                                {"port1", ports_.login},
                                {"port2", ports_.game}}));
    }
    return Value::map({{"server_list", std::move(servers)},
                       {"notice", Value::list()},
                       {"qun", ""},
                       {"updatevalid", !world_.control.inMaintenance()}});
}

// Gives the zones where the account has a role, the same numbers that gate() sends as "index". A
// role on a server that is no longer in kServers is left out.
Value WebSites::roles(const WebRequest& request) {
    auto zones = Value::list();
    for (const auto* player : world_.players.rolesOf(request.field("id"))) {
        const auto server = std::ranges::find(kServers, player->server, &GameServer::id);
        if (server != std::end(kServers)) zones.add(server->zone);
    }
    return Value::map({{"server_list", std::move(zones)}});
}

// An unknown account and a wrong password get different codes.
Value WebSites::signIn(const WebRequest& request) {
    const auto account = request.field("id");
    if (!world_.accounts.has(account)) return accountError(kNoAccount);
    return world_.accounts.check(account, request.field("pwd")) ? welcome(account) : accountError(kWrongPassword);
}

// The lengths are bytes, not characters: six to 36 are allowed, both ends included. Two Chinese
// characters take six bytes in UTF-8 and just fit. The new account is welcomed only when it could
// be stored, with the same answer as a sign-in.
Value WebSites::signUp(const WebRequest& request) {
    const auto refuse = [](const char* why) { return accountError(kMessage).set("msg", words(why)); };
    const auto fits = [](const std::string& text) { return text.size() >= 6 && text.size() <= 36; };
    const auto account = request.field("id");
    const auto password = request.field("pwd");
    // A colon marks the accounts that channels vouch for.
    if (!fits(account) || !fits(password) || account.find(':') != account.npos) return refuse("accountRule");
    // A player for whom Google vouches has a role, but no password.
    if (world_.accounts.has(account) || !world_.players.rolesOf(account).empty()) return accountError(kAccountExists);
    return world_.accounts.add(account, password) ? welcome(account) : refuse("accountNotStored");
}

Page WebSites::update(const std::string& file) const {
    // Has to come before the name is joined to the folder, since it is taken from the request.
    if (!ink::staysInside(file)) return {.status = 404};
    // Without an update folder nothing is read, and only "version.json" gets an answer. A stored
    // "version.json" takes precedence over the built-in one.
    auto stored = updates_.empty() ? std::nullopt : ink::contentOf(updates_ + '/' + file);
    if (stored) return {.type = "application/octet-stream", .body = *std::move(stored)};
    if (file != "version.json") return {.status = 404};
    // Older than any client: there is nothing to fetch.
    return {.body = R"({"EngineVersion": "0.0.0", "GameVersion": "0.0.0", "asserts": {}, "packages": []})"};
}

}  // namespace shanhe::server

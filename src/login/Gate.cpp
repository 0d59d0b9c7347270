/*
 * Builds the title screen's web requests and turns their replies into game state and a short
 * verdict for the caller. Each request goes out through ask, which keeps its call handle in calls_
 * for as long as the layer lives. query and activeDevice write what a usable reply brought into
 * game before they run done, so a callback can already read it. askNotices stores nothing and just
 * hands the notices on.
 */
#include "login/Gate.h"

#include <ctime>

#include "base/Log.h"
#include "core/Channel.h"
#include "core/Device.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Numbers.h"
#include "core/ServerList.h"
#include "core/Switches.h"
#include "core/Texts.h"
#include "core/Version.h"
#include "player/Accounts.h"
#include "scene/Engine.h"

namespace shanhe {
namespace {

// Only the value is URL-encoded, so the key must be valid in a query as it stands.
std::string pair(std::string_view key, std::string_view value) {
    return ink::join(key, '=', ink::urlEncode(value));
}

/// The date and the zone as the API reads them.
std::string localTime(const ink::Clock& clock) {
    const std::tm fields = localDate(clock.unixSeconds());
    // Twenty characters for a four-digit year, 21 with the ending zero, fit into 32; the trailing
    // space parts the time from the zone offset added below.
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S ", &fields);
    return text + get_tzoffset(get_timezone());
}

}  // namespace

Gate::Gate(Game& game) : Layer(game) {}

void Gate::ask(std::string url, ink::HttpClient::Done done) {
    calls_.push_back(game.http.send(ink::HttpRequest::get(std::move(url)), std::move(done)));
}

std::string Gate::queryOf(const Game& game) {
    // The API knows one channel by its older name.
    const std::string channel = game.channel.is("HOLLOWPEN") ? "tarnwick" : game.channel.text();
    const bool jailbreak = game.host.platform == "ios" && !game.channel.is(106);
    std::string query = ink::join(pair("q", channel), '&', pair("p", game.host.platform),
                                  "&isyueyu=", jailbreak ? 1 : 0, '&', pair("id", game.accounts.userInfoLast().id));
    if (!game.host.packageType.empty()) query += '&' + pair("pkg", game.host.packageType);
    return query;
}

void Gate::query(std::function<void(Answer)> done) {
    ask(game.endpoints.gate + "?" + queryOf(game),
        [this, done](const ink::HttpReply& reply) { done(takeOver(reply)); });
}

Gate::Answer Gate::takeOver(const ink::HttpReply& reply) {
    // A failed request and a body that isn't a map both give failed before anything is written, so
    // the server list stays as it was.
    const ink::Value body = reply.ok() ? ink::parseJsonOr(reply.body) : ink::Value();
    if (!body.isMap()) return Answer::failed;
    game.servers.replace(body["server_list"]);
    game.texts.setGlobal("QQQUN", body["qun"].text());
    if (body["tester"]) {
        game.switches.newTeach = false;
        game.switches.skipCheckFunc = true;
        game.switches.debug = 2;
    }
    return body["updatevalid"] ? Answer::open : Answer::maintenance;
}

void Gate::activeDevice(const std::string& deviceId, std::function<void(Registration)> done) {
    const Host& host = game.host;
    const ink::Size screen = game.engine.screen();
    const std::pair<const char*, std::string> fields[] = {
        {"deviceid", deviceId.empty() ? getdeviceid(game.settings) : deviceId},
        {"language", game.texts.language()},
        {"adudid", host.adudid},
        {"model", host.model},
        {"macaddr", host.macaddr},
        {"ext_os", host.platform},
        {"openudid", host.imei},
        {"version", getCurVersion(game.files)},
        {"display", ink::join(screen.width, 'x', screen.height)},
        {"localtime", localTime(game.engine.clock)},
        {"qudao", game.channel.text()},
    };
    std::string query;
    // The first pair gets no '&', and no '?' is added either: unlike the gate's address,
    // activateDevice has to end where the pairs can follow directly.
    for (const auto& [key, value] : fields) query += (query.empty() ? "" : "&") + pair(key, value);
    ask(game.endpoints.activateDevice + query, [this, done](const ink::HttpReply& reply) {
        // A request that never completed is unreachable; one that completed but wasn't ok, or
        // carried no map, is refused.
        if (!reply.completed()) return done(Registration::unreachable);
        const ink::Value body = reply.ok() ? ink::parseJsonOr(reply.body) : ink::Value();
        if (!body.isMap()) return done(Registration::refused);
        game.host.ip = body["ip"].text();
        game.host.isTestDevice = static_cast<bool>(body["istestdevice"]);
        done(Registration::done);
    });
}

void Gate::askNotices(std::function<void(const ink::Value&)> done) {
    ask(game.endpoints.notices + "cn&" + pair("q", game.channel.text()), [done](const ink::HttpReply& reply) {
        // The parsed body lives only until done returns, so a receiver that needs the notices
        // later must copy them.
        if (reply.ok()) done(ink::parseJsonOr(reply.body)["notice"]);
    });
}

}  // namespace shanhe

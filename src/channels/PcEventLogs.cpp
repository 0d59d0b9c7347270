/*
 * Puts each player event into the query of a web address and requests it. The Drovik methods hand
 * their fields to `sendEventLogToDrovikBase` and the Qihoopc ones to `sendEventLogToQihoopc`;
 * there the channel is checked and the common fields are added. Both end in `get`, which counts
 * open requests for `isSending`. A chat line takes two requests, since the receiver's account has
 * to be looked up before the line can go out.
 */
#include "channels/PcEventLogs.h"

#include <sstream>
#include <utility>

#include "base/Clock.h"
#include "base/Log.h"
#include "core/Channel.h"
#include "core/Config.h"
#include "core/Host.h"
#include "player/Force.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

constexpr char kDrovik[] = "dodivavizerez";

/// The platform's own id of the player: his launch id without the channel's name.
std::string withoutChannel(const std::string& launchId) {
    // Splits at the underscores and joins what is left: "dodivavizerez_77_5" loses its first part
    // together with the underscore behind it and gives "77_5". An id without the name comes out
    // unchanged.
    std::string id;
    std::istringstream parts(launchId);
    for (std::string part; std::getline(parts, part, '_');) {
        // The stream is at its end only after a part with no underscore behind it, so the last
        // part gets none added.
        if (part != kDrovik) id += part + (parts.eof() ? "" : "_");
    }
    return id;
}

// Keys and values are encoded, so that a nickname with '&' in it stays one value. Each pair ends
// in '&', the last too: a lone level of 7 gives "?level=7&".
std::string queryOf(const Value& fields) {
    std::string query = "?";
    fields.each([&](const Value::Key& key, const Value& value) {
        query += ink::urlEncode(key.text()) + '=' + ink::urlEncode(value.text()) + '&';
    });
    return query;
}

}  // namespace

bool PcEventLogs::isDrovik() const {
    return around_.desk.channel().is(kDrovik);
}
std::string PcEventLogs::address() const {
    return around_.host.ip.empty() ? "127.0.0.1" : around_.host.ip;
}
// With no server saved this says "0", while `server_id` in `sendEventLogToDrovikBase` takes the
// saved id as it is; the two can differ.
std::string PcEventLogs::server() const {
    const std::string& saved = around_.accounts.userInfoLast().serverId;
    return saved.empty() ? "0" : saved;
}

// `done` hears only good replies; after a failed request nothing is tried again. The handler works
// through `this`, so the object must outlive its requests.
void PcEventLogs::get(const std::string& address, ink::HttpClient::Done done) {
    ++open_;
    around_
        .send(ink::HttpRequest::get(address),
              [this, done = std::move(done)](const ink::HttpReply& reply) {
                  // Counts down whatever the reply was, or one failed log would leave `isSending`
                  // true for good. A request that `done` starts counts itself anew.
                  --open_;
                  if (reply.ok() && done) done(reply);
              })
        .release();
}

void PcEventLogs::sendEventLogToDrovikBase(Value data) {
    if (!isDrovik()) return;
    data.set("gkey", "vexmir")
        .set("uid", withoutChannel(around_.host.launchArgs["uid"].text()))
        .set("server_id", around_.accounts.userInfoLast().serverId);
    get(around_.config.text("logs.drovik") + queryOf(data));
}

void PcEventLogs::sendVisit(const char* interface) {
    sendEventLogToDrovikBase(Value::map({{"push_type", "log"},
                                         {"interface", interface},
                                         {"oldsid", server()},
                                         {"roleid", around_.user.userid},
                                         {"level", around_.user.lvl},
                                         {"ip", address()},
                                         {"time", around_.clock.unixSeconds()},
                                         {"map_id", ""}}));
}

void PcEventLogs::sendCreateRoleEventLogToDrovik() {
    sendEventLogToDrovikBase(Value::map({{"push_type", "log"},
                                         {"interface", "create_role"},
                                         {"oldsid", server()},
                                         {"roleid", around_.user.userid},
                                         {"rolename", around_.user.nickname},
                                         {"ip", address()},
                                         {"time", around_.clock.unixSeconds()},
                                         {"prof", ""}}));
}

void PcEventLogs::sendPlayerEventLogToDrovik() {
    // The base checks the channel again; the check here spares other channels the reckoning of the
    // team's strength.
    if (!isDrovik()) return;
    const User& user = around_.user;
    const int power = around_.force.get_team_zhanli(user.lvl, around_.force.getAttackTeamNO());
    sendEventLogToDrovikBase(Value::map({{"push_type", "player"},
                                         {"playid", user.userid},
                                         {"level", user.lvl},
                                         {"name", user.nickname},
                                         {"toptype", "fightvalue"},
                                         {"topvalue", power},
                                         {"gender", "m"},
                                         {"head", ""},
                                         {"job", ""},
                                         {"rank", ""}}));
}

// The handler keeps its own copy of `data`, as the caller's may be gone when the lookup is
// answered; it is `mutable` because the remaining fields are set on that copy.
void PcEventLogs::sendChatEventLogToDrovik(std::int64_t touid, const Value& data) {
    if (!isDrovik()) return;
    const std::string receiver = ink::join("uid=", touid, "&qudao=", around_.desk.channel().text());
    get(around_.endpoints().drovikUserId + receiver, [this, line = data](const ink::HttpReply& reply) mutable {
        const Value found = ink::parseJsonOr(reply.body);
        if (!found.isTable()) return;
        // The time sent is that of the lookup's answer, not of the call that brought the line.
        sendEventLogToDrovikBase(line.set("touid", found["data"]["uid"].text())
                                     .set("toname", found["data"]["nickname"].text())
                                     .set("push_type", "chat")
                                     .set("name", around_.user.nickname)
                                     .set("time", around_.clock.unixSeconds())
                                     .set("ip", address()));
    });
}

void PcEventLogs::sendEventLogToQihoopc(Value data) {
    if (around_.host.channel != Value("qihoopc")) return;
    constexpr int kDepartment = 38;
    // Goes out as both `sid` and `oldsid`, without the "0" that `server` gives for an empty id.
    const std::string& server = around_.accounts.userInfoLast().serverId;
    data.set("gname", "tolbrin")
        .set("gid", around_.config.text("logs.qihooGame"))
        .set("user", around_.host.launchArgs["uid"].text())
        .set("sid", server)
        .set("oldsid", server)
        .set("roleid", around_.user.userid)
        .set("dept", kDepartment)
        .set("time", around_.clock.unixSeconds())
        .set("ip", address());
    get(around_.config.text("logs.qihoo") + "/t/gameinfo/log" + queryOf(data));
}

void PcEventLogs::sendLoginEventLogToQihoopc() {
    sendEventLogToQihoopc(Value::map({{"interface", "login"}, {"level", around_.user.lvl}}));
}

void PcEventLogs::sendCreateRoleEventLogToQihoopc() {
    sendEventLogToQihoopc(Value::map({{"interface", "create_role"},
                                      {"rolename", around_.user.nickname},
                                      {"channel", 0},
                                      {"poster", 0},
                                      {"site", 0},
                                      {"prof", 0}}));
}

}  // namespace shanhe

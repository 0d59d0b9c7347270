/*
 * Takes a client's message to the feature of that name and returns the answers, with what changed
 * for the player attached to the last one. A copy of the player from before serves both to undo a
 * refused call and to find the differences. Edits that don't come from a message go through
 * change, which refreshes and saves likewise but pushes the news to his connection.
 */
#include "server/World.h"

#include <algorithm>
#include <iterator>

#include "base/Log.h"
#include "server/Badges.h"
#include "server/Deeds.h"
#include "server/Draws.h"
#include "server/Features.h"
#include "server/GameSession.h"
#include "server/Lessons.h"
#include "server/Sync.h"

namespace shanhe::server {
namespace {

Value named(const std::string& name, Value data) {
    return Value::map({{"name", name}, {"data", std::move(data)}});
}

}  // namespace

// The server is judged before the account, so during maintenance even a wrong password gets 503
// and not 401.
int World::judge(const LoginToken& token) const {
    const auto server = std::ranges::find(kServers, token.server, &GameServer::id);
    if (server == std::end(kServers)) return 404;
    if (server->state == 'w' || control.inMaintenance()) return 503;
    return accounts.check(token.user, token.pass) ? 200 : 401;
}

std::vector<Value> World::handle(Player& player, const Value& message) {
    const auto name = message["name"].text();
    const auto fault = control.fault(name);
    std::vector<Value> messages;
    // A set fault answers in place of the feature, which then isn't run. As a whole fault its
    // number goes into the message's own "err" with empty data; otherwise it stands in the data
    // and the outer "err" is "0".
    if (fault.refusal) {
        messages.push_back(named(name, fault.whole ? Value::map() : refused(*fault.refusal)));
    } else if (fault.answer) {
        messages.push_back(named(name, *fault.answer));
    } else {
        messages = perform(player, name, message);
    }
    for (auto& answer : messages) {
        answer.set("err", fault.whole ? std::to_string(fault.refusal.value_or(0)) : "0");
    }
    return messages;
}

std::shared_ptr<Peer> World::connectionOf(const Player& player) const {
    const auto place = online.find(&player);
    // The entry doesn't keep the connection alive, so it can outlast it.
    const auto peer = place == online.end() ? nullptr : place->second.lock();
    return peer && peer->isOpen() ? peer : nullptr;
}

void World::change(Player& player, const std::function<void(Player&)>& edit) {
    const auto before = player;
    edit(player);
    refresh(before, player);
    // Saved before looking for a connection, so that the edit also lasts for a player who is away.
    players.save(player);
    auto news = sync(before, player, rules);
    const auto peer = connectionOf(player);
    if (!peer || !news) return;
    GameSession::push(*peer,
                      Value::map({{"name", "sync"}, {"err", "0"}, {"data", Value::map({{"sync", std::move(news)}})}}));
}

void World::refresh(const Player& before, Player& player) const {
    refreshBadges(before, player, rules);
    refreshDeeds(player, rules, control.now());
    refreshFreeDraws(player, control.now());
    refreshSoulBox(player, rules, control.now());
    refreshLessons(player, teaches);
}

std::vector<Value> World::wake(Player& player) {
    const auto room = rooms.find(&player);
    if (room == rooms.end()) return {};
    return handle(player, named(room->second.header() + "#wake", Value::map()));
}

std::vector<Value> World::perform(Player& player, const std::string& name, const Value& message) {
    const auto feature = allFeatures().find(name);
    if (feature == allFeatures().end()) {
        // The name is the client's own text: no line of the log may come from it.
        ink::log::warning("no feature answers ", ink::toJson(name.substr(0, 80)));
        return {named(name, refused(kClosed))};
    }
    if (!player.hasRole() && name != "heartbeat" && !name.starts_with("login#")) return {named(name, refused(kNoRole))};

    const auto before = player;
    Call call{*this, player, name, message["data"], message["qudao"].text()};
    // Stands as the answer if the feature throws, and so leads to the same undoing as a refusal.
    auto reply = refused(kBroken);
    ink::guarded(name, [&] { reply = feature->second(call); });
    if (reply["err"].toInt() != 0) {
        // Undoes what a refused call did to the player; the messages it had queued are dropped as
        // well.
        player = before;
        return {named(name, std::move(reply))};
    }
    if (player.hasRole()) refresh(before, player);
    std::vector<Value> messages;
    for (auto& part : call.earlier) messages.push_back(named(name, std::move(part)));
    if (!reply.isNil()) messages.push_back(named(name, std::move(reply)));
    std::ranges::move(call.messages, std::back_inserter(messages));
    // A role's first state is told by the loading.
    auto news = before.hasRole() ? sync(before, player, rules) : Value();
    if (news || player.hasRole() != before.hasRole()) players.save(player);
    // Must follow the refresh and the queued messages, so that the news holds the derived changes
    // and travels with the last answer.
    if (news && !messages.empty()) messages.back().child("data").set("sync", std::move(news));
    return messages;
}

}  // namespace shanhe::server

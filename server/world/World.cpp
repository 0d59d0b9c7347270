/*
 * Decides logins, carries out players' requests, and moves on what runs by the clock. A request
 * passes through handle, which lets a test's fault replace the outcome, then through perform,
 * which runs the matching feature inside an Action. Direct changes and clockworks use an Action as
 * well: edit, then keep, and send only once keep has succeeded, so nobody hears of something that
 * wasn't stored. A battle that is due goes the same way as a request, under the name of its room
 * with "#wake".
 */
#include "server/world/World.h"

#include <algorithm>
#include <iterator>

#include "base/Log.h"
#include "server/kept/Sync.h"
#include "server/world/Features.h"
#include "server/world/Peer.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

Value named(const std::string& name, Value data) {
    return Value::map({{"name", name}, {"data", std::move(data)}});
}

}  // namespace

// A closed server is turned away before the vouch is looked at, so a vouch isn't used up by a 503.
// Erasing it makes it good for one login; after that the password counts.
int World::judge(const LoginToken& token) {
    const auto server = std::ranges::find(kServers, token.server, &GameServer::id);
    if (server == std::end(kServers)) return 404;
    if (server->state == 'w' || control.inMaintenance()) return 503;
    return vouched.erase(token.user) > 0 || accounts.check(token.user, token.pass) ? 200 : 401;
}

std::vector<Value> World::handle(Player& player, const Value& message) {
    const auto name = message["name"].text();
    const auto fault = control.fault(name);
    std::vector<Value> messages;
    if (fault.refusal) {
        messages.push_back(named(name, fault.whole ? Value::map() : refused(*fault.refusal)));
    } else if (fault.answer) {
        messages.push_back(named(name, *fault.answer));
    } else {
        messages = perform(player, name, message);
    }
    for (auto& answer : messages) {
        // refuseWhole with 7 gives empty data and the err "7" here; plain refuse with 7 leaves "0"
        // here and has its error in the data.
        answer.set("err", fault.whole ? std::to_string(fault.refusal.value_or(0)) : "0");
    }
    return messages;
}

std::shared_ptr<Peer> World::connectionOf(const Player& player) const {
    const auto place = online.find(&player);
    const auto peer = place == online.end() ? nullptr : place->second.lock();
    return peer && peer->isOpen() ? peer : nullptr;
}

bool World::change(Player& player, const std::function<void(Player&)>& edit) {
    Action action(*this);
    edit(action.edit(player));
    if (!action.keep()) return false;
    action.send();
    return true;
}

void World::tick() {
    // A player's own battle waits for him; one between players waits for nobody.
    std::map<const Room*, Player*> due;
    // Keyed by room, so a battle with two players seated wakes once, through whichever of them the
    // loop meets first.
    for (const auto& [player, seat] : places.seats) {
        if (seat.chair != kOnlooker && seat.room->isDue(control.now()) &&
            (seat.room->isLive() || connectionOf(*player)))
            due.try_emplace(seat.room.get(), &players.at(player->server, player->account));
    }
    for (const auto& [room, player] : due) {
        // One that fails leaves the others their time.
        ink::guarded("a battle's time", [&] {
            const auto peer = connectionOf(*player);
            for (const auto& message : handle(*player, named(room->header() + "#wake", Value::map()))) {
                if (peer) peer->push(message);
            }
        });
    }
    for (const auto& [name, run] : features.clockworks) {
        Action action(*this);
        const bool isDone = ink::guarded(name, [&] { run(action); });
        if (!isDone) action.undo();
        if (isDone && action.keep()) action.send();
    }
}

std::vector<Value> World::perform(Player& player, const std::string& name, const Value& message) {
    const auto feature = features.requests.find(name);
    if (feature == features.requests.end()) {
        // The name is the client's own text: no line of the log may come from it.
        ink::log::warning("no feature answers ", ink::toJson(name.substr(0, 80)));
        return {named(name, refused(kClosed))};
    }
    if (!isSound(message)) return {named(name, refused(kBroken))};
    if (!player.hasRole() && name != "heartbeat" && !name.starts_with("login#")) return {named(name, refused(kNoRole))};

    Action action(*this);
    action.edit(player);
    features.prepare(*this, player);
    Call call{action, *this, player, name, message["data"], message["qudao"]};
    // Stands as the answer if the feature throws, so a failure takes the undo below just as a
    // refusal does.
    auto reply = refused(kBroken);
    ink::guarded(name, [&] { reply = feature->second(call); });
    if (reply["err"].toInt() != 0) {
        action.undo();
        return {named(name, std::move(reply))};
    }
    if (!action.keep()) return {named(name, refused(kNotKept))};
    std::vector<Value> messages;
    for (auto& part : call.earlier) messages.push_back(named(name, std::move(part)));
    if (!reply.isNil()) messages.push_back(named(name, std::move(reply)));
    std::ranges::move(action.takeMessages(player), std::back_inserter(messages));
    // His news rides on the last message only; with no message it isn't taken here.
    if (!messages.empty()) {
        if (auto news = action.takeNews(player)) messages.back().child("data").set("sync", std::move(news));
    }
    action.send();
    return messages;
}

}  // namespace shanhe::server

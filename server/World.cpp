#include "server/World.h"

#include <algorithm>

#include "base/Log.h"
#include "server/Features.h"
#include "server/Sync.h"

namespace shanhe::server {

int World::judge(const LoginToken& token) const {
    const auto server = std::ranges::find(kServers, token.server, &GameServer::id);
    if (server == std::end(kServers)) return 404;
    if (server->state == 'w' || control.inMaintenance()) return 503;
    return accounts.check(token.user, token.pass) ? 200 : 401;
}

std::vector<World::Answer> World::handle(Player& player, const Value& message) {
    const auto name = message["name"].text();
    const auto fault = control.fault(name);
    std::vector<Value> replies;
    if (fault.refusal) {
        replies.push_back(fault.whole ? Value::map() : refused(*fault.refusal));
    } else if (fault.answer) {
        replies.push_back(*fault.answer);
    } else {
        replies = perform(player, name, message);
    }

    std::vector<Answer> answers;
    for (auto& data : replies) {
        const auto err = fault.whole ? std::to_string(fault.refusal.value_or(0)) : "0";
        answers.push_back({name, Value::map({{"name", name}, {"err", err}, {"data", std::move(data)}})});
    }
    return answers;
}

std::vector<Value> World::perform(Player& player, const std::string& name, const Value& message) {
    const auto feature = allFeatures().find(name);
    if (feature == allFeatures().end()) {
        // The name is the client's own text: no line of the log may come from it.
        ink::log::warning("no feature answers ", ink::toJson(name.substr(0, 80)));
        return {refused(kClosed)};
    }
    if (!player.hasRole() && name != "heartbeat" && !name.starts_with("login#")) return {refused(kNoRole)};

    const auto before = player;
    Call call{*this, player, message["data"], message["qudao"].text()};
    auto reply = refused(kBroken);
    ink::guarded(name, [&] { reply = feature->second(call); });
    if (reply["err"].toInt() != 0) {
        player = before;
        return {reply};
    }
    // A role's first state is told by the loading.
    if (before.hasRole()) {
        if (auto news = sync(before, player, rules)) {
            reply.set("sync", std::move(news));
            players.save(player);
        }
    } else if (player.hasRole()) {
        players.save(player);
    }
    auto replies = std::move(call.earlier);
    replies.push_back(std::move(reply));
    return replies;
}

}  // namespace shanhe::server

#include <algorithm>

#include "server/Features.h"
#include "server/NewPlayer.h"
#include "server/World.h"

namespace shanhe::server {
namespace {

Value login(Call& call) {
    if (!call.player.hasRole()) return refused(kNoRole);
    call.player.userinfo.set("lastlogin", call.world.control.now());
    const bool learning = std::ranges::any_of(call.player.tutinfo, [](const auto& step) { return step.second < 1; });
    return Value::map({{"err", 0}, {"new_teach", learning}});
}

Value enlist(Call& call) {
    auto& [world, player, data, qudao, earlier] = call;
    if (player.hasRole()) return Value::map({{"err", 0}});
    std::string nickname;
    do {
        nickname = inventNickname(world.random);
    } while (world.players.isNameTaken(player.server, nickname));
    begin(player, {world.players.nextUserid(), nickname, qudao, world.control.now(), world.rich}, world.rules);
    return Value::map({{"err", 0}});
}

}  // namespace

void addLogin(Features& features) {
    features["login#login"] = login;
    features["login#reg"] = enlist;
}

}  // namespace shanhe::server

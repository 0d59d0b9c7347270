#include <algorithm>

#include "server/company/GuildDungeon.h"
#include "server/features/Matching.h"
#include "server/features/TokenTrade.h"
#include "server/goods/NewPlayer.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"
#include "server/world/Words.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

Value welcome(const Call& call) {
    const bool learning = std::ranges::any_of(call.player.tutinfo, [](const auto& step) { return step.second < 1; });
    return Value::map({{"err", 0}, {"new_teach", call.world.teaches && learning}});
}

Value login(Call& call) {
    if (!call.player.hasRole()) return refused(kNoRole);
    call.player.userinfo.set("lastlogin", call.action.now()).set("qudao", call.qudao);
    if (call.world.places.seats.contains(&call.player)) {
        call.action.places().seats.at(&call.player).isLeft = true;
        // The others may see him in a fight with one of their bosses.
        if (const auto guild = guildOf(call.world, call.player))
            showDungeon(call.action, *guild, call.player.userinfo["userid"].text());
    }
    // A match that he still searched for would call him out of the loading.
    enterPanel(call, "");
    abandonTrade(call.action, call.player);
    return welcome(call);
}

Value enlist(Call& call) {
    auto& world = call.world;
    auto& player = call.player;
    if (player.hasRole()) return welcome(call);
    NewPlayer how{
        .userid = newUserid(call.action), .qudao = call.qudao, .now = world.control.now(), .rich = world.rich};
    // A rich one is through with the first steps, and so with the one that asks for a name.
    if (how.rich) how.nickname = suggestNickname(world);
    begin(player, how, world.rules);
    // He played here before, and begins anew against his will.
    if (world.storage.isSetAside(world.players.file(player).first)) sendMail(player, how.now, words("damaged"));
    return welcome(call);
}

}  // namespace

void addLogin(Features& features) {
    features["login#login"] = login;
    features["login#reg"] = enlist;
}

}  // namespace shanhe::server

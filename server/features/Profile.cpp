/*
 * Small requests by which a player changes how he is shown: his avatar, his name and whether his
 * vip mark is hidden.
 */
#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// Everything that can refuse comes before the name is set, so a refusal leaves the old name. A
// rude or taken name costs nothing and doesn't use up the free change.
Value changeName(Call& call) {
    auto& player = call.player;
    const auto name = call.data["name"].text();
    if (!isName(name)) return refused(kRudeWords);
    if (call.world.players.isNameTaken(player.server, name)) return refused(kNameTaken);
    // The first name is free.
    auto& named = player.tutinfo["rename"];
    // Once this is 1 it stays so, and later changes go through `pay`.
    if (named > 0) {
        const auto& rules = call.world.rules;
        const int price = rules.constant.integer("CHANG_NAME_PRICE");
        if (const int code = pay(player, {{.kind = "yuanbao", .count = price, .op = {}}}, rules)) return refused(code);
    } else {
        named = 1;
    }
    player.userinfo.set("nickname", name);
    return Value::map();
}

}  // namespace

void addProfile(Features& features) {
    features["user#setavatar"] = [](Call& call) {
        call.player.userinfo.set("avatar", owned(call.player.force.get_my_card_by_id(call.data["id"].toInt())).id);
        return Value::map();
    };
    features["user#changname"] = changeName;
    features["user#hidevip"] = [](Call& call) {
        // A switch: 1 becomes 0, and whatever else is there becomes 1.
        call.player.userinfo.set("hidevip", call.player.amount("hidevip") == 1 ? 0 : 1);
        return Value::map();
    };
}

}  // namespace shanhe::server

/*
 * Registers two requests about equipment: composing a piece out of shards through the shared
 * template, and raising the star of an owned piece. Each is paid for before the player's force
 * changes.
 */
#include "server/features/Compose.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

Value done(int id) {
    return Value::map({{"ok", true}, {"id", id}});
}

Value composeEqup(Call& call) {
    const auto& force = call.player.force;
    const int code = compose(call, call.world.rules.equp, force.getallequps(), &Force::addequp);
    return code ? refused(code) : done(call.data["id"].toInt());
}

Value raiseStar(Call& call) {
    const auto& rules = call.world.rules;
    auto equp = owned(call.player.force.get_my_equp_by_id(call.data["id"].toInt()));
    if (!EqupRules::canshengxing(equp)) return refused(kAtHighest);
    if (const int code = pay(call.player, rules.equp.calstar(equp.id, equp.star), rules)) return refused(code);
    ++equp.star;
    // The star was raised on a copy, so the force has it only after this call.
    call.player.force.addequp(equp);
    return done(equp.id);
}

}  // namespace

void addEqups(Features& features) {
    features["force#equphecheng"] = composeEqup;
    features["force#equpshengxing"] = raiseStar;
}

}  // namespace shanhe::server

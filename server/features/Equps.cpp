#include "rules/Rules.h"
#include "server/Features.h"
#include "server/Purse.h"
#include "server/World.h"

namespace shanhe::server {
namespace {

Value done(int id) {
    return Value::map({{"ok", true}, {"id", id}});
}

Value compose(Call& call) {
    auto& force = call.player.force;
    const auto& rules = call.world.rules;
    const int id = call.data["id"].toInt();
    if (force.get_my_equp_by_id(id)) return refused(kHasAlready);
    if (const int code = pay(call.player, rules.equp.calhecheng(id), rules)) return refused(code);
    auto equp = rules.equp.base(id);
    equp.cid = static_cast<int>(force.getallequps().size()) + 1;
    force.addequp(equp);
    return done(id);
}

Value raiseStar(Call& call) {
    const auto& rules = call.world.rules;
    auto equp = owned(call.player.force.get_my_equp_by_id(call.data["id"].toInt()));
    if (!EqupRules::canshengxing(equp)) return refused(kHighest);
    if (const int code = pay(call.player, rules.equp.calstar(equp.id, equp.star), rules)) return refused(code);
    ++equp.star;
    call.player.force.addequp(equp);
    return done(equp.id);
}

}  // namespace

void addEqups(Features& features) {
    features["force#equphecheng"] = compose;
    features["force#equpshengxing"] = raiseStar;
}

}  // namespace shanhe::server

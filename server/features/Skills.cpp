#include "rules/Rules.h"
#include "server/Features.h"
#include "server/Purse.h"
#include "server/World.h"

namespace shanhe::server {
namespace {

Value compose(Call& call) {
    auto& force = call.player.force;
    const auto& rules = call.world.rules;
    const int id = call.data["id"].toInt();
    if (force.get_my_skill_by_id(id)) return refused(kHasAlready);
    if (const int code = pay(call.player, rules.skill.calhecheng(id), rules)) return refused(code);
    auto skill = rules.skill.base(id);
    skill.cid = static_cast<int>(force.getallskills().size()) + 1;
    force.addskill(skill);
    return Value::map({{"id", id}});
}

Value raiseLevel(Call& call) {
    const auto& rules = call.world.rules;
    auto skill = owned(call.player.force.get_my_skill_by_cid(call.data["cid"].toInt()));
    if (!rules.skill.canshengji(skill.id, skill.lvl)) return refused(kHighest);
    if (const int code = pay(call.player, rules.skill.calshengji(skill.id, skill.lvl), rules)) return refused(code);
    ++skill.lvl;
    call.player.force.addskill(skill);
    return Value::map({{"updateskill", skill.value()}});
}

}  // namespace

void addSkills(Features& features) {
    features["force#skillhecheng"] = compose;
    features["force#skillshengji"] = raiseLevel;
}

}  // namespace shanhe::server

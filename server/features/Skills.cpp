/*
 * Answers two requests on a player's skills, composing a new one and raising an owned one by a
 * level, and addSkills binds them to their names. A nonzero code from compose or pay becomes the
 * refusal.
 */
#include "server/features/Compose.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

Value composeSkill(Call& call) {
    const auto& force = call.player.force;
    // A lord's skills come with his levels.
    if (call.world.rules.skill.isheroskill(call.data["id"].toInt())) return refused(kClosed);
    const int code = compose(call, call.world.rules.skill, force.getallskills(), &Force::addskill);
    return code ? refused(code) : Value::map({{"id", call.data["id"]}});
}

Value raiseLevel(Call& call) {
    const auto& rules = call.world.rules;
    auto skill = owned(call.player.force.get_my_skill_by_cid(call.data["cid"].toInt()));
    if (!rules.skill.canshengji(skill.id, skill.lvl)) return refused(kAtHighest);
    // The price is reckoned from the level before the rise and paid first, so a refusal leaves the
    // skill untouched.
    if (const int code = pay(call.player, rules.skill.calshengji(skill.id, skill.lvl), rules)) return refused(code);
    ++skill.lvl;
    call.player.force.addskill(skill);
    return Value::map({{"updateskill", skill.value()}});
}

}  // namespace

void addSkills(Features& features) {
    features["force#skillhecheng"] = composeSkill;
    features["force#skillshengji"] = raiseLevel;
}

}  // namespace shanhe::server

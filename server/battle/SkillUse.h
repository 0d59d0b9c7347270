#pragma once

#include <string_view>

#include "server/battle/Combat.h"

namespace shanhe::server {

/// Uses a skill. False when there is nobody whom it would reach.
bool useSkill(Combat& combat, Fighter& caster, const OwnSkill& skill);
/// Uses those of a fighter's skills that have this moment: "jinchang", "beidong", "huihe" or "wangyu".
void useSkills(Combat& combat, Fighter& caster, std::string_view moment);

}  // namespace shanhe::server

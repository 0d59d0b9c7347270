/*
 * Opens a feature from its level in the rules on; without one, or with a negative one, only
 * `skipCheckFunc` opens it.
 */
#include "player/FeatureLock.h"

#include "core/Switches.h"
#include "player/User.h"
#include "rules/Rules.h"

namespace shanhe {

FeatureLock lockOf(std::string_view feature, const User& user, const Rules& rules, const Switches& switches) {
    const std::optional<int> level = rules.constant.fun_lock(feature);
    const bool offered = level && *level >= 0;
    return {switches.skipCheckFunc || (offered && user.lvl >= *level), offered ? level : std::nullopt};
}

}  // namespace shanhe

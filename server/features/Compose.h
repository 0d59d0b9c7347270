#pragma once

#include <algorithm>

#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {

/// Makes the card, skill or piece of equipment that a request names out of its shards, once each. Gives 0, or the error
/// code that says why not.
template <typename ItemRules, typename Items, typename Record>
int compose(Call& call, const ItemRules& rules, const Items& owned, void (Force::*add)(const Record&)) {
    const int id = call.data["id"].toInt();
    // Monsters have theirs, but nobody collects them.
    if (rules.conf(id).profession == kProfessionNpc) return kClosed;
    if (std::ranges::any_of(owned, [id](const auto& item) { return item.second.id == id; })) return kHasAlready;
    if (const int code = pay(call.player, rules.calhecheng(id), call.world.rules)) return code;
    Record item = rules.base(id);
    item.cid = static_cast<int>(owned.size()) + 1;
    (call.player.force.*add)(item);
    return 0;
}

}  // namespace shanhe::server

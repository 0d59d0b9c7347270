#pragma once

#include "rules/Records.h"

namespace shanhe {

/// What the rules ask a collection while they make a card, skill or equipment view. The player's collection is one; so
/// is a copy that holds another player's team, which still answers `getsm` and `getem` with the player's own shards.
class Holdings {
 public:
    virtual ~Holdings() = default;

    virtual const SkillRecord* get_my_skill_by_cid(int cid) const = 0;
    virtual int gethun(int cardId) const = 0;
    virtual int getsm(int skillId) const = 0;
    virtual int getem(int equpId) const = 0;
};

}  // namespace shanhe

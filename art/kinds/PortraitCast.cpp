/*
 * Finds a hero's role by exact name; the first match in cast order wins, and none gives null.
 */
#include "PortraitCast.h"

namespace art::inked {

const Role* roleOf(const Hero& hero) {
    for (const auto cast : {legends, warriors, counsel, ladies, weiCast, shuCast, wuCast, qunCast, storyCast}) {
        for (const Role& role : cast()) {
            if (hero.name == role.hero) return &role;
        }
    }
    return nullptr;
}

}  // namespace art::inked

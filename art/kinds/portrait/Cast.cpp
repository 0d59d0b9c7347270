/*
 * Tries the casts one after another and returns the first role whose name equals the hero's, or
 * throws if none does.
 */
#include "Cast.h"

#include <stdexcept>

namespace art::inked {

const Role& roleOf(const Hero& hero) {
    for (const auto cast :
         {legends, warriors, counsel, ladies, weiCast, shuCast, wuCast, qunCast, storyCast, villageCast, roadCast}) {
        for (const Role& role : cast()) {
            if (hero.name == role.hero) return role;
        }
    }
    throw std::runtime_error("nobody draws " + hero.name);
}

}  // namespace art::inked

/*
 * Gives an empty cast, so a search passes straight through it.
 */
#include "PortraitCast.h"

namespace art::inked {

std::span<const Role> qunCast() {
    return {};
}

}  // namespace art::inked

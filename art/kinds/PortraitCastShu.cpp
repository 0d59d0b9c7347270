/*
 * Hands out an empty span, so looping over it does nothing.
 */
#include "PortraitCast.h"

namespace art::inked {

std::span<const Role> shuCast() {
    return {};
}

}  // namespace art::inked

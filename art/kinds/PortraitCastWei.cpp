/*
 * Returns a span of no roles, so callers see size zero.
 */
#include "PortraitCast.h"

namespace art::inked {

std::span<const Role> weiCast() {
    return {};
}

}  // namespace art::inked

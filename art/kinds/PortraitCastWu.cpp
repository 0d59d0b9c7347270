#include "PortraitCast.h"

namespace art::inked {

std::span<const Role> wuCast() {
    return {};
}

}  // namespace art::inked

#pragma once

#include <vector>

#include "base/Value.h"

namespace shanhe {
class Rules;
}

namespace shanhe::server {

/// The army groups that there are before any player founds one, as they are kept.
ink::Value firstGuilds(const Rules& rules);
/// The numbers of the computer's lords who began without a group.
std::vector<int> freeLords();

}  // namespace shanhe::server

#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace shanhe {

/// `key=value&…` with encoded values, in the given order.
std::string webQuery(const std::vector<std::pair<std::string_view, std::string>>& fields);

}  // namespace shanhe

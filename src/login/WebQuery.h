#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace shanhe {

/// `key=value&…` with encoded values, in the given order.
std::string webQuery(std::initializer_list<std::pair<std::string_view, std::string>> fields);

}  // namespace shanhe

#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

namespace ink {

/// Takes out of a list what no longer belongs there and hands it back. Unlike erasing, the list is whole again before
/// anything is destroyed: a callback that goes may add to it.
template <typename T, typename Condition>
std::vector<T> extractIf(std::vector<T>& list, Condition condition) {
    if (std::ranges::none_of(list, condition)) return {};
    const auto first = std::stable_partition(list.begin(), list.end(), [&](const T& item) { return !condition(item); });
    std::vector<T> taken(std::make_move_iterator(first), std::make_move_iterator(list.end()));
    list.erase(first, list.end());
    return taken;
}

}  // namespace ink

#pragma once

#include <functional>
#include <type_traits>

namespace shanhe {

/// Calls an event's function if there is one. The copy lets the function replace its handler or destroy its client.
template <typename... Arguments>
void tell(std::function<void(Arguments...)> event, const std::type_identity_t<Arguments>&... arguments) {
    if (event) event(arguments...);
}

}  // namespace shanhe

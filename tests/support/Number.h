#pragma once

#include <cstdlib>

namespace shanhe {

/// How long a random test lasts, or its seed, unless the environment says otherwise.
inline int number(const char* variable, int usual) {
    const char* given = std::getenv(variable);
    return given ? std::atoi(given) : usual;
}

}  // namespace shanhe

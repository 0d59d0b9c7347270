#pragma once

#include <stdexcept>

namespace ink {

/// This machine has nothing to open a window on. That's for the player to mend, and no fault in the program.
struct NoDisplay : std::runtime_error {
    using runtime_error::runtime_error;
};

}  // namespace ink

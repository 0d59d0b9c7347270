#pragma once

#include "graphics/Window.h"

namespace ink {

/// Opening the display takes longer than most tests do, and closing it unloads drivers that leave memory behind; so the
/// first test opens it for the rest of the program.
inline void keepDisplayOpen() {
    static const auto* const display = new Window({"display", 16, 16, true});
    static_cast<void>(display);
}

}  // namespace ink

#pragma once

#include <cairo.h>
#include <nlohmann/json.hpp>
#include <span>
#include <string>

namespace art {

/// One picture to paint: its size in points and whatever its kind reads besides.
struct Picture {
    std::string name;
    double width = 0;
    double height = 0;
    nlohmann::json params;
};

/// Paints a picture into a surface whose user space is points, origin at the top left. Anything random takes its seed
/// from the picture's name, so that a build always yields the same art.
using Paint = void (*)(cairo_t*, const Picture&);

struct Kind {
    const char* name;
    Paint paint;
    /// The file or folder in kinds/ that it comes from.
    const char* family = "";
};

/// Every kind that a list may name. Each file in kinds/ offers its own rows.
std::span<const Kind> kinds();

}  // namespace art

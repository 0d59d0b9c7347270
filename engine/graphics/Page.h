#pragma once

#include <cstdint>
#include <memory>

#include "base/Geometry.h"
#include "graphics/Shelves.h"

namespace ink {

class Window;

/// Pixels on the graphics card, for one picture or for many.
class Page {
 public:
    Page(const Window& window, int width, int height);
    ~Page();
    Page(const Page&) = delete;
    Page& operator=(const Page&) = delete;

    void update(int x, int y, int width, int height, const std::uint8_t* pixels) const;
    unsigned id() const { return id_; }

    const int width;
    const int height;
    Shelves room{width, height};

 private:
    const Window& window_;
    unsigned id_ = 0;
};

/// A picture's place on a page, which is free again when nobody holds it any more.
struct Spot {
    std::shared_ptr<const Page> page;
    /// The upper left one, in pixels.
    Vec2 corner;
};

}  // namespace ink

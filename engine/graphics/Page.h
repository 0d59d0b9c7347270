#pragma once

#include <cstdint>

#include "graphics/Shelves.h"

namespace ink {

class Window;

/// Pixels on the graphics card, for one picture or for many.
class Page {
 public:
    Page(const Window& window, int width, int height, bool shared);
    ~Page();
    Page(const Page&) = delete;
    Page& operator=(const Page&) = delete;

    void update(int x, int y, int width, int height, const std::uint8_t* pixels) const;
    /// Lets a picture that has the page to itself be drawn at a fraction of its size.
    void smooth() const;
    bool shared() const { return shared_; }
    unsigned id() const { return id_; }

    const int width;
    const int height;
    Shelves room{width, height};

 private:
    const Window& window_;
    unsigned id_ = 0;
    bool shared_;
    mutable bool smooth_ = false;
};

}  // namespace ink

#pragma once

#include <memory>
#include <vector>

#include "graphics/Image.h"
#include "graphics/Page.h"

namespace ink {

/// Puts small pictures together on large textures, so that what lies on one of these is drawn at once. Nobody who draws
/// a picture has to know.
class Pages {
 public:
    explicit Pages(const Window& window) : window_(window) {}

    Spot place(int width, int height, const std::uint8_t* pixels);
    Spot place(const Image& image) { return place(image.width, image.height, image.pixels.data()); }
    /// Larger pictures have a page of their own.
    static bool shares(int width, int height);

 private:
    std::pair<std::shared_ptr<Page>, Shelves::Place> findRoom(int width, int height);

    const Window& window_;
    /// They live as long as anything on them.
    std::vector<std::weak_ptr<Page>> pages_;
    /// Kept for the next picture.
    std::vector<std::uint8_t> framed_;
};

}  // namespace ink

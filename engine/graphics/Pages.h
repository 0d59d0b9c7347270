#pragma once

#include <memory>
#include <vector>

#include "graphics/Page.h"
#include "graphics/Texture.h"

namespace ink {

/// Puts small pictures, letters among them, together on large textures, so that what lies on one of these is drawn at
/// once. Nobody who draws a picture has to know.
class Pages {
 public:
    explicit Pages(const Window& window) : window_(window) {}

    /// `scale` pixels make one point.
    std::shared_ptr<Texture> add(int width, int height, float scale, const std::uint8_t* pixels);
    /// One that looks right at every size, with smaller copies where it needs them.
    std::shared_ptr<Texture> add(const Image& image, float scale);

 private:
    std::pair<std::shared_ptr<Page>, Shelves::Place> findRoom(int width, int height);

    const Window& window_;
    /// They live as long as anything on them.
    std::vector<std::weak_ptr<Page>> pages_;
    /// Kept for the next picture.
    std::vector<std::uint8_t> framed_, half_;
};

}  // namespace ink

/*
 * Runs a picture's reader once, cuts the result to its box and adds halved copies. All of it
 * happens inside call_once, and isRead_ is set last, so a thread that sees it true finds the sizes
 * complete.
 */
#include "graphics/Arrival.h"

#include <utility>

#include "base/Log.h"
#include "graphics/Pages.h"

namespace ink {
namespace {

/// In place of one whose file is damaged.
Image marked(int width, int height) {
    constexpr int kSquare = 24;
    Image image{width, height, {}};
    image.pixels.reserve(4u * static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // At x = 30, y = 0 the squares add up to 1 + 0, odd, so the dark shade.
            const std::uint8_t shade = (x / kSquare + y / kSquare) % 2 ? 40 : 200;
            image.pixels.insert(image.pixels.end(), {shade, 0, shade, 255});
        }
    }
    return image;
}

}  // namespace

void Arrival::read() {
    std::call_once(once_, [this] {
        Image image;
        guarded("reading a picture", [&] { image = std::exchange(read_, nullptr)(); });
        // A reader that gave no pixels ends here as well.
        if (image.width < box_.x + box_.width || image.height < box_.y + box_.height)
            image = marked(box_.width, box_.height);
        if (image.width != box_.width || image.height != box_.height) image = image.part(box_);
        sizes_.push_back(std::move(image));
        constexpr int kLeast = 24;
        // Small ones are never shown much smaller.
        const bool isLargeSheet = isSheet_ && !Pages::shares(sizes_.front().width, sizes_.front().height);
        for (bool large = !isLargeSheet; large && sizes_.back().width > kLeast && sizes_.back().height > kLeast;) {
            // Tests the size before halving, so the first that shares a page still gets one
            // smaller copy.
            large = !Pages::shares(sizes_.back().width, sizes_.back().height);
            sizes_.push_back(sizes_.back().half());
        }
        isRead_ = true;
    });
}

}  // namespace ink

#include "graphics/Pages.h"

namespace ink {
namespace {

constexpr int kSide = 2048;
/// Larger pictures would fill a page soon, and few of them are on the screen at once.
constexpr int kMostPixels = 512 * 512;

/// The outermost pixels once more around the picture: smooth drawing looks half a pixel beyond its edges.
void frame(int width, int height, const std::uint8_t* pixels, std::vector<std::uint8_t>& result) {
    result.clear();
    result.reserve(4u * static_cast<std::size_t>(width + 2) * static_cast<std::size_t>(height + 2));
    for (int y = -1; y <= height; ++y) {
        const std::uint8_t* row = pixels + 4 * static_cast<std::ptrdiff_t>(std::clamp(y, 0, height - 1)) * width;
        const std::uint8_t* last = row + 4 * static_cast<std::ptrdiff_t>(width - 1);
        result.insert(result.end(), row, row + 4);
        result.insert(result.end(), row, last + 4);
        result.insert(result.end(), last, last + 4);
    }
}

}  // namespace

std::shared_ptr<Texture> Pages::add(int width, int height, float scale, const std::uint8_t* pixels) {
    if (width > kSide / 2 || height > kSide / 2 || width * height > kMostPixels) {
        auto own = std::make_shared<Page>(window_, width, height, false);
        own->update(0, 0, width, height, pixels);
        return std::make_shared<Texture>(std::move(own), Vec2{}, width, height, scale);
    }
    const int wide = width + 2, high = height + 2;
    const auto [page, place] = findRoom(wide, high);
    frame(width, height, pixels, framed_);
    page->update(place.x, place.y, wide, high, framed_.data());
    const Vec2 inside{static_cast<float>(place.x + 1), static_cast<float>(place.y + 1)};
    return {new Texture(page, inside, width, height, scale), [page, place, wide](Texture* texture) {
                page->room.free(place, wide);
                delete texture;
            }};
}

std::shared_ptr<Texture> Pages::add(const Image& image, float scale) {
    constexpr int kLeast = 24;
    auto texture = add(image.width, image.height, scale, image.pixels.data());
    const bool shares = texture->page().shared();
    if (shares && image.width > kLeast && image.height > kLeast) {
        Image half = image.half(std::move(half_));
        texture->setHalf(add(half.width, half.height, scale / 2, half.pixels.data()));
        half_ = std::move(half.pixels);
    }
    return texture;
}

std::pair<std::shared_ptr<Page>, Shelves::Place> Pages::findRoom(int width, int height) {
    std::erase_if(pages_, [](const auto& page) { return page.expired(); });
    for (const auto& held : pages_) {
        const auto page = held.lock();
        if (const auto place = page->room.take(width, height)) return {page, *place};
    }
    const auto fresh = std::make_shared<Page>(window_, kSide, kSide, true);
    pages_.push_back(fresh);
    return {fresh, *fresh->room.take(width, height)};
}

}  // namespace ink

#include "graphics/Pages.h"

namespace ink {
namespace {

constexpr int kSide = 1024;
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

bool Pages::shares(int width, int height) {
    // Two rows fit on a page. What is a little higher would leave half of it empty.
    return width <= kSide - 2 && height <= kSide / 2 - 2 && width * height <= kMostPixels;
}

Spot Pages::place(int width, int height, const std::uint8_t* pixels) {
    if (!shares(width, height)) {
        auto own = std::make_shared<Page>(window_, width, height);
        own->update(0, 0, width, height, pixels);
        return {std::move(own), {}};
    }
    const int wide = width + 2, high = height + 2;
    const auto [page, place] = findRoom(wide, high);
    frame(width, height, pixels, framed_);
    page->update(place.x, place.y, wide, high, framed_.data());
    const auto leave = [page, place, wide](const Page*) { page->room.free(place, wide); };
    return {{page.get(), leave}, {static_cast<float>(place.x + 1), static_cast<float>(place.y + 1)}};
}

std::pair<std::shared_ptr<Page>, Shelves::Place> Pages::findRoom(int width, int height) {
    std::erase_if(pages_, [](const auto& page) { return page.expired(); });
    for (const auto& held : pages_) {
        const auto page = held.lock();
        if (const auto place = page->room.take(width, height)) return {page, *place};
    }
    const auto fresh = std::make_shared<Page>(window_, kSide, kSide);
    pages_.push_back(fresh);
    return {fresh, *fresh->room.take(width, height)};
}

}  // namespace ink

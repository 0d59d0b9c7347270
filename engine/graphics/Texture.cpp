/*
 * Keeps a picture whose pixels may still be on their way, and works out sizes and positions for it
 * and its parts. page(), place() and half() go through arrive(), which puts the pixels and their
 * smaller copies on pages once and then lets go of the arrival. Sizes and scale are answered
 * without it.
 */
#include "graphics/Texture.h"

#include <utility>

#include "graphics/Arrival.h"
#include "graphics/Pages.h"

namespace ink {

Texture::Texture(Spot spot, int width, int height, float scale, std::shared_ptr<const Texture> half)
    : spot_(std::move(spot)),
      half_(std::move(half)),
      width_(width),
      height_(height),
      scale_(scale),
      full_{static_cast<float>(width), static_cast<float>(height)} {}

Texture::Texture(std::shared_ptr<Arrival> arrival, int width, int height, float scale)
    : Texture(Spot{}, width, height, scale) {
    arrival_ = std::move(arrival);
}

bool Texture::isRead() const {
    return !arrival_ || arrival_->isRead();
}

void Texture::arrive() const {
    if (!arrival_) return;
    const auto arrival = std::exchange(arrival_, nullptr);
    arrival->read();
    const auto& sizes = arrival->sizes();
    // Smallest first, since each copy is handed the next smaller one as its half. With three
    // sizes, i = 2 gets scale_ / 4 and no half, i = 1 gets scale_ / 2 and owns it, and sizes[0] is
    // this texture itself.
    for (std::size_t i = sizes.size() - 1; i > 0; --i) {
        half_ = std::make_shared<Texture>(arrival->pages.place(sizes[i]), sizes[i].width, sizes[i].height,
                                          scale_ / static_cast<float>(1 << i), std::move(half_));
    }
    spot_ = arrival->pages.place(sizes.front());
}

namespace {

/// Where pixels lie in a box that they fill together with their margins.
Rect within(const Rect& box, Size pixels, Size full, Vec2 corner) {
    // If 50 full pixels fill a box 100 wide, x is 2: a corner 5 in lands 10 in.
    const float x = box.width / full.width, y = box.height / full.height;
    return {box.x + corner.x * x, box.y + corner.y * y, pixels.width * x, pixels.height * y};
}

}  // namespace

Rect Texture::inside(const Rect& box) const {
    return within(box, {static_cast<float>(width_), static_cast<float>(height_)}, full_, corner_);
}

Frame::Frame(std::shared_ptr<const Texture> whole) : texture(std::move(whole)) {
    if (texture) pixels = {0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
}

Size Frame::size() const {
    if (!texture) return {};
    // Only a frame made with margins has a full width, and it goes by its own scale: 50 pixels at
    // scale 2 are 25 points.
    if (full_.width > 0) return full_ * (1 / scale_);
    return showsAll() ? texture->size() : pixels.size() * (1 / texture->scale());
}

Rect Frame::inside(const Rect& box) const {
    if (full_.width > 0) return within(box, pixels.size(), full_, corner_);
    return showsAll() ? texture->inside(box) : box;
}

}  // namespace ink

#pragma once

#include <memory>

#include "base/Geometry.h"
#include "graphics/Page.h"

namespace ink {

class Arrival;

/// A picture on the graphics card, alone on its page or among others. Its size is known before its pixels are read:
/// they arrive when it is first drawn at the latest.
class Texture {
 public:
    /// `scale` pixels make one point.
    Texture(Spot spot, int width, int height, float scale, std::shared_ptr<const Texture> half = nullptr);
    Texture(std::shared_ptr<Arrival> arrival, int width, int height, float scale);

    /// Whether arrive() has nothing to wait for.
    bool isRead() const;
    bool hasArrived() const { return !arrival_; }
    /// Brings the pixels to the graphics card, unless they are there.
    void arrive() const;

    /// The picture has clear margins that were left away: its full size, and where the rest lies in it, counted from
    /// the lower left corner.
    void setMargins(Size fullPixels, Vec2 corner) { full_ = fullPixels, corner_ = corner; }

    /// The same picture half as large, so that fine lines don't break up where it is shown at a fraction of its size.
    const Texture* half() const { return arrive(), half_.get(); }
    const Page& page() const { return arrive(), *spot_.page; }
    /// Its upper left corner on the page, in pixels.
    Vec2 place() const { return arrive(), spot_.corner; }
    int width() const { return width_; }
    int height() const { return height_; }
    float scale() const { return scale_; }
    /// With its margins.
    Size size() const { return full_ * (1 / scale_); }
    /// Where the pixels lie when the picture fills a box.
    Rect inside(const Rect& box) const;
    /// With smaller copies.
    std::size_t bytes() const {
        return 4u * static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_) * 4 / 3;
    }

 private:
    mutable std::shared_ptr<Arrival> arrival_;
    mutable Spot spot_;
    mutable std::shared_ptr<const Texture> half_;
    int width_;
    int height_;
    float scale_;
    Size full_;
    Vec2 corner_;
};

/// A part of a texture: a whole picture, a sheet's frame or a letter.
struct Frame {
    std::shared_ptr<const Texture> texture;
    Rect pixels;

    Frame() = default;
    Frame(std::shared_ptr<const Texture> whole);
    Frame(std::shared_ptr<const Texture> sheet, Rect part) : texture(std::move(sheet)), pixels(part) {}
    /// One whose clear margins were left away, as Texture::setMargins() tells. `scale` pixels make one point.
    Frame(std::shared_ptr<const Texture> sheet, Rect part, Size fullPixels, Vec2 corner, float scale)
        : texture(std::move(sheet)), pixels(part), full_(fullPixels), corner_(corner), scale_(scale) {}

    Size size() const;
    /// Where its pixels lie when the frame fills a box.
    Rect inside(const Rect& box) const;
    explicit operator bool() const { return texture != nullptr; }
    bool operator==(const Frame&) const = default;

 private:
    bool showsAll() const {
        return pixels == Rect{0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
    }

    Size full_;
    Vec2 corner_;
    float scale_ = 1;
};

}  // namespace ink

#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Geometry.h"

namespace ink {

class Page;

/// Pixels in memory, top row first, four bytes each, colours multiplied by their alpha.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    /// PNG, or what packed() made; empty when the bytes are no picture, or one that no graphics card takes.
    /// Fresh memory costs more than reading a picture into it: `room` may come from one that is no longer needed.
    static Image decode(std::string_view bytes, std::vector<std::uint8_t> room = {});
    /// A file that is read forty times as fast as PNG, and takes twice its room.
    std::string packed() const;
    /// Writes a PNG file.
    bool save(const std::string& path) const;
    Color at(int x, int y) const;
    /// Half as wide and high.
    Image half(std::vector<std::uint8_t> room = {}) const;
    Image part(int x, int y, int partWidth, int partHeight) const;
    explicit operator bool() const { return width > 0; }
};

/// A picture on the graphics card, alone on its page or among others.
class Texture {
 public:
    /// `scale` pixels make one point.
    Texture(std::shared_ptr<const Page> page, Vec2 place, int width, int height, float scale);

    /// The picture has clear margins that were left away: its full size, and where the rest lies in it, counted from
    /// the lower left corner.
    void setMargins(Size fullPixels, Vec2 corner) { full_ = fullPixels, corner_ = corner; }

    /// The same picture half as large, so that fine lines don't break up where it is shown at a fraction of its size.
    const Texture* half() const { return half_.get(); }
    void setHalf(std::shared_ptr<const Texture> half) { half_ = std::move(half); }

    const Page& page() const { return *page_; }
    /// Its upper left corner on the page, in pixels.
    Vec2 place() const { return place_; }
    int width() const { return width_; }
    int height() const { return height_; }
    float scale() const { return scale_; }
    /// With its margins.
    Size size() const { return full_ * (1 / scale_); }
    /// Where the pixels lie when the picture fills a box.
    Rect inside(const Rect& box) const;
    std::size_t bytes() const {
        return 4u * static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_) + (half_ ? half_->bytes() : 0);
    }

 private:
    std::shared_ptr<const Page> page_;
    std::shared_ptr<const Texture> half_;
    Vec2 place_;
    int width_;
    int height_;
    float scale_;
    bool changes_;
    mutable bool smooth_ = false;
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

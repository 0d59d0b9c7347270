#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Geometry.h"

namespace ink {

class Window;

/// Pixels in memory, top row first, four bytes each, colours multiplied by their alpha.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    /// PNG, JPEG or WebP; empty when the bytes are no picture.
    static Image decode(std::string_view bytes);
    /// Writes a PNG file.
    bool save(const std::string& path) const;
    Color at(int x, int y) const;
    Image part(int x, int y, int partWidth, int partHeight) const;
    explicit operator bool() const { return width > 0; }
};

/// A picture on the graphics card.
class Texture {
 public:
    /// `scale` pixels make one point. One that `changes` can be updated.
    Texture(const Window& window, int width, int height, float scale, const std::uint8_t* pixels, bool changes = false);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    /// Makes smaller copies, so that fine lines don't break up where the picture is shown at a fraction of its size.
    void smooth() const;
    void update(int x, int y, int width, int height, const std::uint8_t* pixels) const;
    /// The picture has clear margins that were left away: its full size, and where the rest lies in it, counted from
    /// the lower left corner.
    void setMargins(Size fullPixels, Vec2 corner) { full_ = fullPixels, corner_ = corner; }

    unsigned id() const { return id_; }
    int width() const { return width_; }
    int height() const { return height_; }
    float scale() const { return scale_; }
    /// With its margins.
    Size size() const { return full_ * (1 / scale_); }
    /// Where the pixels lie when the picture fills a box.
    Rect inside(const Rect& box) const;
    std::size_t bytes() const { return 4u * static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_); }

 private:
    const Window& window_;
    unsigned id_ = 0;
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

    Size size() const;
    /// Where its pixels lie when the frame fills a box.
    Rect inside(const Rect& box) const { return showsAll() ? texture->inside(box) : box; }
    explicit operator bool() const { return texture != nullptr; }
    bool operator==(const Frame&) const = default;

 private:
    bool showsAll() const {
        return pixels == Rect{0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
    }
};

}  // namespace ink

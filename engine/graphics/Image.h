#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Geometry.h"

namespace ink {

/// A part of a picture in its pixels, counted from the upper left corner.
struct PixelBox {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};

/// How large a picture is, and which part of it is worth keeping: clear pixels cost as much as any others.
struct Outline {
    int width = 0;
    int height = 0;
    PixelBox kept;
};

/// Pixels in memory, top row first, four bytes each, colours multiplied by their alpha.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    /// PNG, or what packed() made; empty when the bytes are no picture, or one that no graphics card takes.
    static Image decode(std::string_view bytes);
    /// A file that is read forty times as fast as PNG, and takes twice its room.
    std::string packed() const;
    /// What the first bytes of a packed picture tell before the rest is read. Nothing when it isn't one.
    static std::optional<Outline> outlineOfPacked(std::string_view firstBytes);
    static constexpr std::size_t kFirstBytes = 28;

    /// Writes a PNG file.
    bool save(const std::string& path) const;
    Color at(int x, int y) const;
    /// Leaves the clear margins of a large picture away where that is worth it; small ones, which may be stretched or
    /// cut, are kept whole.
    Outline outline() const;
    Image part(const PixelBox& box) const;
    /// Half as wide and high.
    Image half() const;
    explicit operator bool() const { return width > 0; }
};

}  // namespace ink

/*
 * Turns picture files into pixels and back, and cuts and shrinks them. Pixels are four bytes each,
 * red, green, blue and alpha, in rows without gaps, with the colour already multiplied by alpha;
 * decode() brings a PNG into that form, and half() relies on it so that clear pixels don't tint
 * their neighbours. packed() stores the same bytes compressed behind a header that holds the box
 * found by outline(), and outlineOfPacked() reads that box back without unpacking.
 */
#include "graphics/Image.h"

#include <SDL2/SDL_image.h>
#include <lz4hc.h>

#include <array>
#include <cstring>

namespace ink {

namespace {

// Keeps byte counts within an int, which the LZ4 calls take: 4096 * 4096 * 4 is 67,108,864.
constexpr int kMostSide = 4096;

/// What a packed picture begins with. Its pixels follow, compressed.
struct PackedHeader {
    static constexpr std::array<char, 4> kSignature{'P', 'I', 'C', '2'};
    std::array<char, 4> signature = kSignature;
    std::int32_t width = 0, height = 0;
    /// The part worth keeping.
    std::int32_t x = 0, y = 0, keptWidth = 0, keptHeight = 0;
};
// Four signature bytes and six 32-bit numbers, 28 bytes in all. The struct is copied raw to and
// from the packed bytes, so the order and types of its fields are the format.
static_assert(sizeof(PackedHeader) == Image::kFirstBytes);

Image unpack(std::string_view bytes, const Outline& outline) {
    bytes.remove_prefix(sizeof(PackedHeader));
    Image image{outline.width, outline.height, {}};
    image.pixels.resize(4u * static_cast<std::size_t>(image.width) * static_cast<std::size_t>(image.height));
    const int size = static_cast<int>(image.pixels.size());
    const int got = LZ4_decompress_safe(bytes.data(), reinterpret_cast<char*>(image.pixels.data()),
                                        static_cast<int>(bytes.size()), size);
    // A negative count means damaged data, a smaller one too few pixels; both give an empty image.
    return got == size ? std::move(image) : Image{};
}

/// Read from the header alone: a damaged one may claim more pixels than there is memory.
bool isPng(std::string_view bytes) {
    constexpr std::string_view kSignature("\x89PNG\r\n\x1a\n");
    // The signature's 8 bytes, then the first chunk's length and type, 4 each, put the width at
    // 16. Both numbers are big-endian: 00 00 10 00 is 4096 and just passes.
    constexpr std::size_t kWidth = 16, kHeight = 20;
    if (!bytes.starts_with(kSignature) || bytes.size() < kHeight + 4) return false;
    const auto number = [&](std::size_t at) {
        std::uint32_t value = 0;
        for (const char byte : bytes.substr(at, 4)) value = value << 8 | static_cast<std::uint8_t>(byte);
        return value;
    };
    constexpr std::uint32_t kMost = kMostSide;
    return number(kWidth) <= kMost && number(kHeight) <= kMost;
}

}  // namespace

std::optional<Outline> Image::outlineOfPacked(std::string_view firstBytes) {
    PackedHeader header;
    if (firstBytes.size() < sizeof header) return {};
    std::memcpy(&header, firstBytes.data(), sizeof header);
    // Compares with whole - size because from + size could overflow in a damaged header. Of 1000
    // pixels with 300 kept, from may be 700 at most.
    const auto fits = [](int from, int size, int whole) {
        return size > 0 && size <= whole && whole <= kMostSide && from >= 0 && from <= whole - size;
    };
    if (header.signature != PackedHeader::kSignature || !fits(header.x, header.keptWidth, header.width) ||
        !fits(header.y, header.keptHeight, header.height)) {
        return {};
    }
    return Outline{header.width, header.height, {header.x, header.y, header.keptWidth, header.keptHeight}};
}

Image Image::decode(std::string_view bytes) {
    if (const auto outline = outlineOfPacked(bytes)) return unpack(bytes, *outline);
    if (!isPng(bytes)) return {};
    SDL_RWops* data = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    SDL_Surface* surface = IMG_LoadPNG_RW(data);
    SDL_RWclose(data);
    // The loop below counts on four bytes in RGBA order. A failed conversion leaves null, which
    // the next test catches.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* converted = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(surface);
        surface = converted;
    }
    if (!surface) return {};
    Image image{surface->w, surface->h, {}};
    const std::size_t row = 4u * static_cast<std::size_t>(surface->w);
    image.pixels.reserve(row * static_cast<std::size_t>(surface->h));
    for (int y = 0; y < surface->h; ++y) {
        auto* pixel = static_cast<std::uint8_t*>(surface->pixels) + y * surface->pitch;
        auto* const end = pixel + row;
        for (auto* p = pixel; p != end; p += 4) {
            const unsigned alpha = p[3];
            if (alpha == 255) continue;
            // Adding 127 rounds to the nearest: 200 at alpha 127 is 25400 / 255 = 99.6 and becomes
            // 100.
            for (int c = 0; c < 3; ++c) p[c] = static_cast<std::uint8_t>((p[c] * alpha + 127) / 255);
        }
        image.pixels.insert(image.pixels.end(), pixel, end);
    }
    SDL_FreeSurface(surface);
    return image;
}

std::string Image::packed() const {
    const PixelBox kept = outline().kept;
    const PackedHeader header{
        .width = width, .height = height, .x = kept.x, .y = kept.y, .keptWidth = kept.width, .keptHeight = kept.height};
    const int size = static_cast<int>(pixels.size()), most = LZ4_compressBound(size);
    // Room for the worst case, so that compressing can't run out of it; the rest is cut off
    // afterwards. All pixels go in, not just the kept box.
    std::string bytes(sizeof header + static_cast<std::size_t>(most), '\0');
    std::memcpy(bytes.data(), &header, sizeof header);
    const int used = LZ4_compress_HC(reinterpret_cast<const char*>(pixels.data()), bytes.data() + sizeof header, size,
                                     most, LZ4HC_CLEVEL_DEFAULT);
    bytes.resize(sizeof header + static_cast<std::size_t>(used));
    return bytes;
}

bool Image::save(const std::string& path) const {
    // The surface borrows the pixels and saving only reads them, hence the const_cast; freeing it
    // leaves them alone.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height,
                                                              32, width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool saved = surface && IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    return saved;
}

// Both must lie inside the picture, as nothing checks them. At width 10, (2, 1) is pixel 12, which
// begins at byte 48.
Color Image::at(int x, int y) const {
    const std::uint8_t* p = pixels.data() + 4 * (static_cast<std::ptrdiff_t>(y) * width + x);
    return {p[0], p[1], p[2], p[3]};
}

// Trims clear borders, but only when both sides are above 512. Each loop stops one short of the
// opposite edge, so a wholly clear picture still keeps one pixel: outlineOfPacked() refuses a kept
// size of 0. Rows go first, so that columns are looked at only between top and bottom.
Outline Image::outline() const {
    constexpr int kLarge = 512;
    const Outline whole{width, height, {0, 0, width, height}};
    if (width <= kLarge || height <= kLarge) return whole;
    int left = 0, top = 0, right = width, bottom = height;
    const auto rowIsClear = [&](int y) {
        const auto* row = pixels.data() + 4 * static_cast<std::ptrdiff_t>(y) * width;
        for (int x = 0; x < width; ++x) {
            if (row[4 * x + 3]) return false;
        }
        return true;
    };
    const auto columnIsClear = [&](int x) {
        for (int y = top; y < bottom; ++y) {
            if (at(x, y).a) return false;
        }
        return true;
    };
    while (top < bottom - 1 && rowIsClear(top)) ++top;
    while (bottom > top + 1 && rowIsClear(bottom - 1)) --bottom;
    while (left < right - 1 && columnIsClear(left)) ++left;
    while (right > left + 1 && columnIsClear(right - 1)) --right;
    const PixelBox kept{left, top, right - left, bottom - top};
    // Of 1000 by 1000, a box of 900 by 900 is 810,000, not below 800,000, so the whole is kept;
    // 800 by 900 is worth it.
    const bool worthIt = static_cast<double>(kept.width) * kept.height < 0.8 * width * height;
    return worthIt ? Outline{width, height, kept} : whole;
}

// The box must lie inside the picture; rows are copied without a check.
Image Image::part(const PixelBox& box) const {
    Image part{box.width, box.height, {}};
    part.pixels.reserve(4u * static_cast<std::size_t>(box.width) * static_cast<std::size_t>(box.height));
    for (int row = box.y; row < box.y + box.height; ++row) {
        const auto from = pixels.begin() + 4 * (static_cast<std::ptrdiff_t>(row) * width + box.x);
        part.pixels.insert(part.pixels.end(), from, from + 4 * static_cast<std::ptrdiff_t>(box.width));
    }
    return part;
}

// Averages blocks of two by two, rounded to the nearest. An odd last row or column is dropped: 5
// by 3 becomes 2 by 1.
Image Image::half() const {
    Image half{width / 2, height / 2, {}};
    const auto row = 4 * static_cast<std::size_t>(width), halfRow = 4 * static_cast<std::size_t>(half.width);
    half.pixels.resize(halfRow * static_cast<std::size_t>(half.height));
    std::uint8_t* to = half.pixels.data();
    for (int y = 0; y < half.height; ++y) {
        const std::uint8_t* from = pixels.data() + 2 * static_cast<std::size_t>(y) * row;
        for (std::size_t x = 0; x < halfRow; x += 4, from += 8, to += 4) {
            for (std::size_t c = 0; c < 4; ++c) {
                const int sum = from[c] + from[c + 4] + from[c + row] + from[c + row + 4];
                to[c] = static_cast<std::uint8_t>((sum + 2) / 4);
            }
        }
    }
    return half;
}

}  // namespace ink

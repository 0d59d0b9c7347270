#include "graphics/Texture.h"

#include <SDL2/SDL_image.h>
#include <lz4hc.h>

#include <array>
#include <cstring>
#include <optional>

namespace ink {

namespace {

constexpr std::uint32_t kMostSide = 4096;

/// What a packed picture begins with. Its pixels follow, compressed.
struct PackedHeader {
    static constexpr std::array<char, 4> kSignature{'P', 'I', 'C', '1'};
    std::array<char, 4> signature = kSignature;
    std::uint32_t width = 0, height = 0;
};

std::optional<Image> unpack(std::string_view bytes, std::vector<std::uint8_t>& room) {
    PackedHeader header;
    if (bytes.size() < sizeof header) return {};
    std::memcpy(&header, bytes.data(), sizeof header);
    if (header.signature != PackedHeader::kSignature) return {};
    if (header.width > kMostSide || header.height > kMostSide) return Image{};
    bytes.remove_prefix(sizeof header);
    Image image{static_cast<int>(header.width), static_cast<int>(header.height), std::move(room)};
    image.pixels.resize(4u * header.width * header.height);
    const int size = static_cast<int>(image.pixels.size());
    const int got = LZ4_decompress_safe(bytes.data(), reinterpret_cast<char*>(image.pixels.data()),
                                        static_cast<int>(bytes.size()), size);
    if (got != size) return Image{};
    return image;
}

/// Read from the header alone: a damaged one may claim more pixels than there is memory.
bool isPng(std::string_view bytes) {
    constexpr std::string_view kSignature("\x89PNG\r\n\x1a\n");
    constexpr std::size_t kWidth = 16, kHeight = 20;
    if (!bytes.starts_with(kSignature) || bytes.size() < kHeight + 4) return false;
    const auto number = [&](std::size_t at) {
        std::uint32_t value = 0;
        for (const char byte : bytes.substr(at, 4)) value = value << 8 | static_cast<std::uint8_t>(byte);
        return value;
    };
    return number(kWidth) <= kMostSide && number(kHeight) <= kMostSide;
}

}  // namespace

Image Image::decode(std::string_view bytes, std::vector<std::uint8_t> room) {
    if (auto image = unpack(bytes, room)) return std::move(*image);
    if (!isPng(bytes)) return {};
    SDL_RWops* data = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    SDL_Surface* surface = IMG_LoadPNG_RW(data);
    SDL_RWclose(data);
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
            for (int c = 0; c < 3; ++c) p[c] = static_cast<std::uint8_t>((p[c] * alpha + 127) / 255);
        }
        image.pixels.insert(image.pixels.end(), pixel, end);
    }
    SDL_FreeSurface(surface);
    return image;
}

std::string Image::packed() const {
    const PackedHeader header{.width = static_cast<std::uint32_t>(width), .height = static_cast<std::uint32_t>(height)};
    const int size = static_cast<int>(pixels.size()), most = LZ4_compressBound(size);
    std::string bytes(sizeof header + static_cast<std::size_t>(most), '\0');
    std::memcpy(bytes.data(), &header, sizeof header);
    const int used = LZ4_compress_HC(reinterpret_cast<const char*>(pixels.data()), bytes.data() + sizeof header, size,
                                     most, LZ4HC_CLEVEL_DEFAULT);
    bytes.resize(sizeof header + static_cast<std::size_t>(used));
    return bytes;
}

bool Image::save(const std::string& path) const {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height,
                                                              32, width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool saved = surface && IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    return saved;
}

Color Image::at(int x, int y) const {
    const std::uint8_t* p = pixels.data() + 4 * (static_cast<std::ptrdiff_t>(y) * width + x);
    return {p[0], p[1], p[2], p[3]};
}

Image Image::part(int x, int y, int partWidth, int partHeight) const {
    Image part{partWidth, partHeight, {}};
    part.pixels.reserve(4u * static_cast<std::size_t>(partWidth) * static_cast<std::size_t>(partHeight));
    for (int row = y; row < y + partHeight; ++row) {
        const auto from = pixels.begin() + 4 * (static_cast<std::ptrdiff_t>(row) * width + x);
        part.pixels.insert(part.pixels.end(), from, from + 4 * static_cast<std::ptrdiff_t>(partWidth));
    }
    return part;
}

Image Image::half(std::vector<std::uint8_t> room) const {
    Image half{width / 2, height / 2, std::move(room)};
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

Texture::Texture(std::shared_ptr<const Page> page, Vec2 place, int width, int height, float scale)
    : page_(std::move(page)),
      place_(place),
      width_(width),
      height_(height),
      scale_(scale),
      full_{static_cast<float>(width), static_cast<float>(height)} {}

namespace {

/// Where pixels lie in a box that they fill together with their margins.
Rect within(const Rect& box, Size pixels, Size full, Vec2 corner) {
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
    if (full_.width > 0) return full_ * (1 / scale_);
    return showsAll() ? texture->size() : pixels.size() * (1 / texture->scale());
}

Rect Frame::inside(const Rect& box) const {
    if (full_.width > 0) return within(box, pixels.size(), full_, corner_);
    return showsAll() ? texture->inside(box) : box;
}

}  // namespace ink

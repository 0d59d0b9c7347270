#include "graphics/Texture.h"

#include <SDL2/SDL_image.h>

namespace ink {

namespace {

/// Read from the header alone: a damaged one may claim more pixels than there is memory.
bool isPicture(std::string_view bytes) {
    constexpr std::string_view kSignature("\x89PNG\r\n\x1a\n");
    constexpr std::size_t kWidth = 16, kHeight = 20;
    constexpr std::uint32_t kMostSide = 4096;
    if (!bytes.starts_with(kSignature) || bytes.size() < kHeight + 4) return false;
    const auto number = [&](std::size_t at) {
        std::uint32_t value = 0;
        for (const char byte : bytes.substr(at, 4)) value = value << 8 | static_cast<std::uint8_t>(byte);
        return value;
    };
    return number(kWidth) <= kMostSide && number(kHeight) <= kMostSide;
}

}  // namespace

Image Image::decode(std::string_view bytes) {
    if (!isPicture(bytes)) return {};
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

Image Image::half() const {
    Image half{width / 2, height / 2, {}};
    const auto row = 4 * static_cast<std::ptrdiff_t>(width);
    for (int y = 0; y < half.height; ++y) {
        const std::uint8_t* from = pixels.data() + 2 * y * row;
        for (int x = 0; x < half.width; ++x, from += 8) {
            for (int c = 0; c < 4; ++c) {
                const int sum = from[c] + from[c + 4] + from[c + row] + from[c + row + 4];
                half.pixels.push_back(static_cast<std::uint8_t>((sum + 2) / 4));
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

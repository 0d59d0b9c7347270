#include "graphics/Texture.h"

#include <SDL2/SDL_image.h>
#include <epoxy/gl.h>

#include "graphics/Window.h"

namespace ink {

Image Image::decode(std::string_view bytes) {
    SDL_Surface* raw = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    if (!raw) return {};
    SDL_Surface* surface = SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(raw);
    if (!surface) return {};
    Image image{surface->w, surface->h, {}};
    image.pixels.resize(4u * static_cast<std::size_t>(surface->w) * static_cast<std::size_t>(surface->h));
    const std::size_t row = 4u * static_cast<std::size_t>(surface->w);
    for (int y = 0; y < surface->h; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch;
        std::uint8_t* to = image.pixels.data() + static_cast<std::size_t>(y) * row;
        for (std::size_t x = 0; x < row; x += 4) {
            const unsigned alpha = from[x + 3];
            for (std::size_t c = 0; c < 3; ++c)
                to[x + c] = static_cast<std::uint8_t>((from[x + c] * alpha + 127) / 255);
            to[x + 3] = static_cast<std::uint8_t>(alpha);
        }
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

Texture::Texture(const Window& window, int width, int height, float scale, const std::uint8_t* pixels, bool changes)
    : window_(window),
      width_(width),
      height_(height),
      scale_(scale),
      changes_(changes),
      full_{static_cast<float>(width), static_cast<float>(height)} {
    window_.makeCurrent();
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

Texture::~Texture() {
    window_.makeCurrent();
    glDeleteTextures(1, &id_);
}

Rect Texture::inside(const Rect& box) const {
    const float x = box.width / full_.width, y = box.height / full_.height;
    return {box.x + corner_.x * x, box.y + corner_.y * y, static_cast<float>(width_) * x,
            static_cast<float>(height_) * y};
}

void Texture::smooth() const {
    if (smooth_ || changes_) return;
    smooth_ = true;
    window_.makeCurrent();
    glBindTexture(GL_TEXTURE_2D, id_);
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

void Texture::update(int x, int y, int width, int height, const std::uint8_t* pixels) const {
    window_.makeCurrent();
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

Frame::Frame(std::shared_ptr<const Texture> whole) : texture(std::move(whole)) {
    if (texture) pixels = {0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
}

Size Frame::size() const {
    if (!texture) return {};
    return showsAll() ? texture->size() : pixels.size() * (1 / texture->scale());
}

}  // namespace ink

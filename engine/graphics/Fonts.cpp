#include "graphics/Fonts.h"

#include <SDL2/SDL_ttf.h>

#include <functional>
#include <stdexcept>

#include "base/Log.h"
#include "files/Files.h"
#include "graphics/Pages.h"

namespace ink {
namespace {

constexpr std::size_t kMostBytes = 32u << 20;
/// Has what other fonts lack, such as the faces and signs that players type.
constexpr char kSpare[] = "signs.ttf";

std::shared_ptr<void> holdLibrary() {
    static std::weak_ptr<void> held;
    if (auto library = held.lock()) return library;
    if (TTF_Init() != 0) throw std::runtime_error(join("no text: ", TTF_GetError()));
    std::shared_ptr<void> library(&held, [](void*) { TTF_Quit(); });
    held = library;
    return library;
}

Image whiteLetter(SDL_Surface* surface) {
    if (!surface) return {};
    Image image{surface->w, surface->h, {}};
    for (int y = 0; y < surface->h; ++y) {
        const auto* row = static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch;
        // Blended text is ARGB in the machine's order; only its alpha tells anything, the colour comes at drawing.
        for (int x = 0; x < surface->w; ++x) {
            const auto alpha = static_cast<std::uint8_t>(reinterpret_cast<const std::uint32_t*>(row)[x] >> 24);
            image.pixels.insert(image.pixels.end(), 4, alpha);
        }
    }
    SDL_FreeSurface(surface);
    return image;
}

}  // namespace

class TrueTypeFont : public Font {
 public:
    /// A thickened one needs the `plain` font beside it. The library forgets every letter it has read when the outline
    /// changes, so each keeps its own. `spare` gives the font for letters that this one lacks.
    TrueTypeFont(Fonts& fonts, const std::string& bytes, float size, float outline, TrueTypeFont* plain,
                 std::function<Font*()> spare)
        : fonts_(fonts),
          spare_(std::move(spare)),
          density_(fonts.density_),
          outline_(std::max(outline > 0 ? 1 : 0, pixel(outline))),
          plain_(plain ? *plain : *this) {
        font_ = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1,
                               std::max(1, pixel(size)));
        if (!font_) throw std::runtime_error(join("can't read a font: ", TTF_GetError()));
        TTF_SetFontHinting(font_, TTF_HINTING_LIGHT);
        ascent_ = static_cast<float>(TTF_FontAscent(font_)) / density_;
        descent_ = static_cast<float>(-TTF_FontDescent(font_)) / density_;
        if (outline_ > 0) TTF_SetFontOutline(font_, outline_);
    }
    ~TrueTypeFont() override { TTF_CloseFont(font_); }

    const Glyph& glyph(char32_t letter) override {
        if (auto known = glyphs_.find(letter); known != glyphs_.end()) return known->second;
        if (Font* other = standIn(letter)) return glyphs_.emplace(letter, other->glyph(letter)).first->second;
        Glyph glyph;
        int left = 0;
        const int ascent = TTF_FontAscent(plain_.font_);
        if (TTF_GlyphMetrics32(plain_.font_, letter, &left, nullptr, nullptr, nullptr, nullptr) == 0) {
            const Image image = whiteLetter(TTF_RenderGlyph32_Blended(font_, letter, {255, 255, 255, 255}));
            if (image) {
                glyph.frame = fonts_.place(image);
                // The surface is as high as the line and begins at the letter's left edge, or at the pen when the
                // letter starts right of it; an outline widens it on every side.
                const int x = std::min(left, 0) - outline_;
                const int y = ascent + outline_ - image.height;
                glyph.offset = {static_cast<float>(x) / density_, static_cast<float>(y) / density_};
            }
        }
        return glyphs_.emplace(letter, std::move(glyph)).first->second;
    }

    float advance(char32_t letter) override {
        const auto [known, isNew] = advances_.try_emplace(letter, 0);
        if (!isNew) return known->second;
        if (Font* other = standIn(letter)) return known->second = other->advance(letter);
        int pixels = 0;
        TTF_GlyphMetrics32(plain_.font_, letter, nullptr, nullptr, nullptr, nullptr, &pixels);
        return known->second = static_cast<float>(pixels) / density_;
    }
    float ascent() const override { return ascent_; }
    float descent() const override { return descent_; }

 private:
    int pixel(float points) const { return static_cast<int>(std::lround(points * density_)); }
    Font* standIn(char32_t letter) { return TTF_GlyphIsProvided32(font_, letter) ? nullptr : spare_(); }

    Fonts& fonts_;
    std::function<Font*()> spare_;
    float density_;
    int outline_;
    TrueTypeFont& plain_;
    TTF_Font* font_ = nullptr;
    float ascent_ = 0;
    float descent_ = 0;
    std::unordered_map<char32_t, Glyph> glyphs_;
    std::unordered_map<char32_t, float> advances_;
};

Fonts::Fonts(const Files& files, Pages& pages) : files_(files), pages_(pages), library_(holdLibrary()) {}

Fonts::~Fonts() = default;

bool Fonts::canRead(const std::string& bytes) {
    const auto library = holdLibrary();
    TTF_Font* font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, 16);
    if (font) TTF_CloseFont(font);
    return font;
}

const std::string& Fonts::fileBytes(const std::string& file) {
    if (auto known = sources_.find(file); known != sources_.end()) return known->second;
    auto bytes = files_.read(file);
    if (!bytes && file != standard_) {
        log::warning("no font ", file);
        bytes = fileBytes(standard_);
    }
    if (!bytes) throw std::runtime_error(join("no font ", file));
    return sources_.emplace(file, std::move(*bytes)).first->second;
}

Font& Fonts::get(const std::string& file, float size, float outline) {
    const std::tuple key(file.empty() ? standard_ : file, static_cast<int>(std::lround(size * 4)),
                         static_cast<int>(std::lround(outline * 4)));
    if (const auto known = fonts_.find(key); known != fonts_.end()) return *known->second;
    auto* plain = outline > 0 ? &dynamic_cast<TrueTypeFont&>(get(file, size)) : nullptr;
    const bool isSpare = std::get<0>(key) == kSpare || !files_.exists(kSpare);
    auto font = std::make_unique<TrueTypeFont>(*this, fileBytes(std::get<0>(key)), size, outline, plain,
                                               [=, this] { return isSpare ? nullptr : &get(kSpare, size, outline); });
    return *fonts_.emplace(key, std::move(font)).first->second;
}

void Fonts::beginFrame(float density) {
    if (density == density_ && bytes_ < kMostBytes) return;
    density_ = density;
    forget();
}

void Fonts::forget() {
    fonts_.clear();
    sources_.clear();
    bytes_ = 0;
    ++generation_;
}

Frame Fonts::place(const Image& letter) {
    bytes_ += letter.pixels.size();
    return Frame(std::make_shared<Texture>(pages_.place(letter), letter.width, letter.height, density_));
}

}  // namespace ink

/*
 * Paints letters of TrueType fonts when they are first asked for and keeps them on texture pages.
 * Fonts::get() makes one font for each file, size and outline; those of one file share a Face,
 * which is switched to the size at hand before use. A letter goes from glyph() through
 * whiteLetter() to Fonts::place(), which counts its bytes. When these reach a limit or the density
 * changes, beginFrame() drops all fonts and faces, so references from get() and glyph() hold only
 * until then.
 */
#include "graphics/Fonts.h"

#include <SDL2/SDL_ttf.h>

#include <functional>
#include <stdexcept>
#include <utility>

#include "base/Log.h"
#include "files/Files.h"

namespace ink {
namespace {

// Checked in beginFrame() alone, so no letter goes in the middle of a frame. At 4 bytes a pixel,
// 8192 letters of 32 by 32 fill it.
constexpr std::size_t kMostBytes = 32u << 20;
/// Has what other fonts lack, such as the faces and signs that players type.
constexpr char kSpare[] = "signs.ttf";

std::shared_ptr<void> holdLibrary() {
    static std::weak_ptr<void> held;
    if (auto library = held.lock()) return library;
    if (TTF_Init() != 0) throw std::runtime_error(join("no text: ", TTF_GetError()));
    // The address only has to be non-null, or the test of the lock above would fail and start the
    // library again; the deleter does the work.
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
            // White multiplied by alpha is alpha in all four bytes, so the picture is already
            // premultiplied.
            image.pixels.insert(image.pixels.end(), 4, alpha);
        }
    }
    SDL_FreeSurface(surface);
    return image;
}

}  // namespace

/// A font's file, open once for all sizes: what the library keeps of a large one takes half a megabyte.
class Face {
 public:
    // The stream reads straight from bytes_, so that is declared before font_ and lives until the
    // destructor has closed the font. The size 1 at opening matches what size_ starts with.
    explicit Face(std::string bytes)
        : bytes_(std::move(bytes)),
          font_(TTF_OpenFontRW(SDL_RWFromConstMem(bytes_.data(), static_cast<int>(bytes_.size())), 1, 1)) {
        if (!font_) throw std::runtime_error(join("can't read a font: ", TTF_GetError()));
        TTF_SetFontHinting(font_, TTF_HINTING_LIGHT);
    }
    ~Face() { TTF_CloseFont(font_); }
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;

    bool has(char32_t letter) const { return TTF_GlyphIsProvided32(font_, letter); }
    /// In pixels. It stays so until somebody asks for another size.
    TTF_Font* at(int size, int outline) {
        if (std::exchange(size_, size) != size) TTF_SetFontSize(font_, size);
        if (std::exchange(outline_, outline) != outline) TTF_SetFontOutline(font_, outline);
        return font_;
    }

 private:
    const std::string bytes_;
    TTF_Font* font_;
    int size_ = 1;
    int outline_ = 0;
};

// Lengths are rounded to whole pixels: 12.5 points at density 1.5 are 18.75, so 19 pixels.
// density_ must stay declared before size_ and outline_, since pixel() reads it while they are
// set. An outline too thin to round to a pixel still gets one.
class TrueTypeFont : public Font {
 public:
    /// `spare` gives the font for letters that this one lacks.
    TrueTypeFont(Fonts& fonts, std::shared_ptr<Face> face, float size, float outline, std::function<Font*()> spare)
        : fonts_(fonts),
          face_(std::move(face)),
          spare_(std::move(spare)),
          density_(fonts.density_),
          size_(std::max(1, pixel(size))),
          outline_(std::max(outline > 0 ? 1 : 0, pixel(outline))),
          ascent_(TTF_FontAscent(face_->at(size_, 0))),
          descent_(-TTF_FontDescent(face_->at(size_, 0))) {}

    const Glyph& glyph(char32_t letter) override {
        if (auto known = glyphs_.find(letter); known != glyphs_.end()) return known->second;
        if (Font* other = standIn(letter)) return glyphs_.emplace(letter, other->glyph(letter)).first->second;
        Glyph glyph;
        int left = 0;
        if (TTF_GlyphMetrics32(face_->at(size_, 0), letter, &left, nullptr, nullptr, nullptr, nullptr) == 0) {
            const Image image =
                whiteLetter(TTF_RenderGlyph32_Blended(face_->at(size_, outline_), letter, {255, 255, 255, 255}));
            if (image) {
                glyph.frame = fonts_.place(image);
                // The surface is as high as the line and begins at the letter's left edge, or at the pen when the
                // letter starts right of it; an outline widens it on every side.
                const int x = std::min(left, 0) - outline_;
                // With ascent 20, outline 2 and a picture 29 high, y is -7: the picture's lower
                // edge lies 7 pixels below the base line.
                const int y = ascent_ + outline_ - image.height;
                glyph.offset = {points(x), points(y)};
            }
        }
        // A letter that can't be painted is kept as an empty glyph, so it isn't tried again at
        // each draw.
        return glyphs_.emplace(letter, std::move(glyph)).first->second;
    }

    float advance(char32_t letter) override {
        const auto [known, isNew] = advances_.try_emplace(letter, 0);
        if (!isNew) return known->second;
        if (Font* other = standIn(letter)) return known->second = other->advance(letter);
        int pixels = 0;
        // Measured without the outline, so a thickened text and the plain one above it move the
        // pen alike.
        TTF_GlyphMetrics32(face_->at(size_, 0), letter, nullptr, nullptr, nullptr, nullptr, &pixels);
        return known->second = points(pixels);
    }
    float ascent() const override { return points(ascent_); }
    float descent() const override { return points(descent_); }

 private:
    int pixel(float length) const { return static_cast<int>(std::lround(length * density_)); }
    float points(int pixels) const { return static_cast<float>(pixels) / density_; }
    Font* standIn(char32_t letter) { return face_->has(letter) ? nullptr : spare_(); }

    Fonts& fonts_;
    std::shared_ptr<Face> face_;
    std::function<Font*()> spare_;
    float density_;
    /// In pixels, as the next three.
    int size_;
    int outline_;
    int ascent_;
    int descent_;
    std::unordered_map<char32_t, Glyph> glyphs_;
    std::unordered_map<char32_t, float> advances_;
};

Fonts::Fonts(const Files& files, const Window& window) : files_(files), pages_(window), library_(holdLibrary()) {}

// library_ is declared before the fonts and faces and so goes after them: each face is closed
// before TTF_Quit().
Fonts::~Fonts() = default;

bool Fonts::canRead(const std::string& bytes) {
    // Held until the return, so this also works while no Fonts object is alive.
    const auto library = holdLibrary();
    TTF_Font* font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, 16);
    if (font) TTF_CloseFont(font);
    return font;
}

// A missing file is remembered under its own name with the standard face, so the warning comes
// once until forget().
std::shared_ptr<Face> Fonts::face(const std::string& file) {
    if (const auto known = faces_.find(file); known != faces_.end()) return known->second;
    std::shared_ptr<Face> face;
    if (auto bytes = files_.read(file)) {
        face = std::make_shared<Face>(std::move(*bytes));
    } else {
        if (file == standard_) throw std::runtime_error(join("no font ", file));
        log::warning("no font ", file);
        face = this->face(standard_);
    }
    return faces_.emplace(file, std::move(face)).first->second;
}

Font& Fonts::get(const std::string& file, float size, float outline) {
    // Quarter points tell fonts apart: 12 and 12.1 both give 48 and share the font made first,
    // 12.2 gives 49.
    const std::tuple key(file.empty() ? standard_ : file, static_cast<int>(std::lround(size * 4)),
                         static_cast<int>(std::lround(outline * 4)));
    if (const auto known = fonts_.find(key); known != fonts_.end()) return *known->second;
    // The spare font gets no spare of its own, or a letter that it lacks would send it to itself
    // without end.
    const bool isSpare = std::get<0>(key) == kSpare || !files_.exists(kSpare);
    auto font = std::make_unique<TrueTypeFont>(*this, face(std::get<0>(key)), size, outline,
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
    faces_.clear();
    bytes_ = 0;
    ++generation_;
}

Frame Fonts::place(const Image& letter) {
    bytes_ += letter.pixels.size();
    return Frame(std::make_shared<Texture>(pages_.place(letter), letter.width, letter.height, density_));
}

}  // namespace ink

#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "graphics/Image.h"
#include "graphics/Pages.h"
#include "graphics/Texture.h"

namespace ink {

class Face;
class Files;
class Window;

/// One letter, ready to draw: its picture, where that lies from the pen on the base line, in points.
struct Glyph {
    Frame frame;
    Vec2 offset;
};

/// A font at one size. Letters are painted once, when they are first asked for, sharp at the window's density.
class Font {
 public:
    virtual ~Font() = default;
    virtual const Glyph& glyph(char32_t letter) = 0;
    /// How far the letter moves the pen, known without painting it.
    virtual float advance(char32_t letter) = 0;
    /// From the base line up, and from line to line.
    virtual float ascent() const = 0;
    virtual float descent() const = 0;
};

class Fonts {
 public:
    Fonts(const Files& files, const Window& window);
    ~Fonts();

    /// A TrueType font by file name; a name that isn't there gives the standard font. `outline` is the width in points
    /// of a font whose letters are just their thickened shape, to be drawn beneath the plain ones.
    Font& get(const std::string& file, float size, float outline = 0);
    static bool canRead(const std::string& bytes);
    void setStandard(std::string file) { standard_ = std::move(file); }

    /// Once a frame, with the pixels a point. A change forgets every letter, and so does running out of room;
    /// generation() then tells a label to lay itself out anew.
    void beginFrame(float density);
    int generation() const { return generation_; }
    /// Paints anew from the files as they are now.
    void forget();

 private:
    friend class TrueTypeFont;

    Frame place(const Image& letter);
    std::shared_ptr<Face> face(const std::string& file);

    const Files& files_;
    /// Apart from pictures: letters stay when a scene goes, and would keep each page that it filled.
    Pages pages_;
    std::shared_ptr<void> library_;
    std::string standard_ = "game.ttf";
    float density_ = 1;
    int generation_ = 0;
    std::map<std::string, std::shared_ptr<Face>> faces_;
    std::map<std::tuple<std::string, int, int>, std::unique_ptr<Font>> fonts_;
    std::size_t bytes_ = 0;
};

}  // namespace ink

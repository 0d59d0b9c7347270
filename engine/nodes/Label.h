#pragma once

#include <vector>

#include "nodes/Fluent.h"

namespace ink {

class Font;

enum class Align { start, center, end };
/// The part of the free room that lies before what is aligned.
inline float fraction(Align align) {
    return align == Align::start ? 0.0f : align == Align::center ? 0.5f : 1.0f;
}

/// A text in a TrueType font. Its size follows from its words; ask size() at any time.
class Label : public Fluent<Label> {
 public:
    explicit Label(Engine& engine, std::string text = {}, float fontSize = 20);

    std::string text() const override { return text_; }
    void setText(std::string text);

    Label& font(std::string file);
    Label& fontSize(float size);
    float fontSize() const { return fontSize_; }
    Label& outlined(float width, Color color);
    Label& shadowed(Vec2 offset, Color color);
    /// Breaks lines at this width: between words, and between any two Chinese characters.
    Label& wrapped(float width);
    /// A box of fixed size: lines break at its width, what doesn't fit below is left out.
    Label& boxed(Size box, Align vertical = Align::start);
    /// Draws a text that is wider smaller, down to this width.
    Label& shrunkTo(float width);
    Label& aligned(Align horizontal);
    /// Points between the lines, besides the font's own.
    Label& spaced(float lineSpacing);
    /// How wide the first letters of the first line are.
    float widthOf(int letters) const;
    int lines() const { return static_cast<int>(lines_.size()); }

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    struct Letter {
        char32_t code;
        float advance;
    };
    struct Line {
        std::vector<Letter> letters;
        float width = 0;
        /// Begun for want of room.
        bool wrapped = false;
    };

    void layOut();
    /// Breaks the text in the font of drawnSize_; the widest line's width.
    float measure();
    void breakLines(Font& font);
    void moveDown(std::size_t next, std::size_t cut);
    void keepCompany();
    void drawLetters(Renderer& renderer, const Paint& paint, Font& font, float ascent, Vec2 offset, float zoom) const;

    std::string text_;
    std::string font_;
    float fontSize_;
    float outlineWidth_ = 0;
    Color outlineColor_;
    Vec2 shadowOffset_;
    Color shadowColor_;
    float wrapWidth_ = 0;
    Size box_;
    float shrinkWidth_ = 0;
    /// What shrinkWidth_ makes of the font's size, and what is left to do by drawing smaller.
    float drawnSize_ = 0;
    float shrink_ = 1;
    float lastSeen_ = 1;
    Align horizontal_ = Align::start;
    Align vertical_ = Align::start;
    float spacing_ = 0;
    float lineHeight_ = 0;
    int generation_ = 0;
    std::vector<Line> lines_;
};

}  // namespace ink

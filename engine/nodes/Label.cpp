/*
 * Turns a text into lines of letters with their advances, and paints these glyph by glyph. layOut
 * picks the font size, breaks the lines through measure and sets the node's size; it has to run
 * again whenever the text, font, spacing or a width limit changes. draw repeats it if the fonts'
 * generation has moved on, then paints shadow, outline and face from the same lines. Layout is
 * kept in units of drawnSize_, and shrink_ carries the remaining reduction into the size, widthOf
 * and the paint.
 */
#include "nodes/Label.h"

#include "base/Utf8.h"
#include "scene/Engine.h"

namespace ink {

Label::Label(Engine& engine, std::string text, float fontSize)
    : Fluent(engine), text_(std::move(text)), fontSize_(fontSize) {
    layOut();
}

void Label::setText(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    layOut();
}

Label& Label::font(std::string file) {
    return font_ = std::move(file), layOut(), *this;
}
Label& Label::fontSize(float size) {
    return fontSize_ = size, layOut(), *this;
}
// Outline, shadow and horizontal alignment are read only while drawing, so their setters need no
// new layout.
Label& Label::outlined(float width, Color color) {
    return outlineWidth_ = width, outlineColor_ = color, *this;
}
Label& Label::shadowed(Vec2 offset, Color color) {
    return shadowOffset_ = offset, shadowColor_ = color, *this;
}
Label& Label::wrapped(float width) {
    return wrapWidth_ = width, layOut(), *this;
}
Label& Label::boxed(Size box, Align vertical) {
    return box_ = box, vertical_ = vertical, layOut(), *this;
}
Label& Label::shrunkTo(float width) {
    return shrinkWidth_ = width, layOut(), *this;
}
Label& Label::aligned(Align horizontal) {
    return horizontal_ = horizontal, *this;
}
Label& Label::spaced(float lineSpacing) {
    return spacing_ = lineSpacing, layOut(), *this;
}

// Besides returning the width it refills lines_ and lineHeight_, so after each change of
// drawnSize_ it must run again.
float Label::measure() {
    Font& font = engine().fonts.get(font_, drawnSize_);
    lineHeight_ = font.ascent() + font.descent() + spacing_;
    breakLines(font);
    float widest = 0;
    for (const Line& line : lines_) widest = std::max(widest, line.width);
    return widest;
}

void Label::layOut() {
    generation_ = engine().fonts.generation();
    drawnSize_ = fontSize_;
    shrink_ = 1;
    float widest = measure();
    if (shrinkWidth_ > 0 && widest > shrinkWidth_) {
        // Letters of a smaller font are sharper than large ones drawn small.
        constexpr float kLeast = 6;
        // Rounds down to half points: size 20, a limit of 100 and a width of 130 give 15.
        drawnSize_ = std::max(kLeast, std::floor(fontSize_ * shrinkWidth_ / widest * 2) / 2);
        // Small letters are a little wider than their share.
        while ((widest = measure()) > shrinkWidth_ && drawnSize_ > kLeast) drawnSize_ -= 0.5f;
        // Smaller still, nobody could read it: what is left ends in an ellipsis.
        const float legible = 1.5f * shrinkWidth_;
        // With a limit of 100, a line may be 150 wide before it is cut. Letters leave its end
        // until the ellipsis fits, and shrink_ then becomes 100 / 150.
        for (Line& line : lines_) {
            if (line.width <= legible) continue;
            const Letter ellipsis{0x2026, engine().fonts.get(font_, drawnSize_).advance(0x2026)};
            for (line.width += ellipsis.advance; line.width > legible && !line.letters.empty(); line.letters.pop_back())
                line.width -= line.letters.back().advance;
            line.letters.push_back(ellipsis);
            widest = legible;
        }
        shrink_ = std::min(1.0f, shrinkWidth_ / widest);
    }
    // lineHeight_ includes the spacing, which the last line doesn't need: three lines of 24 with
    // spacing 4 are 68 high.
    const float height = static_cast<float>(lines_.size()) * lineHeight_ - (lines_.empty() ? 0 : spacing_);
    setSize(box_.width > 0 ? box_ : Size{widest * shrink_, height * shrink_});
}

void Label::breakLines(Font& font) {
    // An empty text has no lines at all, so code that reads lines_[0] or back() must check first.
    lines_.assign(text_.empty() ? 0 : 1, {});
    const float most = box_.width > 0 ? box_.width : wrapWidth_;
    // No screen is so wide, and every letter costs time in every frame.
    constexpr std::size_t kLongest = 500;
    for (const std::string_view character : utf8::characters(text_)) {
        const char32_t code = utf8::codePoint(character);
        if (code == '\r') continue;
        if (code == '\n') {
            lines_.emplace_back();
            continue;
        }
        Line& line = lines_.back();
        auto& letters = line.letters;
        // Only the rest of this line is skipped; a later line break still starts a new one.
        if (most <= 0 && letters.size() == kLongest) continue;
        letters.push_back({code, font.advance(code)});
        line.width += letters.back().advance;
        // A space may hang over the edge, and a first letter stays even if it is too wide, or the
        // line would never fill. The 0.01 absorbs rounding in the summed widths.
        if (most <= 0 || line.width <= most + 0.01f || letters.size() == 1 || code == ' ') continue;

        // The line's last word moves down whole, unless it fills the line alone.
        std::size_t cut = letters.size() - 1;
        while (cut > 0 && !utf8::mayBreakBetween(letters[cut - 1].code, letters[cut].code)) --cut;
        // One word fills the whole line, so only the letter that overflowed moves down.
        if (cut == 0) cut = letters.size() - 1;
        // Adding a line may move the others in memory, so line and letters are invalid from here
        // on; moveDown takes indices instead.
        lines_.emplace_back().wrapped = true;
        moveDown(lines_.size() - 1, cut);
    }
    keepCompany();
    if (box_.height > 0) {
        // With height 50, spacing 4 and lines of 24, 54 / 24 leaves two lines. At least one stays,
        // however low the box.
        const auto fitting =
            static_cast<std::size_t>(std::max(1.0f, std::floor((box_.height + spacing_) / lineHeight_ + 0.01f)));
        if (lines_.size() > fitting) lines_.resize(fitting);
    }
}

/// The letters from `cut` on go to the beginning of the next line.
void Label::moveDown(std::size_t next, std::size_t cut) {
    auto& above = lines_[next - 1].letters;
    auto& below = lines_[next].letters;
    const auto first = above.begin() + static_cast<std::ptrdiff_t>(cut);
    below.insert(below.begin(), first, above.end());
    above.erase(first, above.end());
    while (!above.empty() && above.back().code == ' ') above.pop_back();
    // Both widths are summed anew, because spaces at the end of the upper line were dropped as
    // well.
    for (Line* line : {&lines_[next - 1], &lines_[next]}) {
        line->width = 0;
        for (const Letter& letter : line->letters) line->width += letter.advance;
    }
}

/// A letter or two alone on the last line look like a mistake.
void Label::keepCompany() {
    constexpr std::size_t kFew = 2, kEnough = 4;
    if (lines_.size() < 2 || !lines_.back().wrapped || lines_.back().letters.size() > kFew) return;
    const auto& above = lines_[lines_.size() - 2].letters;
    if (above.size() < 3 * kEnough) return;
    // Aims at four letters on the last line: 12 above and 2 below give a cut at 10. The search for
    // a break stops at the upper line's half, and then nothing moves.
    std::size_t cut = above.size() + lines_.back().letters.size() - kEnough;
    while (cut > above.size() / 2 && !utf8::mayBreakBetween(above[cut - 1].code, above[cut].code)) --cut;
    if (cut > above.size() / 2) moveDown(lines_.size() - 1, cut);
}

// Counts beyond the first line's end give its full width, and shrink_ makes the result match what
// is drawn, which EditBox needs for its caret.
float Label::widthOf(int letters) const {
    float width = 0;
    for (int i = 0; !lines_.empty() && i < std::min(letters, static_cast<int>(lines_[0].letters.size())); ++i) {
        width += lines_[0].letters[static_cast<std::size_t>(i)].advance;
    }
    return width * shrink_;
}

void Label::draw(Renderer& renderer, const Paint& parentPaint) {
    Fonts& fonts = engine().fonts;
    if (generation_ != fonts.generation()) layOut();
    const float around = outlineWidth_ + shadowOffset_.length() + drawnSize_;
    const Rect reach{-around, -around, size().width + 2 * around, size().height + 2 * around};
    if (!renderer.shows(reach, parentPaint)) return;
    Paint paint = parentPaint;
    // Letters are painted pixel for pixel, so an unturned text stands on whole pixels.
    if (paint.transform.b == 0 && paint.transform.a == 1) {
        // At density 2, 10.3 becomes 10.5, the nearest whole pixel.
        const float density = renderer.density();
        paint.transform.tx = std::round(paint.transform.tx * density) / density;
        paint.transform.ty = std::round(paint.transform.ty * density) / density;
    }
    paint.transform = paint.transform * Transform{shrink_, 0, 0, shrink_, 0, 0};
    // On a node that is shown small the letters are painted small; while it grows or shrinks they keep their size.
    const float seen = std::hypot(paint.transform.a, paint.transform.b);
    // An unchanged scale since the last draw means that the node is at rest; otherwise each frame
    // of a zoom could ask for another font size.
    const bool small = seen < 0.8f && seen == lastSeen_;
    lastSeen_ = seen;
    constexpr float kLeast = 6;
    const float painted = small ? std::max(kLeast, std::round(drawnSize_ * seen)) : drawnSize_;
    // Brings the painted glyphs back to layout units: size 20 seen at 0.5 is painted at 10 with
    // zoom 2, so pen positions stay valid.
    const float zoom = drawnSize_ / painted;
    Font& plain = fonts.get(font_, painted);
    Font& shape = outlineWidth_ > 0 ? fonts.get(font_, painted, outlineWidth_ / zoom) : plain;
    const auto drawIn = [&](Color color, Font& font, Vec2 offset) {
        Paint look = paint;
        look.color = {color.r, color.g, color.b, static_cast<std::uint8_t>(color.a * parentPaint.color.a / 255)};
        drawLetters(renderer, look, font, plain.ascent() * zoom, offset, zoom);
    };
    // The order matters: the outline covers the shadow, and the face covers both.
    if (shadowOffset_ != Vec2{}) drawIn(shadowColor_, shape, shadowOffset_);
    if (outlineWidth_ > 0) drawIn(outlineColor_, shape, {});
    drawIn({color().r, color().g, color().b}, plain, {});
}

void Label::drawLetters(Renderer& renderer, const Paint& paint, Font& font, float ascent, Vec2 offset,
                        float zoom) const {
    // The paint already holds shrink_, so the size is divided by it to get back to the units of
    // the lines.
    const Size room = size() * (1 / shrink_);
    const float height = static_cast<float>(lines_.size()) * lineHeight_ - spacing_;
    // Heights grow upwards here: the first baseline lies one ascent below the text's top, and each
    // further line is subtracted.
    float base = room.height - std::round((room.height - height) * fraction(vertical_)) - ascent;
    for (const Line& line : lines_) {
        float pen = std::round((room.width - line.width) * fraction(horizontal_));
        for (const Letter& letter : line.letters) {
            const Glyph& glyph = font.glyph(letter.code);
            if (glyph.frame) {
                const Size size = glyph.frame.size() * zoom;
                const Vec2 at = Vec2{pen, base} + glyph.offset * zoom + offset;
                renderer.draw(glyph.frame, {at.x, at.y, size.width, size.height}, paint);
            }
            pen += letter.advance;
        }
        base -= lineHeight_;
    }
}

}  // namespace ink

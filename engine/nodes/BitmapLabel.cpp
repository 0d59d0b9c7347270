/*
 * Draws text with letters cut from a picture. The constructor reads the font table and turns its
 * pixels into points, setText() lays the text out in lines, and draw() walks through them. The
 * lines point into `glyphs_`, whose entries therefore have to stay in place once there is a text.
 */
#include "nodes/BitmapLabel.h"

#include "base/Log.h"
#include "base/Utf8.h"
#include "base/Value.h"
#include "files/Files.h"
#include "scene/Engine.h"

namespace ink {

BitmapLabel::BitmapLabel(Engine& engine, const std::string& fontTable, std::string text) : Fluent(engine) {
    const auto bytes = engine.files.read(fontTable);
    const Value table = bytes ? parseJsonOr(*bytes) : Value();
    if (!table["glyphs"].isMap()) log::warning(bytes ? "broken font " : "no font ", fontTable);
    if (const std::string& picture = table["texture"].str(); !picture.empty()) texture_ = engine.textures.find(picture);
    // The lower limit keeps the divisions by the scale away from zero.
    scale_ = static_cast<float>(std::max(0.01, table["scale"].number(1)));
    lineHeight_ = static_cast<float>(table["lineHeight"].number()) / scale_;
    table["glyphs"].each([&](const Value::Key& letter, const Value& g) {
        const auto side = [&](const char* key) { return static_cast<float>(g[key].number()); };
        // With scale 2, a line of 40 pixels, yoff 6 and h 24, the y of 3 points set here becomes
        // 20 - 3 - 12 = 5 in the next loop: the letter's lower edge, measured from the line's.
        glyphs_[letter.text()] = {{side("x"), side("y"), side("w"), side("h")},
                                  {side("xoff") / scale_, side("yoff") / scale_},
                                  side("advance") / scale_};
    });
    // The table counts downwards from the line's upper edge.
    for (auto& [letter, glyph] : glyphs_) glyph.offset.y = lineHeight_ - glyph.offset.y - glyph.part.height / scale_;
    setText(std::move(text));
}

void BitmapLabel::setText(std::string text) {
    text_ = std::move(text);
    // Empty text has no line and no height, whereas a text that ends in a line break has an empty
    // last line.
    lines_.assign(text_.empty() ? 0 : 1, {});
    float widest = 0;
    for (const std::string_view letter : utf8::characters(text_)) {
        if (letter == "\n") {
            lines_.emplace_back();
        } else if (const auto glyph = glyphs_.find(letter); glyph != glyphs_.end()) {
            lines_.back().letters.push_back(&glyph->second);
            lines_.back().width += glyph->second.advance;
            widest = std::max(widest, lines_.back().width);
        }
    }
    setSize({widest, lineHeight_ * static_cast<float>(lines_.size())});
}

void BitmapLabel::draw(Renderer& renderer, const Paint& paint) {
    if (!texture_) return;
    // y grows upwards, so the first line stands highest: two lines of 20 points start at 20 and 0.
    float base = size().height - lineHeight_;
    for (const Line& line : lines_) {
        float pen = (size().width - line.width) * fraction(align_);
        for (const Painted* glyph : line.letters) {
            const Rect box{pen + glyph->offset.x, base + glyph->offset.y, glyph->part.width / scale_,
                           glyph->part.height / scale_};
            renderer.draw(*texture_, glyph->part, box, paint);
            pen += glyph->advance;
        }
        base -= lineHeight_;
    }
}

}  // namespace ink

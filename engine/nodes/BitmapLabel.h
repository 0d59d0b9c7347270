#pragma once

#include <map>

#include "nodes/Label.h"

namespace ink {

/// Words in painted letters, such as the numbers of a battle. A letter that its font hasn't is left out.
class BitmapLabel : public Fluent<BitmapLabel> {
 public:
    BitmapLabel(Engine& engine, const std::string& fontTable, std::string text = {});

    std::string text() const override { return text_; }
    void setText(std::string text);
    /// Where shorter lines stand under longer ones.
    BitmapLabel& aligned(Align align) { return align_ = align, *this; }

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    struct Painted {
        Rect part;
        Vec2 offset;
        float advance;
    };
    struct Line {
        std::vector<const Painted*> letters;
        float width = 0;
    };

    std::shared_ptr<const Texture> texture_;
    /// All in points, but for the part of the picture.
    std::map<std::string, Painted, std::less<>> glyphs_;
    float lineHeight_ = 0;
    /// Pixels of the picture a point.
    float scale_ = 1;
    std::string text_;
    std::vector<Line> lines_;
    Align align_ = Align::start;
};

}  // namespace ink

#pragma once

#include <functional>
#include <string>

#include "nodes/Fluent.h"

namespace shanhe {

struct RichSegment;

/// A short text with colours, pictures and links, written in the markup of parseRichText. Every character is a node of
/// its own, so that links can be touched and words appear one after another.
///
/// It hangs to the right of and below its position, and size() is that of the words as laid out. Broken markup shows
/// nothing. Words that a player typed go in through Texts::getMarkup.
class RichLabel : public ink::Fluent<RichLabel> {
 public:
    /// How the words look where the markup doesn't say.
    struct Look {
        float fontSize = 30;
        ink::Color color = ink::kWhite;
        bool bold = false;
        std::string font{};
    };

    explicit RichLabel(ink::Engine& engine, const std::string& markup = {});
    RichLabel(ink::Engine& engine, const std::string& markup, Look look);

    /// The words without their markup.
    std::string text() const override { return words_; }
    void setText(const std::string& markup);
    /// Breaks lines at this width; 0 breaks none.
    RichLabel& wrapped(float width);
    /// Ends a row that is longer in dots.
    RichLabel& cutTo(float width);
    /// Told the id of a link that was touched.
    RichLabel& onLink(std::function<void(const std::string& id)> callback) {
        return link_ = std::move(callback), *this;
    }

    /// Shows the characters one after another.
    void reveal(float perSecond = 15);
    bool revealing() const { return revealing_; }
    /// Shows those still missing at once.
    void revealAll();

 private:
    void addSegment(const RichSegment& segment);
    void addCharacter(std::string_view character, const RichSegment& segment);
    void layOut();
    void showUpTo(std::size_t count);

    Look look_;
    std::string markup_;
    std::string words_;
    float wrapWidth_ = 0;
    std::function<void(const std::string&)> link_;
    bool revealing_ = false;
    std::size_t shown_ = 0;
};

}  // namespace shanhe

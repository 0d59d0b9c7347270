/*
 * Turns parsed markup into one child node per character or picture and arranges these in rows. The
 * order of the children is the order of the text, and layout, cutting and revealing all rely on
 * it. setText rebuilds the children and calls layOut; wrapped and cutTo call it again after their
 * change. Revealing leaves the layout alone and only fades the children in by index.
 */
#include "widgets/RichLabel.h"

#include "base/Log.h"
#include "base/Utf8.h"
#include "nodes/Label.h"
#include "nodes/Sprite.h"
#include "widgets/RichText.h"

namespace shanhe {
namespace {

constexpr int kRevealTag = 98;
constexpr int kFadeTag = 99;
/// More than any box holds: what somebody sends without end would cost every frame its time.
constexpr std::size_t kMostCharacters = 600;

}  // namespace

RichLabel::RichLabel(ink::Engine& engine, const std::string& markup) : RichLabel(engine, markup, Look()) {}

RichLabel::RichLabel(ink::Engine& engine, const std::string& markup, Look look)
    : Fluent(engine), look_(std::move(look)) {
    setAnchor({0, 1});
    setText(markup);
}

void RichLabel::setText(const std::string& markup) {
    // The same text again leaves everything as it is, a running reveal included.
    if (markup == markup_) return;
    markup_ = markup;
    words_.clear();
    // The reveal reaches children by index, so it has to end before they are removed.
    stopActions(kRevealTag);
    revealing_ = false;
    removeChildren();
    if (const auto segments = parseRichText(markup)) {
        for (const RichSegment& segment : *segments) addSegment(segment);
    }
    layOut();
}

void RichLabel::addSegment(const RichSegment& segment) {
    // A segment without words is a picture; the parser lets none through that has neither.
    if (segment.text.empty()) {
        add<ink::Sprite>(segment.picture).scaled(segment.scale);
        return;
    }
    words_ += segment.text;
    for (const std::string_view character : ink::utf8::characters(segment.text)) {
        // The limit counts the children of all segments together. words_ has taken the segment's
        // full text by then, so text() can be longer than what is shown.
        if (children().size() >= kMostCharacters) return;
        addCharacter(character, segment);
    }
}

void RichLabel::addCharacter(std::string_view character, const RichSegment& segment) {
    const ink::Color color{segment.color[0].value_or(look_.color.r), segment.color[1].value_or(look_.color.g),
                           segment.color[2].value_or(look_.color.b)};
    const float fontSize = segment.fontSize.value_or(look_.fontSize);
    if (character == "\n") {
        // As high as a line, without width: it ends the row.
        add<ink::Group>().sized(0, ink::Label(engine(), " ", fontSize).size().height);
        return;
    }
    auto& label = add<ink::Label>(std::string(character), fontSize).tinted(color);
    label.font(segment.font.empty() ? look_.font : segment.font);
    // Bold is made by a shadow in the letter's own colour, 0.9 to the side.
    if (segment.bold || look_.bold) label.shadowed({0.9f, 0}, color);
    if (!segment.id) return;
    ink::TouchListener touch;
    touch.ended = [this, id = *segment.id](const ink::Touch&) {
        if (!link_) return ink::log::info("touched a link to nowhere: ", id);
        // The callback may show another text, and this very character is gone.
        const auto [call, told] = std::pair(link_, id);
        call(told);
    };
    label.setTouch(std::move(touch));
}

RichLabel& RichLabel::wrapped(float width) {
    wrapWidth_ = width;
    layOut();
    return *this;
}

RichLabel& RichLabel::cutTo(float width) {
    if (size().width <= width) return *this;
    // Characters go from the end until the last one leaves a font size of room for the dots: at
    // width 200 and size 30 it must end at 170 or before. text() still gives the uncut words.
    const auto end = [](const Node& item) { return item.boxInParent().x + item.boxInParent().width; };
    while (!children().empty() && end(*children().back()) > width - look_.fontSize) children().back()->remove();
    addCharacter("…", {});
    layOut();
    return *this;
}

// Works in two passes. The first deals the children into rows and sets x; the second sets y, which
// must wait because y counts upwards from the bottom and the total height is known only at the
// end.
void RichLabel::layOut() {
    struct Row {
        std::size_t first;
        float height = 0;
    };
    std::vector<Row> rows{{0}};
    float pen = 0, height = 0;
    const auto& items = children();
    // Looks at the item before as well, so it must not be asked about item 0; the loop below stops
    // at the row's first item and keeps to that.
    const auto mayBreakBefore = [&](std::size_t item) {
        const auto letter = [&](std::size_t i) { return ink::utf8::codePoint(items[i]->text()); };
        // A picture is a word of its own.
        return items[item]->text().empty() || items[item - 1]->text().empty() ||
               ink::utf8::mayBreakBetween(letter(item - 1), letter(item));
    };
    const auto startRow = [&](std::size_t first) {
        height += rows.back().height;
        rows.push_back({first});
        pen = 0;
    };
    for (std::size_t i = 0; i < items.size(); ++i) {
        ink::Size size = items[i]->boxInParent().size();
        // Only the node of a newline has no width, so it breaks even when wrapping is off.
        const bool breaks = size.width == 0 || (wrapWidth_ > 0 && pen + size.width > wrapWidth_);
        const bool opensRow = rows.back().first == i;
        if (breaks && !opensRow) {
            // Goes back to where the word began. If the last letter of "one two" doesn't fit, the
            // new row starts at the "t", and the loop lays out the letters after it once more.
            std::size_t first = i;
            while (first > rows.back().first && !mayBreakBefore(first)) --first;
            // A word wider than the row breaks anywhere.
            if (first > rows.back().first) i = first;
            startRow(i);
            // `i` may have moved back to another item, whose size counts now.
            size = items[i]->boxInParent().size();
        }
        items[i]->setPosition({pen + size.width / 2, 0});
        pen += size.width;
        rows.back().height = std::max(rows.back().height, size.height);
        // A newline at the start of a row, or an item wider than the whole row, keeps that row to
        // itself. Without this a leading newline would leave no empty line.
        if (breaks && opensRow) startRow(i + 1);
    }
    height += rows.back().height;
    float width = 0;
    for (const auto& item : items) {
        const ink::Rect box = item->boxInParent();
        width = std::max(width, box.x + box.width);
    }
    setSize({width, height});

    float top = height;
    for (std::size_t row = 0; row < rows.size(); ++row) {
        const std::size_t end = row + 1 < rows.size() ? rows[row + 1].first : items.size();
        for (std::size_t i = rows[row].first; i < end; ++i) {
            // Centres items of different height in their row. Rows of 30 and 40 make 70 in all,
            // and their middles lie at 55 and 20.
            items[i]->setPosition({items[i]->position().x, top - rows[row].height / 2});
        }
        top -= rows[row].height;
    }
}

void RichLabel::reveal(float perSecond) {
    // Ends an earlier reveal first; its fades would otherwise work against the opacity set below.
    revealAll();
    const auto count = children().size();
    if (count == 0) return;
    for (const auto& item : children()) item->setOpacity(0);
    shown_ = 0;
    revealing_ = true;
    const float last = static_cast<float>(count - 1);
    // 30 characters at 15 a second take 2 s. Halfway, 29 * 0.5 cut to 14, plus 1, gives 15
    // characters; at the end it is exactly 30, never more than there are children.
    run(ink::tween(ink::Seconds(static_cast<float>(count) / perSecond),
                   [this, last](float t) { showUpTo(static_cast<std::size_t>(last * t) + 1); }),
        kRevealTag);
}

void RichLabel::showUpTo(std::size_t count) {
    if (!revealing_) return;
    // Catches up on each character since the last call, so a slow frame skips none.
    for (; shown_ < count; ++shown_) children()[shown_]->run(ink::fadeIn(ink::Seconds(0.2)), kFadeTag);
    revealing_ = shown_ < children().size();
}

void RichLabel::revealAll() {
    revealing_ = false;
    stopActions(kRevealTag);
    for (const auto& item : children()) {
        // The fade has to stop first, or it would go on changing the opacity set next.
        item->stopActions(kFadeTag);
        item->setOpacity(1);
    }
}

}  // namespace shanhe

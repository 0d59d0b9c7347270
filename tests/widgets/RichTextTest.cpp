/*
 * Feeds markup strings to parseRichText and checks the segments it returns, each with its text and
 * the attributes of the tag around it. Three outcomes are kept apart: a well-formed tag becomes
 * attributes, brackets that form no tag stay as text, and a broken tag makes the whole result
 * empty with one log line.
 */
#include "widgets/RichText.h"

#include <gtest/gtest.h>

#include "core/Texts.h"
#include "support/CapturedLog.h"

namespace shanhe {
namespace {

using Rgb = std::array<std::optional<std::uint8_t>, 3>;

TEST(RichTextTest, ReadsAttributesInAnyOrder) {
    // The closing tag names the first attribute of the opening one and ends all three at once.
    for (const char* markup :
         {"[fontSize=20 fontColor=00fF7a id=0]甲A[/fontSize]", "[fontColor=#00ff7A id=0 fontSize=20]甲A[/fontColor]"}) {
        const auto segments = parseRichText(markup);
        ASSERT_TRUE(segments) << markup;
        ASSERT_EQ(segments->size(), 1u) << markup;
        const RichSegment& segment = segments->front();
        EXPECT_EQ(segment.text, "甲A") << markup;
        EXPECT_EQ(segment.color, (Rgb{0, 255, 0x7a})) << markup;
        EXPECT_EQ(segment.fontSize, 20) << markup;
        EXPECT_EQ(segment.id, "0") << markup;
        EXPECT_FALSE(segment.bold) << markup;
    }
    const auto picture = parseRichText("[image=kiss.png scale=1.3][/image]");
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->front().picture, "kiss.png");
    EXPECT_FLOAT_EQ(picture->front().scale, 1.3f);
}

TEST(RichTextTest, AnUnreadablePartOfAColorStaysOpen) {
    EXPECT_EQ(parseRichText("[fontColor=zz00ff]A[/fontColor]")->front().color, (Rgb{std::nullopt, 0, 255}));
    // Pairs of digits are counted from the right: f3 is blue, the lone 0 gives no green, and
    // nothing is left for red. In the next case the middle pair is "-1", which is no hex number,
    // so only green stays open.
    EXPECT_EQ(parseRichText("[fontColor=0f3]A[/fontColor]")->front().color, (Rgb{std::nullopt, std::nullopt, 0xf3}));
    EXPECT_EQ(parseRichText("[fontColor=00-100]A[/fontColor]")->front().color, (Rgb{0, std::nullopt, 0}));
}

TEST(RichTextTest, ShowsWhatIsNoTagAsItStands) {
    // A closing tag that doesn't match the open one is text as long as the right one follows, as
    // with [/fontSize] inside id=1. Stray outer brackets become segments of their own.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"", {}},
        {"abc[/x]", {"abc[/x]"}},
        {"100% [甲] [", {"100% [甲] ["}},
        {"[[id=1]x[/id]]", {"[", "x", "]"}},
        {"前[id=1]中[注][/fontSize][/id]后", {"前", "中[注][/fontSize]", "后"}},
    };
    for (const auto& [markup, texts] : cases) {
        const auto segments = parseRichText(markup);
        ASSERT_TRUE(segments) << markup;
        std::vector<std::string> read;
        for (const RichSegment& segment : *segments) read.push_back(segment.text);
        EXPECT_EQ(read, texts) << markup;
    }
}

TEST(RichTextTest, DropsBrokenMarkupWithOneLine) {
    // One fault costs the whole string, even the plain 好 before the tag. The cases are a tag never
    // closed, one closed by another name, one with nothing inside, and picture names that hold
    // ".." or begin with "#/".
    for (const char* markup : {
             "[id=1]赵云",
             "好[id=1]赵云[/fontColor]",
             "[fontColor=ff0000][/fontColor]",
             "[image=../secret.png][/image]",
             "[image=#/etc/passwd][/image]",
             "[image=a/../../b.png][/image]",
         }) {
        // A fresh log for each case keeps the count of one tied to a single string.
        ink::CapturedLog log;
        EXPECT_FALSE(parseRichText(markup)) << markup;
        EXPECT_EQ(log.size(), 1u) << markup;
        EXPECT_FALSE(log.has("赵云")) << "the log doesn't repeat what players write";
    }
}

TEST(RichTextTest, APlayersBracketsAreOnlyBrackets) {
    // The two literal marks stand in for brackets inside a name. They turn into [ and ] only in
    // the finished text, so id=9 is read as words and the outer id=1 still holds.
    const std::string name = std::string(Texts::kLiteralOpen) + "id=9" + std::string(Texts::kLiteralClose);
    const auto segments = parseRichText("[id=1]" + name + "[/id]");
    ASSERT_TRUE(segments);
    ASSERT_EQ(segments->size(), 1u);
    EXPECT_EQ(segments->front().text, "[id=9]");
    EXPECT_EQ(segments->front().id, "1");
}

}  // namespace
}  // namespace shanhe

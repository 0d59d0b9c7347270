/*
 * Holds the small helpers for numbers, times, encodings, names, input checks and layout to tables
 * of inputs and expected results. Helpers whose answer depends on the text tables get a Texts
 * built over GameData, and the others are called directly. The zone test changes TZ for the whole
 * process and therefore clears it again before it ends.
 */
#include <gtest/gtest.h>

#include "GameData.h"
#include "core/Layout.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "core/Words.h"

using namespace shanhe;

namespace {

// A leading one is left out before ten (18 is 十八) but kept inside a number (110 is 一百一十). A gap of
// empty places gives one 零, as in 100005. From ten billion on, and below zero, plain digits come
// back.
TEST(NumberToChinese, Cases) {
    const std::pair<std::int64_t, const char*> cases[] = {
        {0, "零"},
        {10, "十"},
        {11, "十一"},
        {18, "十八"},
        {20, "二十"},
        {100, "一百"},
        {105, "一百零五"},
        {110, "一百一十"},
        {1001, "一千零一"},
        {1010, "一千零一十"},
        {10000, "一万"},
        {100000, "十万"},
        {100005, "十万零五"},
        {103000, "十万三千"},
        {10001000, "一千万一千"},
        {100000001, "一亿零一"},
        {1234567890, "十二亿三千四百五十六万七千八百九十"},
        {10000000000, "10000000000"},
        {-5, "-5"},
    };
    for (const auto& [number, words] : cases) EXPECT_EQ(numberToChinese(number), words) << number;
}

// Tenths are cut, not rounded: 120999 is 12.0999万, which would round to 12.1 but gives 12万, with
// no ".0" left behind. Shortening starts at exactly 100000.
TEST(ResetNumber, Cases) {
    GameData data;
    const Texts texts(data.files, data.settings);
    const std::pair<std::int64_t, const char*> cases[] = {
        {99999, "99999"}, {100000, "10万"}, {123456, "12.3万"}, {120999, "12万"}, {-7, "-7"}};
    for (const auto& [number, words] : cases) EXPECT_EQ(resetNumber(number, texts), words);
}

TEST(Times, SplitAndZones) {
    EXPECT_EQ(caldatetime(0), TimeSpan());
    EXPECT_EQ(caldatetime(2 * 86400 + 3 * 3600 + 4 * 60 + 5), (TimeSpan{2, 3, 4, 5}));
    EXPECT_EQ(get_tzoffset(8 * 3600), "+0800");
    EXPECT_EQ(get_tzoffset(-3 * 3600 - 1800), "-0330");
    EXPECT_EQ(get_tzoffset(0), "+0000");

    setenv("TZ", "Europe/Berlin", 1);
    // The C library takes up a changed TZ reliably only through tzset, so it is called after
    // setting and after clearing.
    tzset();
    // Berlin is 7200 seconds ahead in summer, so the expected 3600 is the standard offset whatever
    // the date of the run.
    EXPECT_EQ(get_timezone(), 3600) << "in summer too";
    unsetenv("TZ");
    tzset();
}

// The bytes fb ff split into the six-bit groups 62, 63 and 60, which reach both special signs of
// the alphabet. The separator of the hex dump follows every byte, the last one too.
TEST(Encodings, Cases) {
    EXPECT_EQ(base64encode(""), "");
    EXPECT_EQ(base64encode("M"), "TQ==");
    EXPECT_EQ(base64encode("\xfb\xff"), "+/8=");
    EXPECT_EQ(HexDumpString("ok"), "6F6B");
    EXPECT_EQ(HexDumpString("ok", " "), "6F 6B ");
    EXPECT_EQ(HexDumpString(""), "");
}

// A Chinese character counts 2 and a letter 1. 诸葛亮 fills 6 exactly and stays whole; one more
// letter makes 7, so the name is cut to 4 and gets dots. In a诸葛亮 the cut stops at 3, because 葛
// would reach 5.
TEST(Names, AreCutByWidth) {
    EXPECT_EQ(getShortName("诸葛亮", 6, 4), "诸葛亮");
    EXPECT_EQ(getShortName("诸葛亮a", 6, 4), "诸葛...");
    EXPECT_EQ(getShortName("a诸葛亮", 6, 4), "a诸...");
    EXPECT_EQ(strSub("赵a云", 2, 5), "a云");
    EXPECT_EQ(filter_spec_chars("赵 云!9龥龦é"), "赵云9龥");
}

TEST(IsValidString, Cases) {
    using enum TextRule::Kind;
    struct Case {
        const char* text;
        TextRule rule;
        bool valid;
        const char* message;
    };
    // A null message stands for a refusal or success that returns an empty text; otherwise it is
    // the key of the expected text.
    const Case cases[] = {
        {"", {}, false, "shuru_kong"},
        {" a", {}, false, "shuru_kongge_kaishi"},
        {"a\t", {}, false, "shuru_kongge_jieshu"},
        {"a  b", {}, false, "shuru_kongge"},
        {"a b  c", {}, true, nullptr},
        {"abcdefghijklm", {}, false, nullptr},
        {"赵云赵云赵云", {}, true, nullptr},
        {"赵云", {nickname, 3, 10}, false, "xingmingzichangdu"},
        {"赵云", {account}, false, nullptr},
        {"abcde", {account, 6, 12}, false, nullptr},
        {"abcdef", {password, 6, 12}, true, nullptr},
    };
    GameData data;
    const Texts texts(data.files, data.settings);
    for (const Case& c : cases) {
        const Validity result = isValidString(c.text, c.rule, texts);
        EXPECT_EQ(result.valid, c.valid) << c.text;
        EXPECT_EQ(result.message, c.message ? texts.getLanguage(c.message) : "") << c.text;
    }
}

TEST(LayoutHelpers, Cases) {
    EXPECT_EQ(layoutPos(1140, 768, {960, 640}), (ink::Vec2{480, 320}));
    // Half of 1136 less 68 is 500, and half of 640 less 20 is 300.
    EXPECT_EQ(layoutPos(1140, 768, {1136, 640}, {68, 20}), (ink::Vec2{500, 300}));
    EXPECT_EQ(calAngle({1, 1}, {1, 1}), 0);
    // Angles run clockwise from straight up. They aren't brought into one range: straight left is
    // 270, yet up and left is -45.
    EXPECT_EQ(calAngle({0, 0}, {0, -2}), 180);
    EXPECT_EQ(calAngle({0, 0}, {3, 0}), 90);
    EXPECT_EQ(calAngle({0, 0}, {-3, 0}), 270);
    EXPECT_FLOAT_EQ(calAngle({0, 0}, {-2, 2}), -45);

    // Of a list 300 long in a view of 100, 200 can scroll, so 50 is 25 percent, or 75 counted from
    // the other end. Too large an offset stops at 100, and a list that just fits gives 0 instead
    // of dividing by zero.
    EXPECT_FLOAT_EQ(getListPercentByOffset(100, 300, -50, true), 25);
    EXPECT_FLOAT_EQ(getListPercentByOffset(100, 300, -50, false), 75);
    EXPECT_FLOAT_EQ(getListPercentByOffset(100, 300, -500, true), 100);
    EXPECT_FLOAT_EQ(getListPercentByOffset(100, 100, -5, true), 0);
    EXPECT_FLOAT_EQ(getListPercentByIndex(100, 300, 1, 10), 0);
    // The figure agrees with rows 30 high: the third begins at 60, which is 30 percent of the 200
    // that scroll.
    EXPECT_FLOAT_EQ(getListPercentByIndex(100, 300, 3, 10), 30);
    EXPECT_FLOAT_EQ(getListPercentByIndex(100, 300, 10, 10), 100);
}

}  // namespace

/*
 * Pins how Value treats tables, ids and numbers, what the JSON reader refuses, and how broken
 * UTF-8 is repaired. A table may be a list, a map with number ids or a map with ids written as
 * text, and all three must read, compare and walk alike. Positions count from 1. Conversions that
 * can't succeed return the caller's fallback instead of a wrong number.
 */
#include <gtest/gtest.h>

#include "base/Utf8.h"
#include "base/Value.h"

namespace ink {
namespace {

TEST(Value, ReadsATableAlikeInEveryForm) {
    const Value forms[] = {parseJson("[5, 6]"), parseJson(R"({"1": 5, "2": 6})"), Value::map({{1, 5}, {2, 6}})};
    for (const Value& table : forms) {
        EXPECT_EQ(table[1].integer(), 5);
        EXPECT_EQ(table["2"].integer(), 6);
        EXPECT_TRUE(table[3].isNil());
        // Compared from both sides, because the left operand has a different form each time.
        EXPECT_EQ(table, forms[0]);
        EXPECT_EQ(forms[0], table);
        std::string walked;
        table.each([&](const Value::Key& key, const Value& value) { walked += key.text() + "=" + value.text() + " "; });
        EXPECT_EQ(walked, "1=5 2=6 ");
    }
}

TEST(Value, WalksIdsInTheirOrderAlsoWhenAFileHasMadeTextsOfThem) {
    // The expected order is -1, 9, 10 and then the name. Sorting the ids as texts would put "10"
    // before "9", which the second table, having passed through JSON, would reveal.
    const Value sales = Value::map({{9, "a"}, {10, "b"}, {"name", "c"}, {"-1", "d"}});
    for (const Value& table : {sales, parseJson(toJson(sales))}) {
        std::string walked;
        table.each([&](const Value::Key&, const Value& value) { walked += value.str(); });
        EXPECT_EQ(walked, "dabc");
    }
}

TEST(Value, KeepsOneEntryForAnIdHoweverItIsWritten) {
    Value table = parseJson(R"({"7": "old"})");
    // The number 7 and the text "7" are the same id, so this replaces the entry instead of adding
    // one.
    table.set(7, "new");
    EXPECT_EQ(table.size(), 1u);
    EXPECT_EQ(table["7"].str(), "new");
    table.remove("7");
    EXPECT_TRUE(table.empty());
    table.set(-5, "debt");
    table.remove(-5);
    EXPECT_TRUE(table.empty());
    // A text that only looks like a number is a name of its own.
    table.set("01", "padded").set(1, "plain");
    EXPECT_EQ(table["01"].str(), "padded");
}

TEST(Value, TellsLongIdsApart) {
    // These are 2^53 + 1 and 2^53. A double can't hold the first, so comparing them as doubles
    // would call them equal.
    EXPECT_NE(Value(9'007'199'254'740'993ll), Value(9'007'199'254'740'992ll));
    EXPECT_EQ(Value(3), Value(3.0));
}

TEST(Value, TakingFromAListKeepsTheOthersPlaces) {
    Value list = Value::list({"a", "b", "c"});
    // Removing leaves a hole and doesn't close the gap: "c" must still be found at 3.
    list.remove(2);
    EXPECT_EQ(list[1].str(), "a");
    EXPECT_TRUE(list[2].isNil());
    EXPECT_EQ(list[3].str(), "c");
    // A removed entry that never was changes nothing.
    Value whole = Value::list({"a"});
    whole.remove("name");
    EXPECT_EQ(whole, Value::list({"a"}));
}

// Fractions are cut, so "12.9" gives 12. A trailing space, "nan", 1e30 and 2^64 - 1 give the
// fallback, and so does five billion where only an int is asked for.
TEST(Value, ReadsNumbersThatDontFitAsTheOther) {
    EXPECT_EQ(Value("12").integer(), 12);
    EXPECT_EQ(Value("12.9").integer(), 12);
    EXPECT_EQ(Value("12 ").integer(-1), -1);
    EXPECT_EQ(Value(1e30).integer(-1), -1);
    EXPECT_EQ(Value(5'000'000'000ll).toInt(-1), -1);
    EXPECT_EQ(Value("nan").integer(-1), -1);
    EXPECT_EQ(Value(3.0).text(), "3");
    EXPECT_EQ(parseJson("18446744073709551615").integer(-1), -1);
}

TEST(Json, RefusesWhatIsDamagedWithoutQuotingIt) {
    // The cases cover empty input, a bare word, a missing end, text after the value, invalid UTF-8
    // and a number too large for a double. The message must not repeat the input, which could
    // carry a password into a log.
    for (const std::string text : {"", "{\"password\": secret}", "[1, 2", "{\"a\":1}x", "\"\xff\"", "[1e999]"}) {
        try {
            parseJson(text);
            ADD_FAILURE() << text;
        } catch (const ParseError& error) {
            EXPECT_EQ(std::string(error.what()).find("secret"), std::string::npos);
        }
    }
    EXPECT_THROW(parseJson(std::string(100000, '[')), ParseError);
    // These brackets all close, so it is the depth alone that is refused.
    EXPECT_THROW(parseJson(std::string(5000, '[') + std::string(5000, ']')), ParseError);
}

TEST(Utf8, CutsBetweenCharactersAndRepairsBrokenOnes) {
    EXPECT_EQ(utf8::substring("山河一局", 2, 2), "河一");
    EXPECT_EQ(utf8::length("a山😀"), 3u);
    // The literals are split because a hex escape would otherwise swallow the b that follows it.
    // The broken byte becomes U+FFFD, in UTF-8 ef bf bd.
    EXPECT_EQ(utf8::repaired("a\xff"
                             "b"),
              "a\xEF\xBF\xBD"
              "b");
    // A character cut off by its line's end, an over-long form, half a surrogate pair.
    for (const char* broken : {"\xe5\xb1", "\xc0\xaf", "\xed\xa0\x80"}) EXPECT_EQ(utf8::codePoint(broken), U'\xfffd');
}

}  // namespace
}  // namespace ink

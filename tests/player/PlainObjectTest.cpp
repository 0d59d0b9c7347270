/*
 * Checks the helpers that copy, convert and compare records kept as maps of values. setpob,
 * unserialize and beginwritedbobj change the record they are given, while getpob, serialize and
 * redis_pack return a new value.
 */
#include <gtest/gtest.h>

#include "player/PlainObject.h"

namespace shanhe::parser {
namespace {

using ink::Value;

const Value kRecord = Value::map({{"_cards", Value::list({1})},
                                  {"_db_name", "force"},
                                  {"lvl", 3},
                                  {"nickname", "云长"},
                                  {"team", Value::list({2})}});

TEST(PlainObject, CopiesFields) {
    auto target = Value::map({{"nickname", "-"}, {"exp", 5}});
    // The list names what to leave out, so nickname keeps its "-". Fields the source lacks, such
    // as exp, stay as well.
    setpob(target, kRecord, {"nickname"});
    EXPECT_EQ(target["nickname"], "-");
    EXPECT_EQ(target["exp"], 5);
    EXPECT_EQ(target["_db_name"], "force");

    // _db_name is dropped without being named, whereas setpob did copy it. _cards passes in spite
    // of its underscore.
    EXPECT_EQ(getpob(kRecord, {"lvl"}),
              Value::map({{"_cards", Value::list({1})}, {"nickname", "云长"}, {"team", Value::list({2})}}));
}

TEST(PlainObject, TheTargetDecidesTheKinds) {
    const auto target = Value::map({{"lvl", 1}, {"exp", 1}, {"team", Value::list()}, {"name", "-"}, {"vip", 4}});
    auto filled = target;
    // Text becomes a number where the target holds one. "much" can't, and exp is removed. A false
    // leaves vip at 4, and new is ignored because the target has no such field.
    unserialize(
        filled,
        Value::map({{"lvl", "12"}, {"exp", "much"}, {"team", "[1,2]"}, {"name", "甲"}, {"vip", false}, {"new", 1}}));
    EXPECT_EQ(filled, Value::map({{"lvl", 12}, {"team", Value::list({1, 2})}, {"name", "甲"}, {"vip", 4}}));
    filled = target;
    EXPECT_THROW(unserialize(filled, Value::map({{"team", 5}})), std::runtime_error);
}

TEST(PlainObject, FlatFormAndBack) {
    const auto flat = serialize(Value::map({{"lvl", 3}, {"team", Value::list({2})}, {"_score", 9}}));
    // Names and values alternate, so two fields give four items. _score is left out.
    EXPECT_EQ(flat.size(), 4u);
    EXPECT_EQ(redis_pack(flat), Value::map({{"lvl", 3}, {"team", "[2]"}}));
}

TEST(PlainObject, CountsWritesAndCompares) {
    auto record = makedbobj();
    beginwritedbobj(record);
    EXPECT_EQ(record["_score"], 1);
    const auto off = Value::map({{"on", false}});
    // A false field counts as no match, even against itself.
    EXPECT_FALSE(cmppob(off, off));
    // The first record is the pattern: its fields must be found in the second, which may hold
    // more.
    EXPECT_TRUE(cmppob(Value::map(), kRecord));
    EXPECT_TRUE(cmppob(Value::map({{"lvl", 3}}), kRecord));
    EXPECT_FALSE(cmppob(kRecord, Value::map({{"lvl", 3}})));
}

}  // namespace
}  // namespace shanhe::parser

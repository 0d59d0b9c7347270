/*
 * Pins down how lists of records are searched. matches() holds one row against a filter, find()
 * gives a cursor over the rows that fit, and limit() and sort() shape what next() then hands out.
 * Sorting has to come before the first next(), as a cursor that has begun refuses it.
 */
#include <gtest/gtest.h>

#include "player/Query.h"

namespace shanhe::tquery {
namespace {

using ink::Value;

Value json(const char* text) {
    return ink::parseJson(text);
}

TEST(Query, Filters) {
    // Values compare without conversion, so 1 doesn't match "1". A missing field fails $gte but
    // passes $ne, $nin and $nil. Below a missing msg even $nin fails, while an empty filter for
    // msg passes. Several operators on one field must all hold: a star of 1 satisfies $lte 3 but
    // not $gt 1. $or needs one alternative to fit, so an empty one matches nothing.
    const struct {
        const char* filter;
        const char* row;
        bool matches;
    } cases[] = {
        {"{}", "{\"id\":1}", true},
        {R"({"id":1})", R"({"id":"1"})", false},
        {R"({"msg":{"uid":5}})", R"({"msg":{"uid":5}})", true},
        {R"({"msg":{"uid":5}})", R"({"id":1})", false},
        {R"({"msg":{}})", R"({"id":1})", true},
        {R"({"star":{"$gte":3}})", R"({"star":3})", true},
        {R"({"star":{"$gte":3}})", R"({"star":"3"})", false},
        {R"({"star":{"$gte":3}})", R"({})", false},
        {R"({"star":{"$lte":3,"$gt":1}})", R"({"star":1})", false},
        {R"({"lvl":{"$gt":10}})", R"({"lvl":10})", false},
        {R"({"lvl":{"$lt":10}})", R"({"lvl":9.5})", true},
        {R"({"lvl":{"$ne":10}})", R"({})", true},
        {R"({"lvl":{"$ne":10}})", R"({"lvl":10})", false},
        {R"({"lvl":{"$in":[1,2]}})", R"({"lvl":2})", true},
        {R"({"lvl":{"$nin":[1,2]}})", R"({"lvl":2})", false},
        {R"({"lvl":{"$nin":[1,2]}})", R"({})", true},
        {R"({"msg":{"lvl":{"$nin":[1,2]}}})", R"({})", false},
        {R"({"lvl":{"$nil":1}})", R"({})", true},
        {R"({"$or":{"id":5,"profession":2}})", R"({"profession":2})", true},
        {R"({"$or":{}})", R"({"profession":2})", false},
    };
    for (const auto& at : cases) EXPECT_EQ(matches(json(at.row), json(at.filter)), at.matches) << at.filter << at.row;
    // An unknown operator throws, even on an empty row, rather than quietly matching nothing.
    EXPECT_THROW(matches(Value::map(), json(R"({"$like":1})")), std::invalid_argument);
}

// Reads the cursor to its end and counts the rows.
int rows(Cursor cursor) {
    int count = 0;
    while (cursor.next()) ++count;
    return count;
}

TEST(Query, ABatchEndsOneRowLate) {
    auto list = Value::list();
    for (int id = 1; id <= 150; ++id) list.add(Value::map({{"id", id}}));
    const auto all = Value::map();
    // Without a size the cursor stops after 101 of the 150 rows. A size of 1000 leaves room for
    // all of them.
    EXPECT_EQ(rows(find(list, all)), 101);
    EXPECT_EQ(rows(find(list, all, 1000)), 150);
    auto limited = find(list, all, 1000);
    limited.limit(3);
    // The limit cuts before the sort, and one row late: ids 1 to 4 are taken in list order and
    // then sorted downwards. That puts 4 in front and not 150. Reading afterwards still gives
    // three rows.
    EXPECT_EQ(limited.sort(json(R"({"id":-1})")).front()["id"], 4);
    EXPECT_EQ(rows(limited), 3);
}

TEST(Query, SortsWithMissingFieldsFirst) {
    const auto list = json(R"([{"id":2},{"n":1},{"id":9},{"id":4}])");
    // The row without an id leads in both directions. Reversing the order swaps only the rows that
    // have one.
    for (const int direction : {1, -1}) {
        auto cursor = find(list, Value::map());
        const auto sorted = cursor.sort(Value::map({{"id", direction}}));
        EXPECT_EQ(sorted[0]["n"], 1);
        EXPECT_EQ(sorted[1]["id"], direction > 0 ? 2 : 9);
        // Sorting also changes what the cursor itself hands out next.
        EXPECT_EQ(cursor.next()->second["n"], 1);
    }
}

TEST(Query, RefusesAnOrderThatCannotBeFollowed) {
    const auto list = json(R"([{"id":2}])");
    auto cursor = find(list, Value::map());
    // Returns the message of the refusal, or an empty text if the sort is accepted.
    const auto refusal = [&](const Value& order, int size) -> std::string {
        try {
            cursor.sort(order, size);
        } catch (const std::invalid_argument& error) {
            return error.what();
        }
        return "";
    };
    const auto byId = Value::map({{"id", 1}});
    EXPECT_EQ(refusal(byId, 1), "number of object must > 1");
    EXPECT_EQ(refusal({}, 2), "field should not be nil");
    EXPECT_EQ(refusal(Value::map({{"id", 0}}), 2), "order must be 1 or -1");
    // Once a row has been read, an order and a size that are valid in themselves are refused too.
    cursor.next();
    EXPECT_EQ(refusal(byId, 2), "sort must be an array");
}

}  // namespace
}  // namespace shanhe::tquery

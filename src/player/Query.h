#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "base/Value.h"

/// Questions to a list of records.
///
/// A filter is a map of conditions that must all hold: `field = value`, `field = {conditions on what it holds}`, or an
/// operator on the value at hand: "$eq", "$ne", "$gt", "$gte", "$lt", "$lte", "$in", "$nin", "$nil" and "$or", of whose
/// conditions one must hold. `{star = {"$gte" = 3}}` finds what has three stars or more.
namespace shanhe::tquery {

/// Throws for an operator that there is not.
bool matches(const ink::Value& row, const ink::Value& filter);

/// Gives the matching rows as copies, once. The list must live as long.
class Cursor {
 public:
    Cursor(const ink::Value& list, const ink::Value& filter, int batch) : list_(list), filter_(filter), batch_(batch) {}

    /// The next row and its position, from 1.
    std::optional<std::pair<int, ink::Value>> next();
    /// At most so many rows; 0 for all.
    void limit(int count) { limit_ = count; }
    /// Orders the rows not yet given by one field, `{id = 1}` upwards or `{id = -1}` downwards, and gives them. Rows
    /// without it come first either way. Throws for an order that can't be followed.
    std::vector<ink::Value> sort(const ink::Value& order, int size = 10000);

 private:
    void fetch(int size);

    const ink::Value& list_;
    ink::Value filter_;
    int batch_;
    int limit_ = 0;
    int given_ = 0;
    bool fetched_ = false;
    std::vector<ink::Value> rows_;
};

/// Looks at no more rows than `batch` + 1 that match.
Cursor find(const ink::Value& list, const ink::Value& filter, int batch = 100);
Cursor find(ink::Value&& list, const ink::Value& filter, int batch = 100) = delete;

}  // namespace shanhe::tquery

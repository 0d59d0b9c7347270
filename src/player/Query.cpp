/*
 * Filters a list of records by nested conditions and hands out the matches one by one or sorted.
 * matches starts allHold at the row; holds then either runs an operator on the value at hand or
 * steps into a field, and goes back to allHold when the condition there is a table. A Cursor
 * copies matches into rows_ only when next or sort first needs them, and given_ counts those that
 * next has handed out, so sort orders just the remainder.
 */
#include "player/Query.h"

#include <algorithm>
#include <compare>
#include <functional>
#include <map>
#include <stdexcept>

namespace shanhe::tquery {

using ink::Value;

namespace {

/// The value at a path, and whether the record that would hold it is there.
struct Place {
    const Value& value;
    // Lets "$nin" tell a field missing from a record that exists, which passes, from one whose
    // record is missing too, which fails.
    bool reached = true;
};

// A number against a text is unordered, which makes every order test on the result false: for 3
// and "5", neither "$gt" nor "$lte" holds.
std::partial_ordering compare(const Value& left, const Value& right) {
    if (left.isNumber() && right.isNumber()) return left.number() <=> right.number();
    if (left.isText() && right.isText()) return left.str() <=> right.str();
    return std::partial_ordering::unordered;
}

bool isAmong(const Value& value, const Value& list) {
    bool found = false;
    list.each([&](const Value::Key&, const Value& item) { found = found || value == item; });
    return found;
}

bool holds(const Place& at, const Value::Key& key, const Value& condition);

bool anyHolds(const Place& at, const Value& conditions) {
    bool any = false;
    conditions.each([&](const Value::Key& key, const Value& condition) { any = any || holds(at, key, condition); });
    return any;
}

// Without conditions this is true, so an empty filter matches every row; anyHolds is false in the
// same case.
bool allHold(const Place& at, const Value& conditions) {
    bool all = true;
    conditions.each([&](const Value::Key& key, const Value& condition) { all = all && holds(at, key, condition); });
    return all;
}

using Operator = bool (*)(const Place&, const Value&);

// On a missing field the four order operators and "$in" fail, while "$ne" holds.
const std::map<std::string, Operator, std::less<>> kOperators{
    {"$eq", [](const Place& at, const Value& operand) { return at.value == operand; }},
    {"$ne", [](const Place& at, const Value& operand) { return at.value.isNil() || !(at.value == operand); }},
    {"$gt", [](const Place& at, const Value& operand) { return compare(at.value, operand) > 0; }},
    {"$gte", [](const Place& at, const Value& operand) { return compare(at.value, operand) >= 0; }},
    {"$lt", [](const Place& at, const Value& operand) { return compare(at.value, operand) < 0; }},
    {"$lte", [](const Place& at, const Value& operand) { return compare(at.value, operand) <= 0; }},
    {"$in", [](const Place& at, const Value& operand) { return !at.value.isNil() && isAmong(at.value, operand); }},
    {"$nin", [](const Place& at, const Value& operand) { return at.reached && !isAmong(at.value, operand); }},
    {"$nil", [](const Place& at, const Value&) { return at.value.isNil(); }},
    {"$or", anyHolds},
};

bool holds(const Place& at, const Value::Key& key, const Value& condition) {
    const auto name = key.text();
    if (name.starts_with('$')) {
        const auto known = kOperators.find(name);
        if (known == kOperators.end()) throw std::invalid_argument("no query operator " + name);
        return known->second(at, condition);
    }
    const auto& inner = at.value[key];
    // A table is read as conditions, not as a value to equal; that takes "$eq". For `{star =
    // {"$gte" = 3}}` and a star of 4, the inner call gets 4 as its value and the operator compares
    // it with 3.
    return condition.isTable() ? allHold({inner, at.value.isTable()}, condition) : inner == condition;
}

}  // namespace

bool matches(const Value& row, const Value& filter) {
    return allHold({row}, filter);
}

Cursor find(const Value& list, const Value& filter, int batch) {
    return {list, filter, batch};
}

void Cursor::fetch(int size) {
    fetched_ = true;
    // The size is tested before each look, so 100 still lets the 101st match in and then stops.
    // The first gap in the positions ends the search as well.
    for (int position = 1; list_.has(position) && static_cast<int>(rows_.size()) <= size; ++position) {
        if (matches(list_[position], filter_)) rows_.push_back(list_[position]);
    }
}

std::optional<std::pair<int, Value>> Cursor::next() {
    if (limit_ > 0 && given_ >= limit_) return {};
    if (!fetched_) fetch(batch_);
    if (given_ == static_cast<int>(rows_.size())) return {};
    const auto& row = rows_[static_cast<std::size_t>(given_++)];
    // given_ has already moved on, so the first row comes with position 1.
    return std::pair(given_, row);
}

std::vector<Value> Cursor::sort(const Value& order, int size) {
    if (size < 2) throw std::invalid_argument("number of object must > 1");
    if (order.isNil()) throw std::invalid_argument("field should not be nil");
    std::string field;
    int direction = 0;
    order.each([&](const Value::Key& key, const Value& way) {
        field = key.text();
        direction = way.toInt();
    });
    if (direction != 1 && direction != -1) throw std::invalid_argument("order must be 1 or -1");
    if (rows_.empty()) {
        const bool limited = limit_ > 0;
        fetch(!limited ? batch_ : batch_ == 0 ? limit_ : std::min(batch_, limit_));
    } else if (given_ == static_cast<int>(rows_.size())) {
        throw std::invalid_argument("sort must be an array");
    }

    const auto rest = rows_.begin() + given_;
    std::stable_sort(rest, rows_.end(), [&](const Value& left, const Value& right) {
        const auto& a = left[field];
        const auto& b = right[field];
        // Two rows that both lack the field count as equal and keep their order.
        if (a.isNil() || b.isNil()) return a.isNil() && !b.isNil();
        // Numbers before texts, so that a mixed field has an order at all.
        if (a.isNumber() != b.isNumber()) return a.isNumber();
        // Only this step follows the direction; the grouping above is the same both ways.
        return direction > 0 ? compare(a, b) < 0 : compare(a, b) > 0;
    });
    return {rest, rows_.end()};
}

}  // namespace shanhe::tquery

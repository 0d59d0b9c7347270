/*
 * Copies, merges, flattens and compares records held as loose maps of fields. serialize turns a
 * record into an alternating list, and redis_pack pairs such a list up again but leaves tables as
 * JSON text. unserialize can then put those values into a record whose present fields decide what
 * kind each one becomes.
 */
#include "player/PlainObject.h"

#include <cmath>
#include <limits>
#include <stdexcept>

namespace shanhe::parser {

using ink::Value;

namespace {

bool isPrivate(const std::string& key) {
    return key.starts_with('_');
}

/// Nil for a text that spells no number.
Value asNumber(const Value& value) {
    const double number = value.number(std::numeric_limits<double>::quiet_NaN());
    if (std::isnan(number)) return {};
    const auto whole = value.integer();
    // Text "3" becomes the integer 3, while "2.5" keeps its fraction.
    return static_cast<double>(whole) == number ? Value(whole) : Value(number);
}

}  // namespace

void setpob(Value& to, const Value& from, const Keys& except) {
    from.each([&](const Value::Key& key, const Value& value) {
        if (!except.contains(key.text())) to.set(key, value);
    });
}

Value getpob(const Value& record, const Keys& except) {
    auto copy = Value::map();
    record.each([&](const Value::Key& key, const Value& value) {
        const auto name = key.text();
        if ((value.isTable() || !isPrivate(name)) && !except.contains(name)) copy.set(key, value);
    });
    return copy;
}

void unserialize(Value& record, const Value& from) {
    // The loop runs over a copy because it sets fields of record on the way.
    const Value before = record;
    before.each([&](const Value::Key& key, const Value& old) {
        const auto& value = from[key];
        // A field that from lacks, or holds as false, leaves the old value in place.
        if (!value) return;
        if (!old.isTable()) {
            record.set(key, old.isNumber() ? asNumber(value) : value);
        } else if (value.isTable()) {
            record.set(key, value);
        } else if (value.isText()) {
            record.set(key, ink::parseJson(value.str()));
        } else {
            throw std::runtime_error("反序列化数据错误");
        }
    });
}

Value serialize(const Value& record, const Keys& except) {
    auto flat = Value::list();
    record.each([&](const Value::Key& key, const Value& value) {
        const auto name = key.text();
        if (isPrivate(name) || except.contains(name)) return;
        flat.add(name).add(value.isTable() ? Value(ink::toJson(value)) : value);
    });
    return flat;
}

Value redis_pack(const Value& flat) {
    auto record = Value::map();
    // Lists count from 1, so keys sit at odd positions: for "id", 7, "lvl", 3 the loop stops at 1
    // and 3.
    for (int i = 1; i < static_cast<int>(flat.size()); i += 2) record.set(flat[i].text(), flat[i + 1]);
    return record;
}

Value makedbobj() {
    return Value::map({{"_n", 0}});
}

void beginwritedbobj(Value& record) {
    record.set("_score", record["_score"].integer() + 1);
}

// The test runs one way: fields that only other has don't matter, and an empty record matches
// anything.
bool cmppob(const Value& record, const Value& other) {
    bool same = true;
    record.each([&](const Value::Key& key, const Value& value) { same = same && other[key] && other[key] == value; });
    return same;
}

}  // namespace shanhe::parser

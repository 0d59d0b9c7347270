/*
 * Turns JSON text into Value trees and back, with nlohmann/json in between. Reading parses the
 * whole text first and then copies the result by recursion in fromJson(); writing builds a tree in
 * intoJson() and dumps it. The library's errors leave parseJson() as ParseError, which is what
 * parseJsonOr() catches.
 */
#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/Value.h"

namespace ink {
namespace {

Value fromJson(const nlohmann::json& json) {
    switch (json.type()) {
        case nlohmann::json::value_t::boolean: return json.get<bool>();
        case nlohmann::json::value_t::number_integer: return json.get<std::int64_t>();
        case nlohmann::json::value_t::number_unsigned:
            // Value holds signed 64-bit integers. A larger number, from 9223372036854775808 up,
            // becomes a double and may lose its last digits.
            if (json.get<std::uint64_t>() > INT64_MAX) return json.get<double>();
            return json.get<std::int64_t>();
        case nlohmann::json::value_t::number_float: return json.get<double>();
        case nlohmann::json::value_t::string: return json.get_ref<const std::string&>();
        case nlohmann::json::value_t::array: {
            Value::List list;
            // A null stays in a list as nil, because leaving it out would shift the positions
            // after it: in [1,null,3] the 3 is still at position 3.
            for (const auto& item : json) list.push_back(fromJson(item));
            return list;
        }
        case nlohmann::json::value_t::object: {
            Value::Map map;
            for (const auto& [key, item] : json.items()) {
                if (!item.is_null()) map.emplace(key, fromJson(item));
            }
            return map;
        }
        default: return {};
    }
}

// Relies on entries() running in key order. Keys 1, 2, 3 pass; 1, 3 fails at the second key, where
// 2 is expected, and the text "1" fails too. An empty map gives false and is therefore written as
// {}, while an empty list is written as [].
bool countsFromOne(const Value& value) {
    std::int64_t expected = 1;
    for (const auto& [key, item] : value.entries()) {
        if (!key.isNumber() || key.number() != expected++) return false;
    }
    return !value.empty();
}

nlohmann::ordered_json intoJson(const Value& value) {
    using Json = nlohmann::ordered_json;
    if (value.isNil()) return nullptr;
    if (value.isBool()) return static_cast<bool>(value);
    if (value.isInteger()) return value.integer();
    if (value.isNumber()) return value.number();
    if (value.isText()) return value.str();
    Json json = value.isList() || countsFromOne(value) ? Json::array() : Json::object();
    value.each([&](const Value::Key& key, const Value& item) {
        if (json.is_array()) {
            json.push_back(intoJson(item));
        } else {
            // Looked for first, each key would cost more than the one before.
            json.get_ref<Json::object_t&>().emplace_back(key.text(), intoJson(item));
        }
    });
    return json;
}

}  // namespace

Value parseJson(std::string_view text) {
    // A file from outside may nest without end; the parser itself doesn't recurse, our walk over the result does.
    constexpr int kDeepest = 200;
    bool tooDeep = false;
    // Once the depth is exceeded, the flag makes every later call refuse as well, so the rest is
    // dropped instead of built. The check after the parse has to come before fromJson(), which
    // would otherwise walk an incomplete tree.
    const auto guard = [&](int depth, nlohmann::json::parse_event_t, nlohmann::json&) {
        if (depth > kDeepest) tooDeep = true;
        return !tooDeep;
    };
    try {
        auto json = nlohmann::json::parse(text, guard);
        if (tooDeep) throw ParseError("JSON nested too deep");
        return fromJson(json);
    } catch (const nlohmann::json::parse_error& error) {
        const auto line = 1 + std::ranges::count(text.substr(0, error.byte), '\n');
        throw ParseError("broken JSON in line " + std::to_string(line) + ", at byte " + std::to_string(error.byte) +
                         " of " + std::to_string(text.size()));
    } catch (const nlohmann::json::exception&) {
        throw ParseError("a number out of range in JSON of " + std::to_string(text.size()) + " bytes");
    }
}

Value parseJsonOr(std::string_view text, Value otherwise) {
    try {
        return parseJson(text);
    } catch (const ParseError&) {
        return otherwise;
    }
}

std::string toJson(const Value& value, int indent) {
    // Letters beyond ASCII are written as they are. Broken UTF-8 is replaced, where the library's
    // default would throw.
    return intoJson(value).dump(indent, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace ink

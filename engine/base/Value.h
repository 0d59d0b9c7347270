#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace ink {

/// Data whose shape another program decides: messages, JSON files, records that keep whatever a server sends.
///
/// A server's table with keys 1 to n may arrive as a list, as a map with number keys or as a map with the texts "1",
/// "2"; an empty one as a list or a map. Reading treats them alike: positions count from 1, and `value[3]`,
/// `value["3"]` and each() find the same entries whichever form came. Reading what isn't there gives nil, never an
/// error.
class Value {
 public:
    using List = std::vector<Value>;

    /// A map's key. Numbers sort before texts, so that a table is walked in the order of its ids.
    struct Key {
        Key(int number);
        Key(std::int64_t number);
        Key(std::string text);
        Key(std::string_view text);
        Key(const char* text);
        Key(const Key&);
        Key(Key&&) noexcept;
        Key& operator=(const Key&);
        Key& operator=(Key&&) noexcept;
        ~Key();

        std::string text() const;
        /// The number, also of a text that spells one; `otherwise` for any other text.
        std::int64_t number(std::int64_t otherwise = 0) const;
        bool isNumber() const { return std::holds_alternative<std::int64_t>(data); }
        std::strong_ordering operator<=>(const Key&) const;
        bool operator==(const Key&) const;

        std::variant<std::int64_t, std::string> data;
    };
    using Map = std::map<Key, Value>;

    // Defined in one place: made anew in every file that holds a value, they took half of the time to build.
    Value();
    Value(std::nullptr_t);
    Value(bool truth);
    Value(int number);
    Value(long number);
    Value(long long number);
    Value(unsigned number);
    Value(double number);
    Value(const char* text);
    Value(std::string text);
    Value(std::string_view text);
    Value(List list);
    Value(Map map);
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();

    /// `Value::map({{"name", "force#hecheng"}, {"data", …}})`
    static Value map(std::initializer_list<std::pair<const Key, Value>> entries = {});
    static Value list(std::initializer_list<Value> items = {});

    bool isNil() const { return std::holds_alternative<std::monostate>(data_); }
    bool isBool() const { return std::holds_alternative<bool>(data_); }
    bool isInteger() const { return std::holds_alternative<std::int64_t>(data_); }
    bool isNumber() const { return isInteger() || std::holds_alternative<double>(data_); }
    bool isText() const { return std::holds_alternative<std::string>(data_); }
    bool isList() const { return std::holds_alternative<List>(data_); }
    bool isMap() const { return std::holds_alternative<Map>(data_); }
    bool isTable() const { return isList() || isMap(); }
    /// Anything but nil and false.
    explicit operator bool() const { return !isNil() && !(isBool() && !std::get<bool>(data_)); }

    /// The number, also of a text that spells one; fractions are cut off, numbers out of range give `otherwise`.
    std::int64_t integer(std::int64_t otherwise = 0) const;
    int toInt(int otherwise = 0) const;
    double number(double otherwise = 0) const;
    /// The text, also of a number (whole ones without a fraction part); `otherwise` for anything else.
    std::string text(std::string_view otherwise = {}) const;
    /// The text itself, without a copy; empty for anything that isn't a text.
    const std::string& str() const;

    /// The entry under a key, or nil.
    const Value& operator[](const Key& key) const { return find(key); }
    const Value& operator[](const char* key) const { return find(Key(key)); }
    const Value& operator[](int position) const { return find(Key(position)); }
    bool has(const Key& key) const { return !find(key).isNil(); }
    std::size_t size() const;
    bool empty() const { return size() == 0; }
    /// Every entry in order of its key; a list's keys are 1 to n.
    void each(const std::function<void(const Key&, const Value&)>& visit) const;

    /// Stores an entry; storing nil removes it. A list becomes a map when the key is not its next position or one it
    /// has.
    Value& set(const Key& key, Value value);
    Value& add(Value value);
    /// The entry under a key for changing, made as an empty map when it wasn't there.
    Value& child(const Key& key);
    void remove(const Key& key) { set(key, Value()); }

    const List& items() const;
    const Map& entries() const;

    /// Compares what the tables hold, not the form in which they came.
    bool operator==(const Value& other) const;

 private:
    const Value& find(const Key& key) const;
    Map& asMap();

    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Map> data_;
};

struct ParseError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// JSON text. Object keys stay texts. Throws ParseError, which names the place of the fault but never the text itself:
/// it may hold a password.
Value parseJson(std::string_view text);
/// Nil in place of an error.
Value parseJsonOr(std::string_view text, Value otherwise = {});
/// Tables with keys 1 to n are written as arrays. `indent` below 0 writes one line.
std::string toJson(const Value& value, int indent = -1);

/// MessagePack in the form that the game server relies on: tables with keys 1 to n are arrays, the empty table too;
/// whole numbers are signed; text is never str8.
std::string toMessagePack(const Value& value);
/// Any valid MessagePack. Throws ParseError on a damaged, cut or over-long payload and on one nested without end.
Value parseMessagePack(std::string_view bytes);

}  // namespace ink

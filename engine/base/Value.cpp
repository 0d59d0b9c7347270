/*
 * Holds dynamic data in one variant and makes lists and maps answer alike. Reads go through
 * find(), which counts list positions from 1, tries both spellings of a map key and refers to one
 * shared nil when nothing is there. Writes go through set(), which keeps a list as long as its
 * positions stay unbroken and otherwise has asMap() convert it. Numbers and texts are converted on
 * reading; the stored form stays as it came.
 */
#include "base/Value.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

namespace ink {
namespace {

/// A file's constants may be read before this file's are made.
const Value& nil() {
    static const Value value;
    return value;
}

std::string numberText(double number) {
    // Whole numbers go through an integer, because to_chars() picks the shortest form and would
    // write 100000.0 as 1e+05. The bound keeps the cast in range; infinity fails it and falls
    // through.
    if (number == std::floor(number) && std::abs(number) < 1e15)
        return std::to_string(static_cast<std::int64_t>(number));
    char buffer[32];
    const auto end = std::to_chars(buffer, buffer + sizeof buffer, number);
    return {buffer, end.ptr};
}

// The whole text has to be used up: "-5" and "007" pass; "", "+7", " 7" and "7a" don't. `number`
// may be changed even when this gives false: "7a" leaves 7 in it.
bool spellsWhole(std::string_view text, std::int64_t& number) {
    const auto end = std::from_chars(text.data(), text.data() + text.size(), number);
    return end.ec == std::errc() && end.ptr == text.data() + text.size();
}

/// The same id written the other way, as number 7 or text "7"; nothing for texts that aren't a number's usual spelling.
std::optional<Value::Key> otherSpelling(const Value::Key& key) {
    if (key.isNumber()) return Value::Key(key.text());
    const Value::Key number(key.number());
    // Comparing the texts again rules out other spellings: "007" reads as 7, whose text is "7", so
    // it stays a key of its own. "abc" reads as 0 and fails likewise.
    if (number.text() != key.text()) return {};
    return number;
}

bool spellsNumber(std::string_view text, double& number) {
    const auto end = std::from_chars(text.data(), text.data() + text.size(), number);
    return end.ec == std::errc() && end.ptr == text.data() + text.size();
}

}  // namespace

Value::Key::Key(int number) : data(std::int64_t{number}) {}
Value::Key::Key(std::int64_t number) : data(number) {}
Value::Key::Key(std::string text) : data(std::move(text)) {}
Value::Key::Key(std::string_view text) : data(std::string(text)) {}
Value::Key::Key(const char* text) : data(std::string(text)) {}
Value::Key::Key(const Key&) = default;
Value::Key::Key(Key&&) noexcept = default;
Value::Key& Value::Key::operator=(const Key&) = default;
Value::Key& Value::Key::operator=(Key&&) noexcept = default;
Value::Key::~Key() = default;
std::strong_ordering Value::Key::operator<=>(const Key& other) const {
    // Ids keep their order where a file has made texts of them.
    const auto spells = [](const Key& key, std::int64_t& id) {
        if (const auto* text = std::get_if<std::string>(&key.data)) return spellsWhole(*text, id);
        id = std::get<std::int64_t>(key.data);
        return true;
    };
    std::int64_t id = 0, otherId = 0;
    const bool isId = spells(*this, id), isOtherId = spells(other, otherId);
    // Ids, whether numbers or texts, come before all other texts.
    if (isId != isOtherId) return isId ? std::strong_ordering::less : std::strong_ordering::greater;
    // Ids compare by amount, so "9" precedes "10". For 7 and "7" the variant decides, number
    // first, which keeps them distinct and next to each other. Texts that aren't ids still compare
    // by a leading number that spellsWhole() left behind: "9b" precedes "10a".
    return id != otherId ? id <=> otherId : data <=> other.data;
}
bool Value::Key::operator==(const Key&) const = default;

Value::Value() = default;
Value::Value(std::nullptr_t) {}
Value::Value(bool truth) : data_(truth) {}
Value::Value(int number) : data_(std::int64_t{number}) {}
Value::Value(long number) : data_(std::int64_t{number}) {}
Value::Value(long long number) : data_(std::int64_t{number}) {}
Value::Value(unsigned number) : data_(std::int64_t{number}) {}
Value::Value(double number) : data_(number) {}
Value::Value(const char* text) : data_(std::string(text)) {}
Value::Value(std::string text) : data_(std::move(text)) {}
Value::Value(std::string_view text) : data_(std::string(text)) {}
Value::Value(List list) : data_(std::move(list)) {}
Value::Value(Map map) : data_(std::move(map)) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

Value Value::map(std::initializer_list<std::pair<const Key, Value>> entries) {
    Map map;
    // If a key is given twice, the first entry stays, as emplace() doesn't replace.
    for (const auto& [key, value] : entries) {
        // As with set(): what is nil isn't there.
        if (!value.isNil()) map.emplace(key, value);
    }
    return Value(std::move(map));
}
Value Value::list(std::initializer_list<Value> items) {
    return Value(List(items));
}

std::string Value::Key::text() const {
    return isNumber() ? std::to_string(std::get<std::int64_t>(data)) : std::get<std::string>(data);
}

std::int64_t Value::Key::number(std::int64_t otherwise) const {
    if (isNumber()) return std::get<std::int64_t>(data);
    std::int64_t number = 0;
    return spellsWhole(std::get<std::string>(data), number) ? number : otherwise;
}

std::int64_t Value::integer(std::int64_t otherwise) const {
    if (isInteger()) return std::get<std::int64_t>(data_);
    // Read directly, since a detour through double would cost long ids their last digits:
    // 9007199254740993 would turn into 9007199254740992.
    if (std::int64_t whole = 0; isText() && spellsWhole(str(), whole)) return whole;
    // NaN stands for "no number": it fails the comparison below, which then gives `otherwise`. The
    // bound lies just under 2 to the 63rd, so the cast can't overflow. The text "2.9" gives 2, and
    // -2.9 gives -2.
    const double full = number(std::numeric_limits<double>::quiet_NaN());
    return std::abs(full) < 9.2e18 ? static_cast<std::int64_t>(full) : otherwise;
}

int Value::toInt(int otherwise) const {
    // A number too large for an int, such as 3000000000, gives `otherwise` too; it is never cut to
    // fit.
    const std::int64_t whole = integer(otherwise);
    return whole >= std::numeric_limits<int>::min() && whole <= std::numeric_limits<int>::max()
               ? static_cast<int>(whole)
               : otherwise;
}

double Value::number(double otherwise) const {
    if (isInteger()) return static_cast<double>(std::get<std::int64_t>(data_));
    if (auto* number = std::get_if<double>(&data_)) return *number;
    double spelled = 0;
    return isText() && spellsNumber(str(), spelled) ? spelled : otherwise;
}

std::string Value::text(std::string_view otherwise) const {
    if (isText()) return str();
    if (isInteger()) return std::to_string(std::get<std::int64_t>(data_));
    if (isNumber()) return numberText(std::get<double>(data_));
    return std::string(otherwise);
}

const std::string& Value::str() const {
    // Static, so that the reference outlives the call.
    static const std::string empty;
    auto* text = std::get_if<std::string>(&data_);
    return text ? *text : empty;
}

const Value& Value::find(const Key& key) const {
    if (auto* list = std::get_if<List>(&data_)) {
        // A text key that spells no number gives 0, which lies before the first position and so
        // finds nil.
        const std::int64_t position = key.number();
        return position >= 1 && position <= std::ssize(*list) ? (*list)[static_cast<std::size_t>(position - 1)] : nil();
    }
    auto* map = std::get_if<Map>(&data_);
    if (!map) return nil();
    auto entry = map->find(key);
    if (entry == map->end()) {
        // The exact key is tried first, so a map that holds both 7 and "7" gives each its own
        // entry.
        if (const auto other = otherSpelling(key)) entry = map->find(*other);
    }
    return entry != map->end() ? entry->second : nil();
}

std::size_t Value::size() const {
    if (auto* list = std::get_if<List>(&data_)) return list->size();
    if (auto* map = std::get_if<Map>(&data_)) return map->size();
    return 0;
}

void Value::each(const std::function<void(const Key&, const Value&)>& visit) const {
    if (auto* list = std::get_if<List>(&data_)) {
        for (std::size_t i = 0; i < list->size(); ++i) visit(Key(static_cast<std::int64_t>(i + 1)), (*list)[i]);
    } else if (auto* map = std::get_if<Map>(&data_)) {
        for (const auto& [key, value] : *map) visit(key, value);
    }
}

// Makes this a map and gives access to it. List items move to the keys 1 to n; anything that isn't
// a table is dropped, so set() on a number leaves a map with just the new entry.
Value::Map& Value::asMap() {
    if (isMap()) return std::get<Map>(data_);
    Map map;
    if (auto* list = std::get_if<List>(&data_)) {
        for (std::size_t i = 0; i < list->size(); ++i)
            map.emplace(static_cast<std::int64_t>(i + 1), std::move((*list)[i]));
    }
    // The new map is complete before this point because emplace() destroys the old list.
    return data_.emplace<Map>(std::move(map));
}

Value& Value::set(const Key& key, Value value) {
    if (auto* list = std::get_if<List>(&data_)) {
        const std::int64_t position = key.number();
        // Removing from a list makes it a map, even at the last position, so that the other
        // entries keep their keys: without position 2, [a, b, c] becomes {1: a, 3: c}.
        const bool removes = value.isNil();
        if (position >= 1 && position <= std::ssize(*list) && !removes) {
            (*list)[static_cast<std::size_t>(position - 1)] = std::move(value);
            return *this;
        }
        if (position == std::ssize(*list) + 1 && !removes) return add(std::move(value));
    }
    Map& map = asMap();
    // Drops the entry under the other spelling, so that storing "7" over 7 doesn't leave two
    // entries for one id.
    if (const auto other = otherSpelling(key)) map.erase(*other);
    // emplace() wouldn't replace an existing entry, so the old one goes first; for nil, this is
    // the whole removal.
    map.erase(key);
    if (!value.isNil()) map.emplace(key, std::move(value));
    return *this;
}

Value& Value::add(Value value) {
    // An empty map may be an empty list that came in the other form, so it starts over as a list.
    if (isNil() || (isMap() && empty())) data_.emplace<List>();
    // A map with keys 1 to n goes on at n + 1. set() calls back into add() only for lists, so the
    // two don't call each other in circles.
    if (isMap()) return set(Key(static_cast<std::int64_t>(size() + 1)), std::move(value));
    if (!isList()) throw std::logic_error("only a list can grow");
    std::get<List>(data_).push_back(std::move(value));
    return *this;
}

Value& Value::child(const Key& key) {
    // Makes sure that the entry exists, so the reference below never leads to the shared nil,
    // which must not change. An entry that is there but isn't a table is returned as it is. Adding
    // to or converting the parent may end the reference's validity.
    if (!has(key)) set(key, map());
    return const_cast<Value&>(find(key));
}

const Value::List& Value::items() const {
    static const List none;
    auto* list = std::get_if<List>(&data_);
    return list ? *list : none;
}

const Value::Map& Value::entries() const {
    static const Map none;
    auto* map = std::get_if<Map>(&data_);
    return map ? *map : none;
}

bool Value::operator==(const Value& other) const {
    // With equal sizes, finding each entry of one table in the other is enough. find() bridges the
    // forms: the list [a, b] equals the map {"1": a, "2": b}.
    if (isTable() && other.isTable()) {
        if (size() != other.size()) return false;
        bool same = true;
        each([&](const Key& key, const Value& value) { same = same && value == other.find(key); });
        return same;
    }
    // Two whole numbers are compared as such: long ids differ in digits that a fraction doesn't hold.
    if (isNumber() && other.isNumber() && isInteger() != other.isInteger()) return number() == other.number();
    // Other kinds must match exactly: 2 equals 2.0 through the line above, but not the text "2".
    return data_ == other.data_;
}

}  // namespace ink

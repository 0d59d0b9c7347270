#include "server/world/Words.h"

#include <fstream>
#include <iterator>
#include <unordered_map>

namespace shanhe::server {
namespace {

using ink::Value;

Value read(const char* file) {
    std::ifstream stored(file);
    return ink::parseJson(std::string(std::istreambuf_iterator(stored), {}));
}

const Value& simplified() {
    static const Value all = read(WORDS);
    return all;
}

using Twins = std::unordered_map<std::string, Value>;

void pair(const Value& one, const Value& other, Twins& twins) {
    if (one.isText()) twins.emplace(one.str(), other);
    one.each([&](const Value::Key& key, const Value& part) { pair(part, other[key], twins); });
}

/// Every sentence's traditional wording.
const Twins& traditional() {
    static const Twins all = [] {
        Twins twins;
        pair(simplified(), read(TRADITIONAL_WORDS), twins);
        return twins;
    }();
    return all;
}

}  // namespace

const Value& words(std::string_view name) {
    return simplified()[Value::Key(name)];
}

std::string anyOf(std::string_view name, ink::Random& random) {
    return random.oneOf(words(name).items()).text();
}

Value inScript(const Value& message, std::string_view language) {
    if (language != "tw") return message;
    if (message.isText()) {
        const auto twin = traditional().find(message.str());
        return twin == traditional().end() ? message : twin->second;
    }
    Value told = message;
    message.each([&](const Value::Key& key, const Value& part) {
        if (key != Value::Key("cn") && (part.isText() || part.isTable())) told.set(key, inScript(part, language));
    });
    return told;
}

}  // namespace shanhe::server

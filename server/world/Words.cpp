/*
 * Loads the server's sentences in two scripts and turns finished messages into the reader's
 * script. The simplified table answers lookups by name, and a map from each simplified sentence to
 * its twin serves the translation afterwards. Loading has to come first, since both the lookups
 * and the translation only read these shared tables.
 */
#include "server/world/Words.h"

#include <stdexcept>
#include <unordered_map>

#include "base/Log.h"
#include "files/Files.h"

namespace shanhe::server {
namespace {

using ink::Value;

Value simplified;
/// Every sentence's traditional wording.
std::unordered_map<std::string, Value> traditional;

// The twin is walked by the same keys, so both files need the same shape. When a sentence occurs
// twice, emplace keeps the first twin.
void pair(const Value& one, const Value& twin) {
    if (one.isText()) traditional.emplace(one.str(), twin);
    one.each([&](const Value::Key& key, const Value& part) { pair(part, twin[key]); });
}

}  // namespace

void readWords(const ink::Files& data) {
    const auto read = [&](const char* name) {
        const auto bytes = data.read(name);
        if (!bytes) throw std::runtime_error(ink::join("the data has no ", name));
        try {
            return ink::parseJson(*bytes);
        } catch (const ink::ParseError& error) {
            throw std::runtime_error(ink::join(name, ": ", error.what()));
        }
    };
    simplified = read("server/words.json");
    traditional.clear();
    pair(simplified, read("server_tw/words.json"));
}

const Value& words(std::string_view name) {
    const Value& found = simplified[Value::Key(name)];
    if (found.isNil()) throw std::logic_error(ink::join("server/words.json has no ", name));
    return found;
}

std::string anyOf(std::string_view name, ink::Random& random) {
    return random.oneOf(words(name).items()).text();
}

Value inScript(const Value& message, std::string_view language) {
    if (language != "tw") return message;
    if (message.isText()) {
        // A text is matched as a whole; what has no twin is handed back unchanged.
        const auto twin = traditional.find(message.str());
        return twin == traditional.end() ? message : twin->second;
    }
    Value told = message;
    message.each([&](const Value::Key& key, const Value& part) {
        if (key != Value::Key("cn") && (part.isText() || part.isTable())) told.set(key, inScript(part, language));
    });
    return told;
}

}  // namespace shanhe::server

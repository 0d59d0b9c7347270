/*
 * Builds one tree of settings out of layers, each laid over the one before, and reads it by dotted
 * paths. The constructor merges the files first and applies the assignments last; set() can go on
 * changing the same tree afterwards.
 */
#include "core/Config.h"

#include <iterator>

#include "base/Log.h"
#include "files/Files.h"

namespace shanhe {
namespace {

constexpr char kOverride[] = "config.override.json";

// Maps are merged key by key, and any other value replaces what was there. {"ports": {"web": 1}}
// over {"ports": {"web": 2, "game": 3}} leaves web 1 and game 3.
void merge(ink::Value& into, const ink::Value& from) {
    from.each([&](const ink::Value::Key& key, const ink::Value& value) {
        if (value.isMap() && into[key].isMap()) {
            merge(into.child(key), value);
        } else {
            into.set(key, value);
        }
    });
}

/// Calls back with each piece of a path and whether it is the last.
template <typename Visit>
void eachPiece(std::string_view path, Visit visit) {
    // "hosts.game" is visited as "hosts" with false, then "game" with true; a path without a dot
    // is visited once, as the last piece.
    for (std::size_t dot; (dot = path.find('.')) != path.npos; path.remove_prefix(dot + 1))
        visit(path.substr(0, dot), false);
    visit(path, true);
}

}  // namespace

Config::Config(const ink::Files& files, const std::vector<std::string>& overrides) {
    const auto take = [this](std::string_view name, const std::string& text) {
        const ink::Value values = ink::parseJsonOr(text);
        if (!values.isMap()) return ink::log::error(name, " is not a JSON object; its settings are ignored");
        merge(values_, values);
    };
    // A missing config.json becomes empty text and is logged as an error, whereas a missing
    // override file is passed over silently.
    take("config.json", files.read("config.json").value_or(""));
    if (const auto own = ink::contentOf(files.writable() / kOverride)) take(kOverride, *own);
    for (const std::string& assignment : overrides) {
        if (!set(assignment)) ink::log::warning("a setting is given as path=value");
    }
}

const ink::Value& Config::operator[](std::string_view path) const {
    const ink::Value* value = &values_;
    eachPiece(path, [&](std::string_view piece, bool) { value = &(*value)[ink::Value::Key(piece)]; });
    return *value;
}

bool Config::set(std::string_view assignment) {
    const std::size_t equals = assignment.find('=');
    // Only the first "=" divides, so the value may contain more of them.
    if (equals == 0 || equals == assignment.npos) return false;
    const std::string_view text = assignment.substr(equals + 1);
    ink::Value* table = &values_;
    eachPiece(assignment.substr(0, equals), [&](std::string_view piece, bool last) {
        const ink::Value::Key key(piece);
        if (last) {
            // "ports.web=80" stores a number; "host.platform=mac" stores text, because a bare mac
            // isn't JSON.
            table->set(key, ink::parseJsonOr(text, ink::Value(text)));
        } else {
            // A plain value in the middle of the path gives way to an empty map and is lost.
            if (!(*table)[key].isMap()) table->set(key, ink::Value::map());
            table = &table->child(key);
        }
    });
    return true;
}

}  // namespace shanhe

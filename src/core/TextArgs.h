/*
 * Holds the values for a text's placeholders, each turned into a string as soon as its Arg is
 * built. The constructors of Arg let one braced list mix numbers, strings and Values. Texts looks
 * names up here for a call's own values and for its globals alike.
 */
#pragma once

#include <concepts>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

#include "base/Value.h"

namespace shanhe {

/// Named values for a text's placeholders: `{{"name", nickname}, {"lvl", 7}}`.
class TextArgs {
 public:
    struct Arg {
        // Takes bool and char too, as numbers: true becomes "1".
        template <std::integral Number>
        Arg(std::string_view name, Number number) : name(name), text(std::to_string(number)) {}
        Arg(std::string_view name, double number) : name(name), text(ink::Value(number).text()) {}
        // The pointer must not be null, since a std::string is built from it.
        Arg(std::string_view name, const char* text) : name(name), text(text) {}
        Arg(std::string_view name, std::string text) : name(name), text(std::move(text)) {}
        Arg(std::string_view name, const ink::Value& value) : name(name), text(value.text()) {}

        std::string name;
        std::string text;
    };

    TextArgs() = default;
    TextArgs(std::initializer_list<Arg> args) {
        // Of two values with the same name the later one holds.
        for (const Arg& arg : args) values_.insert_or_assign(arg.name, arg.text);
    }

    // Null means no such name, which differs from a value that is empty.
    const std::string* find(std::string_view name) const {
        const auto found = values_.find(name);
        return found == values_.end() ? nullptr : &found->second;
    }
    void set(std::string_view name, std::string text) { values_.insert_or_assign(std::string(name), std::move(text)); }

 private:
    std::map<std::string, std::string, std::less<>> values_;
};

}  // namespace shanhe

/*
 * Turns values into indented text for the log. describe() starts the recursive write(), which goes
 * one level less deep and two spaces further in at each nested table. The two public printing
 * functions share print() and differ only in the switch that they pass.
 */
#include "core/Debug.h"

#include <algorithm>
#include <array>

#include "base/Log.h"
#include "core/Switches.h"
#include "core/Words.h"

namespace shanhe {
namespace {

// Matches anywhere in the lower-cased key: "auth_key" is hidden, and so is a harmless "monkey".
// "seceret" needs its own entry because it doesn't contain "secret".
bool isSecret(std::string_view key) {
    static constexpr std::array<std::string_view, 8> kSecrets{"pass",    "pwd",  "token",      "secret",
                                                              "seceret", "auth", "credential", "key"};
    const std::string name = lower(key);
    return std::ranges::any_of(kSecrets, [&](std::string_view word) { return name.find(word) != name.npos; });
}

void write(std::string& out, const ink::Value& value, int depth, int indent) {
    // Text goes through toJson, so the text "5" appears in quotes and can be told from the number
    // 5.
    if (!value.isTable()) {
        out += value.isText()   ? ink::toJson(value)
               : value.isNil()  ? "nil"
               : value.isBool() ? (value ? "true" : "false")
                                : value.text();
        return;
    }
    // At the depth limit only the number of entries is shown, so a table of four becomes "{… 4
    // …}".
    if (depth == 0) {
        out += ink::join("{… ", value.size(), " …}");
        return;
    }
    out += "{\n";
    value.each([&](const ink::Value::Key& key, const ink::Value& entry) {
        out += std::string(static_cast<std::size_t>(indent) + 2, ' ') + key.text() + " = ";
        // Tested before descending, so a whole table under such a key is hidden too. Numeric keys
        // skip the test.
        if (!key.isNumber() && isSecret(key.text())) {
            out += "(hidden)";
        } else {
            write(out, entry, depth - 1, indent + 2);
        }
        out += '\n';
    });
    out += std::string(static_cast<std::size_t>(indent), ' ') + "}";
}

// describe() runs only when the switch is on, which spares the cost of building the text
// otherwise.
void print(bool enabled, const ink::Value& value, std::string_view description, int depth) {
    if (enabled) ink::log::info(description, description.empty() ? "" : ": ", describe(value, depth));
}

}  // namespace

std::string describe(const ink::Value& value, int depth) {
    std::string text;
    write(text, value, depth, 0);
    return text;
}

void printCustom(const Switches& switches, const ink::Value& value, std::string_view description, int depth) {
    print(switches.printCustom, value, description, depth);
}

void dumpVerbose(const Switches& switches, const ink::Value& value, std::string_view description, int depth) {
    print(switches.dumpVerbose, value, description, depth);
}

}  // namespace shanhe

/*
 * Reads the failure codes from a message's two `err` fields and takes the module out of a message
 * name. A missing code and "0" both count as no failure.
 */
#include "net/Reply.h"

namespace shanhe {
namespace {

std::string codeIn(const ink::Value& err) {
    const std::string code = err.text("0");
    return code == "0" ? "" : code;
}

}  // namespace

ReplyError ReplyError::of(const ink::Value& message) {
    return {codeIn(message["err"]), codeIn(message["data"]["err"])};
}

bool ReplyError::has(int code) const {
    const std::string text = std::to_string(code);
    return ofMessage == text || ofData == text;
}

bool replyFailed(const ink::Value& message) {
    return static_cast<bool>(ReplyError::of(message));
}

// Cuts at the last '#', so "a#b#c" gives "a#b".
std::string moduleOf(const std::string& name) {
    const auto end = name.rfind('#');
    return end == std::string::npos ? "" : name.substr(0, end);
}

}  // namespace shanhe

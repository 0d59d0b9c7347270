#pragma once

#include <string>

#include "base/Value.h"

namespace shanhe {

/// The codes with which a message tells of a failure. It has two places for them, and servers use either or both.
struct ReplyError {
    /// Empty when there is none.
    std::string ofMessage;
    std::string ofData;

    static ReplyError of(const ink::Value& message);
    bool has(int code) const;
    explicit operator bool() const { return !ofMessage.empty() || !ofData.empty(); }
};

/// Whether the server refused what was asked. The player has been told why; a screen only leaves out what a success
/// brings.
bool replyFailed(const ink::Value& message);

/// "force" of "force#hecheng"; empty for a bare name.
std::string moduleOf(const std::string& name);

}  // namespace shanhe

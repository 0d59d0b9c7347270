#pragma once

#include <functional>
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

/// What became of a request. Whenever it isn't done the player has been told why.
struct Reply {
    enum class Outcome { done, refused, silent };

    Outcome outcome = Outcome::silent;
    /// Nil when the server was silent.
    ink::Value message{};

    const ink::Value& data() const { return message["data"]; }
    explicit operator bool() const { return outcome == Outcome::done; }
};
using OnReply = std::function<void(const Reply& reply)>;

/// "force" of "force#hecheng"; empty for a bare name.
std::string moduleOf(const std::string& name);

}  // namespace shanhe

#pragma once

#include <string>

#include "net/HttpClient.h"

namespace shanhe {

class Screen;

/// What the account server and every token exchange answer.
struct AccountReply {
    enum Code { noSuchAccount = 1000, nameTaken = 1001, wrongPassword = 1002, banned = 1003, refused = 1004 };

    /// A failed request and a body that isn't a JSON object leave this false.
    bool answered = false;
    /// 0 is a success; -1 when the answer has none.
    int err = 0;
    int code = 0;
    std::string jwt;
    std::string uid;
    /// Absent in some answers.
    std::string name;
    std::string avatar;
    /// Seconds until a ban ends.
    std::int64_t banLeft = 0;
    std::string msg;

    static AccountReply from(const ink::HttpReply& reply);
};

/// Tells the player why a sign-in was refused: an unknown account, a wrong password, a ban, or the server's own words
/// when the caller takes those. False, and nothing shown, for any other answer.
bool showRefusal(Screen& asker, const AccountReply& reply, bool takesWords = true);

}  // namespace shanhe

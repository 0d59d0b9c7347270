#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "net/protocol/Crypto.h"
#include "net/protocol/LoginToken.h"

namespace shanhe {

/// The client's part in a login: takes the server's lines, gives the lines that answer them.
class LoginHandshake {
 public:
    struct Result {
        /// 200 lets the player in; 0 for an answer without a number.
        int code = 0;
        std::string subid;
    };

    explicit LoginHandshake(LoginToken token) : token_(std::move(token)) {}

    /// Throws std::runtime_error on a line that no login server sends. Takes no more lines once there is a result.
    std::string answer(std::string_view line);

    const std::optional<Result>& result() const { return result_; }
    const LoginToken& token() const { return token_; }
    /// What both sides know in the end and nobody between them.
    const std::string& secret() const { return secret_; }

 private:
    std::string prove(std::string_view serverValue);
    void judge(std::string_view line);

    enum class Expected { challenge, exchangeValue, result };

    LoginToken token_;
    Expected expected_ = Expected::challenge;
    crypto::KeyExchange exchange_;
    std::string challenge_;
    std::string secret_;
    std::optional<Result> result_;
};

/// The number that a server's answer begins with: its first three characters, when all are digits.
std::optional<int> answerCode(std::string_view answer);

}  // namespace shanhe

#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "net/protocol/Crypto.h"
#include "net/protocol/LoginToken.h"

namespace shanhe {

/// The login server's part in a login, the counterpart of LoginHandshake.
class LoginHost {
 public:
    /// The line that the server begins with.
    std::string greeting() const;
    /// Takes a line of the client's, gives what answers it. Throws std::runtime_error when the client breaks the
    /// handshake or doesn't hold the secret that it should.
    std::string answer(std::string_view line);

    /// Whom the client says it is, as soon as it has proved to be the one that exchanged keys. The password isn't
    /// checked yet.
    const std::optional<LoginToken>& token() const { return token_; }
    const std::string& secret() const { return secret_; }

    /// The line that ends the login.
    static std::string admit(std::string_view subid);
    static std::string refuse(int code);

 private:
    enum class Expected { exchangeValue, proof, token, nothing };

    Expected expected_ = Expected::exchangeValue;
    crypto::KeyExchange exchange_;
    std::string challenge_ = crypto::randomBytes(8);
    std::string secret_;
    std::optional<LoginToken> token_;
};

}  // namespace shanhe

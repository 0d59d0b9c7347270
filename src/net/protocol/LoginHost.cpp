/*
 * Takes a client through a login one Base64 line at a time, with expected_ naming the only kind of
 * line accepted next. The client's exchange value yields the shared secret, which then checks its
 * proof over the challenge from greeting() and decrypts its token. The state moves on only after a
 * line has passed, and a breach throws. admit() or refuse() makes the closing line.
 */
#include "net/protocol/LoginHost.h"

#include <stdexcept>

#include "net/protocol/Framing.h"

namespace shanhe {

std::string LoginHost::greeting() const {
    return packLine(crypto::toBase64(challenge_));
}

std::string LoginHost::answer(std::string_view line) {
    const auto bytes = crypto::fromBase64(line);
    if (!bytes) throw std::runtime_error("the client's line is not Base64");
    switch (expected_) {
        case Expected::exchangeValue: {
            auto secret = exchange_.secret(*bytes);
            if (!secret) throw std::runtime_error("the client's exchange value is unsound");
            // Kept before the state changes, since both later steps need it.
            secret_ = std::move(*secret);
            expected_ = Expected::proof;
            return packLine(crypto::toBase64(exchange_.value()));
        }
        case Expected::proof:
            if (!crypto::sameDigest(*bytes, crypto::hmac64(challenge_, secret_)))
                throw std::runtime_error("the client's proof is wrong");
            expected_ = Expected::token;
            // The proof gets no line in answer; the next one taken is the token.
            return {};
        case Expected::token: {
            const auto text = crypto::decryptDes(*bytes, secret_);
            if (text) token_ = decodeToken(*text);
            if (!token_) throw std::runtime_error("the client's token can't be read");
            expected_ = Expected::nothing;
            return {};
        }
        case Expected::nothing: break;
    }
    throw std::runtime_error("a line after the client's token");
}

std::string LoginHost::admit(std::string_view subid) {
    return packLine("200 " + crypto::toBase64(subid));
}

std::string LoginHost::refuse(int code) {
    return packLine(std::to_string(code));
}

}  // namespace shanhe

/*
 * Takes the login server's lines one at a time and returns what to send back, with `expected_`
 * telling which line is due. The challenge is answered with our exchange value, and the server's
 * exchange value with a proof and the encrypted token. The third line is the result and is
 * answered with nothing. A line that can't be used throws std::runtime_error.
 */
#include "net/protocol/LoginHandshake.h"

#include <algorithm>
#include <stdexcept>

#include "net/protocol/Framing.h"

namespace shanhe {
namespace {

std::string decoded(std::string_view text) {
    auto bytes = crypto::fromBase64(text);
    if (!bytes) throw std::runtime_error("the login server's line is not Base64");
    return std::move(*bytes);
}

}  // namespace

std::string LoginHandshake::answer(std::string_view line) {
    switch (expected_) {
        case Expected::challenge:
            challenge_ = decoded(line);
            expected_ = Expected::exchangeValue;
            return packLine(crypto::toBase64(exchange_.value()));
        case Expected::exchangeValue: expected_ = Expected::result; return prove(decoded(line));
        case Expected::result:
            // Only the first result counts; later lines change nothing.
            if (!result_) judge(line);
    }
    return {};
}

std::string LoginHandshake::prove(std::string_view serverValue) {
    auto secret = exchange_.secret(serverValue);
    if (!secret) throw std::runtime_error("the login server's exchange value is unsound");
    secret_ = std::move(*secret);
    // Two lines in one string: the challenge's HMAC shows that both sides hold the same secret,
    // and the token follows encrypted with it.
    return packLine(crypto::toBase64(crypto::hmac64(challenge_, secret_))) +
           packLine(crypto::toBase64(crypto::encryptDes(encodeToken(token_), secret_)));
}

void LoginHandshake::judge(std::string_view line) {
    Result result{answerCode(line).value_or(0), {}};
    // "200 MTI=" gives the subid "12", and a bare "200" an empty one, as min keeps substr in
    // range. If decoding throws, `result_` stays empty.
    if (result.code == 200) result.subid = decoded(line.substr(std::min<std::size_t>(4, line.size())));
    result_ = std::move(result);
}

std::optional<int> answerCode(std::string_view answer) {
    // Only the first three characters matter: "200 x" gives 200, "20" nothing.
    const auto digits = answer.substr(0, 3);
    if (digits.size() < 3 || digits.find_first_not_of("0123456789") != std::string_view::npos) return {};
    return std::stoi(std::string(digits));
}

}  // namespace shanhe

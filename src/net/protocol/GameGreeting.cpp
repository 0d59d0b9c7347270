/*
 * Writes and reads the greeting, whose form is user@server#qudao&subid:signature with each part in
 * Base64. None of the separators occurs in Base64, so the fields may hold any bytes. Reading and
 * checking are separate steps, because the reader must first learn whose secret to check with.
 */
#include "net/protocol/GameGreeting.h"

#include "net/protocol/Crypto.h"

namespace shanhe {

using crypto::fromBase64;
using crypto::toBase64;

namespace {

std::string signature(std::string_view text, std::string_view secret) {
    return crypto::hmac64(crypto::hashKey(text), secret);
}

}  // namespace

std::string GameGreeting::signedWith(std::string_view secret) const {
    const auto text = toBase64(user) + '@' + toBase64(server) + '#' + toBase64(qudao) + '&' + toBase64(subid);
    return text + ':' + toBase64(signature(text, secret));
}

std::optional<GameGreeting> readGreeting(std::string_view body) {
    // Each call cuts its field and the separator off the front of `body`, so the calls must follow
    // the order in the text.
    const auto next = [&body](char end) -> std::optional<std::string> {
        const auto at = body.find(end);
        if (at == std::string_view::npos) return {};
        const auto field = body.substr(0, at);
        body.remove_prefix(at + 1);
        return fromBase64(field);
    };
    const auto user = next('@');
    const auto server = next('#');
    const auto qudao = next('&');
    const auto subid = next(':');
    // What is left in `body` is the signature, which isn't looked at here.
    if (!user || !server || !qudao || !subid) return {};
    return GameGreeting{*user, *server, *qudao, *subid};
}

bool isSignedWith(std::string_view body, std::string_view secret) {
    const auto colon = body.rfind(':');
    if (colon == std::string_view::npos) return false;
    const auto given = fromBase64(body.substr(colon + 1));
    // The signature covers the encoded text before the last colon, without the colon, just as
    // `signedWith` made it.
    return given && crypto::sameDigest(*given, signature(body.substr(0, colon), secret));
}

}  // namespace shanhe

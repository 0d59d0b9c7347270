/*
 * Turns a LoginToken into one line of text and back. Each field is Base64, whose alphabet has
 * neither '@' nor ':', so a user or password may hold both.
 */
#include "net/protocol/LoginToken.h"

#include <algorithm>
#include <vector>

#include "net/protocol/Crypto.h"

namespace shanhe {

using crypto::toBase64;

std::string encodeToken(const LoginToken& token) {
    auto text =
        toBase64(token.user) + '@' + toBase64(token.server) + ':' + toBase64(token.pass) + ':' + toBase64(token.qudao);
    if (!token.from.empty()) text += ':' + toBase64(token.from);
    return text;
}

std::optional<LoginToken> decodeToken(std::string_view text) {
    const auto at = text.find('@');
    if (at == std::string_view::npos) return {};
    std::vector fields{crypto::fromBase64(text.substr(0, at))};
    for (auto rest = text.substr(at); !rest.empty();) {
        rest.remove_prefix(1);
        // find() gives npos at the last field, and the smaller value then takes all that is left.
        const auto end = std::min(rest.find(':'), rest.size());
        fields.push_back(crypto::fromBase64(rest.substr(0, end)));
        rest.remove_prefix(end);
    }
    if (fields.size() < 4 || fields.size() > 5 ||
        !std::ranges::all_of(fields, [](const auto& field) { return field.has_value(); }))
        return {};
    // The text has the user first but the struct has the server first: "dQ==@cw==:cA==:cQ==" gives
    // server "s", user "u", pass "p", qudao "q" and an empty from.
    return LoginToken{*fields[1], *fields[0], *fields[2], *fields[3], fields.size() == 5 ? *fields[4] : ""};
}

}  // namespace shanhe

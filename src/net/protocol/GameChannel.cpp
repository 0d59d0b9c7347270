/*
 * Keeps the protocol of the game connection apart from the socket: bytes go in by `receive`,
 * events come out of `next`, and `request` returns a frame for the caller to send. The first frame
 * is read as the answer to the greeting, and only a 200 opens the way to messages.
 */
#include "net/protocol/GameChannel.h"

#include <algorithm>
#include <stdexcept>

#include "net/protocol/LoginHandshake.h"

namespace shanhe {

std::string packBody(std::string_view session, std::string_view payload) {
    return std::string(session).append("+").append(payload);
}

GameBody readBody(std::string_view body) {
    const auto digits = std::min(body.find_first_not_of("0123456789"), body.size());
    // "12+abc" gives "12" and "abc", and "12" alone an empty payload. The inner min keeps substr
    // from throwing there.
    return {std::string(body.substr(0, digits)), std::string(body.substr(std::min(digits + 1, body.size())))};
}

void GameChannel::receive(std::string_view bytes) {
    if (!shut_) received_.add(bytes);
}

std::optional<GameChannel::Event> GameChannel::next() {
    const auto body = received_.takeFrame();
    if (!body) return {};
    if (accepted_) return readBody(*body);
    // An answer that doesn't start with three digits counts as 404, thus as a refusal.
    const int code = answerCode(*body).value_or(404);
    accepted_ = code == 200;
    if (!accepted_) shut();
    return Shake{code};
}

void GameChannel::shut() {
    shut_ = true;
    received_.clear();
}

std::string GameChannel::request(std::string_view payload) {
    constexpr std::size_t kTooBig = 16000;
    const auto body = packBody(std::to_string(++session_), payload);
    // Number and separator count too: a body of 15999 bytes still passes.
    if (body.size() >= kTooBig) throw std::length_error("send_request - table data too big.");
    return packFrame(body);
}

}  // namespace shanhe

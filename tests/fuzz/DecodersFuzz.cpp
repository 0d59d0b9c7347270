#include <cstdlib>
#include <string>
#include <vector>

#include "base/Value.h"
#include "net/protocol/GameChannel.h"
#include "net/protocol/GameGreeting.h"
#include "net/protocol/LoginToken.h"

namespace {

void require(bool holds) {
    if (!holds) std::abort();
}

/// What was read is written and read again without a change.
template <typename Read, typename Write>
void roundTrip(std::string_view bytes, Read read, Write write) {
    ink::Value value;
    try {
        value = read(bytes);
    } catch (const ink::ParseError&) {
        return;
    }
    const auto written = write(value);
    require(write(read(written)) == written);
}

void decode(std::string_view bytes) {
    roundTrip(bytes, ink::parseMessagePack, ink::toMessagePack);
    roundTrip(bytes, ink::parseJson, [](const ink::Value& value) { return ink::toJson(value); });
}

std::vector<std::string> bodies(std::string_view bytes, std::size_t step) {
    shanhe::GameChannel channel;
    std::vector<std::string> found;
    for (std::size_t at = 0; at < bytes.size(); at += step) {
        channel.receive(bytes.substr(at, step));
        while (const auto event = channel.next()) {
            if (const auto* body = std::get_if<shanhe::GameBody>(&*event))
                found.push_back(body->session + '+' + body->payload);
        }
    }
    return found;
}

}  // namespace

/// The first byte says how large the chunks are; what follows is a server's side of a game connection, and as a whole a
/// message, a token and a greeting.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    if (size == 0) return 0;
    const std::string_view bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    const auto found = bodies(bytes, data[0] + 1u);
    require(found == bodies(bytes, size));
    for (const auto& body : found) decode(std::string_view(body).substr(body.find('+') + 1));

    decode(bytes);
    if (const auto token = shanhe::decodeToken(bytes))
        require(shanhe::decodeToken(shanhe::encodeToken(*token)) == token);
    if (const auto greeting = shanhe::readGreeting(bytes))
        require(shanhe::readGreeting(greeting->signedWith("x")) == greeting);
    return 0;
}

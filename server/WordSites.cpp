/*
 * Invents nicknames until one is free, and judges texts by searching them for a few fixed words,
 * with a reason for each word found.
 */
#include "server/WordSites.h"

#include <algorithm>

#include "server/Words.h"

namespace shanhe::server {
namespace {

std::string invent(ink::Random& random) {
    const std::string first = anyOf("suggestedNames", random);
    return first + anyOf("suggestedTitles", random) + std::to_string(random.between(10, 999));
}

}  // namespace

std::string suggestNickname(World& world) {
    // The name has to be free on each of the servers, as the caller doesn't say for which one it
    // is.
    const auto taken = [&](const std::string& name) {
        return std::ranges::any_of(kServers,
                                   [&](const auto& server) { return world.players.isNameTaken(server.id, name); });
    };
    std::string name;
    do {
        name = invent(world.random);
    } while (taken(name));
    return name;
}

Value judgeText(const std::string& text) {
    // Enough to see how a screen takes a refusal.
    constexpr const char* kRude[] = {"混蛋", "白痴", "傻瓜", "外挂", "外掛", "代练", "代練"};
    auto reasons = Value::list();
    for (const std::string word : kRude) {
        // A word counts wherever it stands, even within a longer one.
        if (text.find(word) != std::string::npos) reasons.add(words("rude").text() + word);
    }
    const bool accepted = reasons.empty();
    return Value::map({{"accepted", accepted}, {"reasons", std::move(reasons)}});
}

}  // namespace shanhe::server

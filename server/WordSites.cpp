#include "server/WordSites.h"

#include <algorithm>

#include "server/NewPlayer.h"

namespace shanhe::server {

Value suggestNickname(World& world) {
    const auto taken = [&](const std::string& name) {
        return std::ranges::any_of(kServers, [&](const auto& server) { return world.players.isNameTaken(server.id, name); });
    };
    std::string name;
    do {
        name = inventNickname(world.random);
    } while (taken(name));
    return Value::map({{"name", name}});
}

Value judgeText(const std::string& text) {
    // Enough to see how a screen takes a refusal.
    constexpr const char* kRude[] = {"混蛋", "白痴", "傻瓜", "外挂", "代练"};
    auto reasons = Value::list();
    for (const std::string word : kRude) {
        if (text.find(word) != std::string::npos) reasons.add("含有不当词语：" + word);
    }
    const bool accepted = reasons.empty();
    return Value::map({{"accepted", accepted}, {"reasons", std::move(reasons)}});
}

}  // namespace shanhe::server

#include "server/WordSites.h"

#include <algorithm>
#include <array>

namespace shanhe::server {
namespace {

std::string invent(ink::Random& random) {
    static constexpr std::array kFirst{"青锋", "铁衣", "长风", "孤城", "寒江", "烈火",
                                       "白马", "惊雷", "飞雪", "赤壁", "虎啸", "龙吟"};
    static constexpr std::array kLast{"将军", "游侠", "谋士", "都督", "先锋", "主公", "太守", "校尉"};
    const std::string first = random.oneOf(kFirst), last = random.oneOf(kLast);
    return first + last + std::to_string(random.between(10, 999));
}

}  // namespace

std::string suggestNickname(World& world) {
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
    constexpr const char* kRude[] = {"混蛋", "白痴", "傻瓜", "外挂", "代练"};
    auto reasons = Value::list();
    for (const std::string word : kRude) {
        if (text.find(word) != std::string::npos) reasons.add("含有不当词语：" + word);
    }
    const bool accepted = reasons.empty();
    return Value::map({{"accepted", accepted}, {"reasons", std::move(reasons)}});
}

}  // namespace shanhe::server

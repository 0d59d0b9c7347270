/*
 * Records scenes on the way out and enters them again on the way back. pushBack keeps each name at
 * most once, together with the role that played then. popLast takes the newest entry that isn't
 * the running scene and falls back to the hub.
 */
#include "core/SceneStack.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "core/Scenes.h"

namespace shanhe {
namespace {

constexpr char kHub[] = "MainScene";

/// Nobody comes back to these: what they showed is over.
bool isPassing(std::string_view name) {
    static constexpr std::array<std::string_view, 3> kPassing{"FightingScene", "TradingScene", "LoginScene"};
    return std::ranges::find(kPassing, name) != kPassing.end();
}

}  // namespace

void SceneStack::pushBack(const std::string& name, ink::Value data) {
    if (name == kHub || isPassing(name) || scenes_.showsTutorial()) return;
    // A scene visited again moves to the end: A, B, A leaves B, A.
    std::erase_if(entries_, [&](const Entry& entry) { return entry.name == name; });
    entries_.push_back({name, std::move(data), role_()});
    used_ = true;
}

void SceneStack::pushRunning() {
    pushBack(scenes_.runningName(), scenes_.runningData());
}

void SceneStack::leaveFor(const std::string& scene, const ink::Value& params) {
    pushRunning();
    scenes_.enterScene(scene, params);
}

bool SceneStack::popLast() {
    const std::string running = scenes_.runningName();
    // Nothing resets `used_`, not even clear(), so after a clear this still enters the hub and
    // returns true.
    if (!used_) {
        if (running != kHub) scenes_.enterScene(kHub);
        return false;
    }
    std::erase_if(entries_, [&](const Entry& entry) { return entry.name == running || isPassing(entry.name); });
    Entry last{kHub, {}, {}};
    if (!entries_.empty()) {
        last = std::move(entries_.back());
        entries_.pop_back();
        // Another role's entry is used up all the same, and the hub takes its place.
        if (last.role != role_()) last = {kHub, {}, {}};
    }
    scenes_.enterScene(last.name, last.data);
    return true;
}

}  // namespace shanhe

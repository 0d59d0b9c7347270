/*
 * Brings players together for live fights. search enters a player in places().searches,
 * matchWaiting takes the waiting out in pairs, or a single one to meet the computer, and begin
 * opens their room, where play runs with the mode's finish. The player is the key, so he has one
 * search at most. Entering or leaving a panel ends it.
 */
#include "server/features/Matching.h"

#include <algorithm>
#include <array>

#include "rules/Rules.h"
#include "server/features/TokenTrade.h"
#include "server/world/Peer.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr const LiveMode* kModes[] = {&kRanked, &kSparring, &kScoreStage};
constexpr int kPatience = 5;

/// The mode of a request to its panel or its room.
const LiveMode& modeOf(const Call& call) {
    // A mode is found by its panel or its room, so one lookup serves the search and the fight. The
    // call must belong to a mode listed in kModes.
    const auto module = call.name.substr(0, call.name.find('#'));
    return **std::ranges::find_if(kModes,
                                  [&](const LiveMode* mode) { return module == mode->panel || module == mode->room; });
}

Value search(Call& call) {
    const auto& mode = modeOf(call);
    // Who lost sight of his match finds it again.
    if (isInLiveRoom(call.world, call.player)) return returnToRoom(call.action, call.player), Value::map();
    if (isTrading(call.world, call.player)) return refused(kClosed);
    if (const int code = mode.refusal(call.world, call.player)) return refused(code);
    const auto& force = call.player.force;
    if (force.getTeamCard(force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    // Searching again replaces the earlier entry, so the waiting time starts anew.
    call.action.places().searches[&call.player] = {&mode, call.action.now()};
    return Value::map();
}

Value giveUp(Call& call) {
    call.action.places().searches.erase(&call.player);
    return Value::map();
}

void begin(Action& action, const LiveMode& mode, std::array<Rival, 2> rivals) {
    // Chance decides who stands first. The swap comes before the setup and the room are made, so
    // that both take the two in the same order.
    if (action.world.random.between(0, 1) == 1) std::swap(rivals[0], rivals[1]);
    auto setup = versus(mode.room, rivals, action.world.rules);
    if (mode.prepare) mode.prepare(action, setup);
    openRoom(action, {rivals[0].player, rivals[1].player}, std::move(setup));
}

}  // namespace

void addLiveMode(Features& features, const LiveMode& mode) {
    const std::string panel = mode.panel;
    features[panel + "#readyfight"] = search;
    features[panel + "#cancelfight"] = giveUp;
    features[panel + "#leave"] = [](Call& call) { return enterPanel(call, ""), Value::map(); };
    addRoom(features, mode.room, [](Call& call) { return play(call, modeOf(call).finish); });
}

void enterPanel(Call& call, const std::string& panel) {
    auto& places = call.action.places();
    places.searches.erase(&call.player);
    places.panels.erase(&call.player);
    if (!panel.empty()) places.panels[&call.player] = panel;
}

void matchWaiting(Action& action) {
    auto& world = action.world;
    if (world.places.searches.empty()) return;
    auto& searches = action.places().searches;
    // Whoever has logged in anew searches no more.
    std::erase_if(searches, [&](const auto& search) {
        const auto peer = world.connectionOf(*search.first);
        return !peer || peer->loadedAt == 0 || isFighting(world, *search.first);
    });
    for (const LiveMode* mode : kModes) {
        std::vector<std::pair<std::int64_t, const Player*>> waiting;
        for (const auto& [player, search] : searches) {
            if (search.mode == mode) waiting.emplace_back(search.since, player);
        }
        // The longest waiting are paired first, and an odd one left over is the latest. With 5
        // waiting, 0 meets 1, 2 meets 3, and next stops at 4.
        std::ranges::sort(waiting);
        std::size_t next = 0;
        for (; next + 1 < waiting.size(); next += 2) {
            const auto *first = waiting[next].second, *second = waiting[next + 1].second;
            // Both leave the searches before their fight begins, so no later round matches them
            // again. The loop runs over waiting, which this does not touch.
            searches.erase(first);
            searches.erase(second);
            begin(action, *mode, {mode->rival(world, *first), mode->rival(world, *second)});
        }
        // An even number leaves nobody, which must be tested before waiting[next] is read. One who
        // has searched since 100 is passed over at 104, as 4 < 5, and meets the computer at 105.
        if (next == waiting.size() || action.now() - waiting[next].first < kPatience) continue;
        const auto* last = waiting[next].second;
        searches.erase(last);
        begin(action, *mode, {mode->rival(world, *last), mode->computer(world, *last)});
    }
}

}  // namespace shanhe::server

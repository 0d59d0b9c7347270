/*
 * Lets the client report progress on a player's tutorial steps: passing one counts it up, opening
 * one raises it to zero. Steps the player lacks or the rules don't permit are skipped silently,
 * and the answer is an empty map either way.
 */
#include <algorithm>

#include "server/goods/Lessons.h"
#include "server/world/Features.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// A negative value counts as zero first, so -1 and 0 both become 1.
Value pass(Call& call) {
    const auto step = call.player.tutinfo.find(call.data["k"].text());
    // Screens report steps also to players whose tutorial doesn't have them.
    if (step != call.player.tutinfo.end() && mayPass(call.player, step->first, call.world.rules))
        step->second = std::max(step->second, 0) + 1;
    return Value::map();
}

Value open(Call& call) {
    call.data.each([&](const Value::Key&, const Value& name) {
        const auto step = call.player.tutinfo.find(name.text());
        if (step != call.player.tutinfo.end() && mayOpen(call.player, step->first, call.world.rules))
            step->second = std::max(step->second, 0);
    });
    return Value::map();
}

}  // namespace

void addTutorial(Features& features) {
    features["user#settut"] = pass;
    features["user#opentut"] = open;
}

}  // namespace shanhe::server

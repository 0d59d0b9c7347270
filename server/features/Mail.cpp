#include "server/goods/Purse.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// The newest; a message has no room for more, and the others follow as these are read.
Value box(const Call& call) {
    constexpr std::size_t kMost = 100;
    Value::List letters = call.player.records["mail"].items();
    if (letters.size() > kMost) letters.resize(kMost);
    return Value::map({{"box", Value(std::move(letters))}});
}

Value open(Call& call) {
    Player& player = call.player;
    const std::string id = call.data["id"].text();
    auto rest = Value::list();
    RewardList bonus;
    bool found = false;
    player.records["mail"].each([&](const Value::Key&, const Value& letter) {
        if (letter["_id"].text() != id) return void(rest.add(letter));
        found = true;
        bonus = rewardsFrom(letter["bonus"]);
    });
    // A second tap on the same letter gives nothing, and the list stays true.
    if (!found) return box(call).set("err", kAlreadyTaken);
    player.records.set("mail", std::move(rest));
    bonus = give(player, bonus, call.world.rules);
    if (player.records["mail"].empty()) player.flag("H:MAIL", false);
    return box(call).set("bonus", rewardsValue(bonus));
}

}  // namespace

void addMail(Features& features) {
    features["mail#load"] = [](Call& call) { return box(call); };
    features["mail#req"] = open;
}

}  // namespace shanhe::server

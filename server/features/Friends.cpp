/*
 * Rewards a player for others who name him as their inviter. bind writes the inviter into the
 * invited player's records, and nothing is stored on the inviter's side: panel searches all
 * players for his id each time and works out the tasks from that. claim and watchFriends rely on
 * the same panel, so what is shown, what is paid and when the red dot lights follow one rule.
 */
#include <algorithm>

#include "base/Log.h"
#include "rules/Rules.h"
#include "server/company/Neighbours.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kWrongCode = 15003;
/// A code begins with the server's id, the rest is the player's.
constexpr std::size_t kServerDigits = 3, kUidDigits = 9;

// "7" padded to three digits becomes "007"; text that is already longer stays whole, and the
// comparison keeps the unsigned subtraction from wrapping.
std::string padded(const std::string& text, std::size_t digits) {
    return std::string(digits > text.size() ? digits - text.size() : 0, '0') + text;
}

// Server 12 and player 345 give 012000000345.
std::string codeOf(const Player& player) {
    return padded(player.server, kServerDigits) + padded(player.userinfo["userid"].text(), kUidDigits);
}

/// Whoever has this number, however many zeros stand before it.
const Player* playerOf(const World& world, const std::string& digits) {
    return world.players.byId(std::to_string(Value(digits).integer()));
}

Value briefly(const Player& player) {
    return Value::map({{"userid", player.userinfo["userid"]},
                       {"nickname", player.nickname()},
                       {"avatar", player.userinfo["avatar"]}});
}

// Goes through all players on each call, which makes panel costly in a large world.
std::vector<const Player*> invitedBy(const World& world, const Player& player) {
    auto all = world.players.all();
    std::erase_if(
        all, [&](const Player* one) { return one->records["inviter"].text() != player.userinfo["userid"].text(); });
    return all;
}

std::string claimName(int index, int idx) {
    return ink::join("friendtask:", index, ':', idx);
}

Value panel(const World& world, const Player& player) {
    const auto friends = invitedBy(world, player);
    auto tasks = Value::list(), people = Value::list();
    // All of them count, but a crowd would outgrow the message.
    constexpr std::size_t kListed = 100;
    for (const Player* one : friends) {
        if (people.size() < kListed) people.add(briefly(*one));
    }
    world.rules.table("friendtaskconf")["task"].each([&](const Value::Key&, const Value& row) {
        // A row asks for a VIP level if it has that column, otherwise for a player level.
        const bool byVip = row.has("vip");
        const auto reached = std::ranges::count_if(friends, [&](const Player* one) {
            return one->amount(byVip ? "vip" : "lvl") >= row[byVip ? "vip" : "lvl"].integer();
        });
        const bool claimed = player.claimed.contains(claimName(row["index"].toInt(), row["idx"].toInt()));
        tasks.add(Value::map({{"index", row["index"]},
                              {"idx", row["idx"]},
                              {"count", std::min<std::int64_t>(reached, row["count"].integer())},
                              {"canreq", !claimed && reached >= row["count"].integer()},
                              {"isreq", claimed}}));
    });
    auto data = Value::map({{"code", codeOf(player)}, {"task", std::move(tasks)}, {"friends", std::move(people)}});
    if (const Value& uid = player.records["inviter"]) {
        const Player* inviter = world.players.byId(uid.text());
        // He stays invited when the other has gone.
        data.set("friendinfo", inviter ? briefly(*inviter) : Value::map({{"userid", uid}}));
    }
    return data;
}

Value claim(Call& call) {
    const int index = call.data["index"].toInt(), idx = call.data["idx"].toInt();
    RewardList bonus;
    // The panel decides whether the task can be claimed; the table is read again only for the
    // bonus, which the panel leaves out.
    panel(call.world, call.player)["task"].each([&](const Value::Key&, const Value& task) {
        if (task["index"].toInt() != index || task["idx"].toInt() != idx || !task["canreq"]) return;
        call.world.rules.table("friendtaskconf")["task"].each([&](const Value::Key&, const Value& row) {
            if (row["index"].toInt() == index && row["idx"].toInt() == idx) bonus = rewardsFrom(row["bonus"]);
        });
    });
    // An empty bonus covers a task that is unknown, not reached yet or already claimed, so all of
    // them get this answer.
    if (bonus.empty()) return refused(kAlreadyTaken);
    // Marked before the new panel is built, so that it shows the task as claimed.
    call.player.claimed[claimName(index, idx)] = 1;
    bonus = give(call.player, bonus, call.world.rules);
    return panel(call.world, call.player).set("bonus", rewardsValue(bonus));
}

Value bind(Call& call) {
    const auto& constant = call.world.rules.constant;
    const std::string code = call.data["uid"].text();
    // Anything no longer than the server's digits has no player number in it.
    const Player* inviter = code.size() > kServerDigits ? playerOf(call.world, code.substr(kServerDigits)) : nullptr;
    // The servers are compared as numbers, because the code has zeros in front: 012 is server 12.
    if (!inviter || inviter == &call.player ||
        Value(code.substr(0, kServerDigits)).integer() != Value(inviter->server).integer())
        return refused(kWrongCode);
    // An inviter is written once and can't be exchanged for another.
    if (call.player.records.has("inviter")) return refused(kAlreadyTaken);
    // The invited must not be above one level, the inviter not below another.
    if (call.player.amount("lvl") > constant.integer("FRIEND_INVITE_LVL") ||
        inviter->amount("lvl") < constant.integer("FRIEND_CODE_LVL"))
        return refused(kClosed);
    call.player.records.set("inviter", inviter->userinfo["userid"]);
    const auto bonus =
        give(call.player, rewardsFrom(call.world.rules.table("friendtaskconf")["bonus"]), call.world.rules);
    return panel(call.world, call.player).set("bonus", rewardsValue(bonus));
}

/// What friends do earns the player something while he asks for nothing.
void watchFriends(Action& action) {
    constexpr const char* kDot = "H:ACTIVITY:FRIENDTASK";
    for (const auto& [player, peer] : action.world.online) {
        if (peer.expired() || !player->hasRole()) continue;
        bool waits = false;
        panel(action.world, *player)["task"].each(
            [&](const Value::Key&, const Value& task) { waits = waits || task["canreq"]; });
        // Edits only when the flag has to change, so a quiet tick leaves the player alone.
        if (waits != player->tips.contains(kDot)) action.edit(*player).flag(kDot, waits);
    }
}

}  // namespace

void addFriends(Features& features) {
    features["friendtask#enter"] = [](Call& call) { return panel(call.world, call.player); };
    features["friendtask#req"] = claim;
    features.clockworks["friends"] = watchFriends;
    features["friendtask#invite"] = bind;
    features["user#friendinfo"] = [](Call& call) {
        const Player* found = playerOf(call.world, call.data["uid"].text());
        if (!found || found == &call.player) return refused(kWrongCode);
        return Value::map({{"uinfo", personOf(call.world, found->userinfo["userid"].text())}});
    };
}

}  // namespace shanhe::server

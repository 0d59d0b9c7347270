#include <set>
#include <stdexcept>

#include "server/goods/TokenPurse.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

constexpr int kRooms = 5, kSlots = 20, kMostInSlot = 999;
constexpr int kOtherTokens = 2051;

/// A room's slots as the client lists them; what the player has never used is empty.
Value slotsOf(const Player& player, int room) {
    const Value& kept = player.records["warehouse"][room];
    auto slots = Value::list();
    for (int idx = 1; idx <= kSlots; ++idx)
        slots.add(Value::map({{"lvl", kept[idx]["lvl"].toInt()}, {"count", kept[idx]["count"].toInt()}}));
    return slots;
}

void put(Player& player, int room, Value slots, int idx, int lvl, int count) {
    slots.set(idx, Value::map({{"lvl", count > 0 ? lvl : 0}, {"count", count}}));
    player.records.child("warehouse").set(room, std::move(slots));
}

int room(const Call& call) {
    const int room = call.data["warehouseid"].toInt();
    if (room < 1 || room > kRooms) throw std::out_of_range("the warehouse has no such room");
    return room;
}

int slot(const Call& call) {
    const int idx = call.data["idx"].toInt();
    if (idx < 1 || idx > kSlots) throw std::out_of_range("the warehouse has no such slot");
    return idx;
}

/// Stored tokens leave the player's collection: nothing else can use them. The client names some of a level; which of
/// them go is settled here, so that teams keep theirs as long as others are left.
Value store(Call& call) {
    const int idx = slot(call);
    Value slots = slotsOf(call.player, room(call));
    const int before = slots[idx]["count"].toInt(), stored = static_cast<int>(call.data["cids"].size());
    if (stored == 0) return refused(kNoTokens);
    std::set<int> lvls;
    if (before > 0) lvls.insert(slots[idx]["lvl"].toInt());
    call.data["cids"].each([&](const Value::Key&, const Value& cid) {
        lvls.insert(owned(call.player.force.get_my_token_by_cid(cid.toInt())).lvl);
    });
    if (lvls.size() > 1) return refused(kOtherTokens);
    if (before + stored > kMostInSlot) return refused(kAtHighest);
    if (!takeTokens(call.player, *lvls.begin(), stored)) return refused(kTooFewTokens);
    put(call.player, room(call), std::move(slots), idx, *lvls.begin(), before + stored);
    return Value::map();
}

Value fetch(Call& call) {
    const int idx = slot(call), wanted = call.data["count"].toInt();
    Value slots = slotsOf(call.player, room(call));
    const int lvl = slots[idx]["lvl"].toInt(), left = slots[idx]["count"].toInt() - wanted;
    if (wanted < 1 || left < 0) throw std::out_of_range("more than the slot holds");
    giveTokens(call.player, lvl, wanted);
    put(call.player, room(call), std::move(slots), idx, lvl, left);
    return Value::map();
}

}  // namespace

void addTokenWarehouse(Features& features) {
    features["force#getwarehouse"] = [](Call& call) {
        return Value::map({{"warehousedata", slotsOf(call.player, room(call))}});
    };
    features["force#addwarehouse"] = store;
    features["force#gettokeninwarehouse"] = fetch;
}

}  // namespace shanhe::server

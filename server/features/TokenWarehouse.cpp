#include <stdexcept>

#include "server/goods/TokenPurse.h"
#include "server/world/Features.h"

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

/// Stored tokens leave the player's collection: nothing else can use them.
Value store(Call& call) {
    const int idx = slot(call);
    Value slots = slotsOf(call.player, room(call));
    Force& force = call.player.force;
    int lvl = slots[idx]["lvl"].toInt(), count = slots[idx]["count"].toInt();
    call.data["cids"].each([&](const Value::Key&, const Value& cid) {
        const TokenRecord token = owned(force.get_my_token_by_cid(cid.toInt()));
        if (!token.canuse) throw std::runtime_error("a locked token can't be stored");
        if (count++ == 0) lvl = token.lvl;
        // The rest of a mixed load is refused with it.
        if (token.lvl != lvl) lvl = -1;
        force.deltoken(token.cid);
    });
    if (lvl < 0) return refused(kOtherTokens);
    if (count > kMostInSlot) return refused(kHighest);
    put(call.player, room(call), std::move(slots), idx, lvl, count);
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

/*
 * Packs the board into one Value without changing it. For each chair the lord comes first, then
 * the cards on his field, all in one list; hands and graves go into lists of their own, in the
 * order of the chairs. addMarks decides under whose entry a mark appears, so a lord's entry also
 * takes in marks from his field.
 */
#include "server/battle/Snapshot.h"

namespace shanhe::server {
namespace {

constexpr int kSheepState = 10100;

/// What lies on a fighter and shows on `shown`: a guard shows on his lord.
void addMarks(Value& entry, const Fighter& fighter, const Fighter& shown, const Fighter& lord) {
    for (const auto& laid : fighter.marks) {
        // Compared by address, so the fighters passed in must be the board's own and not copies. A
        // card's guard is skipped in the card's entry and added when the same card is walked for
        // the lord.
        if (&(laid.mark == Mark::Guard ? lord : fighter) != &shown) continue;
        const auto name = nameOf(laid);
        const auto add = [&](const char* list, const char* field, int code) {
            // A code of 0 adds nothing, so a mark may show in one list, in both or in neither.
            if (code != 0) entry.child(list).add(Value::map({{field, code}, {"sid", laid.sid}}));
        };
        add("states", "state", name.state);
        add("bufs", "buf", name.buf);
        if (laid.mark == Mark::Sneak) add("states", "state", 10600);
    }
}

Value entryOf(const Fighter& fighter, Value info) {
    return Value::map(
        {{"pos", fighter.place()}, {"baseinfo", std::move(info)}, {"states", Value::list()}, {"bufs", Value::list()}});
}

}  // namespace

Value snapshot(const Battle& battle) {
    auto fighters = Value::list();
    auto hands = Value::list();
    auto graves = Value::list();
    for (const int chair : {1, 2}) {
        const auto& side = battle.side(chair);
        auto lord = entryOf(side.lord, lordValue(side.lord, side.skills));
        lord.set("lock", openSlots(side.skills));
        addMarks(lord, side.lord, side.lord, side.lord);
        for (const auto* card : side.field()) addMarks(lord, *card, side.lord, side.lord);
        fighters.add(std::move(lord));
        for (const auto* card : side.field()) {
            auto entry = entryOf(*card, cardValue(*card));
            addMarks(entry, *card, *card, side.lord);
            // Being changed is no mark, so addMarks can't report it and it is added by hand.
            if (card->changed) entry.child("states").add(Value::map({{"state", kSheepState}, {"sid", 0}}));
            fighters.add(std::move(entry));
        }
        auto hand = Value::list();
        for (const auto* card : side.hand) hand.add(cardValue(*card));
        hands.add(std::move(hand));
        // Of the fallen just the number is told.
        graves.add(static_cast<int>(side.grave.size()));
    }
    return Value::map({{"sceneinfo", Value::map({{"grave", std::move(graves)}})},
                       {"waitingcards", std::move(hands)},
                       {"cardinfo", std::move(fighters)}});
}

}  // namespace shanhe::server

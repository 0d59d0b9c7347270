/*
 * Rebuilds the battlefield from a snapshot: it clears cards and guards, enters lords and lane
 * cards, and then plays every state and buff they carry as a record of its own. Entries whose
 * position is nowhere enter no card.
 */
#include "battle/playback/Rebuild.h"

#include "battle/playback/FieldRecords.h"
#include "battle/playback/Marks.h"

namespace shanhe {

using ink::Value;

namespace {

/// What lies on a card, shown as if it had just come.
void showAgain(SkillPlayer& player, Place place, int kind, const Value& list) {
    list.each([&](const Value::Key&, const Value& laid) {
        FightRecord record = FightRecord::from(laid);
        // The kind replaces the entry's own id, so that it runs as an arriving state or buff.
        // Nobody waits for it, as the done passed below is empty.
        record.id = kind;
        record.caster = record.target = place;
        record.isReconn = true;
        player.runServerTimeline({record}, {});
    });
}

}  // namespace

void onRebuildWar(SkillPlayer& player, const Value& cardinfo, Done done) {
    constexpr int kBuff = 3001, kState = 3003;
    for (SideControls& side : player.board.controls) {
        for (auto& card : side.cardsAtWar) {
            if (card) card->remove();
        }
    }
    // The guards lie on the scene and so don't go with the cards removed above.
    mark::removeGuards(player.board.scene);
    cardinfo.each([&](const Value::Key&, const Value& entry) {
        const Place place = Place::at(entry["pos"].toInt());
        if (place.isLord()) {
            const Value record = Value::map({{"info", entry["baseinfo"]}, {"lock", entry["lock"]}});
            enterLord(player, place.chair, record, done);
        }
        if (place.isLane()) enterCard(player, place, entry["baseinfo"]);
    });
    // Some marks lie on two cards.
    cardinfo.each([&](const Value::Key&, const Value& entry) {
        // This needs a second pass, so that the other card of such a mark already stands when the
        // mark is laid.
        const Place place = Place::at(entry["pos"].toInt());
        showAgain(player, place, kState, entry["states"]);
        showAgain(player, place, kBuff, entry["bufs"]);
    });
}

}  // namespace shanhe

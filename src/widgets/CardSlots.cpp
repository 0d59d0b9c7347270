/*
 * Keeps the caller's list of card ids in step with slots on the screen. A drag out of the row goes
 * through onCard to carry, which gives the DragHand a copy of the card; the hand then reports to
 * pulse while the finger moves and to drop when it ends. Dropping a card, or dragging a placed one
 * off, writes to `cids_`, redraws with showChoice and then calls `changed_`. For slotAt and pulse,
 * the number of slots means no slot.
 */
#include "widgets/CardSlots.h"

#include <algorithm>

#include "core/Game.h"
#include "player/Force.h"
#include "widgets/ShowCardInfoLayer.h"

namespace shanhe {

// `cids` is kept by reference, so it has to outlive the panel and hold an entry for each slot of
// `look`.
CardSlots::CardSlots(Layer& screen, std::vector<int>& cids, const Look& look, std::function<void()> changed)
    : Panel(screen.game),
      cids_(cids),
      changed_(std::move(changed)),
      choice_(add<Group>().above(1)),
      row_(add<TroopRow>(game, look.rowSize, TroopRow::Look{CARD_FORCE_LITTLE, 1, 140, true},
                         [this](int cid, CardItem::Event event, const Touch&) { onCard(cid, event); })),
      hand_(screen.add<DragHand>()),
      pulsing_(look.slots.size()) {
    for (const Vec2 place : look.slots)
        slots_.push_back(&add<Sprite>("adventure_slot.png").at(place).named(join("slot", slots_.size() + 1)));
    row_.at(look.row).named("candidates");
    showChoice();
}

void CardSlots::showChoice() {
    choice_.removeChildren();
    for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
        const int cid = cids_[slot];
        if (cid == 0) continue;
        const auto drag = [this, slot](CardItem::Event event, const Touch&) {
            // The slot is emptied at once but redrawn later, so a second drag event in between
            // finds 0 and stops here.
            if (event != CardItem::Event::drag || cids_[slot] == 0) return;
            cids_[slot] = 0;
            // The card that tells of its touch goes with the next frame.
            after(0s, [this] {
                showChoice();
                if (changed_) changed_();
            });
        };
        choice_.add<CardItem>(game, CARD_FORCE_LITTLE, shared(game.force.getCardInfoByCID(cid)), drag, true)
            .at(slots_[slot]->position());
    }
}

void CardSlots::onCard(int cid, CardItem::Event event) {
    if (event == CardItem::Event::drag && !hand_.carries()) {
        carry(cid);
    } else if (event == CardItem::Event::showcard && !hand_.hasCarried()) {
        engine().scene()->add<ShowCardInfoLayer>(game, row_.card(cid)).above(zorder::kPopup);
    }
}

void CardSlots::carry(int cid) {
    // Stays off until drop turns it on again, which also happens when the touch is cancelled.
    row_.setTouchEnabled(false);
    auto& copy = row_.picture(hand_, row_.card(cid)).scaled(0.8f);
    hand_.lift(
        copy, {0, 50}, [this](Vec2 finger) { pulse(slotAt(finger)); }, [this, cid](Vec2 finger) { drop(cid, finger); });
}

void CardSlots::drop(int cid, Vec2 finger) {
    row_.setTouchEnabled(true);
    pulse(slots_.size());
    const std::size_t slot = slotAt(finger);
    if (slot == slots_.size()) return;
    // A card can lie in one slot only. A new card dropped on a filled slot replaces the one there.
    if (std::ranges::find(cids_, cid) != cids_.end()) return toast(text("yijingpaiqiangaik"));
    cids_[slot] = cid;
    showChoice();
    if (changed_) changed_();
}

// Takes the first slot in whose range the finger is. With y growing upwards, a finger 90 below a
// slot's centre still hits it, while one 90 above misses.
std::size_t CardSlots::slotAt(Vec2 finger) const {
    // The carried card hangs above the finger.
    constexpr float kBelow = 100, kAbove = 80, kBeside = 75;
    const auto isOver = [&](const Sprite* slot) {
        const Vec2 from = finger - slot->boxOnScreen().center();
        return std::abs(from.x) < kBeside && from.y > -kBelow && from.y < kAbove;
    };
    return static_cast<std::size_t>(std::ranges::find_if(slots_, isOver) - slots_.begin());
}

void CardSlots::pulse(std::size_t slot) {
    // Finger moves keep calling this, and starting over each time would hold the slot at the
    // beginning of its swell.
    if (slot == pulsing_) return;
    if (pulsing_ < slots_.size()) {
        slots_[pulsing_]->stopActions();
        // The pulse may have been stopped halfway, at a size above 1.
        slots_[pulsing_]->setScale(1);
    }
    pulsing_ = slot;
    if (slot < slots_.size()) slots_[slot]->run(forever(sequence({scaleTo(0.3s, 1.2f), scaleTo(0.3s, 1)})));
}

}  // namespace shanhe

/*
 * Keeps a row of cards that scrolls sideways, can be filtered and opens a gap for a card being
 * dragged over it. cards_ and places_ run side by side, so whatever adds to or takes from one has
 * to do the same to the other at the same index. Slots count just the cards that pass the filter,
 * while indices count them all. Changes to the cards or the filter go through layOut, which sizes
 * the content and sends the cards to their slots; onScrolled makes widgets as they come near the
 * view.
 */
#include "widgets/TroopRow.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {

TroopRow::TroopRow(Game& game, Size size, Look look, OnCard callback)
    : Fluent(game.engine, size, Way::horizontal),
      game_(game),
      look_(look),
      callback_(std::move(callback)),
      none_(add<Label>(game.texts.getLanguage("zanwukexuanwujiang"), 22)) {
    none_.tinted(kFontColor).outlined(1, kBlack).at(box().center()).hidden();
    letLift();
}

const CardInfo& TroopRow::card(int cid) const {
    return cards_.at(find(cid));
}

std::vector<int> TroopRow::cids() const {
    std::vector<int> cids;
    for (const CardInfo& card : cards_) cids.push_back(card.cid);
    return cids;
}

// An unknown cid gives the size of cards_, at which the callers' at() throws.
std::size_t TroopRow::find(int cid) const {
    return static_cast<std::size_t>(std::ranges::find(cards_, cid, &CardInfo::cid) - cards_.begin());
}

void TroopRow::fill(std::vector<CardInfo> cards) {
    cards_ = std::move(cards);
    places_.assign(cards_.size(), {});
    layOut();
}

void TroopRow::filter(const std::function<bool(const CardInfo&)>& passes) {
    for (std::size_t i = 0; i < cards_.size(); ++i) places_[i].passes = passes(cards_[i]);
    layOut();
    scrollToPercentHorizontal(0);
}

void TroopRow::lift(int cid, bool lifted) {
    // The card keeps its slot while lifted; onScrolled just hides its widget.
    places_.at(find(cid)).lifted = lifted;
    onScrolled();
}

void TroopRow::take(int cid) {
    const std::size_t index = find(cid);
    if (CardItem* widget = places_.at(index).widget) widget->remove();
    cards_.erase(cards_.begin() + static_cast<std::ptrdiff_t>(index));
    places_.erase(places_.begin() + static_cast<std::ptrdiff_t>(index));
    layOut();
}

void TroopRow::insert(const CardInfo& card, Vec2 onScreen) {
    const auto index = static_cast<std::ptrdiff_t>(countLeftOf(onScreen));
    cards_.insert(cards_.begin() + index, card);
    Place place;
    // From where the finger let go of it the card glides into its slot.
    place.widget = &picture(content(), card);
    place.widget->setPosition(content().toLocal(onScreen));
    places_.insert(places_.begin() + index, place);
    layOut();
}

CardItem& TroopRow::picture(Node& parent, const CardInfo& card) const {
    // The function copies the callback and cid and so needs nothing of the row.
    const auto tell = [callback = callback_, cid = card.cid](CardItem::Event event, const Touch& touch) {
        callback(cid, event, touch);
    };
    return parent.add<CardItem>(game_, look_.type, shared(card), tell, true).scaled(look_.scale);
}

Vec2 TroopRow::slot(std::size_t shown) const {
    // The centre of a slot: at a width of 100, slot 2 lies at 250.
    return {look_.slotWidth * (static_cast<float>(shown) + 0.5f), size().height / 2};
}

void TroopRow::layOut() {
    const auto shown = static_cast<float>(std::ranges::count(places_, true, &Place::passes));
    const Vec2 before = offset();
    // Never narrower than the row itself. As fewer cards shrink the content, the old offset is
    // clamped to it.
    setContentSize({std::max(size().width, shown * look_.slotWidth), size().height});
    setOffset(clamped(before));
    none_.setVisible(look_.offers && shown == 0);
    closeGap();
}

std::size_t TroopRow::countLeftOf(Vec2 onScreen) const {
    const float x = content().toLocal(onScreen).x;
    std::size_t shown = 0, count = 0;
    for (std::size_t i = 0; i < places_.size(); ++i) {
        // With slots 100 wide and the second of four cards filtered out, x = 160 lies past the
        // centres 50 and 150 and gives 3, an index that counts the hidden card too.
        if (places_[i].passes && slot(shown++).x <= x) count = i + 1;
    }
    return count;
}

void TroopRow::openGap(Vec2 onScreen) {
    const std::size_t first = countLeftOf(onScreen);
    std::size_t shown = 0;
    for (std::size_t i = 0; i < places_.size(); ++i) {
        if (!places_[i].passes) continue;
        const Vec2 home = slot(shown++);
        const bool aside = i >= first;
        // Just a card that changes sides starts to slide, so moving the finger within one slot
        // doesn't restart a slide under way.
        if (std::exchange(places_[i].aside, aside) == aside) continue;
        slide(i, aside ? home + Vec2{look_.slotWidth, 0} : home, 0.3s);
    }
}

void TroopRow::closeGap() {
    std::size_t shown = 0;
    for (std::size_t i = 0; i < places_.size(); ++i) {
        places_[i].aside = false;
        // Slides cards that weren't aside too, since layOut may have changed their slots.
        if (places_[i].passes) slide(i, slot(shown++), 0.12s);
    }
}

void TroopRow::slide(std::size_t index, Vec2 to, Seconds time) {
    CardItem* card = places_[index].widget;
    if (!card) return;
    card->stopActions();
    if (card->position() != to) card->run(moveTo(time, to).ease(sineOut));
}

void TroopRow::onScrolled() {
    std::size_t shown = 0;
    for (std::size_t i = 0; i < places_.size(); ++i) {
        Place& place = places_[i];
        bool inView = false;
        if (place.passes) {
            // One slot more on each side: a gap may push its card into view.
            const Vec2 home = slot(shown++);
            // Slots 100 wide in a row 500 wide are in view with centres between -150 and 650.
            const float x = home.x + offset().x;
            inView = x > -1.5f * look_.slotWidth && x < size().width + 1.5f * look_.slotWidth;
            if (inView && !place.widget) place.widget = &picture(content(), cards_[i]).at(home);
        }
        if (place.widget) place.widget->setVisible(inView && !place.lifted);
    }
}

}  // namespace shanhe

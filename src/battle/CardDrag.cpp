/*
 * Turns the finger's touches on the table into picking up, dragging and dropping cards. The
 * picked-up card is the board's servantSelected, and held_ tells where it came from and what has
 * happened to it since. A drop in a lane or on another own card becomes a request to the room, and
 * the card stays where it was dropped meanwhile. If a message is still playing, the request waits
 * in dropped_ until sendDropped. A refusal, a failed sending or too long a silence brings the card
 * back.
 */
#include "battle/CardDrag.h"

#include <ranges>

#include "battle/FightingScene.h"
#include "battle/playback/Marks.h"
#include "battle/playback/Placement.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "player/StoryFlags.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {

using namespace zorder::fight;

namespace {

/// Shorter than this on a card is a tap, not a way to pick it up.
constexpr Seconds kIntervalDetail = 0.25s;

bool isTap(const Touch& touch) {
    constexpr float kTap = 30;
    return touch.moved().length() < kTap;
}

bool isOn(const CardItem& card, Vec2 finger) {
    // The finger is turned into the card's own coordinates, so the test also fits cards that are
    // scaled or rotated.
    return card.visible() && card.getCardBoundingBox().contains(card.toLocal(finger));
}

}  // namespace

void CardDrag::listen() {
    TouchListener touch;
    touch.began = [this](const Touch& touch) {
        // A card that still waits for the room's answer is selected too, so no other can be picked
        // up until it is settled.
        return holds_ == 0 && !fight_.board.servantSelected && pickUpAt(touch.place);
    };
    touch.moved = [this](const Touch& touch) { move(touch); };
    touch.ended = [this](const Touch& touch) { release(touch); };
    touch.cancelled = [this](const Touch&) {
        // Forgotten without opening its details, as a cancelled touch is no tap.
        looked_ = {};
        cancel();
    };
    fight_.table.ground().setTouch(std::move(touch));
}

Done CardDrag::hold() {
    // A count instead of a flag, since several landings may hold the board at once; touches return
    // when the last has let go.
    ++holds_;
    return {fight_, [this] { --holds_; }};
}

bool CardDrag::pickUpAt(Vec2 finger) {
    return pickUpFromHand(finger) || pickUpFromField(finger);
}

bool CardDrag::pickUpFromHand(Vec2 finger) {
    // Goes from the last card to the first, so where two overlap the later one is taken.
    for (const HandCard& waiting :
         fight_.board.controls[fight_.board.chairs.player].cardsWaiting | std::views::reverse) {
        // A waiting widget needn't be a CardItem; others are passed over.
        auto* card = dynamic_cast<CardItem*>(waiting.widget.get());
        if (!card || !isOn(*card, finger)) continue;
        if (fight_.isLocked) {
            looked_ = Ref<CardItem>(card);
        } else {
            // Must come before liftFromHand, which moves the card: pickUp notes the place in the
            // hand, and dragFromHand measures from it.
            pickUp(*card, {});
            fight_.details.liftFromHand(*card);
            fight_.table.showFreeLanes(fight_.nKindlings[fight_.board.chairs.player] > 0);
        }
        return true;
    }
    return false;
}

bool CardDrag::pickUpFromField(Vec2 finger) {
    // Both sides are searched: the rival's card can be picked up as well, but it isn't lifted or
    // moved and serves only for a tap.
    for (const int chair : {1, 2}) {
        for (int stand = 1; stand <= kMaxCardsAtWar; ++stand) {
            CardItem* card = fight_.board.getFightNode({chair, stand});
            if (!card || !isOn(*card, finger)) continue;
            // One that strikes or is struck isn't picked up.
            if (fight_.isLocked || fight_.isPlaying()) {
                looked_ = Ref<CardItem>(card);
                return true;
            }
            pickUp(*card, {chair, stand});
            if (fight_.board.isPlayer(chair)) {
                card->at(held_.place + Vec2{0, 40}).scaled(kScaleAtWarCardSelected).above(kSelectedCard);
                card->shadow->setVisible(true);
            }
            return true;
        }
    }
    return false;
}

void CardDrag::pickUp(CardItem& card, Place lane) {
    // Stopped before the position is read, or a running move would go on pulling the card away
    // from the place noted and from the finger.
    card.stopActions();
    fight_.board.servantSelected = Ref<CardItem>(card);
    // A fresh Held also clears the flags of the card before. The time both measures a tap and
    // tells this pick-up from a later one of the same card.
    held_ = {.lane = lane, .place = card.position(), .since = fight_.engine().clock.now()};
    if (!lane) card.showHead(false);
    for (const auto name : {mark::flameBorder, mark::numbers}) {
        if (Node* shown = card.child(name)) shown->setVisible(false);
    }
}

void CardDrag::move(const Touch& touch) {
    CardItem* card = fight_.board.servantSelected.get();
    // The card may have been taken away under the finger, by cancel or putBack; then only the aim
    // is left to clear.
    if (!card) return hideAim();
    if (!held_.lane) return dragFromHand(*card, touch.place);
    if (fight_.board.isPlayer(held_.lane.chair)) card->setPosition(touch.place);
}

void CardDrag::dragFromHand(CardItem& card, Vec2 finger) {
    constexpr float kLift = 100;
    if (!held_.isDragged) {
        // The finger has to rise 100 above the card's old place before the card follows: from a
        // place at y 60, beyond 160. Until then it stays lifted with its skills beside it.
        if (finger.y <= held_.place.y + kLift) return;
        if (fight_.nKindlings[fight_.board.chairs.player] <= 0) {
            // Over the card that he holds up.
            if (!std::exchange(held_.isToldOfKindlings, true))
                fight_.board.toast(fight_.text("hufubuzuwufa"), 0.3s, kSelectedCard + 1);
            return;
        }
        held_.isDragged = true;
        fight_.engine().sound.play(fight_.game.sounds.fight("KaiPaoJinChang"));
        fight_.details.hideSkills(card);
        card.scaled(kScaleDraggedCard).rotated(0);
        card.shadow->setVisible(true);
    }
    card.setPosition(finger);
    aim(card, finger);
}

void CardDrag::aim(const CardItem& card, Vec2 finger) {
    const int own = fight_.board.chairs.player;
    for (int stand = 1; stand <= kMaxCardsAtWar; ++stand) {
        const Place lane{own, stand};
        // Taken lanes are passed over, so the arrow only shows for a lane that is free and under
        // the finger.
        if (fight_.board.getFightNode(lane) || !fight_.table.touches(lane, finger)) continue;
        const Vec2 from = fight_.board.getFightPos(lane);
        const Vec2 to = fight_.board.getFightPos(getTargetPos(fight_.board, lane, card.getCardData()));
        if (!arrow_) arrow_ = fight_.add<Sprite>("fight-arrow.png").anchored(0.5f, 1).above(kHeroInfo);
        arrow_->setPosition(to);
        // The arrow hangs from its tip at the target and is stretched back over 70% of the way:
        // for a distance of 280 and a picture 140 high, the scale is 280 * 0.7 / 140 = 1.4.
        arrow_->setScale({0.5f, (to - from).length() * 0.7f / arrow_->size().height});
        arrow_->setRotation(calAngle(from, to));
        return fight_.table.markLane(lane);
    }
    // No free lane lies under the finger, so mark and arrow of the last one go.
    hideAim();
}

void CardDrag::hideAim() {
    fight_.table.markLane({});
    if (arrow_) arrow_->remove();
}

void CardDrag::release(const Touch& touch) {
    // Such a card was never selected, so there is nothing to put back. Taking it out of looked_
    // keeps it from answering the next touch.
    if (const auto looked = std::exchange(looked_, {})) {
        if (isTap(touch)) fight_.details.show(*looked);
        return;
    }
    hideAim();
    fight_.table.showFreeLanes(false);
    CardItem* card = fight_.board.servantSelected.get();
    if (!card) return;
    if (!held_.lane) {
        fight_.details.hideSkills(*card);
        if (!enterWar(*card, touch.place)) {
            const bool looks = !held_.isDragged && isShortTap(touch);
            // Asked for any release without a drag, long or short. When the hint appears, it takes
            // the place of the details.
            const bool isTold = !held_.isDragged && tellNewcomer();
            cancel();
            if (looks && !isTold) fight_.details.show(*card);
        }
        return;
    }
    // After a merge was asked for, the card must stay where it was dropped, so cancel is left out.
    if (merge(*card, touch.place)) return;
    if (isShortTap(touch)) fight_.details.show(*card);
    cancel();
}

bool CardDrag::isShortTap(const Touch& touch) const {
    return isTap(touch) && fight_.engine().clock.now() - held_.since < kIntervalDetail;
}

/// A tap shows a card but plays none, which nobody may have told a new lord.
bool CardDrag::tellNewcomer() {
    constexpr int kFirstChapter = 1;
    const auto& standing = fight_.board.controls[fight_.board.chairs.player].cardsAtWar;
    const bool isIdle = std::ranges::none_of(standing, [](const auto& card) { return bool(card); });
    if (fight_.room.tips.empty()) return false;
    // Only for a lord still in the first chapter with no card of his own standing, and not while
    // the board is locked.
    if (fight_.start.big > kFirstChapter || !isIdle || fight_.isLocked) return false;
    constexpr char kTold[] = "fightDrag_teach";
    // A flag that was never set counts as not told yet. It is cleared right below, so the hint
    // comes once.
    if (!fight_.game.storyFlags.getNewTeach(kTold).value_or(true)) return false;
    fight_.game.storyFlags.setNewTeach(kTold, false);
    // Over the other hand: it tells of the own one, and of all lanes.
    const Vec2 place{fight_.board.getFightPos({fight_.board.chairs.player, 3}).x, fight_.size().height - 70};
    showErrorWindow(fight_, fight_.text("jiqiao0-1"), {}, {.order = kHint, .at = place, .stay = 2s});
    return true;
}

bool CardDrag::enterWar(const CardItem& card, Vec2 finger) {
    const int own = fight_.board.chairs.player;
    // A card that wasn't dragged doesn't enter, even if the finger is over a lane when it lifts.
    if (fight_.isLocked || !held_.isDragged || fight_.nKindlings[own] <= 0) return false;
    for (int stand = 1; stand <= kMaxCardsAtWar; ++stand) {
        if (!fight_.table.touches({own, stand}, finger)) continue;
        // The lesson can turn a lane or card down; the caller then takes the card back to the
        // hand.
        if (!fight_.teach.askEnterWar(stand, card.getCardData())) return false;
        // The room's numbers are one higher than the stands: lane 1 is sent as 2.
        return ask("enter", Value::map({{"seq", card.getCardData().seq}, {"to", stand + 1}}));
    }
    return false;
}

bool CardDrag::merge(const CardItem& card, Vec2 finger) {
    const int own = fight_.board.chairs.player;
    if (fight_.isLocked || held_.lane.chair != own) return false;
    for (int stand = 1; stand <= kMaxCardsAtWar; ++stand) {
        const CardItem* other = fight_.board.getFightNode({own, stand});
        // The dragged card lies under the finger itself and would be found as its own partner
        // without this test.
        if (!other || other == &card || !isOn(*other, finger)) continue;
        return ask("transform", Value::map({{"from", held_.lane.stand + 1}, {"to", stand + 1}}));
    }
    return false;
}

bool CardDrag::ask(const char* command, Value data) {
    // Set even if the request has to wait, so that refuse knows this card by it.
    held_.isAskedFor = true;
    if (!fight_.isPlaying()) return send(command, std::move(data));
    dropped_ = {command, std::move(data)};
    // Counts as asked, so release leaves the card where it was dropped.
    return true;
}

void CardDrag::sendDropped() {
    // Emptied before sending, so the same request can't go out twice.
    auto [command, data] = std::exchange(dropped_, {});
    // The board may have been locked while the request waited; then, or if it can't be sent, the
    // card goes back.
    if (command && (fight_.isLocked || !send(command, std::move(data)))) cancel();
}

bool CardDrag::send(const char* command, Value data) {
    if (!fight_.tellRoom(command, std::move(data))) return false;
    fight_.after(kRoomPatience, [this, card = fight_.board.servantSelected, since = held_.since] {
        // Both card and time must still match. If the same card was put back and picked up again
        // meanwhile, since differs and the old timer leaves it alone.
        if (card && fight_.board.servantSelected == card && held_.since == since) cancel();
    });
    return true;
}

void CardDrag::cancel() {
    Board& board = fight_.board;
    const Ref<CardItem> card = std::exchange(board.servantSelected, {});
    // A request that still waits goes with its card, or it would be sent for one that is back in
    // its place.
    dropped_ = {};
    hideAim();
    fight_.table.showFreeLanes(false);
    if (!card) return;
    if (!held_.lane) {
        fight_.details.hideSkills(*card);
        fight_.hands.relayoutWaitingCards(board.chairs.player, {});
        fight_.buttons.updateBeginBtn();
    } else if (board.isPlayer(held_.lane.chair)) {
        // The hold is handed to the landing, and the board takes no touches until every copy of it
        // is gone.
        landCard(fight_.playerSkill, *card, held_.place, hold());
    }
}

void CardDrag::refuse() {
    if (!held_.isAskedFor) return;
    // A card from the field is set down at once, while one from the hand needs cancel to lay the
    // hand out again.
    held_.lane ? putBack() : cancel();
}

void CardDrag::putBack() {
    // Checked before servantSelected is emptied, so a hand card or one of the rival's stays
    // selected.
    if (!held_.lane || !fight_.board.isPlayer(held_.lane.chair)) return;
    const Ref<CardItem> card = std::exchange(fight_.board.servantSelected, {});
    if (!card) return;
    card->at(held_.place).scaled(kScaleAtWarCard).above(kAtWarCard);
    card->shadow->setVisible(false);
}

}  // namespace shanhe

/*
 * Lays out the waiting cards of both sides and moves them between deck, row and fan. calcCardPos()
 * gives the places, moveTo() sends a card there, and relayoutWaitingCards() and closeRanks() do so
 * for a whole hand. New cards of the player first show themselves in a row, then go to the fan,
 * where showFlame() adds glow and numbers. The hands themselves live in the board's controls. A
 * Done is not called here but held by the running actions; the step counts as over when they have
 * let go of it.
 */
#include "battle/Hands.h"

#include "battle/playback/Marks.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// Tells the way to the fan from a card's other movements.
constexpr int kFanning = 1;

}  // namespace

// Five own cards lie at -120, -60, 0, 60 and 120 from the middle, lowered by 20, 5, 0, 5 and 20
// and turned by -10, -5, 0, 5 and 10. The drop grows faster than the distance, which bends the row
// into an arc. The other side's fan is mirrored and steeper: its outer two of five are raised by
// 30 and turned by 20.
std::vector<Hands::Spot> Hands::calcCardPos(int count, int chair) const {
    constexpr float kStep = 60;
    const bool own = board_.isPlayer(chair);
    const float up = own ? -1 : 1, firstDrop = own ? 5 : 10, turn = own ? 5 : 10;
    const float x = board_.getFightPos({chair, 3}).x, y = board_.scene.box().center().y + (own ? -318.0f : 315.0f);

    std::vector<Spot> spots;
    for (int i = 0; i < count; ++i) {
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        // An even hand has two middle cards.
        const float away = std::floor(std::abs(fromMiddle));
        const float drop = away == 0 ? 0 : away * (firstDrop + 5 * (away - 1));
        spots.push_back({{x + fromMiddle * kStep, y + up * drop}, -up * fromMiddle * turn});
    }
    return spots;
}

void Hands::moveTo(const Spot& spot, Node& card, Seconds time, std::function<void()> then) const {
    // An earlier way to the fan ends here, or two movements would pull at the card; its actions
    // under other tags go on.
    card.stopActions(kFanning);
    // Face-up cards are CardItems, the other side's backs are not, and the two have different
    // scales.
    const bool own = dynamic_cast<CardItem*>(&card);
    const float scale = own ? kScaleWaitingCard : kScaleWaitingBack;
    // An empty std::function would throw when called, so a missing `then` becomes a lambda that
    // does nothing.
    card.run(sequence({parallel({ink::moveTo(time, spot.place), rotateTo(time, spot.rotation), scaleTo(time, scale)}),
                       call(then ? std::move(then) : [] {})}),
             kFanning);
}

void Hands::relayoutWaitingCards(int chair, Done done) {
    const auto& hand = board_.controls[chair].cardsWaiting;
    // Spots are counted for the whole hand, including a card that the player holds, so its gap
    // stays open.
    const auto spots = calcCardPos(static_cast<int>(hand.size()), chair);
    for (std::size_t i = 0; i < hand.size(); ++i) {
        const Ref<Node> card = hand[i].widget;
        if (!card || card == Ref<Node>(board_.servantSelected)) continue;
        // Each card lies above its left neighbour, which is why showNumbers() uses the left strip.
        card->setOrder(zorder::fight::kWaitingCard + static_cast<int>(i) + 1);
        // `done` is captured only to be held until the card has arrived. showFlame() needs a
        // CardItem, so it is left out for backs.
        moveTo(spots[i], *card, 0.3s, [this, own = board_.isPlayer(chair), card, done] {
            if (own) showFlame(*card);
        });
    }
}

// The leaving card is still in the hand, so there is one spot fewer than cards. With four cards
// and `without` 1, cards 0, 2 and 3 go to spots 0, 1 and 2. `without` must be an index in the
// hand, or the last card would reach past the spots.
void Hands::closeRanks(int chair, std::size_t without, Seconds time) {
    const auto& hand = board_.controls[chair].cardsWaiting;
    const auto spots = calcCardPos(static_cast<int>(hand.size()) - 1, chair);
    std::size_t next = 0;
    for (std::size_t i = 0; i < hand.size(); ++i) {
        if (i == without) continue;
        if (hand[i].widget) moveTo(spots[next], *hand[i].widget, time);
        ++next;
    }
}

void Hands::dealCardsWaiting(int chair, const std::vector<SharedCard>& cards, bool startingHand, Done done) {
    if (cards.empty()) return;
    if (!board_.isPlayer(chair)) {
        // Just above the screen's top right corner; the fan's movement brings the backs in from
        // there.
        const Vec2 corner = board_.scene.size().vec() + Vec2{-50, 30};
        for (const SharedCard& card : cards) board_.addWaitingCard(chair, card).setPosition(corner);
        return relayoutWaitingCards(chair, std::move(done));
    }
    // The inner lambda holds `done`, so the caller waits for the row and then for the fan as well.
    // A starting hand ends with the row.
    dealToPlayer(cards, startingHand ? 0.25s : 0.3s, {board_.scene, [this, chair, startingHand, done] {
                                                          if (!startingHand) relayoutWaitingCards(chair, done);
                                                      }});
}

/// They show themselves in the middle of the board first.
void Hands::dealToPlayer(const std::vector<SharedCard>& cards, Seconds between, const Done& arrived) {
    const Vec2 deck{board_.scene.size().width + 150, 30};
    const Vec2 middle = board_.getFightPos({board_.chairs.player, 3}) + Vec2{0, 100};
    // speedSkill stretches the durations: at 0.5 the flight takes 0.15s instead of 0.3s.
    const Seconds flight = 0.3s * board_.speedSkill, rest = 0.2s * board_.speedSkill;
    for (std::size_t i = 0; i < cards.size(); ++i) {
        auto& card = dynamic_cast<CardItem&>(board_.addWaitingCard(board_.chairs.player, cards[i]));
        card.at(deck).scaled(kScaleWaitingCard * 0.6f).hidden();
        card.shadow->setVisible(true);
        const float width = card.getCardContentSize().width * kScaleWaitingCard * 1.1f;
        // Centres the row: three cards lie at -1, 0 and 1 widths from the middle, two at -0.5 and
        // 0.5, a width including a tenth of space.
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(cards.size() - 1) / 2;
        const Vec2 place{std::round(middle.x + fromMiddle * width), middle.y};
        const auto number = static_cast<double>(i);
        // Each card sets off 0.05s after the one before, the third at 0.35s. It stays hidden until
        // then, and the empty call at the end keeps `arrived` alive until its rest is over.
        card.run(sequence({delay(0.25s + 0.05s * number), show(),
                           parallel({ink::moveTo(flight, place), scaleTo(flight, kScaleWaitingCard)}), delay(rest),
                           call([arrived] {})}));
        board_.scene.after(0.25s + between * number,
                           [this] { board_.scene.engine().sound.play(board_.game.sounds.fight("FaShouPai")); });
    }
}

std::optional<std::size_t> Hands::find(int chair, int seq) const {
    const auto& hand = board_.controls[chair].cardsWaiting;
    // The index holds only until the hand changes.
    const auto found = std::ranges::find(hand, seq, [](const HandCard& card) { return card.dataCard->seq; });
    if (found == hand.end()) return {};
    return static_cast<std::size_t>(found - hand.begin());
}

void Hands::removeAll(int chair) {
    // The hand is emptied first, so it holds no card whose widget is already gone.
    for (const HandCard& card : std::exchange(board_.controls[chair].cardsWaiting, {})) {
        if (card.widget) card.widget->remove();
    }
}

void Hands::showPlayable(bool playable) {
    // Remembered for cards still on their way, which get their flame only on reaching the fan.
    playable_ = playable;
    for (const HandCard& card : board_.controls[board_.chairs.player].cardsWaiting) {
        if (card.widget == Ref<Node>(board_.servantSelected)) continue;
        if (Node* flame = card.widget ? card.widget->child(mark::flameBorder) : nullptr) flame->setVisible(playable);
    }
}

/// The foot of a card in the fan is below the screen, and its right half below the next card.
void Hands::showNumbers(CardItem& card) const {
    card.showHead(true);
    // The restyling below happens once per card; afterwards the plates are only made visible
    // again.
    if (Node* numbers = card.child(mark::numbers)) return numbers->setVisible(true);
    const CardData& data = card.getCardData();
    // The next card covers the middle of this one, where its name stands.
    if (auto* title = dynamic_cast<Label*>(card.block->child("title"))) {
        title->setText(board_.game.texts.getLanguage(join("card_name_", data.id)));
        title->fontSize(38).shrunkTo(112).anchored(0, 0.5f).at(18, 514);
    }
    // Side by side below the name, they leave the rest of the narrow strip to the numbers.
    for (const auto& [badge, x] : {std::pair{"rarity", 44.0f}, std::pair{"merges", 100.0f}}) {
        if (Node* shown = card.block->child(badge)) {
            shown->setPosition({x, 462});
            shown->setScale(0.88f);
        }
    }
    auto& numbers = card.block->parent()->add<Group>().named(std::string(mark::numbers));
    // The group's origin is the block's lower left corner, so the numbers are placed in the same
    // coordinates as the name and badges above.
    numbers.at(card.block->position() - card.block->size().vec() * 0.5f).above(cardorder::ZOrderBelow + 2);
    const auto add = [&](const char* sign, int number, float y) {
        numbers.add<NineSlice>("xiaotouxiang-kuang_an.png", Size{126, 46}).at(76, y);
        numbers.add<Sprite>(sign).scaled(0.6f).at(27, y);
        numbers.add<Label>(std::to_string(number), 46)
            .tinted({255, 248, 214})
            .outlined(3, kBlack)
            .anchored(0, 0.5f)
            .shrunkTo(92)
            .at(41, y);
    };
    add("ghkp_wenzi7.png", data.attack, 406);
    add("ghkp_wenzi8.png", data.hp, 358);
}

/// The card lies flat again, and glows when it may be played.
void Hands::showFlame(Node& card) const {
    dynamic_cast<CardItem&>(card).shadow->setVisible(false);
    // The flame is made once and pulses by opacity, while visibility alone says whether it may be
    // seen, so neither disturbs the other.
    if (!card.child(mark::flameBorder)) {
        card.add<Sprite>("fight-flameWaiting.png")
            .at(0, 84)
            .above(cardorder::ZOrderBelow)
            .named(std::string(mark::flameBorder))
            .run(forever(sequence({fadeTo(0.7s, 0.55f), fadeTo(0.7s, 1)})));
    }
    card.child(mark::flameBorder)->setVisible(playable_);
    showNumbers(dynamic_cast<CardItem&>(card));
}

}  // namespace shanhe

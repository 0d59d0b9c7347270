/*
 * Works out whom an entering card will strike and moves cards onto their lanes. changeWaitingToWar
 * takes a card out of the hand, fades its widget over the lane and has dropCard create the card at
 * war and let it fall. landCard plays a shorter fall for a card that already exists. The motions
 * run in parallel tracks, so their delays have to agree with each other.
 */
#include "battle/playback/Placement.h"

#include "battle/playback/Marks.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

FrameAnimation dust(Vec2 place, float scale = 2.2f) {
    return FrameAnimation("luodi", 14, 1.5s, scale).at(place).above(kEffectBelowCard);
}

/// The card falls onto its lane. `done` ends when it lies still, the dust settles after that.
void dropCard(SkillPlayer& player, Place lane, const SharedCard& card, Done done) {
    const bool own = player.board.isPlayer(lane.chair);
    // The ground feels the rarest heroes come.
    constexpr int kRarest = 4;
    const bool isHeavy = card->xiyoudu >= kRarest;
    const float height = own ? 60 : 40, step = own ? 40 : 20;
    CardItem& item = player.board.addCardAtWar(lane, card);
    // Read before the card is lifted, since the fall has to end at the spot that addCardAtWar gave
    // it.
    const Vec2 place = item.position();
    item.at(place + Vec2{0, height});
    item.shadow->setVisible(true);
    player.runTimeline(
        {Track{delay(0.5s), on(item, moveTo(0.1s, place + Vec2{0, step})), on(item, moveTo(0.1s, place))},
         Track{delay(0.6s), on(item, scaleTo(0.1s, 0.9f)), on(item.shadow, hide()), FightSound{"KaiPaoLuoDi"},
               call([&player, isHeavy] {
                   if (isHeavy) player.rock(rockThunder);
               }),
               on(item, scaleTo(0.07s, 1.05f)), on(item, scaleTo(0.05s, 1))},
         Track{delay(0.6s), dust(place, isHeavy ? 3 : 2.2f)}});
    // The scalings above end about 0.82s in (0.6 + 0.1 + 0.07 + 0.05), and this separate run holds
    // done until 1s. A longer fall needs a longer delay here too.
    player.runSeqs({delay(1s)}, std::move(done));
}

}  // namespace

// The order of the tests is the rule: a skill that goes for the lord, then an aimed card, then a
// tank that isn't charmed, then the card across, and the lord if none applies. With a tank in lane
// 2 and an aimed card in lane 4, a card entering lane 1 gets lane 4.
Place getTargetPos(const Board& board, Place lane, const CardData& card) {
    constexpr int kEnterSneak = 2;
    const int foe = Board::getOppositeType(lane.chair);
    for (const auto& skill : card.skills) {
        if (skill.id == kEnterSneak) return Place::lord(foe);
    }
    const auto& cards = board.controls[foe].cardsAtWar;
    // The lowest lane wins among several matches. An empty Place counts as false and means that
    // none matched.
    const auto first = [&](auto draws) {
        for (int stand = 1; stand <= kMaxCardsAtWar; ++stand) {
            if (cards[stand] && draws(*cards[stand])) return Place{foe, stand};
        }
        return Place{};
    };
    if (const Place aimed = first([](const Node& node) { return mark::has(node, mark::StateAimed); })) return aimed;
    const Place taunting =
        first([](const Node& node) { return mark::has(node, mark::shieldTank) && !mark::has(node, mark::StateCharm); });
    if (taunting) return taunting;

    const auto& across = cards[lane.stand];
    const bool meets = across && !mark::has(*across, mark::StateCharm) && !mark::has(*across, mark::StateInvisible);
    return meets ? Place{foe, lane.stand} : Place::lord(foe);
}

void changeWaitingToWar(SkillPlayer& player, Place lane, std::size_t index, Done done) {
    Board& board = player.board;
    auto& hand = board.controls[lane.chair].cardsWaiting;
    // Copied because the erase below destroys the entry, while the tracks still need its widget
    // and data. An index past the end throws here, before the hand is changed.
    const HandCard card = hand.at(index);
    hand.erase(hand.begin() + static_cast<std::ptrdiff_t>(index));
    if (card.widget) mark::remove(*card.widget, mark::flameBorder);

    const bool own = board.isPlayer(lane.chair);
    const Vec2 place = board.getFightPos(lane);
    const auto flash = own ? FrameAnimation("kapai_jinchang", 17, 1s, 2).at(place + Vec2{0, 44})
                           : FrameAnimation("dika_jinchang", 9, 0.6s, 2).at(place + Vec2{0, 40});
    // The card at war is created after 0.01s or 0.05s, while the old widget is still visible, so
    // both exist for a moment. done travels on to dropCard and thus covers the fall as well.
    player.runTimeline({Track{on(card.widget, moveTo(0.01s, place + Vec2{0, 40})), delay(own ? 0.3s : 0.2s),
                              on(card.widget, fadeOut(own ? 0.2s : 0.5s)), on(card.widget, removeSelf())},
                        Track{delay(own ? 0.01s : 0.05s), call([&player, lane, data = card.dataCard, done] {
                                  dropCard(player, lane, data, done);
                              })},
                        Track{delay(0.01s), FightSound{"KaPaiJinChang"}, FrameAnimation(flash).above(kSelectedCard)}});
}

void landCard(SkillPlayer& player, CardItem& card, Vec2 place, Done done) {
    // From 40 above its place the card sinks to 20 above in 0.15s and lands 0.1s later. The sound
    // and dust at 0.27s are timed to follow that landing at 0.25s.
    card.setPosition(place + Vec2{0, 40});
    player.runTimeline(
        {Track{FightSound{"KaPaiJinChang"}}, Track{delay(0.27s), FightSound{"KaiPaoLuoDi"}, dust(place)},
         Track{on(card, moveTo(0.15s, place + Vec2{0, 20})), on(card, moveTo(0.1s, place))},
         Track{delay(0.15s), on(card, scaleTo(0.1s, 1)), on(card.shadow, hide()), delay(0.02s),
               on(card, scaleTo(0.02s, 1.03f)), on(card, scaleTo(0.01s, 1)), call([card = Ref<CardItem>(card)] {
                   if (card) card->setOrder(kAtWarCard);
               })},
         Track{delay(0.1s), on(card.shadow, scaleTo(0.2s, 0.8f)), on(card.shadow, scaleTo(0s, 1))}},
        std::move(done));
}

}  // namespace shanhe

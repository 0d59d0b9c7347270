/*
 * Keeps the state of a battle being shown and turns a place, which is a chair and a stand, into
 * the node there and its position on the scene. The constructor sets up both sides from the start
 * parameters. Later calls complete card data with the rules and the force of its side, then put
 * cards on lanes or into hands, where `controls` keeps their widgets by chair.
 */
#include "battle/playback/Board.h"

#include "core/Game.h"
#include "core/Layout.h"
#include "rules/Rules.h"
#include "ui/Toast.h"
#include "ways/Fight.h"

namespace shanhe {
namespace {

/// Where the lanes stand, from the screen's centre.
constexpr float kLaneStep = 125, kMiddleLane = 35;
constexpr float kOwnLanes = -91, kOtherLanes = 95;

// Chairs count from 1, the list from 0: chair 2 reads entry 1.
SideData side(const FightParams& start, int chair) {
    const auto& force = start.dataFight[static_cast<std::size_t>(chair - 1)];
    return SideData(force.value());
}

}  // namespace

Board::Board(Game& game, Scene& scene, const FightParams& start)
    : game(game),
      scene(scene),
      chairs(start.chairs),
      msgheader(start.msgheader),
      dataFight{side(start, 1), side(start, 2)} {
    // The names come by role but the sides are kept by chair, so `chairs` has to translate.
    dataFight[chairs.player].name = start.names["player"].text();
    dataFight[chairs.enemy].name = start.names["enemy"].text();
    dataFight[chairs.player].isAuto = start.isauto;
}

CardItem* Board::getFightNode(Place place) const {
    if (!place) return nullptr;
    const SideControls& side = controls[place.chair];
    return place.isLord() ? side.hero.get() : side.cardsAtWar[place.stand].get();
}

// Lane 3 is the middle one, 35 right of the centre; lane 1 is two steps of 125 to its left, at 35
// - 250 = -215.
ink::Vec2 Board::getFightPos(Place place) const {
    if (!place) return {};
    const bool own = isPlayer(place.chair);
    if (place.isLord()) return layoutPos(354, own ? 298 : 1214, scene.size());
    const ink::Vec2 middle = ink::Rect{0, 0, scene.size().width, scene.size().height}.center();
    return middle +
           ink::Vec2{kMiddleLane + kLaneStep * static_cast<float>(place.stand - 3), own ? kOwnLanes : kOtherLanes};
}

SharedCard Board::cardOf(int chair, const Value& record) const {
    const CardRules& rules = game.rules.card;
    CardData card = CardData::from(record);
    // Level and star go onto the base record first, because the rules work out the rest from them
    // and from the side's force.
    CardRecord owned = rules.base(card.id);
    owned.lvl = card.lvl;
    owned.star = card.star;
    const CardInfo info = rules.info(owned, &dataFight[chair].force);
    card.profession = info.profession;
    card.xiyoudu = info.xiyoudu;
    card.jie = info.jie;
    card.isPaiweisai = msgheader == "pvprankroom" || msgheader == "pvpreplay";
    return shared(std::move(card));
}

CardItem& Board::addCardAtWar(Place lane, SharedCard card) {
    auto& item =
        scene.add<CardItem>(game, CARD_ATWAR, std::move(card)).at(getFightPos(lane)).above(zorder::fight::kAtWarCard);
    // The board picks cards up.
    item.block->setTouchEnabled(false);
    // This replaces the Ref of a former card, so whoever must remove that card has to fetch it
    // before this call.
    controls[lane.chair].cardsAtWar[lane.stand] = ink::Ref<CardItem>(item);
    return item;
}

void Board::toast(const std::string& words, ink::Seconds stay, int order) const {
    // Above the middle, where it is told whose turn it is.
    constexpr float kAboveBanner = 64;
    const ink::Vec2 at{getFightPos({chairs.player, 3}).x, scene.size().height / 2 + kAboveBanner};
    showErrorWindow(scene, words, {}, {.order = order, .at = at, .stay = stay});
}

ink::Node& Board::addWaitingCard(int chair, SharedCard card) {
    auto& hand = controls[chair].cardsWaiting;
    // Taken before the card joins the hand: the first gets kWaitingCard + 1, and each further one
    // lies above its left neighbour.
    const int order = zorder::fight::kWaitingCard + static_cast<int>(hand.size()) + 1;
    ink::Ref<ink::Node> widget;
    if (isPlayer(chair)) {
        auto& face = scene.add<CardItem>(game, CARD_SHOW_INFO, card).scaled(kScaleWaitingCard).above(order);
        face.block->setTouchEnabled(false);
        widget = face;
    } else {
        widget = scene.add<ink::Sprite>("dika.png").scaled(kScaleWaitingBack).above(order);
    }
    // The card is moved only here, since the face above still needs it. The caller sets the
    // widget's position.
    hand.push_back({widget, std::move(card)});
    return *widget;
}

}  // namespace shanhe

#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "battle/playback/Done.h"
#include "battle/playback/Place.h"
#include "core/ZOrders.h"
#include "nodes/Label.h"
#include "player/Force.h"
#include "rules/FightData.h"
#include "ui/Scene.h"
#include "widgets/CardItem.h"

namespace shanhe {

struct FightParams;
struct Game;

/// One side as the server described it.
struct SideData {
    explicit SideData(Force force) : force(std::move(force)) {}

    /// What the side owns: completes card records and shows its lord's equipment.
    Force force;
    std::string name;
    int cntDead = 0;
    bool isAuto = false;
    Lord hero{};
    Value equip{};
};

/// A card in a hand: the player's own is a CardItem, the opponent's a card's back.
struct HandCard {
    ink::Ref<ink::Node> widget;
    SharedCard dataCard;
};

/// One side as the player sees it. What left the board empties its Ref by itself.
struct SideControls {
    ByLane<ink::Ref<ink::Node>> trenches;
    ByLane<ink::Ref<CardItem>> cardsAtWar;
    /// From left to right.
    std::vector<HandCard> cardsWaiting;
    ink::Ref<CardItem> hero;
    ink::Ref<ink::Node> bgHero;
    ink::Ref<ink::Label> graveLabel;
};

/// A battle as it stands, and the places where it is shown. The scene fills it, the effects play on it, both for as
/// long as the battle lasts. Everything of a side is found by its chair.
class Board {
 public:
    Board(Game& game, Scene& scene, const FightParams& start);

    Game& game;
    Scene& scene;
    const Chairs chairs;
    /// The kind of battle, which names its messages.
    const std::string msgheader;

    ByChair<SideData> dataFight;
    ByChair<SideControls> controls;
    /// Every time of an effect is multiplied by this.
    double speedSkill = 1;
    ink::Ref<ink::Node> layerDark;
    /// The card under the player's finger.
    ink::Ref<CardItem> servantSelected;

    bool isPlayer(int chair) const { return chair == chairs.player; }
    /// The other side. Nobody sits opposite to nowhere.
    static int getOppositeType(int chair) { return chair == 1 ? 2 : chair == 2 ? 1 : 0; }

    /// The lord or the card that stands there, if any.
    CardItem* getFightNode(Place place) const;
    /// Where it stands or would stand.
    ink::Vec2 getFightPos(Place place) const;

    /// A card as the room describes it, with what its widget shows besides.
    SharedCard cardOf(int chair, const Value& record) const;

    /// Puts a card on a lane. What stood there stays on the scene, for whoever takes it away.
    CardItem& addCardAtWar(Place lane, SharedCard card);
    /// Adds a card to the right end of a hand: the player sees the faces of his own and the backs of the others.
    ink::Node& addWaitingCard(int chair, SharedCard card);

    /// Says something in passing, in the middle of the lanes.
    void toast(const std::string& words, ink::Seconds stay = ink::Seconds(0.3), int order = zorder::fight::kHint) const;

    // What the effects ask of the scene.

    /// Fans a side's hand out again.
    std::function<void(int chair, Done)> relayoutWaitingCards;
    /// Builds a side's lord from `dataFight` and lets him enter.
    std::function<void(int chair, Done)> onEmbattle;
};

}  // namespace shanhe

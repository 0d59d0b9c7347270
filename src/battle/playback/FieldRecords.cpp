/*
 * Plays the records that change who stands on the field: cards leave, enter or go back to the
 * hand, lords enter, and the graves are counted. A card that is replaced is mostly left standing
 * by `leave`, and `enter` fades it out once the new one has its lane. The skill or cause in the
 * record decides which effect is shown and whether the old card stays. `enterCard` and `enterLord`
 * also serve callers that have no such record.
 */
#include "battle/playback/FieldRecords.h"

#include "battle/playback/Groups.h"
#include "battle/playback/Look.h"
#include "battle/playback/Numbers.h"
#include "battle/playback/SetPieces.h"
#include "core/Game.h"
#include "rules/FightData.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

// Why a card leaves or enters, when no skill does it.

/// Both stay until the card that they become takes their lane.
constexpr int kMergeTarget = 4003, kMerged = 4004;
// This one goes at once and without an effect.
constexpr int kMergeSource = 4005;
/// Skills that put another card in a card's place, too.
constexpr int kHorsemen = 67;
/// This one has taken its victims away itself.
constexpr int kSacrifice = 10;

// Asked on leaving and on entering, so both halves of the change agree on the skills.
bool becomesSheep(int skill) {
    return skill == 68 || skill == 69 || skill == 85;
}

void leave(SkillPlayer& player, const FightRecord& record, Done done) {
    const Ref<CardItem> card(player.board.getFightNode(record.caster));
    constexpr std::array kStays{kMergeTarget, kMerged, kHorsemen, kSacrifice};
    // The old card is left on its lane here, where `enter` finds it. For the sacrifice, the cast
    // removes it.
    if (!card || record.caster.isLord() || std::ranges::find(kStays, record.sid) != kStays.end()) return;
    const Vec2 place = player.board.getFightPos(record.caster);
    if (record.sid == kMergeSource) return card->remove();
    if (becomesSheep(record.sid)) {
        const Look smoke{FrameAnimation("yaoshu_yan", 14, 0.8s, 2.5f).above(cardorder::moBuff), "YaoShuYan"};
        // The smoke covers the card but doesn't remove it; `enter` takes it away when the sheep
        // comes.
        return player.runSeqs(smoke.at(place + Vec2{6, 0}), done);
    }

    // `done` is held until the card is removed, so what follows finds the lane empty.
    const Done broken = player.then([card, done] {
        if (card) card->remove();
    });
    const Look shards{FrameAnimation("kapaisui", 18, 1s).above(kEffectAboveCard), "CardDead"};
    // The card is hidden at 0.8s, while the shards still fly for another 0.2s.
    player.runTimeline({shards.at(place + Vec2{4, 12}), Track{delay(0.8s), on(card, hide())}}, broken);
}

/// Soldiers are called, and the dead return.
void showEntrance(SkillPlayer& player, int cause, CardItem& card, const Done& done) {
    const auto onCard = [&](const Look& look) { player.runSeqs(look.on(&card), done); };
    const auto call = FrameAnimation("huanyou", 12, 0.8s, 2).above(kEffectAboveCard);
    switch (cause) {
        // Causes 61, 62 and 81 mark the card as a bing card, which `returnToHand` and the horsemen
        // ask about later.
        case 61:
        case 62: card.bingCard(); return onCard({call, "CardDead"});
        case 81: card.bingCard(); return onCard({call, "ZhaoHunShu"});
        case 80:
            return onCard({FrameAnimation("guizhen", 26, 1.5s, 2.3f).at({-14, 64}).above(kEffectAboveCard), "GuiZhen"});
        case 41: {
            const Look rebirth{FrameAnimation("chongsheng", 29, 1s, 2.5f).above(kCast), "JiaXueShangXian"};
            // Played at a point of the scene 100 above the card, not on the card like the other
            // looks.
            return player.runSeqs(rebirth.at(card.position() + Vec2{0, 100}), done);
        }
        case 0: return onCard({FrameAnimation("languang", 31, 0.8s, 2).above(kEffectAboveCard), "JingHuaShu"});
        // Other causes show nothing more than the card fading in.
        default: return;
    }
}

void enter(SkillPlayer& player, const FightRecord& record, Done done) {
    if (!record.caster) return;
    if (record.caster.isLord()) return enterLord(player, record.caster.chair, record.data, std::move(done));
    // Has to be read before `enterCard`, which puts the new card into the same lane's Ref.
    const Ref<CardItem> old(player.board.getFightNode(record.caster));
    CardItem& card = enterCard(player, record.caster, record.data["info"]);
    if (record.sid == kMerged) card.dataCard->isTransformer = true;
    if (becomesSheep(record.sid)) card.sheepCard();
    // Horsemen take over the mark of the card they replace.
    if (old && old->isBingCard && record.sid == kHorsemen) card.bingCard();
    // The old card fades for 0.15s under the new one and is then removed.
    if (old) player.runSeqs({on(old, fadeOut(0.15s)), on(old, removeSelf())}, done);
    showEntrance(player, record.sid, card, done);
}

void returnToHand(SkillPlayer& player, const FightRecord& record, Done done) {
    Board& board = player.board;
    const int chair = record.caster.chair;
    const Ref<CardItem> card(board.getFightNode(record.caster));
    if (!card || record.caster.isLord()) return;
    // Made before the next return, so a bing card, which adds nothing to the hand, still has the
    // hand fanned out and `done` passed on.
    const Done gone = player.then([&board, chair, done] { board.relayoutWaitingCards(chair, done); });
    if (card->isBingCard) return;

    SharedCard data;
    // The player's own card is built from the record. The opponent's is taken from the card on the
    // lane, with attack and health set back: one raised from 3 to 5 goes back with 3.
    if (board.isPlayer(chair)) {
        data = board.cardOf(chair, record.data["info"]);
    } else {
        data = shared(card->getCardData());
        data->attack = data->attackOrigin;
        data->hp = data->hpOrigin;
    }
    const Vec2 place = board.getFightPos(record.caster);
    Node& back = board.addWaitingCard(chair, std::move(data));
    back.setPosition(place);
    // The new widget waits unseen on the lane until 1s and is then raised above the others. The
    // hand is fanned out when the three tracks are over.
    back.setVisible(false);
    player.runTimeline(
        {Track{delay(1s), call([back = Ref<Node>(back)] {
                   if (back) back->setOrder(kSelectedCard);
               }),
               on(back, show()), delay(0.3s)},
         Track{delay(0.5s), FrameAnimation("tuidi", 13, 1s, 2).at(place).above(kDamage), on(card, hide())},
         Track{delay(1.6s), FightSound{"QuZhu"}, on(card, removeSelf())}},
        gone);
}

void setGraves(SkillPlayer& player, const FightRecord& record, Done) {
    // The counts are read by chair, and nobody waits for this step.
    for (const int chair : {1, 2}) updateGrave(player, chair, record.data["count"][chair].toInt());
}

void findNoTarget(SkillPlayer& player, const FightRecord& record, Done) {
    Board& board = player.board;
    // Said only when the player's own side finds no target.
    if (board.isPlayer(record.caster.chair)) board.toast(board.scene.text("zanwushifamubiao"));
}

}  // namespace

CardItem& enterCard(SkillPlayer& player, Place lane, const Value& info) {
    CardItem& card = player.board.addCardAtWar(lane, player.board.cardOf(lane.chair, info));
    // The fade is started on the card itself, so the speed of the battle is multiplied in here.
    card.fadeInCard(0.2s * player.board.speedSkill);
    card.setHpColor();
    card.setAttackColor();
    return card;
}

void enterLord(SkillPlayer& player, int chair, const Value& record, Done done) {
    SideData& side = player.board.dataFight[chair];
    LordFightData lord = makeFightData(record);
    side.hero = std::move(lord.hero);
    // A record without equipment leaves the side's former equipment as it is.
    if (!lord.equip.isNil()) side.equip = std::move(lord.equip);
    // Comes last because it builds the lord from the data stored above. It must have been set by
    // then, since calling an empty std::function throws.
    player.board.onEmbattle(chair, std::move(done));
}

// Enters each handler under the number of its record; `onRevive` also serves as the cast of skill
// 17.
void addFieldRecords(RecordHandlers& records) {
    records.insert({{4001, leave},
                    {4002, enter},
                    {4006, returnToHand},
                    {4007, onRevive},
                    {5000, setGraves},
                    {6000, findNoTarget}});
}

}  // namespace shanhe

/*
 * Plays the larger scenes of a battle: a melee blow, a card called back from the dead, a card
 * merging into another's place, and a side's cards breaking as its lord falls. Each builds
 * parallel tracks and gives done, or a callback that holds it, to the run that should let the
 * caller go on. The blow has two halves, the leap and strikeAndReturn, which share one Lunge so
 * that the way back undoes the way out.
 */
#include "battle/playback/SetPieces.h"

#include "ui/Toast.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

constexpr float opaque(int of255) {
    return static_cast<float>(of255) / 255;
}

/// On the scene, where somebody stands.
FrameAnimation at(Vec2 place, std::string_view name, int length, Seconds time, float scale = 1) {
    return FrameAnimation(name, length, time, scale).at(place).above(kEffectAboveCard);
}

// Makes the change of order a step of a track, so that it happens when the track reaches it. The
// node may have gone by then, hence the test.
Action setOrder(Ref<Node> node, int order) {
    return call([node = std::move(node), order] {
        if (node) node->setOrder(order);
    });
}

// A blow.

struct Lunge {
    Ref<CardItem> attacker;
    Vec2 way;
    /// Leans towards the one struck.
    float tilt;
};

Lunge lungeOf(const Board& board, CardItem& attacker, const FightRecord& record) {
    constexpr float kTilt = 4;
    const bool own = board.isPlayer(record.caster.chair);
    const Vec2 way = board.getFightPos(record.target) - board.getFightPos(record.caster);
    const auto& lane = board.controls[record.caster.chair].trenches[1];
    // The attacker stops half a lane's height short of the target's position. Lane 1 of his side
    // is the measure for all lanes; without it he goes the full way.
    const float shortOfTarget = lane ? lane->size().height / 2 : 0;
    // Straight ahead needs no tilt. Towards the right it is 4 for the player's own side and -4 for
    // the other, towards the left the reverse.
    const float tilt = way.x == 0 ? 0 : (way.x > 0) == own ? kTilt : -kTilt;
    return {Ref<CardItem>(attacker), way + Vec2{0, own ? -shortOfTarget : shortOfTarget}, tilt};
}

Track blow(const FightRecord& record, Vec2 place) {
    constexpr std::array kCritical{23, 18, 4, 3, 84};
    // One matching skill among the details is enough to change both the animation and the sound.
    const bool isCritical = std::ranges::any_of(record.attackdetails, [&](const FightRecord::Detail& detail) {
        return std::ranges::find(kCritical, detail.sid) != kCritical.end();
    });
    if (isCritical) return {at(place, "baoji", 10, 0.6s, 1.5f), FightSound{"LeiShen_Attack"}};
    return {at(place, "attack", 10, 0.5s, 1.3f), FightSound{"HouZi_Attack"}};
}

void strikeAndReturn(SkillPlayer& player, const FightRecord& record, const Lunge& lunge) {
    const bool own = player.board.isPlayer(record.caster.chair);
    // A blow at a lord shakes the board even with bDodge set; a blow at a card does so only if it
    // wasn't dodged.
    if (record.target.isLord()) {
        player.rock(rockAttackHero(own));
    } else if (!record.bDodge) {
        player.rock(rockAttack(own));
    }
    const auto& [card, way, tilt] = lunge;
    // The card may have gone during the leap, in which case an empty Ref takes the place of its
    // shadow.
    const Target shadow = card ? card->shadow : Ref<Sprite>();
    // Tilt and way are applied negated and relative, so the card returns to where it stood only if
    // the leap moved it by exactly these amounts.
    player.runTimeline({Track{on(card, rotateBy(0.4s, -tilt))},
                        Track{on(card, moveBy(0.4s, way * -1).ease(exponentialOut)), on(shadow, fadeTo(0.15s, 1)),
                              on(shadow, hide()), on(shadow, scaleTo(0.1s, 1))},
                        Track{delay(0.27s), on(shadow, scaleTo(0.18s, 0.8f))},
                        Track{delay(0.27s), on(card, scaleTo(0.18s, 1))},
                        blow(record, player.board.getFightPos(record.target))});
}

// A card comes back from the dead.

/// What the caster does, whether it helps or not. More may follow on the same track.
Track callBack(const Board& board, Place caster) {
    // For the other side the sign flips the effects: a scale of 2.5 becomes -2.5.
    const float up = board.isPlayer(caster.chair) ? 1 : -1;
    const Vec2 middle = board.scene.box().center();
    return {at(board.getFightPos(caster), "budabuxiaoshifa", 12, 0.5s, 2.5f * up),
            at(middle + Vec2{-40, 34}, "hun", 3, 0.2s).scaled(1, 2 * up).above(kSelectedCard)};
}

}  // namespace

void attackPhysicalStraight(SkillPlayer& player, const FightRecord& record, Done done) {
    CardItem* card = player.board.getFightNode(record.caster);
    if (!card || !record.target) return;
    const Lunge lunge = lungeOf(player.board, *card, record);
    // Both runs below share this, so the return waits for the leap as well as for the shadow.
    const Done struck = player.then([&player, record, lunge] { strikeAndReturn(player, record, lunge); });
    const Target shadow = card->shadow;
    // It draws back before it leaps.
    constexpr float kDrawBack = 18;
    // A step of 18 against the way: if the way is 360 long, the factor is -18 / 360 = -0.05. The
    // lower bound of 1 avoids a division by zero when the way has no length.
    const Vec2 back = lunge.way * (-kDrawBack / std::max(1.0f, lunge.way.length()));
    // The leap covers the way less the step back, so the two moves add up to exactly the way that
    // strikeAndReturn takes back.
    player.runTimeline(
        {Track{setOrder(card, kSelectedCard), on(card, scaleTo(0.4s, 1.1f)), on(card, rotateBy(0.07s, lunge.tilt))},
         Track{on(shadow, show()), on(shadow, fadeTo(0.4s, opaque(200)))},
         Track{delay(0.2s), on(card, moveBy(0.2s, back).ease(sineOut)),
               on(card, moveBy(0.06s, lunge.way - back).ease(sineIn)), setOrder(card, kAtWarCard)}},
        struck);
    player.runSeqs({on(shadow, scaleTo(0.2s, 1))}, struck);
    // The caller goes on after 0.3s, although the leap only ends at 0.2 + 0.2 + 0.06 = 0.46s. What
    // waits for done therefore begins while the card is still in motion.
    player.runSeqs({delay(0.3s)}, std::move(done));
}

void onRevive(SkillPlayer& player, const FightRecord& record, Done done) {
    Board& board = player.board;
    const int chair = record.caster.chair;
    const Value& info = record.data["info"];
    const bool isRefused = record.data.has("err");
    if (!record.caster) return;

    Track spell = callBack(board, record.caster);
    const Track sounds[] = {{FightSound{"BuDaBuXiao_ShiFa"}}, {delay(0.9s), FightSound{"FuHuo"}}};
    // The spell is played even when no card comes back. Only a record with err opens a window
    // afterwards; one that merely lacks info ends silently.
    if (isRefused || !info.isTable()) {
        const Done told = player.then([&board, isRefused, isFull = record.data["err"].text() == "fullwaiting", done] {
            const char* words = isFull ? "shoupaiyiman" : "meiyoukefuhuokapai";
            // The window's callback does nothing but hold done, which so lives on for as long as
            // the window keeps the callback.
            if (isRefused) showErrorWindow(board.scene, board.scene.text(words), [done] {}, {.order = zorder::kPopup});
        });
        player.runTimeline({spell, sounds[0], sounds[1]}, told);
        return;
    }

    const bool own = board.isPlayer(chair);
    const Vec2 place = board.scene.box().center() + Vec2{250, own ? -50.0f : 150.0f};
    // The card joins the hand right away but stays hidden at its place near the middle. The
    // spell's track reveals it, and relayoutWaitingCards arranges the hand once everything has
    // been shown.
    Node& card = board.addWaitingCard(chair, board.cardOf(chair, info));
    card.setPosition(place);
    card.setVisible(false);
    if (!own) card.setScale({0.65f, 0.7f});
    // Appended to the caster's own track, so the card appears after the effects there and stays in
    // view for 0.6s before the hand is arranged.
    spell.insert(spell.end(), {delay(0.1s), setOrder(card, kSelectedCard), on(card, show()), delay(0.6s)});
    const Done shown = player.then([&board, chair, done] { board.relayoutWaitingCards(chair, done); });
    player.runTimeline({spell, sounds[0], sounds[1],
                        Track{delay(0.9s), at(place + Vec2{-12, 36}, "revive", 9, 0.7s, 2).above(kSelectedCard)}},
                       shown);
}

void onMixCards(SkillPlayer& player, Place from, Place to, Done done) {
    Board& board = player.board;
    const Ref<CardItem> card(board.getFightNode(from));
    if (!card) return;
    if (card->shadow) card->shadow->setVisible(false);
    card->setScale(1);

    const Vec2 place = board.getFightPos(to);
    player.runTimeline(
        {Track{on(card, moveTo(0.1s, place)), FightSound{"HeTi1"},
               at(place + Vec2{-10, -4}, "heti_yihao", 14, 1s).above(kSelectedCard)},
         Track{delay(0.5s), on(card, scaleTo(0.2s, 1.5f))},
         Track{delay(1s), at(place + Vec2{-2, -10}, "heti_erhao", 19, 2s, 2).above(kHint), FightSound{"HeTi2"}}});
    // Runs apart from the timeline above because done is due once the card has faded, at 0.5 + 0.2
    // = 0.7s, while the second effect only starts at 1s. The card is faded but not removed here,
    // so a selection that still points to it is cleared.
    player.runSeqs({delay(0.5s), on(card, fadeOut(0.2s)), call([&board, card] {
                        if (board.servantSelected == card) board.servantSelected = {};
                    })},
                   std::move(done));
    player.rock(rockHeTi);

    // The field darkens beneath the cards.
    const auto& dark = board.layerDark;
    if (!dark) return;
    // Order 0 puts the layer low for the darkening, and the run's last step raises it to
    // kEffectAboveCard. The whole takes about 3.8s, and done doesn't wait for it.
    dark->setOrder(0);
    dark->setScale(2);
    player.runSeqs({delay(0.1s), on(dark, fadeTo(0.3s, opaque(180))), on(dark, fadeTo(0.2s, opaque(150))), delay(2.7s),
                    on(dark, fadeTo(0.5s, 0)), setOrder(dark, kEffectAboveCard)});
}

void onHeroDead(SkillPlayer& player, int chair, Done done) {
    AnimTimeline breaking;
    for (int lane = 1; lane <= kMaxCardsAtWar; ++lane) {
        const Place place{chair, lane};
        CardItem* card = player.board.getFightNode(place);
        if (!card) continue;
        // Two tracks for each card, so that it vanishes 0.47s into the 1s animation instead of
        // after it.
        breaking.push_back({at(player.board.getFightPos(place) + Vec2{4, 12}, "kapaisui", 18, 1s)});
        breaking.push_back({delay(0.47s), on(card, hide())});
    }
    // One sound serves all the cards together, and an empty field makes none.
    if (!breaking.empty()) breaking.push_back({delay(0.07s), FightSound{"CardDead"}});
    player.runTimeline(std::move(breaking), std::move(done));
}

}  // namespace shanhe

/*
 * Writes the server's numbers to cards and graves and floats the changes over the board. Health
 * and attack go through the card's own add functions, which report the change, and what a record
 * leaves out is filled from the card's present data. Each floating number is a hidden label on the
 * scene that timed tracks reveal and a final callback removes.
 */
#include "battle/playback/Numbers.h"

#include "base/Log.h"
#include "core/Layout.h"
#include "nodes/BitmapLabel.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

namespace {

/// A number over the board, hidden at first. Whoever shows it also takes it away.
BitmapLabel& addNumber(const Board& board, const std::string& font, const std::string& text, Vec2 place) {
    // Hidden because a track may begin with a wait; the show() in it reveals the number just
    // before it grows from this small scale.
    return board.scene.add<BitmapLabel>(font, text).at(place).scaled(0.2f).above(zorder::fight::kResult).hidden();
}

std::string gained(int change) {
    return join("+", change);
}

// The three values fall back separately: with only hp sent, base and maximum stay as the card has
// them. The result carries the changes that playAddHp displays.
CardItem::Change copyHp(CardItem& card, const FightRecord& record) {
    const CardData& now = card.getCardData();
    return card.addHp(
        {record.hp.value_or(now.hp), record.hpBase.value_or(now.hpOrigin), record.hpMax.value_or(now.hpMax)});
}

/// Some skills take their time before they hurt.
Seconds delayOfDamage(int skill) {
    switch (skill) {
        case 31:
        case 36: return 0.65s;
        case 7: return 0.5s;
        case 24:
        case kPoisonDamage: return 1.5s;
        default: return 0s;
    }
}

Seconds delayOfHealing(int skill) {
    return skill == 55 ? 1.5s : skill == 59 || skill == 60 ? 0.5s : 0s;
}

}  // namespace

void loseHp(SkillPlayer& player, Place target, const FightRecord& record, Done done) {
    const Board& board = player.board;
    // Held as a Ref and tested again later, since the health is only written when the track gets
    // there and the card may have left by then.
    const Ref<CardItem> card(board.getFightNode(target));
    if (!card) return;
    const Vec2 place = board.getFightPos(target);
    // The loss shown comes from damage and block, not from the change in health: 5 with 2 blocked
    // reads -3, 5 with 7 blocked reads -0.
    auto& number =
        addNumber(board, "hongse.fnt", join("-", std::max(0, record.damage - record.block)), place + Vec2{0, 10});
    // The body never uses done; capturing it keeps it alive as long as this callback, and so until
    // the number is taken away.
    const Done over = player.then([&number, done] { number.remove(); });
    const Seconds wait = delayOfDamage(record.sid);
    player.runTimeline({Track{delay(wait), on(number, sequence({show(), scaleTo(0.07s, 0.7f), scaleTo(0.04s, 0.3f),
                                                                scaleTo(0.1s, 0.5f), delay(0.1s), fadeOut(0.4s)}))},
                        Track{on(number, sequence({delay(0.31s), moveTo(0.4s, place + Vec2{0, 30})}))},
                        Track{delay(wait), call([card, record] {
                                  if (card) copyHp(*card, record);
                              })}},
                       over);
}

void playAddHp(SkillPlayer& player, Place place, const FightRecord& record, Done done) {
    constexpr int kLamp = 16;
    const Board& board = player.board;
    CardItem* card = board.getFightNode(place);
    if (!card) return;
    // Unlike in loseHp, the health is written at once, and only the number waits.
    const auto [hp, hpMax] = copyHp(*card, record);
    // Without a gain nothing is shown, except for buff 16, where an unchanged health still reads
    // +0.
    if (hp <= 0 && hpMax <= 0 && record.buf != kLamp) return;

    const Vec2 start = board.getFightPos(place) + Vec2{0, 6};
    // A raised maximum takes precedence: if hp grows by 3 and hpMax by 2, only +2 appears, in the
    // font for the maximum.
    auto& number = hpMax > 0 ? addNumber(board, "lanse.fnt", gained(hpMax), start)
                             : addNumber(board, "lvse.fnt", gained(hp), start);
    const Done over = player.then([&number, done] { number.remove(); });
    const Seconds wait = delayOfHealing(record.sid);
    player.runTimeline(
        {Track{delay(wait), on(number, sequence({delay(0.05s), show(), scaleTo(0.04s, 0.5f), moveBy(0.8s, {0, 30})}))},
         Track{delay(wait), on(number, sequence({delay(0.6s), fadeOut(0.3s)}))}},
        over);
}

int addAttack(SkillPlayer& player, const FightRecord& record) {
    const Place place = record.affected();
    CardItem* card = player.board.getFightNode(place);
    if (!card || place.isLord()) return 0;
    const CardData& now = card->getCardData();
    // The record holds the new totals, not a difference. The card works out the difference, which
    // is what playAddAttack takes as its change.
    return card->addAttack(record.attack.value_or(now.attack), record.attackOrigin.value_or(now.attackOrigin));
}

void playAddAttack(SkillPlayer& player, Place place, int change, Done done) {
    if (change == 0 || !place.isLane()) return;
    const Vec2 lane = player.board.getFightPos(place);
    const bool gain = change > 0;
    // A loss brings its own minus sign, so only a gain gets a prefix. Gains rise from 10 to 30
    // above the lane, losses sink from 20 above to 30 below.
    auto& number = gain ? addNumber(player.board, "huangse.fnt", gained(change), lane + Vec2{0, 10})
                        : addNumber(player.board, "zise.fnt", join(change), lane + Vec2{0, 20});
    const Done over = player.then([&number, done] { number.remove(); });
    player.runTimeline(
        {Track{on(number, sequence({show(), scaleTo(0.2s, 0.5f), delay(0.1s), fadeOut(0.4s)}))},
         Track{on(number, sequence({delay(0.3s), moveTo(0.4s, lane + Vec2{0, gain ? 30.0f : -30.0f})}))}},
        over);
}

void updateGrave(SkillPlayer& player, int chair, int count, Done done) {
    Board& board = player.board;
    // cntDead is the count last shown, so a record that repeats it plays no animation.
    if (board.dataFight[chair].cntDead == count) return;
    const Vec2 grave =
        board.isPlayer(chair) ? layoutPos(307, 630, board.scene.size()) : layoutPos(300, 910, board.scene.size());
    player.runSeqs(
        {FrameAnimation("fenmu", 14, 1s, 2).at(grave).above(zorder::fight::kSelectedCard), call([&board, chair, count] {
             board.dataFight[chair].cntDead = count;
             if (const auto& label = board.controls[chair].graveLabel) label->setText(std::to_string(count));
         })},
        done);
}

}  // namespace shanhe

/*
 * Takes states and buffs off a card. Codes in the table just lose their named child at once, while
 * the rest go through a switch, because they end with an animation, lie on the scene or bring
 * another mark back into view. Codes found in neither are ignored.
 */
#include "battle/playback/Removals.h"

#include "battle/playback/Entrance.h"
#include "battle/playback/Marks.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

/// What shows a state or buff, where nothing else has to happen as it goes.
const std::map<int, std::string_view> kMarks{
    {10300, "juesi_jian"},      {10800, mark::StateFreezed}, {10900, mark::StateConfused},
    {11100, mark::StateAimed},  {11200, mark::StateHuo},     {11300, "bingpo_xiao"},
    {11600, mark::StatePoison}, {11800, mark::StateSeal},    {12100, "mianyi"},
    {12200, "baoqi"},           {13000, "bingpo"},           {13100, "juesi_dun"},
    {16, mark::StateMingDeng},
};

constexpr int kCharm = 10700, kUncovered = 11900;
constexpr int kInvincible = 3, kGuarded = 20, kShield = 21;

void endCharm(SkillPlayer& player, CardItem& card, Done done) {
    mark::remove(card, mark::StateCharm);
    player.runSeqs({FrameAnimation("meihuo_yichu", 13, 0.6s).on(card).above(kEffectAboveCard), FightSound{"MeiHuo"}},
                   std::move(done));
}

void breakShield(SkillPlayer& player, CardItem& card, const Done& done) {
    // The mark goes at 0.15s, halfway through the 0.3s animation, so that the animation covers its
    // disappearance.
    player.runTimeline({Track{FrameAnimation("yichu", 10, 0.3s, 2.5f).on(card).above(kEffectAboveCard)},
                        Track{delay(0.15s), call([card = Ref<CardItem>(card)] {
                                  if (card) mark::remove(*card, mark::StateHuDun);
                              })}},
                       done);
}

void hideAgain(CardItem& card) {
    embattleInvisible(card);
    if (Node* sneaks = card.child(mark::StateSneak)) sneaks->setVisible(true);
}

// Only the removals with an animation pass done on; the others take effect at once and don't hold
// it.
void removeBuff(SkillPlayer& player, CardItem& card, int code, const Done& done) {
    Scene& scene = player.board.scene;
    // The table is asked first, so a code listed there never reaches the switch. One that needs
    // more than losing its mark must stay out of the table.
    if (const auto found = kMarks.find(code); found != kMarks.end()) return mark::remove(card, found->second);
    switch (code) {
        case kCharm: return endCharm(player, card, done);
        case kUncovered: return hideAgain(card);
        case kGuarded: return mark::remove(scene, mark::StateHuZhu);
        case kInvincible:
            // The same code means a mark on the scene for a lord, but a shield on the card itself
            // for others.
            if (card.typeCard == CARD_HERO) return mark::remove(scene, mark::StateWuDi);
            return breakShield(player, card, done);
        case kShield: return breakShield(player, card, done);
        default: return;
    }
}

}  // namespace

void removeBuffs(SkillPlayer& player, const FightRecord& record, Done done) {
    CardItem* card = player.board.getFightNode(record.caster);
    if (!card) return;
    // A rmstate that was sent decides alone, even when empty: an empty one beside a rmbuf of 16
    // removes nothing.
    for (const int code : record.rmstate.value_or(record.rmbuf)) removeBuff(player, *card, code, done);
}

}  // namespace shanhe

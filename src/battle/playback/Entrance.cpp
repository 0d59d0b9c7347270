/*
 * Plays how lords and cards appear at the start and how a lord speaks, and sets the marks of
 * sneaking and invisible cards. The steps with an end pass a Done on to the player; the marks stay
 * and have none.
 */
#include "battle/playback/Entrance.h"

#include "battle/playback/Marks.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

void embattleHero(SkillPlayer& player, int chair, Done done) {
    const Board& board = player.board;
    const bool own = board.isPlayer(chair);
    const Vec2 place = board.getFightPos(Place::lord(chair));
    const Target lord = board.getFightNode(Place::lord(chair));
    // The lord shows 0.6s after the light starts: at 1.31s for the player's own, at 0.8s for the
    // other. He is put in place before he is shown.
    const Seconds wait = own ? 0.71s : 0.2s;
    player.runTimeline({Track{delay(wait), FightSound{own ? "Player_in" : "EnemyHeroIn"},
                              FrameAnimation("enemyin", 19, 1s, 2.2f).at(place + Vec2{0, 14}).above(kEffectAboveCard)},
                        Track{delay(wait + 0.6s), on(lord, sequence({ink::place(place), show()}))}},
                       done);
}

void embattleCardAtWar(SkillPlayer& player, Place lane, Done done) {
    player.runSeqs({FightSound{"QingXingZhou"}, FrameAnimation("languang", 31, 0.8s, 2).on(lane)}, done);
}

void sayHero(SkillPlayer& player, Node& bubble, Done said, Done gone) {
    // Runs when the bubble has grown and stood, 1.4s in all. It holds `said`, which is let go once
    // the fade has been started; `gone` waits for the fade itself.
    const Done fades = player.then(
        [&player, bubble = Ref<Node>(bubble), said, gone] { player.runSeqs({on(bubble, fadeOut(0.8s))}, gone); });
    player.runSeqs({on(bubble, sequence({scaleTo(0.2s, 1), scaleTo(0.1s, 0.8f), scaleTo(0.1s, 0.9f), delay(1s)}))},
                   fades);
}

void embattleSneak(SkillPlayer& player, Place lane) {
    constexpr int kFrames = 16;
    // An older mark goes first, so that a second call doesn't leave two loops on the card.
    if (CardItem* card = player.board.getFightNode(lane)) mark::remove(*card, mark::StateSneak);
    player.runSeqs({FrameAnimation(mark::StateSneak, kFrames, 1.5s).on(lane).at({0, 6}).above(kCast).looping()});
}

void embattleInvisible(CardItem& card) {
    // It may still be fading in.
    card.stopActions();
    card.setOpacity(140.0f / 255);
    // The group is empty and serves as a named mark; the check keeps it single.
    if (!mark::has(card, mark::StateInvisible)) card.add<Group>().named(std::string(mark::StateInvisible));
}

}  // namespace shanhe

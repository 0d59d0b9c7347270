/*
 * Shows the seconds left in the turn and the players' rank flags. begin() creates the label and
 * then has ticktack() compare the turn's end with the user's clock once a second.
 */
#include "battle/TurnTimer.h"

#include "battle/FightingScene.h"
#include "core/Game.h"
#include "player/User.h"
#include "ui/Ui.h"

namespace shanhe {

void TurnTimer::begin() {
    const Size screen = fight_.size();
    auto& panel = fight_.add<Sprite>("fight-timer.png").at(screen.width / 2 + 292, screen.height - 50);
    panel.add<Sprite>("daojishi-shalou.png").at(24, 25).run(forever(rotateBy(1s, 180)));
    labelTimer_ = panel.add<Label>("--", 18).outlined(1, kBlack).at(60, 25).named("timer");
    fight_.every(1s, [this] { ticktack(); });
    for (const int chair : {1, 2}) {
        if (const Value& rank = fight_.start.duanwei[chair]; !rank.isNil()) addFlag(chair, rank.toInt());
    }
}

void TurnTimer::ticktack() {
    const auto& turn = fight_.whoseTurn;
    const auto& timers = fight_.timers;
    if ((turn != 1 && turn != 2) || !timers[turn]) return labelTimer_->setText("--");
    // While bPopupReset is set, the player's own end counts, whoever's turn it is. That one may be
    // missing although the turn's was checked above, so 0 stands in for it.
    const auto ends = timers[fight_.bPopupReset ? fight_.board.chairs.player : turn];
    const std::int64_t left = ends.value_or(0) - fight_.game.user.ostime();
    // Keeps two digits: 9 becomes "09" and 0 is still shown as "00".
    if (left >= 0) return labelTimer_->setText((left < 10 ? "0" : "") + std::to_string(left));
    labelTimer_->setText("--");
    // With the time past, a drag in progress is broken off; this repeats with each tick until a
    // new end is set.
    fight_.drag.cancel();
}

void TurnTimer::addFlag(int chair, int rank) {
    constexpr int kLegend = 1;
    const bool own = fight_.board.isPlayer(chair);
    const Vec2 place = fight_.box().center() + Vec2{-330, own ? -80.0f : 60.0f};
    // Rank 1 has its own picture and a word instead of a number. The others show one less than
    // their value, so 2 reads "1".
    auto& flag =
        fight_.add<Sprite>(join(own ? "zhanqi-hong" : "zhanqi-lan", rank == kLegend ? 2 : 1, ".png")).at(place);
    flag.add<Label>(rank == kLegend ? fight_.text("chuanshuo") : std::to_string(rank - 1), 20)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .shrunkTo(44)
        .at(flag.size().width / 2, 36);
}

}  // namespace shanhe

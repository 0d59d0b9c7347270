/*
 * Holds the chosen battle speed as a step counted from 1, and passes its time to the board and its
 * picture to the button. begin() must come before a speedup() without a step, which reads the
 * current one. store() writes the step back to the account.
 */
#include "battle/SpeedDial.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "player/Accounts.h"
#include "player/BattleSpeeds.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

const FightSpeed* row(int step) {
    // Step 1 is row 0. Step 0 wraps around to a huge index and so gives null, like a step past the
    // end.
    const auto place = static_cast<std::size_t>(step - 1);
    return place < kFightSpeeds.size() ? &kFightSpeeds[place] : nullptr;
}

}  // namespace

void SpeedDial::begin(Button& button) {
    button_ = Ref<Button>(button);
    speedCur_ = board_.game.accounts.getSpeed();
    apply();
}

void SpeedDial::speedup(std::optional<int> step) {
    const Accounts& accounts = board_.game.accounts;
    const int highest = accounts.getMaxSpeed();
    if (step) {
        speedCur_ = step;
    } else {
        // The step may stand one above the highest after a locked speed was told. With 2 as the
        // highest, a tap at 2 moves to 3 and tells what opens it, while board and button stay at
        // 2; the next tap finds 3 and goes back to the lowest.
        speedCur_ = *speedCur_ > highest ? accounts.getMinSpeed() : *speedCur_ + 1;
    }
    if (*speedCur_ > highest) {
        // If the table has no valid row there, nothing is told and the choice wraps to the lowest
        // at once.
        if (const auto* next = row(highest + 1); next && next->valid) return tellLocked(highest + 1);
        speedCur_ = accounts.getMinSpeed();
    }
    apply();
}

void SpeedDial::apply() {
    // The step must have a row in the table, as the result of row() isn't tested here.
    board_.speedSkill = row(*speedCur_)->time;
    const std::string picture = join("zd-sudu", *speedCur_, ".png");
    if (button_)
        button_->setLook({.normal = picture, .pressed = picture, .disabled = {}, .stretched = false, .size = {}});
}

void SpeedDial::tellLocked(int step) const {
    const FightSpeed& speed = *row(step);
    const Texts& texts = board_.game.texts;
    const bool byLevel = speed.level > 0, byVip = speed.vip > 0;
    if (!byLevel) return board_.toast(texts.getLanguage("vipjiesuobeisu", {{"vip", speed.vip}, {"rank", speed.rank}}));
    // A speed with both conditions names the two together, unless the channel hides VIP; then only
    // the level is told.
    const bool tellsVip = byVip && !board_.game.channel.hidesVip();
    const std::string level =
        tellsVip ? texts.getLanguage("viphuolvl", {{"vip", speed.vip}, {"lvl", speed.level}}) : join(speed.level);
    board_.toast(texts.getLanguage("jijiesuobeisu", {{"lvl", level}, {"rank", speed.rank}}));
}

void SpeedDial::announceUnlocked() {
    Accounts& accounts = board_.game.accounts;
    const auto step = accounts.getUnlockSpeed();
    if (!step || *step <= kNormalSpeed) return;
    accounts.setUnlockSpeed();

    Scene& scene = board_.scene;
    auto& box = scene.add<NineSlice>("assert.png", Size{190, 60})
                    .at(layoutPos(1702, 438, scene.size()))
                    .above(zorder::fight::kHint);
    box.add<Label>(board_.game.texts.getLanguage("zhandoubeisukaiqi", {{"rank", row(*step)->rank}}), 20)
        .shrunkTo(150)
        .at(82, 30);
    box.add<Sprite>("shangjiantou.png").scaled(0.6f).at(170, 30);
    box.run(sequence({delay(2s), fadeOut(1s), removeSelf()}));
    speedup(step);
}

void SpeedDial::store() const {
    if (!speedCur_) return;
    // Brings a step left one above the highest back to it, so a locked speed isn't stored.
    board_.game.accounts.setSpeed(std::min(*speedCur_, board_.game.accounts.getMaxSpeed()));
}

}  // namespace shanhe

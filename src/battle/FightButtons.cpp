/*
 * Builds the buttons beside the board from one static table and carries the end of a turn from a
 * tap to the room. addPiles has to run before addOthers, since the tallies that addOthers hangs up
 * are children of the two piles. endTurn tells the room, locks the fight and starts patience_;
 * runAhead or beginTurn stops that timer, and if neither comes in time, takeBack gives the turn
 * back. hasBegun_ bars the begin button and the lords' buttons by way of enableBtns, while
 * switching_ marks a change of auto play that the room hasn't answered yet.
 */
#include "battle/FightButtons.h"

#include "battle/FightingScene.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Features.h"
#include "ui/Ui.h"

namespace shanhe {

using namespace zorder::fight;

// One row of the table. The tap is a plain function pointer, so its lambda can capture nothing and
// gets the fight as its argument.
struct FightButtons::Entry {
    Index index;
    const char* normal;
    const char* pressed;
    const char* disabled;
    Vec2 fromMiddle;
    float scale;
    void (*tap)(FightingScene&);
};

// The two piles must stay first, because addPiles stops at the first row above kOtherPile. The
// rows may call private methods such as begin, as the table is itself a member of the class.
const FightButtons::Entry FightButtons::kEntries[] = {
    {kOwnPile,
     "xiahufu-di.png",
     "",
     "",
     {415, -256},
     1,
     [](FightingScene& fight) { fight.board.toast(fight.text("nibuduishengyuka")); }},
    {kOtherPile,
     "zd-shengyu.png",
     "",
     "",
     {415, 263},
     1,
     [](FightingScene& fight) { fight.board.toast(fight.text("difangbuduishengyu")); }},
    {kOtherGrave,
     "zhenwang-lan.png",
     "",
     "",
     {-408, 70},
     1,
     [](FightingScene& fight) { fight.board.toast(fight.text("difangzhenwangkapai")); }},
    {kOwnGrave,
     "zhenwang-hong.png",
     "",
     "",
     {-408, -70},
     1,
     [](FightingScene& fight) { fight.board.toast(fight.text("nidezhenwangkapai")); }},
    {kChat, "zhandou_liaotian.png", "", "", {-306, -294}, 1, [](FightingScene& fight) { fight.onPvpChatMenu(); }},
    {kMenu, "plus.png", "plusSel.png", "plusSel.png", {-438, 0}, 1, [](FightingScene& fight) { fight.onExpandMenu(); }},
    {kBegin,
     "zdcj-kaishi.png",
     "fight-beginSel.png",
     "fight-beginDisable.png",
     {431, -16},
     1,
     [](FightingScene& fight) { fight.buttons.begin(); }},
    {kSpeed, "zd-sudu9.png", "", "", {446, -163}, 0.4f, [](FightingScene& fight) { fight.speed.speedup(); }},
    {kAuto, "niu-shoudongzhandou.png", "", "", {422, 171}, 1, [](FightingScene& fight) { fight.buttons.switchAuto(); }},
};

// Index has gaps at 7 and 10, and addOthers leaves out kChat in a room without chat: such slots
// stay empty. An index outside 0 to 11 throws, since at() checks the range.
Button* FightButtons::button(int index) const {
    return btnsArr_.at(static_cast<std::size_t>(index)).get();
}

Button& FightButtons::add(const Entry& entry) {
    auto& button = fight_.add<Button>(fight_.game, ButtonLook{entry.normal, entry.pressed, entry.disabled, false, {}});
    button.at(fight_.box().center() + entry.fromMiddle).scaled(entry.scale).named(join("btn", entry.index));
    // The tap holds a reference to the row, not a copy, so add must only be given rows that
    // outlive the button, as those of the static table do.
    button.onTap([this, &entry] { entry.tap(fight_); });
    btnsArr_[entry.index] = Ref<Button>(button);
    return button;
}

void FightButtons::addPiles() {
    const Chairs& chairs = fight_.board.chairs;
    for (const Entry& entry : kEntries) {
        if (entry.index > kOtherPile) break;
        auto& pile = add(entry);
        const bool own = entry.index == kOwnPile;
        const Vec2 middle = pile.box().center();
        pile.add<Label>(fight_.text("kashu"), 18).tinted({190, 176, 150}).outlined(1, kBlack).at(middle - Vec2{0, 24});
        // Kept by chair and not by side, so that setPile can be called with a chair's number
        // whichever of the two the player sits in.
        pileLabels_[own ? chairs.player : chairs.enemy] =
            pile.add<BitmapLabel>("fntForCard.fnt", "0").at(middle + Vec2{0, 8});
    }
}

void FightButtons::addOthers() {
    const Chairs& chairs = fight_.board.chairs;
    for (const Entry& entry : kEntries) {
        if (entry.index <= kOtherPile || (entry.index == kChat && !fight_.room.hasChat)) continue;
        auto& button = add(entry);
        if (entry.index != kOtherGrave && entry.index != kOwnGrave) continue;
        const int chair = entry.index == kOwnGrave ? chairs.player : chairs.enemy;
        // The number starts at cntDead as it stands now, not at 0 like that of the piles, and the
        // label is kept by the board's controls instead of this class.
        fight_.board.controls[chair].graveLabel =
            button.add<Label>(std::to_string(fight_.board.dataFight[chair].cntDead), 18)
                .outlined(1, kBlack)
                .at(button.box().center() + Vec2{20, 1});
    }
    auto& begin = *button(kBegin);
    labelBegin_ = begin.add<Label>("", 20).outlined(1, kBlack).at(begin.box().center() - Vec2{0, 40});
    if (Button* automatic = this->button(kAuto)) {
        const Vec2 corner = automatic->box().center() + Vec2{40, 16};
        addLock(fight_, *automatic, corner, "fuben_auto", 0.7f);
    }
    // Both tallies must hang before updateKindling, which gives up at the first empty half.
    addTally(1);
    addTally(2);
    updateKindling();
    updateAutoBtn();
    enableBtns(false);
}

// The side is 1 for the player's pile and 2 for the other one. It serves as the button's index, as
// a part of the picture's name and, less one, as the row of spritesKindling_: side 2 with i at 1
// gives fight-kindlings-2-1.png, kept in row 1, column 0.
void FightButtons::addTally(int side) {
    Button& pile = *button(side);
    for (int i = 1; i <= kKindlings; ++i) {
        const std::string name = join("fight-kindlings-", side, "-", i);
        auto& half = pile.add<Sprite>(name + ".png").at(pile.box().center());
        half.add<Sprite>(name + "_0.png").at(65, 68).named("effect").run(forever(sequence({fadeIn(1s), fadeOut(1s)})));
        spritesKindling_[static_cast<std::size_t>(side - 1)][static_cast<std::size_t>(i - 1)] = half;
    }
}

void FightButtons::setPile(int chair, int cards) {
    // Until addPiles has run there is no label, and the number is dropped.
    if (pileLabels_[chair]) pileLabels_[chair]->setText(std::to_string(cards));
}

void FightButtons::updateKindling() {
    for (const int chair : {1, 2}) {
        const bool moves = chair == fight_.whoseTurn;
        int number = 0;
        for (const auto& half : spritesKindling_[fight_.board.isPlayer(chair) ? 0 : 1]) {
            if (!half) return;
            // Halves are counted from 0: with nKindlings at 2, numbers 0 and 1 are shown and later
            // ones hidden.
            half->setVisible(number++ < fight_.nKindlings[chair]);
            half->child("effect")->setVisible(moves);
        }
    }
}

void FightButtons::updateAutoBtn() {
    Button* button = this->button(kAuto);
    if (!button) return;
    button->setVisible(!fight_.room.ispvp && !fight_.start.bObserver);
    const bool automatic = fight_.board.dataFight[fight_.board.chairs.player].isAuto;
    const std::string picture = automatic ? "fight-bgSkip.png" : "niu-shoudongzhandou.png";
    // The look is replaced only when the picture really changes; the title is set each time.
    if (button->look().normal != picture) button->setLook({.normal = picture, .stretched = false});
    button->titled(fight_.text(automatic ? "zhandoushoudong" : "zidong"));
}

void FightButtons::updateBeginBtn() {
    Button* button = this->button(kBegin);
    if (!button) return;
    const bool own = fight_.board.isPlayer(fight_.whoseTurn);
    // In the player's own turn, state 3 shows fight-begining.png and bars the button, while 1 and
    // 2 ask for it to be enabled. In the opponent's turn it is barred in all three. Other states
    // leave the button as it was and only the words below it change.
    if (const int state = fight_.m_gamestate; state >= 1 && state <= 3) {
        ButtonLook look = button->look();
        look.disabled = own && state == 3 ? "fight-begining.png" : "fight-beginDisable.png";
        if (look.disabled != button->look().disabled) button->setLook(look);
        enableBtns(own && state != 3);
    }
    labelBegin_->setText(fight_.text(own ? "wofang" : "duifang"));
    labelBegin_->setColor(own ? Color{237, 208, 150} : Color{184, 184, 184});
}

void FightButtons::enableBtns(bool enable) {
    Button* button = this->button(kBegin);
    if (!button) return;
    // A wish to enable can be refused here, a wish to disable can't. The lords' buttons share the
    // answer, so they are never enabled here while the begin button is barred.
    enable = enable && !fight_.start.bObserver && !hasBegun_;
    fight_.lords.setButtonsEnabled(enable);
    button->setEnabled(enable);
}

void FightButtons::beginTurn() {
    patience_.stop();
    // Has to be cleared before updateBeginBtn, whose call of enableBtns would otherwise still be
    // refused.
    hasBegun_ = false;
    updateKindling();
    updateBeginBtn();
}

void FightButtons::runAhead() {
    patience_.stop();
    hasBegun_ = true;
    enableBtns(false);
}

void FightButtons::begin() {
    if (fight_.teach.askFire()) endTurn("begin");
}

void FightButtons::wake() {
    const bool isAuto = fight_.board.dataFight[fight_.board.chairs.player].isAuto;
    // A locked fight or an unanswered switch of auto play holds the computer back, so that it
    // doesn't end a turn that is already given up or about to be the player's own.
    if (fight_.start.waitsForWake && isAuto && !fight_.isLocked && !switching_.running()) endTurn("wake");
}

void FightButtons::endTurn(const char* command) {
    // A card that waits for its turn to be sent still belongs to this one.
    fight_.drag.sendDropped();
    // If the room can't be told, nothing is locked and no timer starts: the turn simply goes on.
    if (!fight_.tellRoom(command)) return;
    // Stops patience_, so it must come before the new timer is set below.
    runAhead();
    fight_.isLocked = true;
    patience_ = fight_.after(kRoomPatience, [this] { takeBack(); });
}

void FightButtons::takeBack() {
    beginTurn();
    fight_.updatelock();
    fight_.teach.takeBack();
}

void FightButtons::switchAuto() {
    // The room is told last, so a pending switch or a locked function sends nothing.
    if (switching_.running() || !checkOpenFunc(fight_, "fuben_auto") || !fight_.tellRoom("auto")) return;
    // Nothing happens when this timer runs out; only its running counts. Until endSwitch or the
    // end of kRoomPatience it bars a second tap and keeps wake from ending the turn.
    switching_ = fight_.after(kRoomPatience, [] {});
}

}  // namespace shanhe

/*
 * Holds the battle lessons as constant tables and finds the one that belongs to a battle. A
 * BattleScript joins two numbers, the buttons to hide and a list of steps; a step has its cue,
 * pause, voice, words and task. Through `opens` and `decorate` a step can name one of the
 * functions in the upper half, which show the piles or draw rings and frames into the bubble.
 * Those functions read places from the live scene when they are called, so what they point at must
 * be there by then.
 */
#include "battle/teach/BattleScript.h"

#include <algorithm>

#include "battle/FightingScene.h"
#include "tutorial/Targets.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using enum Cue::Kind;
using Task = TeachStep::Task;

// What steps point at, wherever it stands.

Action blinking(Seconds time) {
    // `time` is one way: 1.5s gives a blink of 3s.
    return forever(sequence({fadeOut(time), fadeIn(time)}));
}

void circle(FightingScene& fight, Node& bubble, int button) {
    constexpr float kRoom = 1.15f;
    const Rect box = fight.buttons.button(button)->boxOnScreen();
    auto& ring = bubble.add<Sprite>("xsjc_1.png").at(box.center());
    // Sized by width alone: a button 100 wide and a ring picture 50 wide give a scale of 100 *
    // 1.15 / 50 = 2.3.
    ring.scaled(box.width * kRoom / ring.size().width).run(blinking(1.5s));
    const Vec2 beside{box.x - 40, box.center().y};
    bubble.add<Sprite>("shangjiantou.png")
        .rotated(90)
        .at(beside)
        .run(forever(sequence({moveTo(0.6s, beside + Vec2{10, 0}), moveTo(0.6s, beside)})));
}

void frame(Node& bubble, const Rect& box) {
    constexpr float kMargin = 8;
    bubble.add<NineSlice>("shengji_kuang.png", Size{box.width + 2 * kMargin, box.height + 2 * kMargin})
        .at(box.center())
        .run(blinking(1.5s));
}

void showPiles(FightingScene& fight) {
    // Nothing has been dealt yet. The opponent's cards stand on the field.
    const int own = fight.board.chairs.player;
    const Force& force = fight.board.dataFight[own].force;
    // The number on the player's own pile is set here to the size of the attacking team; the
    // opponent's number is left as it is.
    fight.buttons.setPile(own, static_cast<int>(force.getTeamCard(force.getAttackTeamNO()).size()));
    for (const int pile : {FightButtons::kOwnPile, FightButtons::kOtherPile}) {
        Button& button = *fight.buttons.button(pile);
        // This lesson's script lists kOtherPile among its hidden buttons, so it has to be made
        // visible before the next step circles it.
        button.setVisible(true);
        button.setScale(2);
        button.run(scaleTo(0.5s, 1));
    }
}

void circlePiles(FightingScene& fight, Node& bubble) {
    circle(fight, bubble, FightButtons::kOwnPile);
    circle(fight, bubble, FightButtons::kOtherPile);
}

void circleOwnPile(FightingScene& fight, Node& bubble) {
    circle(fight, bubble, FightButtons::kOwnPile);
}

/// Nothing is left on the opponent's lanes, in his hand above them and in his pile.
void frameEmptyLanes(FightingScene& fight, Node& bubble) {
    const auto& lanes = fight.board.controls[fight.board.chairs.enemy].trenches;
    const Rect first = lanes[1]->boxOnScreen(), last = lanes[kMaxCardsAtWar]->boxOnScreen();
    // From the left edge of the first lane to the right edge of the last: with first.x 100, last.x
    // 500 and last.width 80 the frame is 480 wide. The height is the first lane's.
    frame(bubble, {first.x, first.y, last.x + last.width - first.x, first.height});
    constexpr float kHand = 370, kGap = 26;
    const float top = first.y + first.height + kGap;
    // Fills the room above the lanes. With first.y 300, first.height 100 and a bubble 640 high,
    // top is 426 and the height 640 - 426 - 13 = 201, which leaves 13 at the upper edge before
    // frame() adds its margin of 8.
    frame(bubble, {lanes[3]->position().x - kHand / 2, top, kHand, bubble.size().height - top - kGap / 2});
    circle(fight, bubble, FightButtons::kOtherPile);
}

void circleTaiji(FightingScene& fight, Node& bubble) {
    const CardItem* card = fight.board.getFightNode({fight.board.chairs.player, 3});
    // Draws nothing if stand 3 is empty or its card has no `trans`.
    if (!card || !card->trans) return;
    bubble.add<Sprite>("xsjc_1.png")
        .at(card->trans->boxOnScreen().center())
        .run(forever(sequence({scaleTo(1s, 0.3f), scaleTo(2s, 0.5f)})));
}

/// Of the card whose details are open.
void frameTalent(FightingScene& fight, Node& bubble) {
    if (const Node* talent = findShown(fight, "cardInfo/talent")) frame(bubble, talent->boxOnScreen());
}

// The lessons.

constexpr TeachStep kToAttack[] = {
    {.cue = {dealt, 1}, .task = Task::story},
    {.voice = "XS_Zhenwei", .words = "tut1_1", .task = Task::place, .cid = 2, .lane = 1},
    {.pause = 1.6s, .voice = "XS_Jushang", .words = "tut1_2", .task = Task::place, .cid = 1, .lane = 2},
    {.pause = 2.7s, .voice = "XS_Gongjizhugong", .words = "tut1_3", .task = Task::begin},
    {.cue = {left, 7},
     .pause = 0.1s,
     .voice = "XS_Zhugongsiwang",
     .words = "tut1_4",
     .task = Task::listen,
     .freezes = true},
};

// showPiles in the first step makes visible the piles that circlePiles points at in the second, so
// these two must keep their order.
constexpr TeachStep kToWin[] = {
    {.cue = {lordsStand}, .pause = 1.1s, .task = Task::story, .freezes = true, .opens = showPiles},
    {.voice = "XS_Kapaishu", .words = "tut2_1", .task = Task::listen, .freezes = true, .decorate = circlePiles},
    {.cue = {dealt, 1},
     .pause = 0.1s,
     .voice = "XS_Banyue",
     .words = "tut2_2",
     .task = Task::listen,
     .decorate = circleOwnPile},
    {.pause = 0.1s,
     .voice = "XS_Xiaohao",
     .words = "tut2_3",
     .task = Task::place,
     .cid = 2,
     .lane = 3,
     .decorate = circleOwnPile},
    {.pause = 3s,
     .voice = "XS_Duifu",
     .words = "tut2_4",
     .task = Task::place,
     .cid = 1,
     .lane = 5,
     .decorate = circleOwnPile},
    {.pause = 2.5s, .voice = "XS_Yongjin", .words = "tut2_5", .task = Task::begin, .decorate = circleOwnPile},
    {.cue = {left, 12},
     .pause = 0.1s,
     .voice = "XS_Dikapai0",
     .words = "tut2_6",
     .task = Task::listen,
     .freezes = true,
     .speaksBelow = true,
     .decorate = frameEmptyLanes},
    {.pause = 0.1s, .voice = "XS_Tiaojian", .words = "tut2_7", .task = Task::listen, .freezes = true},
};

// The card placed on lane 3 is the one to look at in the next step, so both must name the same
// lane.
constexpr TeachStep kToRead[] = {
    {.cue = {dealt, 1}, .task = Task::story},
    {.pause = 0.1s, .voice = "XS_Chaofeng", .words = "tut3_1", .task = Task::place, .cid = 2, .lane = 3},
    {.pause = 1.5s, .voice = "XS_Chakankp", .words = "tut3_2", .task = Task::look, .lane = 3},
    {.cue = {cardClosed}, .voice = "XS_Chakansp", .words = "tut3_3", .task = Task::listen},
    {.pause = 1.1s},
};

// The lanes hang together: cid 2 goes to lane 3 and cid 1 to lane 5, the merge step names 5 and 3,
// and circleTaiji looks at stand 3. Changing one means changing the others.
constexpr TeachStep kToTransform[] = {
    {.cue = {dealt, 1},
     .pause = 1.1s,
     .voice = "XS_SixingKb",
     .words = "tut4_1",
     .task = Task::place,
     .cid = 2,
     .lane = 3},
    {.pause = 2s, .voice = "XS_ChengPuY", .words = "tut4_2", .task = Task::begin},
    {.cue = {dealt, 3, true},
     .pause = 1.1s,
     .voice = "XS_GanningZ",
     .words = "tut4_3",
     .task = Task::place,
     .cid = 1,
     .lane = 5},
    {.pause = 3s, .voice = "XS_TaijiTb", .words = "tut4_4", .task = Task::listen, .decorate = circleTaiji},
    {.pause = 2.1s, .voice = "XS_XuyaoLiang", .words = "tut4_5", .task = Task::merge, .lane = 3, .from = 5},
    {.cue = {entered, 4}, .pause = 3s},
    {.voice = "XS_HuifuZt", .words = "tut4_6", .task = Task::listen, .freezes = true},
    {.cue = {left, 9}, .pause = 1.1s, .voice = "XS_Jianshi", .words = "tut4_7", .task = Task::begin},
};

// frameTalent finds something to frame only while a card's details are shown, hence the cue
// cardShown on its step, right after the step with the task to look.
constexpr TeachStep kToCharm[] = {
    {.cue = {dealt, 1}, .voice = "XS_Biqifengmang", .words = "tut5_1", .task = Task::line},
    {.pause = 0.1s, .voice = "XS_Zhenmi", .words = "tut5_2", .task = Task::place, .cid = 2, .lane = 3},
    {.pause = 0.1s, .voice = "XS_Ckzhenmi", .words = "tut5_3", .task = Task::look, .lane = 3},
    {.cue = {cardShown, 0, true},
     .pause = 0.1s,
     .voice = "XS_Meihuo",
     .words = "tut5_4",
     .task = Task::listen,
     .speaksBelow = true,
     .decorate = frameTalent},
    {.pause = 1.1s},
    {.cue = {cardClosed}, .voice = "XS_JIhui", .words = "tut5_5", .task = Task::line},
    {.task = Task::place},
};

// kOwnPile must stay first: the span below leaves out the first entry by its position, not by its
// name.
constexpr int kNearlyAll[] = {FightButtons::kOwnPile,  FightButtons::kOtherPile, FightButtons::kOtherGrave,
                              FightButtons::kOwnGrave, FightButtons::kMenu,      FightButtons::kAuto};
constexpr auto kAllButOwnPile = std::span(kNearlyAll).subspan(1);
constexpr int kMenuAlone[] = {FightButtons::kMenu};

using Glow = BattleScript::Glow;
constexpr BattleScript TECH_HOOK_1_1{0, 1, kNearlyAll, Glow::step, kToAttack};
constexpr BattleScript TECH_HOOK_1_2{0, 2, kAllButOwnPile, Glow::step, kToWin};
constexpr BattleScript TECH_HOOK_1_3{
    .big = 0, .small = 3, .hiddenButtons = kMenuAlone, .glow = Glow::battle, .steps = kToRead, .reach = 2};
constexpr BattleScript TECH_HOOK_1_4{.big = 0,
                                     .small = 4,
                                     .hiddenButtons = kNearlyAll,
                                     .glow = Glow::never,
                                     .steps = kToTransform,
                                     .lowersMusic = false};
// The last value repeats the words of a step in kToCharm, so the two have to be renamed together.
constexpr BattleScript TECH_HOOK_1_5{1, 5, kMenuAlone, Glow::battle, kToCharm, "tut5_5"};

constexpr const BattleScript* kScripts[] = {&TECH_HOOK_1_1, &TECH_HOOK_1_2, &TECH_HOOK_1_3, &TECH_HOOK_1_4,
                                            &TECH_HOOK_1_5};

}  // namespace

const BattleScript* BattleScript::of(int big, int small) {
    // Both numbers must match: (1, 5) finds the last script, while (1, 1) finds none and gives
    // null, which the caller has to expect. The pointer leads to a constant that lives as long as
    // the program, so nobody has to free it.
    const auto* found = std::ranges::find_if(
        kScripts, [&](const BattleScript* script) { return script->big == big && script->small == small; });
    return found == std::end(kScripts) ? nullptr : *found;
}

}  // namespace shanhe

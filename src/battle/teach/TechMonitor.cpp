/*
 * Runs the lesson of a scripted battle as a layer over the fight. The fight asks about moves
 * through the callbacks set in attend(), and events on the bus tell what has happened; goOn() then
 * picks the step that is due. A step passes through begin(), prepare() and show() and ends in
 * finish(), which calls goOn() again. `begun_`, `isShown_` and `isDone_` together say where the
 * player is, and no step can begin while another one's pause runs. A check twice a second gives
 * the battle back once the taught move has become impossible.
 */
#include "battle/teach/TechMonitor.h"

#include "battle/FightingScene.h"
#include "battle/playback/Marks.h"
#include "battle/teach/TechSayWorldLayer.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "tutorial/ClipRectLayer.h"
#include "tutorial/Dialogue.h"
#include "tutorial/StoryChat.h"
#include "tutorial/TutTouchHand.h"
#include "tutorial/TutXSShou.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// A lost connection and what else concerns the whole game lies above every lesson.
constexpr int kOrder = zorder::kPopup - 1;

constexpr int kLeaves = 4001, kEnters = 4002;

Rect boxOf(const CardItem& card) {
    // In coordinates of the screen, so that boxes of cards with different parents can be compared
    // and pointed at.
    return card.toScreen().box(card.getCardBoundingBox());
}

}  // namespace

void TechMonitor::attend(FightingScene& fight) {
    const FightParams& start = fight.start;
    const auto* script = start.msgheader == "tutfubenroom" ? BattleScript::of(start.big, start.small) : nullptr;
    if (!script) return;
    auto& monitor = fight.add<TechMonitor>(fight, *script);
    monitor.above(kOrder).named("teacher");
    // The callbacks hold a reference to the monitor. The end of the lesson hides the layer without
    // removing it, so the fight can go on asking afterwards and is then allowed everything.
    fight.teach = {
        .askEnterWar = [&monitor](int lane, const CardData& card) { return monitor.askEnterWar(lane, card); },
        .askFire = [&monitor] { return monitor.askFire(); },
        .takeBack = [&monitor] { monitor.takeBack(); },
        .askFinishHeroEmbattle = [&monitor] { return monitor.askFinishHeroEmbattle(); }};
}

TechMonitor::TechMonitor(FightingScene& fight, const BattleScript& script)
    : Layer(fight.game), fight_(fight), script_(script), listener_(fight.game.bus) {
    for (const char* name :
         {event::kFightTeachEnter, event::kFightTeachDealt, event::kFightTeachPlaced, event::kFightTeachMessage,
          event::kFightTeachOver, event::kFightTeachOpenCard, event::kFightTeachCloseCard}) {
        listener_.on(name, [this](const Value& event) { handler(event); });
    }
    every(0.5s, [this] { watch(); });
    // The hand would point into what a card or lord can do.
    every(0s, [this] {
        if (bubble_) bubble_->setVisible(!fight_.details.areOpen() || isAt(Task::listen));
    });
}

void TechMonitor::onExit() {
    // A scene left in the middle of a lesson would keep the music lowered; after a lesson that is
    // over, end() has already raised it.
    if (script_.lowersMusic && !isOver_) setMusicBehindVoice(game, false);
}

// What the battle asks.

bool TechMonitor::askEnterWar(int lane, const CardData& card) {
    if (isOver_) return true;
    if (!isAt(Task::place)) return false;
    // A step with `cid` 0 takes whichever card on whichever lane, and from then on askFire() lets
    // the turn end. readMessage() asks here again once the server has confirmed the move.
    if (step().cid == 0) canFight_ = true;
    return step().cid == 0 || (card.cid == step().cid && lane == step().lane);
}

bool TechMonitor::askFire() {
    if (isOver_ || canFight_) return true;
    // Ending the turn is the taught move here, so the step is done as soon as the fight asks.
    if (isAt(Task::begin)) {
        finish();
        return true;
    }
    if (*script_.refusal) toast(text(script_.refusal));
    return false;
}

void TechMonitor::takeBack() {
    // Works while the finished step is still the latest. Once goOn() has begun another one,
    // `isDone_` is false and there is nothing to take back.
    if (isOver_ || begun_ == 0 || !isDone_ || step().task != Task::begin) return;
    isDone_ = false;
    show();
}

bool TechMonitor::askFinishHeroEmbattle() {
    lordsStand_ = true;
    goOn();
    return true;
}

// What the battle tells.

void TechMonitor::handler(const Value& event) {
    if (isOver_) return;
    const std::string& name = event["name"].str();
    const Value& data = event["data"];
    if (name == event::kFightTeachEnter) {
        for (const int button : script_.hiddenButtons) fight_.buttons.button(button)->setVisible(false);
    } else if (name == event::kFightTeachDealt) {
        deals_ = data["count"].toInt();
    } else if (name == event::kFightTeachMessage) {
        readMessage(data["fightdata"]);
    } else if (name == event::kFightTeachOver) {
        return letGo();
    } else if (name == event::kFightTeachOpenCard || name == event::kFightTeachCloseCard) {
        isReading_ = name == event::kFightTeachOpenCard;
        // finish() goes on by itself, so the call at the end isn't needed.
        if (isReading_ && isAt(Task::look)) return finish();
    }
    goOn();
}

void TechMonitor::readMessage(const Value& message) {
    const std::string command = commandOf(message, fight_.start.msgheader);
    const Value& data = message["data"];
    if (command == "fight") return readRecords(data);
    // A refused move leaves the player at his step.
    if (data["err"].toInt() != 0) return;
    // The server's place becomes a side and a lane, and the card that now stands there is compared
    // with the step. An opponent's card, or one that isn't taught, leaves the step open.
    if (command == "enter" && isAt(Task::place)) {
        const Place lane = Place::at(data["to"].toInt());
        const CardItem* card = fight_.board.isPlayer(lane.chair) ? standing(lane.stand) : nullptr;
        if (card && askEnterWar(lane.stand, card->getCardData())) finish();
    } else if (command == "transform" && isAt(Task::merge)) {
        finish();
    }
}

void TechMonitor::readRecords(const Value& timelines) {
    timelines.each([&](const Value::Key& number, const Value& timeline) {
        // Entries under other keys are passed over. Places are collected through the whole battle,
        // so a cue is met even if its card moved long before the step was due.
        if (!number.isNumber()) return;
        timeline.each([&](const Value::Key&, const Value& record) {
            const int id = record["id"].toInt(), place = record["caster"].toInt();
            if (id == kLeaves) left_.push_back(place);
            if (id == kEnters) entered_.push_back(place);
        });
    });
}

bool TechMonitor::happened(const Cue& cue) const {
    // Deals, places and the lords' standing are remembered, so these cues stay met: after 3 deals
    // a cue for 2 is met too. The two card cues look at the present moment instead.
    switch (cue.kind) {
        case Cue::Kind::none: return true;
        case Cue::Kind::lordsStand: return lordsStand_;
        case Cue::Kind::dealt: return deals_ >= cue.number;
        case Cue::Kind::left: return std::ranges::find(left_, cue.number) != left_.end();
        case Cue::Kind::entered: return std::ranges::find(entered_, cue.number) != entered_.end();
        case Cue::Kind::cardShown: return isReading_;
        case Cue::Kind::cardClosed: return !isReading_;
    }
    return false;
}

// The steps.

void TechMonitor::goOn() {
    // During a pause, a story or a spoken line even an `anytime` step has to wait; the finish()
    // that follows looks again.
    if (isOver_ || !isShown_ || isAt(Task::listen) || isAt(Task::line) || isAt(Task::story)) return;
    // `begun_` counts from one, so as an index it names the next step. With 2 begun, step index 2
    // needs `isDone_`, while an `anytime` step at index 4 can begin at once; then `begun_` becomes
    // 5 and indexes 2 and 3 are skipped.
    for (std::size_t number = begun_; number < script_.steps.size(); ++number) {
        const Cue& cue = script_.steps[number].cue;
        const bool isNext = number == begun_ && isDone_;
        if ((isNext || cue.anytime) && happened(cue)) return begin(number + 1);
    }
    if (isDone_ && begun_ == script_.steps.size()) end();
}

void TechMonitor::begin(std::size_t number) {
    clear();
    begun_ = number;
    // Until show() sets `isShown_`, isAt() is false for every task and goOn() does nothing, so
    // neither a move nor an event can end a step that isn't visible yet.
    isShown_ = isDone_ = false;
    stuck_ = 0;
    fight_.setTurFreezed(step().freezes);
    if (step().opens) step().opens(fight_);
    prepare();
}

/// Whoever reads what a card or lord can do reads it to the end, unless the step is about that.
void TechMonitor::prepare() {
    const bool isAboutIt = step().task == Task::none || step().cue.kind == Cue::Kind::cardShown;
    if (fight_.details.areOpen() && !isAboutIt) {
        // Looks again every tenth of a second; the step's pause starts after the details have been
        // closed.
        after(0.1s, [this] { prepare(); });
        return;
    }
    if (step().pause == 0s) return show();
    blocker_ = add<Layer>(game).blocking();
    after(step().pause, [this] { show(); });
}

void TechMonitor::show() {
    if (isOver_) return;
    isShown_ = true;
    const auto done = safe([this] { finish(); });
    switch (step().task) {
        case Task::none: finish(); break;
        case Task::story:
            createNewTeachLayerChat(fight_, join("mission", script_.big, "_", script_.small, "_chat"), done);
            break;
        case Task::line:
            dialogueBeginner(game,
                             {.text = text(step().words), .sound = game.sounds.teach(step().voice), .callback = done});
            break;
        default:
            // A step without words shows no hand, frame or glow either, since speak() is what
            // draws them.
            if (*step().words) speak();
    }
    if (blocker_) blocker_->remove();
}

void TechMonitor::speak() {
    if (script_.lowersMusic) setMusicBehindVoice(game, true);
    // With a callback the layer takes the touches. The other tasks go without one, because the
    // battle beneath needs the touches for the taught move.
    const bool waits = step().task == Task::listen;
    auto& bubble = add<TechSayWorldLayer>(game, text(step().words),
                                          waits ? [this] { finish(); } : std::function<void()>(), step().speaksBelow);
    bubble_ = Ref<Node>(bubble);
    point(bubble);
    if (step().decorate) step().decorate(fight_, bubble);
    // Silences the line before, which may still be speaking if the player was quick.
    engine().sound.stopEffects();
    engine().sound.play(game.sounds.teach(step().voice));
}

void TechMonitor::point(Node& bubble) {
    const TeachStep& step = this->step();
    switch (step.task) {
        case Task::place: return pointAtLane(bubble);
        // Whatever points is a child of the bubble, so it hides and goes away together with it.
        case Task::begin:
            bubble.add<TutTouchHand>(60)
                .at(fight_.buttons.button(FightButtons::kBegin)->boxOnScreen().center())
                .named("hand");
            return;
        case Task::merge:
            bubble.add<TutXSShou>(fight_.board.getFightPos({fight_.board.chairs.player, step.from}),
                                  fight_.board.getFightPos({fight_.board.chairs.player, step.lane}));
            return;
        case Task::look:
            if (const CardItem* card = standing(step.lane)) {
                const Rect box = boxOf(*card);
                // The area keeps the card's middle: a box 100 wide with a reach of 1.5 gives 150,
                // beginning 75 left of the middle.
                const float width = box.width * script_.reach, height = box.height * script_.reach;
                const Vec2 middle = box.center();
                bubble.add<ClipRectLayer>(game, Rect{middle.x - width / 2, middle.y - height / 2, width, height});
                auto& frame = bubble.add<Sprite>("zd-kakuangt.png").at(middle);
                // Scaled by the card itself and not by the reach: a frame 200 high over a box of
                // 150 gets 0.75.
                frame.scaled(box.height / frame.size().height).run(forever(sequence({fadeOut(0.5s), fadeIn(0.5s)})));
                bubble.add<TutTouchHand>(0.0f).at(middle).named("hand");
            }
            return;
        default: return;
    }
}

void TechMonitor::pointAtLane(Node& bubble) {
    const Vec2 lane = fight_.board.getFightPos({fight_.board.chairs.player, step().lane});
    // gripOf() needs the card to be in the hand, so this test has to come first.
    if (inHand(step().cid)) bubble.add<TutXSShou>(gripOf(step().cid), lane);
    if (script_.glow == BattleScript::Glow::never) return;
    // Lies on the fight and not in the bubble, so that it can outlast the step; clear() and
    // letGo() decide when it goes.
    glow_ = fight_.add<Sprite>("zd-zhandouweiliang.png").at(lane);
    glow_->run(forever(sequence({fadeOut(0.5s), fadeIn(0.5s)})));
}

void TechMonitor::finish() {
    // The order matters: goOn() begins the next step only if this one is done, and that step may
    // freeze the turn and open its own bubble, which clearing or unfreezing afterwards would undo.
    isDone_ = true;
    clear();
    fight_.setTurFreezed(false);
    goOn();
}

void TechMonitor::clear() {
    if (bubble_) bubble_->remove();
    if (blocker_) blocker_->remove();
    if (glow_ && script_.glow != BattleScript::Glow::battle) glow_->remove();
}

void TechMonitor::end() {
    isOver_ = true;
    setVisible(false);
    if (script_.lowersMusic) setMusicBehindVoice(game, false);
}

void TechMonitor::letGo() {
    clear();
    if (glow_) glow_->remove();
    fight_.setTurFreezed(false);
    for (const int button : script_.hiddenButtons) fight_.buttons.button(button)->setVisible(true);
    end();
}

// Nobody is held.

void TechMonitor::watch() {
    if (isOver_) return;
    const Board& board = fight_.board;
    // When the battle plays the player's side by itself, there is no one to teach.
    if (board.dataFight[board.chairs.player].isAuto) return letGo();
    const bool isAsked = !fight_.details.areOpen() && !fight_.isLocked && !fight_.isPlaying() &&
                         fight_.buttons.button(FightButtons::kBegin)->enabled() && !board.servantSelected && isShown_;
    // Only checks in a row count, and one good check starts again from 0. At half a second each,
    // the fifth failed one lets the player go, a little over two seconds after he got stuck.
    stuck_ = isAsked && !isPossible() ? stuck_ + 1 : 0;
    // What the room still has to say may be on its way.
    constexpr int kPatience = 4;
    if (stuck_ > kPatience) letGo();
}

bool TechMonitor::isPossible() const {
    // The next step waits for something that only a move can bring.
    if (isDone_) return false;
    // Before the first step `isDone_` is true, so the return above also keeps step() from reaching
    // in front of the list.
    const TeachStep& step = this->step();
    const auto& own = fight_.board.controls[fight_.board.chairs.player];
    switch (step.task) {
        case Task::place:
            if (fight_.nKindlings[fight_.board.chairs.player] == 0) return false;
            // A named card needs its own lane empty; for `cid` 0 one waiting card and one free
            // place anywhere will do.
            if (step.cid != 0) return inHand(step.cid) && !standing(step.lane);
            return !own.cardsWaiting.empty() &&
                   std::ranges::any_of(own.cardsAtWar, [](const auto& card) { return !card; });
        case Task::merge: {
            const CardItem* card = standing(step.lane);
            // Both cards must still stand, and the one to be joined must not be sealed.
            return card && standing(step.from) && !mark::has(*card, mark::StateSeal);
        }
        case Task::look: return standing(step.lane);
        default: return true;
    }
}

CardItem* TechMonitor::inHand(int cid) const {
    for (const HandCard& card : fight_.board.controls[fight_.board.chairs.player].cardsWaiting) {
        // Null if the card isn't in the hand, and also if its widget isn't a CardItem.
        if (card.dataCard->cid == cid) return dynamic_cast<CardItem*>(card.widget.get());
    }
    return nullptr;
}

/// The middle of what the player sees of a card in his hand: the next one lies over its right side.
Vec2 TechMonitor::gripOf(int cid) const {
    const Rect box = boxOf(*inHand(cid));
    float right = box.x + box.width;
    const auto& hand = fight_.board.controls[fight_.board.chairs.player].cardsWaiting;
    auto next = std::ranges::find(hand, cid, [](const HandCard& card) { return card.dataCard->cid; });
    // For a card from 100 to 200 whose neighbour begins at 140, the visible part ends at 140 and
    // the hand grips at 120. The last card keeps its full width.
    if (++next != hand.end()) right = boxOf(dynamic_cast<const CardItem&>(*next->widget)).x;
    // What lies below the screen's edge doesn't count: from -40 to 100 the middle is 50, not 30.
    const float bottom = std::max(0.0f, box.y), top = box.y + box.height;
    return {(box.x + right) / 2, (bottom + top) / 2};
}

CardItem* TechMonitor::standing(int lane) const {
    return fight_.board.getFightNode({fight_.board.chairs.player, lane});
}

}  // namespace shanhe

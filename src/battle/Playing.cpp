/*
 * Turns the room's messages into changes of the hands, the lanes, the lords and the turn.
 * handleMsg takes over state and costs, sets the lock on the cards and then calls the handler
 * listed for the command. Handlers with animations pass `done` on into the closures of their
 * steps, which keeps the message open; those that ignore it don't hold up the next one. whoseTurn,
 * bPopupReset and the exchange screen carry over from one message to the next, so their order
 * counts.
 */
#include <algorithm>

#include "battle/FightingScene.h"
#include "battle/playback/Numbers.h"
#include "battle/playback/Placement.h"
#include "battle/playback/Rebuild.h"
#include "battle/playback/SetPieces.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "tutorial/StoryChat.h"
#include "ui/Ui.h"

// How the scene plays each message of its room. A message lasts until the last copy of its `done` is gone.

namespace shanhe {

// A command's name as the room sends it, and the member that plays it.
struct FightingScene::Command {
    std::string_view name;
    Playing play;
};

/// Those that aren't here show nothing.
const FightingScene::Command FightingScene::kCommands[] = {
    {"heroenterok", &FightingScene::onHeroEnterOk},
    {"reset", &FightingScene::onReset},
    {"loadcontext", &FightingScene::onLoadContext},
    {"deal", &FightingScene::onDeal},
    {"enter", &FightingScene::onEnterWar},
    {"fight", &FightingScene::onFire},
    {"transform", &FightingScene::onTransformResult},
    {"heroskill", &FightingScene::onHeroSkill},
    {"roundend", &FightingScene::onRoundEnd},
    {"chat", &FightingScene::onChat},
    {"gameover", &FightingScene::tellEnd<&FightEnd::onGameOver>},
    {"gameresult", &FightingScene::tellEnd<&FightEnd::onGameResult>},
};

// State and costs are taken first, because showPlayable below judges by the game state and the
// kindlings. A command without a handler still has these effects.
void FightingScene::handleMsg(const RoomQueue::Waiting& waiting, Done done) {
    const Value& data = waiting.message["data"];
    if (data.has("game_state")) m_gamestate = data["game_state"].toInt();
    if (data.has("cost")) {
        takeKindlings(data["cost"]);
        buttons.updateKindling();
    }
    // The next card may be taken up while one still enters or strikes.
    if (waiting.command == "enter" || waiting.command == "fight") {
        updatelock();
    } else {
        isLocked = true;
    }
    // whoseTurn is still that of the last deal here; a new deal changes it once its cards have
    // arrived.
    showPlayable(board.isPlayer(whoseTurn));
    for (const Command& command : kCommands) {
        if (command.name == waiting.command) (this->*command.play)(waiting.message, done);
    }
}

// Cards are shown as playable if all of this holds: it is the player's turn, he isn't just
// watching, no blows fall, he has kindlings left and at least one of his lanes is empty.
void FightingScene::showPlayable(bool ownTurn) {
    constexpr int kBlowsFall = 3;
    const int own = board.chairs.player;
    const bool hasRoom = std::ranges::any_of(board.controls[own].cardsAtWar, [](const auto& card) { return !card; });
    hands.showPlayable(ownTurn && !start.bObserver && m_gamestate != kBlowsFall && nKindlings[own] > 0 && hasRoom);
}

// A side's lord.

void FightingScene::onEmbattle(int chair, Done done) {
    // The second closure runs after a lord's entrance. The battle begins once, when both lords are
    // on the board; hasBegun_ keeps a lord who enters again after a lost connection from starting
    // it a second time.
    lords.onEmbattle(chair, [this, chair] { details.showHero(chair); },
                     {*this, [this, done] {
                          if (hasBegun_ || !lords.areBothHere()) return;
                          hasBegun_ = true;
                          drag.listen();
                          teach.askFinishHeroEmbattle();
                          if (start.msgheader != "fubenroom") return;
                          // The chat's closure holds `done`, so the message lasts until the chat
                          // lets go of it. Stage 3-2 asks for "mission3_2_chat".
                          createNewTeachLayerChat(*this, join("mission", start.big, "_", start.small, "_chat"),
                                                  [done] {});
                      }});
}

// Cards come into the hands.

void FightingScene::onDeal(const Value& message, Done done) {
    const Value data = message["data"];
    // A card still under the finger goes back first, since the hands are about to change.
    drag.cancel();
    if (data["confirmok"]) closeReset();
    // Runs when both sides have their cards. Until then the captured hold keeps the player from
    // dragging.
    const Done over{
        *this, [this, data, done, held = drag.hold()] {
            whoseTurn = data["curturn"].toInt();
            takeTimers(data["timers"]);
            // That of the cards that may be exchanged opens no turn, and lies below their screen.
            if (!bPopupReset) {
                buttons.beginTurn();
                speed.announceUnlocked();
            }
            ++dealCount_;
            // The count goes up before it is told, so the first deal reports 1 and isfirst.
            tellLesson(event::kFightTeachDealt, Value::map({{"count", dealCount_}, {"isfirst", dealCount_ == 1}}));
        }};
    // The sides are dealt one after the other. `over` is handed through to the second, so it can't
    // run before that one is finished.
    dealOne(1, data, {*this, [this, data, over] { dealOne(2, data, over); }});
}

void FightingScene::dealOne(int chair, const Value& data, Done done) {
    // This method runs for both chairs, but the test lets just the one whose turn it is raise the
    // banner.
    if (data["start"] && data["curturn"].toInt() == chair) announceTurn(board.isPlayer(chair));
    after(0.3s, [this, chair, data, done] {
        buttons.setPile(chair, data["cardleft"][chair].toInt());
        auto records = Value::list();
        // The message lists the cards of both sides together, so those of this chair are picked
        // out.
        data["cards"].each([&](const Value::Key&, const Value& card) {
            if (card["chairid"].toInt() == chair) records.add(card["cardinfo"]);
        });
        const auto cards = cardsIn(chair, records);
        // True for a first deal whose start isn't 1: those cards may still be exchanged. It is set
        // before the dealing, because the closures that run afterwards, here and in onDeal, read
        // it.
        bPopupReset = data["isfirst"] && data["start"].toInt() != 1;
        hands.dealCardsWaiting(chair, cards, bPopupReset,
                               {*this, [this, data, chair, cards, done] {
                                    if (bPopupReset && layerReset_ && board.isPlayer(chair))
                                        layerReset_->initCards(cards);
                                    table.updateRound(nRounds);
                                    // An observer's skills never light up, and the player's do so
                                    // just when the turn is his.
                                    if (board.isPlayer(chair))
                                        lords.enableHeroSkills(!start.bObserver && data["curturn"].toInt() == chair);
                                }});
    });
}

std::vector<SharedCard> FightingScene::cardsIn(int chair, const Value& records) const {
    std::vector<SharedCard> cards;
    records.each([&](const Value::Key&, const Value& record) { cards.push_back(board.cardOf(chair, record)); });
    return cards;
}

// Both sides are overwritten each time: a missing end clears the timer instead of leaving the old
// one.
void FightingScene::takeTimers(const Value& ends) {
    for (const int chair : {1, 2}) {
        timers[chair] = ends[chair].isNil() ? std::nullopt : std::optional(ends[chair].integer());
    }
}

void FightingScene::announceTurn(bool own) {
    showPlayable(own);
    // The stay scales with the speed of the battle: at a speedSkill of 0.5 the 1.2 seconds become
    // 0.6.
    announce(text(own ? "nidehuihe" : "duishouhuihe"), 1.2s * board.speedSkill);
}

void FightingScene::announce(const std::string& words, Seconds stays) {
    auto& banner = add<NineSlice>("jtmb_1.png", Size{300, 44}).at(center() + Vec2{40, 0}).above(zorder::fight::kHint);
    banner.add<Label>(words, 28).tinted(kFontColor).outlined(1, kBlack).at(banner.box().center());
    // Springs open past its size, settles, waits and shrinks away. The motions take 0.45 seconds
    // in all, so a stay of 1.2 makes 1.65. The banner removes itself, which is why no ref is kept.
    banner.scaled(0.1f).run(
        sequence({scaleTo(Seconds(1.0 / 6), 1.2f), scaleTo(Seconds(1.0 / 15), 0.9f), scaleTo(Seconds(1.0 / 15), 1),
                  delay(stays), scaleTo(0.15s, 0.1f), removeSelf()}));
}

// The starting hand may be exchanged.

void FightingScene::onHeroEnterOk(const Value&, Done) {
    // A layer left from before is replaced, so there is one at most. The message doesn't wait for
    // the player: his choice goes to the room later through the closure.
    if (layerReset_) layerReset_->remove();
    auto& layer = add<PvpLoadLayer>(*this, board.isPlayer(whoseTurn), [this](Value kept) {
        tellRoom("reset", Value::map({{"confirm", false}, {"seqs", std::move(kept)}}));
    });
    layer.above(zorder::fight::kResult);
    layerReset_ = Ref<PvpLoadLayer>(layer);
}

// A confirmed exchange just lays the hand out again; otherwise the chair's hand is emptied.
void FightingScene::onReset(const Value& message, Done) {
    const int chair = message["chairid"].toInt();
    if (message["data"]["confirm"]) return hands.relayoutWaitingCards(chair, {});
    hands.removeAll(chair);
}

void FightingScene::closeReset() {
    // The ref is emptied before the layer goes, so layerReset_ no longer points to it while it is
    // being removed.
    if (layerReset_) std::exchange(layerReset_, {})->removeSelf();
    bPopupReset = false;
}

/// The battle as it stands, after a lost connection.
void FightingScene::onLoadContext(const Value& message, Done done) {
    const Value data = message["data"];
    const Value& scene = data["sceneinfo"];
    if (scene.has("cost")) {
        takeKindlings(scene["cost"]);
        buttons.updateKindling();
    }
    for (const int chair : {1, 2}) {
        if (scene.has("grave")) updateGrave(playerSkill, chair, scene["grave"][chair].toInt());
    }
    takeTimers(data["timers"]);
    const int own = board.chairs.player;
    // Cards in init_cards mean that the exchange is still open. They go to its screen, and the
    // hands are left alone.
    if (const Value& starting = data["init_cards"][own]; !starting.empty()) {
        bPopupReset = true;
        if (layerReset_) layerReset_->initCards(cardsIn(own, starting));
    } else {
        closeReset();
        for (const int chair : {1, 2}) {
            // The hands are emptied before the waiting cards are dealt, or the cards from before
            // the loss would stay beside them.
            hands.removeAll(chair);
            hands.dealCardsWaiting(chair, cardsIn(chair, data["waitingcards"][chair]), false, {});
        }
    }
    // The turn and the lords' uses follow when the lanes have been rebuilt. While the exchange is
    // open no turn begins.
    onRebuildWar(playerSkill, data["cardinfo"], {*this, [this, data, done] {
                                                     if (!bPopupReset) buttons.beginTurn();
                                                     lords.setUses(data["herocd"]);
                                                 }});
}

// A card takes its lane.

void FightingScene::onEnterWar(const Value& message, Done over) {
    const Value& data = message["data"];
    const Done done{*this, [this, over] { tellLesson(event::kFightTeachPlaced); }};
    // A refusal is handled before anything else is read. A message meant for another receiver is
    // then dropped, so that an entry isn't played twice.
    if (data.has("err")) return drag.refuse();
    if (data["recvchairid"].toInt() != board.chairs.player) return;
    const Place lane = Place::at(data["to"].toInt());
    const int chair = message["chairid"].toInt();
    // The hand is searched just when the target is a lane of the sender's own side; otherwise
    // there is no index and the entry is given up below, as it is when the lane is taken.
    const auto index = lane.isLane() && lane.chair == chair ? hands.find(chair, data["seq"].toInt()) : std::nullopt;
    if (!index || board.getFightNode(lane)) {
        log::warning("no way for card ", data["seq"].text(), " to place ", data["to"].text());
        return drag.cancel();
    }
    const HandCard& card = board.controls[chair].cardsWaiting[*index];
    // The id is copied, because `card` refers into the hand, which may have changed when the 0.2
    // seconds are over.
    after(0.2s, [this, id = card.dataCard->id] {
        const std::string voice = game.sounds.enterVoice(id);
        if (voice.empty()) return;
        game.engine.sound.stopEffects();
        game.engine.sound.play(voice);
    });

    // From under the finger it falls right there.
    const bool isHeld = card.widget && card.widget.get() == board.servantSelected.get();
    // A card that isn't under the finger, such as one of the opponent's, flies in from the hand.
    // Any other drag ends first.
    if (!isHeld) {
        drag.cancel();
        return enterFromHand(lane, *index, done);
    }
    // The card is let go before it becomes a fighter, so the drag no longer has a hold on it.
    board.servantSelected = {};
    changeWaitingToWar(playerSkill, lane, *index,
                       {*this, [this, chair, done] { hands.relayoutWaitingCards(chair, {}); }});
}

// Flies the card to a point 40 above its lane and then turns it into a fighter. The index is used
// again after the flight, so the hand's list mustn't shift in between.
void FightingScene::enterFromHand(Place lane, std::size_t index, Done done) {
    const bool own = board.isPlayer(lane.chair);
    const Seconds time = 0.15s;
    const Ref<Node> card = board.controls[lane.chair].cardsWaiting[index].widget;
    game.engine.sound.play(game.sounds.fight("KaiPaoJinChang"));
    hands.closeRanks(lane.chair, index, time * board.speedSkill);
    if (card) {
        // Motions from the hand would pull against the flight.
        card->stopActions();
        card->setOrder(zorder::fight::kSelectedCard);
    }
    playerSkill.runSeqs({on(card, parallel({rotateTo(time, 0), scaleTo(time, own ? kScaleDraggedCard : 0.5f),
                                            moveTo(time, board.getFightPos(lane) + Vec2{0, 40})}))},
                        {*this, [this, lane, index, done] { changeWaitingToWar(playerSkill, lane, index, done); }});
}

// Blows, merges and skills.

void FightingScene::onFire(const Value& message, Done done) {
    const Value& data = message["data"];
    // A card being dragged goes back before the blows start.
    drag.putBack();
    buttons.updateBeginBtn();
    // After the player's own attack begins his skills go dark, and canUse answers waits.
    if (board.isPlayer(data["who"].toInt())) lords.enableHeroSkills(false);
    playerSkill.runServerSeqs(data, std::move(done));
}

void FightingScene::onTransformResult(const Value& message, Done done) {
    const Value& data = message["data"];
    if (data["err"].toInt() != 0) return drag.refuse();
    // Its body is empty: it exists to keep both the message and the hold on dragging alive until
    // the merge is over.
    const Done merged{*this, [done, held = drag.hold()] {}};
    onMixCards(playerSkill, Place::at(data["from"].toInt()), Place::at(data["to"].toInt()), merged);
}

void FightingScene::onHeroSkill(const Value& message, Done) {
    // This also puts out the glows, so a skill can't be used again until they are lit anew.
    lords.setUses(message["data"]["herocd"]);
}

// Just a ready skill is sent to the room, with its slot counted from one. The uses aren't lowered
// here; the new count comes with the room's answer.
void FightingScene::useHeroSkill(int slot) {
    switch (lords.canUse(slot)) {
        case Lords::Use::none: return;
        case Lords::Use::locked: {
            const Stage opens = lvlOpenFunction(slot);
            return board.toast(join(text("jiesuofubenft"), opens.dg, "-", opens.xg, text("houkaiqi")));
        }
        case Lords::Use::usedUp: return board.toast(text("meiyouyingxiongjicishu"));
        case Lords::Use::waits: return board.toast(text("yingxiongjishiyongyici"));
        case Lords::Use::ready: tellRoom("heroskill", Value::map({{"idx", slot}}));
    }
}

void FightingScene::onRoundEnd(const Value& message, Done) {
    // Kept as well as shown, because later deals write the round again from nRounds.
    nRounds = message["data"]["round"].toInt();
    table.updateRound(nRounds);
}

}  // namespace shanhe

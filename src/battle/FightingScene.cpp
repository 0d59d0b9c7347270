/*
 * Runs a battle from the parameters left in game.fight until the player leaves. Server messages
 * enter through onContent(), which acts at once on a few and queues the fight commands; checkMsg()
 * takes them out one at a time and lets the next begin only when the last one's Done has run. The
 * flags for freezing and locking tie this together: the first hold back messages, the second the
 * player's input. Other parts of the screen hold a reference to this scene or its board and read
 * their state there.
 */
#include "battle/FightingScene.h"

#include "battle/FightLoadingLayer.h"
#include "battle/teach/TechMonitor.h"
#include "channels/ChannelServices.h"
#include "core/Channel.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/PushCenter.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "tutorial/Dialogue.h"
#include "ui/Dialog.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "widgets/RewardPopup.h"

namespace shanhe {

// `start` takes game.fight by move and is declared first, because the room, the board, the sheets
// and the turn's state are all initialized from it. game.fight must therefore be set anew before
// each battle.
FightingScene::FightingScene(Game& game, const Value&)
    : Scene(game, "FightingScene"),
      start(std::move(game.fight)),
      room(FightRoom::of(start.msgheader)),
      board(game, *this, start),
      whoseTurn(start.whoseTurn),
      m_gamestate(start.game_state.toInt()),
      nRounds(start.round),
      sheets(game.engine.sheets, game.rules.skill, start.skillids),
      playerSkill(board),
      table(board),
      hands(board),
      lords(playerSkill, [this](int slot) { useHeroSkill(slot); }),
      buttons(*this),
      speed(board),
      timer(*this),
      drag(*this),
      details(*this),
      end(*this) {
    takeKindlings(start.tigershapes);
    // The board doesn't know the hands or the scene; it reaches them through these two hooks.
    board.relayoutWaitingCards = [this](int chair, Done done) { hands.relayoutWaitingCards(chair, std::move(done)); };
    board.onEmbattle = [this](int chair, Done done) { onEmbattle(chair, std::move(done)); };
    game.server.setHandler(
        *this, {.onContent = [this](const std::string&, const Value& message) { onContent(message); },
                .onConnectFailure = [this] { onDisconnected(reported("战斗连接失败"), "jingjichangyichang"); },
                .onClosed = [this] { onDisconnected(reported("战斗连接被关闭")); }});
}

void FightingScene::onEnter() {
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    game.services.reportPage("FightingScene_" + start.msgheader, true);
    table.addGround();
    lords.addPanels();
    buttons.addPiles();
    // The battle begins only when the loading layer calls back. Until then no message is played,
    // though those that arrive are already queued.
    add<FightLoadingLayer>(*this, [this] { begin(); }).above(zorder::fight::kLoading);
}

void FightingScene::begin() {
    game.engine.sound.playMusic(game.sounds.music("Fight1Loop"));
    setMusicBehindVoice(game, false);
    buttons.addOthers();
    // The button is dereferenced, so it must exist by now.
    speed.begin(*buttons.button(FightButtons::kSpeed));
    table.addLanes();
    table.addAtmosphere();
    if (room.isTimed) timer.begin();
    every(0s, [this] { checkMsg(); });
    TechMonitor::attend(*this);
    tellLesson(event::kFightTeachEnter);
}

void FightingScene::onExit() {
    game.engine.sound.playMusic(game.sounds.music("MainLoop"));
    game.services.reportPage("FightingScene_" + start.msgheader, false);
    speed.store();
}

void FightingScene::onDisconnected(const char* reason, const char* farewell) {
    game.services.reportEvent("竞技场断线", Value::map({{"reason", reason}}));
    // Shared by both ways out: at once without a farewell, or after the player has closed the
    // window that says it.
    const auto leave = [this] { game.scenes.enterScene(start.from); };
    popupDisconnected(
        *this, zorder::kPopup,
        [this, farewell, leave] {
            if (!farewell) return leave();
            showErrorWindow(*this, text(farewell), leave, {.order = zorder::fight::kHint});
        },
        text("arena_network_failed"));
}

bool FightingScene::tellRoom(const std::string& command, Value data) {
    if (!game.server.isConnected()) return false;
    game.server.send(board.msgheader + "#" + command, std::move(data));
    return true;
}

void FightingScene::tellLesson(std::string_view event, Value more) {
    // Events go out only in the tutorial's room; elsewhere the call does nothing.
    if (start.msgheader != "tutfubenroom") return;
    Value data = Value::map({{"big", start.big}, {"small", start.small}, {"header", start.msgheader}});
    // Set after the common keys, so a key of the same name in `more` wins.
    more.each([&](const Value::Key& key, const Value& value) { data.set(key, value); });
    game.bus.pushEvent(event, Value::map({{"name", event}, {"data", std::move(data)}}));
}

void FightingScene::onContent(const Value& message) {
    const std::string command = commandOf(message, board.msgheader);
    // Comes before the check for failure: the switch has had its answer, whether granted or
    // refused.
    if (command == "auto") buttons.endSwitch();
    if (command == "sao1ad") getRewardBigEffect(game, rewardsFrom(message["data"]["bonus"]));
    // A failed reply goes no further, except for commands whose refusal is itself played. A
    // refused "begin" gives the button back, since no message will follow to do so.
    if (replyFailed(message) && !RoomQueue::playsRefusal(command)) {
        // The player has been told why.
        if (command == "begin") buttons.takeBack();
        return;
    }
    if (RoomQueue::endsTurn(command, message["data"])) buttons.runAhead();
    if (command == "auto") takeAuto(message["data"]["isauto"]);
    // "auto" has taken effect above and doesn't wait behind the messages still to be played.
    if (command != "auto" && RoomQueue::isfightcmd(command)) queueMsg_.pushMsg({command, message});
}

void FightingScene::takeAuto(const Value& isauto) {
    for (int chair : {1, 2}) board.dataFight[chair].isAuto = static_cast<bool>(isauto[chair]);
    buttons.updateAutoBtn();
}

void FightingScene::takeKindlings(const Value& cost) {
    for (int chair : {1, 2}) nKindlings[chair] = cost[chair].toInt();
}

void FightingScene::updatelock() {
    // In state 3 the player stays locked even in his own turn, and an observer stays locked
    // throughout.
    isLocked = start.bObserver || m_gamestate != 2 || !board.isPlayer(whoseTurn) || buttons.hasBegun();
}

void FightingScene::stopPlaying() {
    // The queue is closed, so messages still waiting don't play over the result, and the scene
    // returns to its origin if something has moved it.
    isLocked = true;
    queueMsg_.close();
    details.close();
    closeMenus();
    setPosition({});
}

/// At most one message begins in a frame, and the next one after the last has been seen.
void FightingScene::checkMsg() {
    // Two separate brakes: the first is released by the message under way, the second by the
    // lesson through setTurFreezed().
    if (isFreezed_ || isTutFreezed_) return;
    const auto message = queueMsg_.popMsg();
    if (!message) return buttons.wake();
    // Set before handleMsg(), since a message with nothing to show may end at once; set
    // afterwards, the flag would then stay up and stop the battle.
    isFreezed_ = true;
    // The lambda keeps `message`, which the lesson needs after this function has returned. The
    // lock and the glow are worked out only now, from the turn and state that the message left
    // behind. isPlaying() turns false before the card dropped meanwhile is sent.
    handleMsg(*message, {*this, [this, message] {
                             tellLesson(event::kFightTeachMessage, Value::map({{"fightdata", message->message}}));
                             updatelock();
                             showPlayable(board.isPlayer(whoseTurn));
                             isFreezed_ = false;
                             drag.sendDropped();
                         }});
}

}  // namespace shanhe

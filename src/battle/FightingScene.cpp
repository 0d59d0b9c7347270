#include "battle/FightingScene.h"

#include "core/Game.h"
#include "net/ServerLink.h"
#include "widgets/RewardPopup.h"
#include "ui/Ui.h"

namespace shanhe {

FightingScene::FightingScene(Game& game, const Value&)
    : Scene(game, "FightingScene"),
      start(std::move(game.fight)),
      board(game, *this, start),
      whoseTurn(start.whoseTurn),
      m_gamestate(start.game_state.toInt()),
      nRounds(start.round) {
    takeKindlings(start.tigershapes);
    game.server.setHandler(*this, {.onContent = [this](const std::string&, const Value& message) { onContent(message); }});
}

void FightingScene::onEnter() {
    playerSkill_.emplace(board);
    every(0s, [this] { checkMsg(); });
}

void FightingScene::onContent(const Value& message) {
    const std::string command = commandOf(message, board.msgheader);
    if (command == "sao1ad") getRewardBigEffect(game, rewardsFrom(message["data"]["bonus"]));
    if (command == "auto") takeAuto(message["data"]["isauto"]);
    if (command != "auto" && RoomQueue::isfightcmd(command)) queueMsg_.pushMsg({command, message});
}

void FightingScene::takeAuto(const Value& isauto) {
    for (int chair : {1, 2}) board.dataFight[chair].isAuto = static_cast<bool>(isauto[chair]);
}

void FightingScene::takeKindlings(const Value& cost) {
    for (int chair : {1, 2}) nKindlings[chair] = cost[chair].toInt();
}

void FightingScene::updatelock() {
    isLocked = start.bObserver || m_gamestate != 2 || !board.isPlayer(whoseTurn);
}

/// At most one message begins in a frame, and the next one after the last has been seen.
void FightingScene::checkMsg() {
    if (isFreezed_ || isTutFreezed_) return;
    const auto message = queueMsg_.popMsg();
    if (!message) return;
    isFreezed_ = isLocked = true;
    handleMsg(*message, {*this, [this] {
                             updatelock();
                             isFreezed_ = false;
                         }});
}

struct FightingScene::Command {
    std::string_view name;
    Playing play;
};

/// Those that aren't here show nothing.
const FightingScene::Command FightingScene::kCommands[] = {
    {"fight", &FightingScene::onFire},
    {"roundend", &FightingScene::onRoundEnd},
};

void FightingScene::handleMsg(const RoomQueue::Waiting& waiting, Done done) {
    const Value& data = waiting.message["data"];
    if (data.has("game_state")) m_gamestate = data["game_state"].toInt();
    if (data.has("cost")) takeKindlings(data["cost"]);
    for (const Command& command : kCommands) {
        if (command.name == waiting.command) (this->*command.play)(waiting.message, done);
    }
}

void FightingScene::onFire(const Value& message, Done done) {
    playerSkill_->runServerSeqs(message["data"], std::move(done));
}

void FightingScene::onRoundEnd(const Value& message, Done) {
    nRounds = message["data"]["round"].toInt();
}

}  // namespace shanhe

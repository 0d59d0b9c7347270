#pragma once

#include <optional>

#include "battle/RoomQueue.h"
#include "battle/playback/Board.h"
#include "battle/playback/SkillPlayer.h"
#include "ui/Fight.h"
#include "ui/Scene.h"

namespace shanhe {

/// The one battle screen. The server runs every battle in a room; this shows what the room tells, one message after the
/// other, and sends what the player does.
class FightingScene : public Scene {
 public:
    FightingScene(Game& game, const ink::Value& params);

    /// What the battle began with.
    const FightParams start;
    Board board;

    // How the battle stands, by the last message played.

    /// The chair that moves.
    int whoseTurn;
    /// Of a turn: cards may enter in 2, the blows fall in 3.
    int m_gamestate;
    int nRounds;
    /// How many cards each side may still bring in this turn.
    ByChair<int> nKindlings;
    /// When each side's turn ends, by the server's clock.
    ByChair<std::optional<std::int64_t>> timers;
    /// Touches open details and nothing else.
    bool isLocked = true;

    /// A message of the server. Those of other rooms are ignored.
    void onContent(const ink::Value& message);
    /// Holds back the next message (the one under way ends first).
    void setTurFreezed(bool freezed) { isTutFreezed_ = freezed; }

 protected:
    void onEnter() override;

 private:
    using Playing = void (FightingScene::*)(const ink::Value& message, Done done);
    struct Command;
    static const Command kCommands[];

    void takeAuto(const ink::Value& isauto);
    void takeKindlings(const ink::Value& cost);
    void updatelock();

    void checkMsg();
    void handleMsg(const RoomQueue::Waiting& message, Done done);
    void onFire(const ink::Value& message, Done done);
    void onRoundEnd(const ink::Value& message, Done done);

    RoomQueue queueMsg_;
    std::optional<SkillPlayer> playerSkill_;
    /// A message is being played.
    bool isFreezed_ = false;
    bool isTutFreezed_ = false;
};

}  // namespace shanhe

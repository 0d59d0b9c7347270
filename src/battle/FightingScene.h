#pragma once

#include <optional>

#include "battle/CardDetails.h"
#include "battle/CardDrag.h"
#include "battle/FightButtons.h"
#include "battle/FightEnd.h"
#include "battle/FightRoom.h"
#include "battle/FightSheets.h"
#include "battle/FightTable.h"
#include "battle/FightTeach.h"
#include "battle/Hands.h"
#include "battle/Lords.h"
#include "battle/PvpLoadLayer.h"
#include "battle/RoomQueue.h"
#include "battle/SpeedDial.h"
#include "battle/TurnTimer.h"
#include "battle/playback/SkillPlayer.h"
#include "ways/Fight.h"

namespace shanhe {

/// How long the room may take to answer a move before the player gets it back.
inline constexpr ink::Seconds kRoomPatience{15};

/// The one battle screen. The server runs every battle in a room; this shows what the room tells, one message after the
/// other, and sends what the player does.
class FightingScene : public Scene {
 public:
    FightingScene(Game& game, const ink::Value& params);

    /// What the battle began with.
    const FightParams start;
    const FightRoom& room;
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
    /// Locked but in the player's own turn, until he has ended it.
    void updatelock();
    /// A message is being played. What the player does meanwhile is sent after it.
    bool isPlaying() const { return isFreezed_; }
    /// The player may exchange his starting cards.
    bool bPopupReset = false;

    // The parts of the screen.

    FightSheets sheets;
    SkillPlayer playerSkill;
    FightTable table;
    Hands hands;
    Lords lords;
    FightButtons buttons;
    SpeedDial speed;
    TurnTimer timer;
    CardDrag drag;
    CardDetails details;
    FightTeach teach;
    FightEnd end;

    /// False without a connection: nothing will answer.
    bool tellRoom(const std::string& command, Value data = Value::map());
    /// A message of the server. Those of other rooms are ignored.
    void onContent(const ink::Value& message);
    /// An event for the lesson that is given in this battle, if there is one.
    void tellLesson(std::string_view event, Value more = Value::map());
    /// Holds back the next message (the one under way ends first).
    void setTurFreezed(bool freezed) { isTutFreezed_ = freezed; }
    /// Words on the river between the armies.
    void announce(const std::string& words, ink::Seconds stays);
    /// The result is being shown: nothing that the room says plays any more.
    void stopPlaying();

    void onPvpChatMenu();
    void onExpandMenu();
    /// Those of a battle that is over; no other opens.
    void closeMenus();

 protected:
    void onEnter() override;
    void onExit() override;
    /// Lays the board and begins to play what the room tells.
    void begin();

 private:
    using Playing = void (FightingScene::*)(const ink::Value& message, Done done);
    struct Command;
    static const Command kCommands[];

    /// `farewell` is said before the battle is left.
    void onDisconnected(const char* reason, const char* farewell = nullptr);
    void takeAuto(const ink::Value& isauto);
    void takeKindlings(const ink::Value& cost);

    void checkMsg();
    /// The hand glows as long as a card of it may enter.
    void showPlayable(bool ownTurn);
    void handleMsg(const RoomQueue::Waiting& message, Done done);

    void onDeal(const ink::Value& message, Done done);
    void dealOne(int chair, const ink::Value& data, Done done);
    void announceTurn(bool own);
    void takeTimers(const ink::Value& ends);
    void onHeroEnterOk(const ink::Value& message, Done done);
    void onReset(const ink::Value& message, Done done);
    void closeReset();
    void onLoadContext(const ink::Value& message, Done done);
    /// The cards of a side in a list of the server's.
    std::vector<SharedCard> cardsIn(int chair, const ink::Value& records) const;
    void onEnterWar(const ink::Value& message, Done done);
    void enterFromHand(Place lane, std::size_t index, Done done);
    void onFire(const ink::Value& message, Done done);
    void onTransformResult(const ink::Value& message, Done done);
    void onHeroSkill(const ink::Value& message, Done done);
    void onRoundEnd(const ink::Value& message, Done done);
    void onChat(const ink::Value& message, Done done);
    /// A lord speaks.
    void createSayWhat(int chair, const std::string& words);
    template <void (FightEnd::*play)(const ink::Value&, Done)>
    void tellEnd(const ink::Value& message, Done done) {
        (end.*play)(message, std::move(done));
    }

    void onEmbattle(int chair, Done done);
    void useHeroSkill(int slot);

    RoomQueue queueMsg_;
    ink::Ref<PvpLoadLayer> layerReset_;
    bool isFreezed_ = false;
    bool isTutFreezed_ = false;
    int dealCount_ = 0;
    /// Both lords have been here: the battle has begun.
    bool hasBegun_ = false;
};

}  // namespace shanhe

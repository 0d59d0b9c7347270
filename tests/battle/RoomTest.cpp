/*
 * Checks how the scene takes in the messages of its room: they wait in a queue, play in order on
 * later frames, and can be held back or cut off. nRounds serves as the witness, since a roundend
 * sets it only when it is played. The later cases check what the player may press, depending on
 * the turn, the game state and whether he only watches.
 */
#include "BattleTest.h"
#include "battle/playback/Marks.h"

namespace shanhe {
namespace {

using RoomTest = BattleTest;

TEST_F(RoomTest, MessagesPlayOneAFrameAndOnlyThoseOfTheRoom) {
    tell("roundend", Value::map({{"round", 2}}));
    tell("roundend", Value::map({{"round", 3}}));
    // This header belongs to another room, so the 9 must never reach nRounds.
    scene().onContent(Value::map({{"name", "pvprankroom#roundend"}, {"data", Value::map({{"round", 9}})}}));
    // Nothing has played yet, because no frame has passed since the messages came.
    EXPECT_EQ(scene().nRounds, 1);
    script.step();
    EXPECT_EQ(scene().nRounds, 2);
    // A freeze stops the queue but keeps what is in it: round 3 plays once the freeze is lifted.
    scene().setTurFreezed(true);
    script.step(1s);
    EXPECT_EQ(scene().nRounds, 2);
    scene().setTurFreezed(false);
    script.step(1s);
    EXPECT_EQ(scene().nRounds, 3);
}

TEST_F(RoomTest, AnEmptyTimelineDoesntStopTheBattle) {
    const Value nothing = Value::map({{"id", 3007}});
    // The empty list stands between two others, so the battle must step over it to reach the
    // roundend.
    tell("fight", Value::list({Value::list({nothing}), Value::list(), Value::list({nothing})}));
    tell("roundend", Value::map({{"round", 2}}));
    script.step(0.25s);
    EXPECT_EQ(scene().nRounds, 2);
}

TEST_F(RoomTest, GivingUpCutsOffWhatWaits) {
    tell("roundend", Value::map({{"round", 2}}));
    // The gameover takes effect ahead of its turn: neither the round told before it nor the one
    // after it is played.
    tell("gameover", Value::map({{"e", "lose"}, {"winner", 2}}));
    tell("roundend", Value::map({{"round", 3}}));
    script.step(0.25s);
    EXPECT_EQ(scene().nRounds, 1);
}

TEST_F(RoomTest, WhoGivesUpKeepsNeitherHisMenuNorHisGuards) {
    put({1, 0});
    fight(Value::map({{"id", 3001}, {"buf", 3}, {"sid", 40}, {"caster", 2}, {"target", 1}}));
    script.step(2s);
    ASSERT_TRUE(mark::has(scene(), mark::StateWuDi));
    scene().onExpandMenu();
    ASSERT_TRUE(script.find("fightmenu"));
    tell("gameover", Value::map({{"e", "lose"}, {"winner", 2}, {"wincond", 1}}));
    tell("gameresult", Value::map());
    script.step(0.25s);
    EXPECT_FALSE(mark::has(scene(), mark::StateWuDi));
    EXPECT_FALSE(script.find("fightmenu"));
    // After the result the button must not bring the menu back.
    script.tap("btn6");
    EXPECT_FALSE(script.find("fightmenu"));
}

TEST_F(RoomTest, InputIsForTheOwnTurnWhenCardsMayEnter) {
    // Begins a turn anew and lets the state arrive with a message, as input depends on both. Only
    // state 2 opens it, and then only in the player's own turn and when he isn't watching.
    const auto lockedIn = [this](int state) {
        scene().buttons.beginTurn();
        tell("heroskill", Value::map({{"game_state", state}}));
        script.step(0.25s);
        return scene().isLocked;
    };
    EXPECT_TRUE(lockedIn(1));
    EXPECT_FALSE(lockedIn(2));
    EXPECT_TRUE(lockedIn(3));
    begin(Value::map({{"curturn", 2}}));
    EXPECT_TRUE(lockedIn(2));
    begin(Value::map({{"islookon", true}}));
    EXPECT_TRUE(lockedIn(2));
}

TEST_F(RoomTest, WatchersPressNothingThatPlays) {
    begin(Value::map({{"islookon", true}}));
    put({1, 0});
    tell("deal", Value::map({{"cards", Value::list()}, {"curturn", 1}, {"game_state", 2}}));
    script.step(2s);
    const FightButtons& buttons = scene().buttons;
    EXPECT_FALSE(buttons.button(FightButtons::kBegin)->enabled());
    EXPECT_FALSE(buttons.button(FightButtons::kAuto)->visible());
    EXPECT_TRUE(buttons.button(FightButtons::kMenu)->enabled());
    // Even in the turn of the chair he watches, an onlooker finds none of the lord's skills ready.
    for (const int slot : {1, 2, 3}) EXPECT_NE(scene().lords.canUse(slot), Lords::Use::ready);
}

}  // namespace
}  // namespace shanhe

/*
 * Plays battles of random teams in the server's Room, passes its messages to the scene and
 * compares what the scene shows with what the server holds. shown() and decided() write the two
 * sides as text through describe(), so a difference can be read line by line. playOut() has to
 * come before a comparison, since the scene needs many frames for what the server decides at once.
 * Other cases rebuild the board from a snapshot or measure how long onlookers would sit idle.
 */
#include "BattleTest.h"
#include "battle/playback/Rebuild.h"
#include "player/BattleSpeeds.h"
#include "server/battle/RandomTeam.h"
#include "server/battle/Room.h"
#include "server/battle/Snapshot.h"
#include "support/Number.h"

namespace shanhe {
namespace {

struct WholeBattleTest : BattleTest {
    /// Lets the scene play all that it was told.
    void playOut() {
        constexpr int kLast = 1000;
        scene().nRounds = 0;
        // Messages play in order, so once this round shows up, all that was told before it has
        // been played. The limit of 3000 frames turns a message that never ends into a failure.
        tell("roundend", Value::map({{"round", kLast}}));
        for (int frames = 0; scene().nRounds != kLast && frames < 3000; ++frames) script.step();
        EXPECT_EQ(scene().nRounds, kLast) << "a message never ended";
        // What nobody waited for.
        script.step(0.5s);
    }

    static std::string describe(Place place, int hp, int hpMax, int attack) {
        // A card reads like "1.2: 7/9 a3". A lord's attack is written as 0 on both sides, because
        // decided() has none to give.
        return ink::join(place.chair, '.', place.stand, ": ", hp, '/', hpMax, " a", place.isLord() ? 0 : attack, '\n');
    }
    std::string shown() {
        std::string text;
        for (const int chair : {1, 2}) {
            // Stands are visited in rising order and the lord first. The texts can match only if
            // the server's field() lists its cards in the same order.
            for (int stand = 0; stand <= kMaxCardsAtWar; ++stand) {
                const CardItem* card = scene().board.getFightNode({chair, stand});
                if (!card) continue;
                const CardData& data = card->getCardData();
                text += describe({chair, stand}, data.hp, data.hpMax, data.attack);
                // Half is enough here, because a card in hiding is shown faded.
                EXPECT_TRUE(card->visible() && card->opacity() > 0.5f) << text;
                // The lord at stand 0 is left out; the other cards must be back within 1 of their
                // place after every move.
                if (stand != 0) {
                    EXPECT_LT((card->position() - scene().board.getFightPos({chair, stand})).length(), 1) << text;
                }
            }
            text += ink::join("hand ", scene().board.controls[chair].cardsWaiting.size(), '\n');
        }
        return text;
    }
    static std::string decided(const server::Battle& battle) {
        std::string text;
        for (const int chair : {1, 2}) {
            const auto& side = battle.side(chair);
            text += describe({chair, 0}, side.lord.hp, side.lord.hpMax, 0);
            for (const auto* card : side.field())
                text += describe({chair, card->stand}, card->hp, card->hpMax, card->attack);
            text += ink::join("hand ", side.hand.size(), '\n');
        }
        return text;
    }
};

TEST_F(WholeBattleTest, LockedSkillsStayLockedForWhoComesBack) {
    ink::Random random(1);
    server::Team team = server::randomTeam(random);
    // Skills fill the slots in order, counted from 1: 75 is slot 1 and locked, 76 is slot 2 and
    // free.
    team.skills = {{.id = 75, .lock = true}, {.id = 76}};
    const server::Battle battle({team, team}, testRules().skill, random, true);
    onRebuildWar(scene().playerSkill, server::snapshot(battle)["cardinfo"], {});
    script.step(2s);
    // Enabling the skills must free only those that aren't locked, and the lock is known here from
    // the snapshot alone.
    scene().lords.enableHeroSkills(true);
    EXPECT_EQ(scene().lords.canUse(1), Lords::Use::locked);
    EXPECT_EQ(scene().lords.canUse(2), Lords::Use::ready);
}

/// BATTLES=100 plays more of them.
TEST_F(WholeBattleTest, TheBoardShowsWhatTheServerDecided) {
    const int battles = number("BATTLES", 4);
    // Each seed gives its own teams, and the loop stops at the first failure, so the trace names
    // the battle to look at.
    for (int seed = 1; seed <= battles && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        ink::Random random(static_cast<std::uint64_t>(seed));
        server::Room room({.header = "fubenroom",
                           .chair = 1 + seed % 2,
                           .teams = {server::randomTeam(random), server::randomTeam(random)},
                           .forces = {},
                           .stage = {}},
                          testRules().skill, random);
        begin(Value::map({{"mychairid", room.chair()}}));
        scene().board.speedSkill = 0.2;
        room.start(0);
        room.hear("auto", {}, 0);
        for (int now = 0; !HasFailure(); now += 1000) {
            for (const Value& message : room.take()) {
                // A gameover can cut off what still waits, and here the messages before it have to
                // be played.
                if (!message["name"].text().ends_with("#gameover")) scene().onContent(message);
            }
            if (room.isOver()) break;
            playOut();
            EXPECT_EQ(shown(), decided(room.battle()));
            // About one turn in four the board is built anew over the old one and must come out
            // the same.
            if (random.between(1, 4) == 1) {
                // The player was away and sees the board as it is now.
                onRebuildWar(scene().playerSkill, server::snapshot(room.battle())["cardinfo"], {});
                playOut();
                EXPECT_EQ(shown(), decided(room.battle()));
            }
            room.hear("wake", {}, now);
        }
    }
}

TEST_F(WholeBattleTest, OnlookersNeedntWaitForTheComputer) {
    ink::Random random(2);
    server::Room room({.header = "pvpfinalroom",
                       .people = 0,
                       .teams = {server::randomTeam(random), server::randomTeam(random)},
                       .isLive = true},
                      testRules().skill, random);
    begin(Value::map({{"islookon", true}}), "pvpfinalroom");
    // Speeds are numbered from 1, the table from 0.
    scene().board.speedSkill = kFightSpeeds[kNormalSpeed - 1].time;
    const auto& clock = application.game().engine.clock;
    const ink::Seconds start = clock.now();
    room.start(0);
    while (!room.isOver()) {
        const auto news = room.takeAll();
        for (const Value& message : news[server::kOnlooker]) scene().onContent(message);
        playOut();
        const auto next = *room.wakesAt();
        // Both times count from the start of the battle. If the room wakes at 10s and the scene
        // was done at 8s, onlookers sit idle for 2s, which is allowed.
        EXPECT_LT(ink::Seconds(next) - (clock.now() - start), 3s) << "nothing happens for so long";
        room.wake(next);
    }
}

}  // namespace
}  // namespace shanhe

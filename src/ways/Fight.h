#pragma once

#include <array>
#include <optional>
#include <string>

#include "base/Value.h"
#include "core/FightSpeeds.h"
#include "player/Force.h"

namespace shanhe {

struct Game;

/// What a battle begins with, made from a room's first message. It waits here until the battle scene takes it.
struct FightParams {
    /// The own chair and the other one.
    Chairs chairs;
    /// Each side's collection as it fights, chair 1 first.
    std::array<std::optional<Force>, 2> dataFight;
    std::string msgheader;
    /// The scene that follows the battle.
    std::string from;
    bool rec = false;
    bool bObserver = false;
    bool isauto = false;
    /// The room plays a turn for the player only when it is asked to.
    bool waitsForWake = false;
    int round = 0;
    int whoseTurn = 0;
    int big = 0;
    int small = 0;
    // As the room sent them.
    /// A text, or a list of them.
    ink::Value strConditionWin;
    ink::Value game_state;
    ink::Value skillids;
    ink::Value tigershapes;
    ink::Value playerheros;
    ink::Value duanwei;
    ink::Value fightOriData;
    ink::Value names;

    static FightParams of(const Game& game, const ink::Value& message);
};

/// The one way into a battle: `message` is a room's `initok` with the `msgheader` that its receiver added. The running
/// scene is the way back; the battle returns to the scene `from`.
void goFight(Game& game, const ink::Value& message, const std::string& from, bool recorded = false);

/// What a screen knows of a battle that it started, and the room doesn't tell.
struct BattleIntro {
    std::string room{};
    int big = 0;
    int small = 0;
    std::string player{};
    std::string enemy{};
    ink::Value strConditionWin{};
    ink::Value fightOriData{};
};
/// That of a lesson of the prologue.
BattleIntro lessonIntro(const Game& game, int stage);
/// Enters the battle that a room's `initok` begins, and comes back to the scene `from`.
void enterBattle(Game& game, ink::Value initok, const BattleIntro& intro, const std::string& from,
                 bool recorded = false);

}  // namespace shanhe

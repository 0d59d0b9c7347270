/*
 * Turns a room's first message into FightParams and leaves for the battle scene. FightParams::of()
 * reads the message, goFight() adds where to return and whether it is a recording, then stores the
 * result in `game.fight`. enterBattle() comes before both when a screen starts the battle itself:
 * it writes what the room doesn't tell into the message, under the keys that of() reads.
 */
#include "ways/Fight.h"

#include "base/Log.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Texts.h"
#include "player/User.h"

namespace shanhe {

FightParams FightParams::of(const Game& game, const ink::Value& message) {
    const ink::Value& data = message["data"];
    FightParams params;
    // A message without `mychairid` puts the player on chair 1.
    params.chairs = Chairs::of(data["mychairid"].toInt(1));
    for (int chair : {1, 2}) {
        // Chairs count from 1 and the array from 0, so chair 2's force lands in `dataFight[1]`.
        params.dataFight[static_cast<std::size_t>(chair - 1)] = game.force.fighting(data["meta"][chair]["force"]);
    }
    params.msgheader = message["msgheader"].text();
    params.bObserver = static_cast<bool>(data["islookon"]);
    // Either one flag or a table with a flag for each chair; from a table only the player's own
    // counts.
    const ink::Value& isauto = data["isauto"];
    params.isauto = static_cast<bool>(isauto.isTable() ? isauto[params.chairs.player] : isauto);
    params.waitsForWake = static_cast<bool>(data["waitsforwake"]);
    params.round = data["round"].toInt();
    params.whoseTurn = data["curturn"].toInt();
    params.big = data["big"].toInt();
    params.small = data["small"].toInt();
    params.strConditionWin = data["strConditionWin"];
    params.game_state = data["game_state"];
    params.skillids = data["initskillid"];
    params.tigershapes = data["cost"];
    params.playerheros = data["playerheros"];
    params.duanwei = data["duanwei"];
    params.fightOriData = message["fightOriData"];
    params.names = message["names"];

    // The ladder's computer players have no names of their own.
    if (params.msgheader == "ttroom" && params.playerheros[params.chairs.enemy]["nickname"].text().empty()) {
        params.playerheros.child(params.chairs.enemy).set("nickname", game.texts.getLanguage("tiantiweishi"));
    }
    return params;
}

void goFight(Game& game, const ink::Value& message, const std::string& from, bool recorded) {
    FightParams params = FightParams::of(game, message);
    params.from = from;
    params.rec = recorded;
    // Stored before the scene changes, because the battle scene takes its parameters from here.
    game.fight = std::move(params);
    game.backStack.leaveFor("FightingScene");
}

// Stage 4 gives `small` 4 and the enemy's name under "tutor0-4"; `big` stays 0.
BattleIntro lessonIntro(const Game& game, int stage) {
    return {.room = "tutfubenroom",
            .small = stage,
            .player = game.user.nickname,
            .enemy = game.texts.getLanguage(ink::join("tutor0-", stage))};
}

void enterBattle(Game& game, ink::Value initok, const BattleIntro& intro, const std::string& from, bool recorded) {
    ink::Value& data = initok.child("data");
    data.set("big", intro.big).set("small", intro.small);
    // `big` and `small` are overwritten even with 0, but a nil condition leaves the one that the
    // room may have sent.
    if (!intro.strConditionWin.isNil()) data.set("strConditionWin", intro.strConditionWin);
    initok.set("msgheader", intro.room).set("fightOriData", intro.fightOriData);
    // Set beside `data`, not inside it, since of() looks for the names at the top of the message.
    initok.set("names", ink::Value::map({{"player", intro.player}, {"enemy", intro.enemy}}));
    goFight(game, initok, from, recorded);
}

}  // namespace shanhe

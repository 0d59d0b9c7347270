/*
 * Draws the defender of a chapter from the server's reply and starts the fight against him.
 * `guandata` gives the hero and his force, while dg_ and xg_ name the stage in the title and go
 * back to the server when the player challenges. A good answer to that becomes the room with which
 * enterBattle() is called.
 */
#include "guild/dungeon/EnemyBoard.h"

#include "core/Game.h"
#include "guild/dungeon/RewardJTFuben.h"
#include "net/ServerLink.h"
#include "nodes/Label.h"
#include "player/Force.h"
#include "player/User.h"
#include "ui/Ui.h"
#include "ways/Fight.h"
#include "widgets/ForceItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{874, 530};
// Used twice, as the room's name for the battle and as the front of "bpfubenroom#initok", so both
// change together.
constexpr char kRoom[] = "bpfubenroom";

}  // namespace

EnemyBoard::EnemyBoard(Game& game, const LayerArgs& args)
    : Popup(game, kBox, args, "banner"), dg_(args.data["dg"].toInt()), xg_(args.data["xg"].toInt()) {
    named("enemyBoard");
    opensAsPage();
    addTitle(join(chapterName(game, dg_), " ", dg_, "-", xg_));
    const Value& lord = args.data["guandata"]["hero"];
    // A missing level counts as 1. Missing `hp` stays nullopt, which keeps it apart from an `hp`
    // of 0.
    const ForceView view{.hero = lord["id"].toInt(),
                         .lvl = lord["lvl"].toInt(1),
                         .hp = lord.has("hp") ? std::optional(lord["hp"].toInt()) : std::nullopt};
    // A copy: the player's own collection stays as it is.
    const Force enemy = game.force.showing(args.data["guandata"]["force"]);
    box.add<ForceItem>(game, enemy, view).onPlates(276).addName(text(join("card_name_", view.hero)));
    if (const int needed = args.data["huoyuedu"].toInt())
        box.add<Label>(text("shoujiangsishou", {{"count", needed}}), 18).tinted(kFontColor).shrunkTo(600).at(330, 46);
    box.add<Button>(game, Plate::main, text("tiaozhan")).at(746, 46).named("challenge").onTap([this] { challenge(); });
}

void EnemyBoard::challenge() {
    // The scene asks: the board may be closed before the battle begins.
    Node& scene = ownScene();
    // A second tap while the scene still waits for an answer does nothing, so one challenge isn't
    // sent twice.
    if (game.server.isAsking(scene)) return;
    // The answer may find the board gone, so the function copies dg and xg and doesn't capture
    // `this`.
    game.server.ask(
        scene, "bangpai#start", Value::map({{"dg", dg_}, {"xg", xg_}}),
        [&game = game, dg = dg_, xg = xg_](const Reply& reply) {
            if (!reply) return;
            // The whole message is kept, not just its data, because the battle is given the
            // message with one entry taken out.
            Value room = reply.message;
            // Nothing is to be won there but the battle.
            room.child("data").remove("strConditionWin");
            enterBattle(
                game, std::move(room),
                {.room = kRoom, .big = dg, .small = xg, .player = game.user.nickname, .enemy = chapterName(game, dg)},
                "ArmyGroupScene");
        },
        join(kRoom, "#initok"));
}

}  // namespace shanhe

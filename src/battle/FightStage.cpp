/*
 * Sets up a battle from invented parameters and plays typed records along the same path as a
 * server's messages. prepared() fills game.fight, onEnter() begins without a loading layer and
 * gives each side a lord and cards. Typed text goes from play() to onContent(), and from there
 * into the queue that checkMsg() empties.
 */
#include "battle/FightStage.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "ui/EditField.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// FightingScene's constructor moves game.fight out, so it must be filled while the base's
// arguments are evaluated.
Game& prepared(Game& game) {
    const Value data = Value::map(
        {{"mychairid", 1}, {"curturn", 1}, {"game_state", 2}, {"meta", Value::list({Value::map(), Value::map()})}});
    game.fight = FightParams::of(game, Value::map({{"msgheader", "fubenroom"}, {"data", data}}));
    return game;
}

}  // namespace

FightStage::FightStage(Game& game, const Value& params) : FightingScene(prepared(game), params) {}

void FightStage::onEnter() {
    table.addGround();
    lords.addPanels();
    buttons.addPiles();
    begin();
    for (int chair : {1, 2}) addSide(chair);
    auto& field =
        add<EditField>("{\"id\": 28, \"caster\": 2}").at(center().x, 24).above(zorder::kPopup).named("record");
    field.limit(0);
    add<Button>(game, Plate::other, text("guankan"))
        .at(size().width - 90, 30)
        .above(zorder::kPopup)
        .named("play")
        .onTap([this, &field] {
            play(field.text());
            field.setValue("");
        });
}

void FightStage::addSide(int chair) {
    const auto cardAt = [&](int stand) {
        // Chair 1 takes indices 10 for its lord and 13, 16, 19, 22, 25 for its lanes; chair 2
        // takes 20 and 23 to 35, so no index serves twice.
        return game.rules.card.ids().at(static_cast<std::size_t>(chair * 10 + stand * 3));
    };
    board.dataFight[chair].hero = {.id = cardAt(0),
                                   .hp = 20,
                                   .hpOrigin = 20,
                                   .hpMax = 20,
                                   .lvl = 7,
                                   .skills = {{.id = 75}, {.id = 76}, {.id = 0}}};
    board.onEmbattle(chair, {});
    for (int lane = 1; lane <= kMaxCardsAtWar; ++lane) {
        board.addCardAtWar(
            {chair, lane},
            board.cardOf(
                chair,
                Value::map({{"id", cardAt(lane)}, {"lvl", 7}, {"star", 4}, {"hp", 20}, {"hpMax", 20}, {"attack", 9}})));
    }
}

void FightStage::play(const std::string& records) {
    Value list = parseJsonOr(records);
    // Read before the wrapping below, which buries the key. A single record is wrapped into a
    // timeline, and that into a list of one timeline; a list of timelines passes unchanged. Lists
    // count from 1.
    if (list.has("speed")) board.speedSkill = list["speed"].number(1);
    while (!list[1].isList()) list = Value::list({list});
    onContent(Value::map({{"name", "fubenroom#fight"}, {"data", list}}));
}

}  // namespace shanhe

/*
 * Plays reveals from rewards that are typed in as JSON, without sending a draw: the button hands
 * the field's text to play(), which opens a ResultLayer on it.
 */
#include "store/reveal/RevealStage.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "store/reveal/ResultLayer.h"
#include "store/reveal/RevealSheets.h"
#include "ui/EditField.h"
#include "ui/Ui.h"

namespace shanhe {

RevealStage::RevealStage(Game& game, const Value&) : FeatureScene(game, "RevealStage", {}) {
    add<RevealSheets>();
}

void RevealStage::layOut() {
    auto& field =
        add<EditField>("[{\"t\": \"hun\", \"hun\": {\"id\": 22, \"count\": 10}}]").at(center()).named("results");
    field.limit(0);
    add<Button>(game, Plate::other, text("danchou")).at(center() - Vec2{0, 60}).named("play").onTap([this, &field] {
        play(field.text());
        field.setValue("");
    });
}

void RevealStage::play(const std::string& results) {
    auto entries = Value::list();
    // Each entry gets its position as `index`, so that it becomes a result of its own.
    parseJsonOr(results).each([&](auto& place, Value entry) { entries.add(entry.set("index", place.number())); });
    // The text is captured by value, so the button for another try plays the same rewards again
    // after the field was cleared. It returns true, which removes the old layer.
    const ResultLayer::Again again{.draw = [this, results] { return play(results), true; },
                                   .price = DrawPrice::of("store#rndcardByYuanBao1", game.rules.constant)};
    add<ResultLayer>(*this, DrawResult::from(entries, game.rules), again, [] {});
}

}  // namespace shanhe

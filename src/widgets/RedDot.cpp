/*
 * Keeps a dot's visibility equal to what its predicate says, at construction and again at each
 * kRedDotsChanged event.
 */
#include "widgets/RedDot.h"

#include "core/Events.h"
#include "core/Game.h"

namespace shanhe {

RedDot::RedDot(Game& game, std::function<bool()> waits) : Fluent(game.engine, "tishihongdian.png"), news_(game.bus) {
    setVisible(waits());
    news_.on(event::kRedDotsChanged, [this, waits = std::move(waits)](const ink::Value&) { setVisible(waits()); });
}

}  // namespace shanhe

/*
 * Hands the panel itself to Screen as its node, so requests and guarded callbacks are tied to the
 * panel.
 */
#include "ui/Panel.h"

#include "core/Game.h"

namespace shanhe {

Panel::Panel(Game& game) : Fluent(game.engine), Screen(game, *this) {}

}  // namespace shanhe

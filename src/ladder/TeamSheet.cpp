/*
 * Shows a lord's team in a popup titled with his ladder name, so one without a nickname gets the
 * guards' title; a missing level counts as 1.
 */
#include "ladder/TeamSheet.h"

#include "core/Game.h"
#include "ladder/LadderRow.h"
#include "ui/Ui.h"
#include "widgets/ForceItem.h"

namespace shanhe {

TeamSheet::TeamSheet(Game& game, const Value& hero, const Force& force, bool attacks)
    : StonePopup(game, {930, 560}, nameOnLadder(game, hero)) {
    named("teamSheet");
    box.add<ForceItem>(game, force,
                       ForceView{.hero = hero["id"].toInt(), .lvl = hero["lvl"].toInt(1), .battack = attacks})
        .scaled(0.86f)
        .at(box.box().center() - Vec2{0, 30});
}

}  // namespace shanhe

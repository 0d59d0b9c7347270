/*
 * Fills an info box once, in the constructor, with the icon, name and description of one piece of
 * equipment.
 */
#include "widgets/ShowEquipInfoLayer.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/EquipmentItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{460, 180};

}  // namespace

ShowEquipInfoLayer::ShowEquipInfoLayer(Game& game, const EqupInfo& equp) : InfoBox(game, kBox) {
    named("equpInfo");
    closeOnAnyTap();
    box.add<EquipmentItem>(game, EQUP_LIU, equp).scaled(1.2f).at(92, kBox.height / 2);
    box.add<Label>(text(join("equp_name_", equp.id)), 24).tinted(Color{243, 210, 79}).anchored(0, 0.5f).at(176, 138);
    // Anchored at its top left, so a longer description grows downwards and keeps clear of the
    // name.
    box.add<Label>(game.rules.equp.getEqpDesc(equp.star, equp.id, game.texts), 18)
        .tinted(kFontColor)
        .wrapped(250)
        .anchored(0, 1)
        .at(176, 114);
}

}  // namespace shanhe

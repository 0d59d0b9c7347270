/*
 * Sets up SlotEditor for a team's equipment: pieces() lists what the player owns, addIcon() draws
 * it, and the constructor hands over what the team wears.
 */
#include "teams/UpdateEqupLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "ui/Ui.h"
#include "widgets/EquipmentItem.h"
#include "widgets/ShowEquipInfoLayer.h"

namespace shanhe {
namespace {

Node& addIcon(Game& game, Node& parent, int cid, bool tellsMore) {
    const EqupInfo equp = game.force.getEqupInfoByCID(cid);
    // Holds its own copy of the equipment, as the callback outlives this call. Without `tellsMore`
    // the icon gets an empty callback instead.
    const auto show = [&game, equp](IconEvent event) {
        if (event == IconEvent::show) game.engine.scene()->add<ShowEquipInfoLayer>(game, equp).above(zorder::kPopup);
    };
    return parent.add<EquipmentItem>(game, EQUP_LITTLE, equp, tellsMore ? OnIcon(show) : OnIcon()).scaled(1.15f);
}

std::vector<SlotEditor::Piece> pieces(const Game& game) {
    std::vector<SlotEditor::Piece> pieces;
    for (const auto& [cid, record] : game.force.getallequps()) {
        pieces.push_back({cid, record.id, game.force.getEqupInfoByCID(cid).pos});
    }
    return pieces;
}

// SlotEditor keeps a reference to this, so it can't be a local of the constructor.
constexpr SlotEditor::Kind kEquipment{.slots = {"zhuangbei1", "zhuangbei2", "zhuangbei3"},
                                      .names = "equp_name_",
                                      .owned = pieces,
                                      .hint = "zhuangbeihuoqu",
                                      .addIcon = addIcon,
                                      .wornTellMore = false};

}  // namespace

UpdateEqupLayer::UpdateEqupLayer(Game& game, int teamno, OnClosed closed)
    : SlotEditor(game, kEquipment, game.force.getTeamEqup(teamno), std::move(closed)) {}

}  // namespace shanhe

/*
 * Sets up SlotEditor for the skills that isheroskill() picks out: pieces() lists the owned ones,
 * addIcon() draws them, and the constructor hands over the team's present cids.
 */
#include "teams/UpdateHeroSkillLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/Opens.h"
#include "widgets/ShowFuMoInfoLayer.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

Node& addIcon(Game& game, Node& parent, int cid, bool tellsMore) {
    const SkillInfo skill = game.force.getSkillInfoByCID(cid);
    // A popup that came at once would keep the tap from the slot below.
    const auto show = [&parent, open = opens<ShowFuMoInfoLayer>(game, zorder::kToast, skill)](IconEvent event) {
        // The event is copied into the delayed call, which runs after this callback has returned.
        parent.after(0s, [open, event] { open(event); });
    };
    return parent.add<SkillItem>(game, SKILL_HERO, skill, tellsMore ? OnIcon(show) : OnIcon()).scaled(0.5f);
}

std::vector<SlotEditor::Piece> pieces(const Game& game) {
    std::vector<SlotEditor::Piece> pieces;
    for (const auto& [cid, record] : game.force.getallskills()) {
        // The other skills are left to SkillEditLayer, which uses the same test the other way
        // round. The slot comes from the skill's configuration, not from the player's record.
        if (game.rules.skill.isheroskill(record.id)) {
            pieces.push_back({cid, record.id, game.rules.skill.conf(record.id).pos});
        }
    }
    return pieces;
}

// Worn icons get the callback too, and they lie on the slot's button, so the delay in addIcon()
// matters for them.
constexpr SlotEditor::Kind kLordSkills{.slots = {"jineng1", "jineng2", "jineng3"},
                                       .names = "skill_name_",
                                       .owned = pieces,
                                       .hint = "",
                                       .addIcon = addIcon,
                                       .wornTellMore = true};

}  // namespace

UpdateHeroSkillLayer::UpdateHeroSkillLayer(Game& game, int teamno, OnClosed closed)
    : SlotEditor(game, kLordSkills, game.force.getTeamHeroSkill(teamno), std::move(closed)) {}

}  // namespace shanhe

/*
 * Fills an info box with a skill's icon, name and text, and with the card that carries it, if
 * there is one. The constructor settles the layout first, since the sources button moves the rest
 * up; a tap on that button hides the box and opens the sources.
 */
#include "widgets/ShowFuMoInfoLayer.h"

#include "core/Game.h"
#include "core/Scenes.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"
#include "widgets/Sources.h"

namespace shanhe {

ShowFuMoInfoLayer::ShowFuMoInfoLayer(Game& game, const SkillInfo& skill) : InfoBox(game, {460, 216}) {
    named("skillInfo");
    closeOnAnyTap();

    // The base skill serves for the icon alone; name and description come from the skill itself.
    const SkillInfo base = game.rules.skill.info(game.rules.skill.base(skill.id));
    const bool hasSources = game.scenes.runningName() != "FightingScene" && skill.t != "shoudong";
    // With no button below, all stands in the middle.
    const float middle = hasSources ? 138 : box.size().height / 2, top = hasSources ? 174 : middle + 28;
    box.add<SkillItem>(game, SKILL_LIU, base).at(76, middle);
    box.add<Label>(text(join("skill_name_", skill.id)), 24).tinted(Color{243, 210, 79}).anchored(0, 0.5f).at(146, top);
    // A carrier's card stands at x 404, so the text beside it wraps at 206 instead of 290 and ends
    // by x 352.
    const bool carried = skill.ccid > 0;
    box.add<Label>(game.rules.skill.skillDesc(skill.lvl, skill.id, game.texts), 18)
        .tinted(kFontColor)
        .wrapped(carried ? 206 : 290)
        .anchored(0, 1)
        .at(146, top - 22);
    if (carried) addCarrier(skill.ccid);
    if (hasSources) {
        // Copies the id, because the skill is a reference that may be gone by the time of the tap.
        box.add<Button>(game, Plate::other, text("huoqutujing")).scaled(0.8f).at(88, 50).onTap([this, id = skill.id] {
            showSources(id);
        });
    }
}

void ShowFuMoInfoLayer::addCarrier(int cid) const {
    const CardInfo card = game.force.getCardInfoByCID(cid);
    box.add<CardItem>(game, FRIEND_LITTLE, shared(card)).scaled(0.7f).at(404, 138);
    box.add<Label>(text(join("card_name_", card.id)), 24).tinted(kFontColor).shrunkTo(90).at(404, 84);
}

void ShowFuMoInfoLayer::showSources(int skillId) {
    // The box must outlive the sources layer's opening, as the callback shows it again.
    setVisible(false);
    generateGetResLayer(game, *game.engine.scene(), {.kind = Wanted::Kind::skill, .id = skillId},
                        safe([this] { setVisible(true); }))
        .above(zorder::kPopup);
}

}  // namespace shanhe

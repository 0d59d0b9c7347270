#include "battle/CardDetails.h"

#include "battle/FightingScene.h"
#include "battle/HeroDetail.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Ui.h"

namespace shanhe {

using namespace zorder::fight;

void CardDetails::liftFromHand(CardItem& card) {
    fight_.engine().sound.play(fight_.game.sounds.sfx("Click"));
    card.at(card.position().x, fight_.box().center().y - 46).scaled(0.6f).rotated(0).above(kSelectedCard);
    card.shadow->setVisible(true);
}

void CardDetails::hideSkills(CardItem&) {}
void CardDetails::showCard(const CardData&) {}
void CardDetails::showStanding(const CardItem&) {}
void CardDetails::showHero(int chair) {
    fight_.engine().sound.play(fight_.game.sounds.sfx("Click"));
    if (layerBg_) layerBg_->remove();
    layerBg_ = fight_.add<HeroDetail>(fight_, chair);
}

}  // namespace shanhe

/*
 * Builds the cards of both hands, open ones on a card item and closed ones as a bare sprite that
 * keeps its data.
 */
#include "prototype/tcgwdhand.h"

namespace shanhe {

using namespace ink;

tcgwdhandcard::tcgwdhandcard(Game& game, CardData baseinfo) : tcgobj(game) {
    // Overrides any hpBase of the caller.
    baseinfo.hpBase = baseinfo.hp;
    m_carditem = &add<CardItem>(game, CARD_SHOW_INFO, shared(std::move(baseinfo)));
    TouchListener touch;
    touch.swallow = false;
    m_carditem->block->setTouch(std::move(touch));
}

void tcgwdhandcard::rest() {
    m_carditem->shadow->setVisible(false);
    // Later calls add no second glow.
    if (flameBorder_) return;
    flameBorder_ = &m_carditem->add<Sprite>("fight-flameWaiting.png").at(0, 84).above(cardorder::ZOrderBelow);
}

tcgwdcardback::tcgwdcardback(Game& game, CardData baseinfo) : tcgobj(game), dataCard(std::move(baseinfo)) {
    add<Sprite>("dika.png").scaled(0.5f);
}

}  // namespace shanhe

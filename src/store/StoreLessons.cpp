#include "core/Game.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "store/StoreDrawLayer.h"
#include "store/StoreScene.h"

// What the lesson on drawing cards for tickets needs beyond its row.

namespace shanhe {

void StoreScene::onTutEventHandler(const Value& event) {
    // The lesson begins in the street, and is offered again until it can.
    if (content_.isNil() || layerDraw_ || soulsBoxLayer_) return;
    const bool isTickets = event["tut"]["name"].str() == kLesson;
    // Nobody is held up by a draw that he can't pay.
    if (isTickets && game.user.kaquan < game.rules.constant.integer("STORE_KAQUAN10")) return passLesson(kLesson);
    FeatureScene::onTutEventHandler(event);
}

}  // namespace shanhe

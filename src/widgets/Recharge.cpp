/*
 * Decides where a wish to recharge leads: channels that keep players in or serve in a group get a
 * dialog with words on customer service, the others leave for the recharge scene.
 */
#include "widgets/Recharge.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "ui/Dialog.h"

namespace shanhe {
namespace {

/// Tells how to reach the customer service.
void askService(Screen& asker) {
    createAlertlayer(asker, asker.text(asker.game.channel.servesInGroup() ? "kefuqun" : "kefuzixun"));
}

}  // namespace

void openRecharge(Screen& asker) {
    Game& game = asker.game;
    if (game.channel.keepsPlayersIn() || game.channel.servesInGroup()) return askService(asker);
    game.backStack.leaveFor("RechargeScene");
}

}  // namespace shanhe

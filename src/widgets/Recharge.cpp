#include "widgets/Recharge.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "ui/Dialog.h"

namespace shanhe {
namespace {

/// Their players meet the service in a chat group.
bool hasGroup(const Channel& channel) {
    return channel.isAnyOf({120, 12, 2258});
}

/// Tells how to reach the customer service.
void askService(Screen& asker) {
    createAlertlayer(asker, asker.text(hasGroup(asker.game.channel) ? "kefuqun" : "kefuzixun"));
}

}  // namespace

bool showsRecharge(const Channel& channel) {
    return !channel.isAnyOf({"xiaomi", "vivo", "oppo", "appstore_cn", "aligames"});
}

void openRecharge(Screen& asker) {
    Game& game = asker.game;
    if (!showsRecharge(game.channel) || hasGroup(game.channel) || game.channel.isAnyOf({32, "taptap"})) {
        return askService(asker);
    }
    game.backStack.pushRunning();
    game.scenes.enterScene("RechargeScene");
}

}  // namespace shanhe

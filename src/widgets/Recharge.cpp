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

}  // namespace

bool showsRecharge(const Channel& channel) {
    return !channel.isAnyOf({"xiaomi", "vivo", "oppo", "appstore_cn", "aligames"});
}

void askService(Screen& asker) {
    createAlertlayer(asker, asker.text(hasGroup(asker.game.channel) ? "kefuqun" : "kefuzixun"));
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

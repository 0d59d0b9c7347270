/*
 * Puts the side bar on a gallery page, with a row of three buttons. The first opens the power
 * layer over the scene that runs at that moment. The other two go through the game's event bus, as
 * a message from the server would, so they reach whatever listens there for chat and need no
 * server.
 */
#include "core/Events.h"
#include "core/Game.h"
#include "core/PushCenter.h"
#include "gallery/Pages.h"
#include "player/ChatLog.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Ui.h"
#include "widgets/PowerAddLayer.h"
#include "widgets/SideBar.h"

namespace shanhe {

void fillBar(Game& game, Node& page) {
    // The page lies lower than a screen's top.
    auto& bar = page.add<SideBar>(game);
    // The bar's own position is taken as a place on the screen and turned into the page's
    // coordinates, so it stands where a full screen would show it.
    bar.at(page.toLocal(bar.position()));

    // The event lies two levels deep: the outer map holds the channel, the message id looked up by
    // kind, and a list with the event as its one item.
    const auto push = [&game](const char* kind, Value event) {
        game.bus.pushEvent(event::kChat,
                           Value::map({{"data", Value::map({{"ch", ChatLog::kServer},
                                                            {"m_id", game.rules.constant.sysEvent(kind)},
                                                            {"data", Value::list({std::move(event)})}})}}));
    };
    const std::pair<const char*, std::function<void()>> samples[] = {
        {"购买体力",
         [&game] {
             // The scene is looked up on the tap, not when the page is filled.
             createPowerAddLayer(game, *game.engine.scene(), Value::map({{"count", 0}}));
         }},
        {"令牌消息",
         [push] {
             push("FORGE_GET_LVL_8_ABOVE",
                  Value::map({{"nickname", "卧龙"}, {"scenelvl", 3}, {"tokenlvl", 12}, {"uid", 1}, {"serverid", 3}}));
         }},
        {"公告",
         [push] {
             push("GM_NOTICE", Value::map({{"msg", "今夜子时维护，请诸位主公提前收兵。"}}));
         }},
    };
    float x = 120;
    for (const auto& [name, act] : samples) {
        page.add<Button>(game, Plate::other, name).at(x, 60).onTap(act);
        x += 180;
    }
}

}  // namespace shanhe

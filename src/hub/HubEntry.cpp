#include "hub/HubEntry.h"

#include <vector>

#include "core/Channel.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "player/TutorialConf.h"
#include "player/User.h"
#include "scene/Engine.h"
#include "ui/Scene.h"
#include "ui/SubLayers.h"

namespace shanhe {

void greetInHub(Scene& hub) {
    constexpr int kChampionship = 2, kCommunity = 4;
    Game& game = hub.game;
    if (game.switches.newTeach && game.tutorialconf.next()) return;
    if (game.tips.hasflag("H:KAIFULIBAO")) return game.server.send("kaifulibao#enter");
    if (isChampionshipTime(game.user.ostime())) return showPublicity(hub, kChampionship);
    if (game.switches.publicityShown) return;

    game.switches.publicityShown = true;
    const std::vector<int> pages =
        game.channel.is("dodivavizerez") ? std::vector{3, 5, 5, 5} : std::vector{1, 3, 4, 4, 4, 4, 5};
    const int page = pages[static_cast<std::size_t>(game.engine.random.between(0, static_cast<int>(pages.size()) - 1))];
    // These two would rather sell the month card, to whoever lacks it.
    if (page == kCommunity && game.channel.isAnyOf({"google", "dorurezede"})) return game.server.send("yueka#enter");
    showPublicity(hub, page);
}

void showPublicity(Scene& hub, int page) {
    constexpr int kOrder = 36;
    ink::Node* layer = hub.game.layers.open(hub.game, "ActvivePublicityNode", hub,
                                            {.data = ink::Value::map({{"isFullScreen", true}, {"tag", page}})});
    if (layer) layer->setOrder(kOrder);
}

bool isChampionshipTime(std::int64_t seconds) {
    constexpr int kFriday = 5, kSaturday = 6;
    const std::tm now = localDate(seconds);
    const int second = (now.tm_hour * 60 + now.tm_min) * 60 + now.tm_sec;
    return (now.tm_wday == kFriday || now.tm_wday == kSaturday) && second >= (19 * 60 + 55) * 60 &&
           second <= (22 * 60 + 5) * 60;
}

}  // namespace shanhe

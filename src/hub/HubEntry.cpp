/*
 * Picks the one thing that greets a player in the hub. greetInHub goes through its cases by rank
 * and stops at the first that fits; the random page comes last. drawPage keeps closed pages out of
 * the draw, and showPublicity opens what was chosen. The switch publicityShown limits the random
 * page to one in a run, while the gift and the championship neither read nor set it.
 */
#include "hub/HubEntry.h"

#include <vector>

#include "core/Channel.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Switches.h"
#include "hub/MainScene.h"
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "player/TutorialConf.h"
#include "player/User.h"
#include "ui/Ui.h"
#include "ways/Publicity.h"

namespace shanhe {

namespace {

/// None that would lead to a closed door; 0 when all would.
int drawPage(Scene& hub, std::vector<int> pages) {
    // Repeated pages stay repeated, since they are the weights of the draw.
    std::erase_if(pages, [&](int page) { return !mayFollow(hub, page, true); });
    return pages.empty() ? 0 : hub.game.engine.random.oneOf(pages);
}

void offerMonthCard(Scene& hub, const Value& data) {
    const bool lacksOne = data["byueka"].integer() == 0 || data["bdayueka"];
    if (!lacksOne) return showPublicity(hub, drawPage(hub, {1, 3, 5}));

    auto& shade = hub.add<Layer>(hub.game).dim({0, 0, 0, 150}).above(36);
    Layer* panel = hub.game.layers.open(hub.game, "ActMonthCardNode", shade, {.data = data});
    // The shade had to exist first as the panel's parent. If no panel came, it would go on
    // darkening the hub.
    if (!panel) return shade.remove();
    panel->anchored(0, 0).at(hub.box().center().x - 450, 85);
    TouchListener touch;
    touch.ended = [&shade, panel](const Touch& touch) {
        // A tap beside the panel removes the shade, and the panel with it.
        if (!panel->hit(touch.place)) shade.remove();
    };
    shade.setTouch(std::move(touch));
}

}  // namespace

void greetInHub(MainScene& hub) {
    constexpr int kChampionship = 2, kCommunity = 4;
    Game& game = hub.game;
    if (game.switches.newTeach && game.tutorialconf.next()) return;
    if (game.tips.hasflag("H:KAIFULIBAO")) return hub.onClickBtn(MainScene::kOpeningGift);
    if (isChampionshipTime(game.user.ostime()) && mayFollow(hub, kChampionship, true))
        return showPublicity(hub, kChampionship);
    if (game.switches.publicityShown) return;

    // Repeats weigh the draw: in the longer list page 4 has four chances in seven. If it is
    // closed, pages 1, 3 and 5 get a third each.
    const int page =
        drawPage(hub, game.channel.is("dodivavizerez") ? std::vector{3, 5, 5, 5} : std::vector{1, 3, 4, 4, 4, 4, 5});
    if (page == 0) return;
    // Set only once there is a page, so an empty draw leaves the next visit its chance. A month
    // card request that fails still uses up the run's page.
    game.switches.publicityShown = true;
    // These two would rather sell the month card, to whoever lacks it.
    if (page == kCommunity && game.channel.prefersMonthCard()) {
        return game.server.ask(hub, "yueka#enter", {}, [&hub](const Reply& reply) {
            if (reply) offerMonthCard(hub, reply.data());
        });
    }
    showPublicity(hub, page);
}

void showPublicity(Scene& hub, int page) {
    constexpr int kOrder = 36;
    if (page == 0) return;
    ink::Node* layer = hub.game.layers.open(hub.game, "ActvivePublicityNode", hub,
                                            {.data = ink::Value::map({{"isFullScreen", true}, {"tag", page}})});
    if (layer) layer->setOrder(kOrder);
}

bool isChampionshipTime(std::int64_t seconds) {
    constexpr int kFriday = 5, kSaturday = 6;
    const std::tm now = localDate(seconds);
    // Seconds since midnight. Both ends count: 19:55:00 is 71700 and 22:05:00 is 79500, while
    // 22:05:01 is too late.
    const int second = (now.tm_hour * 60 + now.tm_min) * 60 + now.tm_sec;
    return (now.tm_wday == kFriday || now.tm_wday == kSaturday) && second >= (19 * 60 + 55) * 60 &&
           second <= (22 * 60 + 5) * 60;
}

}  // namespace shanhe

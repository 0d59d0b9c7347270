/*
 * Gives the hub the buttons that depend on the sales channel. addHubLinks chooses one of two sets:
 * a single bobbing picture that leads to a link from the config, or two small buttons at the right
 * edge, for the age notice and the privacy page. Their tap handlers keep a reference to the hub
 * scene, so they mustn't outlive it.
 */
#include "hub/HubLinks.h"

#include "core/Channel.h"
#include "core/Config.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Links.h"
#include "ui/Scene.h"
#include "ui/TextPopup.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

void addMeetingPlace(Scene& hub, const char* picture, float scale, Vec2 place, const char* address) {
    auto& button = hub.add<Button>(hub.game, ButtonLook{picture}).scaled(scale).at(place).named("community");
    // The caption shares the button's scale, so dividing by it keeps its size on screen: at 0.4 it
    // gets 1.5 and -60, at 0.5 it gets 1.2 and -48, both 0.6 large and 24 below.
    button.captioned(hub.game.texts.getPicNameByLang("community_wenzi"), 0.6f / scale, {0, -24 / scale});
    // `address` is a config key, read at the tap. The pointer itself is captured, so pass a
    // literal.
    button.onTap([&hub, address] { followLink(hub, hub.game.config.text(address)); });
    button.run(forever(sequence({moveBy(1s, {0, 4}), moveBy(1s, {0, -4})})));
}

void addNotices(Scene& hub) {
    constexpr float kScale = 0.2f, kLower = 144, kUpper = 204;
    const float x = hub.size().width - 34;
    hub.add<Button>(hub.game, ButtonLook{hub.game.texts.getPicNameByLang("12ft")})
        .scaled(kScale)
        .at(x, kUpper)
        .named("age")
        .onTap([&hub] {
            hub.add<TextPopup>(hub.game, hub.text("youxishilingtishititle"), hub.text("shilingtishi"))
                .above(zorder::kPopup);
        });
    hub.add<Button>(hub.game, ButtonLook{hub.game.texts.getPicNameByLang("privacy")})
        .scaled(kScale)
        .at(x, kLower)
        .named("privacy")
        .onTap([&hub] { followLink(hub, hub.game.config.text("site") + "/privacy"); });
}

}  // namespace

void addHubLinks(Scene& hub) {
    const Channel& channel = hub.game.channel;
    if (channel.isAbroad() || channel.is("dorurezede")) {
        addMeetingPlace(hub, "discord_main.png", 0.4f, {57, 148}, "links.communityServer");
    } else if (channel.keepsPlayersIn()) {
        addNotices(hub);
    } else {
        addMeetingPlace(hub, "qqgroup_main.png", 0.5f, {60, 148}, "links.communityGroup");
    }
}

}  // namespace shanhe

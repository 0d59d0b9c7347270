/*
 * Hangs red dots and "new" badges on buttons and shows or hides them by what HotPoints answers for
 * their keys. The constructor makes the sprites once through addBadges; after that updateHXFunc
 * only switches their visibility, at the start and at each kRedDotsChanged. It goes through the
 * "new" badges first and the dots second, since a dot that shows has to hide the other badge on
 * its button.
 */
#include "widgets/MainHotNode.h"

#include "core/Events.h"
#include "core/Game.h"
#include "player/HotPoints.h"
#include "scene/Engine.h"

namespace shanhe {
namespace {

// addBadges gives this name to the "new" sprite and updateHXFunc finds it by the name again, so
// both must use the same one.
constexpr char kNew[] = "xinSpr";

struct Place {
    /// From the middle of the button, in its own points.
    ink::Vec2 offset;
    // Multiplies the usual size of the badge; 2 doubles it.
    float scale = 1;
};

Place placeOn(const ink::Node& button, BadgePlace postype) {
    constexpr ink::Vec2 kInside{8, 7};
    switch (postype) {
        // Half the plate less the inset. A plate of 100 by 40 gives an offset of 42 and 13, which
        // puts the badge 8 and 7 points inside the corner.
        case BadgePlace::plateCorner: return {button.box().center() - kInside};
        case BadgePlace::roundButton: return {{33, 28}};
        case BadgePlace::tab: return {{50, 24}};
        case BadgePlace::teamTool: return {{50, 26}};
        case BadgePlace::recruitSign: return {{160, -238}};
        case BadgePlace::avatar: return {{-270, 26}};
        case BadgePlace::shortcut: return {{40, 52}};
        case BadgePlace::shortcutPanel: return {{-55, 50}};
        case BadgePlace::hubArena: return {{110, -310}};
        case BadgePlace::hubRanked: return {{85, -268}};
        case BadgePlace::hubAdventure: return {{65, -120}};
        case BadgePlace::hubCampaign: return {{66, -56}};
        case BadgePlace::hubBar: return {{85, 27}, 2};
        case BadgePlace::hubStore: return {{57, 62}, 2};
    }
    return {};
}

bool shows(const Game& game, std::string_view request) {
    return HotPoints{game.tips, game.user, game.force, game.tutorial, game.rules, game.switches}.request(request);
}

}  // namespace

MainHotNode::MainHotNode(Game& game, std::vector<HotPointEntry> hottable, std::vector<HotPointEntry> xintable)
    : Fluent(game.engine), game_(game), listener_(game.bus) {
    listener_.on(event::kRedDotsChanged, [this](const ink::Value&) { updateHXFunc(); });
    xin_ = addBadges(xintable, false);
    hot_ = addBadges(hottable, true);
    updateHXFunc();
    // A locked button is passed over in the first update only. With the mark cleared here, the
    // next change of the flags decides by the request alone.
    for (auto* badges : {&xin_, &hot_}) {
        for (Badge& badge : *badges) badge.notOpen = false;
    }
}

std::vector<MainHotNode::Badge> MainHotNode::addBadges(const std::vector<HotPointEntry>& entries, bool hot) {
    std::vector<Badge> badges;
    for (const HotPointEntry& entry : entries) {
        const Place place = placeOn(*entry.obj, entry.postype);
        auto& badge = entry.obj->add<ink::Sprite>(hot ? "tishihongdian.png" : "xin_1.png");
        // Dividing by the button's scale cancels it, so badges look equally large on all buttons:
        // on one scaled to 0.5 a dot gets 0.5 of its own, which comes out as 0.25.
        badge.at(entry.obj->box().center() + place.offset - ink::Vec2{0, hot ? 0.0f : 4.0f})
            .scaled((hot ? 0.25f : 0.3f) * place.scale / entry.obj->scale().x)
            .above(entry.zorder)
            .named(hot ? "hotSpr" : kNew);
        badges.push_back({entry.request, entry.obj, ink::Ref<ink::Sprite>(badge), entry.notOpen});
    }
    return badges;
}

void MainHotNode::updateHXFunc() {
    for (const Badge& badge : xin_) {
        if (badge.sprite) badge.sprite->hidden(badge.notOpen || !shows(game_, badge.request));
    }
    for (const Badge& badge : hot_) {
        if (!badge.sprite) continue;
        const bool hot = shows(game_, badge.request);
        badge.sprite->hidden(badge.notOpen || !hot);
        // This must come after the loop over xin_, which would show the badge again. Nothing has
        // to undo it, as that loop sets every "new" badge afresh at the next update.
        if (ink::Node* other = hot ? badge.obj->child(kNew) : nullptr) other->setVisible(false);
    }
}

}  // namespace shanhe

#include "widgets/MainHotNode.h"

#include <array>

#include "core/Events.h"
#include "core/Game.h"
#include "player/HotPoints.h"
#include "scene/Engine.h"

namespace shanhe {
namespace {

constexpr char kNew[] = "xinSpr";

struct Place {
    /// From the middle of the button, in its own points.
    ink::Vec2 offset;
    float scale = 1;
};

/// Where the places lie: the hub's large buttons (1, 11, 12, 15), its bar (13), store (14) and small buttons (16), the
/// rest on other screens.
constexpr std::array<Place, 16> kPlaces{{
    {{110, -310}},
    {{40, 52}},
    {{72, 88}},
    {{50, 24}},
    {{160, -238}},
    {{50, 26}},
    {{-55, 50}},
    {{64, 26}},
    {{188, 52}},
    {{-270, 26}},
    {{65, -120}},
    {{66, -56}},
    {{85, 27}, 2},
    {{57, 62}, 2},
    {{85, -268}},
    {{33, 28}},
}};

/// On the upper right corner of a plate, whatever its size.
constexpr int kPlateCorner = 8;

ink::Vec2 offsetOn(const ink::Node& button, int postype) {
    constexpr ink::Vec2 kInside{8, 7};
    return postype == kPlateCorner ? button.box().center() - kInside
                                   : kPlaces.at(static_cast<std::size_t>(postype - 1)).offset;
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
    for (auto* badges : {&xin_, &hot_}) {
        for (Badge& badge : *badges) badge.notOpen = false;
    }
}

std::vector<MainHotNode::Badge> MainHotNode::addBadges(const std::vector<HotPointEntry>& entries, bool hot) {
    std::vector<Badge> badges;
    for (const HotPointEntry& entry : entries) {
        const Place& place = kPlaces.at(static_cast<std::size_t>(entry.postype - 1));
        auto& badge = entry.obj->add<ink::Sprite>(hot ? "tishihongdian.png" : "xin_1.png");
        badge.at(entry.obj->box().center() + offsetOn(*entry.obj, entry.postype) - ink::Vec2{0, hot ? 0.0f : 4.0f})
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
        if (ink::Node* other = hot ? badge.obj->child(kNew) : nullptr) other->setVisible(false);
    }
}

}  // namespace shanhe

#pragma once

#include <string_view>
#include <vector>

#include "core/PushCenter.h"
#include "nodes/Sprite.h"

namespace shanhe {

struct Game;

/// Where on a button its badge sits.
enum class BadgePlace {
    plateCorner,  // the upper right one, whatever the plate's size
    roundButton,
    tab,
    teamTool,
    recruitSign,
    avatar,
    shortcut,
    shortcutPanel,
    hubArena,
    hubRanked,
    hubAdventure,
    hubCampaign,
    hubBar,
    hubStore,
};

/// A badge for a button.
struct HotPointEntry {
    /// When it shows, by a key of HotPoints.
    std::string_view request;
    BadgePlace postype;
    ink::Ref<ink::Node> obj;
    /// The button's feature is locked: no badge until the flags change.
    bool notOpen = false;
    int zorder = 99;
};

/// Keeps the red dots and "new" badges of a screen's buttons as the player's flags have them. A button with both shows
/// the dot alone.
class MainHotNode : public ink::Fluent<MainHotNode> {
 public:
    MainHotNode(Game& game, std::vector<HotPointEntry> hottable, std::vector<HotPointEntry> xintable = {});

    void updateHXFunc();

 private:
    struct Badge {
        std::string_view request;
        ink::Ref<ink::Node> obj;
        ink::Ref<ink::Sprite> sprite;
        bool notOpen;
    };

    std::vector<Badge> addBadges(const std::vector<HotPointEntry>& entries, bool hot);

    Game& game_;
    EventListener listener_;
    std::vector<Badge> xin_;
    std::vector<Badge> hot_;
};

}  // namespace shanhe

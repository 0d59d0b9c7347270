#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "core/PushCenter.h"
#include "nodes/Sprite.h"
#include "ui/Button.h"
#include "ui/Screen.h"

namespace shanhe {

/// The bar at the top of most screens: who the player is, what he owns, and the way to more of it; outside the hub also
/// a drawer with the collections. It stands at the top by itself and gets its parts when its scene is shown.
class SideBar : public ink::Fluent<SideBar>, public Screen {
 public:
    explicit SideBar(Game& game);
    using Fluent::text;
    using Screen::text;

    /// What a button does, whoever presses it. The arrow pulls the drawer out and in.
    enum Tag { kCoin = 1, kYuanbao = 2, kTili = 3, kArrow = 4 };
    void touchEvent(Tag tag);
    /// Pulls the drawer out, unless it is.
    void pullOut();
    void pushIn();
    /// Null while it is in.
    const ink::Node* drawer() const;
    /// Hides the drawer and its arrow, or brings them back.
    void showDrawer(bool shown);

 protected:
    void onEnter() override;
    void onExit() override;

 private:
    /// What the player owns of something.
    struct Amount {
        ink::Ref<ink::Label> label;
        std::optional<std::int64_t> value;
    };

    void build();
    void addValues();
    void addPanel();
    void addPlayer();
    /// Shows the avatar that the player has chosen by now.
    void resetAvatar();
    void openProfile();
    void addBadges();
    void refresh();
    /// Counts from what was shown to the new value.
    void show(Amount& amount, std::int64_t value);
    void togglePanel();
    void offerStamina(const ink::Value& offer);

    EventListener events_;
    /// Coins, premium currency and stamina.
    std::array<Amount, 3> amounts_;
    ink::Ref<ink::Label> nickname_, vip_, level_;
    /// Holds the avatar and its badges.
    ink::Ref<ink::Node> headbase_, avatar_;
    ink::Ref<Button> arrow_;
    ink::Ref<ink::Node> panel_;
    std::array<ink::Ref<ink::Node>, 5> btnsRight_;
    bool out_ = false;
};

}  // namespace shanhe

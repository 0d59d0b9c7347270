#pragma once

#include <functional>
#include <string_view>

#include "core/PushCenter.h"
#include "net/Reply.h"
#include "nodes/Sprite.h"
#include "rules/CardRules.h"
#include "ui/Button.h"
#include "ui/SubLayers.h"

namespace shanhe {

class CardPanel;
class ShardBar;

/// Everything about one card over the whole screen: its art, numbers and story, and the ways to make it stronger.
class CardManagerLayer : public Layer {
 public:
    using Callback = std::function<void(std::string_view event)>;

    /// Hears "delete" when the player goes back; whoever opened the layer then removes it.
    CardManagerLayer(Game& game, const CardInfo& card, Callback callback);
    /// The card of an event, as a record: it stays as the event told it, whatever the player makes of his own.
    CardManagerLayer(Game& game, const LayerArgs& args);

    void removeSelf() override;

 private:
    void build();
    /// A card that something else brings is the player's at once.
    void becomeOwned();
    bool isOwned() const { return carddata.cid > 0; }
    /// The player's card as it is now. It is what grows, whatever figures an event tells.
    CardInfo own() const;
    void addArt();
    void addHistory();
    void addButtons();
    Button& addButton(const char* key, ink::Vec2 place, ink::ButtonLook look, std::function<void()> action);
    void updateBtns();
    void showPanel();
    void showHistory(bool shown);

    void openSources();
    void setAvatar();
    void openLevelUp();
    void openStarUp();
    void openAscension();
    /// The guided tutorial keeps a way to grow closed until it has been taught; says so and goes to the campaign.
    bool isTaught(const char* step);
    /// The pointer has been followed.
    void removeTutorial();

    // `again`: after a step, in place of the one before.
    template <typename Kind>
    void showDrawer(bool again, void (CardManagerLayer::*grow)());
    void showEvolve(bool again = false);
    void showStarUp(bool again = false);
    void levelUp();
    void starUp();
    void grow(const char* request, bool byLevel);
    void raised(const CardRecord& card, bool byLevel);
    /// An event's page doesn't show what became of the player's card: it grows once there.
    void endGrowth();

    CardInfo carddata;
    const Callback callback_;
    /// Whether the screen follows what becomes of the player's card.
    const bool follows_;
    EventListener news_;
    CardPanel* nodeLeft_ = nullptr;
    ink::Node* nodeRight_ = nullptr;
    ink::Node* hero_ = nullptr;
    ink::Sprite* banner_ = nullptr;
    ShardBar* shards_ = nullptr;
    ink::Ref<Layer> drawer_;
    struct Growth {
        Button* button = nullptr;
        ink::Node* hot = nullptr;
    };
    Growth level_, star_, ascension_;
};

}  // namespace shanhe

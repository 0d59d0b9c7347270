#pragma once

#include "activities/ActivityPanel.h"
#include "core/PushCenter.h"
#include "ui/SubLayers.h"
#include "widgets/PageBook.h"

namespace shanhe {

class TabStrip;

/// The frame that the hubs of activities share: a strip of tabs over the panel of the lit one.
class ActivityFrame : public Layer {
 public:
    void removeSelf() override;

 protected:
    /// A tab and what is behind it.
    struct Tab {
        /// Its name, and the key of its red dot.
        const char* name;
        /// Asked for whenever its page comes: some follow the calendar.
        std::function<std::string()> caption;
        std::string request;
        std::function<std::unique_ptr<Node>(Game&, const Value&)> panel;
        /// The key of its badge for what is new.
        std::string fresh{};
        bool golden = false;
    };

    ActivityFrame(Game& game, const LayerArgs& args, std::vector<Tab> tabs, int first);

    PageBook& book() { return *book_; }
    /// Whether the page shown tells of a mode, and the server is not asked about it.
    bool showsPublicity() const;

 private:
    std::vector<PageBook::Page> addTabs();
    void turnTo(int page);

    const std::function<void(std::string_view)> callback_;
    const std::vector<Tab> tabs_;
    NineSlice& bg_;
    Label& title_;
    TabStrip* strip_ = nullptr;
    std::vector<Button*> buttons_;
    PageBook* book_ = nullptr;
    bool leaving_ = false;
};

/// The welfare hub: sign-in, check-in wheel, growth plan, cards, level gifts and invitations.
class ActivityLayer : public ActivityFrame {
 public:
    ActivityLayer(Game& game, const LayerArgs& args);
};

/// The limited events that run now, then pages about the game's modes. `data` is the server's list of events.
class ActivityLimitLayer : public ActivityFrame {
 public:
    ActivityLimitLayer(Game& game, const LayerArgs& args);

 private:
    ActivityLimitLayer(Game& game, const LayerArgs& args, std::vector<Tab> tabs);

    static std::vector<Tab> tabsOf(Game& game, const LayerArgs& args);
    static int firstOf(const std::vector<Tab>& tabs, const LayerArgs& args);

    EventListener events_;
};

}  // namespace shanhe

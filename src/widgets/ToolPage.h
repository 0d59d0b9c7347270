#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Channel.h"
#include "core/ZOrders.h"
#include "widgets/Page.h"

namespace shanhe {

using ink::Value;

/// A page of stone with round buttons at its side, which fill their own pages or boxes.
class ToolPage : public Page {
 public:
    /// `page` is what the channel's services call it.
    ToolPage(Game& game, const char* help, std::string page, std::function<void()> back,
             const char* background = "stone_page.png");

 protected:
    struct Tool {
        const char* picture;
        std::function<void()> tapped;
    };
    /// Round buttons side by side, in two columns at the left unless told otherwise.
    void addTools(const std::vector<Tool>& tools);
    void addTools(const std::vector<Tool>& tools, ink::Vec2 first, int perRow);
    Tool chat();
    /// The exchange store, opened at one of its shops.
    Tool store(int shop = 1);

    /// The player does what the tutorial pointed at.
    void endLesson() const;

    /// Opens a box over the page and what lies on that by now, as a late answer may find. The championship's page is
    /// made anew with every game, while the box stays: what it is given must not need the page.
    template <typename Box, typename... Args>
    Box& open(Args&&... args) {
        auto& box = ownScene().template add<Box>(game, std::forward<Args>(args)...);
        box.setOrder(zorder::kPopup);
        return box;
    }
    /// Opens another feature's layer over the page, unless it is open.
    void openLayer(const std::string& name, LayerArgs args);
    /// The lord whom the player has chosen, framed.
    void addLord(ink::Vec2 place, ink::Size window);

    void onEnter() override;
    void onExit() override;

 private:
    const std::string page_;
    std::map<std::string, ink::Ref<Layer>> layers_;
};

}  // namespace shanhe

#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"
#include "ui/Layer.h"
#include "ui/Tabs.h"

namespace shanhe {

/// What stands behind the tabs of a hub, such as the welfare hub: one panel at a time. A tab asks the server for its
/// page, and the reply makes the panel; until then the one before stays. A refused page makes none. At midnight the
/// page is asked for anew.
///
///     auto& book = add<PageBook>(game, center(), std::vector<PageBook::Page>{
///         {.tab = &addTab("yueqian"), .hot = "yueqian", .request = "yueqian#enter", .panel = panel<SignInPanel>},
///         {.tab = &addTab("yueka"), .hot = "yueka", .request = "yueka#enter", .panel = panel<MonthCardPanel>}});
///     book.open(1);
///
/// A panel claims with claimReward and redraws itself, for as long as it shows.
class PageBook : public Layer {
 public:
    struct Page {
        /// Hangs wherever the hub has its tabs.
        Button* tab;
        /// The keys of its red dot and its "new" badge, if it has any.
        std::string_view hot{};
        std::string_view fresh{};
        /// Without one the panel is made at once, from nil.
        std::string request{};
        std::function<std::unique_ptr<ink::Node>(Game& game, const ink::Value& data)> panel;
    };

    /// Panels hang at `place`. `shown` hears the number of every page that comes, for a title that goes with it.
    PageBook(Game& game, ink::Vec2 place, std::vector<Page> pages, std::function<void(int page)> shown = {});

    /// What a tap on the tab does. Pages are counted from 1; a number that there isn't opens the first.
    void open(int page);
    /// Asks for the page anew.
    void reload() { open(wanted_); }
    /// The page whose panel there is; 0 before the first.
    int page() const { return page_; }

 private:
    void show(int page, const ink::Value& data);
    void wait(bool waits);

    const std::vector<Page> pages_;
    const std::function<void(int)> shown_;
    Tabs tabs_;
    ink::Node& holder_;
    /// Keeps touches away until the first page has come.
    ink::Ref<ink::Node> cover_;
    int wanted_ = 1;
    int page_ = 0;
};

/// The panel of a page: a node that is made of the game and the reply's data.
template <typename T>
std::unique_ptr<ink::Node> panel(Game& game, const ink::Value& data) {
    return std::make_unique<T>(game, data);
}

}  // namespace shanhe

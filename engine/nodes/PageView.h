#pragma once

#include <functional>

#include "nodes/ScrollView.h"

namespace ink {

/// Pages as large as the view, side by side or one above the other, of which a swipe shows the next. They count from 1.
class PageView : public Fluent<PageView, ScrollView> {
 public:
    explicit PageView(Engine& engine, Size size, Way way = Way::horizontal);

    Group& addPage();
    int pages() const { return static_cast<int>(pages_.size()); }
    int page() const { return page_; }
    void scrollToPage(int page, Seconds time = Seconds(0.3));
    /// Told when another page is the one to be seen.
    PageView& onPage(std::function<void(int page)> callback) { return turned_ = std::move(callback), *this; }

 protected:
    Vec2 restFor(Vec2 speed) const override;
    void onScrolled() override;

 private:
    /// How many pages lie before what is shown, with the part of one.
    float passed() const;
    Vec2 offsetOf(int page) const;

    std::vector<Group*> pages_;
    std::function<void(int)> turned_;
    int page_ = 1;
};

}  // namespace ink

#pragma once

#include <functional>
#include <vector>

#include "ui/Button.h"

namespace shanhe {

/// Buttons of which one is lit, with the `disabled` picture of its look. They hang wherever the screen has them:
///
///     tabs_.add(add<Button>(game, tabLook()).titled(text("renwu")).at(…));
///     tabs_.light(1);
class Tabs : public ink::Watched {
 public:
    /// `chosen` hears the number of a tapped tab, counted from 1; by then it is lit.
    explicit Tabs(std::function<void(int tab)> chosen) : chosen_(std::move(chosen)) {}
    Tabs(const Tabs&) = delete;
    Tabs& operator=(const Tabs&) = delete;

    Button& add(Button& tab);
    /// Lights a tab without a tap; 0 for none.
    void light(int tab);
    int lit() const { return lit_; }
    Button& operator[](int tab) const { return *tabs_.at(static_cast<std::size_t>(tab - 1)); }
    int count() const { return static_cast<int>(tabs_.size()); }

 private:
    const std::function<void(int)> chosen_;
    std::vector<Button*> tabs_;
    int lit_ = 0;
};

}  // namespace shanhe

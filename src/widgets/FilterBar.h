#pragma once

#include <functional>
#include <vector>

#include "nodes/Fluent.h"
#include "widgets/FilterMenu.h"

namespace shanhe {

/// Buttons in a row that each hold one filter. Their menus unfold on the screen that the bar hangs on.
class FilterBar : public ink::Fluent<FilterBar> {
 public:
    struct Filter {
        const char* label;
        FilterMenu::Set set;
    };

    FilterBar(Game& game, std::vector<Filter> filters, std::function<void()> changed);

    /// Whether the filter, counted from 0, lets something with this property pass.
    template <typename Property>
    bool lets(std::size_t filter, const Property& property) const {
        return choices_[filter].lets(property);
    }

 private:
    std::vector<FilterMenu::Choice> choices_;
};

}  // namespace shanhe

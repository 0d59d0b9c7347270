#pragma once

#include <string>
#include <vector>

#include "nodes/TableView.h"
#include "rules/Records.h"
#include "ui/Tabs.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// What ranks, tiers or levels are rewarded with.
class RewardTable : public StonePopup {
 public:
    struct Page {
        /// On its tab; a single page has none.
        std::string title{};
        std::string note{};
        /// Rows of {s, e, bonus}.
        const Value& rows;
        /// The words for a row, with the placeholder `rank` or `lvl`.
        const char* label;
    };

    RewardTable(Game& game, const std::string& title, std::vector<Page> pages);

    /// "3", "4-10", or "11+" for all that follow.
    static std::string spanOf(const RangeRow& row);

 private:
    void show(int page);
    void showRow(ink::Group& cell, const RangeRow& row) const;

    const std::vector<Page> pages_;
    Tabs tabs_;
    ink::Label& note_;
    ink::TableView& list_;
    std::vector<RangeRow> rows_;
    const char* label_ = "";
};

}  // namespace shanhe

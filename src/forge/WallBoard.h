#pragma once

#include <functional>
#include <string>
#include <vector>

#include "nodes/Label.h"
#include "nodes/TableView.h"
#include "ui/Panel.h"

namespace shanhe {

/// A column of a board: its heading, its share of the width and what it tells of a row.
struct WallColumn {
    std::string heading;
    float width;
    std::function<std::string(const ink::Value& row)> tell;
};

/// A board of jade on a workshop's wall, with a title, headings and rows to scroll.
class WallBoard : public Panel {
 public:
    struct Look {
        std::string title;
        std::string subtitle{};
        float rowHeight = 70;
        int visibleRows = 7;
    };

    WallBoard(Game& game, Look look, std::vector<WallColumn> columns);

    void setSubtitle(const std::string& words);
    /// Replaces all rows.
    void show(std::vector<ink::Value> rows);

 private:
    void fill(ink::Group& cell, int place);

    const std::vector<WallColumn> columns_;
    const float rowHeight_;
    std::vector<ink::Value> rows_;
    ink::Label* subtitle_;
    ink::TableView* list_;
    ink::Node* empty_;
};

/// The rows of a lucky list, the luckiest first: the highest token, then the fewest attempts, then the earliest.
std::vector<ink::Value> luckiestFirst(const ink::Value& listdata);

/// A moment by the device's clock.
std::string hourOf(const ink::Value& time, const char* format = "%H:%M");

/// The columns of a lucky list that tells no attempts.
std::vector<WallColumn> luckyColumns(const Screen& screen);

}  // namespace shanhe

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "arena/RankRow.h"
#include "nodes/TableView.h"
#include "ui/Panel.h"

namespace shanhe {

/// The best, in the order in which the server sends them.
class RankList : public Panel {
 public:
    RankList(Game& game, ink::Size size);

    void show(const ink::Value& rows, std::function<RankLine(const ink::Value& row)> tell);

 private:
    std::vector<ink::Value> rows_;
    std::function<RankLine(const ink::Value&)> tell_;
    ink::TableView& list_;
    ink::Node& empty_;
};

}  // namespace shanhe

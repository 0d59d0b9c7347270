#pragma once

#include <array>

#include "nodes/TableView.h"
#include "ui/Popup.h"
#include "ui/Tabs.h"

namespace shanhe {

/// Who has signed up for the war: the live matches on one tab, the relay on the other.
class MemList : public Popup {
 public:
    /// `data` is the reply to "bangpai#baominglist", `index` the tab to begin with.
    MemList(Game& game, const LayerArgs& args);

 private:
    void show(int tab);
    void showRow(ink::Group& cell, const ink::Value& player) const;

    const ink::Value names_;
    Tabs tabs_;
    ink::TableView& list_;
    ink::Node& empty_;
    std::vector<ink::Value> rows_;
};

}  // namespace shanhe

#pragma once

#include <vector>

#include "nodes/TableView.h"
#include "ui/Popup.h"

namespace shanhe {

/// A box of the army group with a title and a list of what the server told.
class GuildListPopup : public Popup {
 public:
    GuildListPopup(Game& game, ink::Size box, ink::Size row, const std::string& title, const LayerArgs& args = {},
                   float foot = 28);

 protected:
    void showRows(const ink::Value& rows, const char* ifNone);
    /// Fills an empty cell; `place` counts from 1.
    virtual void fill(ink::Group& cell, const ink::Value& row, int place) = 0;

    std::vector<ink::Value> rows;
    ink::TableView& list;

 private:
    ink::Ref<ink::Node> empty_;
};

}  // namespace shanhe

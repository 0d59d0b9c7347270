#pragma once

#include <string>
#include <vector>

#include "guild/GuildPage.h"
#include "nodes/Label.h"
#include "nodes/TableView.h"

namespace shanhe {

/// The army group's dungeon: its open chapters, who fights there, and the way in.
class ArmyFuBenNode : public GuildPage {
 public:
    ArmyFuBenNode(Game& game, const LayerArgs& args);

 private:
    void show(const ink::Value& reply);
    void showRow(ink::Group& cell, int chapter);
    void reload();
    /// Asks for what a button's popup shows, or says that it isn't open yet.
    void askFor(const std::string& request, ink::Value data, const char* layer);
    void open(const char* layer, ink::Value data);

    std::vector<ink::Value> chapters_;
    ink::Label& tries_;
    ink::Label& nothing_;
    ink::TableView& list_;
};

}  // namespace shanhe

#pragma once

#include <vector>

#include "nodes/Label.h"
#include "nodes/Sprite.h"
#include "nodes/TableView.h"
#include "ui/Popup.h"

namespace shanhe {

/// The player's letters. One at a time is read, and read is done with: its one button takes what lies in it and puts it
/// away. `data` holds them as its `box`.
class MailLayer : public Popup {
 public:
    MailLayer(Game& game, const LayerArgs& args);

 private:
    void take(const ink::Value& letters);
    void showRow(ink::Group& row, const ink::Value& letter);
    void showMailDetail(const ink::Value& letter);
    void finish(const ink::Value& id);

    std::vector<ink::Value> letters_;
    ink::TableView& list_;
    /// On his way where letters leave room.
    ink::Sprite& courier_;
    ink::Label& nothing_;
    ink::Ref<ink::Node> detail_;
};

}  // namespace shanhe

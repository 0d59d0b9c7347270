#pragma once

#include <memory>
#include <vector>

#include "guild/GuildField.h"
#include "guild/GuildPage.h"
#include "guild/GuildRow.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"

namespace shanhe {

/// What somebody without an army group sees: those that there are, to join one or found his own.
class ApplyItem : public GuildPage {
 public:
    /// `data` is a page of the list.
    ApplyItem(Game& game, const LayerArgs& args);

 private:
    void addControls();
    void take(const Value& data);
    void showRows(const Value& rows, int page);
    void turnTo(std::int64_t page);
    void search();
    void apply(const Value& guild);
    void sendApplication(const Value& id);
    /// The list goes to the group that the player has applied to.
    void showAwaited();

    /// The page of the list that stands here.
    Value data_;
    std::vector<Value> rows_;
    const std::shared_ptr<int> icon_ = std::make_shared<int>(0);
    TableView& list_;
    Label& page_;
    Node& empty_;
    GuildField& search_;
};

}  // namespace shanhe

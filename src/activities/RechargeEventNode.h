#pragma once

#include "activities/ActivityPanel.h"
#include "activities/GiftList.h"

namespace shanhe {

/// Rewards for a sum that grows while the event lasts: what the player recharged, or what he spent. All events of this
/// kind are rows of one table, by the name of their messages.
class RechargeEventNode : public ActivityPanel {
 public:
    /// `family` is the part of their messages before the "#": "leichong".
    RechargeEventNode(Game& game, const Value& data, std::string_view family);

    /// For a tab of the events' hub.
    template <const char* Family>
    static std::unique_ptr<Node> make(Game& game, const Value& data) {
        return std::make_unique<RechargeEventNode>(game, data, Family);
    }

 private:
    struct Family;
    static const Family kFamilies[];

    std::vector<Gift> gifts() const;
    void reloadList();
    /// The event asks for a month card that he hasn't got.
    bool lacksCard() const;
    void tap(int number);

    const Family& family_;
    GiftList& list_;
};

}  // namespace shanhe

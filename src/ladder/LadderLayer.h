#pragma once

#include <vector>

#include "ladder/LadderRow.h"
#include "nodes/TableView.h"
#include "widgets/ToolPage.h"

namespace shanhe {

class ChestBar;
class Standing;

/// The ladder as a mountain: the three best on its summit, those whom the player may challenge on his way up.
class LadderLayer : public ToolPage {
 public:
    enum Control { kDailyRewards = 1, kBestRanks, kReports, kBuy, kRenew = 6, kStore };

    /// `index` is a control that is used at once, `data` what went wrong in the battle from which the player comes.
    LadderLayer(Game& game, const LayerArgs& args);

 private:
    void use(int control);
    void load();
    void take(const Value& ladder);
    /// Changes what it knows by the fields of a reply that came.
    void patch(const Value& data, std::initializer_list<const char*> fields);
    void showTries();
    void showBest();
    void showGift();

    void buy();
    void askForReports();
    /// Takes the gift that the server offers, or a best rank's reward.
    void claim(const char* request, Value data);
    void askWho(const Value& entrant, bool challenges);
    void showSelf();
    void challenge(const Value& entrant);
    void attack(const Value& entrant);

    Value ladder_;
    std::vector<Value> entrants_;
    const LadderRow::Taps rivals_;
    ink::TableView& list_;
    Standing& standing_;
    ink::Node& best_;
    ChestBar& chests_;
    ink::Ref<ink::Node> gift_;
    bool attacking_ = false;
};

}  // namespace shanhe

#pragma once

#include <vector>

#include "nodes/TableView.h"
#include "ui/Countdown.h"
#include "ui/Tabs.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

struct Store;

/// The four stores in which the player spends what each way of fighting earns.
class ExchangeStoreLayer : public Page {
 public:
    /// `index` is the store to begin with, 1 to 4.
    ExchangeStoreLayer(Game& game, const LayerArgs& args);

 private:
    void addTabs();
    void addCounter();
    void showBalance();
    /// Counts down to the goods that come by themselves.
    void awaitGoods();

    void choose(const Store& store);
    void ask(const char* action, Value data = {});
    void take(const Store& store, const Value& data);
    void exchange(int number);

    const Store* chosen_;
    /// Whose goods are on the shelves; none before the first list.
    const Store* shown_ = nullptr;
    Value goods_;
    std::int64_t renewed_ = 0;

    Sprite* backdrop_;
    TableView& shelves_;
    Sprite& awning_;
    Group& balance_;
    Tabs tabs_;
    Countdown& time_;
    Sprite& priceIcon_;
    Label& price_;
};

}  // namespace shanhe

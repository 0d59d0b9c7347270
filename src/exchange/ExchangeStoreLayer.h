#pragma once

#include <vector>

#include "nodes/TableView.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {

struct Store;

/// The four stores in which the player spends what each way of fighting earns.
class ExchangeStoreLayer : public Layer {
 public:
    /// `index` is the store to begin with, 1 to 4.
    ExchangeStoreLayer(Game& game, const LayerArgs& args);

 private:
    void addTabs();
    void addCounter();
    void showChosen();
    void showBalance();
    void showTime();

    void choose(const Store& store);
    void ask(const char* action, Value data = {});
    void take(const Store& store, const Value& data);
    void exchange(int number);

    const std::function<void(std::string_view)> callback_;
    const Store* chosen_;
    /// Whose goods are on the shelves; none before the first list.
    const Store* shown_ = nullptr;
    Value goods_;
    std::int64_t renewed_ = 0;

    Sprite& backdrop_;
    Sprite& awning_;
    std::vector<Button*> tabs_;
    Group& balance_;
    TableView& shelves_;
    Label& time_;
    Sprite& priceIcon_;
    Label& price_;
};

}  // namespace shanhe

#pragma once

#include "core/PushCenter.h"
#include "net/HttpClient.h"
#include "nodes/TableView.h"
#include "recharge/Product.h"
#include "tutorial/FeatureScene.h"
#include "ui/Ui.h"

namespace shanhe {

/// Premium currency and cards for real money. The server credits what is paid, and its news bring the list up to date.
class RechargeScene : public FeatureScene {
 public:
    RechargeScene(Game& game, const Value& params);

 private:
    void layOut() override;
    void onExit() override;
    void build();
    void load();
    void onPrices(const HttpReply& reply);

    void buy(const Product& product);
    void pay(const Product& product);

    EventListener news_;
    HttpCall request_;
    std::vector<Product> chList_;
    Group* hall_ = nullptr;
    TableView* list_ = nullptr;
    /// Says that there is nothing to show.
    Node* empty_ = nullptr;
};

}  // namespace shanhe

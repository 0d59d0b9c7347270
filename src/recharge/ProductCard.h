#pragma once

#include "recharge/Product.h"
#include "ui/Ui.h"

namespace shanhe {

/// One product of the price list. A tap anywhere on it buys.
class ProductCard : public Fluent<ProductCard, Button> {
 public:
    explicit ProductCard(Game& game);

    void show(const Product& product);
    ProductCard& onBuy(std::function<void(const Product&)> buy);

    static constexpr Size kSize{434, 132};

 private:
    Game& game_;
    Product product_;
    Group& picture_;
    Label& title_;
    Label& desc_;
    Label& price_;
    Sprite& ribbon_;
    Label& offer_;
};

}  // namespace shanhe

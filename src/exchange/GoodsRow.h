#pragma once

#include <functional>

#include "base/Value.h"
#include "nodes/Fluent.h"

namespace shanhe {

struct Game;
struct Store;

/// Four goods side by side, each with its price and a button that exchanges it.
class GoodsRow : public ink::Fluent<GoodsRow, ink::Group> {
 public:
    static constexpr int kCount = 4;
    static constexpr ink::Size kSize{736, 204};

    explicit GoodsRow(Game& game);

    /// Row `row` of `items`, both counted from 1. `exchange` hears the number of what the player chose.
    void show(const Store& store, const ink::Value& items, int row, const std::function<void(int)>& exchange);

 private:
    Game& game_;
};

}  // namespace shanhe

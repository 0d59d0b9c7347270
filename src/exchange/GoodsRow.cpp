/*
 * Fills one row of the shelves with boards for the goods of a store. A good's number counts
 * through all rows; it finds the item, names the nodes and is what the button hands to `exchange`.
 */
#include "exchange/GoodsRow.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "exchange/Store.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr Size kGoods{180, 200};

}  // namespace

GoodsRow::GoodsRow(Game& game) : Fluent(game.engine), game_(game) {}

void GoodsRow::show(const Store& store, const Value& items, int row, const std::function<void(int)>& exchange) {
    // The same row may be shown again with other goods, whose boards would otherwise lie on top of
    // the old ones.
    removeChildren();
    for (int column = 1; column <= kCount; ++column) {
        // Row 3, column 2 is 2 * 4 + 2 = 10.
        const int number = (row - 1) * kCount + column;
        const Value& item = items[number];
        // The list has ended, and the rest of the row stays empty.
        if (item.isNil()) return;
        const bool isGone = static_cast<bool>(item["disable"]);
        auto& board = add<NineSlice>("exchange_goods.png", kGoods);
        board.at(kSize.width / kCount * (static_cast<float>(column) - 0.5f), kSize.height / 2)
            .named(join("goods", number));
        board.add<KingResItem>(game_, RewardItem::from(item))
            .withName()
            .at(kGoods.width / 2, 138)
            .faded(isGone ? 0.45f : 1);
        // With exclusiveRows goods 1, 5, 9 and so on get the ribbon, otherwise number 1 alone.
        if (column == 1 && (row == 1 || store.exclusiveRows)) {
            auto& ribbon = board.add<Sprite>("exchange_ribbon.png").anchored(0, 1).at(4, kGoods.height - 4);
            ribbon.add<Label>(game_.texts.getLanguage("zhuanshu"), 17).tinted({255, 236, 190}).rotated(-45).at(26, 48);
        }
        board.add<Sprite>(store.icon).scaled(0.4f).at(22, 32);
        board.add<Label>(item["price"].text(), 22).tinted({255, 222, 140}).anchored(0, 0.5f).shrunkTo(42).at(38, 32);
        // The handler copies `exchange` and the number, since it runs long after show has
        // returned.
        board.add<Button>(game_, plateLook(Plate::main, {84, 42}))
            .titled(game_.texts.getLanguage("duihuan"))
            .at(128, 32)
            .named(join("exchange", number))
            .onTap([exchange, number] { exchange(number); })
            .setEnabled(!isGone);
    }
}

}  // namespace shanhe

/*
 * Turns the rows of a price list into products with their texts. A row's id decides between a
 * card, a pack and nothing; the result is sorted by id, whatever the order of the rows.
 */
#include "recharge/Product.h"

#include <algorithm>

#include "core/Texts.h"

namespace shanhe {
namespace {

/// What a card is called and does; packs of currency differ in their amounts alone.
struct Card {
    const char* id;
    const char* title;
    const char* desc;
};
constexpr Card kCards[] = {{"card_001", "yueka", "huafeilidemeitian"},
                           {"card_002", "zhongshenyueka", "huafeilidebingzai"}};

// At a fixed length of 8, text order leaves just the last digit free, from 1 to 7.
bool isPack(const std::string& id) {
    return id.size() == 8 && id >= "gold_001" && id <= "gold_007";
}

}  // namespace

std::vector<Product> productsFrom(const ink::Value& rows, const Texts& texts) {
    std::vector<Product> products;
    rows.each([&](const ink::Value::Key&, const ink::Value& row) {
        Product product{.id = row["id"].text(),
                        .gid = row["gid"].text(),
                        .steamid = row["steamid"].text(),
                        .iosid = row["iosid"].text(),
                        .title = {},
                        .goodname = {},
                        .desc = {},
                        .count = row["count"].integer(),
                        .price = row["price"],
                        .currency = row["currency"].text(),
                        .shuangbei = bool(row["shuangbei"]),
                        .xianshi = bool(row["xianshi"])};
        const auto* card = std::ranges::find(kCards, product.id, &Card::id);
        if (card != std::end(kCards)) {
            product.title = product.goodname = texts.getLanguage(card->title);
            product.desc = texts.getLanguage(card->desc, {{"count", product.count}});
        } else if (isPack(product.id)) {
            product.goodname = texts.getLanguage("yuanbao");
            product.title = std::to_string(product.count) + product.goodname;
            // While the first purchase is double, the extra equals the count, so a pack of 60
            // promises 60 more; otherwise the row's count1 tells it.
            const std::int64_t more = product.shuangbei ? product.count : row["count1"].integer();
            product.desc = texts.getLanguage("huafeiyuanlide", {{"count", product.count}, {"count1", more}});
            if (product.shuangbei) product.desc += texts.getLanguage("xiangouyici");
        } else {
            // Leaves this row out and goes on with the next.
            return;
        }
        products.push_back(std::move(product));
    });
    // Ids compare as text, so cards come before gold.
    std::ranges::sort(products, {}, &Product::id);
    return products;
}

}  // namespace shanhe

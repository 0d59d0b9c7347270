/*
 * Draws one product on a button and can be filled again with another. The constructor makes the
 * fixed frame once; show() then changes the texts, the picture and the ribbon, and keeps a copy of
 * the product that a later tap hands on.
 */
#include "recharge/ProductCard.h"

#include "core/Game.h"
#include "core/Texts.h"

namespace shanhe {
namespace {

constexpr float kHoardX = 82, kWordsX = 158, kWordsWidth = 258, kPriceX = 352;

/// A heap of gold that grows from pack to pack; the cards are what they are.
std::string hoardOf(const Product& product) {
    if (product.isCard()) return product.id == "card_001" ? "res_yueka.png" : "res_dayueka.png";
    // The last digit of a pack's id picks the picture: gold_003 gives hoard_3.png.
    return std::string("hoard_") + product.id.back() + ".png";
}

}  // namespace

// offer_ is built on ribbon_, so the order of those two fields matters.
ProductCard::ProductCard(Game& game)
    : Fluent(game, ButtonLook{"recharge_card.png", "recharge_card_pressed.png", {}, true, kSize}),
      game_(game),
      picture_(add<Sprite>("recharge_niche.png").at(kHoardX, kSize.height / 2).add<Group>()),
      title_(add<Label>("", 24)),
      desc_(add<Label>("", 16)),
      price_(add<Sprite>("recharge_price.png").at(kPriceX, 32).add<Label>("", 23)),
      ribbon_(add<Sprite>("recharge_ribbon.png")),
      offer_(ribbon_.add<Label>("", 16)) {
    title_.tinted({255, 226, 140}).outlined(1, kBlack).shrunkTo(kWordsWidth).anchored(0, 0.5f).at(kWordsX, 106);
    desc_.tinted(kFontColor).boxed({kWordsWidth, 44}).anchored(0, 1).at(kWordsX, 90);
    price_.tinted(kWhite).outlined(2, {64, 16, 8}).shrunkTo(118).at(price_.parent()->box().center());
    ribbon_.rotated(-38).at(28, kSize.height - 26);
    offer_.tinted(kWhite).outlined(1, {90, 10, 6}).shrunkTo(74).at(ribbon_.box().center());
}

void ProductCard::show(const Product& product) {
    product_ = product;
    // picture_ is a group inside the niche, so emptying it leaves the niche in place.
    picture_.removeChildren();
    picture_.add<Sprite>(hoardOf(product))
        .scaled(product.isCard() ? 1.3f : 1)
        .at(picture_.parent()->box().center() - Vec2{0, 2});
    title_.setText(product.title);
    desc_.setText(product.desc);
    price_.setText(join(product.price.text(), ' ', product.currency));
    // Cards never wear the ribbon. A pack that is both double and limited says double.
    ribbon_.hidden(product.isCard() || (!product.shuangbei && !product.xianshi));
    offer_.setText(game_.texts.getLanguage(product.shuangbei ? "shuangbei" : "huodong"));
    named(product.id);
}

// The product is read at the tap, so this may be called before show().
ProductCard& ProductCard::onBuy(std::function<void(const Product&)> buy) {
    // The list may change while the purchase is under way.
    onTap([this, buy = std::move(buy)] { buy(Product(product_)); });
    return *this;
}

}  // namespace shanhe

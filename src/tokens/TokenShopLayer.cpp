/*
 * Lays out the token shop: twelve chests on the left, and on the right the details of the chosen
 * one with a counter and a buy button. A touch on a chest goes to setselectlp, which moves the
 * highlight and rebuilds the details; the buttons go through setCount. The choice and the count
 * live in selectid_ and buynum_ until buy reads them, asks for consent in a BuyBox and sends the
 * order once it is given. Items count from 1, array places from 0.
 */
#include "tokens/TokenShopLayer.h"

#include <algorithm>

#include "core/Game.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "tokens/BuyBox.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr int kInFirstRow = 9, kMost = 99;
constexpr Size kLeft{690, 526}, kRight{264, 526};
constexpr float kMiddle = kRight.width / 2, kUnderBar = 36;
constexpr Color kGold{239, 208, 113};

// Item 1 is row 0. An item without a row throws, so the rules need at least kItems rows.
const TokenGiftRow& goods(const Game& game, int item) {
    return game.rules.token.coinGift().at(static_cast<std::size_t>(item - 1));
}

/// A beam behind a chest, from one side of its plate to the other.
void addLight(Node& plate, Vec2 place, float high) {
    auto& light = plate.add<Sprite>("main_pop_light.png").at(place);
    // Stretches the beam to leave 8 free on either side: on a plate 202 wide it becomes 186 wide.
    light.scaled((plate.size().width - 16) / light.size().width, high);
}

}  // namespace

TokenShopLayer::TokenShopLayer(Game& game, const LayerArgs& args) : Page(game, {.background = "jade_page.png"}, args) {
    named("tokenShop");
    // Must come first: left() ends by choosing an item, and that writes into detail_, which is
    // made here.
    right();
    left();
}

void TokenShopLayer::left() {
    // The two boards meet edge to edge: this one ends at -133 + 345 = 212 from the centre, and the
    // right one begins at 344 - 132 = 212.
    auto& board = add<NineSlice>("jade_panel.png", kLeft).at(center() - Vec2{133, kUnderBar});
    const Vec2 top{kLeft.width / 2, kLeft.height - 34};
    board.add<Sprite>("jade_heading.png").at(top);
    board.add<Label>(text("hunxia"), 26).tinted(kFontColor).outlined(1, kBlack).at(top);
    for (int item = 1; item <= kItems; ++item) addItem(board, item);
    // Waits until every tile is there, since it goes through all the highlights.
    setselectlp(1);
}

void TokenShopLayer::addItem(Node& board, int item) {
    // The dear ones get more room.
    const bool small = item <= kInFirstRow;
    const Size size = small ? Size{70, 146} : Size{202, 272};
    // Tiles are counted from the middle one of their row. Items 1 to 9 run from -4 to 4 at steps
    // of 71, so item 1 lies 284 left of the middle; items 10 to 12 run from -1 to 1 at steps of
    // 218.
    const float step = size.width + (small ? 1 : 16), number = static_cast<float>(small ? item - 5 : item - 11);
    auto& tile = board.add<NineSlice>("jade_row.png", size).at(kLeft.width / 2 + step * number, small ? 389 : 166);
    tile.named(join("item", item));
    const float middle = size.width / 2, font = small ? 14 : 20;
    // Each tile has its own hidden frame, kept by item number so that a choice only has to switch
    // visibility.
    highlights_[static_cast<std::size_t>(item - 1)] =
        &tile.add<NineSlice>("token_chosen.png", size).at(tile.box().center()).hidden().named("chosen");
    if (!small) addLight(tile, {middle, 166}, 2);
    tile.add<Sprite>(wordPicture(join("coin_box_", item))).scaled(small ? 0.57f : 1.3f).at(middle, small ? 82 : 166);
    addLevelBadge(game, tile, lvlOf(item)).anchored(0, 1).at(1, size.height - 1).scaled(small ? 0.58f : 0.72f);
    tile.add<Label>(text("jinbibaoxiang"), font)
        .tinted(kFontColor)
        .shrunkTo(size.width - 14)
        .at(middle, small ? 41 : 64);
    auto& price = tile.add<Label>(std::to_string(game.rules.token.price(lvlOf(item))), small ? 14 : 22);
    // Moved to the right to make room for the coin, so that the two look centred together.
    price.tinted(kGold).outlined(1, kBlack).at(middle + (small ? 9 : 14), small ? 18 : 32);
    // Placed from the measured price, so that longer numbers push it further left: a small price
    // 40 wide has the coin's centre 20 + 9 = 29 to the left of its own.
    tile.add<Sprite>("icon_yuanbao.png")
        .scaled(small ? 0.38f : 0.66f)
        .at(price.position() - Vec2{price.size().width / 2 + (small ? 9 : 16), 0});
    TouchListener touch;
    touch.began = [this, item](const Touch&) { return setselectlp(item), true; };
    tile.setTouch(std::move(touch));
}

void TokenShopLayer::right() {
    auto& board = add<NineSlice>("jade_panel.png", kRight).at(center() + Vec2{344, -kUnderBar});
    // A group of its own, because setselectlp removes all its children; the counter and the
    // buttons hang on the board and outlast that.
    detail_ = &board.add<Group>().sized(kRight).at(board.box().center()).named("detail");

    constexpr float kRow = 128;
    board.add<NineSlice>("jade_field.png", Size{58, 44}).at(kMiddle - 41, kRow);
    number_ = &board.add<Label>("1", 24).tinted(kFontColor).at(kMiddle - 41, kRow).named("buynum");
    // The outer lambda may hold references, as it is used only within this method. The tap handler
    // lives on, so it copies `by`.
    const auto step = [&](const char* name, const std::string& look, float x, int by) {
        board.add<Button>(game, ButtonLook{look + ".png", look + "_pressed.png"})
            .scaled(0.85f)
            .at(kMiddle + x, kRow)
            .named(name)
            .onTap([this, by] { setCount(buynum_ + by); });
    };
    step("-", "btn_minus", -89, -1);
    step("+", "btn_plus", 7, 1);
    board.add<Button>(game, plateLook(Plate::other, {66, 44}))
        .titled(text("zuida"), 18)
        .at(kMiddle + 72, kRow)
        .named("most")
        .onTap([this] { setCount(kMost); });
    board.add<Button>(game, Plate::main, text("goumai")).at(kMiddle, 60).named("buy").onTap([this] { buy(); });
}

int TokenShopLayer::lvlOf(int item) const {
    return goods(game, item).lvl;
}

void TokenShopLayer::setselectlp(int item) {
    selectid_ = item;
    for (int number = 1; Node * highlight : highlights_) highlight->setVisible(number++ == item);
    // The details are built from nothing at each choice; without this they would pile up on the
    // old ones.
    detail_->removeChildren();
    addLight(*detail_, {kMiddle, 420}, 2.4f);
    detail_->add<Sprite>(wordPicture(join("coin_box_", item))).scaled(1.35f).at(kMiddle, 420);
    detail_->add<Label>(text(goods(game, item).name), 24).tinted(kGold).outlined(1, kBlack).at(kMiddle, 330);
    detail_->add<NineSlice>("jade_field.png", Size{kRight.width - 40, 88}).at(kMiddle, 266);
    // Bonus lines go down by 25 from here: 291, 266, 241.
    float y = 291;
    for (const std::string& line : tokenBonuses(game, lvlOf(item), true)) {
        detail_->add<Label>(line, 18).tinted(kFontCyan).anchored(0, 0.5f).at(64, y);
        y -= 25;
    }
    detail_->add<Label>(text(goods(game, item).intro), 17)
        .tinted(kFontColor)
        .wrapped(kRight.width - 48)
        .aligned(Align::center)
        .anchored(0.5f, 1)
        .at(kMiddle, 210);
}

void TokenShopLayer::setCount(int count) {
    // The limits are kept here alone, so the buttons may ask for 0 or 100 and get 1 or 99.
    buynum_ = std::clamp(count, 1, kMost);
    number_->setText(std::to_string(buynum_));
}

void TokenShopLayer::buy() {
    // Fixed when the button is tapped: the order sent after consent is the one the box showed. It
    // holds the item's number, while the box gets the level and the price for one.
    const auto order = Value::map({{"id", selectid_}, {"num", buynum_}});
    const auto confirmed = [this, order] {
        game.server.ask(*this, "force#tokenbuy", order, [this](const Reply& reply) {
            if (reply) toast(text("goumailingpaichenggong"));
        });
    };
    const int lvl = lvlOf(selectid_);
    add<BuyBox>(game, BuyBox::Offer{.yuanbao = game.rules.token.price(lvl), .lvl = lvl, .cnt = buynum_}, confirmed)
        .above(zorder::kPopup);
}

}  // namespace shanhe

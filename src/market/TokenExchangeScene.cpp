/*
 * Runs three lists through one grid: the market's wares, the player's own sales and the tokens he
 * could sell. The lit tab decides which list the grid reads, what the button on the panel says and
 * what it does. Replies fill a list through take, a tap on a tile goes through choose to the
 * panel, and from there to buy, withdraw or sell, each of which asks before it sends anything.
 * After a list has changed, reload must follow if it is the one on show, because marked_ is a
 * position in it.
 */
#include "market/TokenExchangeScene.h"

#include "core/Events.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/CountPicker.h"
#include "ui/Dialog.h"
#include "ui/Shelf.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr int kPerRow = 9;
constexpr Size kCell{75, 128}, kTile{72, 124};
constexpr Size kBoard{kPerRow * kCell.width + 20, 456};
// These three are read with the tab's number less one, so their order must stay the same as that
// of the tabs.
constexpr const char* kTitles[] = {"lingpaishichang", "wodeshoumai", "wodelingpai"};
constexpr const char* kActions[] = {"goumai", "chexiaoshoumai", "shoumai"};
constexpr const char* kNothing[] = {"shichangwuhuo", "meiyoushoumai", "meiyoulingpai"};

}  // namespace

TokenExchangeScene::TokenExchangeScene(Game& game, const Value&)
    : FeatureScene(game, "TokenExchangeScene", {.background = "jade_page.png"}), news_(game.bus) {}

void TokenExchangeScene::layOut() {
    constexpr float kGap = 6;
    const float left = center().x - (kBoard.width + kGap + WarePanel::kSize.width) / 2, low = center().y - 292;
    auto& board = add<NineSlice>("jade_panel.png", kBoard).at(left + kBoard.width / 2, low + kBoard.height / 2);
    panel_ = &add<WarePanel>(game);
    panel_->at(left + kBoard.width + kGap + WarePanel::kSize.width / 2, low + WarePanel::kSize.height / 2);
    for (int tab = 1; tab <= 3; ++tab) {
        constexpr Size kTab{160, 50};
        tabs_.add(add<Button>(game, tabLook(kTab)))
            .titled(text(kTitles[tab - 1]), 21)
            .at(left + 96 + 168 * static_cast<float>(tab - 1), low + kBoard.height + 24);
    }
    const Size area{kPerRow * kCell.width, kBoard.height - 24};
    grid_ = &board.add<TableView>(area).at(board.box().center()).named("wares");
    // The functions look up the lit tab when they are called, which lets the grid change lists
    // without being set up again.
    showShelf(*grid_, {.perRow = kPerRow,
                       .place = kCell,
                       .count = [this] { return wares(tabs_.lit()).size(); },
                       .add = [this](Node& row, std::size_t item, Vec2 middle) { addWare(row, item, middle); }});
    empty_ = &board.add<Label>("", 24).tinted(kFontColor).at(board.box().center());
    tabs_.light(kMarket);
    onTab(kMarket);
    news_.on(event::kForceChanged, [this](const Value&) { dropSold(); });
}

// The requests go out before reload, which looks at whether one is under way to decide if an empty
// list may be called empty.
void TokenExchangeScene::onTab(int tab) {
    panel_->clear();
    if (tab == kMarket) refresh();
    if (tab == kSales) {
        game.server.ask(*this, "transaction#getmysell", {}, [this](const Reply& reply) {
            if (reply) take(kSales, reply.data()["sell"]);
        });
    }
    if (tab == kTokens) listOwnTokens();
    reload();
    // Another list begins at its top.
    grid_->reloadData();
}

void TokenExchangeScene::refresh() {
    constexpr int kAll = 9999;
    game.server.ask(*this, "transaction#getallsell", Value::map({{"page", 1}, {"count", kAll}}),
                    [this](const Reply& reply) {
                        if (reply) take(kMarket, reply.data()["selltoken"]);
                    });
}

// Fills the list of the tab that was asked for, even if the player has moved on to another; the
// grid is touched only when that tab is lit.
void TokenExchangeScene::take(Tab tab, const Value& listings) {
    Wares& list = wares(tab);
    list.clear();
    listings.each([&](const Value::Key&, const Value& value) {
        const MarketListing ware = MarketListing::from(value);
        // The level picks the picture, the badge and the name in addWare, so a level outside the
        // known range is left out here.
        const bool isKnown = ware.lvl >= 1 && ware.lvl <= TokenRules::kMaxLvl;
        // The player's own wares don't appear on the market tab; they have a tab of their own.
        if (isKnown && (tab != kMarket || ware.uid != game.user.userid)) list.push_back(ware);
    });
    // Being stable, the sort keeps the server's order among wares of the same level.
    std::ranges::stable_sort(list, {}, &MarketListing::lvl);
    if (tab == tabs_.lit()) reload();
}

void TokenExchangeScene::listOwnTokens() {
    wares(kTokens).clear();
    // One entry stands for a whole level. Its count above 0 is what makes addWare show a number of
    // pieces in place of a price.
    for (const TokenLevelGroup& group : TokenRules::getArrayCanUseByLvl(game.force.getalltokens()))
        wares(kTokens).push_back({.lvl = group.lvl, .count = group.cntCanUse});
}

void TokenExchangeScene::reload() {
    // The same position may hold another ware after a change, so the choice doesn't outlast it.
    marked_.reset();
    empty_->setText(wares(tabs_.lit()).empty() && !game.server.isAsking(*this) ? text(kNothing[tabs_.lit() - 1]) : "");
    grid_->reloadDataInPos();
}

void TokenExchangeScene::addWare(Node& row, std::size_t item, Vec2 middle) {
    // A copy, since the tile's tap may come after the list has been filled anew.
    const MarketListing ware = wares(tabs_.lit())[item];
    auto& tile = row.add<Button>(game, ButtonLook{"jade_row.png", {}, {}, true, kTile}).at(middle);
    tile.named(join("ware", item + 1));
    const float centre = kTile.width / 2;
    // Below the words: a price of six digits reaches the rim.
    auto& frame = tile.add<NineSlice>("token_chosen.png", kTile).at(tile.box().center()).hidden(marked_ != item);
    // A tile that is built again while it is the chosen one gets its frame back, and frame_
    // follows to the new node.
    if (marked_ == item) frame_ = Ref<Node>(frame);
    tile.add<Sprite>(wordPicture(join("shangchenglingpai_", ware.lvl))).scaled(0.64f).at(centre, 84);
    addLevelBadge(game, tile, ware.lvl).anchored(0, 1).at(0, kTile.height).scaled(0.55f);
    tile.add<Label>(text(game.rules.token.conf(ware.lvl).name), 15)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(centre, 34);
    auto& worth = tile.add<Label>("", 15).tinted({255, 226, 150}).outlined(1, kBlack);
    if (ware.count > 0) {
        worth.at(centre, 14).setText(join('x', ware.count));
    } else {
        tile.add<Sprite>("icon_yuanbao.png").scaled(0.42f).at(14, 14);
        worth.shrunkTo(42).anchored(0, 0.5f).at(25, 14).setText(std::to_string(ware.price));
    }
    tile.onTap([this, ware, item, &frame] {
        // The old frame is hidden before the new one is shown. In the other order, a second tap on
        // the same tile would leave it without its frame.
        if (frame_) frame_->setVisible(false);
        frame.setVisible(true);
        frame_ = Ref<Node>(frame);
        marked_ = item;
        choose(ware);
    });
}

void TokenExchangeScene::choose(const MarketListing& ware) {
    const int tab = tabs_.lit();
    // The tab is kept from the moment of choosing, so the button does what its words said.
    panel_->show(ware, text(kActions[tab - 1]), [this, ware, tab](int price) {
        if (tab == kMarket) return buy(ware);
        tab == kSales ? withdraw(ware) : sell(ware, price);
    });
}

void TokenExchangeScene::buy(const MarketListing& ware) {
    const TextArgs named{{"cnt", 1}, {"yuanbao", ware.price}, {"lvl", ware.lvl}};
    showConfirmLayer(*this, text("goumailptishi", named), [this, ware](Answer answer) {
        if (answer != Answer::ok) return;
        askOnce("transaction#buysell", Value::map({{"buyuid", ware.uid}, {"buycid", ware.cid}}),
                [this, ware](const Reply& reply) {
                    // The ware leaves the list when the reply itself succeeded and its data says
                    // ok as well.
                    if (reply && reply.data()["ok"]) drop(kMarket, ware);
                });
    });
}

void TokenExchangeScene::withdraw(const MarketListing& ware) {
    const TextArgs named{{"cnt", 1}, {"yuanbao", ware.price}, {"lvl", ware.lvl}};
    showConfirmLayer(*this, text("chexiaoshoumaitishi", named), [this, ware](Answer answer) {
        if (answer != Answer::ok) return;
        askOnce("transaction#unselltoken", Value::map({{"cid", ware.cid}}), [this, ware](const Reply& reply) {
            if (reply && reply.data()["ok"]) drop(kSales, ware);
        });
    });
}

void TokenExchangeScene::drop(Tab tab, const MarketListing& ware) {
    // Compares token and seller both; the position can't serve, as the list may have changed while
    // the server was asked.
    const auto isIt = [&](const MarketListing& one) { return one.cid == ware.cid && one.uid == ware.uid; };
    std::erase_if(wares(tab), isIt);
    if (panel_->shown() && isIt(*panel_->shown())) panel_->clear();
    if (tab == tabs_.lit()) reload();
}

void TokenExchangeScene::dropSold() {
    // Goes through a copy, because drop erases from the list itself and would upset the loop.
    for (const MarketListing& ware : Wares(wares(kSales))) {
        // A token on sale still belongs to the player's force; once it is gone from there, its
        // entry goes too.
        if (!game.force.get_my_token_by_cid(ware.cid)) drop(kSales, ware);
    }
}

void TokenExchangeScene::sell(const MarketListing& ware, int price) {
    const auto confirm = [this, lvl = ware.lvl, price](std::optional<int> count) {
        if (!count) return;
        // Multiplied in 64 bits: a price of 1,000,000 for 3,000 tokens makes 3,000,000,000, more
        // than a 32-bit int holds.
        const TextArgs named{{"yuanbao", std::int64_t{price} * *count}, {"cnt", *count}, {"lvl", lvl}};
        showConfirmLayer(*this, text("shoumaitishi", named), [this, lvl, price, count = *count](Answer answer) {
            if (answer == Answer::ok) offer(lvl, price, count);
        });
    };
    createMaxLayer(*this, confirm, center(), ware.count);
}

void TokenExchangeScene::offer(int lvl, int price, int count) {
    askOnce("transaction#selltoken", Value::map({{"lvl", lvl}, {"price", price}, {"count", count}}),
            [this](const Reply& reply) {
                if (reply) toast(text("shoumaichenggong"));
                // Done after a refusal as well: the panel is emptied and the tokens are counted
                // again from the player's present state.
                panel_->clear();
                listOwnTokens();
                reload();
            });
}

}  // namespace shanhe

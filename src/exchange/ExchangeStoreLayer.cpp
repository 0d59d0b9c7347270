/*
 * Shows the goods of one store at a time and lets the player exchange, refresh or change the
 * store. chosen_ is the store he wants and shown_ the one whose goods lie on the shelves; they
 * differ while a new list is on its way. Tabs, refresh button, exchanges and the countdown all
 * send through ask. A good reply goes on to take, which replaces goods, pictures, price and
 * balance and starts the countdown anew; a failed one falls back to what is shown.
 */
#include "exchange/ExchangeStoreLayer.h"

#include <algorithm>
#include <iterator>

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "exchange/GoodsRow.h"
#include "exchange/Store.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "ui/Backdrop.h"
#include "ui/DailyCap.h"
#include "ui/Dialog.h"
#include "widgets/KingResItem.h"
#include "widgets/MainHotNode.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

constexpr int kExchangesADay = 19;
constexpr char kList[] = "#duihuanshangdian";

/// The counter's middle, beside the tabs.
constexpr float kCounterX = 42;

int numberOf(const Store& store) {
    // Works by address, so the store must be an element of kStores itself and not a copy. The
    // third element gives 2 + 1 = 3.
    return static_cast<int>(&store - kStores) + 1;
}

}  // namespace

ExchangeStoreLayer::ExchangeStoreLayer(Game& game, const LayerArgs& args)
    : Page(game, {.background = "", .help = "gl_dhsc"}, args),
      chosen_(&kStores[std::clamp(args.index, 1, static_cast<int>(std::size(kStores))) - 1]),
      backdrop_(&addBackdrop(*this, chosen_->backdrop)),
      shelves_(add<TableView>(Size{GoodsRow::kSize.width, 2 * GoodsRow::kSize.height})),
      awning_(add<Sprite>("exchange_awning1.png")),
      balance_(awning_.add<Group>()),
      tabs_([this](int number) { choose(kStores[number - 1]); }),
      time_(add<Countdown>(game, 20.0f,
                           [this](std::int64_t left) {
                               return left > 0 ? text("mianfeishuaxindjs") + "：" + clockTime(left) : std::string();
                           })),
      priceIcon_(add<Sprite>(chosen_->icon)),
      price_(add<Label>("", 22)) {
    named("exchangeStore");
    addTabs();
    addCounter();
    tabs_.light(numberOf(*chosen_));
    // Covers the page until the first answer, good or bad; the reply handler in ask takes the
    // cover away.
    showModalLayerBlack(game, true);
    ask("");
}

void ExchangeStoreLayer::addTabs() {
    constexpr float kStep = 112;
    std::vector<HotPointEntry> badges;
    for (const Store& store : kStores) {
        const int number = numberOf(store);
        auto& tab = add<Button>(game, ButtonLook{"exchange_tab.png", "exchange_tab_on.png", "exchange_tab_on.png"});
        // The tabs run downwards: the first lies 168 above the middle of the column, the fourth
        // 168 below.
        tab.at(center().x - 398, center().y - 30 + kStep * (2.5f - static_cast<float>(number))).named(store.module);
        tab.add<Sprite>(join("exchange_sign", number, ".png")).at(tab.box().center() + Vec2{0, 16});
        tab.add<Sprite>(wordPicture(join("exchange_name", number))).at(tab.box().center() - Vec2{0, 28});
        badges.push_back({store.badge, BadgePlace::tab, Ref<Node>(tab)});
        tabs_.add(tab);
    }
    add<MainHotNode>(game, std::vector<HotPointEntry>{}, badges);
}

void ExchangeStoreLayer::addCounter() {
    const float x = center().x + kCounterX, top = center().y + GoodsRow::kSize.height - 30;
    awning_.at(x, top + 26);
    awning_.add<Label>(text("zuiduo20cid"), 19).tinted(kFontColor).outlined(1, kBlack).anchored(1, 0.5f).at(716, 34);
    shelves_.at(x, center().y - 36).cellSize(GoodsRow::kSize).named("shelves");
    // Rounded up, so that a last row that isn't full gets its cell: 9 goods give (9 + 3) / 4 = 3
    // rows.
    shelves_.cellCount([this] { return (static_cast<int>(goods_.size()) + GoodsRow::kCount - 1) / GoodsRow::kCount; });
    shelves_.onCell<GoodsRow>(
        [this](GoodsRow& cell, int row) { cell.show(*shown_, goods_, row, [this](int number) { exchange(number); }); },
        game);

    const float foot = center().y - 284;
    add<NineSlice>("store_strip.png", Size{460, 38}).at(x + 30, foot);
    time_.tinted(kFontColor).outlined(1, kBlack).at(x - 40, foot).above(1).named("time");
    add<Button>(game, plateLook(Plate::other, {130, 50}))
        .captioned(wordPicture("exchange_refresh"), 1)
        .at(x + 300, foot)
        .named("refresh")
        .onTap([this] {
            // Nobody pays for other goods before he has seen any.
            if (!game.server.isAsking(*this)) ask(shown_ ? "refresh" : "");
        });
    priceIcon_.scaled(0.45f).at(x + 168, foot).above(1);
    price_.tinted({255, 222, 140})
        .outlined(1, kBlack)
        .anchored(0, 0.5f)
        .at(x + 188, foot)
        .above(1)
        .named("refreshPrice");
}

// The old goods stay on the shelves until the answer comes. Nothing waits for an earlier request
// here; take sorts out the late answers.
void ExchangeStoreLayer::choose(const Store& store) {
    chosen_ = &store;
    ask("");
}

void ExchangeStoreLayer::ask(const char* action, Value data) {
    // Remembers which store was asked, because chosen_ may have changed when the reply arrives.
    // The reference stays good, as kStores lives as long as the program.
    const Store& store = *chosen_;
    game.server.ask(*this, join(store.module, kList, action), std::move(data), [this, &store](const Reply& reply) {
        showModalLayerBlack(game, false);
        if (reply) return take(store, reply.data());
        // What is on the shelves can still be had.
        if (shown_ && !game.server.isAsking(*this)) chosen_ = shown_;
        tabs_.light(numberOf(*chosen_));
        if (shown_) awaitGoods();
    });
}

void ExchangeStoreLayer::exchange(int number) {
    // While shown_ and chosen_ differ, the number tapped belongs to the goods of one store and the
    // request would go to the other.
    if (shown_ != chosen_ || game.server.isAsking(*this)) return;
    if (countToday(*this, chosen_->counter, kExchangesADay, "zuiduo20cid"))
        ask("duihuan", Value::map({{"index", number}}));
}

void ExchangeStoreLayer::take(const Store& store, const Value& data) {
    // Comes before the check of the store: what was won is shown and reported even if the player
    // has changed tabs since.
    if (!data["bonus"].empty()) {
        getRewardBigEffect(game, rewardsFrom(data["bonus"]));
        game.services.reportEvent(store.event, Value::map({{"reward", data["bonus"]}}));
    }
    // The player has gone on to another store meanwhile.
    if (&store != chosen_) return;
    // Must be set before showBalance and reloadData, which both read it.
    shown_ = &store;
    goods_ = data["items"];
    renewed_ = data["refreshtime"].integer();
    // A new list for the same store leaves the backdrop standing, and its movement isn't broken
    // off.
    if (backdrop_->picture() != store.backdrop) {
        // What moves in it goes with it.
        backdrop_->remove();
        backdrop_ = &addBackdrop(*this, store.backdrop);
    }
    awning_.show(join("exchange_awning", numberOf(store), ".png"));
    priceIcon_.show(store.icon);
    price_.setText(data["refreshprice"].text());
    showBalance();
    awaitGoods();
    shelves_.reloadData();
}

void ExchangeStoreLayer::showBalance() {
    const Store& store = *shown_;
    // Built anew each time, because the icon and the caption depend on the store as well as the
    // amount.
    balance_.removeChildren();
    balance_.add<KingResItem>(game, RewardItem{.kind = store.currency}).resetStr("").scaled(0.46f).at(36, 33);
    balance_.add<Label>(join(text(store.balance), "：", game.user.get(store.currency).integer()), 21)
        .tinted({255, 226, 150})
        .outlined(1, kBlack)
        .anchored(0, 0.5f)
        .at(64, 34)
        .named("balance");
}

void ExchangeStoreLayer::awaitGoods() {
    // A list that came too early is asked for again, once a second; each answer waits anew.
    time_.until(renewed_, [this] {
        // A request already under way needs no second one, as its own answer sets the countdown
        // again.
        if (!game.server.isAsking(*this)) ask("");
    });
}

}  // namespace shanhe

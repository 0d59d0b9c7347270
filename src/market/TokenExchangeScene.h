#pragma once

#include <array>
#include <vector>

#include "core/PushCenter.h"
#include "market/WarePanel.h"
#include "nodes/TableView.h"
#include "tutorial/FeatureScene.h"
#include "ui/Tabs.h"

namespace shanhe {

/// The token market: what others sell, what the player sells, and what he could.
class TokenExchangeScene : public FeatureScene {
 public:
    TokenExchangeScene(Game& game, const Value& params);

 private:
    using Wares = std::vector<MarketListing>;
    enum Tab { kMarket = 1, kSales, kTokens };

    void layOut() override;
    void onTab(int tab);
    /// Asks for what is on the market.
    void refresh();
    Wares& wares(int tab) { return wares_[static_cast<std::size_t>(tab - 1)]; }
    void take(Tab tab, const Value& listings);
    void listOwnTokens();
    /// Shows the chosen tab's list, with nothing marked. Who deals in several finds the next where he was.
    void reload();
    void addWare(Node& row, std::size_t item, Vec2 middle);
    void choose(const MarketListing& ware);

    void buy(const MarketListing& ware);
    void withdraw(const MarketListing& ware);
    void sell(const MarketListing& ware, int price);
    void offer(int lvl, int price, int count);
    /// It is on sale no more.
    void drop(Tab tab, const MarketListing& ware);
    /// The player's own tokens that somebody has bought meanwhile.
    void dropSold();

    Tabs tabs_{[this](int tab) { onTab(tab); }};
    std::array<Wares, 3> wares_;
    TableView* grid_ = nullptr;
    WarePanel* panel_ = nullptr;
    Label* empty_ = nullptr;
    /// The chosen one, and its frame while it is in view.
    std::optional<std::size_t> marked_;
    Ref<Node> frame_;
    EventListener news_;
};

}  // namespace shanhe

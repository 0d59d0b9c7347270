/*
 * Shows the price list and starts purchases from it. layOut() covers the scene and asks for the
 * prices; the first reply, good or bad, builds the header and the list, and later ones just refill
 * it. News of the user and purchases reported as done load the list again. A tap goes through
 * buy(), which for one product asks the server first, to pay().
 */
#include "recharge/RechargeScene.h"

#include "channels/ChannelServices.h"
#include "channels/Payments.h"
#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "recharge/ProductCard.h"
#include "recharge/Purchase.h"
#include "recharge/VipHeader.h"
#include "ui/Dialog.h"

namespace shanhe {
namespace {

constexpr float kBar = 92, kGap = 10;
constexpr int kPerRow = 2;

/// Two products side by side.
class ProductRow : public Group {
 public:
    explicit ProductRow(Game& game) : Group(game.engine), cards_{&add<ProductCard>(game), &add<ProductCard>(game)} {
        sized(kSize);
    }

    void show(std::span<const Product> products, const std::function<void(const Product&)>& buy) {
        for (std::size_t i = 0; i < cards_.size(); ++i) {
            // The cards stand at a quarter and three quarters: a row is 2 * (434 + 10) = 888 wide,
            // so at 222 and 666. An odd last row hides its second card.
            cards_[i]->at(kSize.width * (i == 0 ? 0.25f : 0.75f), kSize.height / 2).hidden(i >= products.size());
            if (i < products.size()) cards_[i]->onBuy(buy).show(products[i]);
        }
    }

    static constexpr Size kSize{kPerRow * (ProductCard::kSize.width + kGap), ProductCard::kSize.height + kGap};

 private:
    std::array<ProductCard*, kPerRow> cards_;
};

}  // namespace

RechargeScene::RechargeScene(Game& game, const Value&)
    : FeatureScene(game, "RechargeScene", {.background = "treasury.png", .lessons = Lessons::none}), news_(game.bus) {}

void RechargeScene::layOut() {
    // build() hangs everything under this group, so it must exist before a reply comes.
    hall_ = &add<Group>();
    showModalLayerBlack(game, true);
    news_.on(event::kUserChanged, [this](const Value&) { load(); });
    load();
}

void RechargeScene::onExit() {
    news_.offAll();
    // No reply may reach the scene once it is being left.
    request_.cancel();
    FeatureScene::onExit();
}

void RechargeScene::build() {
    showModalLayerBlack(game, false);
    auto& header = hall_->add<VipHeader>(game).at(center().x, size().height - kBar - VipHeader::kHeight / 2);
    header.addButton(text("viptequan")).onTap([this] { game.backStack.leaveFor("VipStoreScene"); });
    const Size area{ProductRow::kSize.width, size().height - kBar - VipHeader::kHeight - kGap};
    list_ = &hall_->add<TableView>(area).at(center().x, area.height / 2).named("products");
    list_->cellSize(ProductRow::kSize)
        .cellCount([this] { return static_cast<int>(chList_.size() + kPerRow - 1) / kPerRow; })
        .onCell<ProductRow>(
            [this](ProductRow& row, int index) {
                // Indexes start at 1. Nine products make (9 + 1) / 2 = 5 rows, and row 5 skips 8
                // and gets the one left.
                const auto rest = std::span(chList_).subspan(static_cast<std::size_t>(index - 1) * kPerRow);
                row.show(rest.first(std::min<std::size_t>(rest.size(), kPerRow)),
                         [this](const Product& product) { buy(product); });
            },
            game);
    empty_ = &hall_->add<NineSlice>("panel_plate.png", Size{460, 80}).at(list_->position());
    empty_->add<Label>(text("jiagebiaokong"), 24).tinted(kFontColor).at(empty_->box().center());
}

void RechargeScene::load() {
    const std::string address =
        join(game.endpoints.rechargePrice, urlEncode(game.channel.text()), "&uid=", game.user.userid);
    // Of two requests the later one knows more.
    request_ =
        game.http.send(HttpRequest::get(address).within(10s), [this](const HttpReply& reply) { onPrices(reply); });
}

void RechargeScene::onPrices(const HttpReply& reply) {
    const Value rows = reply.ok() ? parseJsonOr(reply.body) : Value();
    const bool known = rows.isTable() && !rows["err"];
    // list_ is null until build() has run, which makes it the mark of the first reply.
    const bool first = !list_;
    if (first) build();
    // A failed reload leaves the products of the last good one in place.
    if (known) {
        chList_ = productsFrom(rows, game.texts);
        list_->reloadDataInPos();
    } else if (rows["err"]) {
        toast("get price err");
    } else if (first) {
        toast(text("jiagebiaokong"));
    }
    // Tries again while there is nothing to show; a readable list that merely yields no products
    // isn't asked for again.
    if (!known && chList_.empty()) after(5s, [this] { load(); });
    empty_->setVisible(chList_.empty());
}

void RechargeScene::buy(const Product& product) {
    if (product.id != "card_002") return pay(product);
    // The lifetime card is bought once.
    askOnce("user#canbuydayueka", {}, [this, product](const Reply& reply) {
        // The lambda holds its own copy of the product, as the reply comes after the tap is over.
        if (reply && reply.data()["dayuekaenable"]) return pay(product);
        if (reply.outcome != Reply::Outcome::silent) toast(text("yijinggouomingzsyk"));
    });
}

void RechargeScene::pay(const Product& product) {
    // One order at a time: a tap during another is ignored.
    if (game.payments.isOrdering()) return;
    // Wrapped in safe(), because the answer may come after the scene has gone.
    const auto bought = safe([this](const Value& record) {
        game.services.reportEvent("af_purchase", record);
        load();
    });
    if (!startPurchase(game, product, bought)) toast(text("zanweikaiqi"));
}

}  // namespace shanhe

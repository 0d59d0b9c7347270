#include "activities/LimitBuyNode.h"

#include "channels/ChannelServices.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Texts.h"
#include "nodes/CheckBox.h"
#include "player/Doubles.h"
#include "player/User.h"
#include "widgets/KingResItem.h"
#include "widgets/RewardPopup.h"
#include "widgets/RichLabel.h"

namespace shanhe {
namespace {

constexpr float kRowHeight = 132, kIcon = 0.72f;
constexpr Size kTile{112, 110};
constexpr Color kGold{240, 205, 130};
/// All that a row offers to choose from stands left of this.
constexpr float kChoices = 378;

}  // namespace

LimitBuyNode::LimitBuyNode(Game& game, const Value& data, Kind kind)
    : ActivityPanel(game, data), kind_(kind), list_(add<TableView>(Size{kPanel.width, kPanel.height - 52})) {
    addPeriod({14, kPanel.height - 26});
    addRechargeWay({kPanel.width - 96, kPanel.height - 26});
    add<Label>(text(kind == Kind::cards ? "renxuanwujiang" : "renxuanjineng"), 18)
        .tinted(kGold)
        .shrunkTo(230)
        .at(474, kPanel.height - 26);
    list_.at(kPanel.width / 2, list_.size().height / 2).cellSize({kPanel.width, kRowHeight}).named("offers");
    list_.cellCount([this] { return static_cast<int>(content_["ltconfs"].size()); });
    list_.onCell([this](Group& row, int number) { showOffer(row, number); });
    list_.reloadData();
}

void LimitBuyNode::showOffer(Group& row, int number) {
    row.removeChildren();
    const Value& conf = content_["ltconfs"][number];
    const float middle = kRowHeight / 2;
    row.add<NineSlice>("feast_row.png", Size{kPanel.width - 6, kRowHeight - 8}).at(kPanel.width / 2, middle);
    const float step =
        std::min(124.0f, kChoices / static_cast<float>(std::max<std::size_t>(conf["product_list"].size(), 1)));
    float x = 10 + step / 2;
    const char* kind = kind_ == Kind::cards ? "card" : "skill";
    conf["product_list"].each([&](const Value::Key& place, const Value& product) {
        const int choice = static_cast<int>(place.number());
        const bool chosen = choices_[number] == choice;
        row.add<NineSlice>(chosen ? "offer_chosen.png" : "offer_tile.png", kTile).at(x, middle);
        const RewardItem offered{.kind = kind, .id = product.toInt(), .count = 1};
        const RewardItem given = asShards(offered, game.force, game.rules);
        auto& icon = row.add<KingResItem>(game, given).scaled(kIcon).at(x, middle + 15);
        given == offered ? icon.resetStr("") : icon.tagged(text("yiyongyou"));
        auto& box = row.add<CheckBox>(engine(), "offer_off.png", "offer_on.png").at(x, 29);
        box.add<Label>(text(join(kind, "_name_", product.toInt())), 17)
            .tinted(chosen ? kFontOnGold : kFontColor)
            .shrunkTo(66)
            .at(box.size().width / 2 + 10, box.size().height / 2);
        box.named(join("choice", number, "_", choice)).setChecked(chosen);
        // One of each row, and never none again.
        box.onChange([this, number, choice](bool) {
            choices_[number] = choice;
            list_.reloadCell(number);
        });
        x += step;
    });
    row.add<Label>("+", 34).tinted(kGold).at(kChoices + 26, middle + 13);
    row.add<KingResItem>(game, RewardItem{.kind = "coin", .count = conf["extra"].integer()})
        .scaled(kIcon)
        .at(kChoices + 84, middle + 15);
    row.add<Label>(text("fusong"), 17).tinted(kFontColor).at(kChoices + 84, 26);
    auto& button = row.add<Button>(game, Plate::main, conf["price"].text()).at(kPanel.width - 100, middle + 14);
    button.named(join("buy", number)).onTap([this, number] { buy(number); });
    button.add<Sprite>("icon_yuanbao.png").scaled(0.6f).at(30, button.size().height / 2);
    auto& left = row.add<RichLabel>(
        game.texts.getMarkup("xiangoucishu", {{"cnt", conf["buy_cnt"].text("0")}, {"total", conf["limit_cnt"]}}),
        RichLabel::Look{.fontSize = 17, .color = kFontColor});
    left.at(kPanel.width - 100 - left.size().width / 2, 34);
}

void LimitBuyNode::buy(int number) {
    const Value& conf = content_["ltconfs"][number];
    const int choice = choices_[number];
    if (choice == 0) return toast(text(kind_ == Kind::cards ? "qingxuanxgwujiang" : "qingxuanxgfumo"));
    if (conf["buy_cnt"].toInt() >= conf["limit_cnt"].toInt()) return toast(text("chaoguogoumaicishu"));
    purchaseGoods(number, join(conf["id"].text(), "_", choice), conf["price"]);
}

void LimitBuyNode::purchaseGoods(int number, const std::string& id, const Value& price) {
    const bool cards = kind_ == Kind::cards;
    game.services.reportEvent("initRecharge",
                              Value::map({{"count", 1},
                                          {"model", game.host.model},
                                          {"uid", game.user.userid},
                                          {"pkgid", game.host.androidPackage},
                                          {"channel", game.channel.id()},
                                          {"itemid", id},
                                          {"price", price},
                                          {"title", text(cards ? "xianshiwujiang" : "xianshifumo")},
                                          {"desc", cards ? "限时活动：充值购买卡牌" : "限时活动：充值购买技能"},
                                          {"id", id}}));
    askOnce(cards ? "ltbcard#yuanbaobuy" : "ltbskill#yuanbaobuy", Value::map({{"itemid", id}, {"price", price}}),
            [this, number](const Reply& reply) {
                if (!reply) return;
                Value& conf = offer(number);
                conf.set("buy_cnt", conf["buy_cnt"].integer() + 1);
                choices_.clear();
                list_.reloadDataInPos();
                getRewardBigEffect(game, rewardsFrom(reply.data()["goods"]));
            });
}

}  // namespace shanhe

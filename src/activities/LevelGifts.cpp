/*
 * Builds two panels whose gifts hang on the player's level, one free and one that has to be bought
 * first. In both, giftsOf reads the rules, shown joins them with the player's level and the
 * server's req, and a GiftList draws the result. A claim sends the level of the gift rather than
 * its row number, and redraw then builds the rows again from content_.
 */
#include "activities/LevelGifts.h"

#include <algorithm>

#include "core/Channel.h"
#include "core/Game.h"
#include "player/User.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

struct LevelGift {
    int lvl = 0;
    RewardList bonus;
};

std::vector<LevelGift> giftsOf(const Game& game, const char* table) {
    std::vector<LevelGift> gifts;
    game.rules.table("activityconf")[table].each([&](const Value::Key&, const Value& row) {
        gifts.push_back({row["lvl"].toInt(), rewardsFrom(row["bonus"])});
    });
    // Puts the lowest level on top whatever the order of the table; rows of equal level keep
    // theirs.
    std::ranges::stable_sort(gifts, {}, &LevelGift::lvl);
    return gifts;
}

/// `req` tells by the level whether its gift is still to be claimed.
std::vector<Gift> shown(const ActivityPanel& panel, const std::vector<LevelGift>& gifts, const Value& req, bool open) {
    std::vector<Gift> rows;
    for (const LevelGift& gift : gifts) {
        Gift::State state = Gift::State::closed;
        // At level 30, a gift for 20 is open while req has "20" set and claimed otherwise, and one
        // for 40 is closed. If `open` is false, all rows stay closed. The key is the level as a
        // string, not as a number.
        if (open && panel.game.user.lvl >= gift.lvl)
            state = req[Value::Key(std::to_string(gift.lvl))] ? Gift::State::open : Gift::State::claimed;
        // The player's level and the gift's go in as have and need, so a gift still out of reach
        // shows a bar such as 30/40.
        rows.push_back({static_cast<const Screen&>(panel).text("xji", {{"lvl", gift.lvl}}), gift.bonus, state,
                        panel.game.user.lvl, gift.lvl});
    }
    return rows;
}

}  // namespace

ActLvlGiftNode::ActLvlGiftNode(Game& game, const Value& data)
    : ActivityPanel(game, data), list_(add<GiftList>(game, kPanel)) {
    list_.at(box().center());
    redraw();
    // Has to follow redraw, since the list is empty until then.
    list_.scrollToOpen();
}

void ActLvlGiftNode::redraw() {
    const auto gifts = giftsOf(game, "dengjilibao");
    // The callback keeps its own copy of the sorted gifts, because it runs long after this method
    // has ended and needs the order that the rows were drawn in.
    list_.show(shown(*this, gifts, content_["req"], true), [this, gifts](int number) {
        claim("dengjilibao#req", Value::map({{"lvl", gifts[static_cast<std::size_t>(number - 1)].lvl}}),
              [this] { redraw(); });
    });
}

ActGrowUpNode::ActGrowUpNode(Game& game, const Value& data)
    : ActivityPanel(game, data),
      list_(add<GiftList>(game, kBesideBoard, GiftLook{"growth_row", GiftLook::Mark::milestone})) {
    const auto& constant = game.rules.constant;
    auto& board = addBoard("growth_board.png", list_);
    const float middle = board.size().width / 2;
    if (!game.channel.hidesVip()) {
        board.add<Label>(join("VIP", constant.integer("CHENGZHANGJIHUA_VIP"), text("kegoumai")), 17)
            .tinted({200, 240, 200})
            .shrunkTo(170)
            .at(middle, 110);
    }
    board.add<Sprite>("icon_yuanbao.png").scaled(0.72f).at(middle - 32, 84);
    board.add<Label>(std::to_string(constant.integer("CHENGZHANGJIHUA_PRICE")), 24)
        .tinted({255, 222, 140})
        .anchored(0, 0.5f)
        .at(middle - 8, 84);
    // Where the channel sells through a store there is no button, and button_ stays empty; redraw
    // checks for that.
    if (!game.channel.sellsThroughStore()) {
        auto& button = board.add<Button>(game, Plate::main, text(mayBuy() ? "goumai" : "qianwangjihuo"));
        button_ = Ref<Button>(button.at(middle, 42).named("buyPlan").onTap([this] { buy(); }));
    }
    redraw();
}

bool ActGrowUpNode::mayBuy() const {
    return game.user.vip >= game.rules.constant.integer("CHENGZHANGJIHUA_VIP");
}

// Uses the same test as the button's caption: a player whose vip is too low is led to the recharge
// scene instead of sending a request.
void ActGrowUpNode::buy() {
    if (!mayBuy()) return leaveFor("RechargeScene");
    claim("chengzhangjihua#buy", {}, [this] { redraw(); });
}

void ActGrowUpNode::redraw() {
    const bool bought = static_cast<bool>(content_["buy"]);
    if (bought && button_) button_->titled(text("yigoumai")).setEnabled(false);
    const auto gifts = giftsOf(game, "chengzhangjihua");
    // Until the plan is bought, `bought` keeps each row closed, though milestones already reached
    // are still lit.
    list_.show(shown(*this, gifts, content_["req"], bought), [this, gifts](int number) {
        claim("chengzhangjihua#req", Value::map({{"lvl", gifts[static_cast<std::size_t>(number - 1)].lvl}}),
              [this] { redraw(); });
    });
    // Runs after every claim too, so the list moves on to the next open gift; the free panel
    // scrolls just once, when it is built.
    list_.scrollToOpen();
}

}  // namespace shanhe

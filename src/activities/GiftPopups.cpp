/*
 * Runs two popups that hand out gifts: a single one for the first recharge, and a list with one
 * gift for each day. Both ask the server to claim, show the bonus from its answer and tell their
 * opener "deleteall" through the stored args_. The list popup keeps the server's state in
 * content_; renew and take replace it and pass the rows from gifts to the list. After a claim,
 * block and onExit share unblock_ to hold back taps for a moment.
 */
#include "activities/GiftPopups.h"

#include "activities/ActivityPanel.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/NewDay.h"
#include "widgets/Avatar.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr Size kFirst{760, 430}, kOpening{840, 520};

}  // namespace

FirstRecLayer::FirstRecLayer(Game& game, const LayerArgs& args) : Popup(game, kFirst, args, "feast"), args_(args) {
    constexpr int kHero = 29;
    named("firstRecharge");
    const float x = 500;
    // She looks at her gifts.
    auto& mirror = box.add<Group>().scaled(-1, 1).at(166, kFirst.height / 2);
    addFramedCard(game, mirror, kHero, {230, 330}, {});
    box.add<Sprite>(wordPicture(game.channel.is("steam") ? "steam_hdsy_1" : "hdsy_1")).at(x, kFirst.height - 92);
    addRewardRow(game, box, rewardsFrom(game.rules.table("activityconf")["shouchong"]),
                 {.place = {x, 196}, .centred = true, .scale = 0.9f});
    // Read once, when the popup opens: the caption and the way that tap takes both hang on this
    // value, so they cannot disagree.
    const bool mayClaim = static_cast<bool>(args.data["canreq"]);
    auto& button = box.add<Button>(game, Plate::main, text(mayClaim ? "lingqu" : "qianwangjihuo")).at(x, 74);
    button.named("firstGift").onTap([this, mayClaim] { tap(mayClaim); }).run(breathing(1, 1.1f));
}

void FirstRecLayer::tap(bool mayClaim) {
    if (!mayClaim) return game.backStack.leaveFor("RechargeScene");
    askOnce("shouchong#req", {}, [this](const Reply& reply) {
        // An answer without a bonus leaves the popup open, so the player can try again.
        if (!reply || !reply.data().has("bonus")) return;
        getRewardBigEffect(game, rewardsFrom(reply.data()["bonus"]));
        args_.report("deleteall");
        // Comes last because the lines before it still use the popup's own members.
        removeSelf();
    });
}

ActKaiFuGiftLayer::ActKaiFuGiftLayer(Game& game, const LayerArgs& args)
    : Popup(game, kOpening, args, "feast"),
      args_(args),
      content_(args.data),
      list_(box.add<GiftList>(game, Size{kOpening.width - 60, kOpening.height - 110})) {
    named("openingGifts");
    addTitle(text("kaifulibao"));
    list_.at(kOpening.width / 2, list_.size().height / 2 + 30).show(gifts(), [this](int day) { take(day); });
    // Needs the rows that show has just set, as it looks for the first open one among them.
    list_.scrollToOpen();
    onNewDay(game, *this, [this] { renew(); });
}

std::vector<Gift> ActKaiFuGiftLayer::gifts() const {
    std::vector<Gift> gifts;
    const int days = content_["days"].toInt();
    game.rules.table("activityconf")["kaifulibao"].each([&](const Value::Key&, const Value& row) {
        // The day is the row's place in the table, not a field of it, so the order of the table
        // matters. With days at 3 and req set for day 2, days 1 and 3 are open, 2 is claimed and 4
        // is closed.
        const int day = static_cast<int>(gifts.size()) + 1;
        const auto state = day > days             ? Gift::State::closed
                           : content_["req"][day] ? Gift::State::claimed
                                                  : Gift::State::open;
        gifts.push_back({text("xtian", {{"day", day}}), rewardsFrom(row["bonus"]), state});
    });
    return gifts;
}

// A failed request keeps the old rows. A good one redraws them without moving the list, since the
// player may be scrolling when the day changes.
void ActKaiFuGiftLayer::renew() {
    game.server.ask(*this, "kaifulibao#enter", {}, [this](const Reply& reply) {
        if (!reply) return;
        content_ = reply.data();
        list_.refresh(gifts());
    });
}

void ActKaiFuGiftLayer::take(int day) {
    askOnce("kaifulibao#req", Value::map({{"index", day}}), [this](const Reply& reply) {
        if (!reply || !reply.data().has("bonus")) return;
        getRewardBigEffect(game, rewardsFrom(reply.data()["bonus"]));
        // The answer to a claim carries the new state beside the bonus, so no second request is
        // needed to redraw.
        content_ = reply.data();
        list_.refresh(gifts());
        block();
        if (game.tips.hasflag("L:KAIFULIBAO")) args_.report("deleteall");
    });
}

void ActKaiFuGiftLayer::block() {
    showModalLayer(game, true);
    // Stops the timer of an earlier claim, which would otherwise lift the new block too soon. With
    // claims at 0 and 0.6 seconds, taps come back at 1.6 and not at 1.
    unblock_.stop();
    unblock_ = after(1s, [this] { showModalLayer(game, false); });
}

// Closing within that second must lift the block here, or it could outlast the popup. If the timer
// is not running, there is no block of this popup to lift.
void ActKaiFuGiftLayer::onExit() {
    if (unblock_.running()) showModalLayer(game, false);
}

}  // namespace shanhe

/*
 * Runs the player's end of a trade with a partner over the server. A change goes into own_ first,
 * so that it shows at once, and is then sent with ask(); the answer goes into held_, and settle()
 * copies held_ over own_ when no answer is outstanding. A refusal takes the same way back, which
 * undoes the change. News about the partner goes straight into partner_. The two TradeTables read
 * own_ and partner_ by reference and are redrawn by refresh(). Once end() has set over_, later
 * news is ignored.
 */
#include "market/TradingScene.h"

#include "channels/ChannelServices.h"
#include "channels/Platform.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "market/ExchangeResultLayer.h"
#include "market/TradeTable.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "player/User.h"
#include "ui/Backdrop.h"
#include "ui/ClickEffect.h"
#include "ui/CountPicker.h"
#include "ui/Dialog.h"
#include "ui/Toast.h"
#include "widgets/SideBar.h"
#include "widgets/TokenTile.h"

namespace shanhe {
namespace {

constexpr char kExchange[] = "p2pstarting#exchange", kLock[] = "p2pstarting#lock", kConfirm[] = "p2pstarting#confirm",
               kCancel[] = "p2pstarting#cancel";

}  // namespace

TradingScene::TradingScene(Game& game, const Value& start) : Scene(game, "TradingScene") {
    const Value& users = start["data"]["users"];
    const bool asked = users["fromuser"]["uid"].integer() == game.user.userid;
    partner_.user = users[asked ? "touser" : "fromuser"];
    own_.user = users[asked ? "fromuser" : "touser"];
    // settle() copies held_ over own_ as a whole, so held_ needs the user too.
    held_ = own_;
    // The partner may be quicker than this scene is shown.
    hear(kExchange, &TradingScene::onExchange);
    hear(kLock, &TradingScene::onLock);
    hear("p2pstarting#unlock", &TradingScene::onUnlock);
    hear(kConfirm, &TradingScene::onConfirm);
    hear(kCancel, &TradingScene::onCancel);
    hear("p2pstarting#exitp2p", &TradingScene::onLeft);
}

void TradingScene::onEnter() {
    Scene::onEnter();
    createClickEffect(game);
    game.services.reportPage(name(), true);
    addBackdrop(*this, "jade_page.png");
    refreshMyBag();
    const Vec2 tables{center().x - 176, center().y - 12};
    const float step = TradeTable::kSize.height / 2 + 3;
    partnerTable_ = &add<TradeTable>(game, partner_);
    partnerTable_->at(tables + Vec2{0, step}).named("partner");
    const auto offerYuanbao = [this](std::int64_t yuanbao) {
        if (!isOpen()) return;
        if (yuanbao > game.user.yuanbao) return refuseSum();
        // Set before asking, because ask() redraws the table from own_.
        own_.yuanbao = yuanbao;
        ask(kExchange, &TradingScene::onExchange, Value::map({{"type", "yuanbao"}, {"num", yuanbao}}));
    };
    ownTable_ = &add<TradeTable>(game, own_,
                                 TradeTable::Touched{.token = [this](const TradeOfferEntry& entry) { takeOut(entry); },
                                                     .amount = offerYuanbao,
                                                     .lock = [this] { lock(); },
                                                     .trade = [this] { confirm(); }});
    ownTable_->at(tables - Vec2{0, step}).named("own");
    refresh();
    add<SideBar>(game);
    addBackButton(game, *this).onTap([this] {
        if (!isOpen()) return;
        showConfirmLayer(*this, text("jiaoyizhongzhi"), [this](Answer answer) {
            if (answer == Answer::ok) cancel();
        });
    });
}

void TradingScene::onExit() {
    // Whatever took the player away: his partner doesn't wait for him.
    if (!over_ && game.server.isConnected()) game.server.send(kCancel);
    game.services.reportPage(name(), false);
    Scene::onExit();
    game.platform.releaseCaches();
}

void TradingScene::refreshMyBag() {
    constexpr int kPerRow = 3;
    constexpr Size kBoard{340, 510}, kCell{104, 75}, kTile{100, 72};
    auto& board = add<NineSlice>("jade_panel.png", kBoard).at(center().x + 300, center().y - 12);
    board.add<Sprite>("jade_heading.png").at(kBoard.width / 2, kBoard.height - 28).scaled(0.8f, 1);
    board.add<Label>(text("wodelingpai"), 21)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(kBoard.width / 2, kBoard.height - 28);
    int number = 0;
    for (const TokenLevelGroup& group : TokenRules::getArrayCanUseByLvl(game.force.getalltokens())) {
        // Tile 4, for example, is column 1 of row 1 and lies at x 170, y 510 - 86 - 75 = 349.
        const auto column = static_cast<float>(number % kPerRow), row = static_cast<float>(number / kPerRow);
        ++number;
        auto& tile = board.add<TokenTile>(game, group.lvl, kTile).count(group.cntCanUse);
        tile.at(kBoard.width / 2 + (column - 1) * kCell.width, kBoard.height - 86 - row * kCell.height);
        tile.named(join("bag", group.lvl));
        TouchListener touch;
        touch.began = [this, group](const Touch&) { return putIn(group), true; };
        tile.setTouch(std::move(touch));
    }
}

/// The server's refusal would lead away to the treasury, and end the trade.
void TradingScene::refuseSum() {
    toast(text("E2001"));
    // own_ still has the former sum, so this puts it back into the box.
    refresh();
    // The tap that ended the writing may have been meant for the lock: he shall see first what he offers.
    isCorrecting_ = true;
    after(1s, [this] { isCorrecting_ = false; });
}

void TradingScene::refresh() {
    // News is heard from the constructor on, but the tables come with onEnter(). They draw
    // themselves from the sides when they are made, so nothing is lost. ownTable_ is made last and
    // stands for both.
    if (!ownTable_) return;
    partnerTable_->refresh(isOpen(), false);
    // Both must have locked, and at least one has to offer something: 50 yuanbao for nothing can
    // be agreed, two empty sides can't.
    ownTable_->refresh(isOpen(),
                       own_.isLocked && partner_.isLocked && !(own_.offersNothing() && partner_.offersNothing()));
}

void TradingScene::hear(const char* name, News news) {
    game.server.hear(*this, name, [this, news](const Value& data) {
        if (!over_) (this->*news)(data);
    });
}

void TradingScene::ask(const char* request, News news, Value data) {
    refresh();
    game.server.ask(*this, request, std::move(data), [this, news](const Reply& reply) {
        if (!reply) return settle(true);
        if (!over_) (this->*news)(reply.data());
    });
}

void TradingScene::onExchange(const Value& data) {
    show(take(data));
}

void TradingScene::onLock(const Value& data) {
    onLocked(true, data);
}

void TradingScene::onUnlock(const Value& data) {
    onLocked(false, data);
}

void TradingScene::onLocked(bool isLocked, const Value& data) {
    TradeSide& side = take(data);
    // lock() has already shown the player's lock in own_, so the answer goes into held_ and
    // reaches own_ through settle().
    if (&side == &held_) {
        side.isLocked = isLocked;
    } else {
        setLock(isLocked, side);
    }
    show(side);
}

void TradingScene::onConfirm(const Value& data) {
    TradeSide& side = take(data);
    side.isConfirmed = true;
    // State "ok" closes the trade whichever side the message names, so the partner is marked as
    // well before the last refresh.
    if (data["state"].text() != "ok") return show(side);
    partner_.isConfirmed = true;
    end();
    add<ExchangeResultLayer>(game, partner_).above(zorder::kPopup);
}

void TradingScene::onCancel(const Value& data) {
    leave(data["uid"].integer() == game.user.userid ? "jiaoyiquxiao" : "jiaoyibeiquxiao");
}

void TradingScene::onLeft(const Value&) {
    leave("jiaoyituichu");
}

TradeSide& TradingScene::take(const Value& data) {
    // A message of the partner's may come while the same request of the player's own is open.
    TradeSide& side = data["uid"].integer() == game.user.userid ? held_ : partner_;
    side.take(data["exchangedata"]);
    return side;
}

void TradingScene::show(const TradeSide& changed) {
    &changed == &held_ ? settle(false) : refresh();
}

void TradingScene::settle(bool isRefused) {
    // A lock that waited for a refused offer would lock something other than what the player saw,
    // so it is dropped.
    if (isRefused) lockWaits_ = false;
    // While another answer is due, own_ may be ahead of held_. After offers of 100 and 200 in
    // quick succession, the answer to the first puts 100 into held_, but the table keeps showing
    // 200 until the second has come.
    if (over_ || game.server.isAsking(*this)) return;
    // The trade is still on here, so a cancel that the server turned down gives the controls back.
    isCancelling_ = false;
    // Returns before own_ is overwritten: held_ isn't locked yet, and copying it would open the
    // side again.
    if (std::exchange(lockWaits_, false)) return ask(kLock, &TradingScene::onLock);
    own_ = held_;
    refresh();
}

void TradingScene::setLock(bool isLocked, TradeSide& side) {
    side.isLocked = isLocked;
    // Whoever had agreed had agreed to another offer.
    if (!isLocked) own_.isConfirmed = held_.isConfirmed = partner_.isConfirmed = false;
    refresh();
    const bool isEmpty = own_.offersNothing() && partner_.offersNothing();
    // Whoever locks second brings this about. With nothing to exchange, the window's callback
    // cancels the trade.
    if (isLocked && own_.isLocked && partner_.isLocked && isEmpty)
        showErrorWindow(*this, text("jiaoyikong"), [this] { cancel(); });
}

bool TradingScene::mayChange() {
    if (!isOpen()) return false;
    if (own_.isLocked) toast(text("jiaoyisuodinghou"));
    return !own_.isLocked;
}

void TradingScene::putIn(const TokenLevelGroup& group) {
    if (!mayChange()) return;
    const auto put = [this, lvl = group.lvl](std::optional<int> count) {
        // Asked again, because the trade may have ended while the picker was open.
        if (!count || !mayChange()) return;
        const auto entry = std::ranges::find(own_.tokens, lvl, &TradeOfferEntry::lvl);
        if (entry != own_.tokens.end()) {
            // The count replaces the old one and isn't added: 3 on the table and 5 picked make 5,
            // so the offer keeps within the cntCanUse handed to the picker.
            entry->cnt = *count;
        } else if (own_.tokens.size() == TradeSide::kMostKinds) {
            return toast(text("jiaoyishizhong"));
        } else {
            own_.tokens.push_back({lvl, *count});
        }
        offerTokens();
    };
    createMaxLayer(*this, put, center(), group.cntCanUse);
}

void TradingScene::takeOut(const TradeOfferEntry& offered) {
    if (!mayChange()) return;
    showConfirmLayer(*this, text("fanghuibeibao", {{"lvl", offered.lvl}}), [this, offered](Answer answer) {
        if (answer != Answer::ok) return;
        const auto take = [this, lvl = offered.lvl](std::optional<int> count) {
            // Searched anew, since settle() may have replaced the list after the tap.
            const auto entry = std::ranges::find(own_.tokens, lvl, &TradeOfferEntry::lvl);
            if (!count || entry == own_.tokens.end() || !mayChange()) return;
            entry->cnt -= *count;
            // 5 less 2 leaves 3; 5 less 5 removes the entry, so that its slot is free for another
            // level.
            if (entry->cnt <= 0) own_.tokens.erase(entry);
            offerTokens();
        };
        createMaxLayer(*this, take, center(), offered.cnt);
    });
}

void TradingScene::offerTokens() {
    auto tokens = Value::list();
    // The whole list is sent, not the difference, so an empty one says that no token is offered
    // any more.
    for (const TradeOfferEntry& entry : own_.tokens) tokens.add(Value::map({{"lvl", entry.lvl}, {"cnt", entry.cnt}}));
    ask(kExchange, &TradingScene::onExchange, Value::map({{"type", "token"}, {"tokens", std::move(tokens)}}));
}

void TradingScene::lock() {
    if (isCorrecting_) return;
    if (!isOpen() || own_.isLocked) return;
    // Locks own_ before sending, so that mayChange() lets no further offer in between.
    setLock(true, own_);
    if (game.server.isAsking(*this)) {
        lockWaits_ = true;
    } else {
        ask(kLock, &TradingScene::onLock);
    }
}

void TradingScene::confirm() {
    own_.isConfirmed = true;
    toast(text("jiaoyidengdai"));
    ask(kConfirm, &TradingScene::onConfirm);
}

void TradingScene::cancel() {
    if (!isOpen()) return;
    isCancelling_ = true;
    ask(kCancel, &TradingScene::onCancel);
}

void TradingScene::end() {
    over_ = true;
    refresh();
    // He waits for nothing any more.
    while (Node* words = child("toast")) words->remove();
}

void TradingScene::leave(const char* words) {
    end();
    // over_ is set by now, so popping the scene doesn't send a cancel from onExit().
    showErrorWindow(*this, text(words), [this] { game.backStack.popLast(); });
}

}  // namespace shanhe

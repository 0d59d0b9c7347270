#pragma once

#include "market/TradeSide.h"
#include "rules/TokenRules.h"
#include "ui/Scene.h"
#include "ui/Ui.h"

namespace shanhe {

class TradeTable;

/// Two players at one table: each puts down yuanbao and tokens, locks what he offers and agrees. The server exchanges
/// all at once.
class TradingScene : public Scene {
 public:
    /// `start` is the message with which the trade begins.
    TradingScene(Game& game, const Value& start);

    /// A side's offer stands, or may change again.
    void setLock(bool isLocked, TradeSide& side);

 private:
    void onEnter() override;
    void onExit() override;
    void refreshMyBag();
    void refresh();
    void refuseSum();

    /// What the server tells of the trade: the answer to the player's own request, or what the partner did.
    using News = void (TradingScene::*)(const Value& data);
    void hear(const char* name, News news);
    void ask(const char* request, News news, Value data = {});
    void onExchange(const Value& data);
    void onLock(const Value& data);
    void onUnlock(const Value& data);
    void onLocked(bool isLocked, const Value& data);
    void onConfirm(const Value& data);
    void onCancel(const Value& data);
    void onLeft(const Value& data);

    /// The side of which the news tells, with what now lies there.
    TradeSide& take(const Value& data);
    void show(const TradeSide& changed);
    /// The server has answered about the player's own side: once nothing more is on its way, that is shown.
    void settle(bool isRefused);

    void putIn(const TokenLevelGroup& group);
    void takeOut(const TradeOfferEntry& entry);
    void offerTokens();
    /// Says so when nothing can be changed any more.
    bool mayChange();
    void lock();
    void confirm();
    void cancel();
    bool isOpen() const { return !over_ && !isCancelling_; }
    /// Nothing can be changed any more, and what passing words said is over.
    void end();
    void leave(const char* words);

    TradeSide partner_;
    TradeSide own_;
    /// The player's own side as the server has it.
    TradeSide held_;
    /// The lock waits until the server has taken the last offer.
    bool lockWaits_ = false;
    bool isCorrecting_ = false;
    /// The player has called the trade off, and the server hasn't said yet whether that came in time.
    bool isCancelling_ = false;
    bool over_ = false;
    TradeTable* partnerTable_ = nullptr;
    TradeTable* ownTable_ = nullptr;
};

}  // namespace shanhe

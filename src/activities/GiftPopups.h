#pragma once

#include "activities/GiftList.h"
#include "ui/Popup.h"

namespace shanhe {

/// What every player gets once, after his first recharge. Its opener hears "deleteall" when that is claimed.
class FirstRecLayer : public Popup {
 public:
    FirstRecLayer(Game& game, const LayerArgs& args);

 private:
    void tap(bool mayClaim);

    const LayerArgs args_;
};

/// A gift for each of a new server's first days. Its opener hears "deleteall" when all are claimed.
class ActKaiFuGiftLayer : public Popup {
 public:
    ActKaiFuGiftLayer(Game& game, const LayerArgs& args);

 protected:
    void onExit() override;

 private:
    std::vector<Gift> gifts() const;
    void renew();
    void take(int day);
    /// The rewards that fly in are not to be tapped through.
    void block();

    const LayerArgs args_;
    Value content_;
    GiftList& list_;
    Timer unblock_;
};

}  // namespace shanhe

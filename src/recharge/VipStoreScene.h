#pragma once

#include <set>
#include <vector>

#include "nodes/PageView.h"
#include "recharge/VipNode.h"
#include "tutorial/FeatureScene.h"

namespace shanhe {

/// What each VIP level grants, a page each, and the gifts to claim. `index` among the parameters names the level to
/// open.
class VipStoreScene : public FeatureScene {
 public:
    VipStoreScene(Game& game, const Value& params);

 private:
    void layOut() override;
    void build();
    void addArrows();
    /// What goes with the page that is seen.
    void turn();
    /// Opens the highest level up to this one whose gift waits; the player's own when none does.
    void jumpToCanGet(int vip, Seconds time = 0.3s);

    void claim(int level);
    void showClaims(const Value& isreq);
    bool isClaimed(int level) const { return claimed_.contains(level); }
    VipNode::Gift giftOf(int level) const;

    const int opened_;
    Group* hall_ = nullptr;
    PageView* pages_ = nullptr;
    struct Level {
        Group* page = nullptr;
        VipNode* node = nullptr;
    };
    std::vector<Level> levels_;
    std::set<int> claimed_;
    struct Arrow {
        Button* button = nullptr;
        Label* level = nullptr;
    } back_, on_;
};

}  // namespace shanhe

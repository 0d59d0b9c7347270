#pragma once

#include "ui/Ui.h"

namespace shanhe {

/// One VIP level: what it grants every day, and its gift.
class VipNode : public Fluent<VipNode> {
 public:
    VipNode(Game& game, int level);

    enum class Gift { far, ready, claimed };
    void show(Gift gift);
    VipNode& onClaim(std::function<void()> claim) { return claim_->onTap(std::move(claim)), *this; }

    static constexpr Size kSize{740, 430};

 private:
    void addPrivileges();
    void addGift();

    Game& game_;
    const int level_;
    Button* claim_ = nullptr;
};

}  // namespace shanhe

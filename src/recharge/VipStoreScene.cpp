/*
 * Shows a page for each VIP level and lets the player claim the gifts. layOut() asks the server
 * first, and the answer builds the header, the empty pages and the arrows. turn() then fills the
 * pages near the one in view, so a level's node stays null until the player comes close to it. The
 * claimed levels are gathered in claimed_ from the server's answers, and giftOf() derives each
 * button's state from them and the player's level. Pages and levels count from 1, while levels_ is
 * indexed from 0.
 */
#include "recharge/VipStoreScene.h"

#include <algorithm>

#include "core/Channel.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "recharge/VipHeader.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

/// From the screen's top to the header, and from its foot to the pages.
constexpr float kBar = 92;

}  // namespace

VipStoreScene::VipStoreScene(Game& game, const Value& params)
    : FeatureScene(game, "VipStoreScene", {.background = "treasury.png", .lessons = Lessons::none}),
      opened_(params.has("index") ? params["index"].toInt() : game.user.vip) {}

void VipStoreScene::layOut() {
    hall_ = &add<Group>();
    showModalLayerBlack(game, true);
    // Also without an answer the player sees what the levels grant.
    game.server.ask(*this, "viplibao#enter", {}, [this](const Reply& reply) {
        showModalLayerBlack(game, false);
        // The scene is built by the first answer. If the callback runs again, it only updates the
        // claims and leaves the player on the page in view.
        const bool first = !pages_;
        if (first) build();
        // Comes before the jump, which looks for an unclaimed gift and so needs claimed_ filled.
        // No page has a node yet at the first answer.
        showClaims(reply.data()["isreq"]);
        if (!first) return;
        jumpToCanGet(opened_, 0s);
        // Called directly so that the opening page is filled even if the jump didn't turn a page.
        // A second call does no harm, as filled pages are skipped.
        turn();
    });
}

void VipStoreScene::build() {
    auto& header = hall_->add<VipHeader>(game).at(center().x, size().height - kBar - VipHeader::kHeight / 2);
    // Where the channel doesn't sell through the store, the button leads to a notice and not to a
    // purchase.
    if (!game.channel.sellsThroughStore()) {
        auto& recharge = header.addButton(text("lijichongzhi")).onTap([this] {
            createAlertlayer(*this, text(game.channel.servesInGroup() ? "vipkefuqun" : "kefuzixun"));
        });
        recharge.run(forever(sequence({moveBy(1s, {0, 4}), moveBy(1s, {0, -4})})));
    }

    const float height = size().height - kBar - VipHeader::kHeight;
    pages_ = &hall_->add<PageView>(Size{size().width, height}).at(center().x, height / 2).named("pages");
    for (int level = 1; level <= game.rules.constant.integer("MAX_VIP_LVL"); ++level)
        levels_.push_back({&pages_->addPage()});
    // The arrows take their height from pages_ and listen to it, so the pages must exist by now.
    addArrows();
}

void VipStoreScene::addArrows() {
    const auto arrow = [this](const char* look, float x, int way) {
        auto& button = hall_->add<Button>(game, ButtonLook{look}).at(x, pages_->position().y).named(look);
        // No check of the range is needed here, because turn() hides the arrow that would lead
        // past either end.
        button.onTap([this, way] { pages_->scrollToPage(pages_->page() + way); });
        auto& level =
            button.add<Label>("", 18).tinted(kFontColor).outlined(1, kBlack).at(button.box().center() - Vec2{0, 38});
        return Arrow{&button, &level};
    };
    constexpr float kBeside = VipNode::kSize.width / 2 + 48;
    back_ = arrow("btn_left.png", center().x - kBeside, -1);
    on_ = arrow("btn_right.png", center().x + kBeside, 1);
    pages_->onPage([this](int) { turn(); });
}

void VipStoreScene::turn() {
    // Opening at level 9 fills 8, 9 and 10; at level 1 only 1 and 2 are filled.
    const int level = pages_->page();
    // The neighbours come into view with the first touch. To fill all pages at once would hold up the scene.
    for (int near = std::max(1, level - 1); near <= std::min(pages_->pages(), level + 1); ++near) {
        auto& [page, node] = levels_[static_cast<std::size_t>(near - 1)];
        if (node) continue;
        node = &page->add<VipNode>(game, near).at(page->box().center()).onClaim([this, near] { claim(near); });
        node->show(giftOf(near));
    }
    back_.button->hidden(level == 1);
    back_.level->setText(join("VIP", level - 1));
    on_.button->hidden(level == pages_->pages());
    on_.level->setText(join("VIP", level + 1));
}

void VipStoreScene::jumpToCanGet(int vip, Seconds time) {
    // Goes down past claimed gifts: from 5, with 5 and 4 claimed, it stops at 3. A start above the
    // player's own level counts as unclaimed and is opened as it is.
    int level = vip;
    while (level > 1 && isClaimed(level)) --level;
    // The search ended at level 1 and that is claimed too, so nothing waits at or below the start.
    if (isClaimed(level)) level = game.user.vip;
    // A player at VIP 0 has no page, and the view then stays where it is.
    if (level >= 1 && level <= pages_->pages()) pages_->scrollToPage(level, time);
}

void VipStoreScene::claim(int level) {
    // One request at a time, so a second tap, on this page or another, does nothing until the
    // answer is in.
    if (game.server.isAsking(*this)) return;
    // Disables the button at once. claimed_ stays untouched, so if the claim fails, showClaims()
    // turns the button back to ready.
    levels_[static_cast<std::size_t>(level - 1)].node->show(VipNode::Gift::claimed);
    game.server.ask(*this, "viplibao#req", Value::map({{"index", level}}), [this](const Reply& reply) {
        // Whatever came of it, the pages show what the server knows to be claimed.
        showClaims(reply.data()["isreq"]);
        if (reply)
            getRewardBigEffect(*this, rewardsFrom(reply.data()["bonus"]), [this] { jumpToCanGet(game.user.vip); });
    });
}

void VipStoreScene::showClaims(const Value& isreq) {
    for (int level = 1; level <= pages_->pages(); ++level) {
        // Levels are only added: one that this answer doesn't name keeps what an earlier answer
        // said.
        if (isreq[level]) claimed_.insert(level);
        if (VipNode* node = levels_[static_cast<std::size_t>(level - 1)].node) node->show(giftOf(level));
    }
}

VipNode::Gift VipStoreScene::giftOf(int level) const {
    // The player's level is compared first, so a gift beyond it shows as far, whatever claimed_
    // holds.
    return level > game.user.vip ? VipNode::Gift::far
           : isClaimed(level)    ? VipNode::Gift::claimed
                                 : VipNode::Gift::ready;
}

}  // namespace shanhe

/*
 * Draws a progress bar with a chest above the count of each reward row, and lets the player claim
 * through a preview. The constructor reads the rows and places the chests; show then sets their
 * looks and keeps the states, which preview reads later. A tap on a chest opens the preview, whose
 * button sends the claim with `claimed_` to hear of it. Chests and states count from 1, `rows_`
 * and `chests_` from 0.
 */
#include "widgets/ChestBar.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/Particles.h"
#include "nodes/ProgressBar.h"
#include "ui/Ui.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardRow.h"
#include "widgets/StonePopup.h"

namespace shanhe {
namespace {

constexpr float kLength = 480, kBarY = 38;
// Measured from the panel's lower left corner: (548 - 480) / 2 - 6 = 28.
constexpr Vec2 kStart{(ChestBar::kSize.width - kLength) / 2 - 6, kBarY};

class ChestPreview : public StonePopup {
 public:
    ChestPreview(Game& game, const RewardList& bonus, const Value& state, std::function<void()> claim)
        : StonePopup(game, kBox, game.texts.getLanguage("jiangliyulan")) {
        named("chestPreview");
        addRewardRow(game, box, bonus, {.place = {kBox.width / 2, 158}, .centred = true, .scale = 0.8f});
        const bool isTaken = static_cast<bool>(state["isreq"]);
        auto& button = box.add<Button>(game, Plate::main, text(isTaken ? "yilingqu" : "lingqu"));
        // Only a chest that is earned and not yet taken can be claimed.
        button.at(kBox.width / 2, 58).named("claim").setEnabled(state["canreq"] && !isTaken);
        button.onTap([this, claim = std::move(claim)] {
            removeSelf();
            claim();
        });
    }

 private:
    static constexpr Size kBox{500, 290};
};

}  // namespace

ChestBar::ChestBar(Layer& page, const Look& look, std::function<void(const Value&)> claimed)
    : Panel(page.game),
      page_(page),
      claim_(look.claim),
      claimed_(std::move(claimed)),
      bar_(add<ProgressBar>("chest_bar.png")),
      caption_(add<Label>("", 18)) {
    // The panel's origin is its middle, so the lower left corner lies at (-274, -61).
    const Vec2 corner = kSize.vec() * -0.5f;
    const Vec2 middle = corner + kStart + Vec2{kLength / 2, 0};
    add<NineSlice>("stone_row.png", kSize).above(-2);
    add<NineSlice>("progress_track.png", Size{kLength + 8, 22}).at(middle).above(-1);
    bar_.at(middle);
    caption_.tinted(kFontColor).anchored(0, 0.5f).at(corner + Vec2{22, kSize.height - 22});
    // All rows are read before a chest is placed, because each share is measured against the last
    // row's count.
    look.rows.each([this](const Value::Key&, const Value& row) { rows_.push_back(CountBonusRow::from(row)); });
    for (const CountBonusRow& row : rows_) {
        const int chest = static_cast<int>(chests_.size()) + 1;
        // Counts of 1, 3 and 5 give shares of 0.2, 0.6 and 1, which puts the chests 96, 288 and
        // 480 along the bar. The 1 keeps a last count of 0 from being divided by.
        const float share = static_cast<float>(row.count) / static_cast<float>(std::max(rows_.back().count, 1));
        const Vec2 place = corner + kStart + Vec2{kLength * share, 0};
        add<Label>(text(look.unit, {{"count", row.count}}), 16).tinted(kFontColor).at(place - Vec2{0, 21});
        chests_.push_back(&add<Button>(game, ButtonLook{"res_baoxiangguan.png"}));
        chests_.back()->scaled(0.62f).at(place + Vec2{0, 34}).named(join("chest", chest)).onTap([this, chest] {
            preview(chest);
        });
    }
}

void ChestBar::show(int count, const Value& states, const std::string& caption) {
    states_ = states;
    // It would still offer what it did when it was opened.
    if (preview_) preview_->removeSelf();
    caption_.setText(caption);
    if (!rows_.empty())
        bar_.setPercent(100.0f * static_cast<float>(count) / static_cast<float>(std::max(rows_.back().count, 1)));
    for (std::size_t i = 0; i < chests_.size(); ++i) {
        // Taken wins over earned: a chest with both flags set is shown empty.
        const Value& state = states[static_cast<int>(i) + 1];
        const bool isFull = state["canreq"] && !state["isreq"];
        chests_[i]->setLook({state["isreq"] ? "res_baoxiangkong.png"
                             : isFull       ? "res_baoxiangman.png"
                                            : "res_baoxiangguan.png"});
        // Sparks from an earlier call would otherwise pile up, or stay on a chest that has been
        // taken since.
        chests_[i]->removeChildren();
        if (isFull) chests_[i]->add<Particles>("campaign_chest.plist").at(chests_[i]->box().center());
    }
}

// Throws if there is no row for the chest. The bar looks the same afterwards; a preview opened
// later shows the addition.
void ChestBar::addReward(int chest, RewardItem reward) {
    rows_.at(static_cast<std::size_t>(chest - 1)).bonus.push_back(std::move(reward));
}

// `chest` comes from the buttons, which the constructor made one to a row, so the row exists.
void ChestBar::preview(int chest) {
    const auto claim = [this, chest] { claimReward(*this, claim_, Value::map({{"index", chest}}), claimed_); };
    auto& preview = page_.add<ChestPreview>(game, rows_[static_cast<std::size_t>(chest - 1)].bonus, states_[chest],
                                            guard(std::function<void()>(claim)));
    preview_ = Ref<Layer>(preview.above(zorder::kPopup - 1));
}

}  // namespace shanhe

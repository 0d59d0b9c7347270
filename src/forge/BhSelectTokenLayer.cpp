#include "forge/BhSelectTokenLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{800, 740}, kRow{724, 60};
constexpr float kShown = 0.5f;

/// Counted from the top, from 0 on.
Vec2 placeOf(int index) {
    return {kBox.width / 2, 620 - (kRow.height + 2) * static_cast<float>(index)};
}

}  // namespace

BhSelectTokenLayer::BhSelectTokenLayer(Game& game, OnChoice callback) : Layer(game), callback_(std::move(callback)) {
    named("levels");
    dim({0, 0, 0, 150});
    box_ = &add<NineSlice>("jade_panel.png", kBox).at(center() - Vec2{0, 20}).scaled(0.1f);
    box_->add<Sprite>("jade_heading.png").scaled(1.4f).at(kBox.width / 2, kBox.height - 54);
    box_->add<Label>(text("lingpaiqianghua"), 38)
        .tinted(kFontColor)
        .outlined(2, kBlack)
        .at(kBox.width / 2, kBox.height - 54);
    for (int i = 0; i < kRows; ++i) addRow(i);
    highlight_ = &box_->add<NineSlice>("forge_select.png", Size{kRow.width + 8, kRow.height + 8}).hidden();
    onTapOutside(*box_, [this] {
        callback_("cancel", 0);
        removeself();
    });
    box_->run(sequence({scaleTo(0.2s, kShown).ease(sineOut), call([this] {
                            reloadData();
                            selected(0);
                        })}));
}

void BhSelectTokenLayer::addRow(int index) {
    const int lvl = kLowest + index;
    auto& row = box_->add<Button>(game, ButtonLook{"jade_row.png", "", "", true, kRow}).at(placeOf(index));
    row.named(join("level", lvl)).onTap([this, index] { tap(index); });
    const float middle = kRow.height / 2;
    row.add<Sprite>(tokenPicture(game, lvl)).at(64, middle).scaled(0.5f);
    row.add<Label>(text("njilp", {{"lvl", lvl}}), 30).tinted(kFontColor).anchored(0, 0.5f).at(130, middle);
    counts_[static_cast<std::size_t>(index)] =
        &row.add<Label>("", 28).tinted(kFontColor).anchored(1, 0.5f).at(kRow.width - 40, middle);
}

void BhSelectTokenLayer::reloadData() {
    const auto levels = game.force.getMyTokensInCanuse(kLowest, kHighest);
    for (int i = 0; i < kRows; ++i) {
        const auto found = levels.find(kLowest + i);
        const auto row = static_cast<std::size_t>(i);
        usable_[row] = found == levels.end() ? 0 : found->second.cnt;
        counts_[row]->setText(text("shengyulp", {{"cnt", usable_[row]}}));
        counts_[row]->setColor(usable_[row] > 0 ? kFontColor : Color{150, 170, 160});
    }
}

void BhSelectTokenLayer::selected(int index) {
    selected_ = index;
    highlight_->setVisible(true);
    highlight_->setPosition(placeOf(index));
}

void BhSelectTokenLayer::tap(int index) {
    if (selected_ != index) return selected(index);
    const int lvl = kLowest + index;
    if (usable_[static_cast<std::size_t>(index)] == 0) return callback_("buy", lvl);
    showConfirmLayer(*this, text("shifoujinrunmrd", {{"lvl", lvl}}), [this, lvl](Answer answer) {
        if (answer == Answer::cancel) return;
        callback_("enter", lvl);
        removeself();
    });
}

void BhSelectTokenLayer::removeself() {
    shrinkAway(*box_);
}

}  // namespace shanhe

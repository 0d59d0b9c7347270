/*
 * A popup with one row for each level, showing how many tokens the player can use. The constructor
 * builds the rows, then the highlight, and only then fills in the counts through reloadData(). A
 * tap reads the counts stored there, so they are as fresh as the last reload. Every decision
 * leaves through the one callback.
 */
#include "forge/BhSelectTokenLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{520, 500}, kRow{400, 39};

/// Counted from the top, from 0 on.
Vec2 placeOf(int index) {
    // Row 0 lies at y = 500 - 86 = 414, and each further row 41 lower, which is the row height
    // plus a gap of 2.
    return {kBox.width / 2, kBox.height - 86 - (kRow.height + 2) * static_cast<float>(index)};
}

}  // namespace

// The base is built before callback_, so its closing action captures the parameter and not the
// member.
BhSelectTokenLayer::BhSelectTokenLayer(Game& game, OnChoice callback)
    : Popup(
          game, kBox, [callback] { callback("cancel", 0); }, "jade_panel.png"),
      callback_(callback) {
    named("levels");
    // The resource bar stays above it.
    box.at(center() - Vec2{0, 40});
    addTitle(text("lingpaiqianghua"));
    for (int i = 0; i < kRows; ++i) addRow(i);
    highlight_ = &box.add<NineSlice>("forge_select.png", Size{kRow.width + 6, kRow.height + 6}).hidden();
    reloadData();
    // Until this runs selected_ is -1, so a tap can only select. Afterwards row 0 counts as
    // selected, and a single tap on it goes straight on.
    after(0.2s, [this] { selected(0); });
}

void BhSelectTokenLayer::addRow(int index) {
    const int lvl = kLowest + index;
    auto& row = box.add<Button>(game, ButtonLook{"jade_row.png", "", "", true, kRow}).at(placeOf(index));
    row.named(join("level", lvl)).onTap([this, index] { tap(index); });
    const float middle = kRow.height / 2;
    row.add<Sprite>(tokenPicture(game, lvl)).at(44, middle).scaled(0.29f);
    row.add<Label>(text("njilp", {{"lvl", lvl}}), 20).tinted(kFontColor).anchored(0, 0.5f).at(88, middle);
    counts_[static_cast<std::size_t>(index)] =
        &row.add<Label>("", 19).tinted(kFontColor).anchored(1, 0.5f).at(kRow.width - 28, middle);
}

void BhSelectTokenLayer::reloadData() {
    const auto levels = game.force.getMyTokensInCanuse(kLowest, kHighest);
    for (int i = 0; i < kRows; ++i) {
        const auto found = levels.find(kLowest + i);
        const auto row = static_cast<std::size_t>(i);
        // A level that is missing from the map counts as 0.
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
    // The list stays open here, whereas a confirmed entry removes it.
    if (usable_[static_cast<std::size_t>(index)] == 0) return callback_("buy", lvl);
    showConfirmLayer(*this, text("shifoujinrunmrd", {{"lvl", lvl}}), [this, lvl](Answer answer) {
        if (answer == Answer::cancel) return;
        // The callback is a member of this layer, so it is called before the layer removes itself.
        callback_("enter", lvl);
        removeSelf();
    });
}

}  // namespace shanhe

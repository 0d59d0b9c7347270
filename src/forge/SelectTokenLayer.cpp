/*
 * Shows a popup with one cell for each usable token level and hands the chosen level to a
 * callback. fill() adds a cell and its entry in lvls_ together, so one index stands for the cell,
 * its level and its place in the grid. A tap moves the highlight and selected_ through onSelect();
 * only the ok button passes the level on.
 */
#include "forge/SelectTokenLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "ui/Ui.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{721, 400}, kCell{112, 122};
constexpr int kColumns = 5;

/// Counted from the upper left, from 0 on.
Vec2 placeOf(int index) {
    // Index 7 is column 2 of row 1: x = 360.5 + 130 * 0 = 360.5 and y = 272 - 130 = 142. Index 0
    // lies at 100.5, 272.
    return {kBox.width / 2 + 130.0f * static_cast<float>(index % kColumns - 2),
            272 - 130.0f * static_cast<float>(index / kColumns)};
}

}  // namespace

// The base class gets a callback fixed to 0 for leaving without a choice; a chosen level goes
// through callback_ instead.
SelectTokenLayer::SelectTokenLayer(Game& game, std::function<void(int)> callback)
    : Popup(
          game, kBox, [callback] { callback(0); }, "jade_panel.png"),
      callback_(callback) {
    named("picker");
    addTitle(text("xuanzetouruling"));
    box.add<Button>(game, Plate::main, text("queding")).at(kBox.width / 2 + 100, 42).named("ok").onTap([this] {
        // Happens only when the grid is empty, since fill() selects the first cell; the box then
        // stays open.
        if (selected_ < 0) return;
        remove();
        callback_(lvls_[static_cast<std::size_t>(selected_)]);
    });
    box.add<Button>(game, Plate::out, text("quxiao")).at(kBox.width / 2 - 100, 42).named("cancel").onTap([this] {
        leave();
    });
    fill();
}

void SelectTokenLayer::fill() {
    for (const TokenLevelGroup& group : TokenRules::getArrayCanUseByLvl(game.force.getalltokens(), kLowest, kHighest)) {
        // Taken before the push, so it is the slot this level is about to get.
        const int index = static_cast<int>(lvls_.size());
        lvls_.push_back(group.lvl);
        auto& cell = box.add<Button>(game, ButtonLook{"jade_row.png", "", "", true, kCell}).at(placeOf(index));
        cell.named(join("level", group.lvl)).onTap([this, index] { onSelect(index); });
        const Vec2 middle = cell.box().center();
        cell.add<Sprite>(tokenPicture(game, group.lvl)).at(middle).scaled(0.9f);
        addLevelBadge(game, cell, group.lvl).anchored(0, 1).at(2, kCell.height - 2).scaled(0.6f);
        cell.add<Label>(join('x', group.cntCanUse), 20)
            .tinted(kFontColor)
            .outlined(1.5f, kBlack)
            .anchored(1, 0)
            .at(kCell.width - 8, 5);
    }
    // Must exist before onSelect() moves it; it stays hidden if there is no level to choose.
    highlight_ = &box.add<NineSlice>("forge_select.png", Size{kCell.width + 4, kCell.height + 4}).hidden();
    if (!lvls_.empty()) onSelect(0);
}

// Expects an index into lvls_, since ok reads the level by it.
void SelectTokenLayer::onSelect(int index) {
    selected_ = index;
    highlight_->setVisible(true);
    highlight_->setPosition(placeOf(index));
}

}  // namespace shanhe

/*
 * Lists the rewards for best ranks and lets the player claim those he has reached. The constructor
 * reads the rows from the rules, fills the list and scrolls to the first reward that can be
 * claimed; show draws a row from its rule and its state. Both are matched by the row's number,
 * counted from 1, so `states` must follow the order of the rules' table.
 */
#include "ladder/BestRanks.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/TableView.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr Size kBox{680, 502}, kRow{620, 92};
constexpr float kList = 372, kFoot = 34;

}  // namespace

BestRanks::BestRanks(Game& game, const Value& states, std::function<void(int)> claim)
    : StonePopup(game, kBox, game.texts.getLanguage("mingcijiangli")), states_(states), claim_(std::move(claim)) {
    named("bestRanks");
    box.add<Label>(text("shoucidaodatt"), 18).tinted(kFontColor).at(kBox.width / 2, 424);
    game.rules.table("ttbonus")["toprankbonus"].each(
        [this](const Value::Key&, const Value& row) { rows_.push_back(CountBonusRow::from(row)); });
    const int count = static_cast<int>(rows_.size());
    auto& list = box.add<TableView>(Size{kRow.width, kList}).at(kBox.width / 2, kFoot + kList / 2);
    list.cellSize(kRow).cellCount([count] { return count; });
    list.onCell([this](Group& cell, int number) { show(cell, number); });
    list.reloadData();
    // Looks for the first row with `canreq` but without `isreq`. If rows 1 and 2 are taken and 3
    // is open, it stops at 3 and the list scrolls there. If none is open it ends at count + 1, and
    // the list stays at its top, as it does for row 1.
    int first = 1;
    while (first <= count && !(states_[first]["canreq"] && !states_[first]["isreq"])) ++first;
    if (first > 1 && first <= count)
        list.scrollToPercentVertical(
            getListPercentByIndex(kList, kRow.height * static_cast<float>(count), first, count), 1s);
}

void BestRanks::show(Group& cell, int number) {
    const CountBonusRow& row = rows_[static_cast<std::size_t>(number - 1)];
    const Value& state = states_[number];
    const Vec2 middle = cell.box().center();
    // A cell can be filled more than once, so what it showed before has to go.
    cell.removeChildren();
    cell.add<NineSlice>("stone_row.png", Size{kRow.width - 4, kRow.height - 6}).at(middle);
    cell.add<Label>(text("dixming", {{"rank", row.count}}), 22).tinted(kFontColor).shrunkTo(140).at(96, middle.y);
    addRewardRow(game, cell, row.bonus, {.place = {190, middle.y}, .scale = 0.56f, .rise = 8});
    const bool isTaken = static_cast<bool>(state["isreq"]);
    auto& button = cell.add<Button>(game, Plate::main, text(isTaken ? "yilingqu" : "lingqu"));
    button.at(kRow.width - 98, middle.y).named(join("claim", number));
    // A rank not yet reached has the same caption as a claimable one, but its button is disabled.
    button.setEnabled(state["canreq"] && !isTaken);
    button.onTap([this, number] {
        removeSelf();
        claim_(number);
    });
}

}  // namespace shanhe

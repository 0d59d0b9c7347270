/*
 * Lists the fights in which others attacked the player on the ladder, each with the opponent, the
 * time, the change of rank and a button for revenge. The constructor copies the reports into
 * `reports_`, from which the list takes both its length and its rows. show draws one row and
 * passes taps on the head or the button to the handlers in `taps_`.
 */
#include "ladder/DefenceReports.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{700, 450}, kRow{640, 92};

}  // namespace

DefenceReports::DefenceReports(Game& game, const Value& reports, LadderRow::Taps taps)
    : StonePopup(game, kBox, game.texts.getLanguage("fangshouzhanbao")), taps_(std::move(taps)) {
    named("reports");
    reports.each([this](const Value::Key&, const Value& report) { reports_.push_back(report); });
    // 450 - 90 = 360 high and set 20 above the lower edge, which leaves 70 at the top for the
    // title.
    constexpr float kList = kBox.height - 90;
    auto& list = box.add<TableView>(Size{kRow.width, kList}).at(kBox.width / 2, 20 + kList / 2);
    list.cellSize(kRow).cellCount([this] { return static_cast<int>(reports_.size()); });
    // The list counts its cells from 1, the vector from 0.
    list.onCell([this](Group& cell, int index) { show(cell, reports_[static_cast<std::size_t>(index - 1)]); });
    list.reloadData();
}

void DefenceReports::show(Group& cell, const Value& report) {
    const Vec2 middle = cell.box().center();
    const Value& who = report["uinfo"];
    // Both taps get this small record, with `ttrank` renamed to `rank`. They capture it by value,
    // as it is gone when show returns.
    const auto attacker = Value::map({{"uid", who["uid"]}, {"rank", who["ttrank"]}});
    const std::tm day = localDate(report["tm"].integer());
    cell.removeChildren();
    cell.add<NineSlice>("stone_row.png", Size{kRow.width - 4, kRow.height - 6}).at(middle);
    auto& head = addLadderHead(game, cell, who, [this, attacker] { taps_.head(attacker); });
    head.setScale(0.66f);
    head.setPosition({56, middle.y});
    cell.add<Label>(nameOnLadder(game, who), 21)
        .tinted(kFontColor)
        .shrunkTo(190)
        .anchored(0, 0.5f)
        .at(106, middle.y + 15);
    // `tm_mon` counts from 0, so January needs the + 1. Hour and minute go through dateText to
    // keep their leading zero: five past nine gives 09 and 05.
    cell.add<Label>(text("geshihuanianhounyr", {{"month", day.tm_mon + 1},
                                                {"day", day.tm_mday},
                                                {"hour", dateText(day, "%H")},
                                                {"min", dateText(day, "%M")}}),
                    17)
        .tinted({176, 190, 198})
        .anchored(0, 0.5f)
        .at(106, middle.y - 15);
    // `r1` minus `r2`, with its sign: 12 and 15 show -3, 15 and 12 show 3.
    cell.add<Label>(join(text("paimingbianhua"), ":", report["r1"].toInt() - report["r2"].toInt()), 20)
        .tinted({255, 214, 120})
        .at(404, middle.y);
    cell.add<Button>(game, plateLook(Plate::other, {104, 46}))
        .titled(text("fuchou"))
        .at(566, middle.y)
        .named("revenge")
        .onTap([this, attacker] { taps_.fight(attacker); });
}

}  // namespace shanhe

/*
 * Lists the chapters from the reply, each with a reward preview and a button that opens a closed
 * chapter or resets an open one for activity. showRow() picks caption and price by the chapter's
 * state, and act() picks the request by the same test. A tap sends one request and removes the
 * popup; the new state reaches the player only through the callback, which makes the page reload.
 */
#include "guild/dungeon/FuBenList.h"

#include "core/Game.h"
#include "guild/dungeon/RewardJTFuben.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Backdrop.h"
#include "ui/MoreHint.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{780, 536}, kRow{730, 90}, kList{kRow.width, 4 * kRow.height};
constexpr int kClosed = 2;

// Only a `stat` of 2 is closed. Any other value counts as open, with the caption, price and
// request of a reset.
bool isClosed(const Value& row) {
    return row["stat"].toInt() == kClosed;
}

}  // namespace

// The mere presence of `uid` means a fight is on, whatever its value. The activity in the reply
// wins over the one in `mybpdata`, which serves only when the reply has none.
FuBenList::FuBenList(Game& game, const LayerArgs& args)
    : Popup(game, kBox, args, "banner"),
      callback_(args.callback),
      isFought_(args.data.has("uid")),
      // The group may have spent some since the scene heard of it.
      activity_(args.data["huoyuedu"].integer(args.data["mybpdata"]["huoyuedu"].integer())) {
    named("dungeonList");
    opensAsPage();
    addTitle(text("kaiqifuben"));
    addBackdrop(*this, "zc_beijing_p.png").above(-2);
    box.add<Label>(join(text("dangqianhuoyuedu"), ":", activity_), 20)
        .tinted({255, 214, 120})
        .at(kBox.width / 2, 444)
        .named("activity");
    args.data["fubenlist"].each([this](const Value::Key&, const Value& row) { rows_.push_back(row); });
    auto& list = box.add<TableView>(kList).at(kBox.width / 2, 60 + kList.height / 2);
    list.cellSize(kRow).cellCount([this] { return static_cast<int>(rows_.size()); });
    list.onCell([this](Group& cell, int chapter) { showRow(cell, chapter); });
    list.reloadData();
    addMoreHint(list);
}

void FuBenList::showRow(Group& cell, int chapter) {
    constexpr float kMiddle = kRow.height / 2;
    // Name and price go by the row's position, while act() sends the row's own `dg`. The two agree
    // only if the reply lists the chapters in order from 1.
    const Value& row = rows_[static_cast<std::size_t>(chapter - 1)];
    const bool closed = isClosed(row);
    cell.removeChildren();
    cell.add<NineSlice>("banner_row.png", Size{kRow.width - 4, kRow.height - 6}).at(cell.box().center());
    cell.add<Label>(chapterNumber(game, chapter), 22).tinted(kFontColor).anchored(0, 0.5f).at(28, kMiddle);
    cell.add<Label>(chapterName(game, chapter), 20).tinted(kFontColor).anchored(0, 0.5f).at(150, kMiddle);
    cell.add<Button>(game, plateLook(Plate::other, {128, 48}))
        .titled(text("jiangliyulan"))
        .at(412, kMiddle)
        .named(join("preview", chapter))
        .onTap([this, chapter] { add<RewardJTFuben>(game, chapter).above(1); });
    const Value& price = game.rules.table("bangpaiconf")[closed ? "openfuben" : "resetfuben"][chapter]["huoyuedu"];
    // Only the look changes; the button still takes the tap. With 300 activity and a price of 500
    // it looks disabled, with exactly 500 it looks normal.
    ButtonLook look = plateLook(Plate::main, {128, 44});
    // The server knows best what the group has, and says what it lacks.
    if (activity_ < price.integer()) look.normal = look.pressed = look.disabled;
    cell.add<Button>(game, look)
        .titled(text(closed ? "kaiqi" : "chongzhi"))
        .at(610, kMiddle + 12)
        .named(join("act", chapter))
        .onTap([this, row] { act(row); });
    cell.add<Label>(text("huoyuedu") + price.text(), 16).tinted({255, 214, 120}).at(610, 20);
}

// While someone fights, the tap only shows a message and the list stays. Otherwise the answer's
// function holds its own copy of the callback instead of `this`, since the popup is removed right
// after asking. It says "changed" after a failed reply as well, so the page then fetches the true
// state.
void FuBenList::act(const Value& row) {
    if (isFought_) return toast(text("fubenzhengzaibeigongda"));
    // The list is gone before the answer comes.
    game.server.ask(ownScene(), isClosed(row) ? "bangpai#fubenopen" : "bangpai#fubenreset",
                    Value::map({{"index", row["dg"]}}), [changed = callback_](const Reply&) {
                        if (changed) changed("changed");
                    });
    remove();
}

}  // namespace shanhe

/*
 * Lists the chapters the group has open and leads to their rewards, fights and officers' popups.
 * The constructor builds the fixed parts, then show() copies a reply into chapters_, from which
 * the list draws its cells through showRow(). Buttons that need data go through askFor(), which
 * passes the server's answer to open(). Server news, a new day and a popup's "changed" all end in
 * reload(), which asks for the whole state again and runs show().
 */
#include "guild/dungeon/ArmyFuBenNode.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Texts.h"
#include "guild/dungeon/RewardJTFuben.h"
#include "net/ServerLink.h"
#include "nodes/ProgressBar.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"
#include "ui/NewDay.h"
#include "ui/Ui.h"
#include "widgets/PlayerHead.h"
#include "widgets/RedDot.h"

namespace shanhe {
namespace {

constexpr Size kRow{730, 94}, kList{kRow.width, 404};
constexpr Color kFaint{176, 190, 218};
/// As many rows as the board has room for.
constexpr int kSeen = 4;

void addChapter(Game& game, Group& cell, int chapter) {
    constexpr float kLeft = 82, kMiddle = kRow.height / 2, kScale = 0.44f;
    constexpr int kPlaces = 10;
    // Ten place pictures serve all chapters in turn: chapter 10 gets number 10, chapter 11 gets
    // number 1 again. The second sprite shares place and scale with the first, so their order
    // matters. The std::string is spelled out because both entries of the list must have one type.
    for (const std::string& part : {join("fubentu_", (chapter - 1) % kPlaces + 1, ".png"), std::string("fb_datu1.png")})
        cell.add<Sprite>(part).scaled(kScale).at(44, kMiddle);
    cell.add<Label>(chapterNumber(game, chapter), 22).tinted(kFontColor).anchored(0, 0.5f).at(kLeft, kMiddle + 14);
    cell.add<Label>(chapterName(game, chapter), 17).tinted(kFaint).anchored(0, 0.5f).at(kLeft, kMiddle - 16);
}

/// What the group may open next, and what that takes.
void showClosed(Game& game, Group& cell, int chapter) {
    const Value& price = game.rules.table("bangpaiconf")["openfuben"][chapter];
    const Vec2 middle = cell.box().center();
    // One group holds the plate, chapter, lock and price, so a single fade dims them together.
    auto& row = cell.add<Group>().faded(0.6f);
    row.add<NineSlice>("banner_row.png", Size{kRow.width - 4, kRow.height - 6}).at(middle);
    addChapter(game, row, chapter);
    row.add<Sprite>("icon_lock.png").at(middle);
    row.add<Label>(game.texts.getLanguage("xhuoyuedu", {{"huoyuedu", price["huoyuedu"].toInt()}}) +
                       game.texts.getLanguage("houkaiqi"),
                   18)
        .tinted(kFontColor)
        .anchored(1, 0.5f)
        .at(kRow.width - 54, middle.y);
}

}  // namespace

// References can be bound only in the initialiser list, so the labels and the list are made bare
// there and get their looks and places in the body.
ArmyFuBenNode::ArmyFuBenNode(Game& game, const LayerArgs& args)
    : GuildPage(game, args),
      tries_(board.add<Label>("", 19)),
      nothing_(board.add<Label>(text("tuanzftzmk"), 22)),
      list_(board.add<TableView>(kList)) {
    constexpr float kTop = kSize.height - 56, kLeft = 56;
    board.add<Label>(text("dangqiankaiqifuben"), 23).tinted(kFontColor).anchored(0, 0.5f).at(kLeft, kTop + 14);
    tries_.tinted(kFaint).anchored(0, 0.5f).at(kLeft, kTop - 16);
    nothing_.tinted(kFontColor).wrapped(480).aligned(Align::center).at(board.box().center());
    list_.at(kSize.width / 2, 22 + kList.height / 2);
    list_.cellSize(kRow).cellCount([this] {
        const int open = static_cast<int>(chapters_.size());
        // With nothing open the list stays empty and the label nothing_ stands in its place. With
        // two open there are four rows, the last two drawn as closed; with six open there are six
        // and no closed one.
        return open ? std::max(open, kSeen) : 0;
    });
    list_.onCell([this](Group& cell, int chapter) { showRow(cell, chapter); });

    const auto addButton = [&](const char* words, float x) -> Button& {
        return board.add<Button>(game, plateLook(Plate::other, {150, 52})).titled(text(words)).at(x, kTop).named(words);
    };
    // Roles are compared by size, so this relies on kDeputy and higher numbers being the officers.
    if (role() >= kDeputy)
        addButton("kaiqifuben", kSize.width - 340).onTap([this] { askFor("bangpai#fubenlist", {}, "FuBenList"); });
    auto& wishes = addButton("jianglishenqing", kSize.width - 180);
    wishes.onTap([this] { askFor("bangpai#getpref", {}, "PrefList"); });
    wishes.add<RedDot>(game, [this] { return this->game.tips.hasflag("H:BANGPAI:PREF"); })
        .scaled(0.4f)
        .at(wishes.size().width - 8, wishes.size().height - 8);
    addHelp("gl_jtfb", {kSize.width - 66, kTop});
    // Comes after the list has its count and cell functions, since show() reloads the list.
    show(args.data);
    // The content of the news is ignored; it only sets off a fresh request.
    game.server.hear(*this, "bangpai#fubennews", [this](const Value&) { reload(); });
    onNewDay(game, *this, [this] { reload(); });
}

void ArmyFuBenNode::askFor(const std::string& request, Value data, const char* layer) {
    // Where the operator keeps the army group closed there is no way in yet.
    if (!game.rules.constant.fun_lock("bangpai_fuben")) return toast(text("zanweikaiqi"));
    // `layer` is kept as a bare pointer until the answer comes, so callers have to pass a string
    // literal or something that lives as long. A failed reply opens nothing.
    askOnce(request, std::move(data), [this, layer](const Reply& reply) {
        if (reply) open(layer, reply.data());
    });
}

void ArmyFuBenNode::reload() {
    // In the list's name: the page's buttons answer meanwhile.
    game.server.ask(list_, "bangpai#enterfuben", {}, [this](const Reply& reply) {
        // After a failed reply the rows shown before stay.
        if (reply) show(reply.data());
    });
}

void ArmyFuBenNode::show(const Value& reply) {
    tries_.setText(join(text("shengyutiaozhancishu"), "：", reply["mycount"].toInt(), "/",
                        game.rules.constant.integer("BPFUBEN_MAX_COUNT")));
    // Without this each further reply would add its rows behind the old ones. chapters_ has to be
    // complete before the list reloads, as both the row count and the cells read it.
    chapters_.clear();
    reply["fubenlist"].each([this](const Value::Key&, const Value& row) { chapters_.push_back(row); });
    nothing_.setVisible(chapters_.empty());
    list_.reloadDataInPos();
}

void ArmyFuBenNode::showRow(Group& cell, int chapter) {
    constexpr float kMiddle = kRow.height / 2;
    cell.removeChildren();
    // Cells count from 1. With two chapters open, cells 1 and 2 read entries 0 and 1, and cells 3
    // and 4 are drawn as closed.
    if (chapter > static_cast<int>(chapters_.size())) return showClosed(game, cell, chapter);
    // A chapter's number is its position in the reply, and the same number is later sent as `dg`,
    // so the reply has to list the chapters in order and without gaps.
    const Value& row = chapters_[static_cast<std::size_t>(chapter - 1)];
    cell.add<NineSlice>("banner_row.png", Size{kRow.width - 4, kRow.height - 6}).at(cell.box().center());
    addChapter(game, cell, chapter);

    constexpr float kBar = 236;
    const int progress = row["progress"].toInt();
    cell.add<Label>(text("tongguanjindu"), 17).tinted(kFontColor).at(kBar, kMiddle + 18);
    cell.add<NineSlice>("progress_track.png", Size{148, 26}).at(kBar, kMiddle - 12);
    cell.add<ProgressBar>("guild_progress.png").at(kBar, kMiddle - 12).setPercent(static_cast<float>(progress));
    cell.add<Label>(join(progress, "%"), 17).tinted(kFontColor).outlined(1, kBlack).at(kBar, kMiddle - 12);

    // Head and caption appear only when the reply carries a table about the fighter; any other
    // value leaves the space empty.
    if (const Value& who = row["uinfo"]; who.isTable()) {
        addPlayerHead(game, cell, who).scaled(0.5f).at(346, kMiddle + 11);
        cell.add<Label>(text("zhengzaitiaozhan"), 15).tinted({255, 170, 110}).at(346, 17);
    }
    // The preview needs only the chapter number, so it opens without askFor() and its check of the
    // lock.
    cell.add<Button>(game, plateLook(Plate::other, {124, 48}))
        .titled(text("jiangliyulan"))
        .at(476, kMiddle)
        .named(join("reward", chapter))
        .onTap([this, chapter] { popupsOf(*this).add<RewardJTFuben>(game, chapter); });
    // At 99 percent the way in still works; from 100 on the button is disabled.
    cell.add<Button>(game, plateLook(Plate::main, {124, 48}))
        .titled(text("qianwang"))
        .at(614, kMiddle)
        .named(join("go", chapter))
        .onTap([this, chapter] {
            askFor("bangpai#getfubenconf", Value::map({{"dg", chapter}}), "EnemyBoard");
        })
        .setEnabled(progress < 100);
}

void ArmyFuBenNode::open(const char* layer, Value data) {
    // "changed", which FuBenList sends, is dealt with here. Other events, such as "ownchange" and
    // "nochange" from PrefList, go on to whoever opened this page.
    const auto heard = guard(std::function([this](std::string_view event) {
        if (event == "changed") return reload();
        // Only the popup has been closed.
        if (event != "delete") report(event);
    }));
    // The group's data travels with the reply because FuBenList falls back on its `huoyuedu` when
    // the reply has none.
    game.layers.open(game, layer, popupsOf(*this), {.data = data.set("mybpdata", guild()), .callback = heard});
}

}  // namespace shanhe

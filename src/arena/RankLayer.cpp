/*
 * Shows five leaderboards in one popup, with the player's own figure and place above the list. A
 * tab calls ask(), whose answer goes to show() if that tab is still lit, and tell() turns each row
 * into a RankLine. What differs between the boards stands in kBoards, except for the army groups,
 * which show() and tell() treat apart.
 */
#include "arena/RankLayer.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Texts.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

struct Board {
    const char* request;
    const char* title;
    /// The player's own figure. An army group's is what he gave to it.
    const char* own;
    // Empty for the army groups, whose own figure comes from the user's data and not from the
    // reply.
    const char* mine;
    const char* words;
    const char* figure;
};

// The order sets the board numbers, counted from 1, which callers pass as `index`. Whoever moves
// the groups' row must change kGroups with it.
constexpr Board kBoards[] = {
    {"user#pvprankrank", "rank_cups", "wodejiangbei", "mycups", "jiangbeishu", "cups"},
    {"bangpai#ranklist", "rank_groups", "wodehuoyuedu", "", "leijihuoyuedu", "leijihuoyuedu"},
    {"user#pvptotalwinrank", "rank_wins", "wodeshengchang", "mycount", "leijishengchang", "count"},
    {"user#zhanlirank", "rank_power", "wodezhanli1", "myzhanli", "zhanli", "zhanli"},
    {"user#fubenreplayrank", "rank_replays", "wodecishu", "mycount", "luxiangshuliang", "count"},
};
constexpr int kGroups = 2, kNowhere = -1;

constexpr Size kBox{840, 520}, kList{620, 386};
constexpr float kTabs = 100, kMiddle = 500, kHeader = 434;

}  // namespace

RankLayer::RankLayer(Game& game, const LayerArgs& args)
    : StonePopup(game, kBox, game.texts.getLanguage("paihangbang"), [args] { args.report("delete"); }),
      tabs_([this](int board) { ask(board); }),
      own_(box.add<Label>("", 20)),
      rank_(box.add<Label>("", 20)),
      list_(box.add<RankList>(game, kList)) {
    named("ranks");
    opensAsPage();
    own_.tinted(kFontColor).anchored(0, 0.5f).at(kMiddle - kList.width / 2 + 12, kHeader);
    rank_.tinted(kFontColor).anchored(1, 0.5f).at(kMiddle + kList.width / 2 - 12, kHeader);
    list_.at(kMiddle, 22 + kList.height / 2);
    float y = 392;
    for (const Board& board : kBoards) {
        auto& button = box.add<Button>(game, tabLook({140, 54})).titled(text(board.title), 22).at(kTabs, y);
        tabs_.add(button).named(board.title);
        y -= 72;
    }
    // Needs the finished tabs, as their count is the upper limit: index 0 opens board 1, and 9
    // opens board 5.
    const int first = std::clamp(args.index, 1, tabs_.count());
    // The tab must be lit before the answer comes, because ask() drops answers for a board that
    // isn't lit.
    tabs_.light(first);
    ask(first);
}

void RankLayer::ask(int board) {
    game.server.ask(*this, kBoards[board - 1].request, {}, [this, board](const Reply& reply) {
        // The player has gone on to another board meanwhile.
        if (reply && board == tabs_.lit()) show(board, reply.data());
    });
}

void RankLayer::show(int board, const Value& data) {
    const Board& look = kBoards[board - 1];
    std::int64_t place = data["myrank"].integer(kNowhere);
    data["ranklist"].each([&](const Value::Key& number, const Value& row) {
        // The player's own row outranks `myrank`: if he stands under key 4, his place is 4
        // whatever the field says.
        if (row["uid"].text() == std::to_string(game.user.userid)) place = number.number();
    });
    const auto own = board == kGroups ? game.user.gongxian : data[look.mine].integer();
    own_.setText(join(text(look.own), "：", own));
    rank_.setText(join(text("dangqianpaiming"), "：", place > 0 ? std::to_string(place) : text("weishangbang")));
    // Only a reply with neither `myrank` nor a matching row leaves kNowhere. A place of 0 also
    // reads as unranked above, but brings no toast.
    if (board == kGroups && place == kNowhere) toast(text("nishangweijiarujuntuan"));
    list_.show(data["ranklist"], [this, board](const Value& row) { return tell(board, row); });
}

RankLine RankLayer::tell(int board, const Value& row) {
    const Board& look = kBoards[board - 1];
    RankLine line{.figure = join(text(look.words), "：", row[look.figure].integer())};
    if (board == kGroups) {
        constexpr int kWidest = 10;
        line.name = getShortName(row["name"].text(), kWidest, kWidest);
        // At least 1, because RankRow takes an emblem of 0 for a player and would draw a head
        // without the tap.
        line.emblem = std::max(row["avatar"].toInt(), 1);
        line.tapped = [this, row] { game.layers.open(game, "ArmyInfoLayer", ownScene(), {.data = row}); };
    } else {
        line.player = row;
        line.name = row["nickname"].text();
    }
    return line;
}

}  // namespace shanhe

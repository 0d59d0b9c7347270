/*
 * Lists ranked matches in a scrolling table and starts the replay of the one that is chosen. The
 * constructor copies the matches, the table asks show() to fill a cell for each, and show() calls
 * addPlayer() for both sides. The button in a row leads to watch(), which fetches the recording
 * and hands it to the fight scene.
 */
#include "arena/MatchList.h"

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"
#include "ways/Fight.h"
#include "widgets/PlayerHead.h"

namespace shanhe {
namespace {

constexpr Size kBox{800, 440}, kRow{748, 96};

}  // namespace

MatchList::MatchList(Game& game, const Value& matches)
    : StonePopup(game, kBox, game.texts.getLanguage("duizhanluxiang")) {
    named("matches");
    opensAsPage();
    matches.each([this](const Value::Key&, const Value& match) { matches_.push_back(match); });
    auto& list = box.add<TableView>(Size{kRow.width, kBox.height - 90}).at(kBox.width / 2, (kBox.height - 90) / 2 + 20);
    list.cellSize(kRow).cellCount([this] { return static_cast<int>(matches_.size()); });
    // The table counts its cells from 1 and the vector from 0: cell 1 shows matches_[0].
    list.onCell([this](Group& cell, int index) { show(cell, matches_[static_cast<std::size_t>(index - 1)]); });
    list.reloadData();
    if (matches_.empty()) {
        box.add<Sprite>("stone_empty.png").at(kBox.width / 2, 220);
        box.add<Label>(text("zanwuluxiang"), 20).tinted(kFontColor).at(kBox.width / 2, 110);
    }
}

void MatchList::show(Group& cell, const Value& match) {
    const Vec2 middle = cell.box().center();
    const std::string date = dateText(localDate(match["tm"].integer()), "%Y-%m-%d");
    // A cell may come back with another match's content, so it is emptied before it is filled.
    cell.removeChildren();
    cell.add<NineSlice>("stone_row.png", Size{kRow.width - 4, kRow.height - 6}).at(middle);
    for (const int side : {1, 2}) addPlayer(cell, match, side);
    cell.add<Sprite>("icon_sword.png").scaled(0.9f).at(304, middle.y);
    cell.add<Label>(date, 16).tinted(kFontColor).at(672, middle.y + 28);
    // The button is tapped long after show() has returned, so it holds its own copies of the match
    // and the date.
    cell.add<Button>(game, plateLook(Plate::other, {112, 46}))
        .titled(text("guankan"))
        .at(672, middle.y - 9)
        .named("watch")
        .onTap([this, match, date] { watch(match, date); });
}

// `side` is 1 or 2 and completes the field names: side 2 reads "uinfo2", "uid2" and "zhanli2". It
// also picks the half of the row, with the words starting at 100 or 412. Whoever isn't the winner
// gets a grey head.
void MatchList::addPlayer(Group& cell, const Value& match, int side) {
    const float left = side == 1 ? 14.0f : 326.0f, middle = kRow.height / 2, words = left + 86;
    const Value& who = match[join("uinfo", side)];
    const bool won = match["winneruid"].text() == match[join("uid", side)].text();
    auto& head = addPlayerHead(game, cell, who).scaled(0.66f).at(left + 38, middle);
    head.setGrey(!won);
    cell.add<Sprite>(wordPicture(won ? "pvp_sheng" : "pvp_bai")).scaled(0.8f).at(left + 64, middle - 24);
    cell.add<Label>(who["nickname"].text(), 20)
        .tinted(kFontColor)
        .shrunkTo(170)
        .anchored(0, 0.5f)
        .at(words, middle + 14);
    cell.add<Label>(join(text("zhanli"), "：", match[join("zhanli", side)].toInt()), 17)
        .tinted({176, 190, 198})
        .anchored(0, 0.5f)
        .at(words, middle - 15);
}

void MatchList::watch(const Value& match, const std::string& date) {
    // A second tap while the first request is under way neither reports the event nor asks again.
    if (game.server.isAsking(*this)) return;
    auto about = Value::map({{"id", match["id"]}, {"time", date}, {"winneruid", match["winneruid"]}});
    for (const int side : {1, 2}) {
        about.set(join("uid", side), match[join("uid", side)]);
        about.set(join("nickname", side), match[join("uinfo", side)]["nickname"]);
    }
    game.services.reportEvent("排位赛观看录像", about);
    game.server.ask(
        *this, "pvprank#play", Value::map({{"id", match["id"]}}),
        [this](const Reply& reply) {
            if (!reply) return;
            // The fight gets the whole message, not just its data, so a copy is taken and given
            // the header that marks it as a replay.
            Value room = reply.message;
            goFight(game, room.set("msgheader", "pvpreplay"), "ArenaScene", true);
        },
        "pvpreplay#initok");
}

}  // namespace shanhe

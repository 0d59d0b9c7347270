/*
 * Fills a popup with another player's lord, his team and a row of captioned facts. The public
 * constructor unpacks the server's answer and hands it to the protected one, which derived sheets
 * call with their own force and lines. linesOf makes the row, leaving out what is empty or may not
 * be shown.
 */
#include "widgets/PlayerSheet.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "core/ServerList.h"
#include "core/Texts.h"
#include "ui/Ui.h"
#include "widgets/ForceItem.h"

namespace shanhe {
namespace {

/// A finger finds room on all sides to tap the box away.
constexpr float kWidth = 874, kHeight = 512;
/// From the box's upper edge.
constexpr float kLines = 82, kPlates = 292;

}  // namespace

PlayerSheet::PlayerSheet(Game& game, const Value& uinfo, std::function<void()> closed)
    : PlayerSheet(game, uinfo["force"]["hero"], game.force.showing(uinfo["force"]["force"]), true,
                  linesOf(game, uinfo["force"]["hero"], {}), std::move(closed)) {}

PlayerSheet::PlayerSheet(Game& game, const Value& hero, const Force& force, bool attacks, std::vector<Line> lines,
                         std::function<void()> closed, float foot)
    : Popup(game, {kWidth, kHeight + foot}, std::move(closed)) {
    named("playerSheet");
    addTitle(text("wanjiaxiangqing"));
    // Everything hangs from the upper edge, so a foot makes the box taller without moving the
    // content away from its top: the row is at 430 in a box of 512 and at 490 in one of 572.
    const float top = box.size().height;
    sheet_ = &box.add<ForceItem>(
        game, force, ForceView{.hero = hero["id"].toInt(), .lvl = hero["lvl"].toInt(1), .battack = attacks});
    const std::string name = hero["nickname"].text();
    // A player without a nickname gets a stock name, so the plate is never blank.
    sheet_->onPlates(top - kPlates).addName(name.empty() ? text("tiantiweishi") : name);
    float x = 40;
    for (const Line& line : lines) {
        auto& caption = box.add<Label>(text(line.caption) + ":", 18).tinted({196, 164, 116}).anchored(0, 0.5f);
        caption.at(x, top - kLines);
        // The row flows by the measured widths. A caption 60 wide at 40 puts its value at 106, and
        // if that is 80 wide the next caption starts at 220.
        x += caption.size().width + 6;
        auto& value = box.add<Label>(line.value, 20).tinted({255, 222, 140}).anchored(0, 0.5f).shrunkTo(220);
        value.at(x, top - kLines);
        x += value.size().width + 34;
    }
}

std::vector<PlayerSheet::Line> PlayerSheet::linesOf(Game& game, const Value& hero, const std::string& rank) {
    std::vector<Line> lines;
    if (!rank.empty()) lines.push_back({"ttrank", rank});
    // A player who hides his level still gets the line, with an x for the number; the channel can
    // drop the line altogether.
    if (!game.channel.hidesVip()) lines.push_back({"vipdengji", hero["hidevip"] ? "x" : hero["vip"].text("0")});
    const ServerEntry* server = game.servers.getServerById(hero["serverid"].text());
    // The lookup gives null for a server that isn't in the list, and a stock text takes the place
    // of its name.
    lines.push_back({"suozaiqu", server ? server->name : game.texts.getLanguage("tiantishiweixiaodui")});
    return lines;
}

}  // namespace shanhe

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
constexpr Size kLord{299, 376}, kTeam{508, 376};
/// From the box's upper edge.
constexpr float kLines = 82, kPlates = 292;
constexpr float kSheet = 0.885f, kUp = 31;

}  // namespace

PlayerSheet::PlayerSheet(Game& game, const Value& uinfo, std::function<void()> closed)
    : PlayerSheet(game, uinfo["force"]["hero"], game.force.showing(uinfo["force"]["force"]), true,
                  linesOf(game, uinfo["force"]["hero"], {}), std::move(closed)) {}

PlayerSheet::PlayerSheet(Game& game, const Value& hero, const Force& force, bool attacks, std::vector<Line> lines,
                         std::function<void()> closed, float foot)
    : Popup(game, {kWidth, kHeight + foot}, std::move(closed)) {
    named("playerSheet");
    addTitle(text("wanjiaxiangqing"));
    const float top = box.size().height;
    box.add<NineSlice>("panel_plate.png", kLord).at(28 + kLord.width / 2, top - kPlates);
    box.add<NineSlice>("panel_plate.png", kTeam).at(kWidth - 28 - kTeam.width / 2, top - kPlates);
    sheet_ = &box.add<ForceItem>(
        game, force, ForceView{.hero = hero["id"].toInt(), .lvl = hero["lvl"].toInt(1), .battack = attacks});
    sheet_->scaled(kSheet).at(475, top - kPlates - 53);
    // Without medals over them the heroes stand in the plate's middle.
    const auto& medals = force.getTeamMedal(attacks ? force.getAttackTeamNO() : force.getDefTeamNO());
    if (std::ranges::all_of(medals, [](int cid) { return cid == 0; })) {
        sheet_->setPosition(sheet_->position() + Vec2{0, kUp});
        sheet_->heroNode.setPosition(sheet_->heroNode.position() - Vec2{0, kUp / kSheet});
    }
    float x = 40;
    for (const Line& line : lines) {
        auto& caption = box.add<Label>(text(line.caption) + ":", 18).tinted({196, 164, 116}).anchored(0, 0.5f);
        caption.at(x, top - kLines);
        x += caption.size().width + 6;
        auto& value = box.add<Label>(line.value, 20).tinted({255, 222, 140}).anchored(0, 0.5f).shrunkTo(220);
        value.at(x, top - kLines);
        x += value.size().width + 34;
    }
}

std::vector<PlayerSheet::Line> PlayerSheet::linesOf(Game& game, const Value& hero, const std::string& rank) {
    const auto word = [&](const char* key) { return game.texts.getLanguage(key); };
    const std::string name = hero["nickname"].text();
    std::vector<Line> lines{{"nicheng", name.empty() ? word("tiantiweishi") : name}};
    if (!rank.empty()) lines.push_back({"ttrank", rank});
    if (!game.channel.hidesVip()) lines.push_back({"vipdengji", hero["hidevip"] ? "x" : hero["vip"].text("0")});
    const ServerEntry* server = game.servers.getServerById(hero["serverid"].text());
    lines.push_back({"suozaiqu", server ? server->name : word("tiantishiweixiaodui")});
    return lines;
}

}  // namespace shanhe

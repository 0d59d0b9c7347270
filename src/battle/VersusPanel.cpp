/*
 * Writes a player's name, level and power on a panel whose picture depends on the side, each line
 * centred on the visible part.
 */
#include "battle/VersusPanel.h"

#include <algorithm>
#include <cmath>

#include "battle/FightingScene.h"
#include "ui/Ui.h"

namespace shanhe {

VersusPanel::VersusPanel(FightingScene& fight, int chair, Color levelColor)
    : Fluent(fight.engine(), fight.board.isPlayer(chair) ? "pipei_wofang.png" : "pipei_difang.png") {
    const Value& player = fight.start.playerheros[chair];
    // The words stand in the middle of what the screen shows of it.
    const bool own = fight.board.isPlayer(chair);
    const float width = size().width, toEdge = fight.engine().screen().width / 2 - std::abs(place(own).x);
    const float beyond = std::max(0.0f, width / 2 - toEdge);
    // On a screen 1136 wide, a panel of 500 at -368 has 200 to the edge but needs 250, so 50 are
    // cut off on the left. The middle moves from 250 to 275; for the opponent's panel it moves the
    // other way.
    const float middle = (width + (own ? beyond : -beyond)) / 2;
    const auto write = [&](const std::string& words, float y, Color color) {
        add<Label>(words, 26).tinted(color).shadowed({1, -1}, kBlack).shrunkTo(240).at(middle, y);
    };
    const Force& force = fight.board.dataFight[chair].force;
    const int level = player["lvl"].toInt();
    const std::string nickname = player["nickname"].text();
    // A nickname of "-" stands for none and is replaced by a general text.
    write(nickname == "-" ? fight.text("wumingzhugong") : nickname, 104, kGold);
    write(fight.room.isRanked ? fight.text("pwzsdj") : fight.text("dengjishu", {{"lvl", level}}), 68, levelColor);
    write(join(fight.text("zhandouli"), " ", force.get_team_zhanli(level, force.getAttackTeamNO())), 32, kFontCyan);
}

}  // namespace shanhe

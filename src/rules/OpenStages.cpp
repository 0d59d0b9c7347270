#include "rules/OpenStages.h"

#include <algorithm>

#include "rules/Constants.h"

namespace shanhe {

bool isOpen(const Campaign& campaign, DungeonLine Campaign::*line, Stage stage, int lvl, const Constants& constant) {
    // Lessons are asked for by whatever screen needs them.
    if (line == &Campaign::tutfuben) return true;
    const DungeonLine& progress = campaign.*line;
    if (!progress.can_fight(stage.dg, stage.xg) || missingChapter(campaign, line, stage) != 0) return false;
    return line != &Campaign::fuben || progress.get_xg_star_count(stage.dg, stage.xg) > 0 ||
           lvl >= constant.fubenLvlLock(stage.dg);
}

int missingChapter(const Campaign& campaign, DungeonLine Campaign::*line, Stage stage) {
    const int first = line == &Campaign::jyfuben ? kOpensElite : line == &Campaign::zwfuben ? kOpensStrategy : 0;
    // The prologue clears a strategy stage before its line opens.
    if (first == 0 || (campaign.*line).get_xg_star_count(stage.dg, stage.xg) > 0) return 0;
    // From there on they follow the normal line, chapter by chapter.
    const int chapter = std::max(first, stage.dg);
    return campaign.fuben.istongguan(chapter) ? 0 : chapter;
}

}  // namespace shanhe

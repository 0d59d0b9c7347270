/*
 * Draws one row of a ranking: place, picture, name with detail, and figure. show() rebuilds the
 * row from nothing each time, so a reused cell keeps no trace of its former entry.
 */
#include "arena/RankRow.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/PlayerHead.h"
#include "widgets/SkillItem.h"

namespace shanhe {

RankRow::RankRow(Game& game) : Fluent(game.engine), game_(game) {}

void RankRow::show(int place, const RankLine& line) {
    constexpr const char* kBest[] = {"phb_jin.png", "phb_yin.png", "phb_tong.png"};
    constexpr float kText = 170;
    removeChildren();
    const float width = size().width, middle = kHeight / 2;
    add<NineSlice>("stone_row.png", Size{width - 4, kHeight - 6}).at(box().center());
    // Places count from 1; the first three get a medal instead of a number.
    if (place <= 3) {
        add<Sprite>(kBest[place - 1]).at(46, middle);
    } else {
        add<Label>(std::to_string(place), 30).tinted(kFontColor).shrunkTo(64).at(46, middle);
    }
    if (line.emblem) {
        // `line` lasts only for this call, so the tap keeps a copy of the function. A row with an
        // emblem must bring one.
        add<SkillItem>(game_, SKILL_LITTLE, game_.rules.skill.info(game_.rules.skill.base(line.emblem)),
                       [tapped = line.tapped](auto&&...) { tapped(); })
            .scaled(0.4f)
            .at(122, middle);
    } else {
        addPlayerHead(game_, *this, line.player).scaled(0.62f).at(122, middle);
    }
    // In a row 620 wide the name gets 247.5 and the figure up to 172.5, which leaves 6 between
    // them at their widest.
    const float room = (width - kText) * 0.55f;
    // Without a detail the name moves down to the middle of the row.
    const float above = line.detail.empty() ? 0 : 14;
    add<Label>(line.name, 21).tinted(kFontColor).shrunkTo(room).anchored(0, 0.5f).at(kText, middle + above);
    add<Label>(line.detail, 17).tinted({176, 190, 198}).shrunkTo(room).anchored(0, 0.5f).at(kText, middle - 15);
    add<Label>(line.figure, 20)
        .tinted({255, 214, 120})
        .shrunkTo(width - kText - room - 30)
        .anchored(1, 0.5f)
        .at(width - 24, middle);
}

}  // namespace shanhe

/*
 * Lays out a skill's coloured heading from left to right and hangs the wrapped description under
 * it, kept by pointer so that its measured height can be asked for later.
 */
#include "widgets/SkillRow.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "rules/Rules.h"
#include "ui/Ui.h"

namespace shanhe {

SkillRow::SkillRow(Game& game, Kind kind, const SkillInfo& skill, bool isPaiweisai, float width)
    : Fluent(game.engine),
      tt(add<Label>(game.texts.getLanguage(kind == Kind::talent ? "tianfuji" : "fumoji") + ":", 20)),
      name(add<Label>(game.texts.getLanguage(join("skill_name_", skill.id)), 20)) {
    constexpr float kGap = 8;
    float pen = 0;
    // Calls run in reading order, as each moves pen on: a label 50 wide puts the next at 58.
    const auto place = [&](Label& label) {
        label.anchored(0, 0).at(pen, 0);
        pen += label.size().width + kGap;
    };
    place(tt.tinted(kFontColor));
    place(name.tinted({243, 210, 79}));
    if (!isPaiweisai) place(add<Label>(game.texts.getLanguage("xji", {{"lvl", skill.lvl}}), 18).tinted(kFontCyan));
    description_ = &add<Label>(game.rules.skill.skillDesc(skill.lvl, skill.id, game.texts), 17)
                        .tinted({214, 200, 170})
                        .wrapped(width)
                        .anchored(0, 1)
                        .at(0, -4);
}

// The description hangs from its top edge at -4, so one 60 high reaches 64 down.
float SkillRow::depth() const {
    return description_->size().height - description_->position().y;
}

}  // namespace shanhe

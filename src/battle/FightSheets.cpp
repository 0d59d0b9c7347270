#include "battle/FightSheets.h"

#include <algorithm>

#include "graphics/Sheets.h"
#include "rules/SkillRules.h"

namespace shanhe {

FightSheets::FightSheets(ink::Sheets& sheets, const SkillRules& skills, const ink::Value& skillids)
    : sheets_(sheets),
      names_{"attack",    "baoji", "luodi",           "kapai_jinchang", "dika_jinchang", "kapaisui",           "fenmu",
             "xiaoshifa", "hun",   "budabuxiaoshifa", "revive",         "languang",      "yingxiongji_shifang"} {
    skillids.each([&](const ink::Value::Key&, const ink::Value& id) {
        const auto skill = skills.data().find(id.toInt());
        if (skill == skills.data().end()) return;
        for (const std::string& name : skill->second.plists) {
            if (std::ranges::find(names_, name) == names_.end()) names_.push_back(name);
        }
    });
}

FightSheets::~FightSheets() {
    for (const std::string& table : held_) sheets_.remove(table);
}

void FightSheets::loadNext() {
    if (isComplete()) return;
    const std::string table = names_[next_++] + ".plist";
    if (sheets_.load(table)) held_.push_back(table);
}

}  // namespace shanhe

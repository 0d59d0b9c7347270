/*
 * Gathers the names of one battle's animations, a fixed set plus those of the skills that take
 * part, and hands them to HeldSheets.
 */
#include "battle/FightSheets.h"

#include <algorithm>

#include "rules/SkillRules.h"

namespace shanhe {
namespace {

std::vector<std::string> namesFor(const SkillRules& skills, const ink::Value& skillids) {
    std::vector<std::string> names{
        "attack",    "baoji", "luodi",           "kapai_jinchang", "dika_jinchang", "kapaisui",           "fenmu",
        "xiaoshifa", "hun",   "budabuxiaoshifa", "revive",         "languang",      "yingxiongji_shifang"};
    skillids.each([&](const ink::Value::Key&, const ink::Value& id) {
        const auto skill = skills.data().find(id.toInt());
        // An id that the skill data doesn't know adds nothing.
        if (skill == skills.data().end()) return;
        for (const std::string& name : skill->second.plists) {
            // Skills may share a plist with each other or with the common set; it is listed once.
            if (std::ranges::find(names, name) == names.end()) names.push_back(name);
        }
    });
    return names;
}

}  // namespace

FightSheets::FightSheets(ink::Sheets& sheets, const SkillRules& skills, const ink::Value& skillids)
    : HeldSheets(sheets, namesFor(skills, skillids)) {}

}  // namespace shanhe

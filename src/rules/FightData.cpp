/*
 * Builds a lord's state on entering battle from a server record, placing his skills by slot
 * number.
 */
#include "rules/FightData.h"

#include <algorithm>

namespace shanhe {

LordFightData makeFightData(const Value& record) {
    const auto& info = record["info"];
    LordFightData data{
        .hero = {.id = info["id"].toInt(),
                 .hp = info["hp"].toInt(),
                 .hpOrigin = info["hpBase"].toInt(),
                 .hpMax = info["hpMax"].toInt(),
                 .lvl = info["lvl"].toInt(),
                 .skills = {}},
        .equip = record["equps"],
    };
    const auto& lock = record["lock"];
    info["skills"].each([&](const Value::Key& slot, const Value& skill) {
        const auto place = static_cast<std::size_t>(slot.number());
        // Slots count from 1; others are dropped, and a negative number turns huge in the cast and
        // fails too.
        if (place < 1 || place > kLordSkillSlots) return;
        // Slots may come in any order: the list only grows, and skipped places keep id 0, an empty
        // slot.
        data.hero.skills.resize(std::max(data.hero.skills.size(), place));
        data.hero.skills[place - 1] = {.times = 1,
                                       .id = skill["id"].toInt(),
                                       .lvl = skill["lvl"].toInt(1),
                                       .lock = lock.isTable() && lock[slot].toInt() != 1};
    });
    return data;
}

}  // namespace shanhe

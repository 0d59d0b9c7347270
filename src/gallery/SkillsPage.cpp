/*
 * Draws four skills in each of the skill looks and, below them, every piece of equipment in the
 * rules, with one piece in two larger looks. Records come from the rules' tables and are turned
 * into display data before an item is made of them.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/EquipmentItem.h"
#include "widgets/SkillItem.h"

namespace shanhe {

void fillSkills(Game& game, Node& page) {
    // One of each rarity in every type, the last as shards.
    constexpr std::array kSkills{5, 31, 29, 48};
    float x = 60;
    for (const int id : kSkills) {
        const SkillInfo skill = game.rules.skill.info(game.rules.skill.base(id));
        page.add<SkillItem>(game, SKILL_BIG, skill).scaled(0.44f).at(x, 380);
        page.add<SkillItem>(game, SKILL_STORE, skill).scaled(0.44f).at(x, 275);
        // Four skills, 105 apart, take up 420 points, so adding 420 starts a second block just
        // right of the first.
        page.add<SkillItem>(game, SKILL_STORE, skill).scaled(0.44f).at(x + 420, 275).setHun();
        page.add<SkillItem>(game, SKILL_LITTLE, skill).scaled(0.7f).at(x + 420, 380);
        page.add<SkillItem>(game, SKILL_LIU, skill).scaled(0.9f).at(x, 175);
        page.add<SkillItem>(game, SKILL_HERO, skill).scaled(0.28f).at(x + 420, 175);
        x += 105;
    }
    x = 40;
    for (const auto& [id, row] : game.rules.equp.data()) {
        EqupRecord record = game.rules.equp.base(id);
        // Spreads the stars from 1 to 7 over the pieces, so id 10 gets 10 % 7 + 1 = 4. It has to
        // come before info(), which reads the record.
        record.star = id % 7 + 1;
        const EqupInfo equp = game.rules.equp.info(record);
        page.add<EquipmentItem>(game, EQUP_LITTLE, equp).scaled(0.66f).at(x, 80);
        // Twelve pieces fit before the larger ones: the twelfth stands at 689, the first larger
        // one at 758.
        x += 59;
    }
    const EqupInfo blade = game.rules.equp.info(game.rules.equp.base(10));
    page.add<EquipmentItem>(game, EQUP_LIU, blade).scaled(0.7f).at(758, 80);
    page.add<EquipmentItem>(game, EQUP_BIG, blade).scaled(0.22f).at(834, 76);
}

}  // namespace shanhe

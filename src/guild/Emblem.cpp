/*
 * Adds a small skill icon to a parent, with skill 1 in place of an unknown one. An icon without a
 * handler gets a press scale of 1, so it doesn't change its size under a finger.
 */
#include "guild/Emblem.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "widgets/SkillItem.h"

namespace shanhe {

SkillItem& addEmblem(Game& game, ink::Node& parent, int skill, std::function<void()> tapped) {
    const auto& skills = game.rules.skill;
    // A server may know skills that this client doesn't.
    const int known = skills.data().contains(skill) ? skill : 1;
    // Noted before `tapped` is moved into the lambda, because a moved-from std::function may be
    // empty or not.
    const bool answers = static_cast<bool>(tapped);
    auto& emblem = parent.add<SkillItem>(game, SKILL_LITTLE, skills.info(skills.base(known)),
                                         [tapped = std::move(tapped)](IconEvent event) {
                                             if (event == IconEvent::show && tapped) tapped();
                                         });
    return answers ? emblem : emblem.setPressScale(1);
}

}  // namespace shanhe

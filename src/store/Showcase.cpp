/*
 * Builds a clipped stage with three cards or skill items that float gently up and down, and lays a
 * frame over it. All the work is done in the constructor; afterwards the repeating actions run by
 * themselves.
 */
#include "store/Showcase.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "widgets/Avatar.h"
#include "widgets/SkillItem.h"

namespace shanhe {

Showcase::Showcase(Game& game, const Cast& cast) : Fluent(game.engine) {
    constexpr Size kStage{340, 190};
    // Left, right, middle: the middle one is added last and larger, so it overlaps the other two.
    constexpr std::array places{-108.0f, 108.0f, 0.0f};
    setSize(kStage);
    auto& stage = add<Clip>(kStage).at(box().center());
    stage.add<Sprite>(cast.stage).at(stage.box().center());
    for (int place = 0; const int id : cast.ids) {
        const bool front = place == 2;
        const Vec2 at = stage.box().center() + Vec2{places[static_cast<std::size_t>(place)], 0};
        Node* shown = nullptr;
        if (cast.skills) {
            shown = &stage.add<SkillItem>(game, SKILL_STORE, game.rules.skill.info(game.rules.skill.base(id)));
            shown->setScale(front ? 0.62f : 0.46f);
            shown->setPosition(at);
        } else {
            shown = &stage.add<Group>().scaled(front ? 1 : 0.86f).at(at);
            addFramedCard(game, *shown, id, {118, 165}, {});
        }
        const Vec2 rest = shown->position();
        // place moves on here, after its last use for this item. The swings take 1.7, 2.0 and 2.3
        // s each way, so the three drift out of step.
        const Seconds swing = 1.7s + 0.3s * place++;
        shown->run(
            forever(sequence({moveTo(swing, rest + Vec2{0, 4}).ease(sineInOut), moveTo(swing, rest).ease(sineInOut)})));
    }
    add<Sprite>("store_stage_frame.png").at(box().center());
}

}  // namespace shanhe

#include "store/Showcase.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "widgets/SkillItem.h"

namespace shanhe {

Showcase::Showcase(Game& game, const Cast& cast) : Fluent(game.engine) {
    constexpr Size kStage{340, 190};
    // A hero's weapon stands to his right.
    const std::array places = cast.skills ? std::array{-112.0f, 112.0f, 0.0f} : std::array{-106.0f, 114.0f, -4.0f};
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
            shown = &stage.add<Sprite>(join("card_", id, ".png"));
            shown->setScale(front ? 0.4f : 0.31f);
            shown->setPosition(at - Vec2{0, front ? 48.0f : 30.0f});
        }
        const Vec2 rest = shown->position();
        const Seconds swing = 1.7s + 0.3s * place++;
        shown->run(
            forever(sequence({moveTo(swing, rest + Vec2{0, 4}).ease(sineInOut), moveTo(swing, rest).ease(sineInOut)})));
    }
    add<Sprite>("store_stage_frame.png").at(box().center());
}

}  // namespace shanhe

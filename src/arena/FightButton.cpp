/*
 * Builds the picture button that starts a match, with a lettered plate hung below its centre, and
 * lets it swing up and down on demand. The page owns the button; callers keep only the reference.
 */
#include "arena/FightButton.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Lettering.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kBobbing = 7;

}  // namespace

Button& addFightButton(Game& game, Node& page, Vec2 place, std::function<void()> tapped) {
    auto& button = page.add<Button>(game, ButtonLook{"arena_fight.png"});
    button.at(place).named("fight").onTap(std::move(tapped));
    auto& plate = button.add<Sprite>("adventure_door.png").scaled(1.2f).at(button.box().center() - Vec2{0, 92});
    letterPlate(plate.add<Label>(game.texts.getLanguage("kaizhan"), 24)).at(plate.box().center());
    return button;
}

void bob(Button& button, bool bobs) {
    // Stopping by tag first keeps repeated calls from stacking swings, and leaves the button's
    // other actions running.
    button.stopActions(kBobbing);
    const Vec2 place = button.position();
    if (bobs)
        button.run(forever(sequence({moveTo(0.7s, place + Vec2{0, 6}), moveTo(0.7s, place - Vec2{0, 6})})), kBobbing);
}

}  // namespace shanhe

/*
 * Wires a touch listener onto an icon's art. A press shrinks the icon, and both endings of a touch
 * spring it back; the owner hears of a drag or a tap through the callback. The handlers share
 * `rest`, the size to return to, which stays set until the spring-back has finished.
 */
#include "widgets/IconPress.h"

#include <memory>
#include <optional>

#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kNear = 50;
constexpr int kSpringTag = 96;

}  // namespace

void answerPresses(Game& game, Node& icon, Node& art, OnIcon callback, IconPress press) {
    // A new press may come while the icon still springs back.
    const auto rest = std::make_shared<std::optional<float>>();
    const auto tell = [callback = std::move(callback)](IconEvent event) {
        if (callback) callback(event);
    };
    const auto springBack = [&icon, rest] {
        icon.run(sequence({scaleTo(0.5s, rest->value_or(1)).ease(bounceOut), call([rest] { rest->reset(); })}),
                 kSpringTag);
    };

    TouchListener touch;
    touch.swallow = false;
    touch.lifts = true;
    touch.began = [&game, &icon, rest, press, tell](const Touch&) {
        game.engine.sound.play(game.sounds.sfx("Click"));
        icon.stopActions(kSpringTag);
        // A press during the spring-back keeps the remembered size: an icon of scale 0.8 caught at
        // 0.78 still shrinks to 0.8 * 0.96 = 0.768.
        if (!*rest) *rest = icon.scale().x;
        icon.setScale(**rest * press.scale);
        if (press.dragsAtOnce) tell(IconEvent::drag);
        return true;
    };
    touch.moved = [press, tell](const Touch& at) {
        // Sideways movement isn't a drag. The owner may hear of one drag many times, once for each
        // move past the limit.
        if (!press.dragsAtOnce && std::abs(at.moved().y) > kNear) tell(IconEvent::drag);
    };
    touch.cancelled = [springBack](const Touch&) { springBack(); };
    touch.ended = [&icon, &art, press, tell, springBack](const Touch& at) {
        springBack();
        const Vec2 moved = at.moved();
        if (!press.dragsAtOnce && (at.scrolls || std::abs(moved.x) > kNear || std::abs(moved.y) > kNear)) return;
        // The rest of this frame's touches would open it again.
        art.setTouchEnabled(false);
        icon.after(0s, [&art] { art.setTouchEnabled(true); });
        tell(IconEvent::show);
    };
    art.setTouch(std::move(touch));
}

}  // namespace shanhe

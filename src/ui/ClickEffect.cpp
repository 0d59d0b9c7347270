/*
 * Adds a touch layer to the running scene that starts a particle burst at each touch. It belongs
 * to that one scene, so another scene needs its own call.
 */
#include "ui/ClickEffect.h"

#include "core/Game.h"
#include "nodes/Particles.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Ui.h"

namespace shanhe {

void createClickEffect(Game& game) {
    Node* scene = game.engine.scene();
    // Before the first scene there is nothing to hang it on.
    if (!scene) return;
    auto& layer = scene->add<Layer>(game).above(zorder::kToast).named("clickEffect");
    TouchListener touch;
    touch.began = [&layer](const Touch& touch) {
        layer.add<Particles>("touchfire.plist").removedWhenDone().at(touch.place);
        return false;
    };
    // It only looks on.
    touch.swallow = false;
    layer.setTouch(std::move(touch));
}

}  // namespace shanhe

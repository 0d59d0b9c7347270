#pragma once

#include "core/Game.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "widgets/IconPress.h"

namespace shanhe {

/// For an icon that tells more about itself: hangs the popup on the running scene.
template <typename Popup, typename... Args>
OnIcon opens(Game& game, int order, Args... args) {
    return [&game, order, args...](IconEvent event) {
        if (event == IconEvent::show) game.engine.scene()->add<Popup>(game, args...).above(order);
    };
}

}  // namespace shanhe

#include "ui/Scene.h"

#include "core/Game.h"
#include "scene/Engine.h"

namespace shanhe {

Scene::Scene(Game& game, std::string name) : ink::Scene(game.engine), Screen(game, *this) {
    setName(std::move(name));
}

Scene* Scene::running(const Game& game) {
    return dynamic_cast<Scene*>(game.engine.scene());
}

bool Scene::removeTutorial() {
    Node* layer = childTagged(kTutorialTag);
    if (layer) layer->remove();
    return layer;
}

bool Scene::acceptsTap() {
    constexpr ink::Seconds kLock(0.15);
    const ink::Seconds now = engine().clock.now();
    if (lastTap_.count() >= 0 && now - lastTap_ < kLock) return false;
    lastTap_ = now;
    return true;
}

}  // namespace shanhe

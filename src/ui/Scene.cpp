/*
 * Ties the engine's scene to the game's Screen services, finds the running scene, and offers the
 * curtain, the tutorial's removal and the lock between taps.
 */
#include "ui/Scene.h"

#include "core/Game.h"
#include "core/ZOrders.h"
#include "nodes/ColorLayer.h"
#include "scene/Engine.h"

namespace shanhe {
namespace {

constexpr ink::Color kCurtain{12, 5, 6};

}  // namespace

Scene::Scene(Game& game, std::string name) : ink::Scene(game.engine), Screen(game, *this) {
    setName(std::move(name));
}

Scene* Scene::running(const Game& game) {
    return running(game.engine);
}

Scene* Scene::running(const ink::Engine& engine) {
    // Gives null when no scene runs, and also when the running one isn't of this class.
    return dynamic_cast<Scene*>(engine.scene());
}

void Scene::raiseCurtain() {
    constexpr ink::Seconds kTime(0.25);
    auto& curtain = add<ink::ColorLayer>(kCurtain).above(zorder::kToast);
    curtain.run(ink::sequence({ink::fadeOut(kTime), ink::removeSelf()}));
}

bool Scene::removeTutorial() {
    Node* layer = childTagged(kTutorialTag);
    if (layer) layer->remove();
    return layer;
}

bool Scene::acceptsTap() {
    constexpr ink::Seconds kLock(0.15);
    const ink::Seconds now = engine().clock.now();
    // The start value of -1 lets the first tap through at any time. A refused tap doesn't renew
    // the lock: of taps at 0, 0.1 and 0.16 s, the first and third count.
    if (lastTap_.count() >= 0 && now - lastTap_ < kLock) return false;
    lastTap_ = now;
    return true;
}

}  // namespace shanhe

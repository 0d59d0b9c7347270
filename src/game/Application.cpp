/*
 * Leads the game from scene to scene on top of two parts: the World, which stays as long as the
 * Application does, and a Half, which build() makes anew for a restart. The engine calls poll(),
 * which drives the net loop and then carries out a restart that run() has only marked. That way
 * the Half isn't torn down inside the call that asked for it.
 */
#include "game/Application.h"

#include "base/Log.h"
#include "game/LayerList.h"
#include "game/SceneList.h"
#include "ui/Scene.h"
#include "ui/Toast.h"

namespace shanhe {

Application::Half::Half(Application& application, World& world)
    : channel(world.config, world.host),
      texts(world.files, world.settings, channel.setting("language").text("cn")),
      endpoints(world.config, channel, world.accounts.isTest()),
      backStack(application, [&world] { return world.accounts.role(); }),
      game{world.process(), channel, texts, endpoints, servers, backStack, application, layers} {
    addLayers(layers);
    texts.setGlobal("GAMENAME", channel.gameName());
}

Application::Application(const StartOptions& options) : world_(options) {
    build();
    world_.engine.onPoll([this] { poll(); });
}

// Members go in reverse order, half_ before world_, so a scene left to the engine would outlive
// the Game it was made with.
Application::~Application() {
    world_.engine.closeScene();
}

void Application::build() {
    half_ = std::make_unique<Half>(*this, world_);
    world_.desk.serve(half_->game);
}

void Application::start() {
    const auto showTitle = [this] { enterScene("LoginScene", ink::Value::map({{"bFirst", true}})); };
    world_.services.startLibrary(showTitle);
    showTitle();
}

void Application::poll() {
    world_.loop.poll();
    if (!restarting_) return;
    restarting_ = false;
    // The old scene stands on what is about to go.
    world_.engine.closeScene();
    // The Half goes before reload() changes the files and tables it was built on; build() then
    // reads the new ones.
    half_.reset();
    world_.reload();
    build();
    start();
}

void Application::enterScene(const std::string& name, const ink::Value& params) {
    Scene* running = Scene::running(game());
    // With no scene running, an unknown name passes this check and makeScene() throws.
    if (running && !hasScene(name)) {
        ink::log::warning("no scene ", name);
        running->removeTutorial();
        return showErrorWindow(*running, running->text("zanweikaiqi"));
    }
    world_.engine.show([&] { return makeScene(name, game(), params); });
}

bool Application::has(std::string_view scene) const {
    return hasScene(scene);
}

std::string Application::runningName() const {
    const auto* scene = world_.engine.scene();
    return scene ? scene->name() : std::string();
}

ink::Value Application::runningData() const {
    const auto* scene = dynamic_cast<const Scene*>(world_.engine.scene());
    return scene ? scene->getSceneData() : ink::Value();
}

bool Application::showsTutorial() const {
    const auto* scene = world_.engine.scene();
    return scene && scene->childTagged(Scene::kTutorialTag);
}

}  // namespace shanhe

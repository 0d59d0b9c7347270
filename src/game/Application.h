#pragma once

#include <memory>

#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/ServerList.h"
#include "core/Texts.h"
#include "game/World.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// The application: it starts, leads from scene to scene, and restarts in place when an update asks for it. What the
/// process holds, the connection and the player's state among it, lives on through a restart.
class Application : public Scenes {
 public:
    explicit Application(const StartOptions& options);
    ~Application() override;

    /// Begins with the title screen.
    void start();

    void run() override { restarting_ = true; }
    void enterScene(const std::string& name, const ink::Value& params = {}) override;
    std::string runningName() const override;
    ink::Value runningData() const override;
    bool has(std::string_view scene) const override;
    bool showsTutorial() const override;

    Game& game() { return half_->game; }
    World& world() { return world_; }

 private:
    /// What a restart makes anew.
    struct Half {
        Half(Application& application, World& world);

        Channel channel;
        Texts texts;
        Endpoints endpoints;
        ServerList servers;
        SceneStack backStack;
        SubLayers layers;
        Game game;
    };

    void poll();
    void build();

    World world_;
    std::unique_ptr<Half> half_;
    bool restarting_ = false;
};

}  // namespace shanhe

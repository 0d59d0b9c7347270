#pragma once

#include "base/Value.h"
#include "scene/Scene.h"
#include "ui/Screen.h"

namespace shanhe {

/// A screen that the player is in. One runs at a time; `name` is the one by which others enter it.
class Scene : public ink::Scene, public Screen {
 public:
    Scene(Game& game, std::string name);
    /// The one that the player sees, if any yet.
    static Scene* running(const Game& game);
    /// For what may outlive this game, as the answer to a web request: a restart in place makes a new one.
    static Scene* running(const ink::Engine& engine);

    using ink::Scene::text;
    using Screen::text;

    /// What brings this scene back as it is now, handed to a new one; nil when it keeps nothing.
    virtual ink::Value getSceneData() const { return {}; }

    /// Lets the scene appear out of the dark.
    void raiseCurtain();

    /// What the guided tutorial lays over a scene carries this tag.
    static constexpr int kTutorialTag = 66;
    /// Takes the tutorial's layer away; false when there was none.
    virtual bool removeTutorial();

    /// Two buttons can't be tapped at once: true for the first tap, and again 0.15 s after the last that counted.
    bool acceptsTap();

 private:
    ink::Seconds lastTap_{-1};
};

}  // namespace shanhe

#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>

#include "base/Value.h"
#include "core/PushCenter.h"

namespace shanhe {

struct Switches;
class Tutorial;
class TutorialConf;

/// Turns what happens into the running scene's tutorial events: each server message that the scene has handled, and,
/// whenever the scene has nothing left to do, what comes next. It also knows what the tutorial has to wait for.
///
/// Its state outlives the scenes and ends with a new login.
class TeachListener {
 public:
    TeachListener(PushCenter& bus, const Switches& switches, const Tutorial& tutorial, TutorialConf& steps);

    /// Waits for nothing any more and forgets what scenes left behind.
    void init();

    /// The running scene has nothing to do: posts the oldest custom event, else the next step of the tutorial, unless
    /// something has to come first.
    void onIdle(std::string_view runningScene);

    void pushInnerEvent(ink::Value event) const { post(std::move(event), "inner"); }

    /// Left by a scene for a later frame. With a `scenename` it is for that scene only, and lost when another runs.
    void pushCustomEvent(ink::Value event) { customs_.push_back(std::move(event)); }
    bool hasCustomEvent() const { return !customs_.empty(); }

    /// No event until the server has passed this step.
    void waitForComplete(std::string step) { awaitedStep_ = std::move(step); }
    /// No event until this scene runs.
    void waitforScene(std::string name) { awaitedScene_ = std::move(name); }
    void sleep() { sleeps_ = true; }
    void weekup() { sleeps_ = false; }

 private:
    bool mayGoOn(std::string_view runningScene);
    void post(ink::Value event, const char* kind) const;

    PushCenter& bus_;
    const Tutorial& tutorial_;
    TutorialConf& steps_;
    EventListener listener_;
    std::deque<ink::Value> customs_;
    std::optional<std::string> awaitedStep_;
    std::optional<std::string> awaitedScene_;
    bool sleeps_ = false;
};

}  // namespace shanhe

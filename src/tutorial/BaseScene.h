#pragma once

#include <deque>
#include <optional>

#include "core/PushCenter.h"
#include "tutorial/LessonWalk.h"
#include "ui/Scene.h"

namespace shanhe {

/// A scene that the guided tutorial may teach. Events tell it what happened or which lesson comes next; what it teaches
/// for that stands in the lesson book. While a pointer or a dialogue of the tutorial lies over the scene, all waits.
///
/// A subclass with needs of its own overrides the hooks.
class BaseScene : public Scene {
 public:
    enum class Lessons { none, given };

    BaseScene(Game& game, std::string name, Lessons lessons = Lessons::given);

    void pushEvent(ink::Value event) { events_.push_back(std::move(event)); }
    std::optional<ink::Value> popEvent() { return pop(events_); }
    void clearEvent() { events_.clear(); }
    void pushMsg(ink::Value message) { messages_.push_back(std::move(message)); }
    std::optional<ink::Value> popMsg() { return pop(messages_); }
    void clearMsg() { messages_.clear(); }
    bool hasMsg() const { return !messages_.empty(); }

    /// Points the player from the hub to the entry of another scene, and there along `fun`, if given.
    void pushGo2Scene(const std::string& to, const std::string& flag, ink::Value fun = {});
    /// Points at one control after another, for a lesson's flag: a path of go2func().
    void pushGo2Fun(ink::Value path, const std::string& flag);

    /// Leads the player through these steps, after those under way. Where they fail, `flag` rests until the next login.
    void teach(const std::vector<LessonStep>& steps, const std::string& flag = {}) { lesson_.add(flag, steps); }
    bool teaches() const { return lesson_.running(); }
    void endLesson() { lesson_.clear(); }
    /// Tells the server that a lesson was taken. No other begins until it knows.
    void passLesson(const std::string& flag);

    /// Lets the tutorial go on, as far as it is switched on at all, until stop().
    void start();
    void stop() { starting_ = false; }

    /// Makes a node of this scene the one that the tutorial waits for.
    void addTutorial(ink::Node& node) { node.setTag(kTutorialTag); }
    ink::Node* isTutorial() const { return childTagged(kTutorialTag); }
    /// What waited for the layer goes on in this very frame.
    bool removeTutorial() override;

 protected:
    /// A message of the scene's own, queued by pushMsg.
    virtual void onTutMsgHandler(const ink::Value& message);
    /// "newtut" with the next lesson in `tut`, or an event that a screen left for later.
    virtual void onTutEventHandler(const ink::Value& event);
    /// A server message, at once after whoever asked for it or hears it.
    virtual void onEventHook(const ink::Value&) {}

    void onEnter() override;
    void onExit() override { listener_.offAll(); }

 private:
    using Queue = std::deque<ink::Value>;

    static std::optional<ink::Value> pop(Queue& queue);
    void onEvent(const ink::Value& event);
    void loop();
    void carryOut(const ink::Value& message);
    void walk(const ink::Value& message);
    void take(const ink::Value& event);
    /// Until the popups of a new level are closed, no lesson begins but the one that they announce.
    bool tellsOfLevel();

    EventListener listener_;
    Queue messages_;
    Queue events_;
    LessonWalk lesson_{*this};
    bool starting_ = false;
    /// The next words or the next hand come in a moment: no touch counts, since it would lead the player past them.
    bool swallTouch_ = false;
    /// What comes next has been asked for since something of the tutorial lay over the scene.
    bool hasAsked_ = false;
    ink::Timer loop_;
};

}  // namespace shanhe

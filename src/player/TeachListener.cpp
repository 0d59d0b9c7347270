/*
 * Posts tutorial steps on the bus from two sources: server messages, passed on while the tutorial
 * is switched on, and idle moments of a scene. An idle call first checks what is being waited for,
 * then takes a left-over custom event, and only without one asks the list of lessons.
 */
#include "player/TeachListener.h"

#include "core/Events.h"
#include "core/Switches.h"
#include "core/Words.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"

namespace shanhe {

using ink::Value;

TeachListener::TeachListener(PushCenter& bus, const Switches& switches, const Tutorial& tutorial, TutorialConf& steps)
    : bus_(bus), tutorial_(tutorial), steps_(steps), listener_(bus) {
    // Asked anew for every message: each login may turn the tutorial on or off.
    listener_.on(event::kTutorial, [this, &switches](const Value& event) {
        // The handler holds a reference to the switches, so they have to outlive this object.
        if (switches.newTeach) post(event["data"], "socket");
    });
}

void TeachListener::init() {
    customs_.clear();
    awaitedStep_.reset();
    awaitedScene_.reset();
}

void TeachListener::onIdle(std::string_view runningScene) {
    if (!mayGoOn(runningScene)) return;
    if (!customs_.empty()) {
        const Value event = customs_.front();
        // Taken off before the scene is compared, so an event for another scene is dropped and
        // this call posts nothing.
        customs_.pop_front();
        if (!event.has("scenename") || sameName(event["scenename"].str(), runningScene)) pushInnerEvent(event);
    } else if (const TutStep* step = steps_.next()) {
        auto lesson = Value::map({{"name", step->name}, {"scene_name", step->scene_name}});
        pushInnerEvent(Value::map({{"name", "newtut"}}).set("tut", std::move(lesson)));
    }
}

// A step is waited for until its flag is above 0 or it rests; a missing flag counts as 1. Each
// wait is forgotten once met, even during sleep, which is checked last.
bool TeachListener::mayGoOn(std::string_view runningScene) {
    // A step that this account doesn't have would never be passed.
    if (awaitedStep_ && !steps_.rests(*awaitedStep_) && tutorial_.get(*awaitedStep_).value_or(1) <= 0) return false;
    awaitedStep_.reset();
    if (awaitedScene_ && !sameName(*awaitedScene_, runningScene)) return false;
    awaitedScene_.reset();
    return !sleeps_;
}

void TeachListener::post(Value event, const char* kind) const {
    event.set("t", kind);
    bus_.pushEvent(event::kTutorialStep, Value::map({{"name", event::kTutorialStep}, {"data", std::move(event)}}));
}

}  // namespace shanhe

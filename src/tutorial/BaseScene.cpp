/*
 * Drives the tutorial of a scene by a repeating loop that does one thing at a turn: wait for a
 * tagged layer, go on with the lesson, carry out a message, take an event, or ask for what comes
 * next. Events from the bus are queued, except server news, which goes straight to its hook. An
 * event may start a lesson or queue a message, and a message may become a lesson's step. Each turn
 * also decides anew whether touches are swallowed in the meantime.
 */
#include "tutorial/BaseScene.h"

#include <stdexcept>

#include "base/Log.h"
#include "core/Debug.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Switches.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/TeachListener.h"
#include "player/TutorialConf.h"
#include "scene/Engine.h"
#include "tutorial/SearchPath.h"
#include "tutorial/Targets.h"
#include "tutorial/TeachFunc.h"
#include "ui/Dialog.h"

namespace shanhe {

using ink::Value;
using namespace std::chrono_literals;

namespace {

/// A way that began in another scene.
constexpr char kGoOn[] = "EXT_GO2FUN";

}  // namespace

BaseScene::BaseScene(Game& game, std::string name, Lessons lessons)
    : Scene(game, std::move(name)), listener_(game.bus) {
    if (lessons == Lessons::given) start();
}

void BaseScene::onEnter() {
    listener_.on(event::kTutorialStep, [this](const Value& event) { onEvent(event["data"]); });
    for (const char* name : {event::kChannelLogin, event::kChannelLogout, event::kChannelSwitchAccount,
                             event::kChannelPay, event::kChannelExit}) {
        // The name alone: a login brings a token.
        listener_.on(name, [this, name](const Value&) { dumpVerbose(game.switches, name); });
    }
}

void BaseScene::pushGo2Scene(const std::string& to, const std::string& flag, Value fun) {
    pushMsg(Value::map({{"name", "go2scene"}, {"from", name()}, {"to", to}, {"k", flag}}).set("fun", std::move(fun)));
}

void BaseScene::pushGo2Fun(Value path, const std::string& flag) {
    pushMsg(Value::map({{"name", "go2fun"}, {"k", flag}}).set("fun", std::move(path)));
}

bool BaseScene::removeTutorial() {
    // Without a layer to remove there is nothing to go on with. The layer must be off before
    // loop() runs, for loop() would otherwise keep waiting for it.
    if (!Scene::removeTutorial()) return false;
    ink::guarded("the tutorial", [this] { loop(); });
    return true;
}

void BaseScene::start() {
    const Switches& on = game.switches;
    if (!on.newTeach && on.testTutorialByEnterScene.empty() && on.testTutorialLevelUpBySweep == 0) return;
    starting_ = true;
    // stop() leaves the timer running, so a later start() only sets the flag again. Going on from
    // here would add a second touch listener.
    if (loop_.running()) return;
    loop_ = every(0s, [this] { loop(); });
    ink::TouchListener blocker;
    // A layer of the tutorial needs the touches itself, so they are held back only while none is
    // there.
    blocker.began = [this](const ink::Touch&) { return swallTouch_ && !isTutorial(); };
    game.engine.touches.addFirst(*this, 1, std::move(blocker));
}

std::optional<Value> BaseScene::pop(Queue& queue) {
    if (queue.empty()) return {};
    // Moved out before pop_front() destroys the element. An empty queue gives no value, and the
    // loop goes on to its next choice.
    Value first = std::move(queue.front());
    queue.pop_front();
    return first;
}

void BaseScene::onEvent(const Value& event) {
    // Server news doesn't queue up, since a queued event would have to wait while a tutorial layer
    // is open.
    if (event["t"].str() == "socket") {
        if (event["data"].has("sync")) lesson_.lookAgain();
        onEventHook(event);
    } else {
        pushEvent(event);
    }
}

void BaseScene::loop() {
    // Cleared before anything else, so that a stopped tutorial doesn't go on blocking touches. The
    // old value is kept for messages and events that start no lesson.
    const bool wasComing = std::exchange(swallTouch_, false);
    if (!starting_) return;
    if (isTutorial()) {
        // It may go before the next frame.
        swallTouch_ = true;
        hasAsked_ = false;
    } else if (lesson_.running()) {
        swallTouch_ = lesson_.goOn();
    } else if (const auto message = popMsg()) {
        carryOut(*message);
        // What is offered again and again, and not given, takes no touches.
        swallTouch_ = wasComing || lesson_.running();
    } else if (const auto event = popEvent()) {
        take(*event);
        swallTouch_ = wasComing || lesson_.running();
    } else {
        // The first idle turn blocks touches, as an answer may bring the next lesson. The second
        // finds hasAsked_ set and lets them through, until another tutorial layer clears it. The
        // question itself is put on each idle turn.
        swallTouch_ = !std::exchange(hasAsked_, true);
        game.teach.onIdle(name());
    }
}

// A message bound to another scene throws. Names not known here go to the hook, whose base version
// throws too, so a scene that queues its own messages must override it.
void BaseScene::carryOut(const Value& message) {
    const std::string& what = message["name"].str();
    if (message.has("from") && message["from"].str() != name()) throw std::logic_error("将要显示新手引导的场景错误");
    if (sameName(what, "go2fun")) return walk(message);
    if (!sameName(what, "go2scene")) return onTutMsgHandler(message);
    go2scene(*this, message["to"].str(), message["k"].str());
    // Waits until the player has gone there.
    if (message.has("fun"))
        game.teach.pushCustomEvent(
            Value::map({{"name", kGoOn}, {"fun", message["fun"]}, {"k", message["k"]}, {"scenename", message["to"]}}));
}

void BaseScene::walk(const Value& message) {
    // One step, so that whoever closes what a tap has opened is led there again.
    std::vector<Pointer> way;
    const Value& path = message["fun"];
    // The path counts from 1 and ends at the first entry that isn't a tap. Two taps followed by
    // something else give the pointers of those two, and no taps at all start no lesson.
    for (int i = 1; isTap(path[i]); ++i) {
        const auto& more = go2fun(path[i]["name"].str());
        way.insert(way.end(), more.begin(), more.end());
    }
    if (!way.empty()) teach({lesson::lead(std::move(way))}, message["k"].str());
}

// The event is already off the queue. While a level's popup is shown it is dropped here, not kept
// for later.
void BaseScene::take(const Value& event) {
    if (event["name"].str() == kGoOn) return pushGo2Fun(event["fun"], event["k"].text());
    if (!tellsOfLevel()) onTutEventHandler(event);
}

bool BaseScene::tellsOfLevel() {
    if (findShown(*this, "levelPopup")) return true;
    if (!findShown(*this, "featurePopup")) return false;
    for (const Lesson& row : lessonBook()) {
        const std::string flag(row.flag);
        // Only rows bound to a button qualify, and that button must be on the screen: lvlup_4
        // begins when featurePopup/pvp_rank/go is shown and its flag is offered.
        if (row.when.empty() || !game.tutorialconf.offers(flag) || !findShown(*this, row.when)) continue;
        teach(row.steps, flag);
    }
    return true;
}

void BaseScene::onTutEventHandler(const Value& event) {
    if (!sameName(event["name"].str(), "newtut")) return;
    const std::string flag = event["tut"]["name"].text();
    const Lesson* lesson = findLesson(name(), flag);
    // Nobody waits for a lesson that nobody gives.
    if (!lesson && event["tut"]["scene_name"].str() == name()) game.tutorialconf.rest(flag);
    // A row with a button to wait for is left to tellsOfLevel(). Its flag doesn't rest either,
    // since the lesson does exist.
    if (lesson && lesson->when.empty()) teach(lesson->steps, flag);
}

void BaseScene::passLesson(const std::string& flag) {
    game.teach.waitForComplete(flag);
    // Only a failed reply is handled here: the flag then rests.
    game.server.ask(lesson_, "user#settut", Value::map({{"k", flag}}), [this, flag](const Reply& reply) {
        if (!reply) game.tutorialconf.rest(flag);
    });
}

void BaseScene::onTutMsgHandler(const Value&) {
    throw std::logic_error("onTutMsgHandler can not nil");
}

}  // namespace shanhe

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
#include "scene/Engine.h"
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

void BaseScene::pushGo2Scene(const std::string& from, const std::string& to, Value fun) {
    pushMsg(Value::map({{"name", "go2scene"}, {"from", from}, {"to", to}}).set("fun", std::move(fun)));
}

void BaseScene::pushGo2Fun(Value path) {
    pushMsg(Value::map({{"name", "go2fun"}}).set("fun", std::move(path)));
}

bool BaseScene::removeTutorial() {
    if (!Scene::removeTutorial()) return false;
    ink::guarded("the tutorial", [this] { loop(); });
    return true;
}

void BaseScene::start() {
    const Switches& on = game.switches;
    if (!on.newTeach && on.testTutorialByEnterScene.empty() && on.testTutorialLevelUpBySweep == 0) return;
    starting_ = true;
    if (loop_.running()) return;
    loop_ = every(0s, [this] { loop(); });
    ink::TouchListener blocker;
    blocker.began = [this](const ink::Touch&) { return swallTouch_; };
    game.engine.touches.addFirst(*this, 1, std::move(blocker));
}

std::optional<Value> BaseScene::pop(Queue& queue) {
    if (queue.empty()) return {};
    Value first = std::move(queue.front());
    queue.pop_front();
    return first;
}

void BaseScene::onEvent(const Value& event) {
    if (event["t"].str() == "socket") {
        onEventHook(event);
    } else {
        pushEvent(event);
    }
}

void BaseScene::loop() {
    if (!starting_) return;
    swallTouch_ = false;
    if (isTutorial()) return;
    if (const auto message = popMsg()) {
        swallTouch_ = true;
        carryOut(*message);
    } else if (const auto event = popEvent()) {
        take(*event);
    } else {
        game.teach.onIdle(name());
    }
}

void BaseScene::carryOut(const Value& message) {
    const std::string& what = message["name"].str();
    if (message.has("from") && message["from"].str() != name()) throw std::logic_error("将要显示新手引导的场景错误");
    if (sameName(what, "go2fun")) return walk(message["fun"]);
    if (!sameName(what, "go2scene")) return onTutMsgHandler(message);
    go2scene(*this, message["to"].str());
    // Waits until the player has gone there.
    if (message.has("fun"))
        game.teach.pushCustomEvent(
            Value::map({{"name", kGoOn}, {"fun", message["fun"]}, {"scenename", message["to"]}}));
}

void BaseScene::walk(const Value& path) {
    if (path.empty()) return;
    const Value& step = path[1];
    switch (static_cast<Way>(step["op"].toInt())) {
        case Way::back:
        case Way::idle:
        case Way::click: {
            auto rest = Value::list();
            path.each([&](const Value::Key& place, const Value& later) {
                if (place.number() > 1) rest.add(later);
            });
            pushGo2Fun(std::move(rest));
            return go2fun(*this, step["name"].str());
        }
        case Way::popScene:
            if (path.size() < 2) throw std::logic_error("下一个场景不能为nil");
            return;
        case Way::none:
        case Way::enterScene: return;
    }
}

void BaseScene::take(const Value& event) {
    if (event["name"].str() == kGoOn) return pushGo2Fun(event["fun"]);
    onTutEventHandler(event);
}

void BaseScene::onTutMsgHandler(const Value&) {
    throw std::logic_error("onTutMsgHandler can not nil");
}

}  // namespace shanhe

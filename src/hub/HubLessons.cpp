#include <stdexcept>

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Words.h"
#include "hub/MainScene.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"
#include "tutorial/SearchPath.h"
#include "tutorial/TeachFunc.h"

// The guided tutorial's way from the hub to the scenes that teach.

namespace shanhe {

using ink::Value;

void MainScene::onTutEventHandler(const Value& event) {
    if (!sameName(event["name"].str(), "newtut")) return;
    const std::string flag = event["tut"]["name"].text(), scene = event["tut"]["scene_name"].text();
    // Nobody is led to what the server doesn't offer yet.
    if (!game.scenes.has(scene)) return game.tutorialconf.rest(flag);
    if (scene != name()) {
        if (!cango2scene(name(), scene)) throw std::logic_error("没有找到从主场景进入到另外一个场景的入口");
        const std::string fun = event["tut"]["fun"].text();
        pushGo2Scene(scene, flag, fun.empty() ? Value() : go2func(scene, "", scene, fun));
    } else if (flag == "maintask") {
        pushGo2Fun(go2func(name(), "", name(), "tomaintask"), flag);
    } else if (flag == "maintaskreqfuben" || flag == "maintask1") {
        pushGo2Fun(go2func(name(), "", name(), "tomaintask1"), flag);
    } else {
        BaseScene::onTutEventHandler(event);
    }
}

void MainScene::onEventHook(const Value& message) {
    // Also a later renaming is told so; only the first one has the tutorial's dialog.
    const Node* dialog = isTutorial();
    const bool isNamed = message["name"].str() == "user#changname" && game.tutorial.ispass("rename");
    if (isNamed && dialog && dialog->name() == kNamingDialog) removeTutorial();
}

}  // namespace shanhe

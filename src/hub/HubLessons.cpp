#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Words.h"
#include "hub/MainScene.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "tutorial/Dialogue.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"

// The guided tutorial's steps in the hub, and the way from here to those of other scenes.

namespace shanhe {
namespace {

constexpr char kNewStep[] = "newtut";

/// Taps that lead to the first main task.
Value wayToMainTask(const char* target) {
    const auto click = [](const char* name) {
        return Value::map({{"name", name}, {"op", static_cast<int>(BaseScene::Way::click)}});
    };
    return Value::list({click("maintask"), click(target)});
}

struct Line {
    const char* text;
    const char* voice;
    int speaker = 38;
};

/// What the new lord hears once he has a name; the last line is his own.
constexpr Line kIntroduction[] = {{"tut_out_01", "XS_Jieshao1"},
                                  {"tut_out_02", "XS_Jieshao2"},
                                  {"WangYun_1", "WangYun_1", 52},
                                  {"WangYun_2", "WangYun_2", 52},
                                  {"tut_out_1_2", "", 0}};

void introduce(BaseScene& hub, std::size_t number) {
    if (number == std::size(kIntroduction)) return;
    Game& game = hub.game;
    const Line& line = kIntroduction[number];
    const bool male = game.rules.card.conf(game.user.avatar).gender == "male";
    const char* voice = line.speaker ? line.voice : male ? "LordMale" : "LordFemale";
    hub.addTutorial(dialogueBeginner(game, {.text = hub.text(line.text),
                                            .roleID = line.speaker,
                                            .rit = line.speaker == 0,
                                            .sound = game.sounds.teach(voice),
                                            .callback = [&hub, number] { introduce(hub, number + 1); }}));
}

}  // namespace

void MainScene::onTutEventHandler(const Value& event) {
    if (!sameName(event["name"].str(), kNewStep)) return;
    const std::string step = event["tut"]["name"].text(), scene = event["tut"]["scene_name"].text();
    if (scene != name()) {
        pushGo2Scene(name(), scene, event["tut"]["fun"]);
    } else if (step == "rename" || step == "bianshen") {
        pushMsg(Value::map({{"name", kNewStep}, {"tutname", step}}));
    } else if (step == "maintask") {
        pushGo2Fun(wayToMainTask("tomaintask"));
    } else if (step == "maintaskreqfuben" || step == "maintask1") {
        pushGo2Fun(wayToMainTask("tomaintask1"));
    }
}

void MainScene::onTutMsgHandler(const Value& message) {
    if (message["tutname"].str() == "rename") renameFunc(*this);
    if (message["tutname"].str() == "bianshen") go2fun_bianshen(*this);
}

void MainScene::onEventHook(const Value& message) {
    // Also a later renaming is told so; only the first one has the tutorial's dialog.
    Node* dialog = isTutorial();
    if (message["name"].str() != "user#changname" || !game.tutorial.ispass("rename") || !dialog ||
        dialog->name() != kNamingDialog)
        return;
    dialog->remove();
    introduce(*this, 0);
}

}  // namespace shanhe

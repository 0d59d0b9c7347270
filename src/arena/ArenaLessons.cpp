#include "arena/ArenaScene.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/TeachListener.h"
#include "tutorial/Dialogue.h"
#include "tutorial/TeachFunc.h"

// The guided tutorial's lessons on the three ways to fight. Each leads through its door, tells what lies behind it, and
// points at the way into a match.

namespace shanhe {
namespace {

struct Lesson {
    const char* flag;
    ArenaScene::Mode mode;
    /// What the adviser says at the door.
    const char* door;
    const char* words;
    const char* voice;
    /// The button in the mode's page.
    const char* fight;
};

constexpr Lesson kLessons[] = {
    {"lvlup_4", ArenaScene::kRanked, "", "tut_out_33", "XS_Paiweisaijl", "start"},
    {"lvlup_7", ArenaScene::kSparring, "", "tut_out_24", "XS_Suijikp", "fight"},
    {"lvlup_9", ArenaScene::kChampionship, "tut_out_23_2", "tut_out_35", "XS_Jifensai", "fight"},
};

const Lesson* lessonOf(const Value& flag) {
    const auto* found =
        std::ranges::find_if(kLessons, [&](const Lesson& one) { return sameName(one.flag, flag.str()); });
    return found == std::end(kLessons) ? nullptr : found;
}

void pointAtNode(BaseScene& scene, const Node& target, const char* words = "") {
    const Rect box = target.boxOnScreen();
    auto look = NpcTeachLayer::Look::at(box.center(), box.size());
    if (*words) {
        look.adviser = NpcTeachLayer::Adviser::left;
        look.chat = scene.text(words);
    }
    pointAt(scene, std::move(look));
}

}  // namespace

void ArenaScene::onTutEventHandler(const Value& event) {
    const Value& step = event["tut"];
    // What can't begin now is offered again.
    if (!sameName(event["name"].str(), "newtut") || !sameName(step["scene_name"].str(), name()) || panel_) return;
    const Lesson* lesson = lessonOf(step["name"]);
    if (!lesson || !doors_[lesson->mode] || !doors_[lesson->mode]->enabled()) return;
    for (const char* part : {"door", "page"})
        pushMsg(Value::map({{"name", "newtut"}, {"tutname", lesson->flag}, {"sub_name", part}}));
}

void ArenaScene::onTutMsgHandler(const Value& message) {
    const Lesson* lesson = lessonOf(message["tutname"]);
    if (!lesson) return;
    if (message["sub_name"].str() == "door") return pointAtNode(*this, *doors_[lesson->mode], lesson->door);
    // Its page was refused.
    if (!panel_) return;
    const Node* fight = panel_->child(lesson->fight);
    const auto learnt = [this, lesson] {
        game.server.send("user#settut", Value::map({{"k", lesson->flag}}));
        game.teach.waitForComplete(lesson->flag);
        removeTutorial();
        const Node* button = panel_ ? panel_->child(lesson->fight) : nullptr;
        if (button) pointAtNode(*this, *button);
    };
    addTutorial(dialogueBeginner(game, {.text = text(fight ? lesson->words : "tut_out_14"),
                                        .sound = game.sounds.teach(fight ? lesson->voice : "XS_Baqiangsai"),
                                        .callback = learnt}));
}

}  // namespace shanhe

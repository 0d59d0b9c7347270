/*
 * Finds the scene for a task's code and enters it, with a parameter where one part of the scene is
 * meant. goToMedal() turns a medal into such a code and then takes the same path.
 */
#include "tasks/TaskWays.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Switches.h"
#include "player/Tutorial.h"
#include "ui/Screen.h"
#include "ui/Toast.h"

namespace shanhe {
namespace {

struct Way {
    std::string_view code;
    const char* scene;
    /// Which part of the scene to open.
    const char* param = "";
    // Handed to the scene only if `param` is not empty.
    int value = 0;
};
constexpr Way kWays[] = {
    {"fuben", "MissionScene"},
    {"jyfuben", "MissionScene", "idxMission", 2},
    {"bangfuben", "ArmyGroupScene"},
    {"lingtili", "AdventureScene", "fightheader", 1},
    {"zhengshoucoin", "AdventureScene", "fightheader", 2},
    {"zhengshoujianghun", "AdventureScene", "fightheader", 2},
    {"yunyou", "AdventureScene", "fightheader", 3},
    {"tt", "AdventureScene", "fightheader", 4},
    {"huarong", "AdventureScene", "fightheader", 5},
    {"storerndcard1", "StoreScene"},
    {"storerndcard5", "StoreScene"},
    {"storerndskill1", "StoreScene"},
    {"storerndskill5", "StoreScene"},
    {"paiweisai", "ArenaScene"},
    {"guanjun", "ArenaScene"},
    {"qiecuo", "ArenaScene"},
};

/// A medal is earned where the daily task of this code is done.
constexpr std::string_view kMedals[] = {
    "fuben",   "fuben", "storerndcard1", "storerndcard1", "storerndcard1", "storerndcard1", "",
    "huarong", "tt",    "paiweisai",     "fuben",         "fuben",         "paiweisai",     "paiweisai"};

}  // namespace

void goToTask(Screen& asker, std::string_view code) {
    const Game& game = asker.game;
    const auto* way = std::ranges::find(kWays, code, &Way::code);
    // This code also needs "fuben_2_2" to be recorded with 0 or more. A missing record counts as
    // -1 and keeps it closed, unless the switch skips the check. It then gets the same message as
    // an unknown code.
    const bool eliteClosed =
        code == "jyfuben" && game.tutorial.get("fuben_2_2").value_or(-1) < 0 && !game.switches.skipCheckFunc;
    if (way == std::end(kWays) || eliteClosed) return showErrorWindow(asker, asker.text("zanweikaiqi"));
    auto params = ink::Value::map();
    if (*way->param) params.set(way->param, way->value);
    asker.game.scenes.enterScene(way->scene, params);
}

bool goToMedal(Screen& asker, int medal) {
    // Medals count from 1 to 14: medal 9 reads kMedals[8], "tt", and so opens AdventureScene with
    // `fightheader` 4. Medal 7 has no code.
    const std::string_view code = kMedals[medal - 1];
    if (code.empty()) return false;
    goToTask(asker, code);
    // True means that the medal has a code, even if goToTask() only showed its message.
    return true;
}

}  // namespace shanhe

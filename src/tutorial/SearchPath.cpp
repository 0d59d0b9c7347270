/*
 * Works out ways through the game from two fixed tables: one tells which scenes a single button
 * joins, the other which controls open which inside a scene. go2func() looks up both controls in
 * their trees, drops what the two ways share or puts the change of scene between them, and returns
 * the steps as a list of values. cango2scene() reads the table of scenes alone, and fixScenePath()
 * just cuts a given list.
 */
#include "tutorial/SearchPath.h"

#include <algorithm>
#include <stdexcept>

#include "core/Words.h"

namespace shanhe {

using ink::Value;

namespace {

struct ScenePath {
    std::string_view from;
    std::vector<std::string_view> to;
};

const std::vector<ScenePath>& scenePaths() {
    // Shared by most rows, and so it also names scenes whose own row uses it: CardScene leads to
    // CardScene here. cango2scene() rules that out.
    static const std::vector<std::string_view> drawer{"ForcesScene", "CardScene", "EquipmentScene", "SkillScene",
                                                      "HeroSkillScene"};
    static const std::vector<ScenePath> paths{
        {"MainScene",
         {"ForcesScene", "CardScene", "EquipmentScene", "SkillScene", "HeroSkillScene", "ArmyGroupScene", "StoreScene",
          "ArenaScene", "MissionScene", "AdventureScene"}},
        {"StoreScene", drawer},
        {"ForcesScene", drawer},
        {"ArenaScene", drawer},
        {"CardScene", drawer},
        {"MissionScene", drawer},
        {"ArmyGroupScene", drawer},
        {"AdventureScene", drawer},
        {"HeroSkillScene", drawer},
        {"SkillScene", {"CardScene", "EquipmentScene", "SkillScene", "HeroSkillScene"}},
    };
    return paths;
}

/// A control, and those that it opens.
struct Control {
    std::string_view name;
    // This counts when the way leads out of the scene; for ways into or within a scene go2func()
    // puts click in its place.
    PathOp op;
    std::vector<Control> opens{};
};

struct ControlTree {
    std::string_view scene;
    /// How the scene is left.
    PathOp leaves;
    std::vector<Control> controls{};
};

const std::vector<ControlTree>& controlTrees() {
    using enum PathOp;
    static const std::vector<ControlTree> trees{
        {"MainScene",
         none,
         {{"tut_fuben", click, {{"tut_1", click}, {"tut_2", click}, {"tut_3", click}, {"tut_4", click}}},
          {"maintask", click, {{"tomaintask", click}, {"tomaintask1", click}}}}},
        {"StoreScene",
         popScene,
         {{"sangumaolu", idle},
          {"jinnangmiaoji", idle},
          {"guoshiwushuang", back},
          {"a", back, {{"b", back, {{"c", back}}}}}}},
        {"MissionScene", click, {{"dg", click}}},
        {"ArenaScene", none, {{"pvp_train", click}, {"pvp_rank", click}, {"pvp_score", click}, {"pvp_final", click}}},
        {"ForcesScene", click},
        {"ArmyGroupScene", click},
        {"AdventureScene", click},
        {"CardScene", click},
    };
    return trees;
}

// The reference points into the static table and stays valid. An unknown scene throws, while an
// unknown control merely gives an empty way in pathTo().
const ControlTree& treeOf(std::string_view scene) {
    const auto found =
        std::ranges::find_if(controlTrees(), [&](const ControlTree& tree) { return sameName(tree.scene, scene); });
    if (found == controlTrees().end()) throw std::out_of_range("no controls of " + std::string(scene));
    return *found;
}

struct Step {
    std::string_view name;
    PathOp op;
};
using Steps = std::vector<Step>;

/// From the top down to the control; empty when it isn't there.
Steps pathTo(const std::vector<Control>& controls, std::string_view name) {
    for (const Control& control : controls) {
        // The whole level is looked through before anything below it, so a name near the top wins
        // over the same name further down. A hit has at least one step, which lets an empty result
        // mean "not here".
        if (sameName(control.name, name)) return {{control.name, control.op}};
    }
    for (const Control& control : controls) {
        Steps below = pathTo(control.opens, name);
        if (below.empty()) continue;
        below.insert(below.begin(), {control.name, control.op});
        return below;
    }
    return {};
}

/// What the ways have in common is neither left nor entered again.
Steps between(const Steps& from, const Steps& to) {
    // From tut_1 to tut_3 the ways are tut_fuben, tut_1 and tut_fuben, tut_3. They agree at the
    // first place, so split is 1 and what remains is tut_1, tut_3.
    std::size_t split = 0;
    for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i) {
        if (from[i].name == to[i].name) split = i + 1;
    }
    Steps way(from.begin() + static_cast<std::ptrdiff_t>(split), from.end());
    way.insert(way.end(), to.begin() + static_cast<std::ptrdiff_t>(split), to.end());
    return way;
}

// The op is stored as its number, which isTap() turns back into a PathOp; a reader of the list
// depends on the order of that enum.
Value asValue(const Steps& steps) {
    auto path = Value::list();
    for (const Step& step : steps)
        path.add(Value::map({{"name", std::string(step.name)}, {"op", static_cast<int>(step.op)}}));
    return path;
}

Steps clicked(Steps steps) {
    for (Step& step : steps) step.op = PathOp::click;
    return steps;
}

}  // namespace

// The row is looked up first, so an unknown start throws even when both names are the same. An
// unknown goal gives false.
bool cango2scene(std::string_view from, std::string_view to) {
    const auto rowOf = [](std::string_view scene) {
        return std::ranges::find_if(scenePaths(), [&](const ScenePath& row) { return sameName(row.from, scene); });
    };
    const auto row = rowOf(from);
    if (row == scenePaths().end()) throw std::out_of_range("当前场景的数据找不到");
    return !sameName(from, to) &&
           std::ranges::any_of(row->to, [&](std::string_view scene) { return sameName(scene, to); });
}

// From b in StoreScene to tut_1 in MainScene: a and b with back, StoreScene with popScene,
// MainScene with enterScene, then tut_fuben and tut_1 with click. If fun1 isn't found, the way
// ends on entering the scene.
Value go2func(std::string_view scene0, std::string_view fun0, std::string_view scene1, std::string_view fun1) {
    const ControlTree& from = treeOf(scene0);
    const Steps start = pathTo(from.controls, fun0);
    if (sameName(scene0, scene1)) {
        if (sameName(fun0, fun1)) return Value::list();
        return asValue(clicked(between(start, pathTo(from.controls, fun1))));
    }
    const ControlTree& to = treeOf(scene1);
    Steps way = start;
    way.push_back({from.scene, from.leaves});
    way.push_back({to.scene, PathOp::enterScene});
    const Steps end = clicked(pathTo(to.controls, fun1));
    way.insert(way.end(), end.begin(), end.end());
    return asValue(way);
}

// The other three are no taps: none, and the two steps that stand for the change of scene itself.
bool isTap(const Value& step) {
    const auto op = static_cast<PathOp>(step["op"].toInt());
    return op == PathOp::back || op == PathOp::idle || op == PathOp::click;
}

std::vector<std::string> fixScenePath(const std::vector<std::string>& path, std::string_view curscene) {
    // Searched from the end, so the last visit counts if a scene comes twice. base() lies just
    // behind the scene found, which therefore drops out: in B, the way A, B, C becomes C, and in C
    // nothing is left. Somebody who is off the way gets all of it.
    const auto here = std::find(path.rbegin(), path.rend(), curscene);
    return here == path.rend() ? path : std::vector<std::string>(here.base(), path.end());
}

}  // namespace shanhe

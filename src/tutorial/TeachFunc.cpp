/*
 * Holds the tutorial's shared steps: pointing from the hub at another scene's entry, looking up
 * what to point at for a named control, asking for a name, and offering the transformation battle.
 * Two fixed tables turn names into pointers, which the scene's own teach() then shows. The dialog
 * and the pointer made here are also registered with the scene through addTutorial. Whether the
 * battle was already offered is kept in the settings, where both ways of offering it meet.
 */
#include "tutorial/TeachFunc.h"

#include <array>
#include <stdexcept>

#include "base/Log.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "files/UserSettings.h"
#include "net/ServerLink.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "tutorial/BaseScene.h"
#include "tutorial/ClipRectLayer.h"
#include "tutorial/Dialogue.h"
#include "tutorial/NpcTeachLayer.h"
#include "ui/Ui.h"
#include "ways/FeaturePopup.h"
#include "widgets/RenameLayer.h"

namespace shanhe {
namespace {

/// The hub's ways into the other scenes.
constexpr std::pair<std::string_view, const char*> kEntries[] = {
    {"ArenaScene", "zhuchangjing_jjdz"},   {"AdventureScene", "zhuchangjing_qy"},
    {"MissionScene", "zhuchangjing_fb"},   {"StoreScene", "store"},
    {"ForcesScene", "zhuchangjing_dw"},    {"CardScene", "zhuchangjing_kp"},
    {"SkillScene", "zhuchangjing_jn"},     {"HeroSkillScene", "zhuchangjing_zgj"},
    {"ArmyGroupScene", "zhuchangjing_gh"},
};

struct Target {
    std::string_view name;
    std::vector<Pointer> way;
};
/// The main tasks' first button claims a reward, if there is any.
const std::vector<Target>& targets() {
    // Built at the first call and kept from then on, so the references that go2fun hands out stay
    // valid.
    static const std::vector<Target> targets{
        {"maintask", {{"zhuchangjing_zxrw"}}},
        {"tomaintask",
         {{"mainTasks/go", "zhuxianrwms", "XS_Zhuxian"}, {"mainTasks/claim", "zhuxianrwms", "XS_Zhuxian"}}},
        {"tomaintask1", {{"mainTasks/go"}, {"mainTasks/claim"}}},
    };
    return targets;
}

constexpr char kTransformation[] = "bianshen";

std::string seenKey(const Game& game) {
    // The user's id is part of the key, so players who share a device are told separately.
    return join(game.user.userid, "teach_chakanbianshen");
}

void showTransformation(BaseScene& scene) {
    Game& game = scene.game;
    // Marked as seen on both ways here, so offerTransformation stays silent after go2fun_bianshen
    // too.
    game.settings.set(seenKey(game), true);
    globalPopOpenFunc(game, scene, {"transform", scene.text("tutor0-4")}).above(zorder::kPopup - 1);
    // The path names a button of the popup that was opened just above.
    scene.teach({lesson::pointAt("featurePopup/go", "tut_out_43")}, kTransformation);
}

}  // namespace

NpcTeachLayer& pointAt(BaseScene& scene, NpcTeachLayer::Look look) {
    auto& layer = scene.add<NpcTeachLayer>(scene.game, std::move(look));
    layer.above(zorder::tutorial::kTopLayer).named("pointer");
    scene.addTutorial(layer);
    return layer;
}

void go2scene(BaseScene& scene, std::string_view to, const std::string& flag) {
    const auto* entry = std::ranges::find(kEntries, to, [](const auto& row) { return row.first; });
    // Both conditions fail quietly: another scene than the hub, or a name without a row, starts no
    // lesson.
    if (scene.name() == "MainScene" && entry != std::end(kEntries)) scene.teach({lesson::pointAt(entry->second)}, flag);
}

const std::vector<Pointer>& go2fun(std::string_view name) {
    const auto target = std::ranges::find(targets(), name, &Target::name);
    if (target == targets().end()) throw std::out_of_range(join("teachFuncManager.go2fun_", name));
    return target->way;
}

void renameFunc(BaseScene& scene) {
    constexpr Size kHole{480, 270};
    auto& dialog = scene.add<RenameLayer>(scene.game, RenameLayer::Price::hidden);
    dialog.above(20).named(kNamingDialog);
    const Vec2 middle = scene.box().center();
    // The opening is 480 by 270, so these offsets put its centre at 3, -2 from the middle of the
    // scene.
    dialog.add<ClipRectLayer>(scene.game, Rect{middle.x - 237, middle.y - 137, kHole.width, kHole.height});
    scene.addTutorial(dialog);
}

void go2fun_bianshen(BaseScene& scene) {
    // Sent before the check, so the server hears of it even when the battle isn't open yet.
    scene.game.server.send("user#settut", Value::map({{"k", kTransformation}}));
    if (!scene.game.tutorial.isopen(kTransformation)) return;
    // The hand that follows is this lesson's, so that it isn't given twice while the battle is asked for.
    scene.endLesson();
    showTransformation(scene);
}

void offerTransformation(BaseScene& scene) {
    const Game& game = scene.game;
    // Unlike go2fun_bianshen, this asks for the flag first and leaves a running lesson alone.
    if (!game.settings.flag(seenKey(game)) && game.tutorial.isopen(kTransformation)) showTransformation(scene);
}

}  // namespace shanhe

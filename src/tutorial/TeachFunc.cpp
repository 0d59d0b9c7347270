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
#include "ui/FeaturePopup.h"
#include "ui/Ui.h"
#include "widgets/RenameLayer.h"

namespace shanhe {
namespace {

using Look = NpcTeachLayer::Look;

/// The large buttons of the hub, from the screen's centre.
constexpr std::pair<std::string_view, Vec2> kHubButtons[] = {
    {"ArenaScene", {-207, -5}}, {"AdventureScene", {295, 52}}, {"MissionScene", {292, -132}}};
/// What stands in its bottom bar, from the left.
constexpr std::string_view kHubBar[] = {"ForcesScene",    "CardScene", "SkillScene",
                                        "HeroSkillScene", "",          "ArmyGroupScene"};

void pointAtMainTask(BaseScene& scene) {
    scene.engine().sound.stopEffects();
    setMusicBehindVoice(scene.game, false);
    pointAt(scene, Look::at({60, scene.size().height - 265}, {166, 166}));
}

Look firstTask(const BaseScene& scene) {
    return Look::at(scene.box().center() + Vec2{284, 141}, {176, 176});
}

void pointAtFirstTask(BaseScene& scene) {
    Game& game = scene.game;
    Look look = firstTask(scene);
    look.adviser = NpcTeachLayer::Adviser::left;
    look.chat = scene.text("zhuxianrwms");
    pointAt(scene, std::move(look));
    setMusicBehindVoice(game, true);
    // The pointer has silenced every other effect.
    game.engine.sound.play(game.sounds.teach("XS_Zhuxian"));
}

constexpr std::pair<std::string_view, void (*)(BaseScene&)> kTargets[] = {
    {"maintask", pointAtMainTask},
    {"tomaintask", pointAtFirstTask},
    {"tomaintask1", [](BaseScene& scene) { pointAt(scene, firstTask(scene)); }},
};

}  // namespace

NpcTeachLayer& pointAt(BaseScene& scene, Look look) {
    auto& layer = scene.add<NpcTeachLayer>(scene.game, std::move(look));
    layer.above(zorder::tutorial::kTopLayer).named("pointer");
    scene.addTutorial(layer);
    return layer;
}

void go2scene(BaseScene& scene, std::string_view to) {
    if (scene.name() != "MainScene") return;
    constexpr Size kLarge{200, 230}, kCell{100, 50};
    const float width = scene.size().width;
    if (to == "StoreScene") {
        pointAt(scene, Look::at({width - 70, 50}, kLarge));
        return;
    }
    for (const auto& [name, place] : kHubButtons) {
        if (name == to) pointAt(scene, Look::at(scene.box().center() + place, kLarge));
    }
    for (std::size_t slot = 0; slot < std::size(kHubBar); ++slot) {
        if (kHubBar[slot] != to) continue;
        Look look = Look::at({20 + (width - 150) / 7 * (static_cast<float>(slot) + 0.5f), 25}, kCell);
        look.turned = true;
        pointAt(scene, std::move(look));
    }
}

void go2fun(BaseScene& scene, std::string_view name) {
    const auto target = std::ranges::find(kTargets, name, [](const auto& row) { return row.first; });
    if (target == std::end(kTargets)) throw std::out_of_range(join("teachFuncManager.go2fun_", name));
    target->second(scene);
}

void renameFunc(BaseScene& scene) {
    constexpr Size kHole{480, 270};
    auto& dialog = scene.add<RenameLayer>(scene.game, RenameLayer::Price::hidden);
    dialog.above(20).named(kNamingDialog);
    const Vec2 middle = scene.box().center();
    dialog.add<ClipRectLayer>(scene.game, Rect{middle.x - 237, middle.y - 137, kHole.width, kHole.height});
    scene.addTutorial(dialog);
}

void go2fun_bianshen(BaseScene& scene) {
    scene.game.server.send("user#settut", Value::map({{"k", "bianshen"}}));
    offerTransformation(scene);
}

void offerTransformation(BaseScene& scene) {
    Game& game = scene.game;
    const std::string seen = join(game.user.userid, "teach_chakanbianshen");
    if (game.settings.flag(seen) || !game.tutorial.isopen("bianshen")) return;
    game.settings.set(seen, true);
    globalPopOpenFunc(game, scene, {"transform", scene.text("tutor0-4")}).above(zorder::kPopup - 1);
    lvlup_gofor(scene, "tut_out_43");
}

void clickEmpty(BaseScene& scene) {
    pointAt(scene, {.hole = scene.box()});
}

void tutBack(BaseScene& scene, std::string_view textKey) {
    Look look = Look::at(backPos(scene.size()), {70, 70});
    look.adviser = NpcTeachLayer::Adviser::right;
    look.chat = scene.text(textKey);
    pointAt(scene, std::move(look));
}

void go2fun_card(BaseScene& scene) {
    pointAt(scene, Look::at({scene.size().width - 50, scene.box().center().y + 70}, {76, 76}));
}

void go2fun_force(BaseScene& scene, std::string_view textKey) {
    Look look = Look::at({scene.size().width - 50, scene.box().center().y + 160}, {76, 76});
    if (textKey.empty()) {
        pointAt(scene, std::move(look));
        return;
    }
    look.adviser = NpcTeachLayer::Adviser::left;
    look.chat = scene.text(textKey);
    pointAt(scene, std::move(look));
    setMusicBehindVoice(scene.game, true);
    scene.engine().sound.play(scene.game.sounds.teach("XS_Zhugongjipd"));
}

void lvlup_gofor(BaseScene& scene, std::string_view textKey) {
    Look look = Look::at(scene.box().center() + Vec2{144, -20}, {102, 50});
    look.adviser = NpcTeachLayer::Adviser::left;
    look.chat = scene.text(textKey);
    pointAt(scene, std::move(look));
}

}  // namespace shanhe

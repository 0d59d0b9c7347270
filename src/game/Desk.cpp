/*
 * Turns what the server connection reports or asks for into dialogs, signs and scene changes.
 * serve() has to come before the other calls, since they work through the Game it stores. The
 * scene is looked up afresh in each call that shows something on it, and toast(), alert() and
 * ask() do nothing while there is none. Calls that leave the scene or the game are handed on to
 * the scenes, the back stack or the platform.
 */
#include "game/Desk.h"

#include "base/Log.h"
#include "channels/ChannelServices.h"
#include "channels/Platform.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/Texts.h"
#include "core/Version.h"
#include "net/ServerLink.h"
#include "player/TeachListener.h"
#include "player/TutorialConf.h"
#include "scene/Engine.h"
#include "ui/Dialog.h"
#include "ui/Scene.h"
#include "ui/Session.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "ways/Fight.h"
#include "widgets/PlayerSheet.h"
#include "widgets/RewardPopup.h"

namespace shanhe {

void Desk::serve(Game& game) {
    game_ = &game;
    // Kept as a string because version() hands out a reference; serving again after a restart
    // picks up the version an update brought.
    version_ = getCurVersion(game.files);
}

const Channel& Desk::channel() const {
    return game_->channel;
}
const Texts& Desk::texts() const {
    return game_->texts;
}
Size Desk::screen() const {
    return game_->engine.screen();
}

void Desk::toast(const std::string& words, int order, std::function<void()> after) {
    if (auto* scene = Scene::running(*game_)) showErrorWindow(*scene, words, std::move(after), {.order = order});
}

void Desk::alert(const std::string& words) {
    if (auto* scene = Scene::running(*game_)) createAlertlayer(*scene, words);
}

void Desk::ask(const std::string& words, std::function<void(bool)> answer) {
    auto* scene = Scene::running(*game_);
    // Whoever asks again is answered by the question that still lies there.
    if (!scene || scene->child(words)) return;
    // The words double as the node's name, by which the check above finds an open question. Two
    // questions with different words can therefore lie there together. Whatever is answered other
    // than ok counts as false.
    showConfirmLayer(*scene, words, [answer](Answer given) { answer(given == Answer::ok); }).named(words);
}

void Desk::showConnectionLost(const std::string& why) {
    auto* scene = Scene::running(*game_);
    // While the first dialog is still there, a second report changes nothing, not even its words.
    if (!scene || connectionLost_) return;
    connectionLost_ = Ref<Node>(createSureOrCancellayer(*scene, why, [game = game_](Answer) { logout(*game); }));
}

void Desk::showWeakNetwork(bool weak) {
    constexpr char kName[] = "weakNetwork";
    Node* scene = game_->engine.scene();
    if (!scene) return;
    Node* icon = scene->child(kName);
    // Only a change acts: weak without a sign adds one, not weak with a sign removes it. Repeated
    // reports leave the sign and its blinking alone.
    if (weak && !icon) {
        auto& sign =
            scene->add<Sprite>("weak_network.png").at(scene->box().center()).above(zorder::kToast).named(kName);
        // Starts invisible so that the first fade-in has something to do; one blink takes a
        // second.
        sign.faded(0).run(forever(sequence({fadeIn(0.5s), fadeOut(0.5s)})));
    } else if (!weak && icon) {
        icon->remove();
    }
}

bool Desk::showsTutorial() const {
    return game_->scenes.showsTutorial();
}

void Desk::restartTutorial() {
    game_->tutorialconf.init();
    game_->teach.init();
}
void Desk::showPlayer(const Value& uinfo) {
    // Of two taps on a name one is enough. The name may stand in any window.
    auto* scene = Scene::running(*game_);
    if (scene && !scene->child("playerSheet")) scene->add<PlayerSheet>(*game_, uinfo).above(zorder::kPopup);
}
void Desk::showRewards(const Value& bonus) {
    getRewardBigEffect(*game_, rewardsFrom(bonus));
}

void Desk::openScene(const std::string& name, const Value& params) {
    game_->backStack.leaveFor(name, params);
}

void Desk::startFight(const Value& message, const std::string& from) {
    goFight(*game_, message, from);
}

void Desk::restart() {
    game_->server.disconnect();
    // run() only sets a mark, so this returns to the caller first and the restart follows in the
    // application's next poll().
    game_->scenes.run();
}

void Desk::showTitle(Seconds delay) {
    const auto leave = [game = game_] {
        game->server.disconnect();
        game->scenes.enterScene("LoginScene", Value::map({{"bSkipMp4", true}}));
    };
    Node* scene = game_->engine.scene();
    // Without a scene there is nothing to hang the timer on, so even a delay of two seconds leaves
    // at once. The cast gives both branches the type void.
    delay > Seconds::zero() && scene ? static_cast<void>(scene->after(delay, leave)) : leave();
}

void Desk::exitGame() {
    game_->platform.exitGame();
}

void Desk::reportTutorialStep(const std::string& step) {
    game_->services.reportEvent("新手教学", Value::map({{"key", step}}));
}

void Desk::reportRoleCreated() {
    game_->services.reportRoleCreated();
}
void Desk::reportProgress() {
    game_->services.reportProgress();
}

}  // namespace shanhe

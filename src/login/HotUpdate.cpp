/*
 * Drives an Updater by polling it and turns each of its reports into what the player sees or what
 * happens next. run queues the caller and starts a check; onReport then goes on to the callers,
 * starts the scenes again, shows a progress screen or puts a question. Refusing any question ends
 * the program.
 */
#include "login/HotUpdate.h"

#include <utility>

#include "channels/Platform.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Scenes.h"
#include "login/UpdateScreen.h"
#include "scene/Engine.h"
#include "ui/Dialog.h"

namespace shanhe {

HotUpdate::HotUpdate(Game& game)
    : Layer(game),
      updater_(game.http, game.files, game.engine.clock,
               {game.host.installedManifest, [&game] { return currentNetwork(game.config); }},
               [this](Updater::Outcome outcome, const Updater::Progress& progress) { onReport(outcome, progress); }) {
    every(0s, [this] { updater_.poll(); });
}

void HotUpdate::run(std::function<void()> done) {
    waiting_.push_back(std::move(done));
    updater_.check(game.endpoints.updateStorage + "/updateFiles/res");
}

void HotUpdate::onReport(Updater::Outcome outcome, const Updater::Progress& progress) {
    using Outcome = Updater::Outcome;
    switch (outcome) {
        case Outcome::upToDate: return goOn();
        case Outcome::filesChanged: return game.scenes.run();
        case Outcome::progress:
            // The first progress report creates the screen, later ones feed it.
            if (screen_) return screen_->show(progress);
            screen_ = Ref<UpdateScreen>(add<UpdateScreen>(game));
            return;
        case Outcome::asksFirst:
            // The download starts only when the player agrees, having read the file count and the
            // total size.
            return ask(text("gerenjiang", {{"count", progress.allFiles}, {"size", megabytes(progress.allBytes)}}),
                       [this] { updater_.download(); });
        case Outcome::offline: return askToRetry("gengxin_meiwangluo");
        case Outcome::failed: return askToRetry("gengxin_chongshi");
        case Outcome::engineTooOld: return askToRetry("gengxin_bantaijiu");
    }
}

// The list is emptied before the callbacks run: a done that calls run again then lands in the
// fresh waiting_ and not in the vector being looped over.
void HotUpdate::goOn() {
    // Whoever goes on may ask again.
    const auto waiting = std::exchange(waiting_, {});
    for (const auto& done : waiting) done();
}

void HotUpdate::askToRetry(const char* words) {
    ask(text(words), [this] { game.scenes.run(); });
}

void HotUpdate::ask(const std::string& words, std::function<void()> yes) {
    createSureOrCancellayer(*this, words, [this, yes = std::move(yes)](Answer answer) {
        answer == Answer::ok ? yes() : game.platform.exitGame();
    });
}

}  // namespace shanhe

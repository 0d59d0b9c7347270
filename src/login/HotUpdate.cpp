#include "login/HotUpdate.h"

#include <cstdio>

#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Version.h"
#include "files/UserSettings.h"
#include "login/UpdateScreen.h"
#include "scene/Engine.h"
#include "ui/Dialog.h"

namespace shanhe {

HotUpdate::HotUpdate(Game& game, Program program)
    : Layer(game),
      program_(std::move(program)),
      updater_(game.http, game.files, game.engine.clock, {program_.installedManifest},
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
        case Outcome::upToDate:
            return goOn();
        case Outcome::filesChanged:
            return program_.restart();
        case Outcome::progress:
            if (screen_) return screen_->show(progress);
            screen_ = Ref<UpdateScreen>(add<UpdateScreen>(game));
            return;
        case Outcome::asksFirst: {
            char size[32];
            std::snprintf(size, sizeof size, "%.2f", static_cast<double>(progress.allBytes) / 1048576);
            return ask(text("gerenjiang", {{"count", progress.allFiles}, {"size", size}}), [this] { updater_.download(); });
        }
        case Outcome::offline:
            return ask(text("gengxin_meiwangluo"), program_.restart);
        case Outcome::failed:
            return ask(text("gengxin_chongshi"), program_.restart);
        case Outcome::engineTooOld:
            return ask(text("gengxin_bantaijiu"), program_.restart);
    }
}

void HotUpdate::goOn() {
    // Whoever goes on may ask again.
    const auto waiting = std::exchange(waiting_, {});
    for (const auto& done : waiting) done();
}

void HotUpdate::ask(const std::string& words, std::function<void()> yes) {
    createSureOrCancellayer(game, words, safe([this, yes = std::move(yes)](Answer answer) { answer == Answer::ok ? yes() : program_.exit(); }));
}

}  // namespace shanhe

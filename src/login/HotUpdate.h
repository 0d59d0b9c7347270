#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "login/Updater.h"
#include "ui/Ui.h"

namespace shanhe {

class UpdateScreen;

/// The update as the player meets it on the title screen: mostly nothing, else a bar, a question or a failure with a way
/// on. It hangs on the login scene and goes with it.
class HotUpdate : public Layer {
 public:
    struct Program {
        /// The version.json that came with the installed game, whatever updates brought since.
        std::string installedManifest;
        std::function<void()> restart;
        std::function<void()> exit;
    };
    HotUpdate(Game& game, Program program);

    /// `done` runs when nothing is left to update and play may begin. Otherwise the program restarts or ends.
    void run(std::function<void()> done);

 private:
    void onReport(Updater::Outcome outcome, const Updater::Progress& progress);
    void askToFetch(const Updater::Progress& progress);
    void askToRetry(const char* words);

    Program program_;
    std::unique_ptr<Updater> updater_;
    std::vector<std::function<void()>> waiting_;
    Ref<UpdateScreen> screen_;
    bool busy_ = false;
};

}  // namespace shanhe

#pragma once

#include <functional>
#include <vector>

#include "login/Updater.h"
#include "ui/Ui.h"

namespace shanhe {

class UpdateScreen;

/// The update as the player meets it on the title screen: mostly nothing, else a bar, a question or a failure with a
/// way on. It hangs on the scene and goes with it.
class HotUpdate : public Layer {
 public:
    explicit HotUpdate(Game& game);

    /// `done` runs when nothing is left to update and play may begin. Otherwise the program restarts or ends.
    void run(std::function<void()> done);

 private:
    void onReport(Updater::Outcome outcome, const Updater::Progress& progress);
    void goOn();
    /// Failures lead to a new start of the application, which asks for everything anew.
    void askToRetry(const char* words);
    /// No ends the program.
    void ask(const std::string& words, std::function<void()> yes);

    Updater updater_;
    std::vector<std::function<void()>> waiting_;
    Ref<UpdateScreen> screen_;
};

}  // namespace shanhe

#pragma once

#include "login/Updater.h"
#include "nodes/ProgressBar.h"
#include "ui/Ui.h"

namespace shanhe {

/// With two decimals.
std::string megabytes(std::uint64_t bytes);

/// What the player sees while an update is fetched.
class UpdateScreen : public Layer {
 public:
    explicit UpdateScreen(Game& game);

    void show(const Updater::Progress& progress);

 private:
    ProgressBar& bar_;
    Label& words_;
};

}  // namespace shanhe

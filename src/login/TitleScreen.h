#pragma once

#include <optional>

#include "ui/Layer.h"

namespace shanhe {

/// The picture behind the login: a river at dusk with the fleet on it, which moves a little under the finger's way from
/// eye to eye that switches between test and production servers.
class TitleScreen : public Layer {
 public:
    enum class Servers { test, production };

    TitleScreen(Game& game, std::function<void(Servers)> switched);

 private:
    void paint();
    void addCards();
    void addLogo();
    void listenForGesture();

    std::function<void(Servers)> switched_;
    /// What the finger began, and whether it came through the middle eye.
    std::optional<Servers> armed_;
    bool halfway_ = false;
};

}  // namespace shanhe

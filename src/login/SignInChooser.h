#pragma once

#include <functional>

#include "core/LoginType.h"
#include "ui/Ui.h"

namespace shanhe {

/// On the google channel, before any account is saved: with Google, with Facebook or with an account of our own? It
/// only tells the choice; its owner shows and hides it.
class SignInChooser : public Layer {
 public:
    SignInChooser(Game& game, std::function<void(LoginType)> chosen);
};

}  // namespace shanhe

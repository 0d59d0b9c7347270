#pragma once

#include <functional>
#include <string>

#include "ui/Button.h"
#include "ui/Popup.h"

namespace shanhe {

/// The rules of a screen, to read at leisure.
class AboutGameLayer : public Popup {
 public:
    /// `key` names the text; its title has the same key with "_title".
    AboutGameLayer(Game& game, const std::string& key, std::function<void()> closed = {});

    void removeself() { removeSelf(); }
};

/// The question mark that feature screens have at the right, with their rules behind it.
Button& addHelpButton(Game& game, ink::Node& screen, const std::string& key, std::function<void()> closed = {});

}  // namespace shanhe

#pragma once

#include <functional>
#include <string>

#include "nodes/NineSlice.h"
#include "ui/Button.h"
#include "ui/Layer.h"

namespace shanhe {

/// The rules of a screen, to read at leisure. A touch outside the box tells `closed` and takes it away.
class AboutGameLayer : public Layer {
 public:
    /// `key` names the text; its title has the same key with "_title".
    AboutGameLayer(Game& game, const std::string& key, std::function<void()> closed = {});

    void removeself() { shrinkAway(bg_); }

 private:
    ink::NineSlice& bg_;
};

/// The question mark that feature screens have at the right, with their rules behind it.
Button& addHelpButton(Game& game, ink::Node& screen, const std::string& key, std::function<void()> closed = {});

}  // namespace shanhe

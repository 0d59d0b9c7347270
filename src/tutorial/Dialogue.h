#pragma once

#include <functional>
#include <string>

#include "base/Clock.h"
#include "ui/Layer.h"

namespace shanhe {

struct DialogueLine {
    /// Rich-text markup.
    std::string text;
    /// The speaking card; 0 is the player himself.
    int roleID = 38;
    /// On the right side of the screen.
    bool rit = false;
    /// How dark the screen gets, up to 255.
    int opacity = 0;
    /// Touches don't end the line before; long ones want to be read.
    ink::Seconds showAllCd{0.2};
    /// A voice, by its file.
    std::string sound{};
    ink::Seconds sounddelay{0};
    /// Runs when a touch has ended the line.
    std::function<void()> callback{};
};

/// Somebody says something over the running scene, until the player touches the screen. A voice lowers the music.
Layer& dialogueBeginner(Game& game, DialogueLine line);

/// Lowers the music for a voice, as far as the player hears any, or brings it back.
void setMusicBehindVoice(Game& game, bool low);

}  // namespace shanhe

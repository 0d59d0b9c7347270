#pragma once

#include <functional>
#include <string>

#include "base/Clock.h"
#include "base/Geometry.h"
#include "base/Value.h"

namespace shanhe {

class Channel;
class Texts;

/// What the server connection, which outlives every screen, needs of the screens. Everything goes to the scene that
/// runs when it is asked for.
class ScreenDesk {
 public:
    virtual ~ScreenDesk() = default;

    // A restart of the application makes these anew, so nobody keeps them.

    virtual const Channel& channel() const = 0;
    virtual const Texts& texts() const = 0;
    /// Of the game's files: an update brings its own.
    virtual const std::string& version() const = 0;
    /// The screen's size in points.
    virtual ink::Size screen() const = 0;

    // Words for the player.

    /// `after` runs when the words are gone.
    virtual void toast(const std::string& words, int order, std::function<void()> after = {}) = 0;
    /// A message with one button.
    virtual void alert(const std::string& words) = 0;
    /// A question with two buttons; `answer` hears whether the player agreed.
    virtual void ask(const std::string& words, std::function<void(bool agreed)> answer) = 0;
    /// A dialog that says why and whose one button logs out. Told anew every second until the player has: a scene
    /// entered meanwhile needs a dialog of its own.
    virtual void showConnectionLost(const std::string& why) = 0;
    /// Told anew every second while connected: a scene entered meanwhile needs an icon of its own.
    virtual void showWeakNetwork(bool weak) = 0;

    // Screens.

    virtual bool showsTutorial() const = 0;
    /// The tutorial's flags were loaded anew: what it waited for counts no more.
    virtual void restartTutorial() = 0;
    /// Another player's profile.
    virtual void showPlayer(const ink::Value& uinfo) = 0;
    virtual void showRewards(const ink::Value& bonus) = 0;
    /// Records the running scene as the way back, then enters another.
    virtual void openScene(const std::string& name, const ink::Value& params = {}) = 0;
    /// The same for the battle that a room's first message describes. `from` names the scene that follows it.
    virtual void startFight(const ink::Value& message, const std::string& from) = 0;

    // What the channel's own library may ask for. None of it records a way back.

    /// Leaves the game server and begins again, as if the program had just started.
    virtual void restart() = 0;
    /// Leaves for the title screen, after a while if need be.
    virtual void showTitle(ink::Seconds delay = {}) = 0;
    virtual void exitGame() = 0;

    // What the channel's services hear of the player.

    virtual void reportTutorialStep(const std::string& step) = 0;
    /// The player has just chosen a name.
    virtual void reportRoleCreated() = 0;
    virtual void reportProgress() = 0;
};

}  // namespace shanhe

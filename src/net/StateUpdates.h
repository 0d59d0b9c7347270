#pragma once

#include <string>

#include "base/Value.h"
#include "net/PlayerState.h"

namespace shanhe {

class PushCenter;
class ScreenDesk;

/// Brings the player's state up to what the server tells: changes in the `sync` block of any message, and everything
/// once in the replies of the loading.
class StateUpdates {
 public:
    StateUpdates(PlayerState player, PushCenter& bus, ScreenDesk& desk) : player_(player), bus_(bus), desk_(desk) {}

    /// A login begins. The same account on the same server keeps its state, which the loading brings up to date; for
    /// any other everything that the last player left is gone. Whatever belongs to a player is emptied here.
    void startLogin();
    /// `module` is the message's own.
    void sync(const ink::Value& block, const std::string& module);
    /// Nothing for a reply that brings no state.
    void load(const std::string& name, const ink::Value& data);

    /// Whether the whole state is there, so that what follows from it can be worked out.
    bool loaded() const { return loaded_; }

 private:
    void syncUser(const ink::Value& fields);
    void syncTutorial(const ink::Value& flags);
    void setTips(const ink::Value& keys);
    void updateRules();

    PlayerState player_;
    PushCenter& bus_;
    ScreenDesk& desk_;
    /// Whose state this is.
    std::string role_;
    bool loaded_ = false;
};

/// One change of the collection. An unknown one changes nothing. `changed` notes what did, as event::kForceChanged
/// tells.
void changeForce(Force& force, const ink::Value& change, ink::Value& changed);

}  // namespace shanhe

#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>

#include "channels/ChannelServices.h"
#include "core/LoginType.h"
#include "login/AccountReply.h"
#include "ui/Layer.h"

namespace shanhe {

struct Route;

/// Signs the player in the way that the distribution channel asks for, until the login server's credential is known. It
/// hangs on the start panel; answers that come after that has gone are never heard.
class SignInRoutes : public Layer {
 public:
    struct Outcomes {
        /// Asks for a fresh server list and runs its argument when play is open.
        std::function<void(std::function<void()>)> whenOpen;
        /// The saved account holds the credential.
        std::function<void()> ready;
        /// There is no saved account to sign in with.
        std::function<void()> needsAccount;
        std::function<void(bool)> setBusy;
    };
    SignInRoutes(Game& game, Outcomes outcomes);

    /// Some channels have no way to sign in, and so no button to start from.
    bool exist() const { return fromSaved_ || kind_; }
    /// What the start button does: nothing for a saved account whose own way to sign in isn't known.
    void run();
    /// Forgets the attempt under way.
    void abandon();

 private:
    void runOwnAccount();
    void runSavedAccount();
    void runChannel(const Route& route);
    /// Runs `go` when play is open, unless the attempt was given up meanwhile.
    void whenOpen(std::function<void()> go);
    void exchange(const Route& route, const ink::Value& proof);
    /// `done` hears of answers only.
    void request(const std::string& address, std::function<void(const AccountReply&)> done);
    /// Verification failed: the way on is a fresh title screen.
    void fail();
    bool refuses(const AccountReply& reply, bool takesWords);

    // The way stays the channel's that the panel was made for; a replacement channel only changes what is sent.

    const bool fromSaved_;
    const std::optional<LoginType> kind_;

    Outcomes outcomes_;
    ink::HttpCall call_;
    /// Tells an attempt from those given up before it.
    int attempt_ = 0;
};

}  // namespace shanhe

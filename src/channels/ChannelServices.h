#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "base/Value.h"
#include "core/LoginType.h"

namespace shanhe {

/// What a distribution channel does for the game: it signs players in and out and hears of what they do. Callbacks come
/// on the main thread, perhaps long after their asker has gone; the asker guards them.
class ChannelServices {
 public:
    virtual ~ChannelServices() = default;

    struct SignIn {
        enum class Outcome { success, failed, cancelled };

        Outcome outcome = Outcome::failed;
        /// What the game's servers check, by the channel's own names. Credentials: never to be logged.
        ink::Value proof;
    };
    using OnSignIn = std::function<void(const SignIn&)>;

    /// The title screen stands: the channel's library gets what it asks for before a sign-in.
    virtual void start() = 0;
    /// A launcher that carries the game may now hide, show and raise its window.
    virtual void linkLauncher() = 0;
    virtual void signIn(LoginType kind, OnSignIn done) = 0;
    /// `done` comes when the player is signed out, at once where the channel has no sign-in of its own.
    virtual void signOut(LoginType kind, std::function<void()> done) = 0;
    /// Some channels ask the player before the game may end; `done` comes when it may.
    virtual void askToExit(std::function<void()> done) = 0;

    /// Has an ordered purchase paid through the aggregated service; `payInfo` names the order as `extra`. `done` hears
    /// the service's own words.
    virtual void pay(const ink::Value& payInfo, std::function<void(const std::string& result)> done) = 0;
    /// Whether the channel's own videos need no order from the web API.
    virtual bool playsWithoutOrder() const = 0;
    /// Plays a rewarded video. `done` hears "ok" when it was watched to the end.
    virtual void playReward(const std::string& order, std::function<void(const std::string& result)> done) = 0;

    /// A player whose role is new has been loaded; reported before his entering.
    virtual void reportRegistration() = 0;
    virtual void reportEntering() = 0;
    /// The player has named his role.
    virtual void reportRoleCreated() = 0;
    /// The role as the player comes to the hub with it.
    virtual void reportRole() = 0;
    /// The server has told how the player stands.
    virtual void reportProgress() = 0;
    virtual void reportRename() = 0;
    virtual void reportLevelUp() = 0;
    virtual void reportClosing() = 0;
    /// A payment is about to be ordered: `orderId`, `iapId`, `currencyAmount`, `currencyType`, `virtualCurrencyAmount`
    /// and `paymentType`.
    virtual void reportCharge(const ink::Value& charge) = 0;
    /// A purchase in Google's store: `price`, `goodsId`, `currencyType`, `count` and `profileId`.
    virtual void reportPurchase(const ink::Value& purchase) = 0;
    virtual void reportEvent(const std::string& event, const ink::Value& data) = 0;
    /// The player said something: to whom (0 for everybody), and 4 for the world channel, 1 for any other.
    virtual void reportChat(std::int64_t to, int type, const std::string& words) = 0;
    virtual void reportPage(const std::string& page, bool entered) = 0;
};

}  // namespace shanhe

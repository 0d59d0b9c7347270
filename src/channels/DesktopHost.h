#pragma once

#include <functional>
#include <memory>
#include <string>

namespace shanhe {

/// What a PC game platform lets the game do with its window and the player's session there.
class PcPlatform {
 public:
    virtual ~PcPlatform() = default;

    using Callback = std::function<void(const std::string& answer)>;

    virtual void windowHide() = 0;
    virtual void windowShow() = 0;
    virtual void windowToTop() = 0;
    /// The game ends.
    virtual void gameGame(Callback done) = 0;
    virtual void gamePay(const std::string& order, Callback done) = 0;
    /// Whether the player has proven his real name, now and whenever that changes.
    virtual void gameUserAuthentic(Callback heard) = 0;
    virtual bool isParameter() = 0;
};

/// The program that carries the game on a desktop. What it knows from the start stands in Host; this is what it can do.
/// Outside the PC game platforms that is nothing. Its callbacks come on the main thread, as long as the program runs.
class DesktopHost {
 public:
    virtual ~DesktopHost() = default;

    /// Nothing where the host offers none; the caller then does nothing either.
    virtual std::unique_ptr<PcPlatform> createPlatform() { return {}; }
    /// Opens the platform's payment page. False where there is none.
    virtual bool openPayment(const std::string&) { return false; }
    /// Tells of every payment that Steam has taken, as {"orderid": …}.
    virtual void onSteamPay(std::function<void(const std::string& payment)>) {}
};

}  // namespace shanhe

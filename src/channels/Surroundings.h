#pragma once

#include <functional>

#include "core/Endpoints.h"
#include "net/HttpClient.h"
#include "net/ScreenDesk.h"
#include "player/Accounts.h"

namespace ink {
class Clock;
}

namespace shanhe {

class Config;
class DesktopHost;
class Force;
class Host;
class PhoneHost;
class PushCenter;
class User;

/// What a channel's services need to know of the player, and what they reach.
struct Surroundings {
    const Config& config;
    const Host& host;
    const Accounts& accounts;
    const User& user;
    const Force& force;
    const ink::Clock& clock;
    PushCenter& bus;
    ScreenDesk& desk;
    PhoneHost& phone;
    DesktopHost& desktop;
    /// How a request leaves; HttpClient's send, but in tests.
    std::function<ink::HttpCall(ink::HttpRequest, ink::HttpClient::Done)> send;

    /// As the channel and the test-network switch have them now.
    Endpoints endpoints() const { return {config, desk.channel(), accounts.isTest()}; }
};

}  // namespace shanhe

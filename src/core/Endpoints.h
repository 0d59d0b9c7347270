#pragma once

#include <string>

#include "core/LoginType.h"

namespace shanhe {

class Channel;
class Config;

/// Where the servers are. Paths end so that the query follows directly.
class Endpoints {
 public:
    Endpoints(const Config& config, const Channel& channel, bool testNetwork = false);

    /// Works every address out anew: the channel or the test-network switch may have changed.
    void initServer(bool testNetwork);

    /// The game's web API; ends in "/".
    std::string webApi;
    /// Which servers there are and whether play is open.
    std::string gate;
    std::string publicRoles;
    std::string drovikUserId;
    std::string rechargePrice;
    std::string activateDevice;
    std::string notices;
    std::string accountLogin;
    std::string accountRegister;
    /// Scheme and host of the update storage, without a "/" at the end.
    std::string updateStorage;

    /// The chosen server: the start panel fills it from the server list.
    struct GameServer {
        std::string ip;
        int port1 = 0;
        int port2 = 0;
    } gameServer;

    /// Where a channel's token becomes one of ours; empty for kinds of login that have no such step.
    std::string tokenExchange(LoginType type) const;

 private:
    const Config& config_;
    const Channel& channel_;
};

}  // namespace shanhe

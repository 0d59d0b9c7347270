#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string_view>

#include "server/world/ServerControl.h"

namespace shanhe {
class Rules;
}

namespace shanhe::server {

struct Player;

/// The whole game server on this machine, in a thread of its own. Nobody outside can reach it.
class Server : public ServerControl {
 public:
    struct Ports {
        std::uint16_t login = 8001;
        std::uint16_t game = 8889;
        std::uint16_t web = 7778;
        std::uint16_t accounts = 6657;
    };
    /// Whatever is free.
    static constexpr Ports kAnyPorts{0, 0, 0, 0};

    struct Options {
        /// Accounts and players are kept here.
        std::filesystem::path folder;
        Ports ports = {};
        /// New players own everything.
        bool rich = false;
        /// New players are led through the guided tutorial.
        bool teaches = false;
        /// What the update storage serves; without it there is never an update.
        std::filesystem::path updates = {};
    };

    /// Ready for clients when it returns. Throws when a port is taken. The rules outlive the server.
    Server(const Rules& rules, const Options& options);
    ~Server() override;
    Server(const Server&) = delete;
    Server& operator=(const Server&) = delete;

    const Ports& ports() const;

    /// An account, as if someone had registered it.
    void addAccount(std::string_view name, std::string_view password);
    /// Sends a message unasked, to every player or to those of an account.
    void push(Value message, std::string_view account = {});
    /// Changes an account's roles, as a feature would, and tells those in the game. False when it has none.
    bool change(std::string_view account, const std::function<void(Player&)>& edit);
    /// Does now what is due by the clock. What that sends goes before any later answer.
    void tick();
    /// Drops every connection.
    void cutConnections();

 private:
    void post(std::function<void()> action) override;
    /// Answers on the server's thread, an exception too.
    bool ask(const std::function<bool()>& question);

    class Network;
    const std::unique_ptr<Network> network_;
};

}  // namespace shanhe::server

#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "base/Clock.h"
#include "base/Log.h"
#include "net/HttpClient.h"
#include "net/NetLoop.h"
#include "net/protocol/MsgClient.h"
#include "server/Server.h"
#include "support/TemporaryFolder.h"
#include "support/TestRules.h"

namespace shanhe::server {

constexpr char kUser[] = "zhuge01";
constexpr char kPassword[] = "wolong&1";
constexpr char kOpenServer[] = "3";

/// A server with a folder of its own, and a client with no more than the protocols.
class ServerTest : public ::testing::Test {
 protected:
    ServerTest();
    ~ServerTest() override;

    void start(bool rich = false);
    bool waitFor(const std::function<bool()>& condition);
    ink::HttpReply fetch(std::uint16_t port, const std::string& address);
    Value web(const std::string& address);
    Value accounts(const std::string& address);

    /// The login server's answer; 0 for a connection that ends without one.
    int login(const std::string& user = kUser, const std::string& password = kPassword,
              const std::string& where = kOpenServer);

    /// The game server's answer to the greeting; 0 when the connection ends first.
    int enter();
    void send(const std::string& name, Value data = Value::list());
    /// The next message, nil when the connection ends first.
    Value receive();
    Value ask(const std::string& name, Value data = Value::list());

    /// Lets the computer play for the player. The result's data, nil when the connection ends first.
    Value playToTheEnd(const std::string& room);

    /// In the game with a role.
    void play();

    ink::TemporaryFolder folder;
    std::unique_ptr<Server> server;
    ink::Clock clock;
    ink::NetLoop loop{clock};
    ink::HttpClient http{loop};
    GameGreeting greeting;
    std::string secret;
    std::unique_ptr<MsgClient> game;
    std::deque<std::string> messages;
    std::string language = "cn";
    bool closed = false;
};

}  // namespace shanhe::server

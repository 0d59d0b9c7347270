/*
 * Drives several logged-in clients of one server side by side. A newcomer goes through the base
 * class's login and enter, which work on its single game connection; join then moves that
 * connection into a Somebody with a queue of parsed messages. From there tell sends and await
 * searches the queue, both for the person named.
 */
#pragma once

#include "TestClient.h"
#include "server/kept/Player.h"

namespace shanhe::server {

/// Several players on one server.
class SeveralClients : public ServerTest {
 protected:
    struct Somebody {
        std::unique_ptr<MsgClient> link;
        std::deque<Value> heard;
        bool isGone = false;
        std::string account;
    };

    Somebody& join(const std::string& account) {
        if (accounts(ink::join("login?id=", account))["code"].toInt() == 1000) server->addAccount(account, kPassword);
        EXPECT_EQ(login(account), 200);
        EXPECT_EQ(enter(), 200);
        if (ask("login#login")["err"].toInt() != 0) ask("login#reg");
        ask("loading#loadhotpoint");
        // His first screen stands.
        server->advance(std::chrono::seconds(2));
        server->change(account, [](Player& player) { player.userinfo.set("lvl", 10); });
        // Held by pointer, so that one keeps its address when people grows; the handlers below
        // refer to it.
        auto& one = *people.emplace_back(std::make_unique<Somebody>());
        one.account = account;
        // game is empty after this, so the inherited ask without a person needs another enter
        // first.
        one.link = std::move(game);
        one.link->setHandler(
            {.onConnected = {},
             .onConnectFailure = {},
             .onClosed = [&one] { one.isGone = true; },
             .onShake = {},
             .onErr = {},
             .onContent = [&one](auto&,
                                 const std::string& text) { one.heard.push_back(ink::parseMessagePack(text)); }});
        return one;
    }
    static void tell(Somebody& one, const std::string& name, Value data = Value::map()) {
        one.link->send(ink::toMessagePack(Value::map({{"name", name}, {"data", std::move(data)}})));
    }
    /// The next message of this name; the clock runs a little faster meanwhile.
    Value await(Somebody& one, const std::string& name) {
        std::optional<Value> found;
        const auto isHere = [&] {
            while (!found && !one.heard.empty()) {
                if (one.heard.front()["name"].text() == name) found = one.heard.front()["data"];
                // Messages before the wanted one are dropped for good and later ones stay: with a,
                // b and c queued, awaiting b leaves only c.
                one.heard.pop_front();
            }
            return found.has_value();
        };
        EXPECT_TRUE(waitFor(isHere)) << one.account << " waits for " << name;
        return found.value_or(Value());
    }
    // A reply of this name still queued from an earlier tell would be taken first, so those have
    // to be awaited beforehand.
    Value ask(Somebody& one, const std::string& name, Value data = Value::map()) {
        tell(one, name, std::move(data));
        return await(one, name);
    }
    using ServerTest::ask;

    std::vector<std::unique_ptr<Somebody>> people;
};

}  // namespace shanhe::server

/*
 * Runs the game's requests against a World in memory, so a test calls a feature and reads its
 * answers without a connection. A request is wrapped as a map with name and data, goes through
 * world.handle, and comes back as a list of answers.
 */
#pragma once

#include <string>

#include "files/Files.h"
#include "server/features/FeatureList.h"
#include "server/world/World.h"
#include "support/Number.h"
#include "support/TemporaryFolder.h"
#include "support/TestRules.h"
#include "support/Wednesday.h"

namespace shanhe::server {

struct TestControl : ServerControl {
    // The clock starts at a fixed moment and moves only by advance, so results don't depend on the
    // day of the run. Posted actions run at once, inside post.
    TestControl() { advance(std::chrono::seconds(kWednesday - now())); }
    void post(std::function<void()> action) override { action(); }
};

/// What all players share, without connections.
struct TestWorld {
    /// A player who has enlisted.
    Player& enlist(const std::string& account) {
        Player& player = world.players.at("3", account);
        world.handle(player, Value::map({{"name", "login#reg"}}));
        return player;
    }
    /// Every answer, as {name, data}.
    std::vector<Value> send(Player& player, const std::string& name, Value data = Value::map()) {
        return world.handle(player, Value::map({{"name", name}, {"data", std::move(data)}}));
    }
    /// The first answer's data.
    Value ask(Player& player, const std::string& name, Value data = Value::map()) {
        const auto answers = send(player, name, std::move(data));
        return answers.empty() ? Value() : answers.front()["data"];
    }

    // Members are built in this order: files needs the folder's path, and world needs files and
    // control.
    ink::TemporaryFolder folder;
    ink::Files files{folder.path()};
    TestControl control;
    World world{files, testRules(), allFeatures(), control, false, false};
};

}  // namespace shanhe::server

#pragma once

#include <string>
#include <vector>

#include "base/Value.h"
#include "rules/DungeonLine.h"

namespace ink {
class Files;
}

namespace shanhe::server {

class Room;

/// How a stage was cleared, for others to watch.
struct Clear {
    int id = 0;
    std::string nickname;
    int zhanli = 0;
    int star = 0;
    bool jingdian = false;     // played by the server, as an example
    std::vector<Value> steps;  // the room's messages

    /// As players see it in a list.
    Value value() const;
};

/// The best clears of every stage, a file for each.
class ReplayFiles {
 public:
    explicit ReplayFiles(const ink::Files& files) : files_(files) {}

    /// The example first, then the best: with more stars, then with less power.
    std::vector<Clear> at(const std::string& room, Stage stage) const;
    /// Keeps it if it is among the best. Nobody is listed twice.
    void add(const std::string& room, Stage stage, Clear clear) const;

    /// A recording under a name of its own.
    bool keep(const std::string& name, const std::vector<Value>& steps) const;
    std::vector<Value> kept(const std::string& name) const;

 private:
    const ink::Files& files_;
};

/// What a spectator is shown of a battle, as messages of the room "replay".
std::vector<Value> stepsOf(const Room& room);

}  // namespace shanhe::server

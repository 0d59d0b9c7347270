#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "server/battle/Room.h"

namespace shanhe::server {

struct LiveMode;
struct Player;

/// Who fights, waits and looks where. It ends with the server, and only an Action changes it.
struct Places {
    /// Somebody's place at a battle under way; chair 0 for an onlooker.
    struct Seat {
        std::shared_ptr<Room> room;
        int chair = kOnlooker;
        bool isLeft = false;  // he has logged in anew since he was here
    };
    std::map<const Player*, Seat> seats;

    /// Until when players see how their last battle ended.
    std::map<const Player*, std::int64_t> farewells;

    /// Somebody whose championship game is to begin.
    struct Awaited {
        std::int64_t time = 0;      // that it has waited for him, all in all
        std::int64_t missedAt = 0;  // when it last did; 0 while he is there
        bool isTold = false;
    };
    std::map<const Player*, Awaited> awaited;

    struct Search {
        const LiveMode* mode = nullptr;
        std::int64_t since = 0;
    };
    std::map<const Player*, Search> searches;
    /// The panel of the arena that a player looks at: "pvprank".
    std::map<const Player*, std::string> panels;
    /// The bracket's games under way, by their number.
    std::map<int, std::shared_ptr<Room>> games;
};

}  // namespace shanhe::server

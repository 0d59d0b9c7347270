#pragma once

#include <string>

#include "server/contests/Rivals.h"
#include "server/contests/Rooms.h"

namespace shanhe::server {

/// A way to fight live against others: its panel in the arena, and the room in which they meet.
struct LiveMode {
    const char* panel;  // "pvprank#readyfight"
    const char* room;   // "pvprankroom#initok"
    /// Why he may not fight now; 0 when he may.
    int (*refusal)(const World& world, const Player& player);
    /// A player as he fights there, and who meets him when nobody else comes.
    Rival (*rival)(const World& world, const Player& player);
    Rival (*computer)(World& world, const Player& player);
    /// What is done to a battle that is about to begin; may be none.
    void (*prepare)(Action& action, Room::Setup& setup);
    Finish finish;
};

extern const LiveMode kRanked, kSparring, kScoreStage;

/// Adds a mode's search and its room.
void addLiveMode(Features& features, const LiveMode& mode);
/// He looks at this panel from now on, at none for an empty name. That ends his search.
void enterPanel(Call& call, const std::string& panel);

/// Brings those together who wait, and gives a computer opponent to who waits too long.
void matchWaiting(Action& action);

}  // namespace shanhe::server

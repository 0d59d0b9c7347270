#pragma once

#include <array>
#include <string>

#include "server/battle/Room.h"
#include "server/company/Neighbours.h"
#include "server/kept/Player.h"

namespace shanhe::server {

/// One side of a battle between players.
struct Rival {
    const Player* player = nullptr;  // nobody when the computer plays
    Value who;                       // {uid, serverid, nickname, avatar, lvl}
    Force force;
    int carelessness = 0;  // of the computer, in thousandths of its moves
};

Rival rivalOf(const Player& player);
Rival rivalOf(const Neighbour& neighbour, const Rules& rules);
/// The player or the computer's lord with this userid.
Rival rivalOf(const World& world, const std::string& uid);
/// What lists show of him: {uid, serverid, nickname, avatar, lvl, zhanli}.
Value uinfoOf(const World& world, const std::string& uid);
/// A lord of the computer whose team, of other heroes, wins about as often against this one as it loses. `prepare`, if
/// any, is what the mode does to teams.
Rival counterpartOf(const Rival& rival, const Rules& rules, ink::Random& random, void (*prepare)(Team&) = nullptr);

/// The level at which lords meet in a ranked match.
inline constexpr int kEvenLord = 30;
/// A collection in which nothing counts but who stands in the team: levels, stars and equipment are the same for all.
Force levelled(const Force& force, const Rules& rules);
/// And so is what a hero's rarity adds to him.
void evenOut(Team& team);

/// Moving second has its price.
void favourSecond(std::array<Team, 2>& teams, const Rules& rules);
/// The battle in which they meet, on either chair.
Room::Setup versus(const std::string& header, const std::array<Rival, 2>& rivals, const Rules& rules);

}  // namespace shanhe::server

#pragma once

#include "server/battle/Room.h"
#include "server/world/Features.h"

namespace shanhe::server {

/// Opens a battle for the player, in the place of any that he has left. His client hears all about it.
void openRoom(Call& call, Room::Setup setup);
/// The battle of this kind that he fights and can go on with; none without one.
const Room* roomOf(const World& world, const Player& player, std::string_view header, Stage stage = {});
/// Brings him back to the battle that he is still in. False when that isn't this one.
bool resumeRoom(Call& call, std::string_view header, Stage stage = {});

/// Opens a battle between players, by chair. The computer plays for nobody.
std::shared_ptr<Room> openRoom(Action& action, const std::array<const Player*, 2>& players, Room::Setup setup);
/// Lets a player look on at a battle.
void watchRoom(Action& action, const Player& onlooker, const std::shared_ptr<Room>& room);
/// Goes on with a battle in which nobody plays, and sends its onlookers home when it is over.
void wakeShow(Action& action, const std::shared_ptr<Room>& room);
/// Takes a player back into the live battle that he has lost sight of.
void returnToRoom(Action& action, const Player& player);
/// Whether he stands before his first screen. Whoever is called away earlier lacks what wasn't loaded yet.
bool hasArrived(const World& world, const Player& player);
/// Whether he is in a battle, which he hasn't left. The second counts only those that don't wait for him.
bool isFighting(const World& world, const Player& player);
/// Whether the end of his last battle has been on his screen by now.
bool sawItsEnd(const World& world, const Player& player);
bool isInLiveRoom(const World& world, const Player& player);

/// What a battle's end gives to the player of a chair, and what else his last message tells.
using Finish = Value (*)(Call& call, const Room& room, int chair);
/// A message to the battle that the player is in.
Value play(Call& call, Finish finish);
/// Adds the requests that every room knows. They lead to `play`.
void addRoom(Features& features, const std::string& header, Feature play);

}  // namespace shanhe::server

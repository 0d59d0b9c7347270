#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "player/Force.h"

namespace shanhe::server {

struct World;

/// Somebody whom the computer plays, so that who plays alone has company. What he is follows from his number: he is the
/// same on every day, and nothing of him is stored.
struct Neighbour {
    int number = 1;
    std::int64_t uid = 0;
    std::string nickname;
    int lvl = 1;
    int vip = 0;
    int avatar = 1;
};

/// Counted from the strongest.
inline constexpr int kNeighbours = 200;
/// So many are at the highest level, as company for those who get there.
inline constexpr int kFullGrown = 14;

Neighbour neighbour(int number, const Rules& rules);
/// The number of the one with this userid; 0 for anybody else.
int neighbourNumber(std::string_view uid);
/// His collection, with a team to attack and to defend.
Force neighbourForce(const Neighbour& neighbour, const Rules& rules);

/// What everybody may see of a player; nil when there is nobody with this userid.
Value personOf(const World& world, const std::string& uid);

/// His line in the chat, and how an event names him.
Value lineOf(const Neighbour& neighbour, const std::string& text);
Value namedIn(const Neighbour& neighbour);

}  // namespace shanhe::server

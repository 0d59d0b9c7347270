#pragma once

#include "widgets/CardItem.h"

namespace shanhe {

/// The head of a player: {avatar, uid, serverid}. A tap shows his team.
CardItem& addPlayerHead(Game& game, ink::Node& parent, const ink::Value& player);

}  // namespace shanhe

#pragma once

#include "prototype/tcgstep.h"

namespace shanhe {

struct Game;

/// Turns timelines into actions, for any node.
namespace tcgtmparser {

/// Whether a step of that kind can be built without an object of the board.
bool knows(const std::string& typeSeq);
/// The action of a step. One of an unknown kind, or without what its kind needs, gives none.
std::optional<ink::Action> parser(Game& game, const tcgstep& step, double speed);
/// One for each track that does anything.
std::vector<ink::Action> buildtimeline(Game& game, const tcgtimeline& timeline, double speed);
void run(Game& game, ink::Node& node, const tcgtimeline& timeline, double speed);

}  // namespace tcgtmparser
}  // namespace shanhe

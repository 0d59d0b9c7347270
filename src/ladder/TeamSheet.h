#pragma once

#include "base/Value.h"
#include "widgets/StonePopup.h"

namespace shanhe {

class Force;

/// The team of somebody on the ladder.
class TeamSheet : public StonePopup {
 public:
    /// `hero` is his lord: {id, lvl, nickname}.
    TeamSheet(Game& game, const ink::Value& hero, const Force& force, bool attacks);
};

}  // namespace shanhe

#pragma once

#include <string>
#include <vector>

#include "widgets/StonePopup.h"

namespace shanhe {

/// What a match has changed, once the player is back in the arena.
class ResultPopup : public StonePopup {
 public:
    struct Change {
        /// The key of its name.
        const char* name;
        std::int64_t now;
        std::int64_t by;
    };

    ResultPopup(Game& game, bool won, const std::vector<Change>& changes, std::function<void()> closed = {});
};

}  // namespace shanhe

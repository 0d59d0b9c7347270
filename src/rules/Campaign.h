#pragma once

#include "rules/DungeonLine.h"

namespace shanhe {

/// A player's progress in every campaign line.
class Campaign {
 public:
    static constexpr int kChapters = 16;

    DungeonLine fuben{kChapters};    // normal
    DungeonLine jyfuben{kChapters};  // elite
    DungeonLine zwfuben{kChapters};  // strategy
    DungeonLine tutfuben;            // prologue
    DungeonLine emfuben;             // kept as the server sends it

    void clear() { *this = Campaign(); }
};

}  // namespace shanhe

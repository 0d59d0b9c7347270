#pragma once

#include "base/Value.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// The lords who got furthest: a reply's `rankusers`, with the player's own figure above them.
class HallOfFame : public StonePopup {
 public:
    struct Look {
        const char* own;    ///< the words for the own figure …
        const char* mine;   ///< … and the field that holds it
        const char* words;  ///< the same for a row; none shows the number alone
        const char* figure;
    };
    static constexpr Look kCups{"wodejiangbei", "mycup", "jiangbeishu", "cup"};
    static constexpr Look kTitles{"wodeguanjuncishu", "myscore", "guanjuncishu", "score"};

    HallOfFame(Game& game, const Look& look, const ink::Value& data);
};

}  // namespace shanhe

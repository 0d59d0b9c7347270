#pragma once

#include "base/Value.h"

namespace shanhe {

/// A stage as the server prepares it for this player. It travels into the battle and comes back with it, so that he can
/// fight again.
struct StagePanelData {
    int big = 0;
    int small = 0;
    /// The enemy: `hero` and `force`.
    ink::Value guandata;
    /// The player's own side, if the server tells it.
    ink::Value guandata0;
    /// What the stars ask for.
    ink::Value conditionWin;
    /// The power that the stage asks for.
    int fitpower = 0;

    /// From the server's answer.
    static StagePanelData from(const ink::Value& reply) {
        return {.big = reply["dg"].toInt(),
                .small = reply["xg"].toInt(),
                .guandata = reply["guandata"],
                .guandata0 = reply["guandata0"],
                .conditionWin = reply["conditionWin"],
                .fitpower = reply["fitpower"].toInt()};
    }
    ink::Value value() const {
        return ink::Value::map({{"big", big},
                                {"small", small},
                                {"guandata", guandata},
                                {"guandata0", guandata0},
                                {"conditionWin", conditionWin},
                                {"fitpower", fitpower}});
    }
};

}  // namespace shanhe

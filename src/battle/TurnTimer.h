#pragma once

#include "nodes/Label.h"

namespace shanhe {

class FightingScene;

/// What is left of the turn, where turns have their time. The server ends them.
class TurnTimer {
 public:
    explicit TurnTimer(FightingScene& fight) : fight_(fight) {}

    /// With the flags of both players' ranks, where they have some.
    void begin();

 private:
    void ticktack();
    void addFlag(int chair, int rank);

    FightingScene& fight_;
    ink::Ref<ink::Label> labelTimer_;
};

}  // namespace shanhe

#pragma once

#include <span>

#include "base/Clock.h"

namespace ink {
class Node;
}

namespace shanhe {

class FightingScene;

/// What has to have happened before a step of a scripted battle begins, besides the end of the step before it.
struct Cue {
    enum class Kind { none, lordsStand, dealt, left, entered, cardShown, cardClosed };

    Kind kind = Kind::none;
    /// How many deals there were, or the place that a card left or entered, as the server counts places.
    int number = 0;
    /// Begins the step wherever the player is before it.
    bool anytime = false;
};

/// One thing that is told or done.
struct TeachStep {
    enum class Task {
        none,    ///< passes by itself
        story,   ///< the story before the battle is heard
        line,    ///< the adviser speaks over the whole screen
        listen,  ///< or beside the board; a touch ends both
        place,   ///< a card of the hand enters: that one on that lane, or any for `cid` 0
        begin,   ///< the turn is ended
        merge,   ///< a card of the field joins the one on `lane`
        look,    ///< the card on `lane` is looked at
    };

    Cue cue{};
    /// Nothing can be touched for that long before the step is shown.
    ink::Seconds pause{0};
    const char* voice = "";
    const char* words = "";
    Task task = Task::none;
    int cid = 0;
    int lane = 0;
    /// The lane from which a card merges.
    int from = 0;
    /// The battle waits until the step is done.
    bool freezes = false;
    /// The words stand over the player's own hand: what they are about is where they would be else.
    bool speaksBelow = false;
    /// What is seen from the first moment, and what comes with the words.
    void (*opens)(FightingScene& fight) = nullptr;
    void (*decorate)(FightingScene& fight, ink::Node& bubble) = nullptr;
};

/// The lesson of one battle. Cards are named by their `cid` in the hand that the server deals for it.
struct BattleScript {
    /// How long the lane glows to which a card is to be dragged.
    enum class Glow { never, step, battle };

    int big;
    int small;
    std::span<const int> hiddenButtons;
    Glow glow;
    std::span<const TeachStep> steps;
    /// Said to a player who ends his turn too early.
    const char* refusal = "";
    bool lowersMusic = true;
    /// How far around a card to look at touches count, as a share of its size.
    float reach = 1;

    /// Nothing for a battle without one.
    static const BattleScript* of(int big, int small);
};

}  // namespace shanhe

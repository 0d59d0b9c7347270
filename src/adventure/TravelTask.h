#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Geometry.h"
#include "rules/TravelRules.h"

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

/// One of the three journeys as the server tells it. The screen changes `cids` alone, while the player chooses.
struct TravelTask {
    int number = 0;
    std::vector<int> cids;   // three slots, 0 for an empty one
    std::vector<int> conds;  // rows of "yunyouconf", 0 for none; the last one also names the story
    RewardList bonus;        // one for each tier
    bool claimed = false;
    bool claimable = false;
    bool enabled = false;
    std::int64_t started = 0;
    std::int64_t published = 0;

    /// Nothing for a reply without journeys.
    static std::vector<TravelTask> from(const Value& state);

    bool isRunning() const { return !claimed && !claimable && started > 0; }
    /// "chujirenwu", which names texts and pictures.
    const char* name() const;
    std::vector<CardInfo> cards(const Game& game) const;
    yunyouparser::Met met(const Game& game) const;

    struct Condition {
        std::string words;
        bool met = false;
        int cardId = 0;
    };
    std::vector<Condition> conditions(const Game& game) const;
};

/// The rewards side by side around `middle`, those framed that the chosen cards earn.
void addTiers(Game& game, ink::Node& parent, const TravelTask& task, ink::Vec2 middle, float step, float scale);

/// A condition on a dark slip, ticked when it is met.
void addCondition(ink::Node& parent, const TravelTask::Condition& condition, ink::Vec2 middle, float width);

/// A painted land as journeys lead through, framed in paper. `top` is where its piece of the whole picture begins, from
/// 0 to 1.
void addPainting(ink::Node& parent, ink::Vec2 middle, ink::Size size, float top);

}  // namespace shanhe

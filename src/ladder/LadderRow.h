#pragma once

#include <functional>

#include "base/Value.h"
#include "nodes/Fluent.h"

namespace shanhe {

struct Game;

/// One who may be challenged on the ladder.
class LadderRow : public ink::Fluent<LadderRow, ink::Group> {
 public:
    struct Taps {
        std::function<void(const ink::Value& entrant)> head;
        std::function<void(const ink::Value& entrant)> fight;
    };

    LadderRow(Game& game, const Taps& taps);
    void show(const ink::Value& entrant);

    static constexpr ink::Size kSize{340, 84};

 private:
    Game& game_;
    const Taps& taps_;
};

/// What an entrant is called; the guards have no names of their own.
std::string nameOnLadder(const Game& game, const ink::Value& entrant);
/// His head. A tap on it calls back.
ink::Node& addLadderHead(Game& game, ink::Node& parent, const ink::Value& entrant, std::function<void()> tapped);

}  // namespace shanhe

#pragma once

#include "nodes/Fluent.h"
#include "nodes/NineSlice.h"
#include "nodes/Sprite.h"
#include "widgets/RichLabel.h"

namespace shanhe {

struct Game;

/// A hero beside what he says, written out as he speaks.
class AdviserBoard : public ink::Fluent<AdviserBoard> {
 public:
    enum class Side { left, right };

    /// `speaker` is a card's id. On the right side of the screen the board is turned around.
    AdviserBoard(Game& game, int speaker, Side side, float width);

    /// `name` stands above the words, if there is one.
    RichLabel& say(const std::string& markup, const std::string& name = {});
    /// Makes the board as low as its words allow, with that much room below them.
    void fit(const RichLabel& words, float below = 32);

 private:
    float textLeft_;
    float textWidth_;
    ink::NineSlice* frame_;
    ink::Sprite* portrait_;
};

}  // namespace shanhe

#pragma once

#include "nodes/Sprite.h"
#include "store/reveal/DrawResult.h"

namespace shanhe {

struct Game;

/// The icon that a result leaves behind.
class DrawnIcon : public ink::Fluent<DrawnIcon> {
 public:
    DrawnIcon(Game& game, const DrawResult& result);

    /// It has come to its place: it sparkles, floats, tells how many shards there are now, and takes touches.
    void settle();

 private:
    void addShardBar();

    Game& game_;
    const DrawResult result_;
    ink::Group& floating_;
};

}  // namespace shanhe

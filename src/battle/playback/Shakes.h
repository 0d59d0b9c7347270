#pragma once

#include <vector>

#include "base/Clock.h"
#include "base/Geometry.h"
#include "scene/Node.h"

namespace shanhe {

class Board;

/// The screen is pushed and comes back, again and again. Nobody waits for it.
struct Shake {
    struct Push {
        /// Fractions of the screen's width and height.
        ink::Vec2 by;
        /// There; the way back takes as long.
        ink::Seconds time;
    };

    ink::Seconds wait;
    std::vector<Push> pushes;
    /// Follows the battle's speed.
    bool paced = true;
};

extern const Shake rockThunder, rockWanlei, rockSnow, rockFire, rockLandslide2, rockHeTi, rockVirus, rockQuYiShiFa,
    rockQuYi, rockOnHeroDead;
/// A blow shakes away from the one who strikes.
Shake rockAttack(bool byPlayer);
Shake rockAttackHero(bool byPlayer);
/// A blow that costs much, from the moment at which its damage is told.
Shake rockHeavyBlow(bool upwards);

/// Shakes the scene. Several shakes add up; after the last one it stands exactly where it stood.
class Shaker {
 public:
    explicit Shaker(Board& board);
    ~Shaker();
    void rock(const Shake& shake);

 private:
    void follow();

    Board& board_;
    ink::Timer frames_;
    /// Unseen nodes that are pushed in the scene's place.
    std::vector<ink::Ref<ink::Node>> pushed_;
};

}  // namespace shanhe

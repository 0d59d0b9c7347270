#pragma once

#include <array>

#include "Clay.h"

namespace art::inked {

/// Degrees by which each joint of a finger closes, and by which the finger leans away from the middle one.
struct Finger {
    double knuckle, middle, tip, aside = 0;
};

/// What the fingers do. In its own space a hand points up from the wrist at the origin, its palm to the viewer; a right
/// hand's thumb then stands at the right. It is about 100 long, as a face is. Who needs another gesture makes his own.
struct Gesture {
    Finger fingers[4];           ///< from the first to the little one
    std::array<Space, 3> thumb;  ///< its joints after the ball

    static const Gesture open;     ///< flat, fingers apart
    static const Gesture relaxed;  ///< as it hangs
    static const Gesture fist;     ///< closed round a shaft that runs along x
    static const Gesture point;    ///< the first finger stretched
    static const Gesture two;      ///< first and second finger stretched, as an oath or a beard asks
    static const Gesture pinch;    ///< thumb and first finger hold something thin
    static const Gesture pluck;    ///< bent over strings
    static const Gesture bear;     ///< under something round or floating: spread, the tips rising
    static const Gesture offer;    ///< the thumb before something flat, the fingers behind it
};

struct Hand {
    Gesture gesture = Gesture::relaxed;
    bool left = false;
    bool slim = false;
    Color skin;
};

void addHand(Clay& clay, const Hand& hand, const Stance& stance, int part);

/// How a hand stands that goes on in its forearm's direction; `roll` turns it about that.
Stance following(const Space& elbow, const Space& wrist, double size, double roll);

/// The stance of a fist that closes round something at `fist.at`.
Stance holding(Stance fist, bool left = false);

}  // namespace art::inked

#pragma once

#include "PortraitClay.h"

namespace art::inked {

/// What the fingers do. In its own space a hand points up from the wrist at the origin, its palm to the viewer; a right
/// hand's thumb then stands at the right. It is about 100 long, as a face is.
enum class Gesture {
    open,     ///< flat, fingers apart
    relaxed,  ///< as it hangs
    fist,     ///< closed round a shaft that runs along x
    point,    ///< the first finger stretched
    aim,      ///< the same with the thumb lifted, which is clearer from behind
    pinch,    ///< thumb and first finger hold something thin
    bear,     ///< under something that floats: spread, the tips rising
    offer,    ///< the thumb before something flat, the fingers behind it
    two,      ///< first and second finger stretched, as an oath or a beard asks
    pluck,    ///< bent over strings
    stop,     ///< on the holes of a flute that runs along x, the thumb behind it
    cup,      ///< round a cup or a fruit
    claw,     ///< spread and bent, about to grab
    praise,   ///< a fist whose thumb stands up
};

struct Hand {
    Gesture gesture = Gesture::relaxed;
    bool left = false;
    bool slim = false;
    Colour skin;
};

void addHand(Clay& clay, const Hand& hand, const Stance& stance, int part);

/// How a hand stands that goes on in its forearm's direction; `roll` turns it about that.
Stance following(const Space& elbow, const Space& wrist, double size, double roll);

/// The stance in which what a fist closes round lies at this point of the picture.
Stance holding(Point shaft, const Stance& stance, bool left = false);

}  // namespace art::inked

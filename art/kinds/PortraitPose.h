#pragma once

#include "PortraitHero.h"

namespace art::inked {

/// How a hero stands under his head, which keeps its place in every pose, so that all crops fit all heroes.
struct Pose {
    double turn = 0;        ///< of the body round the neck, in radians
    double dx = 0, dy = 0;  ///< the body's way from under the head
    bool armed = false;     ///< the weapon is in his hands, not behind him
};

Pose poseOf(const Hero& hero);
/// Turns what is drawn next as the body stands.
void stand(cairo_t* cr, const Pose& pose);

/// Arms and weapon that lie behind the head.
void drawArmsBehind(cairo_t* cr, const Hero& hero);
/// Arms and weapon before the breast.
void drawArmsInFront(cairo_t* cr, const Hero& hero);

/// A weapon of the list without a hand: a polearm's blade or a sword's guard stands on the origin and points up.
void drawWeapon(cairo_t* cr, const Hero& hero);

}  // namespace art::inked

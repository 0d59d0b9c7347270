#pragma once

#include "Figure.h"

/// Weapons and horses.
namespace art::inked {

/// A blade's surface: a bright ground edge along one line, a fuller along another, and the nicks of old fights.
void honed(cairo_t* cr, const Line& blade, const Line& edge, const Line& fuller, Color steel);
/// A bow's stave: lacquered, bound with cord, leather where the hand goes and gold at its joints.
void stave(cairo_t* cr, const Line& bow, double wide, Color wood, Color gold);
/// A polearm's shaft, bound all along against splitting.
Glaze bound(Color wood, Color binding = kGold);
/// An arrow that has hit: its shaft stands out from `hit` to `end`.
void arrow(cairo_t* cr, Point hit, Point end, Color feathers);

struct Steed {
    Color coat, mane, tack;
    double wind = 0;  ///< how far the mane flies back
};
/// A horse's head, which hangs down from the stance's place, and the neck from there to the shoulder. It looks left.
void horse(cairo_t* cr, const Stance& head, const std::vector<Knot>& neck, const Steed& steed);
/// From the bit of a horse whose head stands so to its rider's hand.
void rein(cairo_t* cr, const Stance& head, const Steed& steed, Point hand);

/// A leaf-shaped blade over a red tassel: the shaft ends at the stance's place, its `lean` points the blade.
void spearHead(cairo_t* cr, const Stance& at, Color steel);
/// The crescent-bladed halberd's head: the shaft ends at the stance's place, its `lean` points the blade.
void halberdHead(cairo_t* cr, const Stance& at, Color steel);

}  // namespace art::inked

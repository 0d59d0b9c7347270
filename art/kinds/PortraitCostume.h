#pragma once

#include "PortraitFigure.h"

/// What many heroes wear and carry. The first ones are painted on the sheet that Figure::wear lays on the body.
namespace art::inked {

/// Crossed lapels on a robe's front; the wearer's left one lies on top.
void lapels(cairo_t* cr, Colour trim, Colour linen, double wide = 20);
/// Rows of small plates, laced with cord, between two heights.
void plates(cairo_t* cr, Colour metal, Colour cord, double top, double low, double row = 17);
/// The golden face of a beast that swallows a breastplate.
void beastMask(cairo_t* cr, Colour gold);

/// What is painted flat, seen from behind, on a body's back; the neck's pit lies at (0, 0).
Glaze onBack(Colour base, const std::function<void(cairo_t*)>& back);

/// A shell of plates over the shoulder; it hangs aside by `lean` degrees.
void pauldron(Clay& clay, const Figure& him, Side side, Colour metal, Colour edge, double lean = 16);
/// Hair drawn tight over a shell, in strands.
Glaze combed(Colour hair);
/// A ring of hair or cloth in a solid's own space, seen flat from the front.
Mesh loop(const Space& middle, double rx, double ry, double thick);

/// A leaf-shaped blade over a red tassel: the shaft ends at the stance's place, its `lean` points the blade.
void spearHead(cairo_t* cr, const Stance& at, Colour steel);
/// The crescent-bladed halberd's head: the shaft ends at the stance's place, its `lean` points the blade.
void halberdHead(cairo_t* cr, const Stance& at, Colour steel);

}  // namespace art::inked

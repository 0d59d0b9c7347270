#pragma once

#include "Figure.h"

/// What soldiers wear over their clothes.
namespace art::inked {

/// Rows of small plates, laced with cord, between two heights of the sheet that Figure::wear lays on the body.
void plates(cairo_t* cr, Color metal, Color cord, double top, double low, double row = 17);
/// Such plates from a height down over the whole body, and cloth above them.
void armour(Figure& him, Color cloth, Color metal, Color cord, double top = 20, double row = 18);
/// The golden face of a beast that swallows a breastplate, for the same sheet.
void beastMask(cairo_t* cr, Color gold);
/// A shell of plates over the shoulder; it hangs aside by `lean` degrees.
void pauldron(Clay& clay, const Figure& him, Side side, Color metal, Color edge, double lean);
/// Plates over an upper arm, from the shoulder towards the elbow, however it is raised.
void armPlates(Clay& clay, Space shoulder, Space elbow, double thick, Color metal, Color edge, int part);
/// An iron helmet: a ribbed dome with a knob at `top`, a rim over the brow, and small plates that guard ears and nape.
void helmet(Clay& clay, const Face& face, const Stance& head, Color metal, Color edge, Color cord, double top = -102);
/// Horsehair that falls on all sides from a helmet's knob, blown aside by `wind`.
void tassel(cairo_t* cr, Point knob, double high, Color color, double wind = 0);

}  // namespace art::inked

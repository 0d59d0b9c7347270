#pragma once

#include "Ink.h"

/// What the rooms of the palace are furnished with, drawn for a sheet of 1136 by 768.
namespace art::inked {

inline constexpr Color kNight{0.078, 0.024, 0.039}, kWarm{1, 0.69, 0.29};

Line box(double left, double top, double right, double low);
/// Draws a sign of the given height with its middle at (x, y).
void thing(cairo_t* cr, const char* name, double x, double y, double size, double turn = 0);
/// A lacquered column with a golden foot and the gilded clouds that climb it.
void column(cairo_t* cr, double x, double top, double foot, double half, Color lacquer = {0.612, 0.141, 0.094});
/// The beam over the hall with its painted fields.
void beam(cairo_t* cr, double width, double top, double low);
/// Boards that run towards the wall, with the light of the lamps on them.
void planks(cairo_t* cr, double width, double height, double top);

}  // namespace art::inked

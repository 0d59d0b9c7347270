#pragma once

#include "Buildings.h"

/// What stands around halls, and the halls on rocks in the river to which adventures lead. The latter are drawn for a
/// sheet of 400 by 400.
namespace art::inked {

inline constexpr Tiles kAmberTiles{{0.82, 0.47, 0.14}, {1.0, 0.80, 0.38}};
inline constexpr Tiles kAzureTiles{{0.16, 0.34, 0.62}, {0.93, 0.74, 0.34}};
inline constexpr Tiles kJadeTiles{{0.13, 0.47, 0.37}, {0.93, 0.78, 0.42}};

/// A floor with its brackets, and the roof that rests on them.
void floorAndRoof(cairo_t* cr, const Storey& floor, Roof top, double gap, int corbels);
void pineTree(cairo_t* cr, double x, double foot, double s, double side);
void crane(cairo_t* cr, double x, double y, double s, double side);
/// Rock in steep planes, lit from the left.
void crag(cairo_t* cr, const Line& body, double top, Color color);
/// Where something stands in the river: its dark mirror and the light that breaks round it.
void waterline(cairo_t* cr, double x, double y, double half);

/// A house where rice steams for the hungry.
void teahouse(cairo_t* cr);
/// Where the land's taxes are heaped up.
void granary(cairo_t* cr);
/// A hut between pines, from which journeys start.
void hermitage(cairo_t* cr);
/// A tower at the end of steep stairs, with a cup for whoever gets there.
void summit(cairo_t* cr);
/// A gate in a wall of rock, held by strangers.
void outpost(cairo_t* cr);

}  // namespace art::inked

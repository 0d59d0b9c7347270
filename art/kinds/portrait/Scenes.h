#pragma once

#include "Hero.h"

/// Where a hero's deed happened: far away, of one tone, between him and his kingdom's hills.
namespace art::inked {

/// An army at the horizon, spears upright and banners among them.
void sceneHost(cairo_t* cr, const Hero& hero);
/// Riders at a gallop, in their own dust.
void sceneRiders(cairo_t* cr, const Hero& hero);
/// The wall and gate of a city.
void sceneWalls(cairo_t* cr, const Hero& hero);
/// A doorway by night, with fire behind it.
void sceneDoor(cairo_t* cr, const Hero& hero);
/// The same wall, and the capital burning behind it.
void sceneCapital(cairo_t* cr, const Hero& hero);
/// Ships under sail.
void sceneFleet(cairo_t* cr, const Hero& hero);
/// The same ships, on fire.
void sceneFireships(cairo_t* cr, const Hero& hero);
/// Steep peaks with a road of planks along the rock.
void scenePeaks(cairo_t* cr, const Hero& hero);
/// A bough in blossom, and what falls from it.
void sceneBlossom(cairo_t* cr, const Hero& hero);
/// Elephants of the south, with towers on their backs.
void sceneElephants(cairo_t* cr, const Hero& hero);
/// A broken bridge over a river.
void sceneBridge(cairo_t* cr, const Hero& hero);

}  // namespace art::inked

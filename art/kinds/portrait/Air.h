#pragma once

#include "../Ink.h"

/// Fire, smoke and weather, and the light and shade that fall on what is drawn so far.
namespace art::inked {

/// A fire of many tongues without an outline, as light has none.
void blaze(cairo_t* cr, Point root, double wide, double high, double lean);
/// Dust, smoke or mist in billows that nothing outlines; it fades towards the ground.
void billow(cairo_t* cr, Point at, double size, Color color, double strong);
/// Rain that the wind drives over the whole picture.
void rain(cairo_t* cr, double slant);
/// Petals or leaves that drift down between here and there.
void petals(cairo_t* cr, Color color, int count);
/// The shade that a flat thing throws on what is drawn so far.
void shadeUnder(cairo_t* cr, const Line& closed, double dx = 7, double dy = 8);
/// Light of a fire or a lamp on all that is drawn so far, and on nothing behind it.
void shine(cairo_t* cr, Point at, double reach, Color color);
/// Keeps the light from behind off what is drawn here so far, where a thin line would drown in it.
void unlit(cairo_t* cr, const Line& closed);

}  // namespace art::inked

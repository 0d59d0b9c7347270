#pragma once

#include "PortraitFigure.h"

/// What many heroes wear and carry. The first ones are painted on the sheet that Figure::wear lays on the body.
namespace art::inked {

/// Cloth that a master wove: a motif of thread in the ground.
struct Brocade {
    Colour ground, thread;
    const char* motif = "clouds";
    double size = 34;  ///< of one repeat, in the head's measure
};
/// Brocade on a body that is as wide around as the torso.
Glaze onBody(const Brocade& cloth);
/// Gives a skin the folds that its cloth has: they spring at `from` (a share of the way along it) and deepen downwards.
Mesh draped(Mesh mesh, double deep, int folds, double from = 0.3, int seed = 1);
/// A robe of brocade over the whole body, as Figure::wear lays it.
void robe(Figure& him, const Brocade& cloth, double loose, const std::function<void(cairo_t*)>& front = nullptr,
          int folds = 13);

/// An embroidered border along the last share of a sleeve.
struct Border {
    Colour cloth, thread;
    double wide = 0.1;
    const char* motif = "key";
};
/// Thread that shows on a border of this colour.
Colour embroidery(Colour border);
/// A sleeve of brocade that falls in folds, open at the hand, where its border runs.
void robeSleeve(Clay& clay, const std::vector<Hang>& arm, const Brocade& cloth, const Border& border, int part);

/// One half of a cloak that hangs from a shoulder, its border on the side of the breast.
void cloakHalf(Clay& clay, const Figure& him, Side side, const Brocade& cloth, const Border& border, double wide,
               int part);

/// An embroidered ribbon along a line: a fret between two cords, or a vine.
void braid(cairo_t* cr, const Line& line, double wide, Colour cloth, Colour thread, bool vine = false);

/// A fire of many tongues without an outline, as light has none.
void blaze(cairo_t* cr, Point root, double wide, double high, double lean = 0);

/// Arms that lie before what covers the body grow out of it all the same: near these shoulders their drawing fades into
/// what is there.
void grown(cairo_t* cr, Clay& arms, const std::vector<Point>& shoulders, double reach = 34);

/// Draws what follows smaller and with this line in the picture's middle, so that a figure who reaches far fits in. He
/// still stands on the picture's lower edge.
void stepBack(cairo_t* cr, double size, double middle);

/// Light of a fire or a lamp on all that is drawn so far, and on nothing behind it.
void shine(cairo_t* cr, Point at, double reach, Colour colour);
/// Keeps the light from behind off what is drawn here so far, where a thin line would drown in it.
void unlit(cairo_t* cr, const Line& closed);
/// The shade that a flat thing throws on what is drawn so far.
void shadeUnder(cairo_t* cr, const Line& closed, double dx = 7, double dy = 8);

/// Crossed lapels on a robe's front; the wearer's left one lies on top.
void lapels(cairo_t* cr, Colour trim, Colour linen, double wide = 20);
/// Rows of small plates, laced with cord, between two heights.
void plates(cairo_t* cr, Colour metal, Colour cord, double top, double low, double row = 17);
/// The golden face of a beast that swallows a breastplate.
void beastMask(cairo_t* cr, Colour gold);

/// What is painted flat, seen from behind, on a body's back; the neck's pit lies at (0, 0).
Glaze onBack(Colour base, const std::function<void(cairo_t*)>& back);

/// The colour of iron plates in a row, laced and bound at the hem: how many rows and plates lie before this place.
Colour laced(double row, double around, Colour metal, Colour edge);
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

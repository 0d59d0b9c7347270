#pragma once

#include "Figure.h"

/// Clothes and hair.
namespace art::inked {

/// Cloth that a master wove: a motif of thread in the ground.
struct Brocade {
    Color ground, thread;
    const char* motif = "clouds";
    double size = 34;  ///< of one repeat, in the head's measure
};
/// Brocade on the torso; at the neck a dark hem and linen show.
Glaze onBody(const Brocade& cloth);
/// Gives a skin the folds that its cloth has: they spring at `from` (a share of the way along it) and deepen downwards.
Mesh draped(Mesh mesh, double deep, int folds, double from = 0.3, int seed = 1);
/// A robe of brocade over the whole body, as Figure::wear lays it.
void robe(Figure& him, const Brocade& cloth, double loose, const std::function<void(cairo_t*)>& front);

/// An embroidered border along the last share of a sleeve.
struct Border {
    Color cloth, thread;
    double wide = 0.1;
    const char* motif = "key";
};
/// Thread that shows on a border of this colour.
Color embroidery(Color border);
/// A sleeve of brocade that falls in folds, open at the hand, where its border runs. Its inside is the part after it.
void robeSleeve(Clay& clay, const std::vector<Hang>& arm, const Brocade& cloth, const Border& border, int part);
/// The same with a sharp elbow, for an arm through shoulder, elbow and wrist.
void reach(Clay& clay, const std::vector<Hang>& arm, Color cloth, Color hem, int part, const char* weave = "clouds");
/// Leather laced round a bare forearm.
void bracer(Clay& clay, Space elbow, Space wrist, double thick, Color leather, int part);

/// Crossed lapels and a sash, for the sheet that lies on the body's front; the wearer's left lapel lies on top.
void lapels(cairo_t* cr, Color trim, Color linen, double wide);
/// An embroidered ribbon along a line: a fret between two cords, or a vine.
void braid(cairo_t* cr, const Line& line, double wide, Color cloth, Color thread, bool vine = false);

/// One half of a cloak that hangs from a shoulder, its border on the side of the breast.
void cloakHalf(Clay& clay, const Figure& him, Side side, const Brocade& cloth, const Border& border, double wide,
               int part);
/// Cloth that hangs or flies behind somebody: woven, with its folds along these lines and a braid round its hem.
void cloak(cairo_t* cr, const Line& area, Color cloth, const std::vector<Line>& folds, Color hem,
           const char* weave = "clouds");

/// Hair drawn tight over a shell, in strands.
Glaze combed(Color hair);
/// His own hair, combed up from the brow as hair() has it.
void comb(Figure& him, double brow, double nape, double thick, double back = 1);
/// Hair under a band that is tied round the brow.
Glaze banded(Glaze hair, Color band, double wide = 6);
/// A ring of hair or cloth in a solid's own space, seen flat from the front.
Mesh loop(const Space& middle, double rx, double ry, double thick);

}  // namespace art::inked

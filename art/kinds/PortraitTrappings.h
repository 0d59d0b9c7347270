#pragma once

#include "PortraitCostume.h"

/// What riders and warriors of several factions share.
namespace art::inked {

/// An arm before the body, through shoulder, elbow and wrist, in a sleeve that is open at the hand.
void reach(Clay& clay, const std::vector<Hang>& arm, Colour cloth, Colour hem, int part, const char* weave = "clouds");
/// Folds that run out over a sleeve from the inner corner of its elbow; `towards` is 0 up and 90 to the right.
void crook(cairo_t* cr, Point corner, double length, double towards, Colour cloth);
/// Plates over an upper arm, from the shoulder towards the elbow, however it is raised.
void armPlates(Clay& clay, Space shoulder, Space elbow, double thick, Colour metal, Colour edge, int part);
/// A bare arm that lies before the body; a line runs only where it stands clear of it.
void bareLimb(Clay& clay, Space shoulder, Space elbow, Space wrist, double thick, Colour skin, int part);
/// Leather laced round a bare forearm.
void bracer(Clay& clay, Space elbow, Space wrist, double thick, Colour leather, int part);
/// Both rows of teeth, bared with effort or, where a gap is between them, in a roar; on a face seen from the front.
void bared(cairo_t* skin, double wide, double gap = 0);
/// The muscles of a bare chest, for the sheet that Figure::wear lays on the body.
void muscles(cairo_t* cr, Colour skin);
/// The same for the sheet of onBack.
void backMuscles(cairo_t* cr, Colour skin);
/// Hair under a band that is tied round the brow.
Glaze banded(Glaze hair, Colour band, double wide = 6);
/// An iron helmet: a ribbed dome with a knob at `top`, a rim over the brow, and small plates that guard ears and nape.
void helmet(Clay& clay, const Face& face, const Stance& head, Colour metal, Colour edge, Colour cord,
            double top = -102);
/// Horsehair that falls on all sides from a helmet's knob, blown aside by `wind`.
void tassel(cairo_t* cr, Point knob, double high, Colour colour, double wind = 0);
/// Cloth that hangs or flies behind somebody: woven, with its folds along these lines and a braid round its hem.
void cloak(cairo_t* cr, const Line& area, Colour cloth, const std::vector<Line>& folds, Colour hem,
           const char* weave = "clouds");
/// A scarf or long sleeve of water silk that flies along a line: sheer, with a fold down its middle and a border on its
/// outer edge.
void waterSilk(cairo_t* cr, const Line& spine, double wide, Colour veil, Colour border);
/// Dust, smoke or mist in billows that nothing outlines; it fades towards the ground.
void billow(cairo_t* cr, Point at, double size, Colour colour, double strong = 0.8);
/// Rain that the wind drives over the whole picture.
void rain(cairo_t* cr, double slant);
/// Petals or leaves that drift down between here and there.
void petals(cairo_t* cr, Colour colour, int count);
/// A blade's surface: a bright ground edge along one line, a fuller along another, and the nicks of old fights.
void honed(cairo_t* cr, const Line& blade, const Line& edge, const Line& fuller, Colour steel);
/// A bow's stave: lacquered, bound with cord, leather where the hand goes and gold at its joints.
void stave(cairo_t* cr, const Line& bow, double wide, Colour wood, Colour gold);
/// A polearm's shaft, bound all along against splitting.
Glaze bound(Colour wood, Colour binding = kGold);
/// An arrow that has hit: its shaft stands out from `hit` to `end`.
void arrow(cairo_t* cr, Point hit, Point end, Colour feathers);
/// A tongue of fire: three skins from red to white.
void flame(cairo_t* cr, Point root, double high, double lean);

struct Steed {
    Colour coat, mane, tack;
    double wind = 0;  ///< how far the mane flies back
};
/// A horse's head, which hangs down from the stance's place, and the neck from there to the shoulder. It looks left.
void horse(cairo_t* cr, const Stance& head, const std::vector<Knot>& neck, const Steed& steed);
/// From the bit of a horse whose head stands so to its rider's hand.
void rein(cairo_t* cr, const Stance& head, const Steed& steed, Point hand);

}  // namespace art::inked
